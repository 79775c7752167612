return new Player("Varoland", options => Varoland.Game.Open(options)).Run(args);
