using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The picture that a graphic painted of itself, in pixels, and where it lies from the rectangle's upper left corner.</summary>
internal sealed class Painting(SKImage image, int x, int y, float density) : IDisposable
{
    public SKImage Image => image;
    public int X => x;
    public int Y => y;
    public float Density => density;
    public long Bytes => (long)image.Width * image.Height * 4;
    public long LastUsed { get; set; }
    public CardPlace OnCard { get; } = new();

    /// <summary>Some picture in it was not drawn yet: after more of them arrived it is to be painted again.</summary>
    public int? PaintedAtArrival { get; init; }

    public bool IsComplete(Rasters rasters) => PaintedAtArrival is not { } then || then == rasters.Arrived;

    public bool IsGone { get; private set; }

    public void Dispose()
    {
        IsGone = true;
        image.Dispose();
    }
}

/// <summary>How a graphic appeared in a frame.</summary>
/// <param name="Density">In pixels a unit.</param>
/// <param name="PaintedAt">The density of its painting, which was stretched if it is another one.</param>
/// <param name="Corner">Its rectangle's upper left one, in pixels.</param>
internal readonly record struct Appearance(float Density, float PaintedAt, Vector2 Corner)
{
    /// <summary>
    /// The density to paint at in the next frame. While it changes from frame to frame, the same painting is stretched: pop-ups grow
    /// smoothly and are crisp where they rest.
    /// </summary>
    /// <param name="atRest">Of the canvas: what only comes up will most likely stay with it.</param>
    public float Choose(float density, float atRest)
    {
        if (density == Density)
            return density;
        float likely = PaintedAt == 0 ? atRest : PaintedAt;
        return density > likely * 0.3f && density < likely * 2 ? likely : density;
    }

    /// <summary>Whether it moves on from here, but by less than a few pixels.</summary>
    public bool CreepsTo(Vector2 corner) => Vector2.DistanceSquared(corner, Corner) is > 1e-4f and < 9;
}

/// <summary>Keeps a graphic's painting as long as it fits what is asked for.</summary>
internal sealed class PaintedGraphic
{
    Painting? painting;
    object? key;
    bool isShared;
    bool isKnown;
    Vector2 size;

    /// <summary>For which density a picture was missing, and what had arrived then.</summary>
    (float Density, int Arrived)? tried;

    /// <summary>In the frame before; it was nowhere before the first.</summary>
    public Appearance Latest { get; set; } = new(0, 0, new(float.MinValue));

    public void Forget()
    {
        if (!isShared)
            painting?.Dispose();
        painting = null;
        isKnown = false;
    }

    /// <summary>The painting for a density; the one before, as long as a picture in the new one isn't drawn.</summary>
    public Painting? Get(Graphic graphic, Vector2 asked, float density, Paintings shared)
    {
        var rasters = graphic.Host.Rasters;
        var before = isKnown && size == asked && painting is { IsGone: false } ? painting : null;
        if (before != null && (before.Density == density ? before.IsComplete(rasters) : tried == (density, rasters.Arrived)))
        {
            before.LastUsed = shared.Frame;
            return before;
        }
        if (!isKnown)
            key = graphic.SharedKey;
        var now = key != null ? shared.Get(key, graphic, asked, density) : Paintings.Paint(graphic, asked, density);
        if (before is { PaintedAtArrival: null, IsGone: false } && now is { PaintedAtArrival: not null })
        {
            if (key == null)
                now.Dispose();
            tried = (density, rasters.Arrived);
            before.LastUsed = shared.Frame;
            return before;
        }
        Forget();
        (isKnown, isShared, size) = (true, key != null, asked);
        return painting = now;
    }
}

/// <summary>Paintings that equal graphics share, dropped when they were not shown for a while.</summary>
internal sealed class Paintings : IDisposable
{
    const long MOST_BYTES = 96 << 20;
    const int KEPT_FRAMES = 600;

    readonly Dictionary<(object Key, float Width, float Height, float Density), Painting?> kept = [];
    long bytes;

    /// <summary>Counts the frames that were drawn anew; all that is visible is used in each.</summary>
    public long Frame { get; private set; }

    public void BeginFrame()
    {
        Frame++;
        if (Frame % KEPT_FRAMES == 0)
            Drop(unusedFor: KEPT_FRAMES);
        else if (bytes > MOST_BYTES)
            Drop(unusedFor: 2);
    }

    public Painting? Get(object key, Graphic graphic, Vector2 size, float density)
    {
        var full = (key, size.X, size.Y, density);
        if (!kept.TryGetValue(full, out var painting) || painting?.IsComplete(graphic.Host.Rasters) == false)
        {
            bytes -= painting?.Bytes ?? 0;
            painting?.Dispose();
            kept[full] = painting = Paint(graphic, size, density);
            bytes += painting?.Bytes ?? 0;
        }
        if (painting != null)
            painting.LastUsed = Frame;
        return painting;
    }

    void Drop(int unusedFor)
    {
        foreach (var (key, painting) in kept)
        {
            if (painting?.LastUsed > Frame - unusedFor)
                continue;
            kept.Remove(key);
            bytes -= painting?.Bytes ?? 0;
            painting?.Dispose();
        }
    }

    /// <summary>Whether a picture of it would take more memory than painting it in each frame is worth, as with pages of text.</summary>
    public static bool IsTooLarge(Box ink, float density) => ink.Width * ink.Height * density * density > 8e6f;

    /// <summary>Sizes are rounded to whole pixels, so that edges are crisp at every density.</summary>
    public static Painting? Paint(Graphic graphic, Vector2 size, float density)
    {
        var whole = new Vector2(MathF.Round(size.X * density), MathF.Round(size.Y * density)) / density;
        var ink = graphic.Ink(whole);
        var pixels = new SKRect(ink.Left * density, ink.Top * density, ink.Right * density, ink.Bottom * density);
        var box = SKRectI.Ceiling(pixels, outwards: true);
        if (box.Width <= 0 || box.Height <= 0 || density <= 0)
            return null;
        // Clear pixels around it, so that its edges stay soft when it is turned, stretched or lies between pixels.
        box.Inflate(1, 1);
        using var surface = SKSurface.Create(new SKImageInfo(box.Width, box.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (surface == null)
            return null;
        surface.Canvas.Translate(-box.Left, -box.Top);
        surface.Canvas.Scale(density);
        var rasters = graphic.Host.Rasters;
        rasters.HasMissed = false;
        graphic.Paint(surface.Canvas, whole);
        return new(surface.Snapshot(), box.Left, box.Top, density) { PaintedAtArrival = rasters.HasMissed ? rasters.Arrived : null };
    }

    public void Dispose()
    {
        foreach (var painting in kept.Values)
            painting?.Dispose();
        kept.Clear();
        bytes = 0;
    }
}
