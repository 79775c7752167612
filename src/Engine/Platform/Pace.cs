using System.Diagnostics;

namespace Engine;

/// <summary>Decides when frames begin, and how much time each of them covers.</summary>
public sealed class Pace(Host host, Window window)
{
    /// <summary>Enough for what comes from servers while time stands still. Not every desktop tells that the window is hidden.</summary>
    const double PER_SECOND_WHEN_PAUSED = 2;

    /// <summary>A game that goes on all the same keeps its time.</summary>
    const double PER_SECOND_WHEN_PLAYING_HIDDEN = 4;

    /// <summary>Enough to notice that something begins to move; whatever the player does begins a frame at once.</summary>
    const double PER_SECOND_WHEN_STILL = 15;

    /// <summary>Seconds without any change after which a picture counts as still.</summary>
    const double STILL_AFTER = 0.5;

    readonly Timetable timetable = new();
    readonly EvenTimes times = new();
    double last = Now;

    static double Now => (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    /// <summary>Brings the player's doings to the host until it is time, and returns the seconds that went by.</summary>
    public double Await(WindowInput input)
    {
        bool isHidden = window.IsHidden;
        double length = 1 / window.FramesPerSecond,
            slow = !isHidden && host.SinceChange <= STILL_AFTER ? length
            : host.Clock.Scale == 0 ? 1 / PER_SECOND_WHEN_PAUSED
            : isHidden ? 1 / PER_SECOND_WHEN_PLAYING_HIDDEN
            : 1 / PER_SECOND_WHEN_STILL;
        double due = timetable.Next(last, Now, length, window.Card != null && host.LastFrame.HasWaited);
        window.Read(input, Ticks(Math.Max(due, last + slow)), Ticks(due));
        double passed = Now - last;
        last += passed;
        return times.Next(passed, length);
    }

    static long Ticks(double seconds) => (long)(seconds * Stopwatch.Frequency);
}

/// <summary>Says when frames may begin. All times are in seconds.</summary>
public sealed class Timetable
{
    /// <summary>A card may take a few pictures ahead at once, but not so many.</summary>
    const int MOST_AHEAD = 30;

    double due;
    double known;
    int ahead;

    /// <param name="last">When the last frame began.</param>
    /// <param name="shown">When its picture was shown.</param>
    /// <param name="length">How long the display shows a picture.</param>
    /// <param name="hasWaited">Showing it took so long that the card seems to have waited for the display.</param>
    public double Next(double last, double shown, double length, bool hasWaited)
    {
        // Another display, another try.
        if (known != length)
            (known, ahead) = (length, 0);
        // Some cards take their time for other reasons: then pictures come faster than the display can show them.
        if (hasWaited && ahead < MOST_AHEAD)
            ahead = shown - last < length * 0.9 ? ahead + 1 : 0;
        // A card that waits gives the beat: the clock only keeps it from running away.
        bool givesBeat = hasWaited && ahead < MOST_AHEAD;
        due = Math.Max(Math.Max(due, last - length) + (givesBeat ? length * 0.75 : length), last);
        return due;
    }
}

/// <summary>Displays show pictures at even times, whenever a frame happened to begin: what moves then moves evenly.</summary>
public sealed class EvenTimes
{
    double rest;

    /// <summary>How much time a frame covers that began so many seconds after the last one, where the display takes that long for each.</summary>
    public double Next(double passed, double length)
    {
        double all = passed + rest,
            even = Math.Round(all / length) * length;
        bool isNear = even > 0 && even < length * 4.5 && Math.Abs(all - even) < length * 0.4;
        rest = isNear ? all - even : 0;
        return isNear ? even : all;
    }
}
