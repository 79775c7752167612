return new Player("Varoland", options => Varoland.Game.Open(options)) { Explain = Varoland.Game.Explain }.Run(args);
