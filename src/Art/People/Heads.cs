using SkiaSharp;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>Every style has its own outline from behind, not only from the front.</summary>
public enum Hair
{
    Short, Quiff, Curly, Bald, Spiky, Buzz, Knot, Afro, Locs,
    Bob, Pony, Bun, Long, Pixie, LowBun, Waves, Braid, Pigtails, Puffs
}

/// <summary>Heads, faces, hair and hats. The middle of the head is (0, 0); it is 54 wide and reaches from -29 to 22.</summary>
public static partial class Figures
{
    const string BALL = "M-27 -2 C-28 -22 -14 -29 0 -29 C14 -29 28 -22 27 -2 C26 14 14 22 0 22 C-14 22 -26 14 -27 -2Z";
    const string NAPE = "M-28.4 -1 C-31 -23 -16 -34 0 -34 C16 -34 31 -23 28.4 -1 C27.6 9 23 15 17 18.4 " +
        "C7 15.6 -7 15.6 -17 18.4 C-23 15 -27.6 9 -28.4 -1Z";
    const string CROPPED = "M-28 -2 C-30.4 -22 -16 -33 0 -33 C16 -33 30.4 -22 28 -2 C27.4 5 24 9 19 9.6 " +
        "C7 7 -7 7 -19 9.6 C-24 9 -27.4 5 -28 -2Z";

    static void Skull(Pen g, Look k, bool back)
    {
        if (!back)
        {
            g.Body(BALL, k.Skin);
            g.Egg(23.4f, 3.4f, 4.2f, 5.6f, k.Skin, 0, 0); g.Dot(23.8f, 4, 1.9f, 2.8f, k.Skin.Tone(-0.3f).A(0.6f));
            return;
        }
        bool covered = k.Hair is Hair.Long or Hair.Waves or Hair.Locs or Hair.Bob or Hair.Afro or Hair.Curly;
        if (!covered) foreach (float x in new[] { -26f, 26f }) g.Egg(x, 3, 3.6f, 5.2f, k.Skin, 0, 0);
        g.Body(BALL, k.Skin);
        g.Stroke("M-4 12 C-3 15 -3 17 -3.4 19 M4 12 C3 15 3 17 3.4 19", k.Skin.Tone(-0.3f).A(0.5f), 1.6f);
        Crown(g, k);
    }

    // ---- Faces: only these change with mood and eyes ----

    static void Face(Pen g, Look k, Mood mood, Eyes eyes)
    {
        const float x = -5.5f;
        bool clown = k.Extras.HasFlag(Extras.Nose);
        if (clown)
        {
            g.Dot(x, 12.4f, 12.6f, 7.6f, White.A(0.94f)); g.Dot(x - 10, 1, 7, 9.4f, White.A(0.9f));
            g.Dot(x + 10.6f, 1, 7.4f, 9.4f, White.A(0.9f));
        }
        var blush = k.Skin.Mix(Rose, 0.42f).A(0.55f);
        g.Dot(x - 15.4f, 9.6f, 4.4f, 3, blush); g.Dot(x + 15.6f, 9.6f, 5, 3.2f, blush);
        PaintEyes(g, x, eyes, Hex("3B2748"));
        if (clown) g.Ball(x - 0.8f, 6.4f, 4.8f, Hex("F2455E")); else g.Dot(x - 0.8f, 7.4f, 2.2f, 1.5f, k.Skin.Tone(-0.3f).A(0.75f));
        Brows(g, x, k.HairColor.Tone(-0.25f), mood, eyes);
        Mouth(g, x, mood, eyes);
        if (k.Extras.HasFlag(Extras.Beard))
        {
            // Darker than the hair, as a fair one would look like the chin; but grey hair has a white one, or the whole face would be grey.
            // Behind dark glasses it is short, so that some of the face can be seen.
            k.HairColor.ToHsl(out _, out float colour, out float light);
            string shape = k.Extras.HasFlag(Extras.Shades)
                ? "M-20 11 C-17 9 -14 9 -11 9.6 C-8 10 -3 10 0 9.6 C5 9 10 9 14 11 C14 19 7 25 -2 25 C-12 25 -19 19 -20 11Z "
                : "M-26 2 C-24 8 -19 7 -15 8.6 C-11 10 0 10 4 8.6 C10 7 18 7 22 0 C24 12 15 25 -2 25 C-16 25 -25 14 -26 2Z ";
            g.Body(shape + "M-11.4 13 C-9 19 -2 19 0.4 13 C-3 11.4 -8 11.4 -11.4 13Z", k.HairColor.Tone(colour < 30 && light > 70 ? 0.8f : -0.28f), 0.7f);
        }
        if (k.Extras.HasFlag(Extras.Glasses)) Glasses(g, x, k.ClothC.Tone(-0.3f));
        if (!k.Extras.HasFlag(Extras.Shades)) return;
        g.Body("M-24 -3 C-20 -5 -11 -5 -7.4 -2.6 C-6 -3.6 -5 -3.6 -3.6 -2.6 C1 -5 11 -5 15 -3 C14 6 11 8 5.6 8 C0 8 -3 5 -4.4 1 " +
            "L-6.8 1 C-8 5 -10 8 -15 8 C-20 8 -23 5 -24 -3Z", Hex("4B3A66"), 0.7f);
        g.Line(White.A(0.6f), 1.8f, -19, -1, -16, 3.4f); g.Line(White.A(0.6f), 1.8f, 3, -1, 6, 3.4f);
        g.Line(Hex("4B3A66"), 2, 15, -1.4f, 22, -1);
    }

    public static void Glasses(Pen g, float x, SKColor c)
    {
        foreach (float ex in new[] { x - 10.4f, x + 10.8f })
        {
            using var b = new SKPathBuilder();
            b.AddCircle(ex, 1.8f, 7.7f);
            using var p = b.Detach();
            g.Fill(p, White.A(0.25f)); g.Stroke(p, c, 1.9f);
        }
        g.Line(c, 1.9f, x - 2.7f, 1, x + 3, 1); g.Line(c, 1.9f, x + 18.4f, 0.6f, 22, -0.2f);
    }

    public static void PaintEyes(Pen g, float x, Eyes eyes, SKColor c)
    {
        foreach (var (ex, w) in new[] { (x - 10f, 3.5f), (x + 10.6f, 3.9f) })
        {
            if (eyes == Eyes.Closed) { g.Stroke(Svg($"M{ex - w - 0.6f} 2 C{ex - 2} 4.8 {ex + 2} 4.8 {ex + w + 0.6f} 2"), c,
                2.2f); continue; }
            if (eyes == Eyes.Joy) { g.Stroke(Svg($"M{ex - w - 0.8f} 3.4 C{ex - 2} -2.4 {ex + 2} -2.4 {ex + w + 0.8f} 3.4"), c,
                2.4f); continue; }
            float h = eyes switch { Eyes.Wide => 6.2f, Eyes.Cross => 4.2f, _ => 5.3f };
            g.Dot(ex, 1.6f, eyes == Eyes.Wide ? w + 0.7f : w, h, c); g.Dot(ex - 1.1f, 1.6f - h * 0.45f, w * 0.42f, h * 0.36f, White);
            g.Dot(ex + 1.1f, 4, 0.9f, 1, White.A(0.6f));
        }
    }

    public static void Brows(Pen g, float x, SKColor c, Mood mood, Eyes eyes)
    {
        float up = eyes switch { Eyes.Wide => -2.6f, Eyes.Joy => -1.6f, _ => 0 };
        if (eyes == Eyes.Cross) g.Stroke(Svg($"M{x - 14.6f} -8.4 L{x - 6} -4.6 M{x + 6} -4.6 L{x + 15} -8.6"), c, 2.5f);
        else if (mood == Mood.Happy)
            foreach (var (left, right) in new[] { (x - 13.6f, x - 6.8f), (x + 7, x + 14.6f) })
                g.Stroke(Svg($"M{left} {up - 7.8f} C{left + 2} {up - 10} {right - 2} {up - 10} {right} {up - 7.8f}"), c, 2);
        else if (mood == Mood.Neutral)
        {
            g.Line(c, 2, x - 13.6f, up - 7.4f, x - 7, up - 7.6f); g.Line(c, 2, x + 7, up - 7.6f, x + 14, up - 7.2f);
        }
        else g.Stroke(Svg($"M{x - 14} -5.4 L{x - 7.4f} -8.8 M{x + 7.6f} -8.8 L{x + 14.6f} -5.2"), c, 2.1f);
    }

    public static void Mouth(Pen g, float x, Mood mood, Eyes eyes)
    {
        var lip = Hex("8A3550");
        if (eyes == Eyes.Wide) { g.Dot(x, 14.6f, 3, 3.6f, Hex("9A2F4C")); return; }
        if (eyes == Eyes.Cross) { g.Stroke(Svg($"M{x - 5} 15.6 C{x - 2.6f} 12 {x + 2.6f} 12 {x + 5} 15.6"), lip, 2.3f); return; }
        switch (mood)
        {
            case Mood.Happy:
                float w = eyes == Eyes.Joy ? 7.4f : 6, h = eyes == Eyes.Joy ? 9 : 7;
                if (eyes == Eyes.Closed) { g.Stroke(Svg($"M{x - 4.6f} 12.6 C{x - 2} 15.4 {x + 2} 15.4 {x + 4.6f} 12.6"), lip, 2); return; }
                float low = 11.4f + h;
                g.Fill(Svg($"M{x - w} 11.4 C{x - 3} 12.6 {x + 3} 12.6 {x + w} 11.4 C{x + w} {low} {x - w} {low} {x - w} 11.4Z"), Hex("9A2F4C"));
                g.Dot(x, 9.2f + h * 0.86f, 2.9f, 1.5f, Hex("FF8096"));
                break;
            case Mood.Neutral: g.Stroke(Svg($"M{x - 4} 13.4 C{x - 1.6f} 14.4 {x + 1.6f} 14.4 {x + 4} 13.2"), lip, 1.9f); break;
            default:
                g.Stroke(Svg($"M{x - 4.8f} 15.8 C{x - 2.4f} 12 {x + 2.4f} 12 {x + 4.8f} 15.8"), lip, 2.1f);
                g.Body(Svg($"M{x + 15} 6 C{x + 18} 10 {x + 17} 13 {x + 14.8f} 13 C{x + 12.4f} 13 {x + 12} 10 {x + 15} 6Z"),
                    Hex("8EDCF8"), 0.4f);
                break;
        }
    }

    // ---- Hair ----

    internal static SKPoint TailPivot(Hair h, bool back) => h switch
    {
        Hair.Pony => back ? new(1, -14) : new(23, -12),
        Hair.Braid => back ? new(0, 8) : new(24, 8),
        Hair.Bun or Hair.Knot => new(back ? -7 : 7, -24),
        Hair.Long or Hair.Waves or Hair.Locs => new(0, -16),
        _ => new(0, -8)
    };

    // Hair that hangs or stands off: behind the head in the front view, on top of it from behind. It swings.
    static void HairTail(Pen g, Look k, bool back)
    {
        var c = k.HairColor;
        switch (k.Hair)
        {
            case Hair.Long when back:
                g.Body("M-28.6 -2 C-31 -24 -16 -34.6 0 -34.6 C16 -34.6 31 -24 28.6 -2 C31 12 29 26 25 35 C12 40 -12 40 -25 35 " +
                    "C-29 26 -31 12 -28.6 -2Z", c);
                Strands(g, c, "M0 -32 C-1 -20 -1 -14 -1 -6 M-13 6 C-14 18 -13 28 -12 34 M3 10 C3 22 4 30 4 37 M17 4 C18 16 17 26 16 33");
                Gloss(g, c);
                break;
            case Hair.Long: g.Body("M-24 -10 C-28 -34 28 -36 29 -8 C31 10 30 24 26 33 C18 38 4 37 -4 34 C-16 35 -24 30 -24 20Z",
                    c.Tone(-0.14f)); break;
            case Hair.Waves when back:
                g.Body("M-28.6 -4 C-30 -25 -16 -35 0 -35 C16 -35 30 -25 28.6 -4 C36 2 35 10 31 14 C37 20 34 29 27 30 " +
                    "C22 37 13 36 9 32 C4 38 -5 38 -9 32 C-14 37 -23 36 -27 30 C-34 29 -37 20 -31 14 C-35 10 -36 2 -28.6 -4Z", c);
                Strands(g, c, "M-18 0 C-24 8 -12 14 -18 25 M-5 2 C-11 10 2 17 -4 28 M9 2 C3 10 16 17 10 27 M21 2 C17 9 26 15 21 24");
                Gloss(g, c);
                break;
            case Hair.Waves:
                g.Body("M-25 -10 C-28 -35 28 -36 29 -8 C36 0 36 9 32 13 C38 19 34 28 27 29 C21 35 10 33 4 29 " +
                    "C-6 34 -20 33 -25 26 C-31 22 -30 15 -27 12 C-30 6 -28 -2 -25 -10Z", c.Tone(-0.14f));
                break;
            case Hair.Locs when back:
                for (int i = 0; i < 7; i++) Loc(g, k, -25 + i * 8.4f, i % 2 == 0 ? 21 : 27, i);
                g.Body("M-28.6 -1 C-31 -23 -16 -35 0 -35 C16 -35 31 -23 28.6 -1 C28 6 24 9 20 7 C14 11 8 11 4 8 " +
                    "C0 12 -8 12 -11 8 C-15 11 -20 10 -22 7 C-26 8 -28 4 -28.6 -1Z", c);
                Strands(g, c, "M-2 -33 C-14 -26 -20 -14 -21 4 M0 -33 C-6 -22 -8 -8 -7 6 M2 -33 C8 -22 10 -8 9 6 M4 -33 " +
                    "C16 -26 21 -14 22 3");
                break;
            case Hair.Locs:
                g.Body("M-22 -10 C-24 -34 28 -36 29 -8 L29 8 L-18 8Z", c.Tone(-0.14f));
                foreach (var (x, y) in new[] { (-26f, 16f), (12f, 24f), (20f, 25f), (28f, 20f) }) Loc(g, k, x, y, (int)x);
                break;
            case Hair.Bob when !back: g.Body("M-27 -8 C-28 -34 30 -36 30 -6 C31 8 30 18 26 23 C14 28 -14 28 -24 22 " +
                "C-28 14 -28 4 -27 -8Z", c.Tone(-0.14f)); break;
            case Hair.Afro when !back: foreach (var (x, y, r) in Cloud) g.Ball(x, y, r, c.Tone(-0.1f)); break;
            case Hair.Pony when back:
                g.Body("M-5 -17 C-18 -10 -19 12 -8 34 C-2 31 10 20 11 2 C11 -8 8 -15 5 -17Z", c);
                Strands(g, c, "M-5 -8 C-10 4 -10 14 -6 25 M3 -8 C3 4 1 13 -3 21"); g.Block(-6.4f, -19, 13, 7, 3, k.ClothC, 0.7f);
                break;
            case Hair.Pony: g.Body("M20 -17 C34 -27 44 -14 40 2 C39 12 34 20 29 21 C31 11 29 2 22 -5Z", c); break;
            case Hair.Bun:
                g.Ball(back ? -9 : 9, -33, 11, c);
                if (back) { Strands(g, c, "M-15 -37 C-11 -31 -6 -31 -2 -36"); g.Stroke("M-16 -26 C-11 -22.6 -6 -22.6 -2 -25.4",
                    k.ClothC, 2.8f); }
                break;
            case Hair.Knot:
                g.Ball(back ? -3 : 5, back ? -27 : -36, 8.4f, c);
                if (back) { Strands(g, c, "M-7 -30 C-4 -25 0 -25 2 -29"); g.Stroke("M-9 -20.6 C-5 -18.4 -1 -18.4 3 -20.6", k.ClothC,
                    2.6f); }
                break;
            case Hair.LowBun when back:
                g.Ball(0, 13.6f, 13.4f, k.ClothC); g.Ball(0, 14.4f, 11.4f, c.Tone(0.08f));
                Strands(g, c, "M-8 10 C-4 17 5 17 8 9 M-4 6 C-1 11 3 10 4 7");
                break;
            case Hair.LowBun: g.Ball(24, 15, 9.4f, c.Tone(-0.1f)); break;
            case Hair.Braid:
                float bx = back ? 0 : 26;
                for (int i = 0; i < 5; i++) g.Egg(bx + (i % 2 == 0 ? -1.5f : 1.5f), 10 + i * 7, 8 - i * 0.8f, 6, c, i % 2 == 0 ? 24
                    : -24, 0);
                g.Block(bx - 4.4f, 41, 8.8f, 4.6f, 2, k.ClothC, 0.6f);
                g.Body(Svg($"M{bx - 4} 45 L{bx + 4} 45 L{bx + 6} 53 C{bx + 1} 55 {bx - 2} 55 {bx - 6} 53Z"), c, 0.7f);
                break;
            case Hair.Pigtails:
                foreach (float s in new[] { -1f, 1f })
                    g.At(s * 28, 6, () =>
                    {
                        g.Body("M-2 -5 C12 -8 15 12 5 25 C-5 20 -9 6 -2 -5Z", back ? c : c.Tone(-0.06f)); g.Ball(0, -4, 4.4f, k.ClothC);
                    }, sx: s);
                break;
            case Hair.Puffs:
                foreach (float s in new[] { -1f, 1f }) { Puff(g, 20 * s, -29, 12.4f,
                    c); if (back) g.Stroke(Svg($"M{s * 9} -24 C{s * 11} -20 {s * 15} -18 {s * 19} -17.4"), k.ClothC, 3); }
                break;
        }
    }

    static void Loc(Pen g, Look k, float x, float end, int i)
    {
        g.At(x, 0, () => Limb(g, 4.6f, 4, end, k.HairColor.Tone(i % 2 == 0 ? -0.08f : 0.06f), 0));
        g.Bar(x - 4.2f, end - 3, 8.4f, 3.4f, 1.6f, i % 3 == 0 ? k.ClothC : Sun);
    }

    // The back of the head. Each style shows its cut: neck line, parting, whorl or shaved sides.
    static void Crown(Pen g, Look k)
    {
        var c = k.HairColor;
        switch (k.Hair)
        {
            case Hair.Bald:
                g.Body("M-28 2 C-28 -6 -26 -10 -24 -11 C-12 -4 12 -4 24 -11 C26 -10 28 -6 28 2 C27 10 23 13 17 14 L10 11 L3 14 " +
                    "L-4 11 L-11 14 C-23 14 -27 10 -28 2Z", c);
                g.Dot(-9, -19, 6, 3, White.A(0.4f), -18); return;
            case Hair.Curly:
                foreach (var (x, y, r) in Curls) g.Ball(-x, y, r, c);
                foreach (var (x, y, r) in new[] { (-14f, 8f, 11f), (0f, 11f, 11f), (14f, 8f, 11f), (-10f, -8f, 13f),
                    (10f, -8f, 13f), (0f, -2f, 12f) })
                    g.Ball(x, y, r, c);
                return;
            case Hair.Afro:
                foreach (var (x, y, r) in Cloud) g.Ball(-x, y, r, c);
                for (int i = 0; i < 13; i++)
                {
                    // Curls in rings around the crown, smaller towards the middle.
                    float a = i * 2.4f, r = 22 * MathF.Sqrt((13 - i) / 13f);
                    g.Egg(MathF.Cos(a) * r, -10 + MathF.Sin(a) * r, 12, 11.4f, c, 0, 0.22f);
                }
                return;
            case Hair.Buzz:
                g.Body(CROPPED, c.Mix(k.Skin, 0.28f), 0.7f);
                Strands(g, c, "M2 -15 C6 -18 8 -12 3 -10 C-4 -8 -7 -17 0 -21");
                return;
            case Hair.Quiff:
                g.Body(CROPPED, c.Mix(k.Skin, 0.34f), 0.7f);
                g.Body("M-28 -9 C-31 -31 -13 -42 5 -43 C17 -44 27 -40 26 -34 C30 -28 30 -18 28 -9 C15 -3 -13 -3 -28 -9Z", c);
                Strands(g, c, "M-17 -12 C-14 -26 -4 -34 10 -37 M-3 -9 C-1 -22 8 -30 18 -32 M12 -9 C13 -18 18 -24 23 -26");
                Gloss(g, c); return;
            case Hair.Knot:
                g.Body(CROPPED, c.Mix(k.Skin, 0.4f), 0.7f);
                g.Body("M-27.6 -8 C-29 -24 -14 -34 0 -34 C14 -34 29 -24 27.6 -8 C14 -5 -14 -5 -27.6 -8Z", c);
                Strands(g, c, "M-21 -10 C-18 -16 -12 -20 -7 -22 M-6 -8 C-6 -13 -5 -16 -4 -19 M9 -8 C7 -14 4 -17 1 -20 M22 -10 " +
                    "C17 -17 11 -20 4 -22");
                return;
            case Hair.Spiky:
                Rounded(g, "M-28 2 L-36 -6 L-29 -11 L-36 -22 L-26 -23 L-27 -36 L-14 -32 L-8 -43 L1 -34 L12 -42 L15 -31 L28 -34 " +
                    "L26 -22 L36 -19 L29 -10 L35 -3 L28 3 L23 12 L15 9 L9 16 L2 10 L-6 16 L-12 9 L-21 12Z", c);
                Strands(g, c, "M-12 -14 L-8 -24 L-3 -15 M6 -16 L11 -25 L15 -15 M-16 0 L-11 -8 L-7 0 M3 -1 L8 -9 L13 0"); return;
            case Hair.Bob:
                g.Body("M-29 -2 C-31 -24 -16 -34.6 0 -34.6 C16 -34.6 31 -24 29 -2 C31.6 10 32 18 29 25 C10 22 -10 22 -29 25 " +
                    "C-32 18 -31.6 10 -29 -2Z", c);
                Strands(g, c, "M0 -33 L0 -24 M-16 8 L-17 21 M-5 12 L-5 20 M7 12 L7 20 M18 8 L19 21"); Gloss(g, c); return;
            case Hair.Pixie:
                g.Body("M-28.4 -3 C-31 -24 -18 -35 0 -35 C18 -35 31 -24 28.4 -3 C27 3 24 6 20 6 C14 8 9 12 0 18 " +
                    "C-9 12 -14 8 -20 6 C-24 6 -27 3 -28.4 -3Z", c);
                Strands(g, c, "M-20 -4 C-13 2 -6 5 0 10 M20 -4 C13 2 6 5 0 10 M-17 -16 C-9 -8 -4 -4 0 0 M17 -16 C9 -8 4 -4 0 0");
                Gloss(g, c); return;
            case Hair.Long or Hair.Waves or Hair.Locs: return; // the hanging hair covers the head
            case Hair.Short:
                g.Body("M-28.4 -2 C-31 -23 -16 -34.4 0 -34.4 C16 -34.4 31 -23 28.4 -2 C27.8 6 25 10 21 12 L16 8.6 L11 14 " +
                    "L5.4 9.6 L0 14.6 L-5.4 9.6 L-11 14 L-16 8.6 L-21 12 C-25 10 -27.8 6 -28.4 -2Z", c);
                Strands(g, c, "M2 -18 C7 -21 9 -14 3 -12 C-5 -10 -8 -20 0 -24 M-18 -6 C-17 0 -15 4 -13 7 M17 -6 C17 0 16 4 14 7 " +
                    "M-2 -2 C-2 3 -2 5 -1 8");
                Gloss(g, c); return;
            case Hair.Pony:
                g.Body(NAPE, c); Strands(g, c,
                    "M-23 4 C-18 -6 -10 -12 -4 -14 M23 4 C18 -6 10 -12 6 -14 M-10 13 C-9 2 -5 -8 -1 -12 M12 13 C10 2 6 -8 3 -12");
                    return;
            case Hair.Bun:
                g.Body(NAPE, c); Strands(g, c,
                    "M-24 2 C-22 -12 -17 -20 -12 -25 M-10 13 C-12 -2 -11 -14 -9 -23 M6 14 C4 -4 -1 -16 -6 -23 M22 6 " +
                    "C17 -10 8 -19 -2 -24");
                    return;
            default: // parted in the middle: low bun, braid, pigtails and puffs
                g.Body(NAPE, c);
                g.Stroke("M0 -33 L0 6", k.Skin.Mix(c, 0.35f), 1.7f);
                Strands(g, c, k.Hair == Hair.Puffs ? "M-6 8 C-14 -2 -18 -12 -19 -20 M6 8 C14 -2 18 -12 19 -20"
                    : "M-22 -8 C-16 0 -9 5 -3 8 M22 -8 C16 0 9 5 3 8 M-14 -22 C-10 -10 -6 -2 -2 4 M14 -22 C10 -10 6 -2 2 4");
                return;
        }
    }

    // Hair over the forehead.
    static void Fringe(Pen g, Look k)
    {
        var c = k.HairColor;
        const string swept = "M-27.6 -1 C-32 -24 -17 -34 2 -33.6 C21 -33 31 -20 28 3 C27 5 26 4 25 2 C24 -8 14 -18 -3 -19 " +
            "C-14 -18 -24 -11 -27.6 -1Z";
        switch (k.Hair)
        {
            case Hair.Short:
                g.Body("M-27.6 -4 C-32 -24 -17 -35 2 -34.4 C21 -34 32 -20 28.6 1 C28 4 27 5 25.4 4 C25 -2 23 -6 19 -10 " +
                    "C12 -8 6 -9 1 -13 C-7 -8 -17 -8 -22.6 -11 C-25 -9 -26.6 -7 -27.6 -4Z", c); break;
            case Hair.Quiff:
                g.Body("M-26 -9 C-30 -22 -26 -40 -6 -42 C14 -43 31 -30 29 2 C28 5 27 5 25.6 4 C25 -4 22 -10 17 -14 " +
                    "C4 -12 -14 -14 -22 -19 C-24 -16 -25 -12 -26 -9Z", c);
                g.Stroke("M-20 -24 C-16 -32 -6 -35 4 -34", c.Tone(0.55f).A(0.5f), 3); return;
            case Hair.Curly: foreach (var (x, y, r) in Curls) g.Ball(x, y, r, c); return;
            case Hair.Bald:
                g.Body("M21 -14 C30 -13 31 3 26 9 C24 8 23 4 22.6 0Z", c, 0.8f); g.Dot(-9, -21, 6.4f, 3, White.A(0.5f), -18);
                g.Body("M-27 -6 C-28 -11 -26 -14 -24 -14 C-23 -10 -24 -6 -26 -1Z", c, 0.6f); return;
            case Hair.Spiky:
                Rounded(g, "M-27 -5 L-35 -12 L-28 -18 L-32 -30 L-20 -29 L-16 -41 L-5 -34 L5 -43 L11 -33 L24 -36 L24 -24 L35 -20 " +
                    "L29 -11 L33 -2 L27 4 L23 -6 L17 -12 L10 -6 L4 -14 L-5 -6 L-10 -14 L-20 -7 L-23 -12Z", c); return;
            case Hair.Buzz: g.Body("M-27 -7 C-30 -24 -16 -33 1 -32.6 C19 -32.4 30 -21 27.6 0 C27 3 26 3 25 1 " +
                "C24 -8 20 -13 14 -16 C2 -18 -12 -17 -21 -14 C-24 -12 -26 -10 -27 -7Z", c.Mix(k.Skin, 0.24f), 0.7f); return;
            case Hair.Knot: g.Body("M-26 -10 C-29 -25 -16 -33.6 1 -33.4 C19 -33 30 -21 27.6 -2 C26 -9 22 -16 14 -20 " +
                "C2 -22 -12 -21 -20 -16 C-23 -14 -25 -12 -26 -10Z", c); break;
            case Hair.Afro: foreach (var (x, y, r) in new[] { (-20f, -18f, 9f), (-10f, -23f, 10f), (1f, -24f, 10f),
                    (12f, -21f, 10f), (21f, -14f, 9f), (26f, -4f, 7f) }) g.Ball(x, y, r, c); return;
            case Hair.Bob:
                g.Body("M-28.6 6 C-33 -24 -17 -35.4 2 -35 C21 -34.6 33 -20 29.6 12 C28 19 24 20 21 18 C23 8 22 -2 17 -10 " +
                    "C6 -5 -14 -5 -23 -11 C-25.4 -6 -26 2 -28.6 6Z", c); break;
            case Hair.Pony:
                g.Body("M-27.6 -2 C-32 -24 -17 -35 2 -34.4 C21 -34 31 -20 28 1 C27 3 26 3 25 2 C24 -6 21 -12 16 -16 " +
                    "C6 -17 -4 -18 -9 -21 C-14 -15 -22 -10 -27.6 -2Z", c);
                g.Block(20, -17, 8, 9, 3.4f, k.ClothC, 0.7f); break;
            case Hair.Pixie:
                g.Body("M-28 2 C-33 -23 -17 -36 3 -35 C22 -34 32 -20 28.6 2 C27 6 25 5 24.6 2 C24 -7 20 -13 15 -16 " +
                    "C11 -8 -3 -2 -20 -3 C-23 -3 -26 -1 -28 2Z", c);
                Strands(g, c, "M10 -20 C2 -12 -8 -8 -18 -7"); break;
            case Hair.Long or Hair.Waves:
                g.Body("M-28 10 C-33 -22 -17 -35.4 2 -35 C21 -34.6 33 -20 30 10 C30 20 29 26 27 30 C23 28 22 22 22.6 14 " +
                    "C23 2 20 -8 11 -17 C2 -8 -14 -5 -23 -8 C-26 -2 -26 6 -28 10Z", c); break;
            case Hair.Locs:
                g.Body(swept, c); Loc(g, k, 26, 16, 1);
                Strands(g, c, "M0 -32 C-10 -30 -18 -24 -22 -15 M4 -32 C4 -28 2 -23 -2 -20 M9 -32 C15 -28 20 -20 23 -10"); return;
            case Hair.Bun or Hair.LowBun: g.Body(swept, c); break;
            default: // parted in the middle
                g.Body("M-28 3 C-32 -24 -17 -34.4 -2 -34 C18 -34.4 32 -22 28.6 4 C27 6 26 5 25 2 C24 -8 12 -16 -6 -24 " +
                    "C-12 -16 -24 -10 -28 3Z", c);
                Strands(g, c, "M-5 -33 L-6 -25"); break;
        }
        g.Stroke("M-17 -22 C-11 -28 -3 -30 6 -29", c.Tone(0.55f).A(0.5f), 3.4f);
    }

    static void Gloss(Pen g, SKColor c) => g.Stroke("M-18 -17 C-12 -24 -4 -27 5 -27", c.Tone(0.55f).A(0.42f), 3.4f);

    static void Strands(Pen g, SKColor c, string svg) => g.Stroke(svg, c.Tone(-0.42f).A(0.5f), 1.7f);

    static void Puff(Pen g, float x, float y, float r, SKColor c)
    {
        for (int i = 0; i < 7; i++) { float a = i * MathF.Tau / 7; g.Ball(x + MathF.Cos(a) * r * 0.62f, y
            + MathF.Sin(a) * r * 0.62f, r * 0.5f, c); }
        g.Ball(x, y, r * 0.74f, c);
    }

    // Pointed outlines get soft tips, as if carved from wood.
    static void Rounded(Pen g, string svg, SKColor c)
    {
        using var p = SKPath.ParseSvgPathData(svg);
        g.Stroke(p, c, 3.4f);
        g.Body(p, c);
    }

    static readonly (float, float, float)[] Curls =
        [(24, 2, 8), (27, -8, 9), (-25, -9, 7.6f), (22, -20, 10.6f), (-21, -19, 9.6f), (10, -28, 11), (-9, -27, 11), (0, -22, 9),
            (14, -16, 8)];

    static readonly (float, float, float)[] Cloud =
        [(-29, 2, 10), (-34, -12, 11), (-29, -27, 12), (-16, -38, 12), (0, -42, 12), (17, -38, 12), (30, -27, 12), (34, -12, 11),
            (30, 3, 10), (20, 12, 9), (-19, 12, 9), (0, -12, 30)];

    // ---- Hats and other things on heads ----

    static void Headwear(Pen g, Look k, bool back)
    {
        var c = k.ClothC;
        float s = back ? -1 : 1;
        foreach (var on in new[] { Extras.Headphones, Extras.Band, Extras.Cap, Extras.Visor, Extras.Beanie, Extras.Hat,
            Extras.Beret, Extras.Bow, Extras.Flowers, Extras.Bowler, Extras.Cone })
        {
            if (!k.Extras.HasFlag(on)) continue;
            switch (on)
            {
                case Extras.Headphones:
                    g.Stroke("M-27 0 C-30 -44 30 -44 27 0", c, 4.4f); g.Block(19, -6, 11, 18, 5, c);
                    if (back) g.Block(-30, -6, 11, 18, 5, c);
                    break;
                case Extras.Band:
                    g.Stroke(back ? "M-28.4 -9 C-16 -3 16 -3 28.4 -9" : "M-28.6 -10 C-20 -17 16 -18 28.6 -8", c, 5.4f);
                    if (back && k.Hair is Hair.Knot or Hair.Short) g.Stroke("M0 -5 L-5 4 M0 -5 L5 3", c, 3);
                    break;
                case Extras.Cap:
                    g.Body("M-28.6 -9 C-30 -30 -16 -38 0 -38 C16 -38 30 -30 28.6 -9 C16 -14 -16 -14 -28.6 -9Z", c);
                    if (!back) g.Body("M-28 -12 C-40 -12 -43 -4 -39 -3 C-28 -7 -8 -9 4 -12.6 C-8 -15 -20 -15 -28 -12Z", c.Tone(-0.18f));
                    else { g.Fill("M-9 -11.4 C-8 -20 8 -20 9 -11.4 C4 -12.6 -4 -12.6 -9 -11.4Z",
                        k.HairColor); g.Stroke("M-9 -11.4 C-8 -20 8 -20 9 -11.4", c.Tone(-0.4f), 1.8f);
                        g.Stroke("M0 -37 L0 -19 M-19 -31 C-15 -26 -14 -20 -14 -14 M19 -31 C15 -26 14 -20 14 -14",
                            c.Tone(-0.3f).A(0.5f), 1.4f); }
                    g.Ball(0, -38, 2.8f, c.Tone(0.3f));
                    break;
                case Extras.Visor:
                    g.Stroke(back ? "M-28.4 -12 C-16 -7 16 -7 28.4 -12" : "M-28.4 -12 C-16 -19 16 -19 28.4 -11", c, 6);
                    if (!back) g.Body("M-28 -12 C-40 -12 -43 -4 -39 -3 C-28 -7 -8 -9 4 -13 C-8 -16 -20 -16 -28 -12Z", c.Tone(0.16f));
                    break;
                case Extras.Beanie:
                    g.Body("M-28 -10 C-30 -32 -16 -42 0 -42 C16 -42 30 -32 28 -10Z", c);
                    g.Block(-30, -17, 60, 10.6f, 5, c.Tone(0.16f), 0.8f); g.Ball(0, -43, 5, c.Tone(0.3f));
                    for (int i = 0; i < 8; i++) g.Line(c.Tone(-0.3f).A(0.5f), 1.4f, -23 + i * 6.6f, -14.4f, -23 + i * 6.6f, -9.4f);
                    break;
                case Extras.Hat:
                    g.Egg(0, -14, 42, 12, c, -3 * s, 0); g.Body("M-24 -18 C-24 -42 24 -42 24 -18 C14 -11 -14 -11 -24 -18Z", c);
                    g.Stroke("M-23.6 -20 C-14 -13 14 -13 23.6 -20", k.ClothA, 4.6f);
                    if (back) g.Stroke("M6 -15 L3 -6 M6 -15 L11 -7", k.ClothA, 3.4f);
                    break;
                case Extras.Beret:
                    g.At(0, 0, () => g.Body("M-28 -15 C-39 -20 -30 -35 -6 -37 C17 -39 38 -33 36 -23 C35 -16 28 -14 24 -15 " +
                        "C8 -20 -14 -19 -28 -15Z", c.Tone(-0.04f)), sx: s);
                    g.Line(c.Tone(-0.2f), 3, 0, -36, 2 * s, -41);
                    break;
                case Extras.Bow:
                    float x = back ? 0 : 12, y = back ? -22 : -33;
                    g.Body(Svg($"M{x} {y} L{x - 13} {y - 8} C{x - 16} {y} {x - 15} {y + 5} {x - 12} {y + 8}Z"), c, 0.8f);
                    g.Body(Svg($"M{x} {y} L{x + 13} {y - 8} C{x + 16} {y} {x + 15} {y + 5} {x + 12} {y + 8}Z"), c, 0.8f);
                    g.Ball(x, y, 4, c.Tone(-0.1f));
                    break;
                case Extras.Flowers:
                    for (int i = 0; i < 6; i++)
                    {
                        float u = i / 5f * 2 - 1, fy = back ? -13 + 7 * (1 - u * u) : -11 - 11 * (1 - u * u);
                        g.Ball(u * 26, fy, 4.6f, i % 3 == 0 ? Pink : i % 3 == 1 ? Sun : White);
                        g.Dot(u * 26, fy, 1.5f, i % 3 == 1 ? White : Orange);
                    }
                    break;
                case Extras.Bowler:
                    g.Egg(3 * s, -27, 21, 6, k.ClothB, 8 * s, 0);
                    g.Body(back ? "M-18 -28 C-20 -49 10 -51 13 -31 C4 -25 -9 -24 -18 -28Z"
                        : "M18 -28 C20 -49 -10 -51 -13 -31 C-4 -25 9 -24 18 -28Z", k.ClothB);
                    g.Ball(17 * s, -35, 4, c); g.Dot(17 * s, -35, 1.6f, Sun);
                    break;
                case Extras.Cone:
                    g.Body("M-15 -27 C-8 -42 -3 -56 0 -60 C3 -56 9 -42 15 -27 C6 -22 -6 -22 -15 -27Z", k.ClothA);
                    g.Ball(0, -58, 5, c); g.Ball(-3, -34, 3.2f, c); g.Ball(4, -43, 2.6f, Sun);
                    g.Stroke("M-14 -27 C-6 -22.6 6 -22.6 14 -27", White, 3);
                    break;
            }
        }
    }
}
