using SkiaSharp;
using static Art.Palette;

namespace Art;

/// <summary>What people wear between neck and hips.</summary>
public static partial class Figures
{
    const string SHIRT = "M-13 -57 C-18 -53 -18.6 -34 -17.4 -24 C-10 -19.6 10 -19.6 17.4 -24 C18.6 -34 18 -53 13 -57 " +
        "C7 -60 -7 -60 -13 -57Z";
    const string TROUSERS = "M-16.6 -32 L16.6 -32 C17.6 -24 16 -17 13 -16 L2 -17 L0 -18.4 L-2 -17 L-13 -16 " +
        "C-16 -17 -17.6 -24 -16.6 -32Z";
    const string SKIRT = "M-12 -57 C-16 -50 -14 -42 -16 -36 C-19 -28 -22 -20 -23 -14 C-10 -8.6 10 -8.6 23 -14 " +
        "C22 -20 19 -28 16 -36 C14 -42 16 -50 12 -57 C6 -60 -6 -60 -12 -57Z";
    const string COAT = "M-13 -57 C-19 -53 -19 -34 -19.6 -13 C-10 -9.6 10 -9.6 19.6 -13 C19 -34 19 -53 13 -57 " +
        "C7 -60 -7 -60 -13 -57Z";

    static void Torso(Pen g, Look k, bool back)
    {
        g.Block(-6, -63, 12, 12, 4, k.Skin.Tone(-0.22f), 0.4f);
        g.Body(TROUSERS, k.Outfit == Outfit.Dress ? k.ClothA : k.ClothB, 0.7f);
        if (k.Outfit == Outfit.Dress) g.Body(SKIRT, k.ClothA);
        else if (k.Outfit == Outfit.Coat) g.Body(COAT, k.ClothA);
        else if (k.Outfit != Outfit.Clown) g.Body(SHIRT, k.Outfit is Outfit.Vest or Outfit.Gala ? Hex("FFF9F0") : k.ClothA);
        if (back) Behind(g, k); else InFront(g, k);
        Carried(g, k, back);
    }

    static void InFront(Pen g, Look k)
    {
        var a = k.ClothA;
        switch (k.Outfit)
        {
            case Outfit.Tee: g.Fill("M-16.8 -43 C-8 -39.6 6 -39.6 17.4 -43 L17.6 -36 C6 -32.6 -8 -32.6 -17.4 -36Z",
                    k.ClothC.A(0.95f)); break;
            case Outfit.Dress: Frock(g, k); break;
            case Outfit.Coat:
                g.Fill("M-10 -58 L-3 -44 L4 -58Z", k.ClothC); g.Stroke("M-3 -44 L-3 -12", a.Tone(-0.4f), 1.4f);
                foreach (float y in new[] { -38f, -29f, -20f }) g.Dot(1.6f, y, 1.6f, Sun);
                break;
            case Outfit.Hoodie:
                g.Body("M-14 -29 C-14 -36 -9 -37 -4 -37 C1 -37 6 -36 6 -29 C6 -25 -14 -25 -14 -29Z", a.Tone(-0.12f), 0.5f);
                g.Line(Cream, 1.6f, -8, -54, -8.6f, -45); g.Line(Cream, 1.6f, 0, -54, -0.4f, -45);
                break;
            case Outfit.Shirt:
                g.Fill("M-11 -58 L-4 -47 L4 -58Z", White); g.Stroke("M-4 -47 L-4 -22", a.Tone(-0.3f), 1.3f);
                if (k.Extras.HasFlag(Extras.Tie)) g.Body("M-6.6 -54 L-1.4 -54 L-2 -50 L0 -34 L-4 -29 L-8 -34 L-6 -50Z", k.ClothC, 0.6f);
                break;
            case Outfit.Sport:
                g.Stroke("M-17 -26 C-6 -22.6 6 -22.6 17.4 -26", k.ClothC, 2.6f);
                g.Fill("M-4 -46 L2 -46 L-2 -39 L4 -39 L-6 -29 L-4 -36 L-9 -36Z", k.ClothC);
                break;
            case Outfit.Apron:
                g.Body("M-13.6 -46 L7 -46 L13 -38 L14.6 -14 C8 -10.6 -12 -10.6 -17.4 -14 L-17 -38Z", k.ClothC, 0.7f);
                g.Stroke("M-12 -46 L-9 -58 M6 -46 L6 -58", k.ClothC, 2.4f); g.Bar(-11, -31, 16, 9, 2.6f, k.ClothC.Tone(-0.16f));
                g.Dot(-7, -40, 3, Sun); g.Dot(-7, -40, 1.3f, White);
                break;
            case Outfit.Bib: // a striped shirt and dungarees
                Stripes(g, k.ClothC.Tone(0.25f), -52, -44, -36);
                g.Body("M-13 -44 L7 -44 L9 -34 L17.4 -32 L16 -16 L2 -17 L0 -18.4 L-2 -17 L-14 -16 L-17.4 -32 L-15 -34Z", k.ClothC, 0.7f);
                g.Stroke("M-11 -43 L-10 -57 M5 -43 L7 -57", k.ClothC, 3.4f); g.Dot(-11, -42, 1.9f, Sun); g.Dot(5, -42, 1.9f, Sun);
                g.Block(-9, -37, 12, 9, 2.4f, k.ClothC.Tone(0.2f), 0.6f); g.Dot(11, -48, 2.6f, Coral);
                break;
            case Outfit.Vest: // a waistcoat with bow tie and short apron
                g.Body("M-13 -57 C-18 -53 -18.6 -34 -17.4 -26 L-4 -22 L-3 -40 L-11 -58Z", a, 0.7f);
                g.Body("M13 -57 C18 -53 18.6 -34 17.4 -26 L-4 -22 L-3 -40 L5 -58Z", a, 0.7f);
                g.Dot(-0.4f, -36, 1.5f, k.ClothC); g.Dot(-0.8f, -30, 1.5f, k.ClothC);
                g.Body("M-17.6 -28 C-8 -24 8 -24 17.4 -28 L17 -13 C8 -10 -10 -10 -18 -13Z", Cream, 0.6f);
                g.Body("M-3.4 -52 L-10 -56 L-10 -48Z M-3.4 -52 L3.4 -56 L3.4 -48Z", Coral, 0.5f); g.Dot(-3.4f, -52, 2, Coral.Tone(-0.2f));
                break;
            case Outfit.Gala: // a fitted jacket with golden edges and a flower
                g.Body("M-13 -57 C-19 -53 -19 -34 -18.6 -18 C-14 -16 -8 -15.4 -4 -18 L-3 -40 L-11 -58Z", a, 0.8f);
                g.Body("M13 -57 C19 -53 19 -34 18.6 -18 C12 -15.4 2 -15.4 -4 -18 L-3 -40 L5 -58Z", a, 0.8f);
                g.Stroke("M-10.6 -57 L-3 -40 L-4 -18 M4.6 -57 L-3 -40", Sun, 1.7f); g.Dot(1.6f, -33, 1.6f, Sun);
                g.Dot(1.2f, -26, 1.6f, Sun);
                g.Fill("M-8 -58 L-3 -46 L2 -58Z", k.ClothC); g.Ball(10, -47, 3.2f, k.ClothC); g.Dot(10, -47, 1.2f, Sun);
                break;
            case Outfit.Clown: Motley(g, k); break;
        }
    }

    static void Behind(Pen g, Look k)
    {
        var a = k.ClothA;
        switch (k.Outfit)
        {
            case Outfit.Tee:
                g.Fill("M-17.4 -43 C-6 -39.6 8 -39.6 16.8 -43 L17.4 -36 C8 -32.6 -8 -32.6 -17.6 -36Z", k.ClothC.A(0.95f));
                g.Stroke("M-9 -57 C-4 -54 4 -54 9 -57", a.Tone(-0.3f), 1.8f);
                break;
            case Outfit.Dress:
                Frock(g, k);
                g.Body("M0 -35 L-8 -40 L-7 -31Z M0 -35 L8 -40 L7 -31Z", k.ClothC, 0.6f);
                g.Stroke("M-1 -34 L-4 -25 M1 -34 L4 -25", k.ClothC, 2.4f);
                break;
            case Outfit.Coat:
                g.Body("M-13 -57 C-12 -50 12 -50 13 -57 C7 -61 -7 -61 -13 -57Z", a.Tone(0.14f), 0.6f);
                g.Stroke("M-8 -31.4 C-3 -30 3 -30 8 -31.4", a.Tone(-0.35f), 3.4f); g.Dot(-8, -31.6f, 1.6f, Sun);
                g.Dot(8, -31.6f, 1.6f, Sun);
                g.Stroke("M0 -26 L0 -12", a.Tone(-0.4f), 1.6f);
                break;
            case Outfit.Hoodie: g.Body("M-13 -57 C-16 -42 -5 -37 0 -37 C5 -37 16 -42 13 -57 C8 -61 -8 -61 -13 -57Z", a.Tone(0.1f),
                    0.8f); break;
            case Outfit.Shirt: g.Stroke("M-15.6 -47 C-6 -44 6 -44 15.6 -47 M0 -45 L0 -23", a.Tone(-0.24f), 1.5f);
                g.Bar(-9, -60, 18, 5.6f, 2.4f, White); break;
            case Outfit.Sport: g.Stroke("M-17 -26 C-6 -22.6 6 -22.6 17.4 -26", k.ClothC, 2.6f);
                Lettering.Draw(g, "8", 0, -32, 18, k.ClothC, Lettering.Align.Center); break;
            case Outfit.Apron:
                g.Stroke("M-16 -33 C-6 -30 6 -30 16.4 -33 M-9 -57 L9 -44 M9 -57 L-9 -44", k.ClothC, 2.8f);
                g.Body("M0 -32 L-7 -36.5 L-6 -28Z M0 -32 L7 -36.5 L6 -28Z", k.ClothC, 0.5f);
                g.Stroke("M0 -31 L-4 -22 M0 -31 L4 -22", k.ClothC, 2.4f);
                break;
            case Outfit.Bib:
                Stripes(g, k.ClothC.Tone(0.25f), -52, -44, -36); g.Body(TROUSERS, k.ClothC, 0.7f);
                g.Stroke("M-10 -57 L0 -43 M10 -57 L0 -43 M0 -43 L0 -32", k.ClothC, 3.6f); g.Dot(0, -43, 2, Sun);
                g.Block(-12, -28, 9, 8, 2, k.ClothC.Tone(0.2f), 0.5f); g.Block(3, -28, 9, 8, 2, k.ClothC.Tone(0.2f), 0.5f);
                break;
            case Outfit.Vest:
                g.Body(SHIRT, a, 0.9f); g.Stroke("M-10 -35 C-4 -33 4 -33 10 -35", k.ClothC, 2.2f); g.Dot(0, -33.6f, 2, Sun);
                g.Stroke("M-17 -27 C-6 -24 6 -24 17 -27 M0 -25 L-4 -17 M0 -25 L4 -17", Cream, 2.6f);
                break;
            case Outfit.Gala:
                g.Body("M-13 -57 C-19 -53 -19 -34 -18.6 -15 L-1 -13 L0 -28 L1 -13 L18.6 -15 C19 -34 19 -53 13 -57 " +
                    "C7 -60 -7 -60 -13 -57Z",
                    a, 0.9f);
                g.Stroke("M-12 -57 C-6 -53.6 6 -53.6 12 -57 M-17 -16 L-1.6 -14 M17 -16 L1.6 -14", Sun, 1.7f);
                g.Dot(-4, -33, 1.6f, Sun); g.Dot(4, -33, 1.6f, Sun);
                break;
            case Outfit.Clown: Motley(g, k); break;
        }
    }

    static void Frock(Pen g, Look k)
    {
        g.Stroke("M-15.4 -36.6 C-6 -33.6 6 -33.6 15.4 -36.6", k.ClothC, 3.2f);
        foreach (var (x, y) in new[] { (-13f, -20f), (-3f, -24f), (8f, -18f), (13f, -26f), (-8f, -29f) }) g.Dot(x, y, 1.7f, White.A(0.75f));
    }

    static void Stripes(Pen g, SKColor c, params ReadOnlySpan<float> rows)
    {
        foreach (float y in rows) g.Stroke(Outline.Svg($"M-16 {y} C-6 {y + 3} 6 {y + 3} 16 {y}"), c, 2.6f);
    }

    // A wide suit with pompoms and a ruff, the same from both sides.
    static void Motley(Pen g, Look k)
    {
        const string suit = "M-13 -57 C-21 -50 -25 -30 -20 -17 C-10 -12 10 -12 20 -17 C25 -30 21 -50 13 -57 C6 -60 -6 -60 -13 -57Z";
        g.Body(suit, k.ClothA);
        g.Canvas.Save();
        using (var p = SKPath.ParseSvgPathData(suit)) g.Canvas.ClipPath(p, SKClipOperation.Intersect, true);
        g.Body("M0 -60 L26 -60 L26 -10 L0 -10Z", k.ClothB, 0.8f);
        foreach (var (x, y) in new[] { (-14f, -44f), (-9f, -25f), (-18f, -30f) }) g.Dot(x, y, 3.2f, k.ClothB);
        foreach (var (x, y) in new[] { (12f, -38f), (8f, -20f), (18f, -24f) }) g.Dot(x, y, 3.2f, k.ClothA);
        g.Canvas.Restore();
        foreach (float y in new[] { -41f, -29f }) g.Ball(0, y, 4, k.ClothC);
        for (int i = 0; i < 7; i++) g.Egg(-18 + i * 6, -55 + MathF.Sin(i / 6f * MathF.PI) * 4, 5.4f, 5, i % 2 == 0 ? White
            : k.ClothC.Tone(0.3f), 0, 0);
    }

    static void Carried(Pen g, Look k, bool back)
    {
        if (k.Extras.HasFlag(Extras.Scarf))
        {
            g.Body("M-14 -60 C-15 -51 15 -51 14 -60 C8 -64 -8 -64 -14 -60Z", k.ClothC, 0.8f);
            g.Block(back ? 3 : -9, -55, 7, 17, 3, k.ClothC, 0.8f);
        }
        if (k.Extras.HasFlag(Extras.Necklace) && !back)
            for (int i = 0; i < 6; i++) g.Dot(-10 + i * 3.3f, -53.6f + MathF.Sin(i / 5f * 3.1f) * 4, 1.7f, White);
        if (k.Extras.HasFlag(Extras.Bag))
        {
            g.Stroke(back ? "M-12 -57 L13 -33" : "M11 -57 L-13 -33", Cocoa, 2.6f);
            g.Block(back ? 6 : -22, -36, 14, 13, 3.6f, WoodDark, 0.8f); g.Dot(back ? 13 : -15, -30, 1.5f, Sun);
        }
        if (!k.Extras.HasFlag(Extras.Baby)) return;
        if (back)
        {
            // The sling crosses on the back.
            g.Stroke("M-12 -57 L12 -30 M12 -57 L-12 -30", k.ClothC, 4.6f); g.Stroke("M-16.6 -30 C-6 -27 6 -27 16.6 -30", k.ClothC, 4.6f);
            return;
        }
        g.Block(-14, -47, 20, 21, 8, k.ClothC, 0.8f); g.Ball(-4, -47, 10.4f, k.ClothC.Tone(0.35f));
        g.Egg(-4.4f, -46, 7.4f, 7, k.Skin.Tone(0.12f), 0, 0);
        g.Stroke("M-9.4 -46.6 C-8.8 -45.2 -7.4 -45.2 -6.8 -46.6 M-2.6 -46.6 C-2 -45.2 -0.6 -45.2 0 -46.6", Ink, 1.2f);
        g.Stroke("M-5.8 -43.4 C-5.2 -42.4 -4 -42.4 -3.4 -43.4", Hex("A04460"), 1.1f);
        g.Dot(-9.2f, -43.8f, 1.5f, 1, Rose.A(0.4f)); g.Dot(0, -43.8f, 1.5f, 1, Rose.A(0.4f));
    }
}
