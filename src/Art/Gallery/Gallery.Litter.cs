using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What covers the window until it is wiped off: frost, leaves, confetti. The larger pieces are moved by hand.</summary>
public static partial class Gallery
{
    const string SWIPE = "Textures/Events/Swipe_";

    static readonly SKColor Frost = Hex("CFF1FF");
    static readonly SKColor[] Autumn = [Hex("F0663F"), Hex("D98A3A"), Hex("F6C344"), Hex("E9A02F"), Hex("B8514A")];
    static readonly SKColor[] Party = [Rose, Sun, Sky, Mint, Grape, Coral, Leaf, Blue];

    static void HangLitter()
    {
        for (int i = 0; i < 3; i++) Piece("flake_" + i, i, static (g, kind) => Flake(g, kind, 1));
        for (int i = 0; i < 5; i++) Piece("leaf_" + i, i, Foliage);
        for (int i = 0; i < 8; i++) Piece("confetti_" + i, i, Confetti);

        Cover("bg_flake", 5, 260, Frost.A(0.34f), static (g, chance) =>
            g.At(0, 0, () => Flake(g, chance.Next(3), 1), 0.5f + chance.NextSingle() * 0.9f, chance.Next(60)));
        Cover("bg_leaves", 6, 320, Hex("F3C27A").A(0.22f), static (g, chance) =>
            g.At(0, 0, () => Foliage(g, chance.Next(5)), 0.6f + chance.NextSingle() * 0.7f, chance.Next(360)));
        Cover("bg_konfetti", 7, 420, Hex("FFE9F2").A(0.2f), static (g, chance) =>
            g.At(0, 0, () => Confetti(g, chance.Next(8)), 0.3f + chance.NextSingle() * 0.45f, chance.Next(360)));
    }

    static void Piece(string name, int kind, Action<Pen, int> draw) => Sketch(SWIPE + name, g => draw(g, kind));

    /// <summary>Covers the whole window, thick at its edges and thin in the middle, so that the market can still be guessed.</summary>
    static void Cover(string name, int seed, int pieces, SKColor veil, Action<Pen, Random> scatter)
    {
        const float wide = 1600, high = 900;
        Hang(SWIPE + name, new(0, 0, wide, high), g =>
        {
            g.Bar(0, 0, wide, high, 0, veil);
            using var edge = SKShader.CreateRadialGradient(new(wide / 2, high / 2), wide * 0.6f,
                [veil.A(0), veil.A(0.1f), veil.WithAlpha(235)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = edge, IsDither = true };
            g.Canvas.DrawRect(0, 0, wide, high, paint);
            var chance = new Random(seed);
            for (int i = 0; i < pieces; i++)
            {
                float turn = chance.NextSingle() * MathF.Tau, far = 1 - 0.42f * chance.NextSingle() * chance.NextSingle();
                g.At(wide / 2 + MathF.Cos(turn) * wide * 0.56f * far, high / 2 + MathF.Sin(turn) * high * 0.58f * far,
                    () => scatter(g, chance));
            }
        });
    }

    /// <summary>Three crystals: with twigs, with plates, and a plump star.</summary>
    static void Flake(Pen g, int kind, float size) => g.At(0, 0, () =>
    {
        const string plate = "M0 -45 L8 -36 L0 -27 L-8 -36Z";
        string arm = kind switch
        {
            0 => "M0 0 L0 -42 M0 -20 L-12 -31 M0 -20 L12 -31 M0 -33 L-8 -41 M0 -33 L8 -41",
            1 => "M0 0 L0 -34 M-9 -23 L0 -15 L9 -23",
            _ => "M0 0 L0 -30 M0 -16 L-11 -24 M0 -16 L11 -24",
        };
        foreach (var (color, width) in new[] { (Sky.Tone(-0.1f), 12f), (Frost, 8f), (White, 4f) })
            for (int i = 0; i < 6; i++)
                g.At(0, 0, () =>
                {
                    g.Stroke(arm, color, width);
                    if (kind == 1) g.Dot(0, -39, width * 0.62f, color);
                    if (kind != 2) return;
                    g.Fill(plate, color);
                    if (width > 4) g.Stroke(plate, color, width - 4);
                }, turn: i * 60);
        g.Ball(0, 0, 9, White);
    }, size);

    /// <summary>Maple, oak, birch, ginkgo and willow.</summary>
    static void Foliage(Pen g, int kind)
    {
        var (outline, veins) = kind switch
        {
            0 => ("M0 -46 L10 -28 L21 -34 L18 -13 L41 -23 L35 -8 L46 1 L22 13 L26 25 L4 20 L0 23 L-4 20 L-26 25 L-22 13 L-46 1 "
                + "L-35 -8 L-41 -23 L-18 -13 L-21 -34 L-10 -28Z", "M0 -32 L0 22 M0 14 L30 0 M0 14 L-30 0 M0 4 L15 -22 M0 4 L-15 -22"),
            1 => ("M0 -46 C12 -46 15 -34 10 -28 C25 -33 30 -17 17 -12 C34 -12 34 5 17 6 C29 9 25 24 10 21 C8 28 4 31 0 33 C-4 31 "
                + "-8 28 -10 21 C-25 24 -29 9 -17 6 C-34 5 -34 -12 -17 -12 C-30 -17 -25 -33 -10 -28 C-15 -34 -12 -46 0 -46Z",
                "M0 -38 L0 32 M0 -10 L14 -20 M0 -10 L-14 -20 M0 8 L18 -2 M0 8 L-18 -2"),
            2 => ("M0 -46 C20 -28 34 -6 27 13 C22 27 10 32 0 32 C-10 32 -22 27 -27 13 C-34 -6 -20 -28 0 -46Z",
                "M0 -36 L0 30 M0 -8 L14 -20 M0 -8 L-14 -20 M0 8 L20 -5 M0 8 L-20 -5 M0 22 L16 12 M0 22 L-16 12"),
            3 => ("M0 30 C-10 6 -34 -3 -46 -12 C-38 -35 -18 -43 -4 -39 L0 -24 L4 -39 C18 -43 38 -35 46 -12 C34 -3 10 6 0 30Z",
                "M0 26 L-30 -17 M0 26 L-14 -29 M0 26 L14 -29 M0 26 L30 -17"),
            _ => ("M0 -48 C15 -24 17 8 0 34 C-17 8 -15 -24 0 -48Z", "M0 -40 L0 32 M0 -8 L8 -18 M0 -8 L-8 -18 M0 10 L9 0 M0 10 L-9 0"),
        };
        var color = Autumn[kind];
        g.Stroke("M0 24 C0 34 3 40 6 47", color.Tone(-0.35f), 6);
        g.Stroke(outline, color, 3);
        g.Body(outline, color);
        g.Stroke(veins, color.Tone(-0.25f).A(0.7f), 2.6f);
    }

    /// <summary>Strip, dot, star, streamer, triangle, heart, ring and zigzag.</summary>
    static void Confetti(Pen g, int kind)
    {
        var color = Party[kind];
        switch (kind)
        {
            case 0: g.Body("M-40 -14 C-20 -28 10 -6 40 -18 L40 12 C10 24 -20 2 -40 16Z", color); break;
            case 1: g.Ball(0, 0, 34, color); break;
            case 2: Icons.Draw(g, "star"); break;
            case 3:
                g.Stroke("M-40 20 C-40 -20 -16 -20 -16 6 C-16 26 4 26 4 0 C4 -24 26 -24 26 2 C26 16 36 18 42 8", color.Tone(-0.3f), 15);
                g.Stroke("M-40 17 C-40 -23 -16 -23 -16 3 C-16 23 4 23 4 -3 C4 -27 26 -27 26 -1 C26 13 36 15 42 5", color, 12);
                break;
            case 4: g.Stroke("M0 -32 L34 28 L-34 28Z", color, 10); g.Body("M0 -34 L36 30 L-36 30Z", color); break;
            case 5: Icons.Draw(g, "heart"); break;
            case 6:
                using (var ring = new SKPaint { Color = color, IsAntialias = true, IsStroke = true, StrokeWidth = 16 })
                    g.Canvas.DrawCircle(0, 0, 30, ring);
                g.Stroke("M-30 -6 C-28 -22 -14 -30 0 -30", White.A(0.6f), 5);
                break;
            default: g.Stroke("M-42 12 L-22 -14 L0 12 L22 -14 L42 12", color, 16); break;
        }
    }
}
