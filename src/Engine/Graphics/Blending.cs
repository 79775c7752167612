using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Engine;

/// <summary>A way through a raster, in 1/65536 of its pixels: where it begins, and how far the next pixel of the picture is.</summary>
public readonly record struct Walk(int U, int V, int StepU, int StepV);

/// <summary>
/// Lays a row of pixels over those of a solid picture. Most of the time that drawing takes is spent here, so several are done at once;
/// how a single one comes about can be read in <c>BlendingTests</c>, which compare both.
/// </summary>
public static unsafe class Blending
{
    /// <summary>All of each channel.</summary>
    public static Vector128<ushort> Untinted => Vector128.Create((ushort)256);

    /// <summary>Pixel on pixel: clear ones are skipped and solid ones copied, eight at a time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Over(uint* to, uint* from, int length)
    {
        int i = 0;
        var solid = Vector256.Create(0xFF000000u);
        for (; i <= length - 8; i += 8)
        {
            var colors = Vector256.Load(from + i);
            var alpha = colors & solid;
            if (alpha == Vector256<uint>.Zero)
                continue;
            if (alpha == solid)
                colors.Store(to + i);
            else
                for (int k = i; k < i + 8; k++)
                    Over(to + k, from[k]);
        }
        for (; i < length; i++)
            Over(to + i, from[i]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Over(uint* pixel, uint color)
    {
        uint alpha = color >> 24;
        if (alpha == 255)
            *pixel = color;
        else if (alpha != 0)
        {
            // Two channels at once. The picture below is solid and stays so, though blending rounds down.
            uint under = *pixel,
                rest = 256 - alpha - (alpha >> 7);
            *pixel =
                (color + ((((under & 0xFF00FF) * rest) >> 8) & 0xFF00FF) + ((((under >> 8) & 0xFF00FF) * rest) & 0xFF00FF00)) | 0xFF000000;
        }
    }

    // Shares of the left and the right neighbour, in 1/128, for all four channels of both.
    static readonly Vector128<ushort>[] Shares =
    [
        .. Enumerable.Range(0, 128).Select(f => Vector128.Create(Vector64.Create((ushort)(128 - f)), Vector64.Create((ushort)f))),
    ];

    /// <summary>Each pixel is mixed from the four that lie around its place in the raster.</summary>
    /// <param name="tint">What is kept of each channel, in 1/256; all of them twice.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Mix(uint* to, int length, Raster from, Walk walk, Vector128<ushort> tint)
    {
        uint* source = (uint*)from.Pixels;
        int w = from.Stride;
        var (u, v, ux, vx) = walk;
        bool isTinted = tint != Untinted;
        ref var shares = ref System.Runtime.InteropServices.MemoryMarshal.GetArrayDataReference(Shares);
        int i = 0;
        if (Avx2.IsSupported && !isTinted)
            // The same as below for two pixels at once. Most of what moves is drawn here.
            for (; i < length - 1; i += 2, u += 2 * ux, v += 2 * vx)
            {
                int u2 = u + ux,
                    v2 = v + vx;
                uint* at = source + (v >> 16) * w + (u >> 16),
                    at2 = source + (v2 >> 16) * w + (u2 >> 16);
                var upper = Vector128.Create(*(ulong*)at, *(ulong*)at2);
                var lower = Vector128.Create(*(ulong*)(at + w), *(ulong*)(at2 + w));
                if ((upper | lower) == Vector128<ulong>.Zero)
                    continue;
                var a = Avx2.ConvertToVector256Int16(upper.AsByte());
                var b = Avx2.ConvertToVector256Int16(lower.AsByte());
                var down = Vector256.Create(Vector128.Create((short)(v >> 9 & 127)), Vector128.Create((short)(v2 >> 9 & 127)));
                var across = Vector256.Create(Unsafe.Add(ref shares, u >> 9 & 127), Unsafe.Add(ref shares, u2 >> 9 & 127));
                var rows = (a + ((b - a) * down >> 7)).AsUInt16() * across;
                var color = (rows + Avx2.Shuffle(rows.AsInt32(), 0b01_00_11_10).AsUInt16()) >>> 7;
                var alpha = Avx2.ShuffleLow(color, 0b11_11_11_11);
                var ground = Avx2.ConvertToVector256Int16(Vector128.Create((ulong)to[i], to[i + 1]).AsByte()).AsUInt16();
                color += ground * (Vector256.Create((ushort)256) - alpha - (alpha >>> 7)) >>> 8;
                var done = Avx2.PackUnsignedSaturate(color.AsInt16(), color.AsInt16()).AsUInt32();
                to[i] = done[0] | 0xFF000000;
                to[i + 1] = done[4] | 0xFF000000;
            }
        for (; i < length; i++, u += ux, v += vx)
        {
            uint* at = source + (v >> 16) * w + (u >> 16);
            ulong upper = *(ulong*)at,
                lower = *(ulong*)(at + w);
            if ((upper | lower) == 0)
                continue;
            var a = Vector128.WidenLower(Vector128.CreateScalarUnsafe(upper).AsByte()).AsInt16();
            var b = Vector128.WidenLower(Vector128.CreateScalarUnsafe(lower).AsByte()).AsInt16();
            var rows = (a + ((b - a) * Vector128.Create((short)(v >> 9 & 127)) >> 7)).AsUInt16() * Unsafe.Add(ref shares, u >> 9 & 127);
            var color = (rows + Vector128.Shuffle(rows.AsUInt64(), Vector128.Create(1UL, 0UL)).AsUInt16()) >>> 7;
            if (isTinted)
                color = color * tint >>> 8;
            uint alpha = (uint)(color.AsUInt64().ToScalar() >> 48);
            if (alpha < 255)
            {
                var ground = Vector128.WidenLower(Vector128.CreateScalarUnsafe(to[i]).AsByte());
                color += ground * Vector128.Create((ushort)(256 - alpha - (alpha >> 7))) >>> 8;
            }
            to[i] = Vector128.Narrow(color, color).AsUInt32().ToScalar() | 0xFF000000;
        }
    }
}
