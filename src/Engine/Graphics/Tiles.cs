using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture in memory, put together from rasters in their order. It is cut into tiles; only those where something differs from the
/// picture before are drawn anew, each on any core.
/// </summary>
sealed unsafe class Tiles : IDisposable
{
    const int Wide = 128, High = 32;

    readonly List<Laying> layings = [];
    readonly List<int> changed = [];
    List<int>[] inTile = [];
    ulong[] hashes = [], before = [];
    uint* pixels;
    int across, down;

    public int Width { get; private set; }
    public int Height { get; private set; }
    public int Count => layings.Count;

    /// <summary>Tiles that the last picture drew anew.</summary>
    public int Drawn => changed.Count;

    public void Begin(int width, int height)
    {
        layings.Clear();
        if (Width == width && Height == height) return;
        Free();
        (Width, Height) = (width, height);
        (across, down) = ((width + Wide - 1) / Wide, (height + High - 1) / High);
        pixels = (uint*)NativeMemory.AlignedAlloc((nuint)(width * height * 4), 64);
        inTile = new List<int>[across * down];
        for (int i = 0; i < inTile.Length; i++) inTile[i] = [];
        hashes = new ulong[inTile.Length];
        before = new ulong[inTile.Length];
    }

    public void Add(in Laying laying)
    {
        if (laying.Right > 0 && laying.Bottom > 0 && laying.Left < Width && laying.Top < Height && !laying.IsEmpty) layings.Add(laying);
    }

    /// <summary>Draws what changed; false if nothing did.</summary>
    public bool End(Color background)
    {
        uint ground = Pixel(background);
        Sort(ground);
        changed.Clear();
        for (int i = 0; i < hashes.Length; i++)
            if (hashes[i] != before[i]) changed.Add(i);
        (before, hashes) = (hashes, before);
        if (changed.Count == 0) return false;
        // A few are done before other threads would have woken up.
        if (changed.Count <= 24)
            foreach (int tile in changed) Draw(tile, ground);
        else Parallel.For(0, changed.Count, i => Draw(changed[i], ground));
        return true;
    }

    void Sort(uint ground)
    {
        foreach (var tile in inTile) tile.Clear();
        Array.Fill(hashes, ground * 0x9E3779B97F4A7C15 | 1);
        var all = CollectionsMarshal.AsSpan(layings);
        for (int i = 0; i < all.Length; i++)
        {
            ref readonly var laying = ref all[i];
            int left = Math.Max(laying.Left, 0) / Wide, right = (Math.Min(laying.Right, Width) - 1) / Wide;
            int top = Math.Max(laying.Top, 0) / High, bottom = (Math.Min(laying.Bottom, Height) - 1) / High;
            for (int y = top; y <= bottom; y++)
                for (int x = left; x <= right; x++)
                {
                    int tile = y * across + x;
                    inTile[tile].Add(i);
                    var hash = new HashCode64(hashes[tile]);
                    hash.Add(laying.Hash);
                    hashes[tile] = hash.Value;
                }
        }
    }

    void Draw(int tile, uint ground)
    {
        int left = tile % across * Wide, top = tile / across * High, right = Math.Min(left + Wide, Width), bottom = Math.Min(top + High, Height);
        for (int y = top; y < bottom; y++) new Span<uint>(pixels + y * Width + left, right - left).Fill(ground);
        var all = CollectionsMarshal.AsSpan(layings);
        foreach (int i in inTile[tile]) all[i].Lay(pixels, Width, left, top, right, bottom);
    }

    static uint Pixel(Color color)
    {
        var c = color.WithAlpha(1).ToSkia();
        return SKImageInfo.PlatformColorType == SKColorType.Bgra8888 ? (uint)c : 0xFF000000 | (uint)c.Blue << 16 | (uint)c.Green << 8 | c.Red;
    }

    /// <summary>The picture itself, without a copy: to be used before the next one begins.</summary>
    public SKImage Share() => SKImage.FromPixels(Raster.InfoOf(Width, Height).WithAlphaType(SKAlphaType.Opaque), (nint)pixels, Width * 4);

    void Free()
    {
        NativeMemory.AlignedFree(pixels);
        pixels = null;
    }

    public void Dispose() => Free();
}
