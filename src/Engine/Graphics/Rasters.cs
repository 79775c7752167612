using System.Diagnostics;

namespace Engine;

// To ask for a picture:
//            for                                       they get                                             drawn
// Get        the floor, in every frame                 the nearest density at hand, or nothing yet          first
// GetExact   the interface, when it paints itself      this very density, if that takes only a moment       first
// Prepare    what will be seen soon; so does Expect    nothing                                              after what is seen
// KeepSketch what lies beside the view                 nothing, but a small one is there when it widens     last

/// <summary>
/// Keeps pictures drawn, within a limit of memory. A <see cref="RasterMaker"/> draws what is missing; until it is there, the nearest density
/// at hand stands in. Hosts without a window wait for it instead, so that their pictures are always complete.
/// </summary>
public sealed class Rasters(Host host) : IDisposable
{
    const long MOST_BYTES = 112 << 20;
    const long MOST_PIXELS = 24 << 20;

    /// <summary>Pictures that were not shown for so long go, also when there is room.</summary>
    const double UNSHOWN_SECONDS = 20;

    /// <summary>Pixels a unit that are enough to tell what stands on the floor, until it is drawn well.</summary>
    const float SKETCH_DENSITY = 16;

    sealed class Kept
    {
        public readonly List<Raster> All = [];

        /// <summary>What is being drawn, by density.</summary>
        public readonly Dictionary<float, RasterOrder> Asked = [];

        /// <summary>One of them, or nothing.</summary>
        public Raster? Sketch;
    }

    readonly Dictionary<Picture, Kept> kept = [];
    readonly RasterMaker maker = new(host);
    long bytes;
    long frame;
    long patience;
    bool isAwaited;

    /// <summary>Something has come since the frame began, whoever took it.</summary>
    bool hasCome;
    double sweeps;
    long sweptAt;

    /// <summary>Memory that all rasters take.</summary>
    public long Bytes => bytes;

    /// <summary>Pictures that are being drawn now, without sketches, for which nobody waits.</summary>
    public int Pending { get; private set; }

    /// <summary>
    /// The picture for a density in pixels a unit, or the nearest one at hand, or nothing yet. Ask again in the next frame.
    /// </summary>
    /// <param name="rests">False while the density changes all the time: then nothing new is drawn for it unless there is none at all.</param>
    public Raster? Get(Picture picture, float density, bool rests = true) => Get(picture, density, rests, Urgency.MISSING);

    Raster? Get(Picture picture, float density, bool rests, Urgency urgency)
    {
        density = Limit(picture, density);
        if (!(density > 0))
            return null;
        var own = OwnOf(picture);
        var best = own.All.Count > 0 ? own.All[0] : null;
        foreach (var raster in own.All)
        {
            if (raster.Density == density)
                return Used(raster);
            if (best!.Density < density ? raster.Density > best.Density : raster.Density > density && raster.Density < best.Density)
                best = raster;
        }
        if (rests || (best == null && own.Asked.Count == 0))
            Ask(own, picture, density, urgency);
        else if (best == null)
            foreach (var order in own.Asked.Values)
                order.Hurry(urgency);
        return best == null ? null : Used(best);
    }

    void Ask(Kept own, Picture picture, float density, Urgency urgency, float? drawnAt = null)
    {
        // What can be seen at all only gets finer.
        if (urgency == Urgency.MISSING && own.All.Count > 0)
            urgency = Urgency.COARSE;
        if (own.Asked.TryGetValue(density, out var asked))
        {
            asked.Hurry(urgency);
            return;
        }
        float master = drawnAt ?? MasterOf(picture, density);
        Pending++;
        Ask(own, new(picture, density, master, own.All.Find(r => r.Density == master), urgency));
    }

    void Ask(Kept own, RasterOrder order)
    {
        own.Asked[order.Density] = order;
        maker.Take(order);
    }

    Kept OwnOf(Picture picture)
    {
        if (!kept.TryGetValue(picture, out var own))
            kept[picture] = own = new();
        return own;
    }

    /// <summary>
    /// The picture drawn for exactly this density, as the interface wants it. While somebody watches, it waits for a moment only; what
    /// comes later makes <see cref="Arrived"/> grow.
    /// </summary>
    internal Raster? GetExact(Picture picture, float density)
    {
        density = Limit(picture, density);
        if (!(density > 0))
            return null;
        var own = OwnOf(picture);
        if (Find() is { } there)
            return there;
        Ask(own, picture, density, Urgency.MISSING, drawnAt: density);
        long begun = Stopwatch.GetTimestamp();
        while (own.Asked.ContainsKey(density) && (!host.Screen.IsLive || patience > 0))
        {
            if (!Collect())
                Thread.Sleep(0);
            long now = Stopwatch.GetTimestamp();
            patience -= now - begun;
            begun = now;
        }
        if (Find() is { } drawn)
            return drawn;
        if (own.Asked.ContainsKey(density))
            HasMissed = isAwaited = true;
        return own.All.Count > 0 ? Used(own.All.MaxBy(static r => r.Density)!) : null;

        Raster? Find() => own.All.Find(r => r.Density == density) is { } found ? Used(found) : null;
    }

    /// <summary>Grows with everything that was drawn.</summary>
    internal int Arrived { get; private set; }

    /// <summary>Somebody got less than was asked for, and wants to ask again after the next arrival.</summary>
    internal bool HasMissed { get; set; }

    Raster Used(Raster raster)
    {
        raster.LastUsed = frame;
        return raster;
    }

    /// <summary>It is still shown, although nobody asked for it.</summary>
    internal void Keep(Raster raster) => Used(raster);

    /// <summary>Draws a picture ahead, before it is needed.</summary>
    public void Prepare(Picture picture, float density) => Get(picture, density, rests: true, Urgency.AHEAD);

    /// <summary>It will soon be seen at that density: until then there shall be more than a sketch.</summary>
    internal void Expect(Picture picture, float density)
    {
        density = Limit(picture, density);
        if (density > 0 && OwnOf(picture) is { Asked.Count: 0 } own && own.All.TrueForAll(r => r == own.Sketch))
            Ask(own, picture, density, Urgency.AHEAD);
    }

    /// <summary>
    /// Of what lies beside the view, a small picture stays at hand: however suddenly the view widens, nothing is missing in it.
    /// </summary>
    internal void KeepSketch(Picture picture)
    {
        // Without a window there is no sudden view.
        if (!host.Screen.IsLive)
            return;
        var own = OwnOf(picture);
        if (own.Sketch != null)
        {
            Used(own.Sketch);
            return;
        }
        float density = Limit(picture, SKETCH_DENSITY);
        if (!(density > 0) || own.Asked.ContainsKey(density))
            return;
        var finer = own.All.Where(r => r.Density >= density).MinBy(static r => r.Density);
        Ask(own, new(picture, density, finer?.Density ?? density, finer, Urgency.ASIDE, IsSketch: true));
    }

    /// <summary>What lies beside the view is still there, although nobody looks.</summary>
    internal void KeepSketches()
    {
        foreach (var own in kept.Values)
            if (own.Sketch != null)
                Used(own.Sketch);
    }

    /// <summary>Rounded, so that equal sizes are recognised, and never so fine that one picture fills the memory.</summary>
    static float Limit(Picture picture, float density)
    {
        float most = MathF.Sqrt(MOST_PIXELS / Math.Max(picture.Size.X * picture.Size.Y, 1e-6f));
        return MathF.Round(Math.Min(density, most), 3);
    }

    /// <summary>Pictures are drawn at few densities and scaled from there, which takes a tenth of the time.</summary>
    static float MasterOf(Picture picture, float density) => Limit(picture, MathF.Pow(2, MathF.Ceiling(MathF.Log2(density) - 0.001f)));

    // ---- what came back ----

    /// <summary>Once a frame: takes what was drawn meanwhile and keeps within the memory. True if the interface was waiting for it.</summary>
    internal bool BeginFrame()
    {
        // The first scene's picture may take longer: before it there is nothing to see anyway. It comes with the second frame.
        patience = frame++ < 2 ? Stopwatch.Frequency : Stopwatch.Frequency / 100;
        Collect();
        if (bytes > MOST_BYTES)
            Forget(MOST_BYTES * 3 / 4, frame - 2);
        else if (host.Screen.IsLive && host.Clock.RealNow > sweeps)
        {
            Forget(most: 0, sweptAt);
            (sweeps, sweptAt) = (host.Clock.RealNow + UNSHOWN_SECONDS, frame);
        }
        bool wasAwaited = hasCome && isAwaited;
        // What was painted after the latest arrival isn't painted again now, and can't say that it still waits.
        if (wasAwaited)
            isAwaited = Pending > 0;
        hasCome = false;
        return wasAwaited;
    }

    bool Collect()
    {
        bool any = false;
        while (maker.TryGet(out var done))
        {
            any = true;
            Arrived++;
            var order = done.Order;
            if (!order.IsSketch)
                Pending--;
            if (done.Failure != null)
                host.Log.Error($"The picture {order.Picture} could not be drawn", done.Failure);
            if (!kept.TryGetValue(order.Picture, out var own))
                continue;
            Keep(own, done.Master);
            Keep(own, done.Raster);
            own.Asked.Remove(order.Density);
            if (order.IsSketch)
                own.Sketch = own.All.Find(r => r.Density == order.Density);
        }
        hasCome |= any;
        return any;
    }

    void Keep(Kept own, Raster? raster)
    {
        if (raster == null || own.All.Contains(raster))
            return;
        if (own.All.Exists(r => r.Density == raster.Density))
        {
            raster.Dispose();
            return;
        }
        own.All.Add(Used(raster));
        bytes += raster.Bytes;
    }

    /// <summary>Waits until everything that was asked for is there.</summary>
    public void Settle()
    {
        while (Pending > 0)
            if (!Collect())
                Thread.Sleep(0);
    }

    /// <summary>Gives back the memory of all that is not shown now.</summary>
    public void Release() => Forget(most: 0, frame - 2);

    /// <summary>Drops what was not shown for the longest time.</summary>
    void Forget(long most, long unusedSince)
    {
        var old = kept
            .Values.Where(static k => k.Asked.Count == 0)
            .SelectMany(static k => k.All, static (own, raster) => (own, raster))
            .Where(k => k.raster.LastUsed < unusedSince)
            .OrderBy(static k => k.raster.LastUsed)
            .ToList();
        foreach (var (own, raster) in old)
        {
            if (bytes <= most)
                break;
            own.All.Remove(raster);
            if (own.Sketch == raster)
                own.Sketch = null;
            bytes -= raster.Bytes;
            raster.Dispose();
        }
        foreach (var (picture, own) in kept)
            if (own.All.Count + own.Asked.Count == 0)
                kept.Remove(picture);
    }

    public void Dispose()
    {
        maker.Stop();
        foreach (var own in kept.Values)
        foreach (var raster in own.All)
            raster.Dispose();
        while (maker.TryGet(out var done))
            done.Raster?.Dispose();
        kept.Clear();
    }
}
