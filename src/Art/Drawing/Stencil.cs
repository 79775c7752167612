using System.Runtime.InteropServices;
using System.Security.Cryptography;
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

    static readonly Dictionary<string, WeakReference<Stencil>> Known = [];
    static int mostKnown = 256;

    /// <summary>One for all who ask for the same pixels, as contours are alike whatever somebody wears.</summary>
    internal static Stencil Share(ReadOnlySpan<uint> pixels, int width, int height, SKPoint pivot)
    {
        string key = $"{width} {pivot} {Convert.ToHexString(SHA256.HashData(MemoryMarshal.AsBytes(pixels)))}";
        lock (Known)
        {
            if (Known.TryGetValue(key, out var known) && known.TryGetTarget(out var there)) return there;
            if (Known.Count >= mostKnown)
            {
                foreach (var (old, gone) in Known)
                    if (!gone.TryGetTarget(out _)) Known.Remove(old);
                mostKnown = Math.Max(256, Known.Count * 2);
            }
            var made = new Stencil(width, height, pivot);
            pixels.CopyTo(made.Pixels);
            Known[key] = new(made);
            return made;
        }
    }
}
