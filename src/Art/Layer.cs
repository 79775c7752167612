using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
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

/// <summary>
/// Collects turned pictures and lays them into a window in the order of adding. For a crowd this takes a quarter of the
/// time a canvas needs, and every core can help, one band of rows each.
/// </summary>
public sealed class Layer
{
    // Places in the picture per pixel of the window, in 1/65536, and the rows it touches.
    private readonly record struct Job(Stencil What, int Ux, int Uy, long U0, int Vx, int Vy, long V0, int Left, int Top, int Right,
        int Bottom, int Strength)
    {
        // Dividing once per picture instead of once per row saves a third of the time.
        public readonly double PerUx = Ux == 0 ? 0 : 1d / Ux, PerVx = Vx == 0 ? 0 : 1d / Vx;
    }

    private readonly List<Job> jobs = [];

    public void Add(Stencil what, in SKMatrix place, float strength = 1)
    {
        if (what.Width <= 2 || !place.TryInvert(out var back)) return;
        var area = place.MapRect(new SKRect(0, 0, what.Width, what.Height));
        static int Fixed(float v) => (int)MathF.Round(v * 65536);
        // Pixels are looked up at their middle.
        float u = back.TransX + (back.ScaleX + back.SkewX) / 2 - 0.5f, v = back.TransY + (back.SkewY + back.ScaleY) / 2 - 0.5f;
        jobs.Add(new(what, Fixed(back.ScaleX), Fixed(back.SkewX), (long)(u * 65536d), Fixed(back.SkewY), Fixed(back.ScaleY),
            (long)(v * 65536d),
            (int)MathF.Floor(area.Left), (int)MathF.Floor(area.Top), (int)MathF.Ceiling(area.Right),
                (int)MathF.Ceiling(area.Bottom), (int)(strength * 256)));
    }

    /// <summary>Lays everything into the window and starts anew. The window must use the platform's colour type.</summary>
    public void Flush(SKPixmap window, bool everyCore = true)
    {
        int height = window.Height, bands = everyCore ? Math.Min(Environment.ProcessorCount * 2, height / 16) : 1;
        if (bands <= 1) Band(window, 0, height);
        else Parallel.For(0, bands, i => Band(window, height * i / bands, height * (i + 1) / bands));
        jobs.Clear();
    }

    private void Band(SKPixmap window, int top, int bottom)
    {
        var pixels = window.GetPixelSpan<uint>();
        int width = window.Width, stride = window.RowBytes / 4;
        foreach (ref readonly var job in CollectionsMarshal.AsSpan(jobs))
        {
            int from = Math.Max(job.Top, top), to = Math.Min(job.Bottom, bottom);
            for (int y = from; y < to; y++)
            {
                long u = job.U0 + (long)job.Uy * y, v = job.V0 + (long)job.Vy * y;
                int left = Math.Max(job.Left, 0), right = Math.Min(job.Right, width);
                Narrow(u, job.Ux, job.PerUx, job.What.Width, ref left, ref right);
                Narrow(v, job.Vx, job.PerVx, job.What.Height, ref left, ref right);
                if (left < right) Row(pixels.Slice(y * stride + left, right - left), job, (int)(u + (long)job.Ux * left),
                    (int)(v + (long)job.Vx * left));
            }
        }
    }

    // Keeps the columns whose place in the picture lies inside it, so that the row needs no further checks.
    private static void Narrow(long start, int step, double perStep, int size, ref int left, ref int right)
    {
        long last = ((long)(size - 1) << 16) - 1;
        if (step == 0) { if (start < 0 || start > last) right = left; return; }
        double a = -start * perStep, b = (last - start) * perStep;
        left = Math.Max(left, (int)Math.Clamp(Math.Ceiling(Math.Min(a, b)), -1e6, 1e6));
        right = Math.Min(right, (int)Math.Clamp(Math.Floor(Math.Max(a, b)) + 1, -1e6, 1e6));
        // Rounding may be off by one column, and reading outside the picture must never happen.
        while (left < right && (ulong)(start + (long)step * left) > (ulong)last) left++;
        while (left < right && (ulong)(start + (long)step * (right - 1)) > (ulong)last) right--;
    }

    // Shares of the left and the right neighbour, in 1/128, for all four channels of both.
    private static readonly Vector128<ushort>[] Shares = [.. Enumerable.Range(0, 128).Select(f =>
        Vector128.Create(Vector64.Create((ushort)(128 - f)), Vector64.Create((ushort)f)))];

    private static void Row(Span<uint> row, in Job job, int u, int v)
    {
        ref uint source = ref MemoryMarshal.GetArrayDataReference(job.What.Pixels);
        ref uint target = ref MemoryMarshal.GetReference(row);
        ref var shares = ref MemoryMarshal.GetArrayDataReference(Shares);
        int w = job.What.Width, ux = job.Ux, vx = job.Vx, length = row.Length;
        ushort strength = (ushort)job.Strength;
        for (int i = 0; i < length; i++, u += ux, v += vx)
        {
            ref uint at = ref Unsafe.Add(ref source, (v >> 16) * w + (u >> 16));
            ulong upper = Unsafe.As<uint, ulong>(ref at), lower = Unsafe.As<uint, ulong>(ref Unsafe.Add(ref at, w));
            if ((upper | lower) == 0) continue;
            // Blend four neighbours: first the two rows, then the two columns.
            var a = Vector128.WidenLower(Vector128.CreateScalarUnsafe(upper).AsByte()).AsInt16();
            var b = Vector128.WidenLower(Vector128.CreateScalarUnsafe(lower).AsByte()).AsInt16();
            var rows = (a + ((b - a) * Vector128.Create((short)(v >> 9 & 127)) >> 7)).AsUInt16() * Unsafe.Add(ref shares, u >> 9 & 127);
            var color = (rows + Vector128.Shuffle(rows.AsUInt64(), Vector128.Create(1UL, 0UL)).AsUInt16()) >>> 7;
            if (strength != 256) color = color * Vector128.Create(strength) >>> 8;
            ref uint pixel = ref Unsafe.Add(ref target, i);
            uint alpha = (uint)(color.AsUInt64().ToScalar() >> 48);
            if (alpha < 255)
            {
                var ground = Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixel).AsByte());
                color += ground * Vector128.Create((ushort)(256 - alpha - (alpha >> 7))) >>> 8;
            }
            pixel = Vector128.Narrow(color, color).AsUInt32().ToScalar();
        }
    }
}
