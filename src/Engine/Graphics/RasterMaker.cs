using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>How badly a picture is wanted, the worst first.</summary>
enum Urgency
{
    /// <summary>There is a hole where it should be seen.</summary>
    MISSING,

    /// <summary>It is seen, but blurred.</summary>
    COARSE,

    /// <summary>It will be seen soon.</summary>
    AHEAD,

    /// <summary>It lies beside the view.</summary>
    ASIDE,
}

/// <summary>A picture to be drawn at one density, and scaled to another.</summary>
/// <param name="Master">The same picture at the density at which it is drawn, if it is there already.</param>
sealed record RasterOrder(Picture Picture, float Density, float DrawnAt, Raster? Master, Urgency Urgency, bool IsSketch = false)
{
    public Urgency Urgency { get; private set; } = Urgency;

    /// <summary>Somebody else wants it, too.</summary>
    public void Hurry(Urgency urgency) => Urgency = urgency < Urgency ? urgency : Urgency;
}

/// <summary>What came of an order: the raster that was asked for, and the one that it was scaled from, if that is worth keeping.</summary>
readonly record struct MadeRaster(RasterOrder Order, Raster? Raster, Raster? Master, Exception? Failure = null);

/// <summary>Draws pictures on other threads: the most urgent first, and of those the one that was asked for last.</summary>
sealed class RasterMaker(Host host)
{
    static readonly TimeSpan LongestDrawing = TimeSpan.FromSeconds(30);

    readonly List<RasterOrder> orders = [];
    readonly ConcurrentQueue<MadeRaster> made = new();
    readonly RasterFiles files = new(host);
    int workers;
    bool disposed;

    public void Take(RasterOrder order)
    {
        lock (orders)
            orders.Add(order);
        // A game that is being played needs the other cores for its frames.
        int most = Math.Max(1, host.Screen.IsLive ? Environment.ProcessorCount / 2 : Environment.ProcessorCount);
        if (Interlocked.Increment(ref workers) <= most)
            Task.Run(Work);
        else
            Interlocked.Decrement(ref workers);
    }

    public bool TryGet(out MadeRaster done) => made.TryDequeue(out done);

    void Work()
    {
        while (Next() is { } order)
            made.Enqueue(Make(order));
        Interlocked.Decrement(ref workers);
        // Somebody may have asked between the last look and leaving.
        if (HasOrders && Interlocked.Increment(ref workers) > 0)
            Work();
    }

    bool HasOrders
    {
        get
        {
            lock (orders)
                return orders.Count > 0;
        }
    }

    RasterOrder? Next()
    {
        lock (orders)
        {
            int next = orders.Count - 1;
            for (int i = next - 1; i >= 0; i--)
                if (orders[i].Urgency < orders[next].Urgency)
                    next = i;
            if (next < 0)
                return null;
            var order = orders[next];
            orders.RemoveAt(next);
            return order;
        }
    }

    MadeRaster Make(RasterOrder order)
    {
        try
        {
            float density = order.DrawnAt;
            var master = order.Master ?? files.Read(order.Picture, density);
            bool isOnDisk = master != null && order.Master == null;
            if (master == null)
            {
                master = order.Picture.Draw(density).Trim();
                master.Density = density;
                isOnDisk = !disposed && files.Write(order.Picture, master);
            }
            if (density == order.Density)
                return new(order, null, master);
            var scaled = Scale(master, order.Density);
            if (!isOnDisk)
                return new(order, scaled, master);
            // It takes twice the memory of what is shown, and is back in a moment when the view comes nearer.
            master.Dispose();
            return new(order, scaled, null);
        }
        catch (Exception e)
        {
            return new(order, Magenta(order.Picture, order.Density), null, e);
        }
    }

    /// <summary>Nobody overlooks it.</summary>
    static Raster Magenta(Picture picture, float density)
    {
        int width = Math.Max(1, (int)(picture.Size.X * density)),
            height = Math.Max(1, (int)(picture.Size.Y * density));
        using var surface = SKSurface.Create(Raster.InfoOf(width, height));
        surface.Canvas.Clear(SKColors.Magenta);
        return new(surface.Snapshot(), new(-picture.Bounds.X * density, picture.Bounds.Top * density)) { Density = density };
    }

    static Raster Scale(Raster from, float density)
    {
        float k = density / from.Density;
        // The anchor stays on a whole pixel, so that pictures that lie on whole pixels fit each other.
        int left = (int)MathF.Ceiling(from.Anchor.X * k) + 1,
            top = (int)MathF.Ceiling(from.Anchor.Y * k) + 1;
        int width = left + (int)MathF.Ceiling((from.Width - from.Anchor.X) * k) + 1,
            height = top + (int)MathF.Ceiling((from.Height - from.Anchor.Y) * k) + 1;
        using var surface = SKSurface.Create(Raster.InfoOf(Math.Max(width, 1), Math.Max(height, 1)));
        surface.Canvas.Translate(left, top);
        surface.Canvas.Scale(k);
        surface.Canvas.DrawImage(from.Image, -from.Anchor.X, -from.Anchor.Y, new SKSamplingOptions(SKCubicResampler.Mitchell));
        return new(surface.Snapshot(), new(left, top)) { Density = density };
    }

    /// <summary>Ends the drawing. Threads that still draw use what is disposed of next, and may be writing into the player's folder.</summary>
    public void Stop()
    {
        disposed = true;
        lock (orders)
            orders.Clear();
        SpinWait.SpinUntil(() => workers == 0, LongestDrawing);
    }
}
