using System.Globalization;
using Backend;

namespace Varoland;

/// <summary>
/// The copies that this game builds on, at whatever server: it was sent as one or taken from one, or a game that it took builds on them. Any
/// other comes from elsewhere. Which game is the later one no date can tell, since each machine has its own clock.
/// </summary>
static class KnownCopies
{
    /// <summary>Goes wherever the game goes.</summary>
    public const string KEY_KNOWN = "CLOUD_SAVE_SENT";
    const string KEY_STATE = "CLOUD_SAVE_STATE";

    /// <summary>Enough to know a server's copy again after some weeks at another.</summary>
    const int MOST_KEPT = 600;

    /// <summary>The copy that the server is known to hold. Its date is 0 if there is none.</summary>
    public static KnownCopy Held
    {
        get => new(TheOptions.GetLong(Option.CLOUD_SAVE_TIMESTAMP), TheOptions.GetLong(KEY_STATE));
        set
        {
            TheOptions.SetLong(Option.CLOUD_SAVE_TIMESTAMP, value.Date);
            TheOptions.SetLong(KEY_STATE, value.State);
        }
    }

    /// <summary>The latest last. Those after the one that the server is known to hold may still be on their way.</summary>
    static List<KnownCopy> All
    {
        get
        {
            var all = Parse(TheOptions.GetString(KEY_KNOWN));
            // After many weeks at another server it may have left the list.
            if (Held is { Date: not 0 } held && !Endpoints.IsHome && !all.Exists(c => c.Date == held.Date))
                all.Insert(0, held);
            return all;
        }
    }

    static void Store(IEnumerable<KnownCopy> all) =>
        TheOptions.SetString(KEY_KNOWN, string.Join(',', all.TakeLast(MOST_KEPT).Select(Write)));

    static List<KnownCopy> Parse(string? copies) => [.. (copies ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Read)];

    static KnownCopy Read(string copy) =>
        copy.Split(':') is [var date, .. var rest] ? new(Number(date), rest is [var state] ? Number(state) : 0) : default;

    static string Write(KnownCopy copy) =>
        copy.State == 0 ? Name(copy) : string.Create(CultureInfo.InvariantCulture, $"{copy.Date}:{copy.State}");

    static string Name(KnownCopy copy) => copy.Date.ToString(CultureInfo.InvariantCulture);

    static long Number(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;

    /// <summary>For a server that shall refuse to replace any other, and tell other machines what this game builds on.</summary>
    public static string Condition
    {
        get
        {
            var all = All;
            long held = Held.Date;
            var latest = all.FindAll(c => c.Date == held);
            return string.Join(
                ", ",
                all.TakeLast(GameServer.MOST_EARLIER_COPIES - 1).Union(latest).DefaultIfEmpty().Select(static c => $"\"{Name(c)}\"")
            );
        }
    }

    /// <summary>The server has told which copy it holds: tells which game goes on, and remembers the copy if that is this one.</summary>
    public static Verdict Hear(SaveGameMetaEntity? copy)
    {
        var all = All;
        var verdict = WhichGame.Judge(copy, all, Held, TheGame.Progress, Version.Parse(Game.Version), TheGame.Market != null);
        if (verdict == Verdict.GoOn && copy!.Name != Held.Date)
            Hold(new(copy.Name, copy.State != 0 ? copy.State : all.Find(c => c.Date == copy.Name).State));
        return verdict;
    }

    /// <summary>Both are states of one game: they began at one time.</summary>
    public static bool IsOfThisGame(SaveGameMetaEntity copy) => copy.Began == TheOptions.GetString(Option.OPENING_DATE);

    /// <summary>It is about to be sent. At home nobody else sends any, and one player may leave several games there.</summary>
    public static void Add(KnownCopy copy)
    {
        if (!Endpoints.IsHome && !All.Exists(c => c.Date == copy.Date))
            Store([.. All, copy]);
    }

    /// <summary>The game has taken the place of another one, which builds on these.</summary>
    public static void AddEarlier(string? copies)
    {
        var all = All;
        Store([.. Parse(copies).Where(c => !all.Exists(a => a.Date == c.Date)), .. all]);
    }

    /// <summary>The server holds it, or none. Later ones may still arrive.</summary>
    public static void Hold(KnownCopy copy)
    {
        // The one that it held until now may not be stored yet.
        if (!Endpoints.IsHome)
            Store(All);
        if (copy.Date != 0)
            Add(copy);
        Held = copy;
    }

    /// <summary>The game on this machine goes on from there, because it has taken the copy or shall take its place.</summary>
    /// <param name="state">The save that both have in common, or 0.</param>
    public static void Take(SaveGameMetaEntity copy, long state)
    {
        var before = All.FindAll(c => c.Date != copy.Name);
        if (!Endpoints.IsHome)
            Store([.. before, .. copy.Earlier.Except(before.Select(static c => c.Date)).Select(static date => new KnownCopy(date, 0))]);
        Hold(new(copy.Name, state));
    }

    /// <summary>Another game is played here from now on.</summary>
    public static void Forget()
    {
        Held = default;
        TheOptions.Clear(KEY_KNOWN);
    }

    /// <summary>The latest copy lacks something that was played here.</summary>
    public static bool IsOutdated => TheGame.Progress.HasChangedSince(Held.State);
}
