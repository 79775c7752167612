using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture drawn for a certain density, and where in it, in pixels from its upper left corner, its anchor lies. Its outermost pixels
/// are best left clear, so that its edges stay soft when it is turned.
/// </summary>
public sealed class Raster : IDisposable
{
    static long made;

    /// <summary>Keeps the memory that <see cref="Pixels"/> points to.</summary>
    readonly SKPixmap pixmap;

    public Raster(SKImage image, Vector2 anchor)
    {
        Image = Plain(image);
        Anchor = anchor;
        pixmap = Image.PeekPixels();
        Pixels = pixmap.GetPixels();
        Stride = pixmap.RowBytes / 4;
    }

    /// <summary>Takes pixels in the platform's order of colours, colours multiplied by their alpha.</summary>
    public Raster(ReadOnlySpan<uint> pixels, int width, int height, Vector2 anchor)
        : this(SKImage.FromPixelCopy(InfoOf(width, height), MemoryMarshal.AsBytes(pixels)), anchor) { }

    public SKImage Image { get; }
    public Vector2 Anchor { get; }
    public int Width => Image.Width;
    public int Height => Image.Height;

    /// <summary>Pixels for one unit of its picture.</summary>
    public float Density { get; internal set; } = 1;

    internal nint Pixels { get; }
    internal int Stride { get; }

    /// <summary>
    /// Itself without the clear room around what is painted, but for one pixel: drawings take more room than they fill, and some of them
    /// many times as much.
    /// </summary>
    internal unsafe Raster Trim()
    {
        int left = Width,
            top = Height,
            right = 0,
            bottom = 0;
        for (int y = 0; y < Height; y++)
        {
            var row = new ReadOnlySpan<uint>((uint*)Pixels + y * Stride, Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        if (right == 0)
            (left, top, right, bottom) = (0, 0, 1, 1);
        (left, top, right, bottom) = (
            Math.Max(left - 1, 0),
            Math.Max(top - 1, 0),
            Math.Min(right + 1, Width),
            Math.Min(bottom + 1, Height)
        );
        if ((right - left, bottom - top) == (Width, Height))
            return this;
        var info = InfoOf(right - left, bottom - top);
        var image = SKImage.FromPixelCopy(info, Pixels + 4 * (top * Stride + left), Stride * 4);
        var trimmed = new Raster(image, Anchor - new Vector2(left, top)) { Density = Density };
        Dispose();
        return trimmed;
    }

    /// <summary>Nothing is drawn at a place of the picture, given in its units.</summary>
    public bool IsClearAt(Vector2 place)
    {
        int x = (int)(Anchor.X + place.X * Density),
            y = (int)(Anchor.Y - place.Y * Density);
        return x < 0 || y < 0 || x >= Width || y >= Height || pixmap.GetPixelColor(x, y).Alpha < 64;
    }

    internal long Number { get; } = Interlocked.Increment(ref made);
    internal long LastUsed { get; set; }
    internal long Bytes => (long)Width * Height * 4;
    internal CardPlace OnCard { get; } = new();

    // With any other order of colours Skia draws ten times as slowly, and the floor's painter reads this one only.
    internal static SKImageInfo InfoOf(int width, int height) => new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

    static SKImage Plain(SKImage image)
    {
        if (
            !image.IsTextureBacked
            && image.ColorType == SKImageInfo.PlatformColorType
            && image.AlphaType != SKAlphaType.Unpremul
            && image.PeekPixels() is { } known
        )
        {
            known.Dispose();
            return image;
        }
        using var surface = SKSurface.Create(InfoOf(image.Width, image.Height));
        surface.Canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), null);
        image.Dispose();
        return surface.Snapshot();
    }

    public void Dispose()
    {
        pixmap.Dispose();
        Image.Dispose();
    }
}
