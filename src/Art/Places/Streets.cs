using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>
/// What stands along streets and in parks, and plays when tapped. The style follows the market level: 1 and 2 wood and
/// warm colours, 3 coral, 4 steel and sky blue, 5 white and gold.
/// </summary>
public static class Streets
{
    static SKColor Metal(int market) => market switch { 1 => Hex("7C6A8E"), 3 => Hex("8A5F86"), 4 => Hex("6F9CCB"), 5 =>
        Hex("5F5596"), _ => Slate };

    static SKColor Accent(int market) => market switch { 1 => Hex("58B7A8"), 3 => Coral, 4 => Sky, 5 => Hex("F2C766"), _ => Mint };

    // ---- Placing ----

    public static void Lamps(Stage s, params (float X, float Y)[] at)
    {
        foreach (var (x, y) in at)
        {
            s.Stand("lamp", x, y, 0.1f, 1.95f, g => Lamp(g, s.Market, s.Season), 0.3f, look: "lamp");
            s.Light(x, y, 1.95f, 1.9f);
        }
    }

    /// <summary>Benches look to the lower left, turned ones to the lower right.</summary>
    public static void Benches(Stage s, bool turned, params (float X, float Y)[] at)
    {
        foreach (var (x, y) in at)
            s.Put("bench", x, y, turned ? 1.15f : 0.42f, turned ? 0.42f : 1.15f, 0.55f, g => Bench(g, s.Market, turned, s.Season),
                shadow: 0.8f, look: $"bench {turned}");
    }

    public static void Planters(Stage s, bool turned, params (float X, float Y)[] at)
    {
        foreach (var (x, y) in at)
            s.Put("planter", x, y, turned ? 0.8f : 0.36f, turned ? 0.36f : 0.8f, 0.6f, g => Planter(g, s.Market, turned, s.Season),
                0.16f, shadow: 0.8f, look: $"planter {turned}");
    }

    public static void Bins(Stage s, params (float X, float Y)[] at)
    {
        foreach (var (x, y) in at) s.Stand("bin", x, y, 0.16f, 0.6f, g => Bin(g, s.Market, s.Season), 0.16f, look: "bin");
    }

    public static void Bike(Stage s, float x, float y, SKColor c, bool turned = false)
        => s.Put("bike", x, y, turned ? 1.0f : 0.24f, turned ? 0.24f : 1.0f, 0.75f, g => Bike(g, c, turned), 0.16f, shadow: 0.5f);

    public static void Umbrella(Stage s, float x, float y, SKColor c)
        => s.Stand("umbrella", x, y, 0.5f, 1.5f, g => Umbrella(g, c, s.Season), 0.3f);

    public static void Hydrant(Stage s, float x, float y) => s.Stand("hydrant", x, y, 0.13f, 0.5f, g => Hydrant(g, s.Season), 0.16f);

    public static void TrafficLight(Stage s, float x, float y, bool turned, int lit = 2)
    {
        s.Stand("traffic light", x, y, 0.1f, 1.8f, g => TrafficLight(g, turned, lit, s.Season), 0.35f);
        s.Light(x, y, 1.5f, 0.6f, lit == 0 ? Rose : lit == 1 ? Sun : Leaf);
    }

    public static void Flowerpot(Stage s, float x, float y, int kind) => s.Stand("flowerpot", x, y, 0.16f, 0.65f, g =>
        Flowerpot(g, kind, s.Season), 0.2f);

    public static void Postbox(Stage s, float x, float y) => s.Stand("postbox", x, y, 0.16f, 0.8f, g => Postbox(g, s.Season), 0.16f);

    // ---- Drawing ----

    public static void Lamp(Pen g, int market, Season season)
    {
        var c = Metal(market);
        Iso.Tube(g, 0, 0, 0.09f, 0, 0.1f, c);
        g.Line(c, 0.06f, 0, -0.1f, 0, -1.5f);
        g.Line(c.Tone(0.4f), 0.015f, -0.014f, -0.1f, -0.014f, -1.45f);
        if (market == 4)
        {
            // A flat head on an arm over the pavement.
            g.Stroke("M0 -1.42 C0 -1.62 0.06 -1.7 0.24 -1.7", c, 0.06f);
            g.Block(0.06f, -1.76f, 0.34f, 0.085f, 0.04f, c); g.Bar(0.1f, -1.69f, 0.26f, 0.035f, 0.017f, Hex("FFF6C8"));
            if (season == Season.Winter) g.Bar(0.07f, -1.8f, 0.32f, 0.06f, 0.03f, Seasons.SnowWhite);
            return;
        }
        void Globe(float x, float y, float r)
        {
            g.Ball(x, y, r, Hex("FFF3C0"));
            g.Body(Svg($"M{x - r * 0.8f} {y - r * 0.66f} C{x - r * 0.66f} {y - r * 1.46f} {x + r * 0.66f} {y - r * 1.46f} {x + r * 0.8f} {y - r * 0.66f}Z"), c);
            Seasons.Hood(g, season, x, y - r * 0.5f, r * 0.9f);
        }
        if (market == 5)
        {
            g.Stroke("M-0.2 -1.4 C-0.2 -1.28 0.2 -1.28 0.2 -1.4", c, 0.045f); g.Ball(0, -1.3f, 0.06f, Hex("F2C766"));
            Globe(-0.2f, -1.5f, 0.115f); Globe(0.2f, -1.5f, 0.115f); Globe(0, -1.68f, 0.125f);
        }
        else Globe(0, -1.62f, 0.15f);
        if (market != 1) return;
        g.Ball(-0.14f, -1.06f, 0.09f, Seasons.Of(season).Bush); g.Ball(0.14f, -1.06f, 0.09f, Seasons.Of(season).Bush);
        g.Ball(-0.15f, -1.12f, 0.04f, Rose); g.Ball(0.13f, -1.12f, 0.04f, Sun); g.Line(c, 0.03f, -0.14f, -1.14f, 0.14f, -1.14f);
    }

    public static void Bench(Pen g, int market, bool turned, Season season)
    {
        var s = new Spot(g, turned);
        var wood = market switch { 4 => Hex("BFE0F5"), 5 => Hex("FFF3DC"), 3 => Hex("F5B79C"), _ => WoodLight };
        foreach (float b in new[] { 0.95f, 0.12f }) s.Box(0.06f, b, 0.3f, 0.07f, 0, 0.2f, Metal(market), 0.02f);
        s.Box(0.36f, 0, 0.05f, 1.15f, 0.3f, 0.5f, wood, 0.03f);
        s.Box(0.18f, 0, 0.13f, 1.15f, 0.2f, 0.25f, wood, 0.03f);
        s.Box(0.02f, 0, 0.13f, 1.15f, 0.2f, 0.25f, wood, 0.03f);
        if (season != Season.Winter) return;
        s.Box(0.35f, 0.01f, 0.07f, 1.13f, 0.5f, 0.55f, Seasons.SnowShade, 0.03f, Seasons.SnowWhite);
        s.Box(0.04f, 0.1f, 0.27f, 0.6f, 0.25f, 0.29f, Seasons.SnowShade, 0.1f, Seasons.SnowWhite);
    }

    public static void Planter(Pen g, int market, bool turned, Season season)
    {
        var s = new Spot(g, turned);
        var climate = Seasons.Of(season);
        var box = market switch { 1 => Wood, 3 => Hex("EE9C80"), 4 => Hex("A9D3EE"), 5 => Hex("FFF6E8"), _ => White };
        s.Box(0, 0, 0.36f, 0.8f, 0, 0.26f, box, 0.05f, Cocoa);
        if (market == 5) s.Front(0, 0, 0.8f, 0.26f, () => g.Bar(0.04f, 0.05f, 0.72f, 0.04f, 0.02f, Hex("F2C766")));
        for (int row = 1; row >= 0; row--)
            for (int i = 4; i >= 0; i--)
            {
                var p = s.P(0.1f + row * 0.16f, 0.1f + i * 0.15f, 0.3f);
                g.Ball(p.X, p.Y, 0.095f, climate.Bush.Tone(i % 2 * 0.1f - 0.05f));
            }
        for (int row = 1; row >= 0; row--)
            for (int i = 4; i >= 0; i--)
            {
                var p = s.P(0.11f + row * 0.15f, 0.1f + i * 0.15f, 0.4f);
                g.Ball(p.X, p.Y, 0.062f, season == Season.Winter && (i + row) % 2 == 0 ? Seasons.SnowWhite
                    : climate.Flowers[(i + row * 2 + market) % 4]);
            }
    }

    public static void Bike(Pen g, SKColor c, bool turned)
    {
        var s = new Spot(g, turned);
        s.Front(0.12f, 0, 1, 0.74f, () =>
        {
            foreach (float x in new[] { 0.2f, 0.78f })
            {
                Ring(g, x, 0.54f, 0.18f, Ink.Mix(Slate, 0.25f), 0.045f); Ring(g, x, 0.54f, 0.14f, Stone, 0.018f);
                g.Line(Stone, 0.014f, x - 0.13f, 0.54f, x + 0.13f, 0.54f); g.Line(Stone, 0.014f, x, 0.41f, x, 0.67f);
            }
            var f = c.Tone(s.FrontTone * 0.6f);
            g.Stroke("M0.2 0.54 L0.36 0.28 L0.66 0.26 L0.5 0.55 L0.2 0.54 M0.36 0.28 L0.5 0.55 M0.78 0.54 L0.66 0.26 L0.63 0.14", f,
                0.045f);
            g.Stroke("M0.63 0.14 L0.73 0.12 M0.36 0.28 L0.33 0.2", Steel, 0.035f);
            g.Bar(0.25f, 0.16f, 0.17f, 0.05f, 0.025f, Cocoa);
            g.Dot(0.5f, 0.55f, 0.05f, Sun.Tone(s.FrontTone));
        });
        // The basket with the shopping, at the handlebar.
        float at = turned ? 0.72f : 0.08f;
        var b = s.P(0.12f, at + 0.1f, 0.48f);
        g.Card(b.X, b.Y + 0.02f, () => Products.Draw(g, "baguette"), 0.7f);
        s.Box(0.02f, at, 0.2f, 0.2f, 0.42f, 0.56f, WoodLight, 0.03f, Wood.Tone(-0.3f));
    }

    static void Ring(Pen g, float x, float y, float r, SKColor c, float width)
    {
        using var b = new SKPathBuilder();
        b.AddCircle(x, y, r);
        using var p = b.Detach();
        g.Stroke(p, c, width);
    }

    /// <summary>A table with two stools under a striped parasol; closed and white in winter.</summary>
    public static void Umbrella(Pen g, SKColor c, Season season)
    {
        foreach (var (x, y) in new[] { (0.34f, 0.3f), (-0.36f, 0.28f) })
        {
            var p = Iso.P(x, y);
            g.At(p.X, p.Y, () => { Iso.Tube(g, 0, 0, 0.04f, 0, 0.2f, Steel); Iso.Tube(g, 0, 0, 0.13f, 0.2f, 0.25f, c.Tone(0.2f)); });
        }
        Iso.Tube(g, 0, 0, 0.12f, 0, 0.05f, Slate); Iso.Tube(g, 0, 0, 0.035f, 0.05f, 0.36f, White);
        Iso.Tube(g, 0, 0, 0.28f, 0.36f, 0.4f, White);
        g.Card(-0.12f, -0.34f, () => Products.Draw(g, "juice"), 0.5f); g.Card(0.12f, -0.31f, () => Products.Draw(g, "croissant"), 0.5f);
        g.Line(White, 0.045f, 0, -0.36f, 0, -1.3f);
        if (season == Season.Winter)
        {
            g.Body("M-0.07 -0.62 C-0.12 -0.9 -0.06 -1.2 0 -1.36 C0.06 -1.2 0.12 -0.9 0.07 -0.62Z", c);
            g.Ball(0, -1.34f, 0.07f, Seasons.SnowWhite);
            return;
        }
        using var dome = SKPath.ParseSvgPathData("M-0.62 -0.94 C-0.52 -1.2 -0.2 -1.36 0 -1.38 C0.2 -1.36 0.52 -1.2 0.62 -0.94 C0.5 -0.84 0.3 -0.78 0 -0.77 C-0.3 -0.78 -0.5 -0.84 -0.62 -0.94Z");
        g.Body(dome, c);
        g.Canvas.Save(); g.Canvas.ClipPath(dome, SKClipOperation.Intersect, true);
        g.Fill("M0 -1.38 C-0.24 -1.24 -0.4 -1 -0.44 -0.8 L-0.2 -0.7 C-0.18 -1 -0.1 -1.24 0 -1.38Z M0 -1.38 C0.12 -1.2 0.16 -1 0.16 -0.7 L0.4 -0.76 C0.36 -1 0.24 -1.24 0 -1.38Z", White.A(0.92f));
        g.Canvas.Restore();
        g.Ball(0, -1.39f, 0.045f, Sun);
    }

    public static void Hydrant(Pen g, Season season)
    {
        var c = Hex("F4604F");
        Iso.Tube(g, 0, 0, 0.13f, 0, 0.06f, c.Tone(-0.2f)); Iso.Tube(g, 0, 0, 0.09f, 0.06f, 0.34f, c);
        g.Ball(-0.1f, -0.2f, 0.05f, Sun); g.Ball(0.1f, -0.2f, 0.05f, Sun.Tone(-0.2f));
        Iso.Tube(g, 0, 0, 0.11f, 0.3f, 0.35f, c.Tone(0.1f)); g.Egg(0, -0.33f, 0.09f, 0.08f, c); g.Ball(0, -0.41f, 0.03f, Sun);
        if (season == Season.Winter) g.Egg(0, -0.39f, 0.08f, 0.045f, Seasons.SnowWhite, 0, 0);
    }

    public static void Bin(Pen g, int market, Season season)
    {
        var c = market == 5 ? Hex("5F5596") : market == 4 ? Hex("6CB4E2") : market == 3 ? Hex("EE8C74") : Hex("56B79B");
        Iso.Cone(g, 0, 0, 0.12f, 0.16f, 0, 0.4f, c, Ink.Mix(c, 0.5f));
        g.Bar(-0.1f, -0.26f, 0.2f, 0.05f, 0.025f, White.A(0.8f));
        g.Card(0.03f, -0.3f, () => Products.Draw(g, "newspaper"), 0.5f, turn: 14);
        g.Body("M-0.17 -0.36 C-0.15 -0.5 0.15 -0.5 0.17 -0.36 C0.1 -0.4 -0.1 -0.4 -0.17 -0.36Z", c.Tone(0.14f));
        if (season == Season.Winter) g.Egg(0, -0.46f, 0.13f, 0.05f, Seasons.SnowWhite, 0, 0);
    }

    public static void TrafficLight(Pen g, bool turned, int lit, Season season)
    {
        Iso.Tube(g, 0, 0, 0.08f, 0, 0.08f, Slate); g.Line(Slate, 0.06f, 0, -0.08f, 0, -1.1f);
        var s = new Spot(g, turned);
        s.Box(-0.08f, -0.11f, 0.16f, 0.22f, 1.16f, 1.76f, Ink.Mix(Slate, 0.35f), 0.04f);
        s.Front(-0.08f, -0.11f, 0.22f, 1.76f, () =>
        {
            SKColor[] colors = [Hex("FF5F6D"), Sun, Hex("6FD96B")];
            for (int i = 0; i < 3; i++)
            {
                var c = i == lit ? colors[i] : colors[i].Tone(-0.62f);
                if (i == lit) g.Dot(0.11f, 0.11f + i * 0.18f, 0.1f, c.A(0.35f));
                g.Dot(0.11f, 0.11f + i * 0.18f, 0.068f, c);
                if (i == lit) g.Dot(0.09f, 0.09f + i * 0.18f, 0.02f, White.A(0.9f));
            }
        });
        if (season == Season.Winter) s.Box(-0.09f, -0.12f, 0.18f, 0.24f, 1.76f, 1.81f, Seasons.SnowShade, 0.06f, Seasons.SnowWhite);
    }

    public static void Flowerpot(Pen g, int kind, Season season)
    {
        var climate = Seasons.Of(season);
        Iso.Cone(g, 0, 0, 0.1f, 0.16f, 0, 0.22f, new[] { Hex("EE8C63"), Hex("6CB4E2"), Hex("F5C04E"), Hex("F7F1FF") }[kind % 4], Cocoa);
        g.Ball(-0.1f, -0.26f, 0.1f, climate.Bush);
        g.Ball(0.1f, -0.26f, 0.1f, climate.Bush.Tone(-0.08f));
        g.Ball(0, -0.33f, 0.12f, climate.Bush.Tone(0.06f));
        int i = 0;
        foreach (var (x, y) in new[] { (-0.11f, -0.31f), (0.1f, -0.3f), (0f, -0.41f), (-0.02f, -0.25f) })
            g.Ball(x, y, 0.05f, season == Season.Winter && i++ % 2 == 0 ? Seasons.SnowWhite : climate.Flowers[(kind + i) % 4]);
    }

    public static void Postbox(Pen g, Season season)
    {
        Iso.Tube(g, 0, 0, 0.05f, 0, 0.3f, Slate);
        Iso.Box(g, -0.13f, -0.16f, 0.26f, 0.32f, 0.28f, 0.68f, Sun, 0.05f);
        Iso.OnLeft(g, -0.13f, 0.16f, 0.68f, () =>
        {
            g.Bar(0.06f, 0.08f, 0.2f, 0.05f, 0.02f, Ink.Mix(Slate, 0.3f)); g.Bar(0.07f, 0.2f, 0.18f, 0.12f, 0.02f, White);
            g.Line(Rose, 0.02f, 0.08f, 0.21f, 0.16f, 0.27f); g.Line(Rose, 0.02f, 0.16f, 0.27f, 0.24f, 0.21f);
        });
        Seasons.Cap(g, season, -0.13f, -0.16f, 0.26f, 0.32f, 0.68f);
    }

    /// <summary>A stop with a glass shelter, one cell deep and two long.</summary>
    public static void BusStop(Stage s, float x, float y, bool turned)
    {
        s.Put("bus stop", x, y, turned ? 2.2f : 0.8f, turned ? 0.8f : 2.2f, 1.45f, g =>
        {
            var p = new Spot(g, turned);
            var c = Accent(s.Market);
            p.Face(Hex("BFE9FA").A(0.55f), (0.74f, 0.08f, 0.1f), (0.74f, 2.1f, 0.1f), (0.74f, 2.1f, 1.2f), (0.74f, 0.08f, 1.2f));
            p.Face(White.A(0.5f), (0.74f, 0.5f, 0.1f), (0.74f, 0.7f, 0.1f), (0.74f, 1.2f, 1.2f), (0.74f, 1.0f, 1.2f));
            p.Front(0.72f, 1.25f, 0.7f, 1.1f, () =>
            {
                g.Bar(0, 0, 0.7f, 0.78f, 0.04f, White);
                g.Bar(0.04f, 0.04f, 0.62f, 0.7f, 0.03f, Coral);
                g.At(0.35f, 0.6f, () => Products.Draw(g, "icecream"), 0.0165f);
            });
            p.Box(0.4f, 0.2f, 0.26f, 0.95f, 0.24f, 0.29f, WoodLight, 0.03f);
            foreach (float b in new[] { 2.1f, 0.04f }) p.Box(0.7f, b, 0.07f, 0.07f, 0, 1.25f, Metal(s.Market), 0.02f);
            p.Box(0.1f, 0, 0.7f, 2.2f, 1.25f, 1.33f, c, 0.06f, c.Tone(0.1f));
            if (s.Season == Season.Winter) p.Box(0.1f, 0, 0.7f, 2.2f, 1.33f, 1.4f, Seasons.SnowShade, 0.08f, Seasons.SnowWhite);
        }, 0.2f);
        s.Light(x + 0.4f, y + 0.8f, 1.2f, 1.5f);
    }

    /// <summary>A round fountain for squares; frozen in winter.</summary>
    public static void Fountain(Stage s, float x, float y, float r) => s.Stand("fountain", x, y, r, 1.3f, g =>
    {
        bool ice = s.Season == Season.Winter;
        var stone = s.Market == 5 ? Hex("FFF3E2") : Hex("EADFD6");
        Iso.Tube(g, 0, 0, r, 0, 0.24f, stone);
        g.Dot(0, -0.2f, r * 0.88f, r * 0.5f, ice ? Hex("D6EAF8") : Hex("6CC3EC"));
        g.Dot(0, -0.18f, r * 0.8f, r * 0.43f, ice ? Hex("EAF5FD") : Hex("8FD8F4"));
        Iso.Tube(g, 0, 0, 0.1f, 0.2f, 0.62f, stone);
        Iso.Cone(g, 0, 0, 0.12f, 0.36f, 0.6f, 0.74f, stone, ice ? Hex("EAF5FD") : Hex("8FD8F4"));
        if (!ice)
        {
            g.Stroke("M0 -0.62 L0 -0.98 M0 -0.98 C-0.16 -1.06 -0.24 -0.86 -0.25 -0.64 M0 -0.98 C0.16 -1.06 0.24 -0.86 0.25 -0.64",
                Hex("CDF1FF"), 0.055f);
            g.Stroke("M-0.34 -0.58 C-0.4 -0.44 -0.42 -0.34 -0.42 -0.24 M0.34 -0.58 C0.4 -0.44 0.42 -0.34 0.42 -0.24 M0 -0.44 L0 -0.16",
                Hex("CDF1FF").A(0.8f), 0.04f);
        }
        else g.Egg(0, -0.64f, 0.28f, 0.14f, Seasons.SnowWhite, 0, 0);
    }, 0.2f);

    // ---- Pond, ducks, owl ----

    /// <summary>Places on the water between which the ducks swim, around the pond's middle.</summary>
    public static (float X, float Y)[] PondPoints(float size) => [(-0.9f * size, 0.1f * size), (0.7f * size, -0.5f * size),
        (0.5f * size, 0.7f * size), (-0.2f * size, -0.7f * size)];

    /// <summary>A pond with a sandy rim, stones and reeds. Ducks swim on it except in winter, when it is frozen.</summary>
    public static void Pond(Stage s, float x, float y, float size)
    {
        SKPath Shape(float k) => Iso.Poly(Enumerable.Range(0, 60).Select(i =>
        {
            float a = MathF.Tau * i / 60, r = size * k * (1.25f + 0.16f * MathF.Sin(a * 2 + 0.6f) + 0.1f * MathF.Sin(a * 3 + 2));
            return Iso.P(x + MathF.Cos(a) * r, y + MathF.Sin(a) * r);
        }));
        s.Paved.Add(SKRect.Create(x - 1.5f * size, y - 1.5f * size, 3 * size, 3 * size));
        foreach (var (wx, wy) in PondPoints(size)) s.Marks.Add(("pond", x + wx, y + wy, 0));
        bool ice = s.Season == Season.Winter;
        s.Ground(g =>
        {
            using var rim = Shape(1.14f); using var water = Shape(1); using var inner = Shape(0.9f); using var deep = Shape(0.62f);
            g.Fill(rim, ice ? Seasons.SnowWhite : Hex("F0DDB4"));
            g.Fill(water, ice ? Hex("B9D6EE") : Hex("57B4E4"));
            g.Fill(inner, ice ? Hex("D9ECF9") : Hex("7BCBF0")); g.Soft(deep, ice ? White.A(0.6f) : Hex("A4E0F7").A(0.8f), 0.16f);
            for (int i = 0; i < 7; i++)
            {
                var p = Iso.P(x + MathF.Sin(i * 2.4f) * size * 0.8f, y + MathF.Cos(i * 1.7f) * size * 0.7f);
                g.Stroke(Svg($"M{p.X - 0.2f} {p.Y} C{p.X - 0.1f} {p.Y - 0.05f} {p.X + 0.1f} {p.Y - 0.05f} {p.X + 0.2f} {p.Y}"),
                    White.A(0.7f), 0.03f);
            }
            if (ice) return;
            foreach (var (a, r) in new[] { (0.5f, 0.95f), (0.8f, 0.8f), (3.6f, 0.9f) })
            {
                var p = Iso.P(x + MathF.Cos(a) * r * size, y + MathF.Sin(a) * r * size);
                g.Dot(p.X, p.Y, 0.15f, 0.08f, Moss);
                g.Dot(p.X, p.Y - 0.012f, 0.14f, 0.07f, Leaf);
                g.Ball(p.X + 0.02f, p.Y - 0.05f, 0.05f, Pink);
            }
        });
        for (int i = 0; i < 9; i++)
        {
            float a = i * 0.72f + 0.3f, r = size * (1.42f + 0.12f * MathF.Sin(a * 2 + 0.6f));
            float px = x + MathF.Cos(a) * r, py = y + MathF.Sin(a) * r;
            if (i % 3 == 2) s.Stand("reed", px, py, 0.1f, 0.8f, g => Reed(g, s.Season), 0.25f, 0.5f, "reed");
            else s.Stand("stone", px, py, 0.12f, 0.2f, g => { g.Egg(0, -0.06f, 0.17f, 0.12f, Stone.Tone(0.1f));
                Seasons.Hood(g, s.Season, 0, -0.06f, 0.13f); }, 0.2f, 0.5f, "stone");
        }
        if (ice) return;
        var way = PondPoints(size);
        float dx = x + way[0].X * 0.3f, dy = y + way[0].Y;
        s.Stand("duck", dx, dy, 0.16f, 0.5f, g => Duck(g, false), 0.2f, 0);
        s.Stand("duck", dx + 0.62f, dy + 0.1f, 0.1f, 0.3f, g => Duck(g, true), 0.2f, 0);
        s.Stand("duck", dx + 1.02f, dy + 0.36f, 0.1f, 0.3f, g => Duck(g, true), 0.2f, 0);
    }

    static void Reed(Pen g, Season season)
    {
        var c = season == Season.Winter ? Hex("C9B98E") : Seasons.Of(season).Bush.Tone(-0.15f);
        g.Stroke("M-0.08 0 C-0.1 -0.24 -0.12 -0.36 -0.2 -0.46 M0 0 C0 -0.3 0.02 -0.44 0.04 -0.62 M0.08 0 C0.1 -0.2 0.14 -0.34 0.22 -0.44",
            c, 0.045f);
        g.Line(Cocoa, 0.075f, 0.04f, -0.56f, 0.05f, -0.7f); g.Line(Cocoa, 0.065f, -0.19f, -0.44f, -0.22f, -0.54f);
    }

    /// <summary>A duck looking to the left; ripples lie around it.</summary>
    public static void Duck(Pen g, bool young) => g.Card(0, 0, () =>
    {
        g.Dot(0, 0, 25, 8, White.A(0.5f)); g.Dot(0, 0, 20, 6, Hex("7BCBF0"));
        var body = young ? Hex("FFD957") : Hex("FFFDF6");
        g.Body("M-15 -9 C-12 -14 -4 -12 2 -13 C9 -14 14 -20 19 -19 C20 -9 16 1 2 1 C-9 1 -17 -3 -15 -9Z", body);
        g.Body("M0 -9 C5 -13 11 -12 14 -12 C12 -5 6 -3 2 -4 C0 -5 -1 -7 0 -9Z", young ? Hex("F7C233") : Hex("E9E2F2"), 0.6f);
        g.Ball(-9, -19, young ? 9 : 8.4f, young ? body : Hex("4FB28A"));
        if (!young) g.Stroke("M-15 -13 C-11 -10.6 -7 -10.6 -3 -12.6", White, 2.4f);
        g.Body("M-16 -20 C-22 -20 -24 -17 -22 -16 C-19 -14.4 -16 -15.6 -15 -17Z", Orange, 0.5f);
        g.Dot(-11.6f, -20.6f, 1.7f, 2.2f, Ink); g.Dot(-12.2f, -21.4f, 0.7f, White);
    }, young ? 0.62f : 1.15f);

    /// <summary>A place where the owl may sit; in the evening it is there.</summary>
    public static void Perch(Stage s, float x, float y, float z)
    {
        bool first = s.Marks.All(m => m.Name != "perch");
        s.Marks.Add(("perch", x, y, z));
        if (s.Evening && first) s.Put("owl", x, y, 0.1f, 0.1f, z + 0.6f, g =>
            { var p = Iso.P(0.05f, 0.05f, z); g.At(p.X, p.Y, () => Owl(g, 0)); }, 0.4f, shadow: 0);
    }

    /// <summary>The owl that visits now and then: pose 0 sits, pose 1 hoots with open wings.</summary>
    public static void Owl(Pen g, int pose) => g.Card(0, 0, () =>
    {
        var c = Hex("A9764F");
        if (pose == 1)
        {
            g.Body("M-11 -30 C-26 -40 -36 -36 -38 -26 C-33 -27 -31 -25 -31 -21 C-27 -23 -24 -21 -23 -17 C-18 -19 -14 -16 -11 -12Z",
                c.Tone(-0.12f));
            g.Body("M11 -30 C26 -40 36 -36 38 -26 C33 -27 31 -25 31 -21 C27 -23 24 -21 23 -17 C18 -19 14 -16 11 -12Z", c.Tone(-0.2f));
        }
        g.Body("M-18 -22 C-20 -42 -12 -50 0 -50 C12 -50 20 -42 18 -22 C17 -6 10 0 0 0 C-10 0 -17 -6 -18 -22Z", c);
        g.Body("M-17 -44 C-19 -52 -18 -56 -16 -58 C-12 -54 -8 -51 -5 -50Z", c, 0.5f);
        g.Body("M17 -44 C19 -52 18 -56 16 -58 C12 -54 8 -51 5 -50Z", c.Tone(-0.1f), 0.5f);
        g.Body("M-11 -20 C-11 -28 11 -28 11 -20 C10 -8 6 -3 0 -3 C-6 -3 -10 -8 -11 -20Z", Hex("F7E2BE"), 0.6f);
        g.Stroke("M-6 -18 L-4 -15.6 L-2 -18 M2 -18 L4 -15.6 L6 -18 M-2 -12 L0 -9.6 L2 -12", Hex("D9A877"), 1.6f);
        if (pose == 0) { g.Body("M-18 -24 C-21 -14 -17 -6 -12 -4 C-10 -12 -12 -20 -18 -24Z", c.Tone(-0.2f), 0.6f);
            g.Body("M18 -24 C21 -14 17 -6 12 -4 C10 -12 12 -20 18 -24Z", c.Tone(-0.28f), 0.6f); }
        foreach (float x in new[] { -7.6f, 7.6f })
        {
            g.Dot(x, -36, 9, Hex("FFF4DA")); g.Dot(x, -36, 6.4f, Sun);
            if (pose == 1) g.Stroke(Svg($"M{x - 5} -35 C{x - 2} -39 {x + 2} -39 {x + 5} -35"), Ink, 2.4f);
            else { g.Dot(x, -36, 4.2f, Ink); g.Dot(x - 1.4f, -37.6f, 1.5f, White); }
        }
        if (pose == 1) { g.Dot(0, -28, 3.6f, 4, Hex("9A2F4C")); g.Body("M-3.6 -31 L3.6 -31 L0 -26.6Z", Orange, 0.5f); }
        else g.Body("M-3.4 -33 L3.4 -33 L0 -26.4Z", Orange, 0.5f);
        g.Stroke("M-6 0 L-6 2 M-3 0 L-3 2 M3 0 L3 2 M6 0 L6 2", Orange, 2.4f);
    }, 0.9f);
}
