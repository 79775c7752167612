using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// A raster at its place in a picture: turned, stretched, tinted. It knows which part of each row it covers, and where in the raster that
/// lies; <see cref="Blending"/> does the rest.
/// </summary>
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
        isExact = tint == Blending.Untinted && (ux, uy, vx, vy) == (65536, 0, 0, 65536) && ((u0 | v0) & 0xFFFF) == 0;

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
                    Blending.Over(
                        picture + y * stride + left + skip,
                        (uint*)What.Pixels + fromY * What.Stride + fromX + skip,
                        length - skip
                    );
                continue;
            }
            int l = left,
                r = right;
            Narrow(u, ux, perUx, What.Width, ref l, ref r);
            Narrow(v, vx, perVx, What.Height, ref l, ref r);
            if (l < r)
                Blending.Mix(picture + y * stride + l, r - l, What, new((int)(u + (long)ux * l), (int)(v + (long)vx * l), ux, vx), tint);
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
}

/// <summary>Sums up numbers into one that differs when any of them or their order does.</summary>
struct HashCode64(ulong start)
{
    public ulong Value { get; private set; } = start * 0x9E3779B97F4A7C15;

    public void Add(ulong number) => Value = (BitOperations.RotateLeft(Value, 27) ^ number) * 0x9E3779B97F4A7C15;
}
