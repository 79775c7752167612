using System.Globalization;

namespace Varoland;

/// <summary>
/// The copies at the server that the game on this machine builds on, because it has sent or taken them. Any other comes from elsewhere.
/// Which game is the later one no date can tell, since each machine has its own clock.
/// </summary>
static class KnownCopies
{
    const string KEY_SENT = "CLOUD_SAVE_SENT";
    const string KEY_STATE = "CLOUD_SAVE_STATE";

    /// <summary>So many can be on their way or have lost their answers.</summary>
    const int MOST_SENT = 16;

    /// <summary>What is true at one server only, besides the latest copy's date.</summary>
    public static readonly string[] Keys = [KEY_SENT, KEY_STATE];

    /// <summary>The date of the copy that the server is known to hold, or 0.</summary>
    public static long Latest => TheOptions.GetLong(Option.CLOUD_SAVE_TIMESTAMP);

    /// <summary>Sent since, and perhaps arrived: their dates and the states of the game that they hold.</summary>
    static List<(long Date, long State)> Sent
    {
        get =>
            [
                .. (TheOptions.GetString(KEY_SENT) ?? "")
                    .Split(',', StringSplitOptions.RemoveEmptyEntries)
                    .Select(static copy => copy.Split(':'))
                    .Select(static copy => (Number(copy[0]), copy.Length > 1 ? Number(copy[1]) : 0)),
            ];
        set =>
            TheOptions.SetString(
                KEY_SENT,
                string.Join(
                    ',',
                    value.TakeLast(MOST_SENT).Select(static c => string.Create(CultureInfo.InvariantCulture, $"{c.Date}:{c.State}"))
                )
            );
    }

    static long Number(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;

    /// <summary>For a server that shall refuse to replace any other.</summary>
    public static string Condition =>
        string.Join(", ", Sent.Select(static c => c.Date).Prepend(Latest).Select(static d => $"\"{Name(d)}\""));

    /// <summary>
    /// Tells whether the server's copy is one of them. What had lost its answer is known to have arrived then, or if another machine has gone
    /// on from there.
    /// </summary>
    public static bool Recognise(SaveGameMetaEntity copy)
    {
        if (copy.Date.Ticks == Latest)
            return true;
        // Another machine has taken it and sent it back before anybody played there.
        if (copy.State != 0 && copy.State == State)
        {
            Take(copy.Date.Ticks, State);
            return true;
        }
        var arrived = Sent.FindLast(c => c.Date == copy.Date.Ticks || copy.Earlier.Contains(Name(c.Date)));
        if (arrived.Date == 0)
            return false;
        Take(arrived.Date, arrived.State);
        return arrived.Date == copy.Date.Ticks;
    }

    static string Name(long date) => date.ToString(CultureInfo.InvariantCulture);

    /// <summary>It is about to be sent.</summary>
    public static void Add(long date, long state) => Sent = [.. Sent, (date, state)];

    /// <summary>The server holds it, and the game goes on from there.</summary>
    public static void Take(long date, long state)
    {
        TheOptions.SetLong(Option.CLOUD_SAVE_TIMESTAMP, date);
        TheOptions.SetLong(KEY_STATE, state);
        // The server refuses those before it from now on.
        Sent = [];
    }

    /// <summary>The player has decided that this game takes the place of the other.</summary>
    public static void Replace(SaveGameMetaEntity other) => Take(other.Date.Ticks, 0);

    /// <summary>The latest copy lacks something that was played here.</summary>
    public static bool IsOutdated => TheGame.HasPlayedSince(State);

    /// <summary>The save that the latest copy holds.</summary>
    static long State => TheOptions.GetLong(KEY_STATE);
}
