namespace Backend;

/// <summary>Whose game lies at the server, and what they know it by.</summary>
/// <param name="Player">Their ID.</param>
/// <param name="Money">Empty if the game didn't say it, as the date.</param>
/// <param name="PlayedOn">In ticks.</param>
public sealed record KeptGame(
    string Player,
    string Account,
    string Name,
    string Face,
    string Market,
    int Level,
    string Money,
    string PlayedOn
);
