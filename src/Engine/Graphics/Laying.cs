using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Engine;

/// <summary>A raster at its place in a picture: turned, stretched, tinted.</summary>
readonly struct Laying
{
    // Places in the raster per pixel of the picture, in 1/65536.
    readonly int ux;
    readonly int uy;
    readonly int vx;
    readonly int vy;
    readonly long u0;
    readonly long v0;

    // Dividing once per raster instead of once per row saves a third of the time.
    readonly double perUx;
    readonly double perVx;
    readonly Vector128<ushort> tint;
    readonly bool isTinted;
    readonly bool isExact;

    public readonly Raster What;
    public readonly int Left;
    public readonly int Top;
    public readonly int Right;
    public readonly int Bottom;

    /// <summary>Tells two of them apart.</summary>
    public readonly ulong Hash;

    public bool IsEmpty => Right <= Left || Bottom <= Top;

    /// <param name="place">From the raster's pixels to those of the picture.</param>
    public Laying(Raster what, in Matrix3x2 place, Color color)
    {
        What = what;
        if (!Matrix3x2.Invert(place, out var back))
            return;
        var (size, middle) = (new Vector2(what.Width, what.Height), Vector2.Transform(new Vector2(what.Width, what.Height) / 2, place));
        float halfX = (MathF.Abs(place.M11) * size.X + MathF.Abs(place.M21) * size.Y) / 2;
        float halfY = (MathF.Abs(place.M12) * size.X + MathF.Abs(place.M22) * size.Y) / 2;
        Left = (int)MathF.Floor(middle.X - halfX + 0.001f);
        Top = (int)MathF.Floor(middle.Y - halfY + 0.001f);
        Right = (int)MathF.Ceiling(middle.X + halfX - 0.001f);
        Bottom = (int)MathF.Ceiling(middle.Y + halfY - 0.001f);
        (ux, uy, vx, vy) = (Fixed(back.M11), Fixed(back.M21), Fixed(back.M12), Fixed(back.M22));
        // Pixels are looked up at their middle.
        u0 = (long)Math.Round(65536d * (back.M31 + (back.M11 + back.M21) / 2 - 0.5));
        v0 = (long)Math.Round(65536d * (back.M32 + (back.M12 + back.M22) / 2 - 0.5));
        perUx = ux == 0 ? 0 : 1d / ux;
        perVx = vx == 0 ? 0 : 1d / vx;

        var (r, g, b, a) = (Share(color.R * color.A), Share(color.G * color.A), Share(color.B * color.A), Share(color.A));
        bool redFirst = SkiaSharp.SKImageInfo.PlatformColorType == SkiaSharp.SKColorType.Rgba8888;
        tint = Vector128.Create(redFirst ? r : b, g, redFirst ? b : r, a, redFirst ? r : b, g, redFirst ? b : r, a);
        isTinted = tint != Vector128.Create((ushort)256);
        isExact = !isTinted && (ux, uy, vx, vy) == (65536, 0, 0, 65536) && ((u0 | v0) & 0xFFFF) == 0;

        var hash = new HashCode64((ulong)what.Number);
        hash.Add((uint)ux | (ulong)(uint)uy << 32);
        hash.Add((uint)vx | (ulong)(uint)vy << 32);
        hash.Add((ulong)u0);
        hash.Add((ulong)v0);
        hash.Add(tint.AsUInt64().ToScalar());
        Hash = hash.Value;

        static int Fixed(float v) => (int)MathF.Round(v * 65536);
        static ushort Share(float part) => (ushort)MathF.Round(Math.Clamp(part, 0, 1) * 256);
    }

    /// <summary>Lays the part that falls into a box of the picture.</summary>
    public unsafe void Lay(uint* picture, int stride, int left, int top, int right, int bottom)
    {
        left = Math.Max(left, Left);
        right = Math.Min(right, Right);
        bottom = Math.Min(bottom, Bottom);
        for (int y = Math.Max(top, Top); y < bottom; y++)
        {
            long u = u0 + (long)uy * y,
                v = v0 + (long)vy * y;
            if (isExact)
            {
                int fromX = (int)(u >> 16) + left,
                    fromY = (int)(v >> 16);
                if ((uint)fromY >= (uint)What.Height)
                    continue;
                int skip = Math.Max(0, -fromX),
                    length = Math.Min(right - left, What.Width - fromX);
                if (length > skip)
                    Copy(picture + y * stride + left + skip, (uint*)What.Pixels + fromY * What.Stride + fromX + skip, length - skip);
                continue;
            }
            int l = left,
                r = right;
            Narrow(u, ux, perUx, What.Width, ref l, ref r);
            Narrow(v, vx, perVx, What.Height, ref l, ref r);
            if (l < r)
                Blend(picture + y * stride + l, r - l, (int)(u + (long)ux * l), (int)(v + (long)vx * l));
        }
    }

    /// <summary>Pixel on pixel: clear ones are skipped and solid ones copied, eight at a time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static unsafe void Copy(uint* to, uint* from, int length)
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
    static unsafe void Over(uint* pixel, uint color)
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

    /// <summary>Keeps the columns whose place in the raster lies inside it, so that the row needs no further checks.</summary>
    static void Narrow(long start, int step, double perStep, int size, ref int left, ref int right)
    {
        long last = ((long)(size - 1) << 16) - 1;
        if (step == 0)
        {
            if (start < 0 || start > last)
                right = left;
            return;
        }
        double a = -start * perStep,
            b = (last - start) * perStep;
        left = Math.Max(left, (int)Math.Clamp(Math.Ceiling(Math.Min(a, b)), -1e6, 1e6));
        right = Math.Min(right, (int)Math.Clamp(Math.Floor(Math.Max(a, b)) + 1, -1e6, 1e6));
        // Rounding may be off by one column, and reading outside the raster must never happen.
        while (left < right && (ulong)(start + (long)step * left) > (ulong)last)
            left++;
        while (left < right && (ulong)(start + (long)step * (right - 1)) > (ulong)last)
            right--;
    }

    // Shares of the left and the right neighbour, in 1/128, for all four channels of both.
    static readonly Vector128<ushort>[] Shares =
    [
        .. Enumerable.Range(0, 128).Select(f => Vector128.Create(Vector64.Create((ushort)(128 - f)), Vector64.Create((ushort)f))),
    ];

    /// <summary>Each pixel is mixed from the four that lie around its place in the raster.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    unsafe void Blend(uint* to, int length, int u, int v)
    {
        uint* source = (uint*)What.Pixels;
        int w = What.Stride;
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

/// <summary>Sums up numbers into one that differs when any of them or their order does.</summary>
struct HashCode64(ulong start)
{
    public ulong Value { get; private set; } = start * 0x9E3779B97F4A7C15;

    public void Add(ulong number) => Value = (BitOperations.RotateLeft(Value, 27) ^ number) * 0x9E3779B97F4A7C15;
}
