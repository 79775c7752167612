using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>What hangs on or opens in a wall, by the cell it is centred on.</summary>
public enum Opening { Window, Door, Poster, Clock, Shelf }

/// <summary>
/// The market's own building: floor, the two far walls, the low border of the open sides, the entrance and the sign.
/// Every market level has its own materials; proportions stay, so that furniture fits everywhere.
/// </summary>
public static class Building
{
    public const float WALL_HEIGHT = 1.75f, THICK = 0.22f;

    sealed record Coat(SKColor Plaster, SKColor Panel, SKColor Line, SKColor Trim, SKColor Accent, SKColor TileA, SKColor TileB,
        SKColor Joint);

    static readonly Coat[] Coats =
    [
        new(Hex("FFF0D6"), Hex("E9BE87"), Hex("D2A068"), Hex("FFF9EC"), Hex("FF8A6E"), Hex("FCEBD2"), Hex("F8E2C3"), Hex("EFD3AE")),
        new(Hex("FFF3E0"), Hex("9ADFCB"), Hex("7CCBB5"), White, Mint, Palette.TileA, Palette.TileB, Hex("F1D7B4")),
        new(Hex("FFF4EA"), Hex("F5B79C"), Hex("E59D82"), White, Coral, Hex("FFF3E6"), Hex("FCE9D8"), Hex("F0D3BE")),
        new(Hex("F1F6FC"), Hex("8FC9E8"), Hex("73B2D6"), White, Sky, Hex("F7F5FA"), Hex("F0EFF7"), Hex("DDDBEA")),
        new(Hex("FFF6E4"), Hex("B9A0DC"), Hex("A187CB"), Hex("FFE9B0"), Grape, Hex("FFFAF0"), Hex("FBF2E4"), Hex("EAD9BC")),
    ];

    static Coat Of(int market) => Coats[Math.Clamp(market, 1, 5) - 1];

    // ---- Floor ----

    public static void Floor(Stage s, int w, int d)
    {
        s.Paved.Add(SKRect.Create(0, 0, w, d));
        s.Ground(g => Floor(g, s.Market, w, d, s.Zone));
    }

    /// <summary>The market floor. A zone colours the cells around a group of shelves; it only tints, never covers.</summary>
    public static void Floor(Pen g, int market, int w, int d, Func<int, int, SKColor?>? zone = null)
    {
        var c = Of(market);
        Surroundings.Ground(g, 0, 0, w, d, c.Joint);
        for (int x = 0; x < w; x++)
            for (int y = 0; y < d; y++)
            {
                var tile = (x + y) % 2 == 0 ? c.TileA : c.TileB;
                if (zone?.Invoke(x, y) is { } z) tile = ((x + y) % 2 == 0 ? z : z.Tone(-0.07f)).Mix(tile, 0.25f);
                tile = tile.Tone(((x * 7 + y * 13) % 5 - 2) * 0.011f);
                if (market == 1) Planks(g, x, y, tile);
                else
                {
                    using var p = Iso.Flat(Iso.Rect(x + 0.012f, y + 0.012f, 0.976f, 0.976f, market >= 4 ? 0.02f : 0.05f), 0);
                    g.Fill(p, tile);
                }
            }
        // Small inlays where four cells meet; they show the grid and stay quiet.
        if (market is 3 or 5)
            for (int x = 1; x < w; x++)
                for (int y = 1; y < d; y++)
                {
                    float r = market == 3 ? 0.1f : 0.085f;
                    using var p = Iso.Poly([Iso.P(x - r, y), Iso.P(x, y + r), Iso.P(x + r, y), Iso.P(x, y - r)]);
                    g.Fill(p, market == 3 ? Hex("F4CDB4") : Hex("F0D596"));
                }
        Edge(g, market, w, d);
    }

    static void Planks(Pen g, int x, int y, SKColor c)
    {
        for (int i = 0; i < 3; i++)
            Surroundings.Ground(g, x + 0.006f, y + i / 3f + 0.012f, 0.988f, 0.31f, c.Tone((x * 3 + y * 5 + i * 7) % 4 * 0.022f - 0.03f));
    }

    // A calm frame along the walls, and the light that the windows throw on the floor.
    static void Edge(Pen g, int market, int w, int d)
    {
        for (float x = 1.1f; x < w - 1.5f; x += 3.3f)
        {
            using var p = Iso.Poly([Iso.P(x, d), Iso.P(x + 1.1f, d), Iso.P(x + 2.3f, d - 2.4f), Iso.P(x + 1.2f, d - 2.4f)]);
            g.Soft(p, (market == 4 ? White : Hex("FFFBE0")).A(0.42f), 0.04f);
        }
        using var seam = Iso.Poly([Iso.P(0, d), Iso.P(w, d), Iso.P(w, 0), Iso.P(w - 0.3f, 0), Iso.P(w - 0.3f, d - 0.3f),
            Iso.P(0, d - 0.3f)]);
        g.Soft(seam, Ink.A(0.14f), 0.09f);
    }

    // ---- Walls ----

    /// <summary>The far walls. Openings are given by cell: x along the left wall, y along the right one.</summary>
    public static void Walls(Stage s, int w, int d, (Opening Kind, float At)[] left, (Opening Kind, float At)[] right)
    {
        int market = s.Market;
        var c = Of(market);
        const float h = WALL_HEIGHT, t = THICK;
        Strips(s, -0.02f, d, w + 0.02f, true, g =>
        {
            Iso.Box(g, 0, 0, w + 0.02f, t, 0, h, c.Plaster.Tone(-0.06f), 0, c.Trim, 0.3f, 0.05f);
            Iso.OnRight(g, 0.02f, 0, h, () => Inside(g, market, c, w, -0.09f, s.Season, left));
            Seasons.Cap(g, s.Season, 0, 0.02f, w, t - 0.04f, h);
        });
        Strips(s, w, -0.02f, d + t + 0.02f, false, g =>
        {
            Iso.Box(g, 0, 0, t, d + t + 0.02f, 0, h, c.Plaster, 0, c.Trim, 0.3f, 0.05f);
            Iso.OnLeft(g, 0, d + 0.02f, h, () => Inside(g, market, c, d, 0.02f, s.Season, right.Select(p => (p.Kind, d - p.At)).ToArray()));
            Seasons.Cap(g, s.Season, 0.02f, 0.02f, t - 0.04f, d + t, h);
        });
        s.Room(w + t, d + t, h);
    }

    /// <summary>Cuts a wall along x or y into pictures of a few cells: long ones would fill the memory with what nobody sees.</summary>
    static void Strips(Stage s, float x, float y, float length, bool along, Action<Pen> draw)
    {
        const float strip = 3, overlap = 0.01f;
        for (float from = 0; from < length; from += strip)
        {
            float start = from, part = MathF.Min(strip, length - start);
            bool isFirst = start == 0, isLast = start + part >= length;
            // The ends show how thick the wall is; between them it is cut straight down.
            float left = (along ? isFirst : isLast) ? -length : (along ? 0 : -part * Iso.ACROSS) - overlap;
            float right = (along ? isLast : isFirst) ? length : (along ? part * Iso.ACROSS : 0) + overlap;
            var shift = along ? Iso.P(-start, 0) : Iso.P(0, -start);
            s.Things.Add(new("wall", along ? x + start : x, along ? y : y + start, along ? part : THICK, along ? THICK : part, WALL_HEIGHT, g =>
            {
                g.Canvas.Save();
                g.Canvas.ClipRect(new(left, -length * 2, right, length), SKClipOperation.Intersect, antialias: true);
                g.At(shift.X, shift.Y, () => draw(g));
                g.Canvas.Restore();
            }, !isFirst ? null : g => Iso.Shadow(g, 0.04f, 0.04f, (along ? length : THICK) - 0.08f, (along ? THICK : length) - 0.08f, WALL_HEIGHT),
                0.2f, Contour: false));
        }
    }

    static void Inside(Pen g, int market, Coat c, float length, float tone, Season season, (Opening Kind, float At)[] parts)
    {
        const float h = WALL_HEIGHT;
        g.Bar(0, 0, length, h, 0, c.Plaster.Tone(tone));
        Panelling(g, market, c, length, tone);
        int n = 0;
        foreach (var (kind, at) in parts)
        {
            n++;
            switch (kind)
            {
                case Opening.Window: Window(g, market, c, at, tone, season); break;
                case Opening.Door: Door(g, market, c, at, tone); break;
                case Opening.Poster: Poster(g, market, c, at, tone, n); break;
                case Opening.Clock: Clock(g, c, at, tone); break;
                default: Board(g, c, at, tone, n); break;
            }
        }
        if (market != 4) Flags(g, market, c, length, tone);
        else for (float x = 0.5f; x < length; x += 1) g.Bar(x - 0.3f, 0.1f, 0.6f, 0.035f, 0.017f, Hex("FFF7D8"));
    }

    // The lower third of the wall and the trims; here each level shows its material.
    static void Panelling(Pen g, int market, Coat c, float length, float tone)
    {
        const float h = WALL_HEIGHT;
        g.Bar(0, h - 0.62f, length, 0.62f, 0, c.Panel.Tone(tone));
        var line = c.Line.Tone(tone);
        switch (market)
        {
            case 3: // tiles laid like bricks
                for (int row = 0; row < 3; row++)
                {
                    g.Line(line.A(0.75f), 0.018f, 0, h - 0.42f + row * 0.14f, length, h - 0.42f + row * 0.14f);
                    for (float x = row % 2 * 0.18f + 0.1f; x < length; x += 0.36f)
                        g.Line(line.A(0.75f), 0.018f, x, h - 0.56f + row * 0.14f, x, h - 0.42f + row * 0.14f);
                }
                break;
            case 4: // wide plates with a thread of light
                for (float x = 1; x < length; x += 1) g.Line(line, 0.022f, x, h - 0.6f, x, h - 0.1f);
                g.Bar(0, h - 0.36f, length, 0.045f, 0, Hex("E4F8FF").Tone(tone));
                break;
            case 5: // fields in golden frames
                for (float x = 0.12f; x < length - 0.6f; x += 0.8f)
                {
                    g.Bar(x, h - 0.52f, 0.66f, 0.36f, 0.05f, Hex("F4D58B").Tone(tone));
                    g.Bar(x + 0.025f, h - 0.495f, 0.61f, 0.31f, 0.04f, c.Panel.Tone(tone + 0.12f));
                }
                break;
            default:
                for (float x = 0.25f; x < length; x += 0.5f) g.Line(line.A(0.7f), 0.018f, x, h - 0.55f, x, h - 0.12f);
                break;
        }
        g.Bar(0, h - 0.66f, length, 0.07f, 0, c.Trim.Tone(tone));
        g.Bar(0, h - 0.1f, length, 0.1f, 0, c.Trim.Tone(tone * 1.3f - 0.05f));
        g.Bar(0, 0, length, 0.09f, 0, c.Trim.Tone(tone));
        if (market == 1) // timber posts
            for (float x = 0.02f; x < length; x += 1.74f) g.Bar(x, 0, 0.11f, h - 0.1f, 0, Wood.Tone(tone + 0.12f));
    }

    static void Flags(Pen g, int market, Coat c, float length, float tone)
    {
        SKColor[] colors = market == 5 ? [c.Panel, Hex("F4CF74")] : market == 3 ? [Coral, White, Sun, White]
            : [Coral, Sun, Mint, Sky, Pink];
        for (int i = 0; i * 0.26f < length - 0.2f; i++)
        {
            float x = 0.12f + i * 0.26f, sag = 0.05f * MathF.Sin(x * 2.1f) * MathF.Sin(x * 2.1f);
            string shape = market == 5
                ? Svg($"M{x} {0.12f + sag} L{x + 0.2f} {0.12f + sag} L{x + 0.2f} {0.2f + sag} C{x + 0.2f} {0.3f + sag} {x} {0.3f + sag} {x} {0.2f + sag}Z")
                : Svg($"M{x} {0.13f + sag} L{x + 0.18f} {0.13f + sag} L{x + 0.09f} {0.3f + sag}Z");
            g.Fill(shape, colors[i % colors.Length].Tone(tone));
        }
    }

    static void Window(Pen g, int market, Coat c, float at, float tone, Season season)
    {
        float w = market >= 4 ? 1.5f : 1.24f, x = at - w / 2, top = market >= 4 ? 0.27f : 0.34f, high = market >= 4 ? 0.8f : 0.72f,
            r = market == 5 ? 0.3f : 0.08f;
        var frame = market == 1 ? Wood.Tone(0.35f) : c.Trim;
        g.Bar(x - 0.05f, top - 0.01f, w + 0.1f, high + 0.08f, r, Ink.A(0.08f));
        g.Bar(x, top, w, high, r, frame.Tone(tone));
        using var b = new SKPathBuilder();
        b.AddRoundRect(new SKRoundRect(new SKRect(x + 0.07f, top + 0.07f, x + w - 0.07f, top + high - 0.07f), MathF.Max(0.04f, r - 0.06f)));
        using var glass = b.Detach();
        g.Blend(glass, new(x, top), new(x, top + high), [Hex("8FD9F8").Tone(tone), Hex("D9F5FF").Tone(tone)]);
        var lawn = Seasons.Of(season);
        g.Canvas.Save(); g.Canvas.ClipPath(glass, SKClipOperation.Intersect, true);
        g.Dot(x + 0.3f, top + high, 0.34f, 0.24f, lawn.Grass.Tone(tone));
        g.Dot(x + w - 0.34f, top + high + 0.02f, 0.4f, 0.3f, lawn.Deep.Tone(tone));
        g.Fill(Svg($"M{x + 0.2f} {top + high} L{x + 0.55f} {top} L{x + 0.75f} {top} L{x + 0.4f} {top + high}Z"), White.A(0.4f));
        g.Canvas.Restore();
        g.Bar(at - 0.03f, top + 0.05f, 0.06f, high - 0.1f, 0, frame.Tone(tone));
        g.Bar(x - 0.06f, top + high - 0.02f, w + 0.12f, 0.08f, 0.03f, frame.Tone(tone + 0.1f));
        if (market != 1) return;
        // Shutters and a box of flowers make the corner shop homely.
        foreach (float sx in new[] { x - 0.24f, x + w + 0.04f })
        {
            g.Bar(sx, top, 0.2f, high, 0.03f, Teal.Tone(tone + 0.15f));
            for (int i = 0; i < 4; i++) g.Line(Teal.Tone(tone - 0.2f).A(0.6f), 0.018f, sx + 0.04f, top + 0.12f + i * 0.15f, sx + 0.16f,
                top + 0.12f + i * 0.15f);
        }
    }

    static void Door(Pen g, int market, Coat c, float at, float tone)
    {
        const float h = WALL_HEIGHT;
        float x = at - 0.52f;
        var leaf = market switch { 1 => Hex("58B7A8"), 4 => Hex("4FA9D8"), 5 => Hex("8C6FC4"), _ => Teal };
        g.Bar(x - 0.06f, h - 1.38f, 1.16f, 1.38f, 0.07f, c.Trim.Tone(tone));
        g.Bar(x, h - 1.32f, 1.04f, 1.32f, 0.04f, leaf.Tone(tone - 0.4f));
        foreach (float dx in new[] { 0.02f, 0.53f })
        {
            g.Bar(x + dx, h - 1.3f, 0.49f, 1.28f, 0.03f, leaf.Tone(tone + 0.08f));
            g.Dot(x + dx + 0.245f, h - 0.95f, 0.14f, White.Tone(tone)); g.Dot(x + dx + 0.245f, h - 0.95f, 0.11f, Hex("BDEBFA").Tone(tone));
            g.Bar(x + dx + 0.04f, h - 0.26f, 0.41f, 0.18f, 0.02f, Steel.Tone(tone + 0.2f));
            g.Bar(x + (dx < 0.1f ? 0.44f : 0.57f), h - 0.72f, 0.035f, 0.2f, 0.017f, Sun.Tone(tone));
        }
    }

    static void Poster(Pen g, int market, Coat coat, float at, float tone, int i)
    {
        float x = at - 0.38f, y = 0.36f;
        var c = new[] { Coral, Sun, Sky, Grape }[(i + market) % 4];
        string art = new[] { "banana", "apple", "croissant", "icecream", "tulips", "cheese", "grapes", "muffin" }[(i * 3 + market) % 8];
        g.Bar(x + 0.02f, y + 0.03f, 0.76f, 0.74f, 0.06f, Ink.A(0.12f));
        g.Bar(x, y, 0.76f, 0.74f, 0.06f, (market == 1 ? Wood.Tone(0.2f) : market == 5 ? Hex("F4CF74") : White).Tone(tone));
        g.Bar(x + 0.05f, y + 0.05f, 0.66f, 0.64f, 0.04f, (market == 4 ? coat.Accent : c).Tone(tone + 0.1f));
        g.Dot(x + 0.38f, y + 0.37f, 0.25f, White.A(0.35f));
        g.At(x + 0.38f, y + 0.57f, () => Products.Draw(g, art), 0.0175f);
    }

    static void Clock(Pen g, Coat c, float at, float tone)
    {
        g.Dot(at + 0.02f, 0.72f, 0.3f, Ink.A(0.1f));
        g.Dot(at, 0.7f, 0.3f, c.Accent.Tone(tone)); g.Dot(at, 0.7f, 0.235f, White.Tone(tone));
        for (int i = 0; i < 4; i++)
            g.Dot(at + MathF.Cos(i * MathF.PI / 2) * 0.19f, 0.7f + MathF.Sin(i * MathF.PI / 2) * 0.19f, 0.02f, InkSoft);
        g.Line(Ink, 0.035f, at, 0.7f, at - 0.08f, 0.62f); g.Line(Ink, 0.028f, at, 0.7f, at + 0.05f, 0.55f);
    }

    // A narrow board with jars and pots; it fills long walls without calling for attention.
    static void Board(Pen g, Coat c, float at, float tone, int i)
    {
        string[] set = i % 2 == 0 ? ["jam", "honey", "cactus"] : ["rose", "jam", "nuts"];
        for (int k = 0; k < 3; k++) g.At(at - 0.36f + k * 0.36f, 0.93f, () => Products.Draw(g, set[k]), 0.0135f);
        g.Bar(at - 0.6f, 0.93f, 1.2f, 0.07f, 0.02f, c.Line.Tone(tone + 0.1f));
        g.Bar(at - 0.46f, 1.0f, 0.05f, 0.1f, 0, c.Line.Tone(tone)); g.Bar(at + 0.41f, 1.0f, 0.05f, 0.1f, 0, c.Line.Tone(tone));
    }

    // ---- The open sides ----

    /// <summary>The low border of the two open sides. Cells in a gap stay free for the way in.</summary>
    public static void Border(Stage s, int w, int d, Func<int, bool> gapLeft, Func<int, bool> gapRight)
    {
        int market = s.Market;
        for (int i = 0; i < d; i++) if (!gapLeft(i)) s.Put("border", -0.22f, i, 0.22f, 1, 0.4f, g => Rail(g, market, s.Season, false),
            shadow: 0.6f, look: "border left");
        for (int i = 0; i < w; i++) if (!gapRight(i)) s.Put("border", i, -0.22f, 1, 0.22f, 0.4f, g => Rail(g, market, s.Season, true),
            shadow: 0.6f, look: "border right");
        s.Put("border", -0.24f, -0.24f, 0.24f, 0.24f, 0.5f, g => Corner(g, market, s.Season), shadow: 0.6f);
    }

    // The post that closes the gap where the two sides meet.
    static void Corner(Pen g, int market, Season season)
    {
        var c = market switch { 1 => White, 3 => Hex("EE9C80"), 4 => Hex("A9D3EE"), 5 => Hex("FFF6E8"), _ => Hex("E9D3BE") };
        Iso.Box(g, 0, 0, 0.24f, 0.24f, 0, 0.36f, c, 0.05f);
        var p = Iso.P(0.12f, 0.12f, 0.36f);
        if (market is 1 or 4) { g.Ball(p.X, p.Y - 0.05f, 0.08f, market == 1 ? Hex("58B7A8") : Sky); return; }
        g.Ball(p.X, p.Y - 0.1f, 0.15f, Seasons.Of(season).Bush);
        Seasons.Hood(g, season, p.X, p.Y - 0.1f, 0.15f);
        if (market == 5 && season != Season.Winter) { g.Ball(p.X - 0.05f, p.Y - 0.17f, 0.05f, Pink);
            g.Ball(p.X + 0.07f, p.Y - 0.12f, 0.045f, Sun); }
    }

    static void Rail(Pen g, int market, Season season, bool turned)
    {
        var s = new Spot(g, turned);
        var leaf = Seasons.Of(season).Bush;
        switch (market)
        {
            case 1: // picket fence
                s.Box(0.09f, 0, 0.04f, 1, 0.1f, 0.15f, White, 0);
                s.Box(0.09f, 0, 0.04f, 1, 0.24f, 0.29f, White, 0);
                for (int i = 4; i >= 0; i--)
                {
                    s.Box(0.07f, 0.05f + i * 0.2f, 0.04f, 0.1f, 0, 0.34f, White, 0.01f);
                    Seasons.Cap(g, season, turned ? 0.05f + i * 0.2f : 0.07f, turned ? 0.07f : 0.05f + i * 0.2f, turned ? 0.1f : 0.04f,
                        turned ? 0.04f : 0.1f, 0.34f, 0.03f);
                }
                break;
            case 4: // glass between steel posts
                s.Box(0.07f, 0.02f, 0.08f, 0.96f, 0, 0.07f, Hex("C7D6EC"), 0.02f);
                s.Face(Hex("BFE9FA").A(0.65f), (0.1f, 0.06f, 0.07f), (0.1f, 0.94f, 0.07f), (0.1f, 0.94f, 0.33f), (0.1f, 0.06f, 0.33f));
                s.Face(White.A(0.55f), (0.1f, 0.3f, 0.07f), (0.1f, 0.42f, 0.07f), (0.1f, 0.62f, 0.33f), (0.1f, 0.5f, 0.33f));
                s.Box(0.07f, 0.02f, 0.08f, 0.96f, 0.33f, 0.38f, Sky.Tone(-0.05f), 0.02f);
                break;
            case 5: // flowers in white stone with a golden lip
                s.Box(0, 0.02f, 0.22f, 0.96f, 0, 0.2f, Hex("FFF6E8"), 0.04f, Cocoa);
                s.Front(0, 0.02f, 0.96f, 0.2f, () => g.Bar(0.03f, 0.02f, 0.9f, 0.04f, 0.02f, Hex("F2C766")));
                for (int i = 5; i >= 0; i--)
                {
                    // Uneven leaves and flowers, so that a long border never looks like a string of beads.
                    var p = s.P(0.11f + i % 2 * 0.03f, 0.1f + i * 0.16f, 0.25f + i * 2 % 3 * 0.02f);
                    g.Egg(p.X, p.Y, 0.13f - i % 3 * 0.016f, 0.1f, leaf.Tone(i * 3 % 4 * 0.06f - 0.08f), i * 23 % 40 - 20, 0.25f);
                    if (i % 2 == 1) continue;
                    var f = Seasons.Of(season).Flowers[i / 2 % 4];
                    g.Ball(p.X - 0.03f, p.Y - 0.08f, 0.055f, season == Season.Winter ? Seasons.SnowWhite : f);
                    g.Ball(p.X + 0.06f, p.Y - 0.05f, 0.042f, season == Season.Winter ? Seasons.SnowWhite : f.Tone(0.25f));
                }
                break;
            default: // clipped hedge; level 3 stands in brick
                var foot = market == 3 ? Hex("EE9C80") : Hex("E9D3BE");
                s.Box(0, 0.02f, 0.22f, 0.96f, 0, market == 3 ? 0.16f : 0.1f, foot, 0.04f);
                s.Box(0.04f, 0.06f, 0.14f, 0.88f, 0.1f, 0.32f, leaf, 0.07f, leaf.Tone(0.08f));
                if (season == Season.Winter) s.Box(0.03f, 0.05f, 0.16f, 0.9f, 0.31f, 0.37f, Seasons.SnowShade, 0.07f, Seasons.SnowWhite);
                break;
        }
    }

    /// <summary>The posts beside the way in, with a light on top; slim, so that the floor behind stays in sight.</summary>
    public static void Gate(Stage s, float x, float y, bool turned, int cells)
    {
        float middle = cells / 2f;
        s.Marks.Add(("entrance", turned ? x + middle : x - 0.6f, turned ? y - 0.6f : y + middle, 0));
        for (int side = 0; side < 2; side++)
        {
            float along = side * cells;
            float px = turned ? x + along : x - 0.11f, py = turned ? y - 0.11f : y + along;
            s.Stand("gate", px, py, 0.1f, 1.4f, g => Post(g, s.Market, s.Season));
            s.Light(px, py, 1.2f, 1.5f);
        }
    }

    static void Post(Pen g, int market, Season season)
    {
        var c = market switch { 1 => Wood, 2 => Teal, 3 => Coral, 4 => Hex("7DA6D8"), _ => Hex("FFF3DC") };
        Iso.Tube(g, 0, 0, 0.1f, 0, 0.12f, market == 5 ? Hex("F2C766") : c.Tone(-0.2f));
        Iso.Tube(g, 0, 0, 0.055f, 0.12f, 1.0f, c);
        if (market == 5) Iso.Tube(g, 0, 0, 0.085f, 0.95f, 1.03f, Hex("F2C766"));
        if (market == 1)
        {
            // A basket of flowers instead of a lamp.
            g.Ball(-0.1f, -1.0f, 0.12f, Seasons.Of(season).Bush);
            g.Ball(0.1f, -1.02f, 0.12f, Seasons.Of(season).Bush);
            g.Ball(0, -1.08f, 0.14f, Seasons.Of(season).Bush);
            foreach (var (x, y, f) in new[] { (-0.12f, -1.06f, Rose), (0.03f, -1.14f, Sun), (0.13f, -1.03f, White),
                (0f, -0.98f, Coral) }) g.Ball(x, y, 0.045f, f);
            Seasons.Hood(g, season, 0, -1.08f, 0.17f);
            return;
        }
        g.Ball(0, -1.0f, 0.14f, Hex("FFF3C0"));
        Seasons.Hood(g, season, 0, -1.0f, 0.14f);
    }

    // ---- The sign with the market's name ----

    /// <summary>Width of the sign; short names still get a proud board.</summary>
    public static float SignWidth(string name) => Math.Clamp(Letters(name) + SIGN_ENDS, 2.6f, LONGEST_SIGN);

    /// <summary>Longer names are written smaller: no wall has room for more.</summary>
    const float LONGEST_SIGN = 5.2f, SIGN_ENDS = 1.6f, LETTER_SIZE = 0.5f;

    static float Letters(string name) => Lettering.Width(name, LETTER_SIZE * 100, "Black") / 100;

    /// <summary>
    /// The sign over the far right wall, whatever name the player gives the market. It stands behind the wall: within it, some of the
    /// wall's pictures would come before it and some after.
    /// </summary>
    public static void Sign(Stage s, int w, float y, string name)
    {
        float width = SignWidth(name);
        s.Put("sign", w + THICK, y, 0.1f, width, WALL_HEIGHT + 1.1f, g => Iso.OnLeft(g, 0, width, WALL_HEIGHT + 0.84f, () =>
            Board(g, s.Market, name, width, s.Season)), 0.4f, shadow: 0);
        for (float i = 0.4f; i < width; i += 1.1f) s.Light(w, y + i, WALL_HEIGHT + 0.5f, 0.9f);
        Streets.Perch(s, w + THICK, y + 0.3f, WALL_HEIGHT + 0.8f);
    }

    static void Board(Pen g, int market, string name, float w, Season season)
    {
        var (rim, field, text) = market switch
        {
            1 => (WoodDark, WoodLight.Tone(0.3f), Hex("B4583F")), 2 => (Teal, Hex("FFF6E2"), Coral), 3 => (Coral, Hex("FFF6E2"), Teal),
            4 => (Hex("3F86C8"), Hex("5AA6E6"), White), _ => (Hex("E9B949"), Hex("7D5FBE"), Hex("FFF0C2"))
        };
        foreach (float px in new[] { 0.4f, w - 0.4f }) g.Bar(px - 0.04f, 0.5f, 0.08f, 0.42f, 0, market == 1 ? WoodDark : Slate);
        if (market == 5)
        {
            // A shell of light crowns the flagship.
            g.Dot(w / 2, 0.06f, 0.62f, 0.42f, rim); g.Dot(w / 2, 0.06f, 0.53f, 0.34f, field.Tone(0.16f));
            for (int i = 0; i < 7; i++)
            {
                float a = MathF.PI * (1 + (i + 0.5f) / 7);
                g.Dot(w / 2 + MathF.Cos(a) * 0.575f, 0.06f + MathF.Sin(a) * 0.38f, 0.035f, Hex("FFF7C9"));
            }
            g.At(w / 2, 0.01f, () => Products.Draw(g, "apple"), 0.0125f);
        }
        float r = market switch { 1 => 0.08f, 4 => 0.34f, _ => 0.2f };
        g.Bar(0, 0.04f, w, 0.7f, r, rim.Tone(-0.25f));
        g.Bar(0, 0, w, 0.7f, r, rim);
        g.Bar(0.07f, 0.07f, w - 0.14f, 0.56f, MathF.Max(0.04f, r - 0.05f), field);
        if (market == 1) foreach (float y in new[] { 0.24f, 0.44f }) g.Line(Wood.A(0.45f), 0.018f, 0.12f, y, w - 0.12f, y);
        string first = market switch { 1 => "loaf", 4 => "cheese", 5 => "grapes", _ => "carrot" }, last = market switch { 1 => "tulips",
            4 => "pepper", 5 => "croissant", _ => "apple" };
        g.At(0.4f, 0.6f, () => Products.Draw(g, first), 0.0185f); g.At(w - 0.38f, 0.58f, () => Products.Draw(g, last), 0.0185f);
        float size = LETTER_SIZE * MathF.Min(1, (w - SIGN_ENDS) / MathF.Max(0.1f, Letters(name)));
        Lettering.Draw(g, name, w / 2, 0.345f + size * 0.36f, size, text, Lettering.Align.Center, "Black");
        if (market is 2 or 3 or 5)
            for (float i = 0.2f; i < w - 0.1f; i += 0.3f) { g.Dot(i, 0.035f, 0.028f, Hex("FFF3B0"));
                g.Dot(i, 0.665f, 0.028f, Hex("FFF3B0")); }
        if (season == Season.Winter) g.Bar(0.05f, -0.05f, w - 0.1f, 0.1f, 0.05f, Seasons.SnowWhite);
    }
}
