using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

public enum Treasure { Small, Medium, Chest, Coin }

/// <summary>
/// Decorations, rubbish and treasures, each around the middle of its cell. Decorations are small stars: taller than the
/// goods, with a face or a joke. Rubbish lies flat and stays friendly; treasures shine.
/// </summary>
public static class Decor
{
    static void Plinth(Pen g, SKColor c, float r = 0.3f, float h = 0.14f)
    {
        Iso.Tube(g, 0, 0, r, 0, h * 0.55f, c.Tone(-0.15f)); Iso.Tube(g, 0, 0, r * 0.88f, h * 0.55f, h, c, White.Mix(c, 0.4f));
    }

    // Eyes and a smile, the same for every toy with a face.
    static void Face(Pen g, float x, float y, float w = 6, SKColor? blush = null)
    {
        foreach (float e in new[] { x - w, x + w }) { g.Dot(e, y, 2.5f, 3.6f, Ink); g.Dot(e - 0.8f, y - 1.4f, 1, White); }
        g.Fill(Svg($"M{x - 4} {y + 5} C{x - 2} {y + 6} {x + 2} {y + 6} {x + 4} {y + 5} C{x + 4} {y + 10} {x - 4} {y + 10} {x - 4} {y + 5}Z"), Hex("9A2F4C"));
        foreach (float e in new[] { x - w - 4, x + w + 4 }) g.Dot(e, y + 4.6f, 2.6f, 1.7f, (blush ?? Rose).A(0.45f));
    }

    // ---- Decorations ----

    // How each is drawn, and how high it stands.
    static (Action<Pen> Draw, float Height) Of(DecorType kind) => kind switch
    {
        DecorType.BANANA => (Banana, 1.25f),
        DecorType.GUMMIBEAR => (Gummibear, 1.25f),
        DecorType.APPETIZER => (Appetizer, 1.25f),
        DecorType.PALMTREE => (Palmtree, 1.5f),
        DecorType.KING => (King, 1.25f),
        DecorType.PIG => (Pig, 0.85f),
        DecorType.WATERDISPENSER => (WaterDispenser, 1.25f),
        DecorType.COFFEEMAKER => (CoffeeMaker, 1.25f),
        DecorType.BALLOONS => (g => Furniture.Plant(g, 3), 1.5f),
        DecorType.BUBBLE_MACHINE => (BubbleMachine, 1.25f),
    };

    public static float Height(DecorType kind) => Of(kind).Height;

    public static void Draw(Pen g, DecorType kind) => Of(kind).Draw(g);

    static void Banana(Pen g)
    {
        Plinth(g, Leaf);
        g.Card(0, -0.1f, () =>
        {
            g.Stroke("M-14 -42 C-24 -46 -28 -54 -29 -62 M17 -40 C26 -38 32 -42 36 -50", Hex("F2B92E"), 6);
            g.Ball(-29, -64, 4.6f, White); g.Ball(37, -52, 4.6f, White);
            g.Body("M-12 -1 C-21 -20 -20 -56 -2 -90 C2 -96 10 -95 10 -88 C12 -60 20 -24 12 -1 C6 4 -6 4 -12 -1Z", Hex("FFD447"));
            g.Stroke("M5 -86 C3 -58 7 -28 5 -3", Hex("F0B62E"), 2);
            g.Bar(0.4f, -100, 7, 9, 2.4f, Cocoa);
            g.Body("M-15.6 -62 L13 -62 C14 -52 10 -49 5 -49 C0 -49 -1 -52 -1.6 -56 L-3 -56 C-4 -52 -6 -49 -10 -49 C-15 -49 -16 -55 -15.6 -62Z", Ink.Mix(Grape, 0.3f), 0.6f);
            g.Line(White.A(0.7f), 1.8f, -12, -59, -9, -54); g.Line(White.A(0.7f), 1.8f, 3, -59, 6, -54);
            g.Stroke("M-8 -42 C-5 -37 3 -37 6 -42", Ink, 2.2f);
            g.Dot(-8, 0, 7, 4, Rose); g.Dot(8, 0, 7, 4, Rose);
        }, 1.06f);
    }

    static void Gummibear(Pen g)
    {
        Plinth(g, Sky, 0.34f);
        void Bear(float x, float y, float s, SKColor c) => g.Card(x, y, () =>
        {
            g.Ball(-13, -72, 8, c); g.Ball(13, -72, 8, c); g.Ball(-10, -6, 10, c.Tone(-0.05f)); g.Ball(10, -6, 10, c.Tone(-0.05f));
            g.Egg(0, -27, 19, 25, c, 0, 0); g.Ball(0, -58, 19, c); g.Ball(-17, -34, 7, c); g.Ball(17, -34, 7, c.Tone(-0.05f));
            g.Dot(0, -25, 10, 12, White.A(0.28f));
            g.Dot(-8, -67, 4.4f, 2.6f, White.A(0.8f), -28);
            g.Dot(-9, -38, 2.4f, 6, White.A(0.5f), 14);
            Face(g, -2, -58, 6.4f, White);
        }, s);
        Bear(0.24f, -0.06f, 0.6f, Hex("7ED957")); Bear(-0.02f, -0.08f, 1.12f, Hex("FF5F7E")); Bear(-0.27f, -0.02f, 0.52f, Hex("FFC23D"));
    }

    static void Appetizer(Pen g)
    {
        Iso.Tube(g, 0, 0, 0.24f, 0, 0.06f, WoodDark); Iso.Tube(g, 0, 0, 0.06f, 0.06f, 0.46f, Wood);
        // A striped cloth hangs from the table.
        Iso.Cone(g, 0, 0, 0.42f, 0.4f, 0.34f, 0.5f, Coral, White);
        for (int i = 0; i < 9; i++)
        {
            float a = MathF.PI * (i + 0.5f) / 9, x = MathF.Cos(a) * 0.41f, y = MathF.Sin(a) * 0.235f;
            g.Dot(x, -0.28f + y, 0.07f, 0.06f, (i % 2 == 0 ? White : Coral).Tone(x > 0.1f ? -0.16f : 0));
        }
        g.Dot(0, -0.41f, 0.37f, 0.21f, Hex("FFF8EC"));
        foreach (var (x, y, n, s) in new[] { (-0.24f, -0.46f, "cheese", 0.9f), (0.24f, -0.46f, "grapes", 0.95f),
            (-0.1f, -0.34f, "tomato", 0.75f), (0.13f, -0.32f, "ham", 0.8f) })
            g.Card(x, y, () => Products.Draw(g, n), s);
        g.Line(Hex("F2C766"), 0.035f, 0, -0.44f, 0, -0.92f); Iso.Tube(g, 0, 0, 0.2f, 0.86f, 0.89f, Hex("FFF1D0"));
        foreach (var (x, n) in new[] { (-0.1f, "croissant"), (0.1f, "muffin") }) g.Card(x, -0.71f, () => Products.Draw(g, n), 0.72f);
        g.Line(Hex("F2C766"), 0.035f, 0, -0.72f, 0, -1.04f);
        g.Block(-0.17f, -1.26f, 0.34f, 0.24f, 0.07f, Coral);
        g.At(0, -1.14f, () => g.Fill("M0 8 C-12 -1 -7 -10 0 -4 C7 -10 12 -1 0 8Z", White), 0.01f);
    }

    static void Palmtree(Pen g)
    {
        Iso.Cone(g, 0, 0, 0.2f, 0.27f, 0, 0.28f, Hex("F2A35C"), Hex("F6DFA8"));
        g.Bar(-0.22f, -0.17f, 0.44f, 0.05f, 0.02f, White.A(0.7f));
        g.Card(0, -0.22f, () =>
        {
            g.Body("M-7 2 C-4 -24 -8 -50 -2 -78 L8 -78 C4 -50 10 -24 8 2Z", Hex("C98C58"));
            for (int i = 0; i < 6; i++) g.Stroke(Svg($"M{-6 + i * 0.5f} {-8 - i * 12} C-2 {-5 - i * 12} 3 {-5 - i * 12} {7 - i * 0.3f} {-8 - i * 12}"), Hex("A86E40"), 2);
            foreach (var (turn, size, c) in new[] { (-118f, 1f, Moss), (118f, 1f, Moss), (-78f, 1.12f, Hex("5DBB5E")), (80f, 1.1f, Moss),
                (-36f, 1.05f, Leaf), (40f, 1.05f, Hex("5DBB5E")), (4f, 0.86f, Leaf) })
                g.At(3, -78, () =>
                {
                    g.Body("M0 2 C-9 -10 -10 -30 0 -48 C8 -32 9 -12 0 2Z", c);
                    g.Stroke("M0 -2 L0 -40 M0 -14 L-5 -20 M0 -14 L5 -20 M0 -26 L-4 -32 M0 -26 L4 -32", c.Tone(-0.3f).A(0.6f), 1.6f);
                }, size, turn);
            foreach (var (x, y) in new[] { (-5f, -72f), (9f, -72f), (2f, -68f) }) g.Ball(x, y, 6, Cocoa);
        });
    }

    static void King(Pen g)
    {
        Plinth(g, Hex("E9B949"), 0.36f, 0.18f);
        g.Card(0, -0.14f, () =>
        {
            g.Body("M-16 -58 C-32 -40 -36 -14 -34 0 C-16 7 16 7 34 0 C36 -14 32 -40 16 -58Z", Hex("D9466E"));
            g.Body("M-13 -52 C-21 -40 -22 -16 -19 0 C-8 4 8 4 19 0 C22 -16 21 -40 13 -52Z", Hex("8C6FD8"), 0.9f);
            g.Stroke("M-34 0 C-16 7 16 7 34 0", White, 7);
            foreach (float x in new[] { -26f, -14f, 14f, 26f }) g.Dot(x, 3.6f - MathF.Abs(x) * 0.06f, 1.6f, 2.4f, Ink);
            g.Bar(-19, -24, 38, 7, 2, Sun); g.Dot(0, -20.6f, 4.6f, Hex("FFF0B0"));
            g.Ball(0, -66, 23, Hex("FFD3AE")); Face(g, -2, -66, 8);
            g.Body("M-22 -62 C-22 -40 -8 -34 0 -34 C8 -34 22 -40 22 -62 C16 -52 8 -56 0 -54 C-8 -56 -16 -52 -22 -62Z M-7 -50 C-4 -45 2 -45 5 -50 C2 -52 -4 -52 -7 -50Z", White);
            g.Body("M-22 -78 L-25 -102 L-12 -91 L0 -108 L12 -91 L25 -102 L22 -78 C12 -73 -12 -73 -22 -78Z", Sun);
            foreach (var (x, y, c) in new[] { (-25f, -103f, Rose), (0f, -109f, Sky), (25f, -103f, Rose) }) g.Ball(x, y, 3.8f, c);
            g.Dot(0, -84, 4, Rose); g.Dot(-11, -83, 2.6f, Mint); g.Dot(11, -83, 2.6f, Mint);
            g.Line(Sun, 4, 31, -44, 31, -4);
            g.Ball(31, -48, 6, Mint);
            g.Ball(28, -28, 5.6f, Hex("FFD3AE"));
            g.Ball(-27, -28, 5.6f, Hex("FFD3AE"));
        }, 0.98f);
    }

    static void Pig(Pen g)
    {
        Plinth(g, Mint, 0.36f, 0.12f);
        g.Card(0, -0.08f, () =>
        {
            var c = Hex("FF9DB8");
            foreach (float x in new[] { -18f, -4f, 12f, 24f }) g.Block(x - 5, -13, 11, 15, 4, c.Tone(-0.16f));
            g.Stroke("M33 -36 C42 -40 42 -30 37 -30", c.Tone(-0.1f), 3.6f);
            g.Egg(4, -34, 33, 26, c);
            g.Body("M-26 -52 C-32 -66 -24 -70 -12 -60Z", c.Tone(-0.05f));
            g.Body("M2 -60 C4 -72 14 -72 14 -58Z", c.Tone(-0.12f));
            g.Ball(-14, -40, 21, c.Tone(0.06f));
            g.Egg(-20, -35, 10, 8, c.Tone(-0.14f), 0, 0);
            g.Dot(-23, -35, 2, 3, Berry);
            g.Dot(-17, -35, 2, 3, Berry);
            foreach (float x in new[] { -25f, -8f }) { g.Dot(x, -46, 2.5f, 3.6f, Ink); g.Dot(x - 0.8f, -47.4f, 1, White); }
            g.Bar(2, -59, 16, 3.4f, 1.6f, Berry);
            g.Ball(10, -71, 11, Sun); g.Dot(10, -71, 7, Hex("FFE48A")); g.Line(Hex("F0A52C"), 2.6f, 10, -75, 10, -67);
            foreach (var (x, y) in new[] { (18f, -40f), (24f, -28f), (10f, -22f) }) g.Ball(x, y, 4, White);
        });
    }

    static void WaterDispenser(Pen g)
    {
        Iso.Box(g, -0.22f, -0.22f, 0.44f, 0.44f, 0, 0.66f, Hex("F3F7FF"), 0.06f);
        Iso.OnLeft(g, -0.22f, 0.22f, 0.66f, () =>
        {
            g.Bar(0.06f, 0.07f, 0.32f, 0.2f, 0.04f, Hex("7FA8DE"));
            g.Bar(0.12f, 0.06f, 0.06f, 0.09f, 0.02f, Rose);
            g.Bar(0.26f, 0.06f, 0.06f, 0.09f, 0.02f, Sky);
            g.Bar(0.08f, 0.36f, 0.28f, 0.22f, 0.04f, Hex("DCE8FA"));
            g.Body("M0.22 0.39 C0.29 0.47 0.27 0.53 0.22 0.53 C0.17 0.53 0.15 0.47 0.22 0.39Z", Blue, 0.5f);
        });
        Iso.Tube(g, 0, 0, 0.15f, 0.66f, 0.72f, White);
        g.Card(0, -0.56f, () =>
        {
            g.Body("M-9 0 C-9 -6 -21 -6 -21 -14 L-21 -46 C-21 -55 21 -55 21 -46 L21 -14 C21 -6 9 -6 9 0Z", Hex("8FDDF7"));
            g.Fill("M-20 -38 C-8 -34 8 -42 20 -38 L20 -14 C20 -7 9 -7 8 -1 L-8 -1 C-9 -7 -20 -7 -20 -14Z", Hex("56B9EC").A(0.75f));
            foreach (var (x, y, r) in new[] { (-8f, -20f, 2.6f), (3f, -28f, 2f), (8f, -14f, 2.6f), (-2f, -12f, 1.6f) }) g.Dot(x, y, r,
                White.A(0.8f));
            g.Dot(-14, -30, 2, 10, White.A(0.7f)); g.Stroke("M-20 -46 C-10 -42 10 -42 20 -46", White.A(0.7f), 2);
        });
        // A tower of cups at the side.
        var p = Iso.P(0.06f, -0.27f, 0.36f);
        for (int i = 0; i < 4; i++) g.Card(p.X + 0.03f, p.Y - i * 0.05f, () => g.Body("M-5 0 L-7 -11 L7 -11 L5 0Z", White, 0.8f));
    }

    static void CoffeeMaker(Pen g)
    {
        Iso.Box(g, -0.32f, -0.32f, 0.64f, 0.64f, 0, 0.42f, Hex("A8674A"), 0.05f, Hex("FFF1DA"));
        Iso.OnLeft(g, -0.32f, 0.32f, 0.42f, () =>
        {
            g.Bar(0.06f, 0.09f, 0.24f, 0.26f, 0.03f, Hex("C98560"));
            g.Bar(0.34f, 0.09f, 0.24f, 0.26f, 0.03f, Hex("C98560"));
            g.Dot(0.26f, 0.22f, 0.02f, Sun);
            g.Dot(0.38f, 0.22f, 0.02f, Sun);
        });
        Iso.Box(g, -0.06f, -0.26f, 0.32f, 0.52f, 0.42f, 1.02f, Hex("EF6F5E"), 0.07f);
        Iso.OnLeft(g, -0.06f, 0.26f, 1.02f, () =>
        {
            g.Bar(0.06f, 0.06f, 0.4f, 0.13f, 0.04f, Ink.Mix(Slate, 0.3f));
            g.Dot(0.14f, 0.125f, 0.034f, Leaf);
            g.Dot(0.26f, 0.125f, 0.034f, Sun);
            g.Dot(0.38f, 0.125f, 0.034f, Sky);
            g.Bar(0.06f, 0.25f, 0.4f, 0.35f, 0.04f, Hex("7A3D4E"));
        });
        Iso.Box(g, -0.24f, -0.22f, 0.2f, 0.44f, 0.42f, 0.47f, Steel, 0.03f);
        Iso.Box(g, -0.2f, -0.06f, 0.16f, 0.12f, 0.76f, 0.82f, Steel, 0.02f);
        var c = Iso.P(-0.14f, 0, 0.47f);
        g.Card(c.X, c.Y, () =>
        {
            g.Stroke("M7 -13 C14 -14 14 -4 6 -5", White, 2.6f);
            g.Body("M-9 -15 L9 -15 C9 -4 6 0 0 0 C-6 0 -9 -4 -9 -15Z", White);
            g.Dot(0, -15, 9, 3.4f, Cream);
            g.Dot(0, -15, 7, 2.4f, Cocoa);
        });
        var h = Iso.P(0.1f, 0, 1.02f);
        g.Card(h.X, h.Y, () =>
        {
            g.Body("M-14 0 L-17 -20 C-8 -24 8 -24 17 -20 L14 0 C6 3 -6 3 -14 0Z", Hex("D7EEF8"), 0.8f);
            g.Fill("M-14.6 -4 L-16 -14 C-6 -10 6 -10 16 -14 L14.6 -4 C6 -1 -6 -1 -14.6 -4Z", Cocoa);
            g.Body("M-18 -19 C-12 -29 12 -29 18 -19 C8 -15 -8 -15 -18 -19Z", Hex("FFE0B0")); g.Ball(0, -27, 3.2f, Sun);
        });
        g.Stroke("M-0.2 -0.72 C-0.27 -0.8 -0.14 -0.86 -0.2 -0.96 M-0.1 -0.76 C-0.16 -0.83 -0.05 -0.89 -0.1 -0.97", White.A(0.85f), 0.03f);
    }

    static void BubbleMachine(Pen g)
    {
        Iso.Tube(g, 0, 0, 0.3f, 0, 0.08f, Grape.Tone(-0.2f)); Iso.Tube(g, 0, 0, 0.24f, 0.08f, 0.5f, Grape, Hex("D8C8FA"));
        g.Card(-0.02f, -0.16f, () => Face(g, 0, -12, 6));
        for (int i = 0; i < 5; i++) g.Dot(-0.19f + i * 0.095f, -0.44f + MathF.Sin(i / 4f * MathF.PI) * 0.07f, 0.026f, i % 2 == 0 ? Sun
            : Mint);
        g.Card(0, -0.42f, () =>
        {
            g.Body("M-8 2 C-8 -12 -16 -14 -18 -24 L18 -24 C16 -14 8 -12 8 2Z", Sun);
            g.Dot(0, -24, 18, 6, Sun.Tone(0.3f));
            g.Dot(0, -24, 13, 4, Hex("B986F0"));
        });
        foreach (var (x, y, r, c) in new[] { (-0.06f, -0.78f, 0.12f, Sky), (0.18f, -0.9f, 0.09f, Pink), (-0.24f, -0.98f, 0.1f, Mint),
            (0.04f, -1.1f, 0.14f, Sky), (0.27f, -1.18f, 0.07f, Sun), (-0.17f, -1.26f, 0.07f, Pink), (0.3f, -0.7f, 0.05f, Mint) })
        {
            g.Dot(x, y, r, c.Tone(0.5f).A(0.62f)); g.Dot(x + r * 0.1f, y + r * 0.12f, r * 0.72f, White.A(0.35f));
            g.Dot(x - r * 0.35f, y - r * 0.4f, r * 0.26f, r * 0.16f, White, -30); g.Dot(x + r * 0.4f, y + r * 0.42f, r * 0.13f, c);
        }
    }

    // ---- Rubbish ----

    /// <summary>Room for rubbish on its cell: everything but the boxes lies flat.</summary>
    public static float Height(RubbishTag kind) => kind == RubbishTag.BOXES ? 0.55f : kind == RubbishTag.PILE ? 0.4f : 0.2f;

    public static void Rubbish(Pen g, RubbishTag kind)
    {
        Action<Pen> draw = kind switch
        {
            RubbishTag.EGGS => Eggs,
            RubbishTag.FOOTPRINTS => Footprints,
            RubbishTag.JUICE => Juice,
            RubbishTag.PILE => Pile,
            RubbishTag.MUD => Mud,
            RubbishTag.PUG_PEE => Puddle,
            RubbishTag.PUG_PRINTS => Pawprints,
            RubbishTag.PUG_BONES => Bones,
            RubbishTag.PUG_POO => Swirl,
            RubbishTag.BOXES => g => g.At(0, 0, () => Cartons(g), 74),
        };
        g.Card(0, 0, () => draw(g), 1.1f);
    }

    static void Eggs(Pen g)
    {
        g.Body("M-20 2 C-24 -5 -12 -10 -4 -8 C4 -13 20 -8 20 0 C22 7 8 9 2 7 C-6 11 -18 8 -20 2Z", Hex("FFFDF4"), 0.7f);
        g.Egg(0, -2, 7.4f, 5, Hex("FFC02E")); Shell(g, -19, -7, -24); Shell(g, 19, 4, 30);
    }

    static void Footprints(Pen g)
    {
        for (int i = 0; i < 4; i++) Sole(g, -21 + i * 14, i % 2 == 0 ? 5 - i * 3 : -4 - i * 3, Hex("B98D6B"));
    }

    static void Juice(Pen g)
    {
        g.Body("M-22 2 C-26 -6 -10 -11 0 -8 C10 -13 24 -7 22 1 C24 8 8 11 0 8 C-8 12 -20 9 -22 2Z", Hex("FFA63E"), 0.5f);
        g.Dot(-8, -2, 6, 2, White.A(0.7f)); g.Dot(24, 8, 4, 2.2f, Hex("FFA63E"));
        g.At(9, 2, () => Products.Draw(g, "juice"), 1.05f, 64);
    }

    static void Pile(Pen g)
    {
        g.Dot(2, 2, 26, 9, Ink.A(0.15f));
        g.At(-13, 2, () => Products.Draw(g, "newspaper"), 0.9f, -62); g.At(12, 3, () => Products.Draw(g, "can"), 0.95f, 74);
        g.At(-2, -3, () => Products.Draw(g, "crisps"), 0.95f, -14); g.At(9, -2, () => Products.Draw(g, "water"), 0.8f, 26);
        g.Body("M-19 5 C-16 -4 -8 -2 -7 5Z M4 7 C5 -1 13 -1 14 7Z", White, 0.8f);
    }

    static void Mud(Pen g)
    {
        g.Body("M-24 1 C-26 -7 -12 -10 -4 -8 C6 -13 22 -8 23 0 C26 6 10 10 2 8 C-8 11 -22 8 -24 1Z", Hex("A9794F"), 0.8f);
        g.Dot(-7, -1, 9, 3, Hex("8C5F3E").A(0.6f));
        g.Dot(9, 2, 6, 2, Hex("8C5F3E").A(0.6f));
        g.Dot(-11, -4, 4, 1.3f, White.A(0.4f));
        g.Dot(27, 7, 3, 1.8f, Hex("A9794F")); g.Dot(-27, 8, 2.4f, 1.4f, Hex("A9794F"));
    }

    static void Puddle(Pen g)
    {
        g.Body("M-20 1 C-22 -6 -9 -9 0 -7 C9 -10 21 -5 20 2 C18 8 6 9 0 7 C-8 9 -19 7 -20 1Z", Hex("FFE776"), 0.4f);
        g.Dot(-7, -2, 6, 1.8f, White.A(0.8f)); g.Dot(22, 8, 3, 1.8f, Hex("FFE776"));
    }

    static void Pawprints(Pen g)
    {
        for (int i = 0; i < 4; i++) Paw(g, -21 + i * 14, (i % 2 == 0 ? 6 : -2) - i * 3, Hex("A98468"));
    }

    static void Bones(Pen g)
    {
        g.Dot(2, 3, 22, 6, Ink.A(0.14f)); Bone(g, 0, -3, -16, 1); Bone(g, 5, 2, 24, 0.72f);
    }

    static void Swirl(Pen g)
    {
        // A harmless swirl with a face.
        g.Dot(2, 2, 15, 5, Ink.A(0.16f));
        g.Egg(0, -3, 14, 6.4f, Hex("B07A50"), 0, 0);
        g.Egg(0, -9.6f, 10.4f, 5.6f, Hex("BC8659"), 0, 0);
        g.Egg(0, -15.4f, 6.6f, 4.6f, Hex("C7925F"), 0, 0);
        g.Body("M-4 -18 C-2 -24 4 -24 2 -27 C8 -24 6 -18 4 -17Z", Hex("C7925F"), 0.6f);
        g.Dot(-4, -8, 1.6f, 2.2f, Ink); g.Dot(4, -8, 1.6f, 2.2f, Ink); g.Stroke("M-3 -4 C-1 -2.4 1 -2.4 3 -4", Ink, 1.2f);
    }

    static void Shell(Pen g, float x, float y, float turn) => g.At(x, y, () =>
        g.Body("M-7 0 L-7 -5 L-4 -2.6 L-2 -6 L1 -2.6 L4 -6 L7 -3 L7 0 C6 6 -6 6 -7 0Z", Hex("FFE3C4")), turn: turn);

    static void Sole(Pen g, float x, float y, SKColor c)
    {
        g.Dot(x - 2, y, 5, 2.9f, c.A(0.85f), -24); g.Dot(x + 4.6f, y - 2.6f, 2.6f, 1.9f, c.A(0.85f), -24);
    }

    static void Paw(Pen g, float x, float y, SKColor c)
    {
        g.Dot(x, y, 4, 2.8f, c);
        foreach (var (dx, dy) in new[] { (-3.6f, -3.2f), (0.2f, -4.8f), (4f, -3.4f) }) g.Dot(x + dx, y + dy, 1.7f, 1.4f, c);
    }

    static void Bone(Pen g, float x, float y, float turn, float size) => g.At(x, y, () =>
    {
        foreach (float e in new[] { -13f, 13f }) { g.Ball(e, -3.4f, 4.4f, Hex("FFF6E2")); g.Ball(e, 3.4f, 4.4f, Hex("FFF6E2")); }
        g.Block(-13, -3.6f, 26, 7.2f, 3, Hex("FFF6E2"));
    }, size, turn);

    static void Cartons(Pen g)
    {
        Iso.Box(g, 0, 0, 0.34f, 0.34f, 0, 0.28f, Hex("E8B77C"), 0.02f);
        Iso.Box(g, -0.34f, 0.06f, 0.3f, 0.3f, 0, 0.24f, Hex("F1CB92"), 0.02f);
        Iso.Box(g, -0.1f, -0.34f, 0.3f, 0.3f, 0, 0.2f, Hex("DDA568"), 0.02f);
        Iso.Box(g, -0.02f, 0.08f, 0.28f, 0.26f, 0.28f, 0.48f, Hex("F1CB92"), 0.02f);
        foreach (var (x, y, w, d, z) in new[] { (0f, 0f, 0.34f, 0.34f, 0.28f), (-0.1f, -0.34f, 0.3f, 0.3f, 0.2f) })
            Iso.OnTop(g, x, y, z, () => g.Bar(w / 2 - 0.03f, 0, 0.06f, d, 0, White.A(0.65f)));
    }

    // ---- Treasures ----

    public static void Draw(Pen g, Treasure kind)
    {
        Action<Pen> draw = kind switch
        {
            Treasure.Small => g => Sack(g, 0.78f, Hex("E9B06B")),
            Treasure.Medium => SackAndCoins,
            Treasure.Chest => Chest,
            Treasure.Coin => g => g.Card(0, -22, () => Icons.Draw(g, "coin"), 46),
        };
        g.Card(0, 0, () =>
        {
            g.Dot(2, 0, 22, 8, Ink.A(0.14f));
            draw(g);
            foreach (var (x, y, s) in new[] { (-22f, -36f, 1f), (23f, -30f, 0.7f), (16f, -46f, 0.6f) })
                g.At(x, y, () => g.Fill("M0 -7 C0.8 -1.6 1.6 -0.8 7 0 C1.6 0.8 0.8 1.6 0 7 C-0.8 1.6 -1.6 0.8 -7 0 C-1.6 -0.8 -0.8 -1.6 0 -7Z",
                    Hex("FFFBE0")), s);
        }, 0.95f);
    }

    static void SackAndCoins(Pen g)
    {
        g.At(12, 0, () => { for (int i = 0; i < 4; i++) g.Egg(0, -2 - i * 3.4f, 9, 4.4f, Sun, 0, 0); });
        g.At(-5, 0, () => Sack(g, 1.05f, Hex("F0C07E")));
    }

    static void Chest(Pen g)
    {
        g.Body("M-24 -20 C-24 -44 24 -44 24 -20Z", Hex("B8683F")); g.Stroke("M-14 -36 L-14 -20 M14 -36 L14 -20", Sun, 4);
        for (int i = 0; i < 7; i++) g.Ball(-16 + i * 5.4f, -21 - i % 2 * 4, 5, Sun);
        g.Ball(-3, -27, 4, Rose); g.Ball(8, -26, 3.6f, Sky);
        g.Block(-25, -20, 50, 21, 4, Hex("CB7B4A"));
        g.Bar(-25, -20, 50, 4.6f, 2, Sun);
        g.Bar(-17, -20, 5, 21, 0, Sun);
        g.Bar(12, -20, 5, 21, 0, Sun);
        g.Block(-5, -19, 10, 12, 3, Hex("FFE48A")); g.Dot(0, -14, 2, Cocoa);
    }

    static void Sack(Pen g, float size, SKColor c) => g.At(0, 0, () =>
    {
        g.Body("M-8 -30 C-12 -38 -5 -36 0 -38 C5 -36 12 -38 8 -30 C18 -22 22 -8 17 -1 C8 3 -8 3 -17 -1 C-22 -8 -18 -22 -8 -30Z", c);
        g.Stroke("M-9 -29 C-4 -27 4 -27 9 -29", Rose, 3.6f);
        g.Ball(0, -13, 8.6f, Sun);
        g.Stroke("M0 -17.6 L0 -8.4 M-3 -13 L3 -13", Hex("F09A24"), 2.4f);
    }, size);
}
