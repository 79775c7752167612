using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>
/// A place on the floor for furniture that can stand either way. a runs from the front to the back, b along the front;
/// the front looks to the left face, or to the right face when turned. Light stays where it is.
/// </summary>
public sealed class Spot(Pen g, bool turned, Freshness state = Freshness.Fresh)
{
    public readonly Pen G = g;
    public readonly bool Turned = turned;

    public SKPoint P(float a, float b, float z) => Turned ? Iso.P(b, a, z) : Iso.P(a, b, z);

    public void Box(float a, float b, float da, float db, float z0, float z1, SKColor c, float r = 0.03f, SKColor? top = null,
        float rim = 0.55f, float ground = 0.12f)
    {
        if (Turned) Iso.Box(G, b, a, db, da, z0, z1, c, r, top, rim, ground); else Iso.Box(G, a, b, da, db, z0, z1, c, r, top, rim, ground);
    }

    /// <summary>Draws on the front plane at depth a; starts at its upper left corner.</summary>
    public void Front(float a, float b, float length, float z, Action draw)
    {
        if (Turned) Iso.OnRight(G, b, a, z, draw); else Iso.OnLeft(G, a, b + length, z, draw);
    }

    /// <summary>Draws on the near end plane at b; starts at its upper left corner.</summary>
    public void End(float b, float a, float depth, float z, Action draw)
    {
        if (Turned) Iso.OnLeft(G, b, a + depth, z, draw); else Iso.OnRight(G, a, b, z, draw);
    }

    /// <summary>A flat polygon between points given as (a, b, z).</summary>
    public void Face(SKColor c, params (float a, float b, float z)[] points)
    {
        using var p = Iso.Poly(points.Select(q => P(q.a, q.b, q.z)));
        G.Fill(p, c);
    }

    public void Item(string name, float a, float b, float z, float scale = 1)
    {
        var p = P(a, b, z);
        G.Card(p.X, p.Y, () => Products.Draw(G, name, Turned, state), scale);
    }

    public float FrontTone => Turned ? Iso.RIGHT_TONE : Iso.LEFT_TONE;
    public float EndTone => Turned ? Iso.LEFT_TONE : Iso.RIGHT_TONE;
}

/// <summary>
/// Shelves for every product group, each on one floor cell from (0, 0) to (1, 1). The market level sets shape and
/// material: 1 plain wood, 2 painted, 3 deep colour with a golden edge, 4 white with a bar of light on posts, 5 ivory
/// under a golden arch. The upgraded shelf wears a round sign on top, the next one also a crown, and each further one a star. Fill runs from 0 (empty) to 3 (full).
/// </summary>
public static class Shelves
{
    public static float Height(ProductGroup group) => Kind(group) switch { 0 => 1.0f, 1 => 0.8f, 2 => 1.36f, _ => 0.6f };

    /// <summary>The room a shelf takes in the picture, around the near corner of its cell.</summary>
    public static SKRect Bounds(ProductGroup group, int level, Freshness state = Freshness.Fresh)
    {
        float tall = Kind(group) switch { 0 => 1.76f, 1 => 1.76f, 2 => 2.2f, _ => 1.32f };
        if (level >= 4) tall = MathF.Max(tall, Kind(group) switch { 2 => 2.06f, 3 => 1.66f, _ => 1.98f });
        if (state == Freshness.Rotten) tall += 0.3f;
        return new(-0.82f, -tall, 0.82f, 0.06f);
    }

    static int Kind(ProductGroup group) => group switch
    {
        ProductGroup.FRUITS_AND_VEGETABLES or ProductGroup.BACKERY or ProductGroup.FLOWERS => 1,
        ProductGroup.DAIRY or ProductGroup.DRINKS or ProductGroup.MEAT_AND_FISH => 2,
        ProductGroup.FROZEN => 3,
        ProductGroup.NONE or ProductGroup.NUTRIENTS or ProductGroup.SNACKS or ProductGroup.CANDIES or ProductGroup.CANNED
            or ProductGroup.COSMETICS or ProductGroup.PET or ProductGroup.BABY or ProductGroup.HOUSEHOLD or ProductGroup.CAMPAIGN => 0,
    };

    /// <summary>A shelf holds one product when it is named, otherwise a mixture of its group.</summary>
    public static void Draw(Pen g, ProductGroup group, int level, int fill, bool turned = false, int seed = 0, int upgrade = 1,
        string? product = null, Freshness state = Freshness.Fresh)
    {
        var s = new Spot(g, turned, state);
        var items = product == null ? Products.Groups[group].Items : [product];
        var (z, a) = Kind(group) switch { 1 => (0.66f, 0.86f), 2 => (1.3f, 0.6f), 3 => (0.5f, 0.9f), _ => (0.83f, 0.56f) };
        // What rises behind the goods comes first, the light above them last.
        if (level == 5) Arch(s, group, Kind(group) is 0 or 2 ? a + 0.1f : a, z);
        if (upgrade > 1) Topper(s, Kind(group) is 1 or 3 ? a + 0.04f : a + 0.06f, Kind(group) == 3 ? z + 0.06f : z + (level == 4 && Kind(group) != 2 ? 0.66f : 0.38f), upgrade - 1);
        if (level < 4 && Kind(group) != 2) Crest(s, group, a + 0.02f, z, 1);
        switch (Kind(group))
        {
            case 1: Steps(s, group, items, level, fill, seed); break;
            case 2: Cooler(s, group, items, level, fill, seed); break;
            case 3: Chest(s, group, items, level, fill, seed); break;
            default: Rack(s, group, items, level, fill, seed); break;
        }
        if (Kind(group) == 2)
        {
            if (level < 5) Crest(s, group, 0.8f, level == 4 ? 1.38f : 1.3f, 0.86f);
        }
        else if (level == 4)
        {
            LightBar(s, group, a, z);
            Crest(s, group, a - 0.03f, z + 0.5f, 0.72f);
        }
        if (upgrade > 1 && level < 3) Glow(s, Edge(group).A, Edge(group).Z);
        if (state == Freshness.Rotten && fill > 0) Fumes(s, z);
    }

    static (float A, float Z) Edge(ProductGroup group) => Kind(group) switch { 1 => (0.07f, 0.1f), 2 => (0.04f, 1.13f), 3 =>
        (0.08f, 0.5f), _ => (0.28f, 0.83f) };

    // Frame, board and trim colours by level.
    static (SKColor Frame, SKColor Board, SKColor Trim) Coat(ProductGroup group, int level)
    {
        var c = Products.Groups[group].Color;
        return level switch
        {
            1 => (Wood, WoodLight, c),
            2 => (c.Mix(White, 0.12f), Cream, White),
            3 => (c.Tone(-0.18f), Hex("FFF4DE"), Sun),
            4 => (Hex("F3F6FC"), Hex("E3F3FB"), c),
            _ => (Hex("FFF3DC"), White, Hex("EDBE55"))
        };
    }

    // A row of goods along the front; thin rows leave gaps, so that a half-empty board looks half-empty.
    static void Row(Spot s, string[] items, float a, float z, int count, int places, float scale, int seed, float from = 0.07f,
        float to = 0.93f)
    {
        var taken = Enumerable.Range(0, places).OrderBy(i => (i * 7 + seed * 5 + 3) % places * 10 + i).Take(count).ToHashSet();
        for (int i = places - 1; i >= 0; i--)
        {
            if (!taken.Contains(i)) continue;
            float b = from + (to - from) * (i + 0.5f) / places;
            s.Item(items[(i / 2 + seed) % items.Length], a, b, z, scale);
        }
    }

    static void Badge(Spot s, ProductGroup group, float a, float depth, float z, float r = 0.17f) => s.End(0, a, depth, z, () =>
    {
        s.G.Dot(depth / 2, 0, r, White.Tone(s.Turned ? 0 : -0.1f));
        s.G.At(depth / 2, r * 0.72f, () => Products.Draw(s.G, Products.Groups[group].Items[0]), 0.0102f * r / 0.17f);
    });

    // Price tags along a board's front edge.
    static void Tags(Spot s, float a, float z, int n = 3) => s.Front(a, 0, 1, z, () =>
    {
        for (int i = 0; i < n; i++) s.G.Bar(0.1f + i * (0.8f / n) + 0.05f, 0.008f, 0.13f, 0.042f, 0.01f, i % 2 == 0 ? White
            : Sun.Tone(0.3f));
    });

    // Racks lean back like an easel, so that every board shows its goods to the camera.
    static void Rack(Spot s, ProductGroup group, string[] items, int level, int fill, int seed)
    {
        var (frame, board, trim) = Coat(group, level);
        var c = Products.Groups[group].Color;
        const float top = 0.78f;
        static float Front(float z) => 0.09f + 0.29f * z;
        var cheek = level >= 4 ? c.Mix(White, level == 4 ? 0.2f : 0.06f) : frame;
        s.Box(0.13f, 0.03f, 0.74f, 0.94f, 0, 0.08f, (level >= 4 ? c : frame).Tone(-0.25f), rim: 0);
        s.Box(0.47f, 0.03f, 0.06f, 0.94f, 0.08f, top, board.Tone(-0.22f), 0, rim: 0, ground: 0.3f);
        Cheek(s, 0.94f, cheek, top, Front, true, trim, level);
        for (int i = 0; i < 2; i++)
        {
            float z = i == 0 ? 0.1f : 0.43f, a = Front(z) - 0.01f;
            s.Box(a, 0.04f, 0.5f - a, 0.92f, z - 0.04f, z, board, 0.01f);
            s.Face(Ink.A(0.16f), (0.49f, 0.05f, z), (0.49f, 0.94f, z), (a + 0.24f, 0.94f, z), (a + 0.24f, 0.05f, z));
            Tags(s, a, z);
            Row(s, items, a + 0.25f, z, fill switch { 3 => 4, 2 => 3, 1 => i, _ => 0 }, 4, 0.86f, seed + i + 1);
            Row(s, items, a + 0.1f, z, fill switch { 3 => 4, 2 => 3 + i, 1 => 2 - i, _ => 0 }, 4, 0.92f, seed + i);
        }
        Cheek(s, 0.01f, cheek, top, Front, false, trim, level);
        s.End(0.01f, 0.1f, 0.8f, 0.36f, () =>
        {
            s.G.Dot(0.4f, 0, 0.19f, White.Tone(s.Turned ? 0 : -0.1f));
            s.G.At(0.4f, 0.135f, () => Products.Draw(s.G, Products.Groups[group].Items[0]), 0.0112f);
        });
        float f = Front(top) - 0.03f;
        s.Box(f, 0, 1 - 2 * f, 1, top, top + 0.05f, level == 1 ? board : trim, 0.03f, board);
        if (level is 3 or 5) Glow(s, f, top + 0.05f);
        Row(s, items, 0.58f, top + 0.05f, fill switch { 3 => 4, 2 => 2, _ => 0 }, 4, 0.88f, seed + 2);
        Row(s, items, 0.42f, top + 0.05f, fill switch { 3 => 4, 2 => 3, 1 => 1, _ => 0 }, 4, 0.96f, seed + 3);
    }

    // An end panel of a rack: a leaning front edge and a flat cheek.
    static void Cheek(Spot s, float b, SKColor c, float top, Func<float, float> front, bool inner, SKColor trim, int level)
    {
        const float w = 0.05f;
        float lo = front(0), hi = front(top);
        s.Face((level == 5 ? trim : c).Tone(s.FrontTone + 0.14f), (lo, b, 0), (lo, b + w, 0), (hi, b + w, top), (hi, b, top));
        using var panel = Iso.Poly([s.P(lo, b, 0), s.P(hi, b, top), s.P(1 - hi, b, top), s.P(1 - lo, b, 0)]);
        var t = c.Tone(s.EndTone + (inner ? -0.2f : 0));
        var r = panel.Bounds;
        s.G.Blend(panel, new(0, r.Top), new(0, r.Bottom), [t.Tone(0.08f), t, t.Tone(-0.14f)], [0, 0.4f, 1]);
        if (inner) return;
        var line = level == 5 ? trim : c.Tone(0.5f).A(0.7f);
        s.G.Line(line, level == 5 ? 0.03f : 0.013f, s.P(lo, b, 0).X, s.P(lo, b, 0).Y, s.P(hi, b, top).X, s.P(hi, b, top).Y);
    }

    /// <summary>A striped canopy with a scalloped edge, from its low front to its high back.</summary>
    public static void Awning(Spot s, float a0, float z0, float a1, float z1, SKColor c, float from = 0, float to = 1, int stripes = 6,
        SKColor? other = null)
    {
        float w = (to - from) / stripes;
        for (int i = stripes - 1; i >= 0; i--)
        {
            float b = from + i * w;
            var tone = (i % 2 == 0 ? c : other ?? White).Tone(s.FrontTone * 0.6f + 0.1f);
            s.Face(tone, (a0, b, z0), (a0, b + w, z0), (a1, b + w, z1), (a1, b, z1));
            s.Front(a0, b, w, z0 + 0.004f, () =>
            {
                s.G.Bar(0, 0, w, 0.05f, 0, tone.Tone(-0.1f)); s.G.Dot(w / 2, 0.05f, w / 2, 0.045f, tone.Tone(-0.1f));
            });
        }
        s.Face(c.Tone(s.EndTone), (a0, from, z0), (a1, from, z1), (a1, from, z0));
    }

    static void Steps(Spot s, ProductGroup group, string[] items, int level, int fill, int seed)
    {
        var (frame, board, trim) = Coat(group, level);
        var c = group == ProductGroup.BACKERY ? Hex("E98C5B") : Products.Groups[group].Color;
        if (group == ProductGroup.BACKERY && level is 2 or 3) frame = c;
        if (level == 4) frame = c.Mix(White, 0.5f);
        for (int i = 2; i >= 0; i--)
        {
            float a = 0.08f + i * 0.28f, z = 0.2f + i * 0.17f;
            s.Box(a, 0.02f, 0.28f, 0.96f, 0, z, i == 0 || level == 1 ? frame : frame.Tone(-0.05f), 0.025f,
                (level == 5 ? c : frame).Tone(-0.5f));
            // The crate: a dark bottom, goods, and a lip in front of them.
            s.Box(a, 0.95f, 0.28f, 0.03f, z, z + 0.07f, board, 0.01f);
            s.Box(a + 0.25f, 0.02f, 0.03f, 0.96f, z, z + 0.07f, board, 0.01f);
            string kind = items[(i + seed) % items.Length];
            int n = fill switch { 3 => 4, 2 => 4, 1 => i == 1 ? 1 : 2, _ => 0 };
            if (fill >= 2) Row(s, [kind], a + 0.19f, z + (fill == 3 ? 0.05f : 0.02f), fill == 3 ? 4 : 2, 4, 0.8f, seed + i);
            Row(s, [kind], a + 0.1f, z + 0.01f, n, 4, 0.86f, seed + i + 1);
            var lip = level == 5 ? trim : board;
            s.Box(a, 0.02f, 0.03f, 0.96f, z - 0.02f, z + 0.075f, lip, 0.01f);
            s.Box(a, 0.02f, 0.28f, 0.03f, z - 0.02f, z + 0.075f, lip, 0.01f);
            s.Front(a, 0, 1, z + 0.05f, () =>
            {
                s.G.Bar(0.36f, 0.005f, 0.28f, 0.085f, 0.02f, level == 1 ? White : level == 5 ? c : trim);
                s.G.Line(level >= 4 ? White : Ink.A(0.55f), 0.014f, 0.42f, 0.048f, 0.58f, 0.048f);
            });
        }
        if (level is 3 or 5) Glow(s, 0.07f, 0.1f);
    }

    static void Cooler(Spot s, ProductGroup group, string[] items, int level, int fill, int seed)
    {
        var c = Products.Groups[group].Color;
        var shell = level switch { 1 => Hex("EEF1F8"), 2 => White.Mix(c, 0.22f), 3 => c.Tone(-0.12f), 4 => Hex("F7F9FD"), _ =>
            Hex("FFF3DC") };
        var glow = Hex("E4F8FF");
        const float front = 0.14f, back = 0.86f, high = 1.26f;
        s.Box(0.78f, 0.01f, 0.08f, 0.98f, 0, high, glow, 0, rim: 0, ground: 0.1f);
        s.Box(front, 0.94f, back - front, 0.05f, 0, high, shell, 0.02f);
        for (int i = 0; i < 3; i++)
        {
            float z = 0.16f + i * 0.33f, a = front + 0.02f + i * 0.07f;
            if (i == 0) s.Box(front, 0.02f, back - front, 0.94f, 0, z, level >= 4 ? c : shell, 0.02f, glow);
            else s.Box(a, 0.03f, 0.78f - a, 0.92f, z - 0.035f, z, White, 0.01f, glow);
            if (i == 0) s.Front(front, 0, 1, z, () =>
                { s.G.Bar(0.08f, 0.05f, 0.84f, 0.055f, 0.02f, (level == 5 ? Hex("EDBE55") : level == 4 ? White : c).Tone(s.FrontTone)); });
            else Tags(s, a, z);
            Row(s, items, a + 0.28f, z, fill switch { 3 => 4, 2 => 3, _ => 0 }, 4, 0.84f, seed + i + 2);
            Row(s, items, a + 0.14f, z, fill switch { 3 => 4, 2 => 3, 1 => i == 2 ? 1 : 2, _ => 0 }, 4, 0.9f, seed + i);
        }
        s.Box(front, 0.0f, back - front, 0.05f, 0, high, shell, 0.02f);
        Badge(s, group, front, back - front, 0.74f, 0.2f);
        switch (level)
        {
            case 1:
                s.Box(front + 0.1f, 0, back - front - 0.1f, 1, high - 0.12f, high + 0.02f, shell, 0.05f, shell);
                s.Box(front - 0.04f, 0, 0.16f, 1, high - 0.2f, high + 0.05f, c, 0.05f, c.Mix(White, 0.25f));
                s.Front(front - 0.04f, 0, 1, high + 0.05f, () => Sign(s, Products.Groups[group].Items));
                Vents(s, high + 0.021f);
                return;
            case 4:
                // Glass doors with long handles, and a head that shines.
                s.Face(White.A(0.2f), (front, 0.05f, 0.18f), (front, 0.95f, 0.18f), (front, 0.95f, high - 0.1f),
                    (front, 0.05f, high - 0.1f));
                s.Face(White.A(0.4f), (front, 0.6f, 0.18f), (front, 0.7f, 0.18f), (front, 0.86f, high - 0.1f), (front, 0.76f, high - 0.1f));
                s.Box(front - 0.02f, 0.47f, 0.02f, 0.05f, 0.18f, high - 0.1f, Steel.Tone(0.4f), 0);
                s.Box(front - 0.08f, -0.01f, back - front + 0.08f, 1.02f, high - 0.12f, high + 0.12f, c, 0.1f, c.Mix(White, 0.3f));
                s.Front(front - 0.08f, -0.01f, 1.02f, high + 0.12f, () =>
                {
                    s.G.Bar(0.06f, 0.19f, 0.9f, 0.035f, 0.017f, Hex("FFFDE8"));
                    for (int i = 0; i < 3; i++) s.G.At(0.51f + (i - 1) * 0.2f, 0.165f, () =>
                        Products.Draw(s.G, Products.Groups[group].Items[i]), 0.0052f);
                });
                return;
        }
        s.Box(front + 0.1f, 0, back - front - 0.1f, 1, high - 0.1f, high + 0.04f, shell, 0.05f, shell.Mix(White, 0.3f));
        Vents(s, high + 0.041f);
        Awning(s, front - 0.1f, high - 0.16f, front + 0.26f, high + 0.05f, c, other: level == 5 ? Hex("FFE7AE") : null);
        if (level is 3 or 5) Glow(s, front - 0.1f, high - 0.13f);
    }

    static void Vents(Spot s, float z)
    {
        for (int i = 0; i < 4; i++)
            s.Face(Ink.A(0.14f), (0.62f, 0.2f + i * 0.17f, z), (0.62f, 0.26f + i * 0.17f, z), (0.76f, 0.26f + i * 0.17f, z),
                (0.76f, 0.2f + i * 0.17f, z));
    }

    static void Sign(Spot s, string[] items)
    {
        s.G.Bar(0.25f, 0.05f, 0.5f, 0.15f, 0.07f, White.A(0.94f));
        for (int i = 0; i < 3; i++) s.G.At(0.5f + (i - 1) * 0.145f, 0.188f, () => Products.Draw(s.G, items[i]), 0.0046f);
    }

    static void Chest(Spot s, ProductGroup group, string[] items, int level, int fill, int seed)
    {
        var c = Products.Groups[group].Color;
        var shell = level switch { 1 => Hex("EEF1F8"), 2 => White.Mix(c, 0.2f), 3 => c.Tone(-0.1f), 4 => Hex("F7F9FD"), _ =>
            Hex("FFF3DC") };
        var rim = level == 5 ? Hex("F2C766") : level == 4 ? c.Mix(White, 0.3f) : White;
        const float h = 0.5f;
        s.Box(0.08f, 0.02f, 0.84f, 0.96f, 0, h, shell, 0.07f, White);
        s.Front(0.08f, 0, 1, h, () =>
        {
            s.G.Bar(0.1f, 0.13f, 0.8f, 0.08f, 0.04f, c.Tone(s.FrontTone));
            s.G.Stroke("M0.5 0.27 L0.5 0.43 M0.43 0.31 L0.57 0.39 M0.57 0.31 L0.43 0.39", c.Tone(0.2f), 0.022f);
        });
        s.End(0.02f, 0.08f, 0.84f, h, () => s.G.Bar(0.1f, 0.13f, 0.64f, 0.08f, 0.04f, c.Tone(s.EndTone)));
        using var mouth = Iso.Poly([s.P(0.15f, 0.09f, h), s.P(0.15f, 0.91f, h), s.P(0.85f, 0.91f, h), s.P(0.85f, 0.09f, h)]);
        s.G.Fill(mouth, Hex("5FA6DA"));
        s.Face(Hex("CFEFFC"), (0.85f, 0.09f, h), (0.85f, 0.91f, h), (0.85f, 0.91f, h - 0.1f), (0.85f, 0.09f, h - 0.1f));
        s.Face(Hex("A9DDF5"), (0.15f, 0.91f, h), (0.85f, 0.91f, h), (0.85f, 0.91f, h - 0.1f), (0.15f, 0.91f, h - 0.1f));
        int n = fill switch { 3 => 4, 2 => 3, 1 => 1, _ => 0 };
        for (int i = 2; i >= 0; i--) Row(s, [items[(i + seed) % items.Length]], 0.27f + i * 0.22f, h - 0.09f, n, 4, 0.78f, seed + i * 2,
            0.1f, 0.9f);
        s.Face(White.A(0.22f), (0.15f, 0.5f, h + 0.05f), (0.15f, 0.72f, h + 0.05f), (0.85f, 0.86f, h + 0.05f), (0.85f, 0.64f, h + 0.05f));
        s.Box(0.08f, 0.02f, 0.07f, 0.96f, h - 0.01f, h + 0.05f, rim, 0.03f);
        s.Box(0.08f, 0.02f, 0.84f, 0.07f, h - 0.01f, h + 0.05f, rim, 0.03f);
        if (level is 3 or 5) Glow(s, 0.08f, h);
    }

    // ---- What marks the higher levels ----

    // The star on upgraded furniture turns from bronze to silver and gold: nothing round, which would look like a sign that wants to be
    // tapped, and small, since a large shop has dozens of them.
    static void Topper(Spot s, float a, float z, int steps)
    {
        var p = s.P(a, 0.5f, z);
        Icons.Star(s.G, p.X, p.Y - 0.02f, 0.1f, steps switch { 1 => Hex("E3A46B"), 2 => Hex("D5DEEA"), _ => Sun });
    }

    // What rises behind the goods in the shape of its group.
    static void Crest(Spot s, ProductGroup group, float a, float z, float size) => s.Front(a, 0, 1, z, () =>
        s.G.At(0.5f, 0, () => Crests.Draw(s.G, group, Products.Groups[group].Color.Tone(s.FrontTone * 0.5f)), 0.0104f * size));

    // A bar of light on two slim posts, in the colour of the group.
    static void LightBar(Spot s, ProductGroup group, float a, float z)
    {
        var c = Products.Groups[group].Color;
        const float rise = 0.42f;
        s.Box(a, 0.94f, 0.035f, 0.035f, z - 0.02f, z + rise, Hex("C9D6EC"), 0);
        s.Box(a, 0.03f, 0.035f, 0.035f, z - 0.02f, z + rise, Hex("C9D6EC"), 0);
        s.Box(a - 0.15f, -0.01f, 0.24f, 1.02f, z + rise, z + rise + 0.09f, c, 0.04f, c.Mix(White, 0.25f));
        s.Front(a - 0.15f, -0.01f, 1.02f, z + rise + 0.09f, () => s.G.Bar(0.05f, 0.055f, 0.92f, 0.035f, 0.017f, Hex("FFFDE8")));
    }

    // A golden arch with a field in the colour of the group.
    static void Arch(Spot s, ProductGroup group, float a, float z) => s.Front(a, 0, 1, z + 0.44f, () =>
    {
        var c = Products.Groups[group].Color;
        var gold = Hex("EDBE55");
        s.G.Fill("M0.07 0.44 L0.07 0.26 C0.14 -0.02 0.86 -0.02 0.93 0.26 L0.93 0.44Z", c.Mix(White, 0.12f).Tone(s.FrontTone * 0.7f));
        s.G.Stroke("M0.05 0.48 L0.05 0.26 C0.12 -0.05 0.88 -0.05 0.95 0.26 L0.95 0.48", gold.Tone(s.FrontTone * 0.6f), 0.065f);
        for (int i = 0; i < 7; i++)
        {
            float t = (i + 0.5f) / 7 - 0.5f;
            s.G.Dot(0.5f + t * 0.84f, 0.04f + t * t * 0.62f, 0.022f, Hex("FFF9D6"));
        }
        for (int i = 0; i < 3; i++) s.G.At(0.5f + (i - 1) * 0.2f, 0.3f, () => Products.Draw(s.G, Products.Groups[group].Items[i]), 0.0068f);
    });

    // The golden edge with small lamps.
    static void Glow(Spot s, float a, float z) => s.Front(a, 0, 1, z, () =>
    {
        s.G.Bar(0.02f, 0.005f, 0.96f, 0.032f, 0.016f, Sun);
        for (int i = 0; i < 6; i++)
        {
            s.G.Dot(0.1f + i * 0.16f, 0.022f, 0.026f, Hex("FFF7C9")); s.G.Dot(0.1f + i * 0.16f, 0.022f, 0.05f, Hex("FFF0A0").A(0.35f));
        }
    });

    // Curls of smell and two flies: seen at a glance, and still funny.
    static void Fumes(Spot s, float z)
    {
        foreach (var (b, k) in new[] { (0.78f, 0.9f), (0.5f, 1.15f), (0.24f, 0.85f) })
        {
            var p = s.P(0.4f, b, z + 0.22f);
            s.G.Card(p.X, p.Y, () =>
            {
                s.G.Stroke("M0 0 C-9 -8 8 -14 0 -23 C-7 -30 5 -34 1 -41", Hex("6E9A45").A(0.9f), 7);
                s.G.Stroke("M0 0 C-9 -8 8 -14 0 -23 C-7 -30 5 -34 1 -41", Hex("C3E36F"), 4);
            }, k);
        }
        foreach (var (b, h) in new[] { (0.64f, 0.5f), (0.36f, 0.36f) })
        {
            var p = s.P(0.4f, b, z + h);
            s.G.Card(p.X, p.Y, () => { s.G.Dot(-3, -3, 3.4f, 2, White.A(0.9f), 30); s.G.Dot(3, -3, 3.4f, 2, White.A(0.9f), -30);
                s.G.Dot(0, 0, 2.8f, 2.3f, Ink); });
        }
    }
}
