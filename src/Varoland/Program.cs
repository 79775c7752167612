using var home = new Varoland.HomeServer();
return new Player("Varoland", options => Varoland.Game.Open(options, home: home)) { Explain = Varoland.Game.Explain }.Run(args);
