namespace Varoland;

/// <summary>A game that lies on this computer, with what its player knows it by.</summary>
/// <param name="PlayedOn">When somebody did something in it last, if that is known.</param>
public sealed record LocalGame(string Id, string Player, int AvatarId, GameFacts Facts, DateTime? PlayedOn);
