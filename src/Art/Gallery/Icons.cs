using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>
/// Icons, centred on (0, 0) in a field from -50 to 50. They are lit like everything else in the game and wear the same
/// contour. Plain signs for use on coloured buttons are white with a rounded stroke of 14.
/// </summary>
public static class Icons
{
    public static IEnumerable<string> All => Art.Keys;

    public static void Draw(Pen g, string name) => Art[name](g);

    /// <summary>Draws an icon of a size in pixels with its contour.</summary>
    public static void Show(Pen g, string name, float x, float y, float size, float alpha = 0.6f)
        => g.Contour(MathF.Max(0.7f, size * 0.02f), alpha, () => g.Card(x, y, () => Draw(g, name), size), SKRect.Create(x - size * 0.62f, y - size * 0.62f, size * 1.24f, size * 1.24f));

    static void Goods(Pen g, string name, float x, float y, float scale) => g.At(x, y, () => Products.Draw(g, name), scale);

    static void Sign(Pen g, string path) { g.Stroke(path, White, 14); }

    static void Disc(Pen g, SKColor c, float r = 44) { g.Ball(0, 0, r, c.Tone(-0.22f)); g.Egg(0, -2, r * 0.82f, r * 0.8f, c, 0, 0); }

    public static void Star(Pen g, float x, float y, float r, SKColor c)
    {
        using var b = new SKPathBuilder();
        for (int i = 0; i < 10; i++)
        {
            float a = -MathF.PI / 2 + i * MathF.PI / 5, q = i % 2 == 0 ? r : r * 0.54f;
            var p = new SKPoint(x + MathF.Cos(a) * q, y + MathF.Sin(a) * q);
            if (i == 0) b.MoveTo(p); else b.LineTo(p);
        }
        b.Close();
        using var path = b.Detach();
        g.Stroke(path, c, r * 0.22f); g.Body(path, c);
    }

    static void Smile(Pen g, SKColor c, string mouth, bool open)
    {
        g.Ball(0, 0, 44, c);
        g.Dot(-15, -7, 5.4f, 8.4f, Ink); g.Dot(15, -7, 5.4f, 8.4f, Ink); g.Dot(-16.6f, -10.4f, 2, 3, White); g.Dot(13.4f, -10.4f, 2, 3, White);
        g.Dot(-28, 8, 7, 4.6f, Hex("FFB0A0").A(0.85f)); g.Dot(28, 8, 7, 4.6f, Hex("FFB0A0").A(0.85f));
        if (open) { g.Fill(mouth, Hex("8F2C48")); g.Dot(0, 24, 8, 4, Hex("FF8096")); } else g.Stroke(mouth, Ink, 6);
    }

    /// <summary>Steps of the market's mood, from 0 to the best.</summary>
    public const int MOODS = 10;

    /// <summary>Around the middle a visitor more or less must not turn crying into laughing: the face hints, and its colour says how much.</summary>
    static void Mood(Pen g, int mood)
    {
        float from = 2f * mood / MOODS;
        var c = from < 1 ? Hex("FF8A70").Mix(Sun, from) : Sun.Mix(Hex("8BD65A"), from - 1);
        Smile(g, c, from < 1 ? "M-12 20 C-6 15 6 15 12 20" : "M-14 13 C-7 21 7 21 14 13", false);
    }

    static Icons()
    {
        for (int i = 0; i <= MOODS; i++)
        {
            int mood = i;
            Art["mood_" + mood] = g => Mood(g, mood);
        }
    }

    static void Person(Pen g, float x, float y, float s, SKColor skin, SKColor hair, SKColor shirt) => g.At(x, y, () =>
    {
        g.Body("M-26 40 C-28 16 -14 10 0 10 C14 10 28 16 26 40 C14 46 -14 46 -26 40Z", shirt); g.Ball(0, -8, 24, skin);
        g.Body("M-25 -6 C-28 -28 -12 -36 2 -35 C18 -34 28 -24 25 -4 C20 -14 12 -18 2 -19 C-8 -14 -18 -14 -25 -6Z", hair);
        g.Dot(-9, -4, 3, 4.6f, Ink); g.Dot(8, -4, 3, 4.6f, Ink); g.Stroke("M-6 5 C-3 8 2 8 5 5", Ink, 2.6f);
    }, s);

    static readonly Dictionary<string, Action<Pen>> Art = new()
    {
        // Currencies and moods
        ["money"] = g =>
        {
            g.At(0, 0, () => { g.Block(-42, -20, 78, 44, 7, Hex("3FA866")); }, turn: -12);
            g.At(2, 5, () =>
            {
                g.Block(-42, -22, 84, 46, 7, Hex("69CF7F")); g.Bar(-36, -16, 72, 34, 4, Hex("A6EBA6").A(0.65f)); g.Ball(0, 1, 15, Hex("3FB068"));
                g.Stroke("M5 -6 C-2 -10 -8 -5 -8 1 C-8 7 -2 12 5 8 M-12 -1 L0 -1 M-12 4 L0 4", White, 3.6f);
            }, turn: 4);
        },
        ["coin"] = g =>
        {
            g.Ball(0, 0, 43, Hex("F5A524")); g.Egg(0, -1, 34, 34, Sun, 0, 0); g.Dot(0, 0, 27, Hex("F7B52C").A(0.6f));
            Star(g, 0, 0, 19, Hex("FFF0B0"));
        },
        ["points"] = g =>
        {
            g.Body("M0 -46 C12 -36 28 -36 40 -34 C42 -6 34 28 0 46 C-34 28 -42 -6 -40 -34 C-28 -36 -12 -36 0 -46Z", Hex("E8447A"));
            g.Body("M0 -34 C10 -27 20 -26 30 -25 C31 -4 25 20 0 34 C-25 20 -31 -4 -30 -25 C-20 -26 -10 -27 0 -34Z", Hex("FF7BA3"), 0.7f);
            g.Fill("M0 22 C-28 4 -20 -16 -9 -16 C-4 -16 -1 -13 0 -9 C1 -13 4 -16 9 -16 C20 -16 28 4 0 22Z", White);
        },
        ["happy"] = g => Smile(g, Hex("8BD65A"), "M-17 10 C-8 14 8 14 17 10 C16 32 -16 32 -17 10Z", true),
        ["neutral"] = g => Smile(g, Sun, "M-13 17 L13 17", false),
        ["sad"] = g => Smile(g, Hex("FF8A70"), "M-14 24 C-7 13 7 13 14 24", false),
        ["star"] = g => Star(g, 0, 3, 42, Sun),
        ["heart"] = g =>
        {
            g.Body("M0 40 C-62 2 -44 -38 -20 -38 C-9 -38 -3 -32 0 -24 C3 -32 9 -38 20 -38 C44 -38 62 2 0 40Z", Rose);
            g.Dot(-21, -20, 9, 6, White.A(0.6f), -34);
        },

        // Market
        ["build"] = g => g.At(0, 0, () =>
        {
            g.Block(-7, -12, 14, 58, 7, WoodLight);
            g.Body("M-34 -40 C-24 -46 10 -46 18 -42 L32 -30 C36 -26 34 -20 30 -20 L24 -22 C22 -16 18 -13 12 -13 L-30 -13 C-38 -13 -40 -34 -34 -40Z", Hex("6D7FD6"));
            g.Block(-39, -43, 16, 33, 5, Hex("8FA0EE"));
        }, 0.94f, turn: 36),
        ["cart"] = g =>
        {
            g.Stroke("M-44 -30 L-32 -30 L-20 16 L26 16", Ink.Mix(Slate, 0.4f), 7);
            g.Body("M-30 -24 L42 -24 C45 -24 46 -22 45 -19 L36 6 C35 9 33 10 30 10 L-17 10 C-20 10 -21 9 -22 6Z", Coral);
            foreach (float x in new[] { -12f, 6f, 24f }) g.Line(White.A(0.85f), 5, x, -15, x * 0.9f, 1);
            g.Ball(-12, 31, 9, Ink.Mix(Slate, 0.3f)); g.Ball(22, 31, 9, Ink.Mix(Slate, 0.3f)); g.Dot(-12, 31, 3.4f, White);
            g.Dot(22, 31, 3.4f, White);
        },
        ["shelf"] = g =>
        {
            g.Block(-40, -42, 80, 86, 8, Wood); g.Bar(-33, -35, 66, 32, 4, Cocoa.Tone(-0.1f)); g.Bar(-33, 4, 66, 32, 4, Cocoa.Tone(-0.1f));
            Goods(g, "apple", -17, -3, 1.05f); Goods(g, "milk", 15, -5, 1.05f); Goods(g, "orange", -16, 37, 1.05f); Goods(g, "loaf", 15, 36, 1.05f);
            g.Bar(-40, -4, 80, 9, 3, WoodLight); g.Bar(-40, 35, 80, 9, 3, WoodLight);
        },
        ["register"] = g =>
        {
            g.Block(-40, 8, 80, 34, 8, Teal); g.Block(-30, -12, 60, 26, 6, Mint); g.Block(-16, -42, 44, 26, 6, Ink.Mix(Slate, 0.5f));
            g.Bar(-11, -37, 34, 16, 3, Hex("A9F3E2")); g.Line(Slate, 6, 6, -16, 6, -8);
            for (int i = 0; i < 6; i++) g.Bar(-22 + i % 3 * 16, -6 + i / 3 * 9, 11, 6, 2, White);
            g.Bar(-30, 22, 60, 6, 3, Ink.A(0.3f));
        },
        ["staff"] = g =>
        {
            Person(g, 0, 4, 1, Hex("FBC9A0"), Hex("7E4A35"), Hex("2FB3AC")); g.Body("M-13 18 L13 18 L16 46 L-16 46Z", Hex("FF8A70"), 0.6f);
        },
        ["truck"] = g =>
        {
            g.Block(-46, -28, 56, 52, 7, White); g.Bar(-46, 4, 56, 9, 0, Mint); g.Body("M12 -12 L30 -12 C36 -12 45 2 45 8 L45 24 L12 24Z", Coral);
            g.Fill("M19 -5 L29 -5 C32 -5 37 2 37 6 L19 6Z", Hex("BFEBFA")); Goods(g, "carrot", -18, 2, 0.95f);
            foreach (float x in new[] { -26f, 26f }) { g.Ball(x, 27, 11, Ink); g.Dot(x, 27, 4.6f, Stone); }
        },
        ["broom"] = g => g.At(0, 0, () =>
        {
            g.Block(-4.5f, -48, 9, 56, 4.5f, Wood); g.Body("M-14 6 L14 6 C18 18 24 32 26 44 C10 49 -10 49 -26 44 C-24 32 -18 18 -14 6Z", Sun);
            g.Stroke("M-10 22 L-15 42 M0 22 L0 44 M10 22 L15 42", Hex("E0982A"), 3.4f); g.Block(-16, 2, 32, 11, 4, Coral);
        }, turn: 26),
        ["bin"] = g =>
        {
            g.Body("M-30 -22 L30 -22 L25 40 C25 44 22 46 18 46 L-18 46 C-22 46 -25 44 -25 40Z", Steel);
            g.Block(-37, -34, 74, 14, 6, Slate.Tone(0.2f)); g.Block(-12, -44, 24, 12, 5, Slate.Tone(0.2f));
            foreach (float x in new[] { -13f, 0f, 13f }) g.Line(White.A(0.75f), 5, x, -9, x * 0.86f, 33);
        },
        ["fresh"] = g =>
        {
            g.Body("M-36 36 C-46 -10 -16 -44 42 -42 C46 16 14 46 -24 30Z", Leaf);
            g.Stroke("M-38 42 C-24 14 -4 -8 22 -22 M-15 12 L-16 -8 M-4 1 L14 6", Hex("E3F8BE"), 5);
        },
        ["basket"] = g =>
        {
            g.Stroke("M-28 -6 C-28 -50 28 -50 28 -6", WoodDark, 8); Goods(g, "carrot", -14, 6, 1.2f); Goods(g, "apple", 14, 8, 1.2f);
            g.Body("M-42 -4 L42 -4 L34 36 C33 41 30 43 26 43 L-26 43 C-30 43 -33 41 -34 36Z", Wood);
            g.Stroke("M-36 12 L36 12 M-34 27 L34 27 M-16 2 L-13 40 M0 2 L0 40 M16 2 L13 40", WoodLight, 4); g.Block(-46, -11, 92, 13, 6, WoodLight);
        },
        ["refill"] = g =>
        {
            g.Block(-34, -8, 68, 50, 6, Hex("E0A868")); g.Body("M-34 -6 L-46 -22 L-10 -26 L0 -6Z", Hex("F4C88E"), 0.7f);
            g.Body("M34 -6 L46 -22 L10 -26 L0 -6Z", Hex("EDBB7C"), 0.7f); g.Bar(-8, -7, 16, 49, 0, Hex("F9DFB0"));
            g.Stroke("M0 -44 L0 -16 M-11 -27 L0 -15 L11 -27", Moss, 9);
        },

        // Progress
        ["quests"] = g =>
        {
            g.Block(-33, -38, 66, 82, 9, WoodDark); g.Bar(-26, -30, 52, 67, 4, Cream); g.Block(-16, -46, 32, 16, 6, Steel);
            foreach (float y in new[] { -14f, 5f, 24f })
            {
                g.Stroke(Svg($"M-20 {y} L-16 {y + 4} L-9 {y - 5}"), Moss, 5); g.Line(Stone.Tone(-0.2f), 5, 0, y, 18, y);
            }
        },
        ["trophy"] = g =>
        {
            g.Stroke("M-24 -30 C-50 -32 -46 2 -20 2 M24 -30 C50 -32 46 2 20 2", Hex("F2A524"), 8);
            g.Body("M-28 -42 L28 -42 C29 -10 20 10 7 15 L7 26 L-7 26 L-7 15 C-20 10 -29 -10 -28 -42Z", Sun); g.Block(-22, 26, 44, 17, 5, Cocoa);
            Star(g, 0, -17, 12, Hex("FFF3C4"));
        },
        ["gift"] = g =>
        {
            g.Block(-36, -8, 72, 52, 7, Grape); g.Block(-42, -20, 84, 20, 6, Grape.Tone(0.2f)); g.Bar(-8, -20, 16, 64, 0, Sun);
            g.Body("M0 -20 C-10 -48 -38 -44 -30 -28 C-25 -19 -8 -19 0 -20Z", Sun); g.Body("M0 -20 C10 -48 38 -44 30 -28 C25 -19 8 -19 0 -20Z", Sun);
            g.Ball(0, -22, 8, Hex("F2A524"));
        },
        ["chart"] = g =>
        {
            g.Block(-40, 4, 21, 38, 6, Sky); g.Block(-11, -16, 21, 58, 6, Mint); g.Block(18, -38, 21, 80, 6, Coral);
            g.Line(Ink.Mix(Slate, 0.4f), 6, -44, 45, 44, 45);
        },
        ["clock"] = g =>
        {
            g.Ball(0, 0, 44, Blue); g.Dot(0, 0, 34, White); g.Dot(2, 2, 34, Stone.A(0.35f)); g.Dot(0, 0, 32, White);
            g.Stroke("M0 0 L0 -20 M0 0 L14 8", Ink, 7); g.Dot(0, 0, 5, Coral);
        },
        ["boost"] = g => { g.Ball(0, 0, 44, Grape); g.Body("M8 -36 L-22 6 L-3 6 L-9 36 L23 -9 L4 -9Z", Sun); },
        ["crown"] = g =>
        {
            g.Body("M-40 -22 C-30 -14 -24 -12 -18 -10 L0 -36 L18 -10 C24 -12 30 -14 40 -22 L32 28 C14 35 -14 35 -32 28Z", Sun);
            g.Ball(0, -38, 6, Rose); g.Ball(-41, -24, 5.4f, Rose); g.Ball(41, -24, 5.4f, Rose); g.Ball(0, 14, 7, Sky); g.Ball(-18, 12, 5, Coral);
            g.Ball(18, 12, 5, Coral);
        },
        ["calendar"] = g =>
        {
            g.Block(-40, -34, 80, 78, 10, White); g.Body("M-40 -12 L-40 -26 C-40 -32 -36 -35 -30 -35 L30 -35 C36 -35 40 -32 40 -26 L40 -12Z", Coral);
            g.Bar(-24, -46, 9, 20, 4, Slate); g.Bar(15, -46, 9, 20, 4, Slate);
            for (int i = 0; i < 6; i++) g.Bar(-27 + i % 3 * 21, -3 + i / 3 * 20, 13, 12, 3, i == 4 ? Mint : Stone);
        },

        // Play
        ["puzzle"] = g =>
        {
            foreach (var (x, y, c) in new[] { (-21f, -21f, Coral), (21f, -21f, Sun), (-21f, 21f, Sky), (21f, 21f, Leaf) })
                g.Block(x - 20, y - 20, 40, 40, 9, c);
            Goods(g, "apple", -21, -9, 0.95f); Goods(g, "banana", 21, -8, 0.95f); Goods(g, "fish", -21, 29, 0.95f); Goods(g, "carrot", 21, 34, 0.95f);
        },
        ["quiz"] = g =>
        {
            g.Body("M-44 -10 C-44 -32 -26 -42 0 -42 C26 -42 44 -32 44 -10 C44 12 26 22 2 22 C-6 34 -18 40 -30 42 C-24 34 -24 26 -24 18 C-36 12 -44 2 -44 -10Z", Blue);
            g.Stroke("M-11 -20 C-10 -34 13 -33 12 -19 C11 -11 0 -11 0 -2", White, 8); g.Dot(0, 10, 5, White);
        },
        ["slots"] = g =>
        {
            g.Line(Steel, 7, 38, 10, 44, -22); g.Ball(44, -27, 9, Rose); g.Block(-44, -36, 80, 78, 12, Rose); g.Bar(-36, -18, 64, 34, 6, White);
            for (int i = 0; i < 2; i++) g.Line(Stone, 3, -15 + i * 22, -16, -15 + i * 22, 14);
            Goods(g, "apple", -25, 10, 0.78f); Goods(g, "apple", -4, 10, 0.78f); Goods(g, "apple", 18, 10, 0.78f); g.Bar(-26, 24, 44, 9, 4, Sun);
        },
        ["bake"] = g =>
        {
            g.Body("M-26 4 C-50 -4 -42 -34 -20 -30 C-14 -48 16 -48 21 -30 C42 -34 50 -4 26 4 L25 20 L-25 20Z", White);
            g.Block(-27, 16, 54, 22, 6, Stone); g.Stroke("M-10 -4 L-9 12 M10 -4 L9 12", Stone.Tone(-0.14f), 4);
        },

        // Friends and world
        ["friends"] = g =>
        {
            Person(g, 18, -4, 0.74f, Hex("8E5A40"), Hex("4C3344"), Coral); Person(g, -14, 6, 0.86f, Hex("FFDDBF"), Hex("F6C760"), Grape);
        },
        ["mail"] = g =>
        {
            g.Block(-44, -30, 88, 62, 9, Cream); g.Body("M-42 -26 C-40 -30 40 -30 42 -26 L5 7 C2 10 -2 10 -5 7Z", Hex("FFE3B8"), 0.8f);
            g.Body("M0 22 C-15 11 -11 0 -5 0 C-2 0 -0.6 1.6 0 4 C0.6 1.6 2 0 5 0 C11 0 15 11 0 22Z", Rose);
        },
        ["pin"] = g =>
        {
            g.Dot(0, 42, 18, 5, Ink.A(0.25f));
            g.Body("M0 42 C-10 22 -34 8 -34 -14 C-34 -34 -18 -46 0 -46 C18 -46 34 -34 34 -14 C34 8 10 22 0 42Z", Coral); g.Dot(0, -14, 15, White);
            g.Dot(0, -14, 7, Coral);
        },
        ["scan"] = g =>
        {
            g.Block(-40, -28, 80, 56, 7, White);
            foreach (var (x, w) in new[] { (-30f, 6f), (-20f, 3f), (-13f, 8f), (-1f, 3f), (6f, 6f), (16f, 3f), (23f, 7f) })
                g.Bar(x, -20, w, 40, 1, Ink);
            g.Stroke("M-46 0 L46 0", Rose, 6);
            g.Stroke("M-46 -26 L-46 -38 L-34 -38 M46 -26 L46 -38 L34 -38 M-46 26 L-46 38 L-34 38 M46 26 L46 38 L34 38", Mint, 7);
        },
        ["bell"] = g =>
        {
            g.Ball(0, 36, 9, Hex("E8912A"));
            g.Body("M0 -42 C26 -42 28 -18 29 2 C30 16 38 20 40 28 L-40 28 C-38 20 -30 16 -29 2 C-28 -18 -26 -42 0 -42Z", Sun);
            g.Bar(-42, 23, 84, 10, 5, Hex("F2A92E"));
        },
        ["video"] = g =>
        {
            g.Block(-44, -32, 88, 64, 13, Grape);
            g.Body("M-12 -19 C-12 -23 -8 -24 -5 -22 L21 -4 C24 -2 24 2 21 4 L-5 22 C-8 24 -12 23 -12 19Z", White, 0.3f);
        },

        // Locks and settings
        ["lock"] = g =>
        {
            g.Stroke("M-18 -4 L-18 -18 C-18 -42 18 -42 18 -18 L18 -4", Steel, 11); g.Block(-32, -8, 64, 50, 11, Sun); g.Dot(0, 12, 8, Cocoa);
            g.Bar(-4, 14, 8, 16, 3.6f, Cocoa);
        },
        ["settings"] = g =>
        {
            for (int i = 0; i < 8; i++) g.At(0, 0, () => g.Bar(-10, -46, 20, 24, 6, Slate.Tone(0.14f)), turn: i * 45);
            g.Ball(0, 0, 35, Slate.Tone(0.2f)); g.Dot(0, 0, 15, Cream); g.Dot(1, 2, 13, Stone);
        },
        ["sound"] = g =>
        {
            g.Body("M-42 -14 L-24 -14 L2 -36 C6 -38 8 -36 8 -33 L8 33 C8 36 6 38 2 36 L-24 14 L-42 14Z", Blue);
            g.Stroke("M20 -14 C27 -6 27 6 20 14 M31 -26 C45 -12 45 12 31 26", Blue, 8);
        },
        ["music"] = g =>
        {
            g.Stroke("M-16 26 L-16 -30 L30 -40 L30 16", Grape, 9); g.Egg(-26, 28, 15, 12, Grape, -14); g.Egg(20, 18, 15, 12, Grape, -14);
        },
        ["info"] = g => { Disc(g, Sky); g.Dot(0, -20, 6.6f, White); g.Stroke("M0 -4 L0 21", White, 12); },
        ["help"] = g => { Disc(g, Blue); g.Stroke("M-12 -12 C-11 -29 14 -28 13 -12 C12 -3 0 -3 0 8", White, 10); g.Dot(0, 23, 6, White); },
        ["warning"] = g =>
        {
            g.Stroke("M0 -32 L36 32 L-36 32Z", Orange, 16); g.Body("M0 -36 L40 35 L-40 35Z", Orange); g.Stroke("M0 -12 L0 10", White, 11);
            g.Dot(0, 26, 6, White);
        },
        ["yes"] = g => { Disc(g, Hex("6CCB5F")); Sign(g, "M-18 1 L-5 14 L19 -13"); },
        ["no"] = g => { Disc(g, Hex("FF6B6B")); Sign(g, "M-14 -14 L14 14 M14 -14 L-14 14"); },

        // Plain signs for buttons
        ["+"] = g => Sign(g, "M-26 0 L26 0 M0 -26 L0 26"),
        ["x"] = g => Sign(g, "M-22 -22 L22 22 M22 -22 L-22 22"),
        ["check"] = g => Sign(g, "M-28 2 L-8 22 L30 -20"),
        ["search"] = g => Sign(g, "M10 10 L30 30 M14 -8 A22 22 0 1 1 -30 -8 A22 22 0 1 1 14 -8"),
        ["left"] = g => Sign(g, "M12 -28 L-16 0 L12 28"),
        ["right"] = g => Sign(g, "M-12 -28 L16 0 L-12 28"),
        ["up"] = g => Sign(g, "M-28 8 L0 -20 L28 8 M0 -16 L0 30"),
        ["down"] = g => Sign(g, "M-28 -8 L0 20 L28 -8 M0 16 L0 -30"),
        ["tack"] = g => Sign(g, "M-18 -34 L18 -34 M-10 -34 L-10 -10 L-22 8 L22 8 L10 -10 L10 -34 M0 8 L0 36"),
        ["turn"] = g => { Sign(g, "M27 -12 C18 -34 -14 -38 -27 -14 C-38 10 -20 32 2 31 C14 30 22 24 26 16"); Sign(g, "M30 -34 L28 -11 L7 -14"); },
        ["move"] = g => Sign(g, "M0 -36 L0 36 M-36 0 L36 0 M-10 -27 L0 -37 L10 -27 M-10 27 L0 37 L10 27 M-27 -10 L-37 0 L-27 10 M27 -10 L37 0 L27 10"),
        ["pause"] = g => Sign(g, "M-13 -22 L-13 22 M13 -22 L13 22"),
        ["copy"] = g => Sign(g, "M-10 -8 L28 -8 L28 32 L-10 32Z M-26 14 L-26 -30 L12 -30"),
    };
}
