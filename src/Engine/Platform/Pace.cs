using System.Diagnostics;

namespace Engine;

/// <summary>Decides when frames begin, and how much time each of them covers.</summary>
public sealed class Pace(Host host, Window window)
{
    const double PerSecondWhenHidden = 10;

    /// <summary>Enough to notice that something begins to move; whatever the player does begins a frame at once.</summary>
    const double PerSecondWhenStill = 15;

    /// <summary>Seconds without any change after which a picture counts as still.</summary>
    const double StillAfter = 0.5;

    long last = Stopwatch.GetTimestamp();
    long due = Stopwatch.GetTimestamp();
    readonly EvenTimes times = new();

    /// <summary>Brings the player's doings to the host until it is time, and returns the seconds that went by.</summary>
    public double Await(WindowInput input)
    {
        double length = 1 / window.FramesPerSecond,
            slow = window.IsHidden ? 1 / PerSecondWhenHidden
            : host.SinceChange > StillAfter ? 1 / PerSecondWhenStill
            : length;
        // A card that waits for the display gives the beat: the clock only keeps it from running away.
        double wanted = host.LastFrame.HasWaited ? length * 0.75 : length;
        due = Math.Max(due + Ticks(wanted), last);
        window.Read(input, Math.Max(due, last + Ticks(slow)), due);
        long now = Stopwatch.GetTimestamp();
        double passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        due = Math.Max(due, now - Ticks(length));
        return times.Next(passed, length);
    }

    static long Ticks(double seconds) => (long)(seconds * Stopwatch.Frequency);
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
