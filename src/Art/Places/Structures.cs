using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>
/// The buildings and signs that serve the market. Each is drawn around the near corner of its cell; the market level
/// sets materials and colours, the structure's own level adds parts that can be counted.
/// </summary>
public static class Structures
{
    /// <summary>Main colour, trim and light parts of a market level.</summary>
    public static (SKColor Main, SKColor Trim, SKColor Pale) Coat(int market) => market switch
    {
        1 => (Hex("E0A466"), Hex("58B7A8"), Hex("FFF0D6")),
        2 => (Mint, Teal, Cream),
        3 => (Coral, Hex("D9584F"), Hex("FFF1E4")),
        4 => (Hex("62AEE8"), Hex("3F86C8"), Hex("F1F7FD")),
        _ => (Hex("9A7CE4"), Hex("E9B949"), Hex("FFF6E4"))
    };

    static void Lamps(Pen g, float x, float y, float w, int n)
    {
        for (int i = 0; i < n; i++)
        {
            float lx = x + w * (i + 0.5f) / n;
            g.Dot(lx, y, 0.05f, Hex("FFF0A0").A(0.35f)); g.Dot(lx, y, 0.027f, Hex("FFF7C9"));
        }
    }

    // ---- Signs with goods ----

    /// <summary>The advertising sign on the wall, with the product that customers should want.</summary>
    public static void Advertisement(Pen g, int market, string product, bool turned = true)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, turned);
        s.Box(-0.08f, -0.04f, 0.08f, 1.08f, 0.5f, 1.5f, trim, 0.03f);
        s.Front(-0.08f, -0.04f, 1.08f, 1.5f, () =>
        {
            float t = s.FrontTone * 0.4f;
            g.Bar(0, 0, 1.08f, 1.0f, 0.12f, main.Tone(t)); g.Bar(0.08f, 0.08f, 0.92f, 0.84f, 0.08f, pale.Tone(t * 0.5f));
            for (int i = 0; i < 8; i++)
            {
                // Rays behind the product.
                float a = i * MathF.PI / 4 + 0.2f, b = a + 0.36f;
                g.Fill(Svg($"M0.54 0.5 L{0.54f + MathF.Cos(a) * 0.38f} {0.5f + MathF.Sin(a) * 0.36f} L{0.54f + MathF.Cos(b) * 0.38f} {0.5f + MathF.Sin(b) * 0.36f}Z"), Sun.A(0.5f));
            }
            g.At(0.54f, 0.79f, () => Products.Draw(g, product), 0.024f);
            Lamps(g, 0.04f, 0.04f, 1, 5); Lamps(g, 0.04f, 0.96f, 1, 5);
        });
    }

    /// <summary>The ordering terminal: a console with a screen full of coloured stones, and the ordered product on top.</summary>
    public static void Terminal(Pen g, int market, string product, bool turned = true)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, turned);
        s.Box(-0.42f, 0.08f, 0.42f, 0.84f, 0, 0.09f, trim.Tone(-0.2f), 0.08f);
        s.Box(-0.3f, 0.16f, 0.28f, 0.68f, 0.09f, 0.5f, main, 0.06f);
        s.Front(-0.3f, 0.16f, 0.68f, 0.5f, () =>
        {
            g.Bar(0.12f, 0.1f, 0.44f, 0.2f, 0.04f, pale.Tone(s.FrontTone)); g.Bar(0.2f, 0.18f, 0.28f, 0.045f, 0.02f, Ink.A(0.6f));
        });
        s.Box(-0.24f, 0.1f, 0.16f, 0.8f, 0.5f, 1.28f, trim, 0.06f);
        s.Front(-0.24f, 0.1f, 0.8f, 1.28f, () =>
        {
            g.Bar(0.05f, 0.05f, 0.7f, 0.68f, 0.06f, Hex("3F4A86"));
            SKColor[] stones = [Rose, Sun, Leaf, Sky, Grape];
            for (int i = 0; i < 16; i++) g.Ball(0.16f + i % 4 * 0.16f, 0.15f + i / 4 * 0.16f, 0.062f, stones[(i * 7 + i / 4) % 5]);
            g.Line(White.A(0.35f), 0.05f, 0.12f, 0.6f, 0.34f, 0.1f);
        });
        var p = s.P(-0.16f, 0.5f, 1.28f);
        g.Ball(p.X, p.Y - 0.2f, 0.21f, market == 5 ? trim : main); g.Dot(p.X, p.Y - 0.2f, 0.165f, White);
        g.Card(p.X, p.Y - 0.09f, () => Products.Draw(g, product), 0.86f);
    }

    /// <summary>The quiz sign: a question mark and four lamps; lit tells how many of them shine.</summary>
    public static void QuizSign(Pen g, int market, int lamps, bool onPost = false)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, false);
        const float top = 1.52f;
        if (onPost)
        {
            s.Box(0, 0.1f, 0.14f, 0.8f, 0, 0.1f, trim, 0.05f);
            foreach (float b in new[] { 0.78f, 0.14f }) s.Box(0.03f, b, 0.08f, 0.08f, 0.1f, 0.6f, Steel, 0.02f);
        }
        s.Box(-0.08f, 0, 0.1f, 1, 0.55f, top, trim, 0.05f);
        s.Front(-0.08f, 0, 1, top, () =>
        {
            g.Bar(0.05f, 0.05f, 0.9f, 0.87f, 0.1f, Hex("5B4A9C"));
            g.Dot(0.5f, 0.36f, 0.3f, Grape); g.Dot(0.5f, 0.36f, 0.24f, pale);
            Lettering.Draw(g, "?", 0.5f, 0.52f, 0.46f, Rose, Lettering.Align.Center, "Black");
            SKColor[] colors = [Rose, Sun, Leaf, Sky];
            for (int i = 0; i < 4; i++)
            {
                float x = 0.2f + i * 0.2f;
                bool lit = (lamps >> i & 1) == 1;
                var c = lit ? colors[i] : colors[i].Tone(-0.6f);
                if (lit) g.Dot(x, 0.78f, 0.11f, c.A(0.4f));
                g.Ball(x, 0.78f, 0.072f, c);
            }
        });
    }

    /// <summary>The billboard for the weekly brochure; the flag tells that there is a new one.</summary>
    public static void Billboard(Pen g, int market, bool flag, bool turned = true)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, turned);
        foreach (float b in new[] { 1.5f, 0.22f }) s.Box(0.4f, b, 0.09f, 0.09f, 0, 0.4f, market == 1 ? WoodDark : Slate, 0.02f);
        s.Box(0.38f, 0, 0.12f, 1.8f, 0.34f, 1.3f, trim, 0.05f);
        s.Front(0.38f, 0, 1.8f, 1.3f, () =>
        {
            float t = s.FrontTone * 0.35f;
            g.Bar(0.07f, 0.07f, 1.66f, 0.82f, 0.05f, pale.Tone(t)); g.Bar(0.07f, 0.07f, 1.66f, 0.24f, 0.05f, main.Tone(t));
            for (int i = 0; i < 5; i++) Icons.Star(g, 0.3f + i * 0.3f, 0.19f, i == 2 ? 0.1f : 0.065f, i == 2 ? Sun : White);
            string[] goods = ["tomato", "cheese", "loaf", "juice"];
            for (int i = 0; i < 4; i++) g.At(0.33f + i * 0.38f, 0.74f, () => Products.Draw(g, goods[i]), 0.0142f);
            for (int i = 0; i < 4; i++) g.Bar(0.23f + i * 0.38f, 0.76f, 0.2f, 0.07f, 0.02f, i % 2 == 0 ? Rose : Sun);
        });
        if (!flag) return;
        var p = s.P(0.42f, 0.1f, 1.3f);
        g.Line(White, 0.045f, p.X, p.Y, p.X, p.Y - 0.42f);
        g.Body(Svg($"M{p.X} {p.Y - 0.42f} C{p.X + 0.12f} {p.Y - 0.5f} {p.X + 0.22f} {p.Y - 0.34f} {p.X + 0.36f} {p.Y - 0.42f} L{p.X + 0.36f} {p.Y - 0.16f} C{p.X + 0.22f} {p.Y - 0.08f} {p.X + 0.12f} {p.Y - 0.24f} {p.X} {p.Y - 0.16f}Z"), Rose);
        g.Dot(p.X + 0.18f, p.Y - 0.29f, 0.05f, Sun);
    }

    /// <summary>The board of the tombola with its wheel; it only stands there while people draw their lots.</summary>
    public static void Tombola(Pen g, bool turned = false)
    {
        var s = new Spot(g, turned);
        s.Box(0.1f, 0.1f, 0.34f, 0.8f, 0, 0.08f, Hex("B8447E"), 0.05f);
        s.Box(0.22f, 0.12f, 0.1f, 0.76f, 0.08f, 1.2f, Rose, 0.04f);
        s.Front(0.22f, 0.12f, 0.76f, 1.2f, () =>
        {
            g.Bar(0.05f, 0.05f, 0.66f, 0.24f, 0.06f, Cream);
            for (int i = 0; i < 3; i++) Icons.Star(g, 0.18f + i * 0.2f, 0.17f, 0.08f, i == 1 ? Sun : Rose);
            SKColor[] colors = [Sun, Sky, Leaf, Grape, Coral, Mint];
            for (int i = 0; i < 6; i++)
            {
                float a = i * MathF.PI / 3, b = a + MathF.PI / 3, m = (a + b) / 2;
                g.Fill(Svg($"M0.38 0.66 L{0.38f + MathF.Cos(a) * 0.29f} {0.66f + MathF.Sin(a) * 0.29f} Q{0.38f + MathF.Cos(m) * 0.36f} {0.66f + MathF.Sin(m) * 0.36f} {0.38f + MathF.Cos(b) * 0.29f} {0.66f + MathF.Sin(b) * 0.29f}Z"), colors[i]);
            }
            g.Dot(0.38f, 0.66f, 0.08f, White);
            g.Dot(0.38f, 0.66f, 0.04f, Rose);
            g.Fill("M0.32 0.3 L0.44 0.3 L0.38 0.42Z", Ink);
        });
    }

    /// <summary>The sign of the car park; from level 2 it shows the free places.</summary>
    public static void ParkingSign(Pen g, int market, int level)
    {
        var (_, trim, _) = Coat(market);
        // It stands in the near corner of its cell, where it hides least.
        Iso.Tube(g, 0.16f, 0.16f, 0.14f, 0, 0.08f, Slate);
        var p = Iso.P(0.16f, 0.16f);
        g.Line(Steel, 0.07f, p.X, p.Y - 0.08f, p.X, p.Y - 1.1f);
        g.Block(p.X - 0.3f, p.Y - 1.62f, 0.6f, 0.6f, 0.14f, Blue); g.Block(p.X - 0.25f, p.Y - 1.57f, 0.5f, 0.5f, 0.1f, Blue.Tone(0.14f));
        Lettering.Draw(g, "P", p.X, p.Y - 1.16f, 0.5f, White, Lettering.Align.Center, "Black");
        if (level < 2) return;
        g.Block(p.X - 0.24f, p.Y - 0.98f, 0.48f, 0.22f, 0.06f, Ink.Mix(Slate, 0.3f));
        Lettering.Draw(g, "24", p.X, p.Y - 0.8f, 0.18f, Hex("9CF08A"), Lettering.Align.Center, "Black");
        g.Ball(p.X, p.Y - 1.7f, 0.09f, market == 5 ? trim : Sun);
    }

    // ---- Car park ----

    /// <summary>
    /// Places for cars side by side. Along x the cars stand across the row, noses to the lower right; turned, the row runs
    /// along y. Level 2 adds charging posts and lanterns.
    /// </summary>
    public static void CarPark(Stage s, float x, float y, int places, bool turned, int level, int seed = 0)
    {
        const float pitch = 1.45f, deep = 2.5f;
        float w = turned ? deep : places * pitch, d = turned ? places * pitch : deep;
        var place = SKRect.Create(x, y, w, d);
        s.Paved.Add(place);
        s.CarParks.Add(place);
        s.Ground(g =>
        {
            var c = Street.Mix(White, s.Season == Season.Winter ? 0.34f : 0.14f);
            Surroundings.Ground(g, x, y, w, d, c);
            for (int i = 0; i <= places; i++)
                if (turned) Surroundings.Ground(g, x + 0.1f, y + i * pitch - 0.04f, deep - 0.3f, 0.08f, White.A(0.9f));
                else Surroundings.Ground(g, x + i * pitch - 0.04f, y + 0.1f, 0.08f, deep - 0.3f, White.A(0.9f));
        });
        Ride[] kinds = [Ride.Car, Ride.Mini, Ride.Van, Ride.Car, Ride.Mini];
        for (int i = 0; i < places; i++)
        {
            int n = i * 5 + seed * 3;
            float px = turned ? x + deep - 0.12f : x + (i + 0.5f) * pitch, py = turned ? y + (i + 0.5f) * pitch : y + deep - 0.12f;
            if (level > 1 && i % 2 == 0) Charger(s, px, py);
            if (n % 4 == 1) continue;
            var kind = kinds[n % 5];
            var body = Vehicles.Colors[(n + 1) % 9]; var accent = Vehicles.Colors[(n + 5) % 9];
            float gap = (pitch - 1) / 2, free = (deep - Vehicles.Length(kind)) / 2;
            Drive(s, kind, turned ? x + free : x + i * pitch + gap, turned ? y + i * pitch + gap : y + free, body, accent, turned,
                n % 3 == 0);
        }
    }

    static void Charger(Stage s, float x, float y) => s.Stand("charger", x, y, 0.1f, 0.6f, g =>
    {
        g.Block(-0.1f, -0.52f, 0.2f, 0.54f, 0.06f, White); g.Bar(-0.06f, -0.46f, 0.12f, 0.13f, 0.03f, Coat(s.Market).Main);
        g.Fill("M0.01 -0.28 L-0.05 -0.18 L0 -0.18 L-0.02 -0.08 L0.06 -0.2 L0.01 -0.2Z", Leaf);
    }, 0.1f);

    /// <summary>Puts a vehicle on the ground with its near corner at (x, y).</summary>
    public static void Drive(Stage s, Ride kind, float x, float y, SKColor body, SKColor accent, bool turned = false, bool back = false)
    {
        float l = Vehicles.Length(kind);
        s.Put("vehicle", x, y, turned ? l : 1, turned ? 1 : l, Vehicles.Height(kind) + 0.08f, g => Vehicles.Draw(g, kind, body, accent,
            turned, back, s.Season));
        s.Things[^1] = s.Things[^1] with { Vehicle = new(kind, turned, back, Array.IndexOf(Vehicles.Colors, body),
            Array.IndexOf(Vehicles.Colors, accent)) };
        if (!back) s.Light(turned ? x - 0.3f : x + 0.5f, turned ? y + 0.5f : y - 0.3f, 0, 0.8f, Hex("FFF0B0"));
    }

    // ---- Supplier ----

    /// <summary>A stack of goods on a pallet, one cell wide; every seed stacks other things.</summary>
    public static void Boxes(Pen g, int seed, Season season = Season.Summer)
    {
        Iso.Box(g, 0.04f, 0.04f, 0.92f, 0.92f, 0, 0.09f, Wood.Tone(-0.1f), 0.02f);
        SKColor[] colors = [Hex("E8B77C"), Hex("F1CB92"), Hex("8FD3A6"), Hex("8CC4EA"), Hex("F2A08A")];
        string[] goods = ["apple", "milk", "loaf", "banana", "cheese", "can", "fish", "tulips"];
        void Crate(float x, float y, float z, float w, float d, float h, int i)
        {
            var c = colors[(seed * 2 + i) % 5];
            Iso.Box(g, x, y, w, d, z, z + h, c, 0.03f);
            Iso.OnLeft(g, x, y + d, z + h, () =>
            {
                g.Bar(0.05f, 0.05f, d - 0.1f, 0.05f, 0.02f, White.A(0.55f));
                g.At(d / 2, h * 0.9f, () => Products.Draw(g, goods[(seed * 3 + i) % 8]), h * 0.026f);
            });
            Iso.OnRight(g, x, y, z + h, () => g.Bar(w / 2 - 0.05f, 0, 0.1f, h, 0, c.Tone(-0.48f)));
        }
        Crate(0.5f, 0.5f, 0.09f, 0.42f, 0.42f, 0.36f, 0); Crate(0.07f, 0.5f, 0.09f, 0.4f, 0.42f, 0.4f, 1);
        Crate(0.5f, 0.07f, 0.09f, 0.42f, 0.4f, 0.4f, 2);
        if (seed % 3 != 1) Crate(0.3f, 0.52f, 0.47f, 0.4f, 0.38f, 0.3f, 3);
        Crate(0.07f, 0.07f, 0.09f, 0.4f, 0.4f, 0.34f, 4);
        if (seed % 2 == 0) Crate(0.16f, 0.14f, 0.43f, 0.36f, 0.34f, 0.28f, 5);
        Seasons.Cap(g, season, 0.52f, 0.1f, 0.38f, 0.34f, 0.49f, 0.05f);
    }

    /// <summary>
    /// The supplier's yard: a loading lane that leads away along y, the lorry with its doors to the market, and one stack
    /// of boxes for each level above the first.
    /// </summary>
    public static void Supplier(Stage s, float x, float y, int level, bool lorry = true, int columns = 3)
    {
        Surroundings.Pave(s, x - 0.4f, y - 0.5f, 2.4f + columns * 1.12f, 4.2f, Paving.Yard);
        Surroundings.Road(s, x - 0.2f, y + 3.7f, 1.8f, 16, true);
        s.Ground(g =>
        {
            // The marked bay of the lorry.
            for (int i = 0; i < 5; i++) Surroundings.Ground(g, x - 0.1f + i * 0.34f, y - 0.28f, 0.2f, 0.2f, i % 2 == 0 ? Sun : White);
        });
        int market = s.Market;
        var (main, trim, _) = Coat(market);
        if (lorry) s.Put("lorry", x + 0.2f, y + 0.2f, 1.08f, 3.05f, 1.6f, g => Vehicles.Draw(g, Ride.Truck, market == 2 ? Coral : main,
            market == 2 ? Mint : trim, false, true, s.Season));
        // Where the lorry stands behind them, they fill its bay.
        var (left, front) = lorry ? (1.85f, 0.1f) : (0.85f, -0.35f);
        for (int i = 0; i < level - 1; i++)
        {
            int n = i;
            float bx = x + left + i % columns * 1.12f, by = y + front + i / columns * 1.15f;
            s.Put("boxes", bx, by, 1, 1, n % 2 == 0 ? 0.95f : 0.8f, g => Boxes(g, n + market, s.Season));
        }
    }

    /// <summary>A small truck for pallets, waiting beside the boxes.</summary>
    public static void Lifter(Pen g, int market, bool turned = false)
    {
        var s = new Spot(g, turned);
        var (main, _, _) = Coat(market);
        foreach (float a in new[] { 0.46f, 0.14f }) s.Box(a, 0, 0.1f, 0.62f, 0.05f, 0.09f, Steel, 0.02f);
        s.Box(0.1f, 0.62f, 0.5f, 0.5f, 0.1f, 0.42f, Sun, 0.08f);
        s.Box(0.2f, 0.86f, 0.3f, 0.1f, 0.42f, 0.62f, Ink.Mix(Slate, 0.4f), 0.04f);
        foreach (float a in new[] { 0.54f, 0.1f }) s.Box(a, 0.58f, 0.06f, 0.06f, 0.06f, 1.0f, main, 0.01f);
        s.Box(0.1f, 0.58f, 0.5f, 0.05f, 0.94f, 1.0f, main, 0.01f);
        foreach (float b in new[] { 1.0f, 0.74f })
        {
            var p = s.P(0.09f, b, 0.09f);
            g.Dot(p.X, p.Y, 0.085f, 0.09f, Ink.Mix(Slate, 0.25f)); g.Dot(p.X, p.Y, 0.035f, Stone);
        }
    }

    // ---- Compactor ----

    /// <summary>The waste press on 2 x 1 cells: a chute, a window onto the rubbish and a lamp that tells how full it is.</summary>
    public static void Compactor(Pen g, int market, float full, Season season = Season.Summer)
    {
        var (main, trim, pale) = Coat(market);
        Iso.Box(g, 0.04f, 0.05f, 1.9f, 0.94f, 0, 0.12f, Slate, 0.06f);
        Iso.Box(g, 0.9f, 0.08f, 1.0f, 0.88f, 0.12f, 1.16f, main, 0.08f);
        Iso.Box(g, 0.08f, 0.12f, 0.82f, 0.8f, 0.12f, 0.7f, trim, 0.07f, Ink.Mix(Slate, 0.3f));
        // What waits in the chute.
        for (int i = 0; i < 5; i++)
        {
            if (full * 5 <= i) continue;
            var p = Iso.P(0.64f - i % 3 * 0.2f, 0.66f - i / 3 * 0.3f, 0.66f);
            g.Block(p.X - 0.11f, p.Y - 0.2f, 0.22f, 0.2f, 0.03f, i % 2 == 0 ? WoodLight : Hex("9FD4EE"));
        }
        Iso.OnRight(g, 0.9f, 0.08f, 1.16f, () =>
        {
            g.Bar(0.14f, 0.16f, 0.7f, 0.5f, 0.06f, pale.Tone(-0.12f)); g.Bar(0.19f, 0.21f, 0.6f, 0.4f, 0.04f, Hex("53609E"));
            g.Bar(0.19f, 0.61f - 0.4f * full, 0.6f, 0.4f * full, 0.03f, Hex("F1B36A"));
            g.Line(White.A(0.5f), 0.05f, 0.28f, 0.54f, 0.44f, 0.28f);
            for (int i = 0; i < 5; i++) g.Bar(0.06f + i * 0.18f, 0.8f, 0.1f, 0.12f, 0, i % 2 == 0 ? Sun : White);
        });
        Iso.OnLeft(g, 0.08f, 0.92f, 0.7f, () =>
        {
            g.Dot(0.4f, 0.28f, 0.17f, White);
            g.Stroke("M0.3 0.31 L0.36 0.2 L0.42 0.29 M0.5 0.3 L0.44 0.38 L0.34 0.37 M0.47 0.2 L0.51 0.29", Moss, 0.04f);
        });
        var l = Iso.P(1.4f, 0.5f, 1.16f);
        Iso.Tube(g, 1.4f, 0.5f, 0.12f, 1.16f, 1.22f, Slate);
        g.Ball(l.X, l.Y - 0.12f, 0.1f, full >= 1 ? Rose : full > 0.5f ? Sun : Leaf);
        Seasons.Cap(g, season, 1.5f, 0.12f, 0.36f, 0.8f, 1.16f);
    }

    /// <summary>A container for one kind of waste; they appear one after another as the press fills.</summary>
    public static void Container(Pen g, int kind, Season season = Season.Summer)
    {
        SKColor[] colors = [Hex("5DB8E8"), Hex("F3C044"), Hex("6CC77A"), Hex("EF8A72")];
        string[] art = ["newspaper", "can", "water", "cereal"];
        var c = colors[kind % 4];
        Iso.Box(g, 0.1f, 0.1f, 0.8f, 0.8f, 0.06f, 0.6f, c, 0.08f);
        Iso.OnLeft(g, 0.1f, 0.9f, 0.6f, () => { g.Dot(0.4f, 0.28f, 0.2f, White); g.At(0.4f, 0.41f, () => Products.Draw(g, art[kind % 4]),
            0.0105f); });
        Iso.Box(g, 0.06f, 0.06f, 0.88f, 0.88f, 0.6f, 0.72f, c.Tone(0.12f), 0.1f);
        Iso.Box(g, 0.3f, 0.3f, 0.4f, 0.4f, 0.72f, 0.75f, c.Tone(-0.3f), 0.08f);
        foreach (var (x, y) in new[] { (0.16f, 0.84f), (0.16f, 0.16f), (0.84f, 0.16f) }) { var p = Iso.P(x, y, 0.06f);
            g.Dot(p.X, p.Y, 0.06f, Ink); }
        Seasons.Cap(g, season, 0.1f, 0.1f, 0.8f, 0.8f, 0.72f);
    }

    // ---- Staff room ----

    /// <summary>
    /// The hut where the staff takes its break, 1.8 x 2. One apron hangs beside the door for everybody who was hired; with
    /// the last one the roof gets its lights.
    /// </summary>
    public static void StaffRoom(Pen g, int market, int level, int most, bool turned = false, Season season = Season.Summer)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, turned);
        s.Box(0.1f, 0, 1.6f, 2, 0, 1.06f, pale, 0.04f);
        s.Front(0.1f, 0, 2, 1.06f, () =>
        {
            float t = s.FrontTone;
            g.Bar(0, 0.72f, 2, 0.34f, 0, main.Tone(t + 0.12f)); g.Bar(0, 0.69f, 2, 0.05f, 0, White.Tone(t));
            g.Bar(0.1f, 0.12f, 0.56f, 0.94f, 0.05f, White.Tone(t)); g.Bar(0.15f, 0.17f, 0.46f, 0.89f, 0.04f, trim.Tone(t));
            g.Dot(0.38f, 0.42f, 0.14f, Hex("C9EDF9").Tone(t)); g.Dot(0.53f, 0.68f, 0.03f, Sun);
            g.Bar(0.78f, 0.26f, 1.12f, 0.05f, 0.02f, WoodDark.Tone(t));
            for (int i = 0; i < most; i++)
            {
                float x = 0.9f + i * 0.88f / Math.Max(1, most - 1) * 1.0f;
                g.Dot(x, 0.29f, 0.03f, Sun.Tone(t));
                if (i >= level) continue;
                g.Fill(Svg($"M{x - 0.04f} 0.3 L{x + 0.04f} 0.3 L{x + 0.1f} 0.42 L{x + 0.09f} 0.64 L{x - 0.09f} 0.64 L{x - 0.1f} 0.42Z"),
                    Hex("FF8A70").Tone(t));
                g.Bar(x - 0.05f, 0.48f, 0.1f, 0.07f, 0.02f, Hex("E86F58").Tone(t));
            }
        });
        s.End(0, 0.1f, 1.6f, 1.06f, () =>
        {
            float t = s.EndTone * 0.7f;
            g.Bar(0, 0.72f, 1.6f, 0.34f, 0, main.Tone(t + 0.05f)); g.Bar(0, 0.69f, 1.6f, 0.05f, 0, White.Tone(t));
            g.Bar(0.36f, 0.16f, 0.88f, 0.46f, 0.05f, White.Tone(t)); g.Bar(0.41f, 0.2f, 0.78f, 0.38f, 0.03f, Hex("BFE9F8").Tone(t));
            g.At(0.62f, 0.57f, () => Products.Draw(g, "cactus"), 0.011f); g.Line(White.A(0.6f), 0.05f, 0.9f, 0.5f, 1.06f, 0.26f);
        });
        var roof = season == Season.Winter ? Seasons.SnowWhite : main.Tone(0.1f);
        s.Box(0, -0.1f, 1.8f, 2.2f, 1.06f, 1.18f, trim, 0.08f, roof);
        if (level >= most) s.Front(0, -0.1f, 2.2f, 1.18f, () => Lamps(g, 0.05f, 0.06f, 2.1f, 8));
        // A cup on the roof says what happens inside.
        var p = s.P(0.9f, 1.0f, 1.18f);
        g.Dot(p.X, p.Y, 0.3f, 0.16f, White); g.Dot(p.X, p.Y - 0.01f, 0.25f, 0.125f, pale.Tone(-0.1f));
        g.Body(Svg($"M{p.X - 0.19f} {p.Y - 0.36f} L{p.X + 0.19f} {p.Y - 0.36f} C{p.X + 0.19f} {p.Y - 0.1f} {p.X + 0.12f} {p.Y} {p.X} {p.Y} C{p.X - 0.12f} {p.Y} {p.X - 0.19f} {p.Y - 0.1f} {p.X - 0.19f} {p.Y - 0.36f}Z"), Coral);
        g.Stroke(Svg($"M{p.X + 0.18f} {p.Y - 0.3f} C{p.X + 0.34f} {p.Y - 0.32f} {p.X + 0.32f} {p.Y - 0.1f} {p.X + 0.14f} {p.Y - 0.12f}"),
            Coral, 0.05f);
        g.Dot(p.X, p.Y - 0.36f, 0.19f, 0.07f, White); g.Dot(p.X, p.Y - 0.355f, 0.15f, 0.05f, Cocoa);
        g.Stroke(Svg($"M{p.X - 0.06f} {p.Y - 0.44f} C{p.X - 0.12f} {p.Y - 0.52f} {p.X} {p.Y - 0.56f} {p.X - 0.05f} {p.Y - 0.66f} M{p.X + 0.07f} {p.Y - 0.44f} C{p.X + 0.01f} {p.Y - 0.52f} {p.X + 0.13f} {p.Y - 0.56f} {p.X + 0.08f} {p.Y - 0.64f}"), White, 0.035f);
    }

    // ---- Baking station ----

    /// <summary>The baking station on 2 x 2 cells: an oven with fire behind glass and a table with dough in front.</summary>
    public static void Bakery(Pen g, int market, bool turned = false, bool busy = true, int level = 1)
    {
        var (main, trim, pale) = Coat(market);
        var s = new Spot(g, turned);
        var brick = market == 5 ? Hex("FFF3DF") : Hex("F1F5FB");
        s.Box(1.0f, 0.04f, 0.94f, 1.92f, 0, 1.08f, brick, 0.07f);
        s.Front(1.0f, 0.04f, 1.92f, 1.08f, () =>
        {
            float t = s.FrontTone;
            g.Bar(0, 0.02f, 1.92f, 0.12f, 0.04f, main.Tone(t)); Lamps(g, 0.06f, 0.08f, 1.8f, 7);
            foreach (float x in new[] { 0.12f, 1.02f })
            {
                g.Bar(x, 0.2f, 0.78f, 0.46f, 0.16f, trim.Tone(t));
                g.Bar(x + 0.06f, 0.25f, 0.66f, 0.36f, 0.11f, busy ? Hex("FF9A4A") : Hex("6A5488"));
                if (busy) g.Dot(x + 0.39f, 0.6f, 0.3f, 0.16f, Hex("FFD36A"));
                g.At(x + 0.24f, 0.59f, () => Products.Draw(g, "loaf"), 0.0088f);
                g.At(x + 0.53f, 0.59f, () => Products.Draw(g, "croissant"), 0.0088f);
                g.Line(White.A(0.5f), 0.04f, x + 0.14f, 0.5f, x + 0.24f, 0.3f);
            }
        });
        s.Box(1.3f, 1.3f, 0.34f, 0.34f, 1.08f, 1.42f, trim, 0.06f);
        s.Box(1.25f, 1.25f, 0.44f, 0.44f, 1.38f, 1.46f, main, 0.06f);
        if (level > 1) Finer(g, s);
        // Bread cooling on top, and the table.
        foreach (var (a, b, n) in new[] { (1.5f, 0.9f, "baguette"), (1.3f, 0.65f, "loaf"), (1.3f, 0.3f, "pretzel") }) s.Item(n, a, b,
            1.08f, 0.95f);
        s.Box(0.1f, 0.1f, 0.5f, 1.8f, 0, 0.42f, main, 0.06f);
        s.Front(0.1f, 0.1f, 1.8f, 0.42f, () => { for (int i = 0; i < 3; i++) g.Bar(0.1f + i * 0.56f, 0.1f, 0.48f, 0.24f, 0.04f,
            pale.Tone(s.FrontTone)); });
        s.Box(0.06f, 0.06f, 0.58f, 1.88f, 0.42f, 0.48f, WoodLight, 0.05f);
        var d = s.P(0.32f, 1.35f, 0.48f);
        g.Dot(d.X, d.Y, 0.26f, 0.13f, White.A(0.7f)); g.Egg(d.X, d.Y - 0.07f, 0.18f, 0.1f, Hex("FFE8BE"));
        SKPoint r0 = s.P(0.2f, 0.98f, 0.54f), r1 = s.P(0.46f, 0.7f, 0.54f);
        g.Line(Wood.Tone(-0.1f), 0.04f, r0.X - 0.05f, r0.Y, r1.X + 0.05f, r1.Y); g.Line(Wood, 0.09f, r0.X, r0.Y, r1.X, r1.Y);
        s.Item("flour", 0.36f, 0.46f, 0.48f, 0.95f); s.Item("muffin", 0.28f, 0.22f, 0.48f, 0.9f);
    }

    /// <summary>A golden edge along the ovens, and a round sign above them that is seen from everywhere.</summary>
    static void Finer(Pen g, Spot s)
    {
        s.Box(0.98f, 0.02f, 0.1f, 1.96f, 1.04f, 1.12f, Sun, 0.03f);
        var foot = s.P(1.75f, 0.55f, 1.08f);
        g.Line(Sun.Tone(-0.3f), 0.05f, foot.X, foot.Y, foot.X, foot.Y - 0.34f);
        g.Ball(foot.X, foot.Y - 0.54f, 0.25f, Sun);
        g.Dot(foot.X, foot.Y - 0.54f, 0.19f, Cream);
        g.At(foot.X, foot.Y - 0.43f, () => Products.Draw(g, "croissant"), 0.0105f);
    }
}
