using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>Checkouts, carts, the cart station, decoration and rubbish.</summary>
public static class Furniture
{
    // Front, top, trim and metal of a till by market level.
    static (SKColor Front, SKColor Top, SKColor Trim) TillCoat(int level) => level switch
    {
        1 => (Wood, WoodLight, WoodDark),
        2 => (Mint, Cream, White),
        3 => (Coral, Hex("FFF4DE"), Sun),
        4 => (Hex("F1F6FC"), White, Hex("62AEE8")),
        _ => (Hex("9A7CE4"), Hex("FFF6E4"), Hex("EDBE55"))
    };

    /// <summary>
    /// A checkout on two cells (1 deep, 2 long). The cashier stands behind the counter; without one the till is closed.
    /// Upgraded tills have a rack of sweets, and a star around their number for each step.
    /// </summary>
    public static void Checkout(Pen g, Look? cashier, Pose pose, int number, int level = 1, string[]? belt = null, bool turned = false,
        int upgrade = 1)
    {
        var s = new Spot(g, turned);
        var (c, top, trim) = TillCoat(level);
        s.Box(0.62f, 0.3f, 0.36f, 1.1f, 0, 0.02f, Slate.Mix(c, 0.5f), 0.1f, rim: 0);
        if (cashier != null)
        {
            var stand = s.P(0.78f, 0.84f, 0.02f);
            g.Card(stand.X, stand.Y, () => Figures.Draw(g, cashier, pose), mirror: turned);
        }
        var foot = Post(s);
        g.Line(level == 1 ? WoodDark : level == 5 ? trim : Steel, 0.035f, foot.X, foot.Y, foot.X, foot.Y - 0.72f);
        s.Box(0.1f, 0.06f, 0.42f, 1.88f, 0, 0.46f, c, level == 1 ? 0.03f : 0.09f);
        s.Front(0.1f, 0.06f, 1.88f, 0.46f, () => Panel(g, s, level, c, trim));
        s.Box(0.07f, 0.03f, 0.48f, 1.94f, 0.46f, 0.52f, top, level == 1 ? 0.03f : 0.08f);
        if (level >= 3) s.Front(0.07f, 0.03f, 1.94f, 0.52f, () => g.Bar(0.05f, 0.015f, 1.84f, 0.03f, 0.015f, trim));
        Belt(s, level, belt);
        Register(g, s, level, trim);
        // Paper bag at the near end.
        s.Box(0.2f, 0.12f, 0.2f, 0.2f, 0.52f, 0.74f, WoodLight, 0.01f, Wood.Tone(-0.4f));
        s.Item("carrot", 0.32f, 0.24f, 0.68f, 0.7f); s.Item("baguette", 0.26f, 0.2f, 0.68f, 0.74f);
        s.Box(0.2f, 0.12f, 0.02f, 0.2f, 0.52f, 0.74f, WoodLight, 0.005f); s.Box(0.2f, 0.12f, 0.2f, 0.02f, 0.52f, 0.74f, WoodLight, 0.005f);
        if (upgrade > 1) Sweets(s, trim);
        var ring = level switch { 1 => WoodDark, 4 => Hex("62AEE8"), _ => Sun };
        Stars(g, foot.X, foot.Y - 0.8f, upgrade - 1);
        g.Ball(foot.X, foot.Y - 0.8f, 0.135f, ring);
        g.Dot(foot.X, foot.Y - 0.8f, 0.098f, level == 1 ? Cream : White);
        Lettering.Draw(g, number.ToString(), foot.X, foot.Y - 0.738f, 0.18f, Ink, Lettering.Align.Center);
    }

    // In an arc over the number, so that the lamp above it stays free.
    static void Stars(Pen g, float x, float y, int count)
    {
        const float away = 0.23f, apart = 0.72f;
        for (int i = 0; i < count; i++)
        {
            float turn = (i - (count - 1) / 2f) * apart;
            g.Card(x + away * MathF.Sin(turn), y - away * MathF.Cos(turn), () => Icons.Draw(g, "star"), count > 1 ? 0.19f : 0.26f);
        }
    }

    static SKPoint Post(Spot s) => s.P(0.3f, 1.8f, 0.5f);

    /// <summary>What tells from afar whether a till is open: a lamp on top of its post, and a rim around the number in the same colour.</summary>
    public static void TillLamp(Pen g, bool open, bool turned, int upgrade)
    {
        var foot = Post(new Spot(g, turned));
        var c = open ? Hex("3FC56B") : Hex("E8544F");
        float x = foot.X, y = foot.Y - 0.8f, top = y - (upgrade > 1 ? 0.43f : 0.24f);
        using var rim = new SKPaint { Color = c, IsStroke = true, StrokeWidth = 0.055f, IsAntialias = true };
        g.Canvas.DrawCircle(x, y, 0.125f, rim);
        g.Bar(x - 0.07f, top + 0.06f, 0.14f, 0.05f, 0.02f, Slate);
        g.Ball(x, top, 0.095f, c);
        if (open) g.Dot(x, top - 0.01f, 0.05f, Hex("D9FFE0"));
    }

    static void Panel(Pen g, Spot s, int level, SKColor c, SKColor trim)
    {
        float t = s.FrontTone;
        switch (level)
        {
            case 1: // planks
                for (int i = 1; i < 6; i++) g.Line(c.Tone(t - 0.25f).A(0.7f), 0.02f, i * 0.31f, 0.05f, i * 0.31f, 0.44f);
                break;
            case 4:
                g.Bar(0.06f, 0.16f, 1.76f, 0.22f, 0.06f, trim.Tone(t)); g.Bar(0.06f, 0.1f, 1.76f, 0.035f, 0.017f, Hex("DDF6FF"));
                break;
            case 5:
                for (int i = 0; i < 3; i++)
                {
                    g.Bar(0.08f + i * 0.6f, 0.1f, 0.52f, 0.28f, 0.07f, trim.Tone(t));
                    g.Bar(0.11f + i * 0.6f, 0.13f, 0.46f, 0.22f, 0.05f, c.Tone(t + 0.14f));
                }
                break;
            default:
                g.Bar(0.1f, 0.12f, 1.68f, 0.06f, 0.03f, (level == 3 ? trim : White).A(0.85f));
                g.Bar(0.1f, 0.22f, 1.68f, 0.03f, 0.015f, White.A(0.4f));
                break;
        }
    }

    static void Belt(Spot s, int level, string[]? goods)
    {
        // The corner shop has a cloth instead of a belt.
        var c = level == 1 ? Hex("F6E3C5") : Slate.Tone(-0.1f);
        s.Face(c, (0.14f, 0.95f, 0.523f), (0.14f, 1.88f, 0.523f), (0.48f, 1.88f, 0.523f), (0.48f, 0.95f, 0.523f));
        for (int i = 0; i < 7; i++)
            s.Face(level == 1 ? Coral.A(0.6f) : Slate.Tone(0.16f), (0.14f, 1.0f + i * 0.13f, 0.524f), (0.14f, 1.02f + i * 0.13f, 0.524f),
                (0.48f, 1.02f + i * 0.13f, 0.524f), (0.48f, 1.0f + i * 0.13f, 0.524f));
        if (goods != null) for (int i = 0; i < goods.Length; i++) s.Item(goods[i], 0.3f, 1.75f - i * 0.25f, 0.525f, 0.78f);
    }

    static void Register(Pen g, Spot s, int level, SKColor trim)
    {
        if (level == 1)
        {
            // An old register with round keys and a crank.
            s.Box(0.26f, 0.46f, 0.26f, 0.34f, 0.52f, 0.66f, Hex("D9584F"), 0.04f);
            s.Box(0.36f, 0.48f, 0.14f, 0.3f, 0.66f, 0.86f, Hex("D9584F"), 0.06f);
            s.Front(0.36f, 0.48f, 0.3f, 0.86f, () => { g.Bar(0.05f, 0.04f, 0.2f, 0.09f, 0.02f, Cream);
                g.Bar(0.08f, 0.07f, 0.14f, 0.03f, 0.01f, Ink); });
            s.Front(0.26f, 0.46f, 0.34f, 0.66f, () => { for (int i = 0; i < 3; i++) g.Dot(0.08f + i * 0.09f, 0.07f, 0.03f, i == 1 ? Sun
                : Cream); });
            return;
        }
        float wide = level >= 4 ? 0.4f : 0.3f, high = level >= 4 ? 0.9f : 0.82f, b = 0.46f;
        s.Box(0.3f, 0.5f, 0.18f, 0.26f, 0.52f, 0.6f, level == 5 ? trim : Slate, 0.03f);
        s.Box(0.36f, b, 0.05f, wide, 0.6f, high, level >= 4 ? White : Ink.Mix(Slate, 0.4f), 0.02f);
        s.Front(0.36f, b, wide, high, () =>
        {
            float h = high - 0.65f;
            g.Bar(0.025f, 0.025f, wide - 0.05f, h, 0.02f, level == 4 ? Hex("7CC8F5") : level == 5 ? Hex("D9C8FA") : Hex("9FF0E0"));
            g.Line(Teal, 0.02f, 0.06f, 0.07f, wide - 0.1f, 0.07f); g.Line(Teal, 0.02f, 0.06f, 0.12f, 0.15f, 0.12f);
        });
    }

    // A small rack with sweets at the front of the queue.
    static void Sweets(Spot s, SKColor trim)
    {
        s.Box(-0.06f, 1.3f, 0.16f, 0.5f, 0, 0.2f, trim, 0.03f, Cocoa);
        foreach (var (b, n) in new[] { (1.7f, "lollipop"), (1.55f, "chocolate"), (1.4f, "gums") }) s.Item(n, 0.02f, b, 0.14f, 0.78f);
        s.Box(-0.07f, 1.29f, 0.03f, 0.52f, 0.08f, 0.22f, trim, 0.01f);
    }

    /// <summary>The basket of the corner shop, carried in the hand; for use inside a figure's drawing.</summary>
    public static void Basket(Pen g, string[] goods, SKColor? color = null)
    {
        var c = color ?? WoodLight;
        g.Stroke("M-11 -11 C-10 -27 10 -27 11 -11", c.Tone(-0.25f), 3);
        for (int i = 0; i < goods.Length; i++) g.At(-6 + i * 6, -7, () => Products.Draw(g, goods[i]), 0.72f);
        g.Body("M-14 -12 L14 -12 C13 -4 12 0 9 0 L-9 0 C-12 0 -13 -4 -14 -12Z", c);
        g.Stroke("M-12 -7.6 L12 -7.6 M-11 -3.8 L11 -3.8", c.Tone(-0.3f).A(0.7f), 1.4f);
        g.Bar(-15, -13.6f, 30, 3.6f, 1.8f, c.Tone(0.2f));
    }

    /// <summary>The flat cart of the staff with boxes for the shelves, around (0, 0).</summary>
    public static void Lifter(Pen g, bool along, int ahead, int boxes = 3)
    {
        var s = new Spot(g, !along); // a runs along the way
        void Handle()
        {
            float a = -ahead * 0.34f;
            foreach (float b in new[] { 0.16f, -0.16f }) { var p = s.P(a, b, 0.12f); g.Line(Slate, 0.035f, p.X, p.Y, p.X, p.Y - 0.42f); }
            SKPoint u = s.P(a, 0.18f, 0.64f), v = s.P(a, -0.18f, 0.64f);
            g.Line(Sun, 0.055f, u.X, u.Y, v.X, v.Y);
        }
        foreach (var (a, b) in new[] { (0.26f, 0.16f), (-0.26f, 0.16f), (0.26f, -0.16f), (-0.26f, -0.16f) }) { var p = s.P(a, b, 0.05f);
            g.Dot(p.X, p.Y, 0.05f, Ink); }
        if (ahead < 0) Handle();
        s.Box(-0.36f, -0.22f, 0.72f, 0.44f, 0.09f, 0.14f, Slate.Tone(0.2f), 0.04f);
        SKColor[] colors = [Hex("F1CB92"), Hex("8FD3A6"), Hex("E8B77C"), Hex("8CC4EA")];
        if (boxes > 1) s.Box(0.02f, -0.18f, 0.28f, 0.36f, 0.14f, 0.42f, colors[1], 0.02f);
        if (boxes > 0) s.Box(-0.3f, -0.18f, 0.3f, 0.36f, 0.14f, 0.38f, colors[0], 0.02f);
        if (boxes > 2) s.Box(-0.18f, -0.14f, 0.32f, 0.28f, 0.42f, 0.64f, colors[2], 0.02f);
        if (ahead > 0) Handle();
    }

    /// <summary>So many carts fill a station, and so many are seen when more than half of them are lent.</summary>
    public const int MOST_CARTS = 7, FEW_CARTS = 3;

    /// <summary>
    /// The cart station on 1 x 3 cells with a number of carts pushed together. The market level sets its roof, the second
    /// level of the station adds flags and golden rails.
    /// </summary>
    public static void CartStation(Pen g, int carts, bool turned = false, int market = 2, int level = 1)
    {
        var s = new Spot(g, turned);
        var (main, trim, _) = Structures.Coat(market);
        var rail = level > 1 ? Hex("EDBE55") : market == 2 ? Teal : trim;
        s.Box(0.05f, 0.05f, 0.9f, 2.9f, 0, 0.05f, Hex("8CA0C8").Mix(main, 0.2f), 0.12f, Hex("B9C8E4").Mix(main, 0.25f));
        void Rail(float a)
        {
            foreach (float b in new[] { 2.8f, 1.5f, 0.2f }) { var p = s.P(a, b, 0.05f); g.Line(White, 0.05f, p.X, p.Y, p.X, p.Y - 0.3f); }
            var u = s.P(a, 2.84f, 0.42f);
            var v = s.P(a, 0.16f, 0.42f);
            g.Line(rail, 0.07f, u.X, u.Y, v.X, v.Y); g.Line(rail.Tone(0.5f).A(0.8f), 0.018f, u.X, u.Y - 0.018f, v.X, v.Y - 0.018f);
        }
        Rail(0.88f);
        // The sign stands at the end that lies farther left, behind the carts.
        var post = turned ? s.P(0.94f, 0.2f, 0.05f) : s.P(0.5f, 2.86f, 0.05f);
        // Along x it stands before the market floor, so it stays low there.
        float tall = turned ? 0.62f : 1.25f;
        g.Line(Steel, 0.06f, post.X, post.Y, post.X, post.Y - tall);
        if (level > 1) g.Block(post.X - 0.31f, post.Y - tall - 0.41f, 0.62f, 0.58f, 0.16f, Sun);
        g.Block(post.X - 0.27f, post.Y - tall - 0.37f, 0.54f, 0.5f, 0.13f, market == 2 ? Teal : trim);
        g.Dot(post.X, post.Y - tall - 0.12f, 0.205f, Cream);
        g.Card(post.X - 0.01f, post.Y - tall - 0.12f, () => Icons.Draw(g, "cart"), 0.31f);
        Stack(g, new(market, level), turned, 0, carts);
        Rail(0.12f);
        if (market >= 3) Roof(s, market, main, rail);
        if (level > 1) foreach (float b in new[] { 2.1f, 0.9f }) Pennant(g, s.P(0.12f, b, 0.42f), b > 1 ? Rose : main);
    }

    /// <summary>Carts pushed together along three cells, from one to before another; the first is the farthest.</summary>
    public static void Stack(Pen g, CartMake make, bool turned, int from, int to)
    {
        for (int i = from; i < to; i++)
        {
            var p = new Spot(g, turned).P(0.5f, 2.45f - i * 0.37f, 0.05f);
            g.At(p.X, p.Y, () => Carts.Draw(g, make, turned, -1, []));
        }
    }

    // A light roof over the far half, so that the carts stay in sight.
    static void Roof(Spot s, int market, SKColor main, SKColor rail)
    {
        foreach (float b in new[] { 2.8f, 1.5f, 0.2f }) s.Box(0.84f, b, 0.05f, 0.05f, 0.05f, 1.08f, rail, 0.01f);
        if (market == 4)
        {
            s.Face(Hex("BFE9FA").A(0.6f), (0.5f, 0.1f, 1.0f), (0.5f, 2.9f, 1.0f), (0.98f, 2.9f, 1.12f), (0.98f, 0.1f, 1.12f));
            foreach (float b in new[] { 2.2f, 1.2f }) s.Face(White.A(0.6f), (0.5f, b, 1.0f), (0.5f, b + 0.2f, 1.0f),
                (0.98f, b + 0.2f, 1.12f), (0.98f, b, 1.12f));
            s.Box(0.48f, 0.08f, 0.04f, 2.84f, 0.96f, 1.02f, main, 0.01f);
        }
        else Shelves.Awning(s, 0.56f, 0.98f, 0.98f, 1.14f, main, 0.08f, 2.92f, 12, market == 5 ? Hex("FFE7AE") : null);
    }

    static void Pennant(Pen g, SKPoint p, SKColor c)
    {
        g.Line(White, 0.03f, p.X, p.Y, p.X, p.Y - 0.5f);
        g.Fill(FormattableString.Invariant($"M{p.X} {p.Y - 0.5f} L{p.X + 0.24f} {p.Y - 0.41f} L{p.X} {p.Y - 0.31f}Z"), c);
    }

    // ---- Decoration ----

    public static void Plant(Pen g, int kind)
    {
        switch (kind % 4)
        {
            case 0: // broad leaves
                Iso.Cone(g, 0, 0, 0.15f, 0.2f, 0, 0.26f, Cream, Cocoa);
                g.Card(0, -0.2f, () =>
                {
                    foreach (var (t, s, c) in new[] { (-75f, 0.9f, Moss), (75f, 0.9f, Moss), (-48f, 1.1f, Leaf), (46f, 1.1f, Moss),
                        (-20f, 1.25f, Moss), (22f, 1.2f, Leaf), (0f, 1.3f, Leaf) }) g.At(0, 0, () =>
                    {
                        g.Body("M0 0 C-4 -14 -13 -22 -9 -38 C-6 -48 6 -48 9 -38 C13 -22 4 -14 0 0Z", c);
                        g.Line(c.Tone(0.4f).A(0.7f), 1.5f, 0, -8, 0, -36);
                    }, s, t);
                });
                break;
            case 1: // round tree in a pot
                Iso.Cone(g, 0, 0, 0.15f, 0.2f, 0, 0.26f, Coral, Cocoa);
                g.Line(WoodDark, 0.06f, 0, -0.24f, 0, -0.6f); g.Ball(0, -0.82f, 0.27f, Leaf);
                foreach (var (x, y) in new[] { (-0.12f, -0.9f), (0.1f, -0.76f), (0.04f, -1.0f), (-0.06f, -0.7f), (0.17f, -0.92f) })
                    g.Ball(x, y, 0.04f, Orange);
                break;
            case 2: // flower box
                Iso.Box(g, -0.34f, -0.17f, 0.68f, 0.34f, 0, 0.24f, White, 0.05f, Cocoa);
                for (int i = 0; i < 9; i++)
                {
                    var p = Iso.P(0.24f - i % 5 * 0.12f, 0.08f - i / 5 * 0.14f, 0.27f);
                    g.Ball(p.X, p.Y, 0.085f, i % 2 == 0 ? Leaf : Moss);
                }
                for (int i = 0; i < 9; i++)
                {
                    var p = Iso.P(0.26f - i % 5 * 0.12f, 0.09f - i / 5 * 0.15f, 0.37f);
                    g.Ball(p.X, p.Y, 0.06f, new[] { Rose, Sun, White, Coral }[i % 4]);
                }
                break;
            default: // balloons on a weight
                Iso.Tube(g, 0, 0, 0.12f, 0, 0.1f, Grape);
                foreach (var (x, y, c) in new[] { (-0.2f, -1.12f, Sky), (0.2f, -1.08f, Rose), (0f, -1.34f, Sun) })
                {
                    g.Line(White.A(0.9f), 0.012f, 0, -0.1f, x, y + 0.16f); g.Egg(x, y, 0.155f, 0.185f, c);
                }
                break;
        }
    }
}
