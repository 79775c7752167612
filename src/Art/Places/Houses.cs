using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

public enum HouseKind { Cottage, Town, City }

/// <summary>
/// The neighbours of the market. They stand only behind it (never between the camera and the floor), in pale colours,
/// so that they make a place without asking for attention.
/// </summary>
public static class Houses
{
    static readonly SKColor[] Walls = [Hex("FFEBD0"), Hex("FBD5C4"), Hex("D9EBD6"), Hex("D3E5F5"), Hex("E9DDF3"), Hex("FCE6A8"),
        Hex("F7F1EA")];
    static readonly SKColor[] Roofs = [Hex("EE7F66"), Hex("D96F73"), Hex("8E7CC0"), Hex("E59A55"), Hex("5FA9A5")];

    public static void Add(Stage s, HouseKind kind, float x, float y, float w, float d, int floors, int seed, string? shop = null)
    {
        float h = Height(kind, floors), roof = Pitched(kind, seed) ? MathF.Min(w, d) * 0.42f : 0.35f;
        s.Put("house", x, y, w, d, h + roof + 0.3f, g => Draw(g, kind, w, d, floors, seed, s.Season, shop), 0.4f);
        for (int i = 0; i < floors * 2; i++)
        {
            float z = 0.75f + i / 2 * Floor(kind);
            if ((i * 7 + seed) % 3 != 0) s.Light(x, y + d * (i % 2 == 0 ? 0.3f : 0.7f), z, 0.01f, Hex("FFC85A"));
            if ((i * 5 + seed) % 3 != 1) s.Light(x + w * (i % 2 == 0 ? 0.28f : 0.72f), y, z, 0.01f, Hex("FFC85A"));
        }
    }

    // Most houses in town keep their tiled roofs; the city builds flat.
    static bool Pitched(HouseKind kind, int seed) => kind == HouseKind.Cottage || kind == HouseKind.Town && seed % 3 != 0;

    static float Floor(HouseKind kind) => kind == HouseKind.City ? 1.0f : 1.1f;

    static float Height(HouseKind kind, int floors) => floors * Floor(kind) + 0.25f;

    static void Draw(Pen g, HouseKind kind, float w, float d, int floors, int seed, Season season, string? shop)
    {
        var wall = Walls[seed % Walls.Length];
        var roof = Roofs[(seed * 3 + 1) % Roofs.Length];
        float h = Height(kind, floors);
        Iso.Box(g, 0, 0, w, d, 0, h, wall, 0.02f, ground: 0.08f);
        Iso.OnLeft(g, 0, d, h, () => Facade(g, kind, d, h, floors, wall, roof, Iso.LEFT_TONE, seed, season, shop));
        Iso.OnRight(g, 0, 0, h, () => Facade(g, kind, w, h, floors, wall, roof, Iso.RIGHT_TONE * 0.7f, seed + 2, season,
            kind == HouseKind.Cottage ? null : shop));
        if (Pitched(kind, seed)) Gable(g, w, d, h, roof, wall, season, seed); else Flat(g, w, d, h, roof, wall, season, seed, kind);
    }

    static void Facade(Pen g, HouseKind kind, float length, float h, int floors, SKColor wall, SKColor accent, float tone,
        int seed, Season season, string? shop)
    {
        float floor = Floor(kind);
        int n = Math.Max(1, (int)(length / (kind == HouseKind.City ? 0.85f : 1.05f)));
        float step = length / n;
        for (int f = 0; f < floors; f++)
        {
            float top = h - (f + 1) * floor;
            if (f > 0 && kind != HouseKind.Cottage) g.Bar(0, top + floor - 0.03f, length, 0.06f, 0, White.Tone(tone));
            if (f == 0 && shop != null) { Shop(g, length, top, accent, tone, shop); continue; }
            // The city builds in three ways: single windows, balconies, or long bands of glass.
            bool city = kind == HouseKind.City && f > 0;
            if (city && seed % 5 is (2 or 3)) { Band(g, length, top + 0.24f, accent, tone); continue; }
            for (int i = 0; i < n; i++)
            {
                float x = (i + 0.5f) * step;
                bool door = f == 0 && i == seed % n;
                if (door) { Door(g, x, h, accent, tone); continue; }
                Window(g, kind, x, top + 0.26f, accent, tone, (seed + i * 3 + f * 5) % 7, season);
                if (city && seed % 5 is (1 or 4) && (i + f) % 2 == 0) Balcony(g, x, top + 0.62f, accent, tone, season);
            }
        }
        g.Bar(0, h - 0.1f, length, 0.1f, 0, wall.Tone(tone - 0.16f));
    }

    static void Window(Pen g, HouseKind kind, float x, float y, SKColor accent, float tone, int i, Season season)
    {
        float w = kind == HouseKind.City ? 0.52f : 0.44f, h = kind == HouseKind.City ? 0.58f : 0.5f;
        g.Bar(x - w / 2 - 0.05f, y - 0.04f, w + 0.1f, h + 0.1f, 0.04f, White.Tone(tone));
        using var b = new SKPathBuilder();
        b.AddRoundRect(new SKRoundRect(new SKRect(x - w / 2, y, x + w / 2, y + h), 0.03f));
        using var glass = b.Detach();
        g.Blend(glass, new(x, y), new(x, y + h), [Hex("9ED7F0").Tone(tone), Hex("D3F0FB").Tone(tone)]);
        if (i % 3 == 0) g.Fill(Svg($"M{x - w / 2} {y} L{x - w / 2 + 0.16f} {y} C{x - w / 2 + 0.14f} {y + h * 0.6f} {x - w / 2 + 0.06f} {y + h * 0.8f} {x - w / 2} {y + h}Z M{x + w / 2} {y} L{x + w / 2 - 0.16f} {y} C{x + w / 2 - 0.14f} {y + h * 0.6f} {x + w / 2 - 0.06f} {y + h * 0.8f} {x + w / 2} {y + h}Z"), Hex("FFF3DF").Tone(tone));
        else g.Line(White.A(0.6f), 0.05f, x - 0.08f, y + h * 0.72f, x + 0.08f, y + h * 0.3f);
        g.Bar(x - 0.015f, y, 0.03f, h, 0, White.Tone(tone));
        if (kind == HouseKind.Cottage)
            foreach (float sx in new[] { x - w / 2 - 0.17f, x + w / 2 + 0.05f }) g.Bar(sx, y, 0.12f, h, 0.02f, accent.Tone(tone + 0.1f));
        if (kind == HouseKind.City || i % 2 != 0) return;
        // A box of flowers on the sill.
        g.Bar(x - w / 2 - 0.05f, y + h + 0.02f, w + 0.1f, 0.1f, 0.03f, accent.Tone(tone));
        var c = Seasons.Of(season);
        for (int k = 0; k < 4; k++)
        {
            g.Dot(x - w / 2 + 0.05f + k * 0.12f, y + h + 0.01f, 0.07f, c.Bush.Tone(tone));
            g.Dot(x - w / 2 + 0.05f + k * 0.12f, y + h - 0.03f, 0.035f, season == Season.Winter ? Seasons.SnowWhite
                : c.Flowers[(i + k) % 4]);
        }
    }

    static void Band(Pen g, float length, float y, SKColor accent, float tone)
    {
        g.Bar(0.16f, y, length - 0.32f, 0.58f, 0.05f, White.Tone(tone));
        using var b = new SKPathBuilder();
        b.AddRect(new SKRect(0.21f, y + 0.05f, length - 0.21f, y + 0.53f));
        using var glass = b.Detach();
        g.Blend(glass, new(0, y), new(0, y + 0.53f), [Hex("94D2EF").Tone(tone), Hex("D6F1FB").Tone(tone)]);
        int n = 0;
        for (float x = 0.68f; x < length - 0.3f; x += 0.48f)
        {
            if (n++ % 3 == 1) g.Bar(x + 0.03f, y + 0.05f, 0.42f, 0.2f, 0, Hex("FFF3DF").Tone(tone));
            g.Bar(x, y + 0.05f, 0.035f, 0.48f, 0, White.Tone(tone));
        }
        g.Bar(0.16f, y + 0.6f, length - 0.32f, 0.07f, 0.03f, accent.Tone(tone + 0.25f));
    }

    static void Balcony(Pen g, float x, float y, SKColor accent, float tone, Season season)
    {
        var c = Seasons.Of(season);
        for (int i = 0; i < 4; i++) g.Dot(x - 0.24f + i * 0.16f, y + 0.02f, 0.09f, 0.08f, c.Bush.Tone(tone + i % 2 * 0.08f));
        for (int i = 0; i < 3; i++)
            g.Dot(x - 0.18f + i * 0.17f, y - 0.02f, 0.035f, season == Season.Winter ? Seasons.SnowWhite
                : c.Flowers[(i + (int)(x * 3)) % 4]);
        g.Bar(x - 0.38f, y + 0.05f, 0.76f, 0.25f, 0.04f, accent.Tone(tone + 0.2f));
        for (int i = 0; i < 5; i++) g.Bar(x - 0.32f + i * 0.15f, y + 0.1f, 0.04f, 0.16f, 0, White.Tone(tone));
        g.Bar(x - 0.4f, y + 0.03f, 0.8f, 0.05f, 0.02f, White.Tone(tone));
    }

    static void Door(Pen g, float x, float h, SKColor accent, float tone)
    {
        g.Bar(x - 0.31f, h - 1.0f, 0.62f, 1.0f, 0.08f, White.Tone(tone));
        g.Bar(x - 0.25f, h - 0.94f, 0.5f, 0.94f, 0.06f, accent.Tone(tone - 0.06f));
        g.Bar(x - 0.16f, h - 0.84f, 0.32f, 0.3f, 0.05f, Hex("C9EDF9").Tone(tone)); g.Dot(x + 0.16f, h - 0.42f, 0.035f, Sun);
    }

    // A shop on the ground floor: a wide window with goods under a striped awning.
    static void Shop(Pen g, float length, float top, SKColor accent, float tone, string art)
    {
        float y = top + 0.34f, h = 0.62f;
        g.Bar(0.12f, y, length - 0.24f, h, 0.05f, White.Tone(tone));
        g.Bar(0.18f, y + 0.05f, length - 0.36f, h - 0.1f, 0.03f, Hex("BDE7F6").Tone(tone));
        g.Bar(0.18f, y + h - 0.13f, length - 0.36f, 0.08f, 0.02f, WoodLight.Tone(tone + 0.1f));
        var range = Products.Groups.Values.First(q => q.Items.Contains(art)).Items;
        int n = 0;
        for (float x = 0.45f; x < length - 0.3f; x += 0.44f) g.At(x, y + h - 0.1f, () => Products.Draw(g, range[n++ % range.Length]),
            0.0125f);
        int stripes = Math.Max(3, (int)(length / 0.26f));
        float w = (length - 0.1f) / stripes;
        for (int i = 0; i < stripes; i++)
        {
            var c = (i % 2 == 0 ? accent : White).Tone(tone + 0.1f);
            g.Bar(0.05f + i * w, top + 0.12f, w, 0.28f, 0, c); g.Dot(0.05f + (i + 0.5f) * w, top + 0.4f, w / 2, 0.06f, c);
        }
        g.Bar(0.03f, top + 0.07f, length - 0.06f, 0.07f, 0.03f, accent.Tone(tone - 0.1f));
    }

    // A tiled roof with its ridge along the longer side; both slopes can be seen from above.
    static void Gable(Pen g, float w, float d, float h, SKColor roof, SKColor wall, Season season, int seed)
    {
        bool alongY = d >= w;
        var s = new Spot(g, !alongY); // a across the ridge, b along it
        float across = alongY ? w : d, along = alongY ? d : w, rise = across * 0.42f, o = 0.14f, low = h - 0.06f;
        var tiles = season == Season.Winter ? Seasons.SnowWhite : roof;
        s.Face(wall.Tone(s.EndTone * 0.7f), (0, 0, h), (across, 0, h), (across / 2, 0, h + rise));
        s.End(0, 0, across, h, () =>
        {
            g.Dot(across / 2, -rise * 0.36f, 0.17f, White.Tone(s.EndTone * 0.6f));
            g.Dot(across / 2, -rise * 0.36f, 0.12f, Hex("B5E3F5").Tone(s.EndTone * 0.6f));
        });
        s.Face(tiles.Tone(0.1f), (across / 2, -o, h + rise), (across / 2, along + o, h + rise), (across + o, along + o, low),
            (across + o, -o, low));
        s.Face(tiles.Tone(s.FrontTone * 0.5f + 0.16f), (across / 2, -o, h + rise), (across / 2, along + o, h + rise), (-o, along + o, low),
            (-o, -o, low));
        if (season != Season.Winter)
            for (int i = 1; i < 5; i++)
            {
                float t = i / 5f, a = across / 2 - (across / 2 + o) * t, z = h + rise - (rise + 0.06f) * t;
                SKPoint p = s.P(a, -o, z), q = s.P(a, along + o, z);
                g.Line(roof.Tone(-0.18f).A(0.7f), 0.03f, p.X, p.Y, q.X, q.Y);
            }
        SKPoint k = s.P(-o, -o, low), l = s.P(-o, along + o, low), m = s.P(across / 2, -o, h + rise), n = s.P(across + o, -o, low),
            e = s.P(across / 2, along + o, h + rise);
        var trim = season == Season.Winter ? Seasons.SnowShade : White;
        g.Line(trim, 0.07f, k.X, k.Y, l.X, l.Y); g.Line(trim, 0.07f, k.X, k.Y, m.X, m.Y, n.X, n.Y);
        g.Line(tiles.Tone(0.3f), 0.08f, m.X, m.Y, e.X, e.Y);
        // The chimney stands on the far slope, so that its foot is hidden.
        float cb = along * (0.3f + seed % 3 * 0.2f), ca = across * 0.58f;
        s.Box(ca, cb, 0.26f, 0.26f, h + rise * 0.7f, h + rise + 0.32f, Hex("E9A98C"), 0.02f);
        s.Box(ca - 0.03f, cb - 0.03f, 0.32f, 0.32f, h + rise + 0.32f, h + rise + 0.38f, season == Season.Winter ? Seasons.SnowWhite
            : White, 0.03f);
    }

    static void Flat(Pen g, float w, float d, float h, SKColor roof, SKColor wall, Season season, int seed, HouseKind kind)
    {
        var top = season == Season.Winter ? Seasons.SnowWhite : kind == HouseKind.City && seed % 2 == 0 ? Hex("A9D98A") : Hex("E9DFE4");
        Iso.Box(g, -0.06f, -0.06f, w + 0.12f, d + 0.12f, h, h + 0.18f, wall.Tone(-0.06f), 0.03f, White);
        using var inner = Iso.Flat(Iso.Rect(0.12f, 0.12f, w - 0.24f, d - 0.24f, 0.05f), h + 0.18f);
        g.Fill(inner, top.Tone(-0.08f));
        if (kind == HouseKind.City && seed % 2 == 0)
        {
            // A garden on the roof.
            for (int i = 0; i < 5; i++)
            {
                var p = Iso.P(w * (0.85f - i * 0.17f), d * (0.75f - i * 2 % 3 * 0.24f), h + 0.18f);
                g.At(p.X, p.Y, () => Surroundings.Bush(g, 0.9f, null, season));
            }
            return;
        }
        // Technical things of a roof: the way up, sun collectors, a vent and a pot with a tree.
        Iso.Box(g, w * 0.62f, d * 0.58f, MathF.Min(0.9f, w * 0.3f), MathF.Min(0.9f, d * 0.3f), h + 0.18f, h + 0.62f, roof.Tone(0.3f),
            0.04f, season == Season.Winter ? Seasons.SnowWhite : null);
        for (int i = 2; i >= 0; i--)
            Iso.Box(g, w * 0.14f, d * (0.44f + i * 0.15f), w * 0.34f, d * 0.12f, h + 0.22f, h + 0.28f, Hex("5D8FD0"), 0.02f,
                season == Season.Winter ? Seasons.SnowWhite : Hex("5FA0E0"));
        Iso.Tube(g, w * 0.2f, d * 0.2f, 0.12f, h + 0.18f, h + 0.48f, Hex("C9D6EC"));
        var pot = Iso.P(w * 0.7f, d * 0.22f, h + 0.18f);
        g.At(pot.X, pot.Y, () => { Iso.Cone(g, 0, 0, 0.12f, 0.17f, 0, 0.2f, Coral, Cocoa);
            g.Ball(0, -0.42f, 0.24f, Seasons.Of(season).Bush); Seasons.Hood(g, season, 0, -0.42f, 0.24f); });
    }
}
