using System.Runtime.InteropServices;
using System.Security.Cryptography;
using SkiaSharp;

namespace Art;

/// <summary>A small painted picture in plain memory, with the point around which it turns.</summary>
public sealed class Stencil(SKData pixels, int width, int height, SKPoint pivot)
{
    SKImage? image;

    public unsafe Span<uint> Pixels => new((void*)pixels.Data, width * height);
    public int Width => width;
    public int Height => height;
    public SKPoint Pivot => pivot;

    /// <summary>The same picture for drawing on any canvas, once it is painted.</summary>
    public SKImage Image => image ??= SKImage.FromPixels(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul),
        pixels);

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
            var made = new Stencil(SKData.Create(4L * width * height), width, height, pivot);
            pixels.CopyTo(made.Pixels);
            Known[key] = new(made);
            return made;
        }
    }
}

/// <summary>
/// Memory for all pictures of somebody, in blocks so large that the system takes them back as soon as the last picture is gone. One by one
/// pictures would leave holes between those of others.
/// </summary>
sealed class StencilMemory
{
    const int BLOCK_BYTES = 1 << 18;

    SKData? block;
    int used;
    int blocks;

    public SKData Take(int bytes)
    {
        if (bytes > BLOCK_BYTES) return SKData.Create(bytes);
        if (block == null || used + bytes > BLOCK_BYTES)
        {
            (block, used) = (SKData.Create(BLOCK_BYTES), 0);
            blocks++;
            // Or else the runtime would see no reason to look for those who are gone.
            GC.AddMemoryPressure(BLOCK_BYTES);
        }
        var part = block.Subset((ulong)used, (ulong)bytes);
        used += bytes;
        return part;
    }

    ~StencilMemory()
    {
        if (blocks > 0) GC.RemoveMemoryPressure((long)blocks * BLOCK_BYTES);
    }
}
