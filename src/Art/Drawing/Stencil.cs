using System.Runtime.InteropServices;
using SkiaSharp;

namespace Art;

/// <summary>A small painted picture in plain memory, with the point around which it turns.</summary>
public sealed class Stencil(int width, int height, SKPoint pivot)
{
    // Pinned, because the figures that draw it share this memory: a crowd has thousands of them.
    readonly uint[] pixels = GC.AllocateUninitializedArray<uint>(width * height, pinned: true);
    SKImage? image;

    public Span<uint> Pixels => pixels;
    public int Width => width;
    public int Height => height;
    public SKPoint Pivot => pivot;

    /// <summary>The same picture for drawing on any canvas, once it is painted.</summary>
    public SKImage Image => image ??= SKImage.FromPixels(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul),
        Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0));
}
