namespace Varoland;

/// <summary>Which game goes on: the one on this machine, or the one whose copy the server holds.</summary>
enum Verdict
{
    /// <summary>The server doesn't say what it holds.</summary>
    Unknown,

    /// <summary>The one here. Its next copy takes the place of the server's, if there is any.</summary>
    GoOn,

    /// <summary>The other one: it builds on this one, and nobody has played here since.</summary>
    Fetch,

    /// <summary>Each has something that the other lacks, so the player decides.</summary>
    Ask,

    /// <summary>The other one, perhaps, but only a later version can read it.</summary>
    TooNew,
}

/// <summary>A copy that was sent to the server or lay there. Its date is its name.</summary>
/// <param name="State">The number of the save that it holds, or 0 if nobody knows.</param>
readonly record struct KnownCopy(long Date, long State);

static class WhichGame
{
    /// <param name="copy">What the server says, or nothing if it doesn't.</param>
    /// <param name="known">The copies that the game on this machine builds on, the latest last. Some may never have arrived.</param>
    /// <param name="latest">What the server held when it was last heard of.</param>
    /// <param name="isOpen">The market here is open, and another game would interrupt the player.</param>
    public static Verdict Judge(
        SaveGameMetaEntity? copy,
        IReadOnlyList<KnownCopy> known,
        KnownCopy latest,
        Progress here,
        Version version,
        bool isOpen = false
    )
    {
        if (copy == null)
            return Verdict.Unknown;
        // Another machine may have sent a game back as it had taken it: then only the name is new. This one may have sent its latest save and
        // lost what it knew of that.
        if (!copy.HasData || known.Any(k => k.Date == copy.Name || IsSame(k.State)) || IsSame(here.Number))
            return Verdict.GoOn;
        bool isReadable = copy.Version <= version;
        // There, too, nobody has played since, but customers may have come. That is worth no interruption.
        if (copy.State != 0 && known.LastOrDefault(k => Progress.IsSamePlay(k.State, copy.State)) is { State: not 0 } same)
            return isReadable && !isOpen && !here.HasChangedSince(same.State) ? Verdict.Fetch : Verdict.GoOn;
        if (!isReadable)
            return Verdict.TooNew;
        // From there on each went its own way. The latest to be heard of needn't hold most: another server may have kept an earlier state.
        var common = known.Where(k => copy.Earlier.Contains(k.Date)).ToList();
        // A server that has lost the latest copy may hold a game that lacks it. Where it can't tell, it hasn't.
        if (common.Count == 0)
            common.Add(copy.TellsAllEarlier ? default : latest);
        return common.Exists(k => !here.HasPlayedSince(k.State)) ? Verdict.Fetch : Verdict.Ask;

        bool IsSame(long state) => state != 0 && state == copy.State;
    }
}
