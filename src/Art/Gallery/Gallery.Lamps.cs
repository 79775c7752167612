using SkiaSharp;
using static Art.Palette;

namespace Art;

public static partial class Gallery
{
    /// <summary>Lies over the slot machine: every second of its lamps alight, and the others.</summary>
    static void HangLamps()
    {
        const float across = 34, wide = 243, high = 207;
        SKPoint[] lamps =
        [
            .. Enumerable.Range(0, 14).Select(static i => new SKPoint(-221 + i * across, -high)),
            .. Enumerable.Range(0, 11).Select(static i => new SKPoint(wide, -170 + i * across)),
            .. Enumerable.Range(0, 14).Select(static i => new SKPoint(221 - i * across, high)),
            .. Enumerable.Range(0, 11).Select(static i => new SKPoint(-wide, 170 - i * across)),
        ];
        for (int half = 0; half < 2; half++)
        {
            int lit = half;
            Hang($"{GAMES}Slot_lamps_{half + 1}", new(-wide - 20, -high - 20, wide + 20, high + 20), g =>
            {
                for (int i = lit; i < lamps.Length; i += 2)
                {
                    g.Halo(lamps[i].X, lamps[i].Y, 17, 17, White.A(0.9f));
                    g.Dot(lamps[i].X, lamps[i].Y, 5.4f, White);
                }
            });
        }
    }
}
