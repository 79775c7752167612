namespace Varoland;

/// <summary>
/// How far a game has come: the number of its latest save, and what has happened since. By the numbers two computers know whether they have
/// the same game. Their lower part changes with what the market earns by itself, the rest only when somebody plays: nobody shall have to
/// choose between two games because customers came.
/// </summary>
readonly record struct Progress(long Number, bool HasPlayed, bool HasEarned)
{
    const int LOWER_BITS = 20;

    /// <summary>For the next save.</summary>
    public long NextNumber =>
        Number == 0 || HasPlayed ? Random.Shared.NextInt64(1L << LOWER_BITS, long.MaxValue)
        : HasEarned ? (Number >> LOWER_BITS << LOWER_BITS) | Random.Shared.NextInt64(1L << LOWER_BITS)
        : Number;

    public bool HasPlayedSince(long save) => HasPlayed || !IsSamePlay(Number, save);

    /// <summary>The same, or the market has earned something by itself.</summary>
    public bool HasChangedSince(long save) => HasPlayed || HasEarned || Number != save;

    /// <summary>Nobody has done anything in one of two games that the other lacks.</summary>
    public static bool IsSamePlay(long one, long other) => one >> LOWER_BITS == other >> LOWER_BITS;
}
