namespace Varoland;

/// <summary>A game that lies on this computer, with what its player knows it by.</summary>
/// <param name="Id">Nothing for one that only the game's own server has.</param>
/// <param name="PlayedOn">When somebody did something in it last, if that is known.</param>
public sealed record LocalGame(string? Id, string Player, int AvatarId, GameFacts Facts, DateTime? PlayedOn)
{
    /// <summary>Who the player is at the game's own server.</summary>
    public string? IdAtHome { get; init; }

    /// <summary>The account there, for a game that must come from it.</summary>
    public string? Account { get; init; }
}
