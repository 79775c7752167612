using SkiaSharp;
using static Art.Motion;
using static Art.Palette;
using static Art.Outline;

namespace Art;

/// <summary>
/// A pug, 48 high. It shares pose and parts with people: the feet of the pose are its front paws, the arms its hind legs,
/// Lean lifts the chest, and Hair wags the tail.
/// </summary>
public sealed record Pug(SKColor Fur, SKColor Collar) : IFigure
{
    public static readonly Pug[] Pack =
        [new(Hex("F4CF9B"), Coral), new(Hex("FBE3C0"), Blue), new(Hex("8A7391"), Sun), new(Hex("D9A878"), Mint)];

    static readonly SKColor Mask = Hex("5B4562");

    /// <summary>From the hip to the ground.</summary>
    const float LEG_LENGTH = 13;

    public Build Build => Build.Person;
    public SKPoint TailPivot(bool back) => default;

    public int Arrange(in Pose p, bool back, Span<Placed> parts)
    {
        float f = back ? -1 : 1, tall = 1 + p.Squash, jump = p.Jump;
        var all = SKMatrix.CreateTranslation(0, -p.Jump).PreConcat(SKMatrix.CreateScale(1 / tall, tall));
        var body = all.PreConcat(Rig.At(new(12 * f, -13 - p.Lift), p.Lean * f, 1 / (1 + p.Breath), 1
            + p.Breath)).PreConcat(SKMatrix.CreateTranslation(-12 * f, 13));
        var head = body.PreConcat(Rig.At(new(-8 * f, -29), -p.Head * f));
        var tail = body.PreConcat(Rig.At(new(20 * f, -27), p.Hair));
        int n = 0;
        // The far pair of legs first, the near pair last.
        void Leg(Span<Placed> list, float x, float y, float turn, Part part, float up = 0)
        {
            var hip = body.MapPoint(x * f, -13);
            float reach = 1;
            if (jump <= 0 && MathF.Abs(turn) < 32)
            {
                // Paws that stand stay on the ground, however the back is tilted; a step ahead also leads down the picture, or up it.
                float ahead = LEG_LENGTH * MathF.Tan(turn * MathF.PI / 180), down = -hip.Y + f * ahead * Iso.RISE / Iso.ACROSS - up;
                turn = MathF.Atan2(ahead, down) * 180 / MathF.PI;
                reach = Math.Clamp(MathF.Sqrt(ahead * ahead + down * down) / LEG_LENGTH, 0.6f, 1.8f);
            }
            list[n++] = new(part, Rig.At(new(hip.X, hip.Y + y), turn * f, 1, reach), turn);
        }
        Leg(parts, -10, -2, p.FarFoot.Tilt, Part.Leg, p.FarFoot.Up);
        Leg(parts, 9, -3, p.FarArm.Turn, Part.Foot, p.FarArm.Up);
        if (back) parts[n++] = new(Part.Skull, head);
        else parts[n++] = new(Part.Tail, tail);
        if (back) parts[n++] = new(Part.Top, head);
        parts[n++] = new(Part.Torso, body);
        if (back) parts[n++] = new(Part.Tail, tail);
        Leg(parts, 18, 0, p.NearArm.Turn, Part.Foot, p.NearArm.Up);
        Leg(parts, -3, 1, p.NearFoot.Tilt, Part.Leg, p.NearFoot.Up);
        if (back) return n;
        parts[n++] = new(Part.Skull, head);
        parts[n++] = new(Part.Face, head.PreConcat(SKMatrix.CreateTranslation(-p.Look, p.Nod)));
        parts[n++] = new(Part.Top, head);
        return n;
    }

    public void Paint(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn)
    {
        float f = back ? -1 : 1;
        switch (part)
        {
            case Part.Leg: Figures.Limb(g, 4.4f, 4.2f, 9, Fur, 0); g.Egg(-1.4f * f, 11, 5.2f, 3.8f, Fur.Tone(0.1f), 0, 0); break;
            case Part.Foot: Figures.Limb(g, 5.8f, 4.2f, 9, Fur, 0); g.Egg(-1.4f * f, 11, 5.4f, 3.8f, Fur.Tone(0.1f), 0, 0); break;
            case Part.Torso:
                g.Egg(7 * f, -20, 18, 12, Fur, 0, 0.3f);
                if (back) break;
                g.Egg(-4, -19, 9.6f, 10.4f, Fur.Tone(0.2f), 0, 0);
                break;
            case Part.Tail:
                g.Stroke(Svg($"M0 2 C{7 * f} -2 {8 * f} -11 {1 * f} -11 C{-5 * f} -11 {-5 * f} -4 {0} -4"), Fur.Tone(-0.3f), 6);
                g.Stroke(Svg($"M0 2 C{7 * f} -2 {8 * f} -11 {1 * f} -11 C{-5 * f} -11 {-5 * f} -4 {0} -4"), Fur.Tone(0.06f), 4.2f);
                break;
            case Part.Skull:
                g.Stroke("M-11 11 C-5 15 5 15 11 11", Collar, 4);
                g.Body("M-17 1 C-18 -12 -9 -16 0 -16 C9 -16 18 -12 17 1 C16 11 9 14 0 14 C-9 14 -16 11 -17 1Z", Fur);
                if (back) g.Stroke("M-6 -2 C-2 0 2 0 6 -2 M-5 4 C-2 5.6 2 5.6 5 4", Fur.Tone(-0.34f).A(0.5f), 1.6f);
                else g.Ball(-3, 15, 2.8f, Sun);
                break;
            case Part.Top:
                foreach (float s in new[] { -1f, 1f })
                    g.At(14 * s, -11, () => g.Body("M-5 -3 C0 -7 7 -3 7 5 C7 10 3 11 1 7 C-1 4 -5 2 -5 -3Z", Mask, 0.7f), sx: s);
                break;
            case Part.Face:
                g.Body("M-13 5 C-13 -1 -8 -2 -3.4 -1 C1 -2 8 -1 8 5 C8 11 3 13 -2.6 13 C-8 13 -13 11 -13 5Z", Mask, 0.6f);
                g.Stroke("M-8 -11 C-5 -9 0 -9 3 -11 M-6 -8 C-4 -7 -1 -7 1 -8", Fur.Tone(-0.36f).A(0.6f), 1.4f);
                foreach (var (x, w) in new[] { (-11f, 3.7f), (6f, 4f) })
                    if (eyes == Eyes.Closed) g.Stroke(Svg($"M{x - 3.6f} -1 C{x - 1} 1.4 {x + 1} 1.4 {x + 3.6f} -1"), Ink, 2);
                    else if (eyes == Eyes.Joy) g.Stroke(Svg($"M{x - 3.6f} 1 C{x - 1} -3.4 {x + 1} -3.4 {x + 3.6f} 1"), Ink, 2.2f);
                    else { g.Dot(x, -1.4f, w + 0.9f, 5, White); g.Dot(x, -1, w, 4.3f, Hex("3B2748")); g.Dot(x - 1.2f, -2.6f, 1.5f, White); }
                g.Dot(-2.8f, 2.4f, 3.2f, 2.2f, Hex("2E2038")); g.Dot(-3.8f, 1.8f, 1, 0.6f, White.A(0.7f));
                g.Stroke("M-2.8 4.4 C-3 7 -7 8 -8.4 6 M-2.8 4.4 C-2.6 7 2 8 3.4 6", Hex("2E2038"), 1.5f);
                if (eyes is Eyes.Joy or Eyes.Open) g.Body("M-5 7.4 L0 7.4 C0.6 12.6 -5.6 12.6 -5 7.4Z", Hex("FF8096"), 0.6f);
                break;
        }
    }

    // ---- How pugs move ----

    public static readonly Clip Run = new("Pug running", 0.36f, s =>
    {
        // A gallop: gather, leap, stretch; ears and tail stay behind.
        float u = s / 0.36f, g = Wave(u, 1), h = Wave(u, 1, 0.18f);
        return new()
        {
            NearFoot = new(0, 0, 42 * g), FarFoot = new(0, 0, 42 * h), NearArm = new(-42 * h), FarArm = new(-42 * g),
            Jump = 4 * MathF.Max(0, Wave(u, 1, -0.1f)),
            Lean = 7 * Wave(u, 1, 0.3f), Head = 5 * Wave(u, 1, 0.15f), Squash = 0.05f * Wave(u, 1, 0.45f), Hair = 14 * g, Eyes = Eyes.Joy
        };
    }, Stride: 0.72f);

    /// <summary>A busy little walk; the legs move in crosswise pairs and the rump swings.</summary>
    public static readonly Clip Walk = new("Pug walking", 0.36f, s =>
    {
        float u = s / 0.36f, lift = MathF.Abs(Wave(u, 1, 0.25f));
        Step one = Paw(u), other = Paw(u + 0.5f);
        return new()
        {
            NearFoot = one, FarFoot = other, NearArm = new(other.Tilt, Up: other.Up), FarArm = new(one.Tilt, Up: one.Up),
            Lift = 1.4f * lift, Lean = 2.4f * Wave(u, 1, 0.1f), Head = 3 * Wave(u, 0.5f, 0.1f), Hair = 15 * Wave(u, 1, 0.2f)
        };
    }, Stride: PAW_STRIDE);

    const float PAW_STRIDE = 0.34f;

    /// <summary>On the ground a paw moves back exactly as fast as the pug moves on; then it is lifted and set ahead again.</summary>
    static Step Paw(float u)
    {
        const float duty = 0.6f, half = PAW_STRIDE * 100 * duty * Iso.ACROSS / 2;
        u -= MathF.Floor(u);
        float w = (u - duty) / (1 - duty), ahead = u < duty ? half - 2 * half * u / duty : half * -MathF.Cos(w * MathF.PI);
        return new(0, u < duty ? 0 : 3.4f * MathF.Sin(w * MathF.PI), MathF.Atan(ahead / LEG_LENGTH) * 180 / MathF.PI);
    }

    public static readonly Clip Sit = new("Pug sitting", 2.4f, s => new()
    {
        Lean = 26, Lift = -5, Head = 20 + 7 * Key(s, 1, 0, 1.2f, -1, 1.8f, -1, 2, 0), NearArm = new(58), FarArm = new(54),
        NearFoot = new(0, 0, 4), FarFoot = new(0, 0, 2),
        Hair = 22 * Wave(s, 0.3f), Breath = 0.02f * Wave(s, 0.6f), Look = Key(s, 0.9f, 0, 1.15f, 1.6f, 1.8f, 1.4f, 2.05f, 0),
        Eyes = s is > 1.1f and < 1.22f ? Eyes.Closed : Eyes.Open
    });

    /// <summary>Belly on the floor, legs out, tail slowly wagging; rests take 3 seconds.</summary>
    public static readonly Clip Lie = new("Pug lying", 3, s => new()
    {
        Lift = -8, Lean = -2, NearFoot = new(0, 0, 78), FarFoot = new(0, 0, 74), NearArm = new(-66), FarArm = new(-70),
        Head = 3 * Wave(s, 3), Nod = 0.6f,
        Breath = 0.024f * Wave(s, 1), Hair = 16 * Wave(s, 0.75f), Look = 1.4f * Wave(s, 3, 0.2f), Eyes = s is > 1.6f and < 1.74f
            ? Eyes.Closed : Eyes.Open
    });

    public static readonly Clip Sleep = new("Pug sleeping", 3, s => new()
    {
        Lift = -8.6f, Lean = -6, NearFoot = new(0, 0, 80 + 5 * Key(s, 2, 0, 2.1f, 1, 2.2f, 0, 2.3f, 1, 2.4f, 0)),
        FarFoot = new(0, 0, 78), NearArm = new(-70), FarArm = new(-74),
        Head = 12 - 2 * Wave(s, 1.5f), Nod = 1, Breath = 0.05f * Wave(s, 1.5f), Hair = -10, Eyes = Eyes.Closed
    });

    public static readonly Clip Jump = new("Pug jumping", 0.7f, s =>
    {
        float air = s is > 0.16f and < 0.5f ? (s - 0.16f) / 0.34f : 0, up = 4 * air * (1 - air);
        return new()
        {
            Jump = 20 * up, Squash = Key(s, 0, 0, 0.13f, -0.16f, 0.22f, 0.12f, 0.44f, 0.04f, 0.55f, -0.14f, 0.64f, 0.03f, 0.7f, 0),
            Lean = Key(s, 0.1f, 0, 0.24f, 17, 0.46f, -10, 0.6f, 0),
            NearFoot = new(0, 0, 56 * up), FarFoot = new(0, 0, 48 * up), NearArm = new(-44 * up), FarArm = new(-38 * up),
            Head = 9 * up, Hair = 24 * Wave(s, 0.23f), Eyes = Eyes.Joy
        };
    }, Loop: false);
}
