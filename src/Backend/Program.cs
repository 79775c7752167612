return Backend.Standalone.Run(args);
