using System.Runtime.InteropServices;
using SkiaSharp;

namespace Art;

/// <summary>A small painted picture in plain memory, with the point around which it turns.</summary>
public sealed class Stencil(uint[] pixels, int width, int height, SKPoint pivot) : IDisposable
{
    private SKImage? image;

    public uint[] Pixels => pixels;
    public int Width => width;
    public int Height => height;
    public SKPoint Pivot => pivot;

    /// <summary>The same picture for drawing on any canvas; made when first asked for.</summary>
    public SKImage Image => image ??= SKImage.FromPixelCopy(new SKImageInfo(width, height, SKImageInfo.PlatformColorType,
        SKAlphaType.Premul), MemoryMarshal.AsBytes(pixels.AsSpan()));

    public void Dispose() => image?.Dispose();
}
