using Varoland;

using var home = new HomeServer();
return new Player(Game.NAME, options => Game.Open(options, home: home, goesOn: true))
{
    Explain = Game.Explain,
    Offer = Game.Offer,
    Letters = Game.GetLetters("Bold"),
    Commands = Game.Commands,
}.Run(args);
