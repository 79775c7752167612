using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What flies about in effects: small, bold, without contour. White things are tinted by the effect.</summary>
public static partial class Gallery
{
    static void HangEffects()
    {
        Fly("dot", g => g.SoftDot(0, 0, 34, 34, White, 10));
        Fly("glow", g => g.Halo(0, 0, 50, 50, White));
        Fly("spark", g => g.Fill("M0 -48 C5 -10 10 -5 48 0 C10 5 5 10 0 48 C-5 10 -10 5 -48 0 C-10 -5 -5 -10 0 -48Z", White));
        Fly("star", g => Icons.Draw(g, "star"));
        Fly("heart", g => Icons.Draw(g, "heart"));
        Fly("coin", g => Icons.Draw(g, "coin"));
        Fly("note", g => Icons.Draw(g, "money"));
        Fly("smile", g => Icons.Draw(g, "happy"));
        Fly("bolt", g => Icons.Draw(g, "boost"));
        Fly("paper", g => g.Bar(-28, -40, 56, 80, 8, White));
        Fly("ring", g => g.Canvas.DrawCircle(0, 0, 40, new SKPaint
        {
            Color = White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9,
        }));
        // A ring that lies on the ground, as one sees it from above at a slant.
        Fly("ripple", g => g.Canvas.DrawOval(0, 0, 44, 25, new SKPaint
        {
            Color = White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5,
        }));
        Fly("bubble", g =>
        {
            g.Dot(0, 0, 44, Hex("BFEBFF").A(0.35f));
            g.Dot(0, 0, 44, White.A(0.25f));
            g.Stroke("M-40 0 C-40 -54 40 -54 40 0 C40 54 -40 54 -40 0Z", White.A(0.85f), 5);
            g.Dot(-17, -18, 9, 13, White.A(0.95f), 38);
            g.Dot(20, 22, 6, White.A(0.7f));
        });
        Fly("puff", g =>
        {
            g.SoftDot(-16, 8, 24, 22, White, 6);
            g.SoftDot(14, 10, 26, 22, White, 6);
            g.SoftDot(0, -10, 27, 25, White, 6);
        });
        Fly("balloon", g =>
        {
            g.Stroke("M0 24 C-6 34 6 40 0 50", InkSoft, 2.4f);
            g.Body("M0 -50 C26 -50 34 -28 30 -10 C25 10 9 22 0 24 C-9 22 -25 10 -30 -10 C-34 -28 -26 -50 0 -50Z", White);
            g.Dot(-12, -28, 6, 10, White.A(0.9f), 24);
        });
        Fly("drop", g => g.Fill("M0 -50 C5 -20 12 8 12 28 C12 48 -12 48 -12 28 C-12 8 -5 -20 0 -50Z", Hex("9ADCF7")));
        Fly("flake", g =>
        {
            for (int i = 0; i < 3; i++)
                g.At(0, 0, () => g.Stroke("M0 -42 L0 42 M0 -24 L-12 -36 M0 -24 L12 -36 M0 24 L-12 36 M0 24 L12 36", White, 9),
                    turn: i * 60);
        });
        Fly("wave", g => g.Stroke("M-44 8 C-26 -14 -10 -14 0 4 C10 -14 26 -14 44 8", White, 9));
        Fly("gust", g => g.Stroke("M-48 6 C-20 -12 6 14 40 -4 C50 -12 40 -26 30 -18", White, 6));
        Fly("leaf", g =>
        {
            g.Body("M-42 22 C-34 -22 6 -42 44 -30 C40 8 4 36 -42 22Z", White, 0.8f);
            g.Stroke("M-46 26 C-20 14 8 -6 30 -20", Ink.A(0.25f), 4);
        });
        Fly("petal", g => g.Body("M0 40 C-30 18 -30 -24 -8 -42 C-2 -34 2 -34 8 -42 C30 -24 30 18 0 40Z", White, 0.7f));
        Fly("flower", g =>
        {
            for (int i = 0; i < 5; i++) g.At(0, 0, () => g.Egg(0, -25, 15, 20, White, 0, 0), turn: i * 72);
            g.Ball(0, 0, 13, Sun);
        });
        Fly("feather", g =>
        {
            g.Body("M-40 34 C-34 -10 0 -44 42 -40 C40 -4 6 32 -40 34Z", White, 0.7f);
            g.Stroke("M-48 42 C-20 16 8 -10 34 -32", Ink.A(0.3f), 3.5f);
        });
        Fly("straw", g => g.Stroke("M-44 12 L44 -12", Hex("F2C45E"), 10));
        Fly("clod", g => g.Body("M-34 10 C-40 -16 -14 -34 8 -28 C34 -26 42 2 30 20 C14 34 -22 34 -34 10Z", Hex("8E5D43"), 0.9f));
        Fly("bat",
            g => g.Fill("M0 -8 L6 -20 L10 -8 C24 -24 38 -22 50 -10 C36 -8 34 4 26 10 C18 4 12 8 0 18 C-12 8 -18 4 -26 10 C-34 4 -36 -8 -50 -10 "
            + "C-38 -22 -24 -24 -10 -8 L-6 -20Z", Hex("5B4A78")));
        Fly("fly", g =>
        {
            g.Dot(-14, -14, 18, 9, White.A(0.75f), 32);
            g.Dot(14, -14, 18, 9, White.A(0.75f), -32);
            g.Dot(0, 4, 11, 15, Ink);
        });
        Fly("cap", g => Icons.Draw(g, "bake"));
        Fly("ball", g => g.Ball(0, 0, 40, White));
        Fly("banana", g => g.At(0, 38, () => Products.Draw(g, "banana"), 2.6f));
        Fly("can", g => g.At(0, 36, () => Products.Draw(g, "can"), 2.6f));
        Fly("sunflower", g => g.At(0, 36, () => Products.Draw(g, "sunflower"), 2.2f));
        Fly("broom", g => Icons.Draw(g, "broom"));
        Fly("refill", g => Icons.Draw(g, "refill"));
        Fly("up", g => g.Body("M0 -44 L36 -4 L16 -4 L16 40 L-16 40 L-16 -4 L-36 -4Z", White, 0.8f));
    }

    static void Fly(string name, Action<Pen> draw) => Hang("Textures/Effects/" + name, Field, g => g.At(0, 0, () => draw(g), 0.01f));
}
