using SkiaSharp;
using static Art.Motion;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>
/// The three who speak to the player. Round, wide and tall: each is known by the outline alone.
/// They stand on the same rig as people, so every clip of the market fits them.
/// </summary>
public sealed record Mascot(string Name, string Nature, Build Build, SKColor Fur, SKColor Cloth, SKColor Trim) : IFigure
{
    /// <summary>A quokka with a shop apron and a pencil behind the ear: curious, warm, the face of the game.</summary>
    public static readonly Mascot Pemby = new("Pemby", "curious and warm", new(17, 7, 42, 15, 46, 23, 9, 10, 1.06f, 5, 12),
        Hex("D3935F"), Mint, Coral);

    /// <summary>A badger who drives the lorry: a wide chest, rolled sleeves, a cap that has seen every road.</summary>
    public static readonly Mascot Bazzo = new("Bazzo", "hearty lorry driver", new(21, 10, 58, 23, 63, 22, 13, 14, 1.06f, 6, 12),
        Hex("7C7A96"), Hex("4E7FC9"), Orange);

    /// <summary>A secretary bird with quills behind her head and half-moon glasses: exact, dry and kind.</summary>
    public static readonly Mascot Quilla = new("Quilla", "exact, dry, kind", new(40, 4, 68, 11, 74, 22, 12, 13, 1.02f, 3, 8),
        Hex("F1EBF2"), Grape, Sun);

    public float Reach => 1.25f;
    public SKPoint TailPivot(bool back) => this == Quilla ? new(back ? -6 : 14, -8) : new(0, -14);

    public void Paint(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        if (this == Pemby) PaintPemby(g, part, back, mood, eyes, turn);
        else if (this == Bazzo) PaintBazzo(g, part, back, mood, eyes, turn);
        else PaintQuilla(g, part, back, mood, eyes, turn);
    }

    void PaintPemby(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        var light = Hex("FFE9CB");
        float f = back ? -1 : 1;
        switch (part)
        {
            case Part.Leg: Figures.Limb(g, 8, 7, 18, Fur, turn); break;
            case Part.Foot: g.At(-3 * f, 1, ()
                    => g.Body("M-14 0 C-14 -7 -3 -8 1 -7 C7 -7 9 -4 9 0 C9 4 7 4 4 4 L-10 4 C-13 4 -14 3 -14 0Z", Fur.Tone(-0.14f)),
                sx: f); break;
            case Part.Upper: Figures.Limb(g, 6, 5.4f, 9, Fur, turn); break;
            case Part.Fore: Figures.Limb(g, 5.4f, 5.2f, 8, Fur, turn);
                Figures.Limb(g, 5.8f, 5.8f, 10.6f, Fur.Tone(-0.14f), turn, 9.8f); break;
            case Part.Torso:
                // A strong tail on which quokkas like to sit.
                g.Body(back ? "M6 -14 C-2 -2 -20 2 -36 -1 C-38 -5 -34 -8 -28 -8 C-18 -8 -10 -14 -8 -22Z"
                    : "M-6 -14 C2 -2 20 2 36 -1 C38 -5 34 -8 28 -8 C18 -8 10 -14 8 -22Z", Fur.Tone(-0.1f));
                g.Body("M-13 -47 C-22 -40 -26 -24 -22 -13 C-16 -5 16 -5 22 -13 C26 -24 22 -40 13 -47 C6 -50 -6 -50 -13 -47Z", Fur);
                if (back) { g.Stroke("M-22 -27 C-8 -23 8 -23 22 -27 M-10 -46 L9 -26 M10 -46 L-9 -26", Trim,
                    3.4f); g.Body("M0 -26 L-8 -31 L-7 -21Z M0 -26 L8 -31 L7 -21Z", Trim, 0.6f); break; }
                g.Egg(-4, -24, 15, 17, light, 0, 0);
                g.Body("M-15 -37 L8 -37 L16 -29 L19 -10 C10 -5 -14 -5 -22 -11 L-20 -29Z", Trim, 0.8f);
                g.Stroke("M-13 -37 L-11 -47 M7 -37 L8 -47", Trim, 3);
                g.Block(-14, -25, 20, 12, 4, Trim.Tone(0.2f), 0.7f); g.At(-6, -20, () => Products.Draw(g, "carrot"), 0.5f);
                g.Block(-14, -21, 20, 8.4f, 3.4f, Trim.Tone(0.2f), 0.7f);
                g.Body("M-17 -46 C-10 -38 8 -38 17 -46 C12 -50 -12 -50 -17 -46Z", Cloth, 0.8f);
                g.Body("M-9 -42 L3 -42 L-4 -31Z", Cloth, 0.8f); g.Dot(-3.4f, -41, 2.6f, Sun);
                break;
            case Part.Skull:
                foreach (float s in new[] { -1f, 1f }) { g.Egg(21 * s, -24, 10, 11, Fur, 12 * s, 0); if (!back) g.Egg(20.6f * s,
                    -23, 6, 7, Hex("F5B79C"), 12 * s, 0); }
                g.Body("M-33 2 C-34 -18 -18 -30 0 -30 C18 -30 34 -18 33 2 C32 17 18 24 0 24 C-18 24 -32 17 -33 2Z", Fur);
                if (back) g.Stroke("M-8 -20 C-4 -16 4 -16 8 -20 M-6 -12 C-3 -9 3 -9 6 -12", Fur.Tone(-0.35f).A(0.5f), 1.9f);
                break;
            case Part.Face:
                g.Egg(-4, 12, 18, 11.4f, light, 0, 0); g.Dot(-17, -10, 6, 4, light.A(0.7f), -20); g.Dot(9, -11, 6, 4, light.A(0.7f), 16);
                g.Dot(-22, 9, 5.4f, 3.8f, Hex("FF8E84").A(0.6f)); g.Dot(15, 9, 5.8f, 3.8f, Hex("FF8E84").A(0.6f));
                g.At(1.6f, -2, () => Figures.PaintEyes(g, -5.5f, eyes, Hex("3B2748")), 1.16f);
                Figures.Brows(g, -4, Fur.Tone(-0.5f), mood, eyes);
                g.Body("M-9 6 C-7 3 -1 3 1 6 C1 9 -2 11 -4 11 C-6 11 -9 9 -9 6Z", Hex("4A3158"), 0.5f);
                g.Dot(-5.6f, 6, 1.6f, 0.9f, White.A(0.7f));
                g.At(0, 1.6f, () => Figures.Mouth(g, -4, mood, eyes));
                break;
            case Part.Top:
                // A tuft that never lies flat, and the pencil for new ideas.
                g.Body("M-6 -28 C-10 -40 -2 -43 0 -36 C3 -45 11 -41 7 -28 C3 -25 -3 -25 -6 -28Z", Fur.Tone(-0.22f), 0.8f);
                if (back) break;
                g.At(25, -17, () => { g.Bar(-2.4f, -17, 4.8f, 24, 1, Sun); g.Fill("M-2.4 7 L2.4 7 L0 12Z", Cream); g.Bar(-2.4f, -20,
                    4.8f, 4.4f, 1.6f, Pink); }, turn: 62, scale: 0.72f);
                break;
        }
    }

    const string CHEST = "M-18 -64 C-34 -58 -38 -36 -33 -21 C-24 -12 24 -12 33 -21 C38 -36 34 -58 18 -64 C8 -68 -8 -68 -18 -64Z";

    void PaintBazzo(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        var dark = Hex("4B4460"); var light = Hex("FFF8EC");
        float f = back ? -1 : 1;
        switch (part)
        {
            case Part.Leg: Figures.Limb(g, 11, 10, 18, Hex("4F5A93"), turn); break;
            case Part.Foot: g.At(-3 * f, 2, ()
                    => { g.Body("M-16 0 C-16 -9 -5 -11 2 -11 C10 -11 12 -5 12 0 C12 4 10 4 7 4 L-11 4 C-15 4 -16 3 -16 0Z",
                WoodDark); g.Bar(-15.4f, 1.8f, 27, 2.8f, 1.4f, Cream); }, sx: f); break;
            case Part.Upper: Figures.Limb(g, 10.4f, 9.6f, 13, Cloth, turn); break;
            case Part.Fore: Figures.Limb(g, 8.6f, 8, 11, Fur, turn); Figures.Limb(g, 9, 9, 15, dark, turn, 13.4f);
                Figures.Limb(g, 10, 10, 2.6f, Cloth.Tone(0.12f), turn); break;
            case Part.Torso:
                g.Body(CHEST, Cloth);
                g.Canvas.Save();
                using (var p = SKPath.ParseSvgPathData(CHEST)) g.Canvas.ClipPath(p,
                    SKClipOperation.Intersect, true);
                for (int i = -3; i < 4; i++) g.Line(White.A(0.26f), 3, i * 11, -70, i * 11, -8);
                for (int i = 0; i < 5; i++) g.Line(White.A(0.26f), 3, -40, -60 + i * 11, 40, -60 + i * 11);
                // The vest everybody sees at the ramp.
                if (back) g.Body("M-22 -66 L22 -66 L26 -14 C12 -8 -12 -8 -26 -14Z", Trim, 0.8f);
                else { g.Body("M-40 -70 L-14 -70 L-13 -8 L-40 -8Z", Trim, 0.8f); g.Body("M40 -70 L8 -70 L5 -8 L40 -8Z", Trim, 0.8f); }
                g.Bar(-40, -34, back ? 80 : 27.4f, 6, 0, Hex("FFF3B8")); if (!back) g.Bar(6.4f, -34, 40, 6, 0, Hex("FFF3B8"));
                g.Canvas.Restore();
                if (!back) { g.Fill("M-12 -66 L-3 -54 L7 -66Z", light); g.Block(14, -52, 11, 11, 2.4f, Trim.Tone(0.2f),
                    0.7f); g.Line(Teal, 2.4f, 18, -54, 18, -46); }
                break;
            case Part.Skull:
                foreach (float s in new[] { -1f, 1f }) { g.Egg(29 * s, -15, 6.6f, 7, light, 0, 0); g.Egg(28.4f * s, -12.6f, 5.4f,
                    5.4f, dark, 0, 0); }
                const string skull = "M-34 8 C-37 -12 -20 -30 0 -30 C20 -30 37 -12 34 8 C32 18 17 25 0 25 C-17 25 -32 18 -34 8Z";
                g.Body(skull, back ? Fur : light);
                g.Canvas.Save();
                using (var p = SKPath.ParseSvgPathData(skull)) g.Canvas.ClipPath(p, SKClipOperation.Intersect, true);
                if (back) g.Body("M-7 -34 L7 -34 L10 26 L-10 26Z", light, 0.7f);
                else
                {
                    // Two stripes run from the nose over the eyes to the ears; the cheeks turn grey.
                    g.Body("M-10 9 C-17 11 -24 7 -26 0 C-30 -9 -31 -20 -30 -32 L-13 -36 C-15 -24 -12 -12 -8 -4 C-6 0 -7 7 -10 9Z",
                        dark, 0.6f);
                    g.Body("M2 9 C9 11 17 7 19 0 C24 -9 28 -18 30 -30 L10 -36 C11 -24 7 -12 1 -4 C-1 0 -1 7 2 9Z", dark, 0.6f);
                    g.Body("M40 -20 C28 -8 26 12 12 28 L40 28Z", Fur, 0.5f); g.Body("M-42 -14 C-32 -2 -33 10 -24 28 L-42 28Z", Fur, 0.5f);
                }
                g.Canvas.Restore();
                break;
            case Part.Face:
                foreach (var (x, w) in new[] { (-15.5f, 4.8f), (6.6f, 5.2f) })
                    if (eyes is Eyes.Joy or Eyes.Closed) g.Stroke(eyes == Eyes.Joy
                        ? Svg($"M{x - w} 2 C{x - 2} -4 {x + 2} -4 {x + w} 2") : Svg($"M{x - w} 0 C{x - 2} 3 {x + 2} 3 {x + w} 0"),
                        light, 2.8f);
                    else { g.Dot(x, 0, w, 5.6f, White); g.Dot(x - 0.6f, 0.4f, w * 0.72f, 4.5f, Hex("3B2748")); g.Dot(x - 1.8f,
                        -1.6f, 1.6f, White); }
                foreach (float x in new[] { -15.5f, 6.6f })
                    g.Stroke(mood == Mood.Sad ? Svg($"M{x - 6} {(x < 0 ? -7 : -11)} L{x + 6} {(x < 0 ? -11 : -7)}")
                        : Svg($"M{x - 6} -8.4 C{x - 3} -12 {x + 3} -12 {x + 6} -8.4"), light, 3.4f);
                g.Egg(-4.4f, 12, 17, 9.6f, White, 0, 0);
                g.Body("M-12 6 C-10 1 1 1 3 6 C3 10 -1 12.4 -4.4 12.4 C-8 12.4 -12 10 -12 6Z", dark, 0.7f);
                g.Dot(-7, 5.6f, 2.4f, 1.2f, White.A(0.7f));
                g.At(0, 3.4f, () => Figures.Mouth(g, -4.4f, mood, eyes), 1);
                break;
            case Part.Top:
                g.Body("M-27 -20 C-26 -36 -14 -43 1 -43 C16 -43 28 -36 28 -20 C16 -25 -14 -25 -27 -20Z", Hex("E8604F"));
                if (back) { g.Stroke("M0 -42 L0 -25", Hex("E8604F").Tone(-0.35f).A(0.6f), 1.8f); break; }
                g.Body("M-27 -21 C-40 -21 -43 -13 -38 -12 C-26 -16 -6 -18 8 -22 C-6 -26 -20 -25 -27 -21Z", Hex("B8475A"));
                g.Ball(-5, -32, 6.4f, Cream); g.At(-5, -28.4f, () => Products.Draw(g, "apple"), 0.33f);
                break;
        }
    }

    void PaintQuilla(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        var dark = Hex("4F4868"); var leg = Hex("F5A25C");
        float f = back ? -1 : 1;
        switch (part)
        {
            case Part.Leg: Figures.Limb(g, 5.4f, 4.6f, 7, dark, turn); Figures.Limb(g, 2.7f, 2.7f, 18, leg, turn, 7); break;
            case Part.Foot: g.At(0, 1, () => { g.Stroke("M0 -2 L-11 1 M0 -2 L-6 1.6 M0 -2 L6 0.6", leg.Tone(-0.16f),
                    3.6f); g.Stroke("M0 -2 L-11 0.4", leg, 2.6f); }, sx: f); break;
            case Part.Upper: Figures.Limb(g, 5.2f, 5, 12, Fur, turn); break;
            case Part.Fore:
                // Three feathers do as fingers.
                foreach (float x in new[] { 3.4f, -3.4f, 0 }) g.At(0, 8, ()
                    => Figures.Limb(g, 3, 2.2f, 10 - MathF.Abs(x) * 0.5f, dark, turn), turn: -x * 6);
                Figures.Limb(g, 5, 4.8f, 10, Fur, turn); Figures.Limb(g, 5.2f, 5.2f, 3, White, turn, 7);
                break;
            case Part.Torso:
                g.Body(back ? "M-4 -42 C-14 -34 -26 -26 -30 -20 C-22 -18 -8 -22 6 -32Z"
                    : "M4 -42 C14 -34 26 -26 30 -20 C22 -18 8 -22 -6 -32Z", dark);
                g.Block(-6, -82, 12, 22, 6, Fur.Tone(-0.1f), 0.6f);
                g.Body("M-9 -73 C-16 -68 -18 -48 -15 -38 C-9 -30 9 -30 15 -38 C18 -48 16 -68 9 -73 C4 -76 -4 -76 -9 -73Z", Fur);
                if (back) { g.Body("M-9 -73 C-16 -68 -18 -48 -15 -40 C-9 -36 9 -36 15 -40 C18 -48 16 -68 9 -73 C4 -76 -4 -76 -9 -73Z",
                    Cloth); g.Stroke("M-7 -49 C-3 -47 3 -47 7 -49", Trim, 2); break; }
                g.Body("M-10 -72 C-16 -68 -18 -48 -15 -40 L-5 -37 L-3 -52 L-9 -72Z", Cloth, 0.8f);
                g.Body("M9 -73 C16 -68 18 -48 15 -40 L-5 -37 L-3 -52 L5 -73Z", Cloth, 0.8f);
                g.Dot(-0.6f, -49, 1.5f, Trim); g.Dot(-1.6f, -43, 1.5f, Trim); g.Stroke("M0 -49 C4 -44 8 -44 11 -49", Trim, 1.4f);
                g.Ball(11, -48, 2.8f, Trim);
                g.Body("M-3 -68 L-9 -72 L-9 -64Z M-3 -68 L3 -72 L3 -64Z", Rose, 0.6f);
                break;
            case Part.Tail:
                // The quills: they rise and fall with her temper.
                for (int i = 0; i < 5; i++)
                    g.At(back ? 0 : 14, -8, () => { g.Body("M-3 0 C-5 -16 -4 -28 0 -34 C4 -28 5 -16 3 0Z", i % 2 == 0 ? dark
                        : dark.Tone(0.2f), 0.8f); g.Line(Fur.A(0.7f), 1.2f, 0, -2, 0, -26); },
                        turn: back ? -50 + i * 25 : 22 + i * 21, scale: 1 - 0.05f * i);
                break;
            case Part.Skull: g.Body("M-23 0 C-24 -17 -12 -24 0 -24 C13 -24 24 -17 23 0 C22 14 12 20 0 20 C-12 20 -22 14 -23 0Z",
                    Fur); break;
            case Part.Face:
                g.Body("M-22 -2 C-21 -10 -11 -12 -4 -8 C4 -13 17 -11 18 -1 C18 8 9 10 3 8 L-9 8 C-16 10 -22 6 -22 -2Z",
                    Hex("FFB27C"), 0.6f);
                g.At(0, 0, () => Figures.PaintEyes(g, -3.2f, eyes, Hex("3B2748")), 0.92f);
                g.Stroke(mood == Mood.Sad ? "M-18 -9 L-10 -13 M5 -13 L13 -9"
                    : "M-18 -11 C-15 -14 -11 -14 -8 -12 M3 -12.6 C6 -15 11 -15 14 -12", dark, 2.2f);
                // A short hooked beak with a small, well-hidden smile.
                g.Body("M-10 6 C-8 1 1 1 3 6 C4 12 -1 18 -5 20 C-8 17 -11 12 -10 6Z", Hex("6E7FA8"), 0.9f);
                g.Stroke(mood == Mood.Sad ? "M-8.4 13 C-6 10 0 10 2 13" : eyes == Eyes.Joy ? "M-11 9 C-7 14 0 14 4.6 8.4"
                    : "M-10 10 C-7 12.4 0 12.4 3.8 9.6", Ink, 1.6f);
                // Half-moon glasses.
                g.Stroke("M-21 3 C-20 10 -8 10 -7 3Z M0 3 C1 10 14 10 15 3Z M-7 3 C-5 1.4 -2 1.4 0 3 M15 3 L21 1", dark, 1.7f);
                break;
            case Part.Top: break;
        }
    }

    // ---- What they do while they speak ----

    public static readonly Clip Show = new("Showing", 2.4f, s =>
    {
        // A glance, a sweep of the arm, and a second little push so that nobody misses it.
        float a = Key(s, 0, 0, 0.16f, -0.14f, 0.5f, 1, 1.0f, 0.96f, 1.12f, 0.84f, 1.3f, 1.06f, 1.9f, 1, 2.3f, 0);
        return new()
        {
            FarArm = new(5 + 86 * a, 12 + 4 * a, Long: 0.25f * MathF.Max(a, 0)), NearArm = new(-18 - 8 * a, 42), Lean = 4 * a,
            Head = 5 * a, Look = 2.8f * a, Sway = -2.4f * a, Breath = 0.014f * Wave(s, 2.4f),
            Lift = -1.5f * Key(s, 0, 0, 0.16f, 1, 0.5f, -0.6f, 0.7f, 0), Eyes = s is > 1.5f and < 1.63f ? Eyes.Closed : Eyes.Open
        };
    });

    public static readonly Clip Cheer = new("Cheering", 0.9f, s =>
    {
        float air = s is > 0.18f and < 0.62f ? (s - 0.18f) / 0.44f : 0, up = 4 * air * (1 - air),
            down = Key(s, 0, 0.4f, 0.13f, 1, 0.24f, 0, 0.6f, 0, 0.7f, 1, 0.9f, 0.4f);
        return new()
        {
            Jump = 17 * up, Squash = 0.09f * up - 0.1f * down, Lift = -3 * down,
            NearArm = new(-104 - 16 * up + 20 * down, -14, Long: 0.45f),
            FarArm = new(104 + 16 * up - 20 * down, 14, Long: 0.45f),
            NearFoot = new(0, 4 * up, -16 * up), FarFoot = new(0, 2 * up, -8 * up), Head = -5 * up + 3 * down, Nod = -1.2f * up,
            Eyes = Eyes.Joy
        };
    });

    public static readonly Clip Tip = new("Giving a tip", 2.4f, s =>
    {
        // A look at the list, then the finger goes up and counts.
        float a = Key(s, 0.1f, 0, 0.25f, -0.1f, 0.55f, 1, 1.9f, 1, 2.3f, 0),
            beat = MathF.Max(0, Wave(s - 0.6f, 0.44f)) * Key(s, 0.6f, 0, 0.7f, 1, 1.6f, 1, 1.8f, 0);
        return new()
        {
            FarArm = new(8 + 92 * a + 6 * beat, 12 + 26 * a + 8 * beat, Long: 0.5f * MathF.Max(a, 0)), NearArm = new(12, 62),
            Prop = Prop.Board, PropTurn = 6 - 3 * a, Head = 4 - 8 * a + 3 * beat, Look = 0.8f * a,
            Nod = 2.2f - 3.2f * a + beat, Lean = 1 - 2 * a, Breath = 0.014f * Wave(s, 2.4f), Eyes = s is > 2 and < 2.14f
                ? Eyes.Closed : Eyes.Open
        };
    });

    public static readonly Clip Sad = new("Sad", 3.2f, s =>
    {
        float sigh = Key(s, 0.6f, 0, 1.2f, 1, 1.9f, -0.6f, 2.6f, 0);
        return new()
        {
            Head = 9 - 6 * sigh, Nod = 3 - 2 * sigh, Lean = 5 - 3 * sigh, Lift = -2.4f + 1.6f * sigh, Breath = 0.03f * sigh - 0.01f,
            NearArm = new(12, 6), FarArm = new(14, 6), Hair = 16 - 6 * sigh,
            Look = 0.8f * Wave(s, 3.2f), Eyes = s is > 1.7f and < 2.1f ? Eyes.Closed : Eyes.Open
        };
    });
}
