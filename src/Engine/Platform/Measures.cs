/*
 * Gathers how long the steps of each frame took and prints a summary with memory, allocations and
 * the card's work. Add takes the stamps of the host's last frame and puts one number into each
 * list, so the lists stay equally long and the first one's length is the frame count. After the
 * opening frames it starts afresh once, and Print reports what has come since.
 */
using System.Diagnostics;
using System.Globalization;

namespace Engine;

/// <summary>When the parts of the last frame ended, in ticks of the stopwatch.</summary>
readonly record struct FrameTimes(long Begun, long Logic, long Layout, long Drawing, long Showing)
{
    /// <summary>Showing took so long that it waited for the display.</summary>
    public bool HasWaited => Stopwatch.GetElapsedTime(Drawing, Showing).TotalMilliseconds > 0.7;
}

/// <summary>What frames cost.</summary>
sealed class Measures
{
    /// <summary>
    /// In the order of the lists in parts: four spans between neighbouring stamps, then the total
    /// at index 4.
    /// </summary>
    static readonly string[] Names = ["logic", "layout", "drawing", "presenting", "whole frame"];

    /// <summary>Frames that only build and draw ahead.</summary>
    const int OPENING = 90;

    readonly List<double>[] parts = [.. Names.Select(static _ => new List<double>())];
    long allocatedBefore = GC.GetTotalAllocatedBytes();
    int collectionsBefore = GC.CollectionCount(0);
    bool isOpen;
    /// <summary>
    /// Set by the second call and kept, though the lists are emptied later and count to one again.
    /// </summary>
    TimeSpan? firstPicture;
    CardUse cardBefore;

    public void Add(Host host)
    {
        // The first frame only builds the scene.
        if (parts[0].Count == 1)
            firstPicture ??= DateTime.Now - Process.GetCurrentProcess().StartTime;
        // True once, in the 91st call, when ninety frames are in the lists. A shorter run is
        // reported with its opening frames.
        if (!isOpen && parts[0].Count == OPENING)
        {
            isOpen = true;
            foreach (var part in parts)
                part.Clear();
            (allocatedBefore, collectionsBefore) = (GC.GetTotalAllocatedBytes(), GC.CollectionCount(0));
            cardBefore = host.Screen.Card?.Use ?? default;
        }
        var t = host.LastFrame;
        long[] stamps = [t.Begun, t.Logic, t.Layout, t.Drawing, t.Showing];
        for (int i = 0; i < 4; i++)
            parts[i].Add(Stopwatch.GetElapsedTime(stamps[i], stamps[i + 1]).TotalMilliseconds);
        parts[4].Add(Stopwatch.GetElapsedTime(t.Begun, t.Showing).TotalMilliseconds);
    }

    public void Print(Host host)
    {
        int frames = parts[0].Count;
        if (frames == 0)
            return;
        Console.WriteLine($"{frames} frames of {host.Screen.Width}x{host.Screen.Height}, {(host.Screen as Window)?.Means ?? "in memory"}");
        Console.WriteLine($"first picture {firstPicture?.TotalMilliseconds:F0} ms after the start");
        for (int i = 0; i < parts.Length; i++)
        {
            // Each list is sorted alone, so the medians of the steps needn't add up to that of the
            // whole frame. Of 200 frames, the median is at index 100 and the 99 % mark at 198.
            parts[i].Sort();
            Console.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{Names[i], -12} median {parts[i][frames / 2], 7:F2} ms   99 % below {parts[i][frames * 99 / 100], 7:F2} ms"
                )
            );
        }
        using var self = Process.GetCurrentProcess();
        Console.WriteLine(
            $"memory       {self.WorkingSet64 >> 20} MB, of which {GC.GetTotalMemory(false) >> 20} objects and {host.Rasters.Bytes >> 20} pictures"
        );
        Console.WriteLine(
            $"allocations  {(GC.GetTotalAllocatedBytes() - allocatedBefore) / frames / 1024} KB a frame, "
                + $"{GC.CollectionCount(0) - collectionsBefore} collections"
        );
        // Draws and uploads count from the end of the opening, textures and their bytes are as
        // they stand now.
        if (host.Screen.Card?.Use is { } card)
            Console.WriteLine(
                $"card         {(card.Draws - cardBefore.Draws) / frames} draws a frame, "
                    + $"{(card.Uploaded - cardBefore.Uploaded) / frames / 1024} KB uploaded a frame, "
                    + $"{card.Textures} textures of {card.Bytes >> 20} MB"
            );
    }
}
