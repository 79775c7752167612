using System.Globalization;

namespace Varoland;

/// <summary>
/// The copies that the game on this machine builds on: it has sent or taken them, or a game that it took builds on them. Any other comes from
/// elsewhere. Which game is the later one no date can tell, since each machine has its own clock.
/// </summary>
static class KnownCopies
{
    const string KEY_KNOWN = "CLOUD_SAVE_SENT";
    const string KEY_STATE = "CLOUD_SAVE_STATE";

    /// <summary>Servers tell as many.</summary>
    public const int MOST = 200;

    /// <summary>What is true at one server only, besides the latest copy's date.</summary>
    public static readonly string[] Keys = [KEY_KNOWN, KEY_STATE];

    /// <summary>The date of the copy that the server is known to hold, or 0.</summary>
    public static long Latest => TheOptions.GetLong(Option.CLOUD_SAVE_TIMESTAMP);

    /// <summary>The save that it holds.</summary>
    static long State => TheOptions.GetLong(KEY_STATE);

    /// <summary>The latest last. Those after the one that the server is known to hold may still be on their way.</summary>
    static List<KnownCopy> All
    {
        get
        {
            var all = (TheOptions.GetString(KEY_KNOWN) ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Read).ToList();
            // Earlier versions kept only those that were sent since.
            if (Latest != 0 && !all.Exists(static c => c.Date == Latest))
                all.Insert(0, new(Latest, State));
            return all;
        }
        set => TheOptions.SetString(KEY_KNOWN, string.Join(',', value.TakeLast(MOST).Select(Write)));
    }

    static KnownCopy Read(string copy) =>
        copy.Split(':') is [var date, .. var rest] ? new(Number(date), rest is [var state] ? Number(state) : 0) : default;

    static string Write(KnownCopy copy) =>
        copy.State == 0 ? Name(copy) : string.Create(CultureInfo.InvariantCulture, $"{copy.Date}:{copy.State}");

    static string Name(KnownCopy copy) => copy.Date.ToString(CultureInfo.InvariantCulture);

    static long Number(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;

    /// <summary>For a server that shall refuse to replace any other, and tell other machines what this game builds on.</summary>
    public static string Condition => string.Join(", ", All.DefaultIfEmpty().Select(static c => $"\"{Name(c)}\""));

    /// <summary>Tells which game goes on.</summary>
    public static Verdict Judge(SaveGameMetaEntity? copy)
    {
        var all = All;
        var verdict = WhichGame.Judge(copy, all, TheGame.Progress, Version.Parse(Game.Version), TheGame.Market != null);
        if (verdict == Verdict.GoOn && copy!.Name != Latest)
            Hold(new(copy.Name, copy.State != 0 ? copy.State : all.Find(c => c.Date == copy.Name).State));
        return verdict;
    }

    /// <summary>It is about to be sent.</summary>
    public static void Add(KnownCopy copy) => All = [.. All, copy];

    /// <summary>The server holds it, or none. Later ones may still arrive.</summary>
    public static void Hold(KnownCopy copy)
    {
        // With the latest one, which may not stand in the list yet.
        var all = All;
        if (copy.Date != 0 && !all.Exists(c => c.Date == copy.Date))
            all.Add(copy);
        All = all;
        TheOptions.SetLong(Option.CLOUD_SAVE_TIMESTAMP, copy.Date);
        TheOptions.SetLong(KEY_STATE, copy.State);
    }

    /// <summary>The game on this machine goes on from there, because it has taken the copy or shall take its place.</summary>
    /// <param name="state">The save that both have in common, or 0.</param>
    public static void Take(SaveGameMetaEntity copy, long state)
    {
        var before = All.FindAll(c => c.Date != copy.Name);
        All = [.. before, .. copy.Earlier.Except(before.Select(static c => c.Date)).Select(static date => new KnownCopy(date, 0))];
        Hold(new(copy.Name, state));
    }

    /// <summary>Another game is played here from now on.</summary>
    public static void Forget()
    {
        TheOptions.Clear(Option.CLOUD_SAVE_TIMESTAMP);
        foreach (string key in Keys)
            TheOptions.Clear(key);
    }

    /// <summary>The latest copy lacks something that was played here.</summary>
    public static bool IsOutdated => TheGame.Progress.HasChangedSince(State);
}
