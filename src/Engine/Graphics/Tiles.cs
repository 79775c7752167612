using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture in memory, put together from rasters in their order. It is cut into tiles; only those where something differs from the
/// picture before are drawn anew, each on any core.
/// </summary>
sealed unsafe class Tiles : IFloorTarget, IDisposable
{
    const int WIDE = 128;
    const int HIGH = 32;

    /// <summary>
    /// Remembers what lay in it, and keeps a picture of the lower layers that stay as they are: only what moves, and what lies over it,
    /// is laid again.
    /// </summary>
    sealed class Tile
    {
        public readonly List<int> Layings = [];

        /// <summary>Each sums up a laying and all below it.</summary>
        public List<ulong> Sums = [];
        public List<ulong> SumsBefore = [];

        public ulong Ground;
        public ulong GroundBefore;

        /// <summary>Only where something moves over something that doesn't.</summary>
        public uint[]? Still;
        public int StillCount;
        public ulong StillSum;

        public bool HasChanged => Sums.Count != SumsBefore.Count || (Sums.Count > 0 ? Sums[^1] != SumsBefore[^1] : Ground != GroundBefore);

        public void Clear(ulong ground)
        {
            Layings.Clear();
            (Sums, SumsBefore) = (SumsBefore, Sums);
            Sums.Clear();
            (Ground, GroundBefore) = (ground, Ground);
        }

        public void Add(int index, ulong hash)
        {
            var sum = new HashCode64(Sums.Count > 0 ? Sums[^1] : Ground);
            sum.Add(hash);
            Sums.Add(sum.Value);
            Layings.Add(index);
        }

        /// <summary>Layings from the lowest on that are the same as in the picture before.</summary>
        public int CountSame()
        {
            int most = Math.Min(Sums.Count, SumsBefore.Count),
                count = 0;
            while (count < most && Sums[count] == SumsBefore[count])
                count++;
            return count;
        }
    }

    /// <summary>Layings that shine through as one.</summary>
    sealed class Veiled(float opacity)
    {
        public readonly float Opacity = opacity;

        /// <summary>Sums up all of them: where one has changed, all are laid again.</summary>
        public HashCode64 Sum = new(BitConverter.SingleToUInt32Bits(opacity));
    }

    readonly List<Laying> layings = [];

    /// <summary>For each laying; mostly nothing.</summary>
    readonly List<Veiled?> veils = [];
    Veiled? veil;
    readonly List<int> changed = [];
    Tile[] tiles = [];
    uint* pixels;
    int across;
    int down;

    public int Width { get; private set; }
    public int Height { get; private set; }

    public void Begin(int width, int height)
    {
        layings.Clear();
        veils.Clear();
        veil = null;
        if (Width == width && Height == height)
            return;
        Dispose();
        (Width, Height) = (width, height);
        (across, down) = ((width + WIDE - 1) / WIDE, (height + HIGH - 1) / HIGH);
        pixels = (uint*)NativeMemory.AlignedAlloc((nuint)width * (nuint)height * 4, 64);
        tiles = [.. Enumerable.Range(0, across * down).Select(static _ => new Tile())];
    }

    public void Fade(float opacity) => veil = opacity < 1 ? new(opacity) : null;

    public void Add(Raster raster, in Matrix3x2 place, Color tint)
    {
        var laying = new Laying(raster, place, tint);
        if (laying.Right <= 0 || laying.Bottom <= 0 || laying.Left >= Width || laying.Top >= Height || laying.IsEmpty)
            return;
        layings.Add(laying);
        veils.Add(veil);
        veil?.Sum.Add(laying.Hash);
    }

    /// <summary>Draws what changed; false if nothing did.</summary>
    public bool End(Color background)
    {
        uint ground = Pixel(background);
        Sort(ground);
        changed.Clear();
        for (int i = 0; i < tiles.Length; i++)
            if (tiles[i].HasChanged)
                changed.Add(i);
        if (changed.Count == 0)
            return false;
        // A few are done before other threads would have woken up.
        if (changed.Count <= 24)
            foreach (int tile in changed)
                Draw(tile, ground);
        else
            Parallel.For(0, changed.Count, i => Draw(changed[i], ground));
        return true;
    }

    public void Keep(Rasters rasters)
    {
        foreach (ref readonly var laying in CollectionsMarshal.AsSpan(layings))
            rasters.Keep(laying.What);
    }

    void Sort(uint ground)
    {
        foreach (var tile in tiles)
            tile.Clear(ground);
        var all = CollectionsMarshal.AsSpan(layings);
        for (int i = 0; i < all.Length; i++)
        {
            ref readonly var laying = ref all[i];
            int left = Math.Max(laying.Left, 0) / WIDE,
                right = (Math.Min(laying.Right, Width) - 1) / WIDE;
            int top = Math.Max(laying.Top, 0) / HIGH,
                bottom = (Math.Min(laying.Bottom, Height) - 1) / HIGH;
            for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
                tiles[y * across + x].Add(i, laying.Hash ^ (veils[i]?.Sum.Value ?? 0));
        }
    }

    void Draw(int index, uint ground)
    {
        int left = index % across * WIDE,
            top = index / across * HIGH,
            right = Math.Min(left + WIDE, Width),
            bottom = Math.Min(top + HIGH, Height);
        var tile = tiles[index];
        int done = 0,
            same = tile.CountSame();
        if (tile.StillCount > 0 && tile.StillCount <= tile.Sums.Count && tile.Sums[tile.StillCount - 1] == tile.StillSum)
        {
            done = tile.StillCount;
            for (int y = top; y < bottom; y++)
                tile.Still.AsSpan((y - top) * WIDE, right - left).CopyTo(Row(y));
        }
        else
        {
            for (int y = top; y < bottom; y++)
                Row(y).Fill(ground);
        }
        if (same > done)
        {
            LayUntil(same);
            (tile.StillCount, tile.StillSum) = (same, tile.Sums[same - 1]);
            tile.Still ??= new uint[WIDE * HIGH];
            for (int y = top; y < bottom; y++)
                Row(y).CopyTo(tile.Still.AsSpan((y - top) * WIDE));
        }
        LayUntil(tile.Layings.Count);

        Span<uint> Row(int y) => new(pixels + y * Width + left, right - left);

        void LayUntil(int end)
        {
            var all = CollectionsMarshal.AsSpan(layings);
            while (done < end)
            {
                int first = tile.Layings[done];
                if (veils[first] is { } one)
                    LayVeiled(one, end);
                else
                {
                    all[first].Lay(pixels, Width, left, top, right, bottom);
                    done++;
                }
            }
        }

        // Laid as if solid, and then mixed with what was there before.
        void LayVeiled(Veiled one, int end)
        {
            Span<uint> under = stackalloc uint[WIDE * HIGH];
            for (int y = top; y < bottom; y++)
                Row(y).CopyTo(under[((y - top) * WIDE)..]);
            var all = CollectionsMarshal.AsSpan(layings);
            for (; done < end && veils[tile.Layings[done]] == one; done++)
                all[tile.Layings[done]].Lay(pixels, Width, left, top, right, bottom);
            for (int y = top; y < bottom; y++)
                Mix(Row(y), under[((y - top) * WIDE)..], (uint)MathF.Round(one.Opacity * 256));
        }
    }

    /// <summary>Keeps so many of 256 parts of what lies there, and takes the rest from below; two channels at once.</summary>
    static void Mix(Span<uint> row, ReadOnlySpan<uint> under, uint part)
    {
        uint rest = 256 - part;
        for (int i = 0; i < row.Length; i++)
        {
            uint over = row[i],
                below = under[i];
            if (over == below)
                continue;
            uint even = ((over & 0xFF00FF) * part + (below & 0xFF00FF) * rest) >> 8 & 0xFF00FF;
            uint odd = ((over >> 8 & 0xFF00FF) * part + (below >> 8 & 0xFF00FF) * rest) & 0xFF00FF00;
            row[i] = even | odd | 0xFF000000;
        }
    }

    static uint Pixel(Color color)
    {
        var c = color.WithAlpha(1).ToSkia();
        return SKImageInfo.PlatformColorType == SKColorType.Bgra8888
            ? (uint)c
            : 0xFF000000 | (uint)c.Blue << 16 | (uint)c.Green << 8 | c.Red;
    }

    /// <summary>The picture itself, without a copy: to be used before the next one begins.</summary>
    public SKImage Share() => SKImage.FromPixels(Raster.InfoOf(Width, Height).WithAlphaType(SKAlphaType.Opaque), (nint)pixels, Width * 4);

    public void Dispose()
    {
        NativeMemory.AlignedFree(pixels);
        pixels = null;
        tiles = [];
        (Width, Height) = (0, 0);
    }
}
