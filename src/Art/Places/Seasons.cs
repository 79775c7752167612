using SkiaSharp;
using static Art.Palette;

namespace Art;

public enum Season { Summer, Winter, Spring, Fall }

/// <summary>The colours of everything that grows or lies outside during one season.</summary>
public sealed record Climate(SKColor Grass, SKColor[] Crowns, SKColor Fir, SKColor Bush, SKColor[] Flowers,
    bool Snow = false, bool Leaves = false, bool Blossom = false)
{
    public SKColor Deep => Snow ? Seasons.SnowShade : Grass.Tone(-0.16f);
    public SKColor Light => Snow ? White : Grass.Tone(0.4f);
}

/// <summary>
/// Seasons change colours and add a little on top: snow caps, fallen leaves, blossom. Shapes stay, so that a thing keeps
/// its place and its room in the picture all year round.
/// </summary>
public static class Seasons
{
    public static readonly SKColor SnowWhite = Hex("F7FAFF"), SnowShade = Hex("D3DFF3");

    static readonly Climate[] All =
    [
        new(Palette.Grass, [Hex("7CC95A"), Hex("5DBB6A"), Hex("8DCB52")], Hex("4DB07A"), Hex("6CC163"),
            [Pink, White, Sun, Coral]),
        new(Hex("E9F0FA"), [Hex("A9CFCB"), Hex("9CC4CE"), Hex("B4D3C9")], Hex("5FA796"), Hex("8DC0AE"),
            [Rose, Coral, Rose, Coral], Snow: true),
        new(Hex("B4E07A"), [Hex("FFB3CC"), Hex("A5DB66"), Hex("FFD3DF")], Hex("5CB980"), Hex("8AD06B"),
            [Rose, Sun, White, Grape], Blossom: true),
        new(Hex("C9CC6E"), [Hex("EBA869"), Hex("EEC872"), Hex("DB8069")], Hex("4F9E78"), Hex("BDB64F"),
            [Orange, Sun, Coral, Berry], Leaves: true),
    ];

    public static Climate Of(Season season) => All[(int)season];

    /// <summary>Gives the lawns of a season another colour, as RRGGBB.</summary>
    public static void Sow(Season season, string grass) => All[(int)season] = Of(season) with { Grass = Hex(grass) };

    /// <summary>The colours of all lawns.</summary>
    public static string Sown => string.Concat(All.Select(c => c.Grass.ToString()[3..]));

    /// <summary>A soft slab of snow on a level top; nothing in the other seasons.</summary>
    public static void Cap(Pen g, Season season, float x, float y, float w, float d, float z, float high = 0.06f)
    {
        if (season != Season.Winter) return;
        Iso.Box(g, x - 0.015f, y - 0.015f, w + 0.03f, d + 0.03f, z, z + high, SnowShade, MathF.Min(0.08f, MathF.Min(w, d) * 0.4f),
            SnowWhite, 0.8f, 0);
    }

    /// <summary>Snow on something round that faces the camera: lamps, crowns, bushes.</summary>
    public static void Hood(Pen g, Season season, float x, float y, float r)
    {
        if (season != Season.Winter) return;
        g.Egg(x - r * 0.06f, y - r * 0.52f, r * 0.76f, r * 0.42f, SnowWhite, -4, 0);
        g.Ball(x - r * 0.55f, y - r * 0.3f, r * 0.2f, SnowWhite);
        g.Ball(x + r * 0.46f, y - r * 0.26f, r * 0.23f, SnowWhite);
    }

    /// <summary>What lies scattered on a lawn: tufts and flowers, fallen leaves, or small drifts of snow.</summary>
    public static void Scatter(Pen g, Season season, int i)
    {
        var c = Of(season);
        switch (season)
        {
            case Season.Winter:
                g.Dot(0.03f, 0.01f, 0.16f, 0.05f, SnowShade.Tone(-0.06f).A(0.7f));
                g.Dot(0, 0, 0.13f, 0.05f, White);
                break;
            case Season.Fall when i % 3 != 0:
                for (int k = 0; k < 3; k++)
                    g.Dot(k * 0.11f - 0.1f, (k * 5 + i) % 3 * 0.05f, 0.055f, 0.03f, c.Crowns[(i + k) % 3].Tone(-0.06f), i * 37 + k * 60);
                break;
            default:
                g.Stroke("M-0.06 0 L-0.09 -0.09 M0 0 L0 -0.12 M0.06 0 L0.1 -0.08", c.Deep.Tone(-0.16f), 0.028f);
                if (i % 5 is 1 or 4) break;
                var f = c.Flowers[i % 4];
                g.Dot(0, -0.15f, 0.05f, f); g.Dot(0, -0.15f, 0.02f, f == White ? Sun : White);
                break;
        }
    }
}
