using static Art.Motion;

namespace Art;

/// <summary>
/// A pose as a function of time. Length is in seconds; walks also know how far one loop carries a grown person
/// (Stride, in world units), so that the game can drive them by distance.
/// </summary>
public sealed record Clip(string Name, float Length, Func<float, Pose> Keys, bool Loop = true, float Stride = 0)
{
    const float DRAG = 0.07f; // seconds by which hair and forearms stay behind

    /// <summary>The pose after some seconds, with hair and forearms following through.</summary>
    public Pose At(float s)
    {
        float t = Wrap(s);
        Pose now = Keys(t), then = Keys(Loop ? Wrap(s - DRAG) : MathF.Max(t - DRAG, 0));
        float tilt = now.Lean + now.Head, turned = tilt - (then.Lean + then.Head);
        float fall = then.Lift + then.Jump - now.Lift - now.Jump;
        return now with
        {
            Hair = now.Hair + Math.Clamp(tilt * 0.45f + turned * 0.9f - fall * 2.4f, -24, 24),
            NearArm = Follow(now.NearArm, then.NearArm),
            FarArm = Follow(now.FarArm, then.FarArm),
        };
    }

    float Wrap(float s) => Loop ? s - MathF.Floor(s / Length) * Length : Math.Clamp(s, 0, Length);

    static Arm Follow(Arm now, Arm then) => now with { Bend = now.Bend + Math.Clamp((then.Turn - now.Turn) * 0.4f, -14, 30) };
}

/// <summary>How the people of the market move.</summary>
public static class Clips
{
    // ---- Standing ----

    public static readonly Clip Stand = new("Standing", 7.2f, s =>
    {
        float b = Wave(s, 2.4f), w = Wave(s, 7.2f);
        return new()
        {
            Breath = 0.014f * b, Head = 1.2f * Wave(s, 3.6f, -0.1f), Sway = 0.9f * w, Lean = -0.5f * w, Look = 0.8f * Wave(s, 7.2f, 0.2f),
            NearArm = new(-3 - b * 1.6f, 10), FarArm = new(5 + b * 1.6f, 10), Eyes = Blink(s, 0.9f, 3.3f, 5.9f)
        };
    });

    public static readonly Clip LookAround = new("Looking around", 3.6f, s => new()
    {
        // Eyes first, then the head, then the shoulders; a blink in each turn.
        Look = Key(s, 0, 0, 0.35f, 3.4f, 1.3f, 3.2f, 1.75f, -3.6f, 2.8f, -3.4f, 3.25f, 0),
        Nod = Key(s, 0, 0, 0.3f, 0.8f, 0.6f, -1.2f, 1.4f, -0.6f, 1.6f, 1, 2, -1.4f, 3, 0),
        Head = Key(s, 0.05f, 0, 0.5f, 6, 1.4f, 5, 1.95f, -6, 2.9f, -5, 3.4f, 0),
        Lean = Key(s, 0.15f, 0, 0.7f, 3, 1.5f, 3, 2.15f, -3.4f, 2.9f, -3, 3.5f, 0),
        Sway = Key(s, 0.2f, 0, 0.7f, -1.6f, 1.5f, -1.6f, 2.2f, 1.6f, 3, 1.4f, 3.5f, 0),
        Breath = 0.012f * Wave(s, 1.8f),
        NearArm = new(Key(s, 0.2f, -3, 0.8f, 6, 1.5f, 5, 2.3f, -12, 3, -11, 3.5f, -3), 12),
        FarArm = new(Key(s, 0.2f, 5, 0.8f, 12, 1.5f, 11, 2.3f, -2, 3, 0, 3.5f, 5), 12),
        Eyes = Blink(s, 0.16f, 1.5f, 3.2f)
    });

    /// <summary>Tapping a foot, a sigh, a look at the watch, then peeping past the people ahead.</summary>
    public static readonly Clip Queue = new("Queueing impatiently", 4.8f, s =>
    {
        float tap = s < 1.5f || s > 4.6f ? MathF.Max(0, Wave(s, 0.3f)) : 0, watch = Key(s, 2.3f, 0, 2.65f, 1, 3.4f, 1, 3.7f, 0);
        float hip = Key(s, 2.2f, 1, 2.5f, 0, 3.6f, 0, 4, 1);
        return new()
        {
            NearFoot = new(4, 0, 26 * tap), FarFoot = new(-2),
            Sway = Key(s, 1.5f, -1.8f, 2, 0, 3.5f, 0, 3.9f, 3, 4.4f, 3, 4.8f, -1.8f),
            Lean = Key(s, 1.5f, -2, 1.8f, -5, 2.2f, 3, 3.4f, 2, 3.9f, 9, 4.4f, 9, 4.8f, -2),
            Head = Key(s, 0, 0, 0.7f, 4, 1.4f, 0, 1.75f, -9, 2.2f, 6, 2.7f, 8, 3.3f, 8, 3.9f, -3, 4.4f, -3, 4.8f, 0),
            Look = Key(s, 0, 0, 0.4f, 2, 0.9f, -2, 1.5f, 0, 2.6f, 1, 3.3f, 1, 3.8f, 3.4f, 4.4f, 3.2f, 4.8f, 0),
            Nod = Key(s, 1.5f, 0, 1.8f, -2, 2.2f, 1, 2.7f, 2.4f, 3.3f, 2.4f, 3.8f, -0.6f, 4.8f, 0),
            Breath = Key(s, 1.4f, 0, 1.85f, 0.045f, 2.2f, -0.025f, 2.7f, 0, 4.8f, 0),
            NearArm = watch > 0.01f ? new Arm(0, 20).Held(watch, 17, 2, 63) : new Arm(-6, 30).Held(hip, 1, 20, 41),
            FarArm = new(6 + 6 * watch, 14),
            Eyes = s is > 1.62f and < 2.1f ? Eyes.Closed : Blink(s, 3.75f)
        };
    });

    // ---- Walking ----

    public static readonly Clip Stroll = Walking("Walking slowly", 0.7f, arms: 20, lean: 1.5f, bounce: 1.5f);
    public static readonly Clip Walk = Walking("Walking", 1, arms: 28, lean: 3, bounce: 2);
    public static readonly Clip Hurry = Walking("Walking fast", 1.7f, arms: 46, lean: 8, bounce: 2.8f, bend: 38);

    public static readonly Clip Bag = Walking("With a bag", 0.9f, 24, 2, 1.8f, change: (u, p) => p with
    {
        // The bag pulls that shoulder down and swings after the arm.
        NearArm = new(-6 + 7 * Wave(u, 1, 0.21f), 3), Prop = Prop.Bag, PropTurn = 9 * Wave(u, 1, 0.08f), Sway = p.Sway - 0.8f,
        Lean = p.Lean - 1
    });

    public static readonly Clip Basket = Walking("With a basket", 0.9f, 24, 2, 1.8f, change: (u, p) => p with
    {
        NearArm = new(8 + 4 * Wave(u, 1, 0.21f), 62), Prop = Prop.Basket, PropTurn = 6 * Wave(u, 1, 0.05f)
    });

    /// <summary>Hands stay on the handle, 0.23 units ahead and 0.60 high; the cart itself rolls 0.58 ahead.</summary>
    public static readonly Clip Cart = Walking("With a cart", 0.85f, 0, 7, 1.4f, change: (u, p) => p with
    {
        NearArm = Arm.At(21, 13, 65), FarArm = Arm.At(21, -13, 65), Head = p.Head - 4
    });

    /// <summary>Children skip a little and look over the rim.</summary>
    public static readonly Clip ChildCart = Walking("With a children's cart", 0.85f, 0, 9, 3, change: (u, p) => p with
    {
        NearArm = Arm.At(21, 13, 67), FarArm = Arm.At(21, -13, 67), Head = p.Head - 7 + 3 * Wave(u, 1), Look = 1.6f * Wave(u, 1, 0.1f)
    });

    public static readonly Clip StormOff = Walking("Storming off", 1.6f, 0, 13, 3, step: 8, change: (u, p) =>
    {
        // Every step is a stamp: flat for a moment, shoulders up, fists down and back.
        float stamp = MathF.Pow(MathF.Max(0, Wave(u, 0.5f, 0.16f)), 2);
        return p with
        {
            Squash = 0.03f - 0.075f * stamp, Head = 5 - 5 * stamp, Look = 1.8f * Wave(u, 1, 0.1f), Nod = 1.5f,
            NearArm = new(-34 + 12 * Wave(u, 1, 0.25f), 16), FarArm = new(-30 - 12 * Wave(u, 1, 0.25f), 16), Eyes = Eyes.Cross
        };
    });

    /// <summary>Hop, touch, hop: in the air for half of the time, arms thrown up against the legs.</summary>
    public static readonly Clip Skip = new("Delighted skip", 0.84f, s =>
    {
        const float duty = 0.27f, stride = 1.0f;
        float u = s / 0.84f, half = u % 0.5f, air = half < duty ? 0 : (half - duty) / (0.5f - duty), hop = 4 * air * (1 - air);
        float down = half < duty ? MathF.Sin(half / duty * MathF.PI) : 0, swing = MathF.Cos(u * MathF.Tau);
        return new()
        {
            NearFoot = Foot(u, stride, duty, 9), FarFoot = Foot(u + 0.5f, stride, duty, 9), Narrow = 0.7f,
            Jump = 10 * hop, Lift = -3.4f * down, Squash = 0.05f * hop - 0.08f * down, Lean = 3, Head = -4 + 5 * Wave(u, 1, 0.1f),
            NearArm = new(-56 * swing - 12, 22), FarArm = new(56 * swing + 12, 22), Eyes = Eyes.Joy, Sway = 1.6f * Wave(u, 1)
        };
    }, Stride: 1.0f);

    static Clip Walking(string name, float speed, float arms, float lean, float bounce, float bend = 12, float step = 5,
        Func<float, Pose, Pose>? change = null)
    {
        float stride = Stride(speed), length = stride / speed, duty = speed > 1.3f ? 0.48f : 0.58f;
        return new(name, length, s =>
        {
            float u = s / length, swing = Wave(u, 1, 0.27f), dip = Wave(u, 0.5f, -0.16f);
            var p = new Pose
            {
                NearFoot = Foot(u, stride, duty, step), FarFoot = Foot(u + 0.5f, stride, duty, step), Narrow = 0.82f,
                Lift = bounce * dip - 0.6f, Squash = 0.004f * bounce * dip, Sway = 1.3f * Wave(u, 1, 0.02f),
                Lean = lean + 0.8f * Wave(u, 0.5f, 0.1f), Head = -lean * 0.4f + 1.6f * Wave(u, 0.5f, 0.05f), Look = 0.7f * Wave(u, 1, 0.3f),
                NearArm = new(-arms * swing, bend + bend * 0.5f * -swing), FarArm = new(arms * swing, bend + bend * 0.5f * swing)
            };
            return change == null ? p : change(u, p);
        }, Stride: stride);
    }

    // On the ground a foot moves back exactly as fast as the body moves on; it leaves and lands without a jerk.
    static Step Foot(float u, float stride, float duty, float high)
    {
        u -= MathF.Floor(u);
        float half = stride * 50 * duty;
        if (u < duty)
        {
            float v = u / duty, heel = Key(v, 0.62f, 0, 1, 1), land = Key(v, 0, 1, 0.16f, 0);
            return new(half - 2 * half * v, 0, 16 * land - 26 * heel);
        }
        float w = (u - duty) / (1 - duty), speed = -stride * 100 * (1 - duty), w2 = w * w, w3 = w2 * w;
        float ahead = half * (4 * (w3 - w2 * 1.5f) * -1 - 1) + speed * (2 * w3 - 3 * w2 + w);
        return new(ahead, high * MathF.Sin(MathF.PI * MathF.Pow(w, 0.8f)), Key(w, 0, -26, 0.35f, -20, 1, 16));
    }

    // ---- Short answers ----

    /// <summary>Crouch, jump with arms thrown up, land, settle. The game adds 0.25 s before people walk on.</summary>
    public static readonly Clip Tap = new("Tapped", 0.75f, s =>
    {
        float up = Key(s, 0.1f, 0, 0.24f, 1, 0.42f, 1, 0.62f, 0);
        return new()
        {
            Jump = s is > 0.15f and < 0.47f ? 13 * 4 * (s - 0.15f) / 0.32f * (1 - (s - 0.15f) / 0.32f) : 0,
            Lift = Key(s, 0, 0, 0.11f, -5, 0.18f, 1.5f, 0.46f, 0, 0.53f, -4.5f, 0.66f, 0.6f, 0.75f, 0),
            Squash = Key(s, 0, 0, 0.11f, -0.12f, 0.2f, 0.1f, 0.36f, 0.02f, 0.46f, 0.05f, 0.53f, -0.12f, 0.64f, 0.035f, 0.75f, 0),
            NearArm = new(Key(s, 0, -3, 0.11f, 24, 0.25f, -128, 0.42f, -118, 0.58f, -16, 0.75f, -3), 12 - 30 * up, Long: 0.4f * up),
            FarArm = new(Key(s, 0, 5, 0.11f, -18, 0.25f, 128, 0.42f, 118, 0.58f, 20, 0.75f, 5), 12 + 10 * up, Long: 0.4f * up),
            NearFoot = new(0, 3 * up * (s < 0.47f ? 1 : 0), -14 * up), FarFoot = new(0, 2 * up * (s < 0.47f ? 1 : 0), -8 * up),
            Head = Key(s, 0, 0, 0.11f, 6, 0.26f, -6, 0.46f, 2, 0.55f, 5, 0.75f, 0),
            Nod = Key(s, 0, 0, 0.11f, 1.4f, 0.26f, -2, 0.5f, 0.6f, 0.7f, 0),
            Eyes = s is > 0.1f and < 0.62f ? Eyes.Joy : Eyes.Open
        };
    }, Loop: false);

    public static readonly Clip Greet = new("Waving", 1.6f, s =>
    {
        float up = Key(s, 0, 0, 0.1f, -0.1f, 0.34f, 1, 1.24f, 1, 1.56f, 0),
            wag = Wave(s - 0.34f, 0.3f) * Key(s, 0.3f, 0, 0.45f, 1, 1.1f, 1, 1.3f, 0);
        return new()
        {
            NearArm = new(-3 - 95 * up, 12 - 52 * up + 28 * wag, Long: 0.5f * MathF.Max(0, up)), FarArm = new(5 + 5 * up, 12),
            Lift = Key(s, 0, 0, 0.12f, -1.6f, 0.36f, 1.4f, 0.6f, 0),
            Head = -5 * up + 1.4f * wag, Lean = -2.5f * up, Sway = 1.2f * up, Look = -0.8f * up, Breath = 0.02f * up,
            Eyes = s is > 0.3f and < 1.2f ? Eyes.Joy : Eyes.Open
        };
    });

    // ---- Taking goods: look, crouch or rise, reach, take, bring it to the chest, admire it, put it away ----

    public static readonly Clip GrabHigh = new("Taking from a high shelf", 1.5f, s =>
    {
        float toes = Key(s, 0.16f, 0, 0.42f, 1, 0.7f, 1, 0.92f, 0), grip = Key(s, 0.14f, 0, 0.4f, 1, 1.24f, 1, 1.45f, 0);
        float pull = Key(s, 0.66f, 0, 1, 1);
        return new()
        {
            Lift = Key(s, 0, 0, 0.17f, -4, 0.44f, 3.4f, 0.7f, 3.8f, 0.94f, -2.2f, 1.12f, 0),
            Squash = Key(s, 0.1f, 0, 0.42f, 0.035f, 0.72f, 0.035f, 0.94f, -0.05f, 1.14f, 0),
            NearFoot = new(0, 0, -20 * toes), FarFoot = new(0, 0, -20 * toes),
            Lean = Key(s, 0, 0, 0.17f, -4, 0.44f, 9, 0.7f, 9, 0.98f, -3, 1.2f, 0),
            NearArm = new Arm(Key(s, 0, -3, 0.17f, -22, 0.42f, 60, 1.45f, -3), 12).Held(grip, 42 - 26 * pull, 12 - 8 * pull,
                78 - 20 * pull),
            FarArm = new(Key(s, 0.1f, 5, 0.42f, -24, 0.7f, -22, 1, 8), 16),
            Head = Key(s, 0.05f, 0, 0.2f, -5, 0.44f, -16, 0.7f, -15, 1, 6, 1.26f, 5, 1.45f, 0),
            Nod = Key(s, 0, 0, 0.14f, -2.4f, 0.7f, -2.4f, 0.96f, 2, 1.26f, 1.8f, 1.45f, 0),
            Look = Key(s, 0, 0, 0.2f, 1.6f, 1.3f, 1.2f, 1.5f, 0),
            Lead = true, Prop = s is > 0.56f and < 1.3f ? Prop.Goods : Prop.None, PropTurn = Key(s, 0.56f, -8, 1, 10, 1.2f, -4),
            Eyes = s is > 1 and < 1.24f ? Eyes.Joy : Eyes.Open
        };
    }, Loop: false);

    public static readonly Clip GrabLow = new("Taking from a low shelf", 1.5f, s =>
    {
        float grip = Key(s, 0.12f, 0, 0.42f, 1, 1.24f, 1, 1.45f, 0), pull = Key(s, 0.68f, 0, 1.04f, 1),
            down = Key(s, 0, 0, 0.1f, -0.12f, 0.44f, 1, 0.68f, 1, 1.04f, -0.1f, 1.2f, 0);
        return new()
        {
            Lift = -8 * down, Lean = 27 * down, Squash = Key(s, 0.3f, 0, 0.46f, -0.05f, 0.7f, -0.03f, 1, 0.04f, 1.16f, 0),
            Sway = 3.4f * down,
            NearFoot = new(-5 * down, 0, -6 * down), FarFoot = new(6 * down),
            NearArm = new Arm(Key(s, 0, -3, 0.1f, -16, 0.42f, 50, 1.45f, -3), 12).Held(grip, 46 - 28 * pull, 8 - 4 * pull, 27 + 30 * pull),
            FarArm = new(Key(s, 0.1f, 5, 0.44f, -30, 0.7f, -26, 1.05f, 8), 30 - 20 * pull),
            Head = Key(s, 0, 0, 0.16f, 6, 0.45f, -12, 0.7f, -12, 1.05f, 6, 1.28f, 4, 1.45f, 0),
            Nod = Key(s, 0, 0, 0.14f, 2.4f, 0.7f, 1.6f, 1.28f, 1.8f, 1.45f, 0), Look = Key(s, 0, 0, 0.2f, 1.4f, 1.3f, 1, 1.5f, 0),
            Lead = true, Prop = s is > 0.56f and < 1.3f ? Prop.Goods : Prop.None, PropTurn = Key(s, 0.56f, 8, 1, -10, 1.2f, 4),
            Eyes = s is > 1.04f and < 1.26f ? Eyes.Joy : Eyes.Open
        };
    }, Loop: false);

    // ---- Working ----

    /// <summary>A box from the floor into the shelf, a push to the back, and down again for the next one.</summary>
    public static readonly Clip FillUp = new("Filling up", 1.8f, s =>
    {
        float down = Key(s, 0, 1, 0.12f, 1, 0.5f, -0.12f, 0.66f, 0, 1.2f, 0, 1.34f, -0.1f, 1.7f, 1),
            push = Key(s, 0.5f, 0, 0.62f, -0.2f, 0.86f, 1, 1.05f, 1, 1.3f, 0);
        float up = 22 + 50 * (1 - down), ahead = 24 + 4 * down + 12 * push;
        return new()
        {
            Lift = -8 * down + 1.6f * push, Lean = 24 * down + 5 * push, Squash = -0.04f * down, Sway = 2 * down, Head = -8 * down
                + 2, Nod = 2 * down - 1.2f * push,
            NearFoot = new(-4), FarFoot = new(5), NearArm = Arm.At(ahead, 9, up), FarArm = Arm.At(ahead, -9, up),
            Prop = s < 0.98f || s > 1.72f ? Prop.Box : Prop.None, Eyes = Blink(s, 1.2f), Aside = 17 - 5 * down
        };
    });

    public static readonly Clip Clean = new("Sweeping", 1.1f, s =>
    {
        // A long stroke out, a quick one back.
        float a = Key(s, 0, -1, 0.62f, 1, 0.72f, 1, 1.1f, -1), lift = Key(s, 0.68f, 0, 0.86f, 1, 1.06f, 0);
        return new()
        {
            Lean = 9 + 5 * a, Lift = -1.6f + lift, Sway = -2 * a, Head = 2 - 3 * a, Nod = 1.6f, Look = 1 + a, NearFoot = new(-6),
            FarFoot = new(8, 0, a > 0 ? 0 : -8 * a),
            NearArm = Arm.At(25 + 11 * a, 5 - 4 * a, 40 + 5 * lift), FarArm = Arm.At(2 + 3 * a, 2, 60 + 3 * lift),
            Prop = Prop.Broom, Eyes = Blink(s, 0.7f)
        };
    });

    /// <summary>Goods go over the counter from hand to hand; the head follows them, then looks up at the customer.</summary>
    public static readonly Clip Till = new("At the till", 1.6f, s =>
    {
        float over = Key(s, 0, 0, 0.12f, -0.08f, 0.55f, 1, 0.9f, 1, 1.45f, 0), type = s is > 0.8f and < 1.3f
            ? MathF.Max(0, Wave(s, 0.2f)) : 0;
        return new()
        {
            NearArm = Arm.At(32, 22 - 26 * over, 66 + 5 * MathF.Sin(over * 3.14f)), FarArm = Arm.At(30, -20 - 2 * over, 66 - 5 * type),
            Look = -1.8f + 4 * over, Nod = Key(s, 0, 1.6f, 0.6f, 1.8f, 0.85f, -0.8f, 1.2f, -0.6f, 1.5f, 1.6f), Head = 3 - 4 * over,
            Lean = 3 + 1.5f * over,
            Sway = 1.4f - 2.6f * over, Breath = 0.012f * Wave(s, 1.6f), Prop = s < 0.62f ? Prop.Goods : Prop.None, Eyes = Blink(s, 0.72f),
            Aside = 13 * over
        };
    });

    // ---- Clowns ----

    /// <summary>A gag at a shelf: sneak up, wind up, throw, and a bow. The shelf answers after 0.5 s.</summary>
    public static readonly Clip Gag = new("Clown's gag", 1.5f, s =>
    {
        float wind = Key(s, 0, 0, 0.3f, 1, 0.42f, 1, 0.56f, 0), hit = Key(s, 0.4f, 0, 0.56f, 1, 0.75f, 0.9f, 0.95f, 0),
            bow = Key(s, 0.85f, 0, 1.1f, 1, 1.25f, 1, 1.5f, 0);
        return new()
        {
            Lean = -12 * wind + 14 * hit + 26 * bow, Lift = -5 * wind + 2 * hit - 3 * bow, Squash = -0.07f * wind + 0.07f * hit,
            Head = 6 * wind - 6 * hit - 8 * bow, NearFoot = new(-5 * wind, 5 * hit, -16 * hit),
            FarArm = new(5 - 60 * wind + 112 * hit - 40 * bow, 14, Long: 0.25f * hit),
            NearArm = new(-8 + 50 * wind - 70 * hit - 66 * bow, 12, Long: 0.2f * bow), Eyes = hit > 0.3f || bow > 0.3f
                ? Eyes.Joy : Eyes.Wide
        };
    }, Loop: false);

    /// <summary>Side step and shoulder shimmy on a beat of 0.5 s, a hop on every fourth one.</summary>
    public static readonly Clip Dance = new("Clown's dance", 4.5f, s =>
    {
        float beat = s / 0.5f, side = Wave(beat, 4), dip = MathF.Abs(Wave(beat, 2)), part = beat % 4.5f,
            hop = part is > 3.4f and < 4.2f ? MathF.Sin((part - 3.4f) / 0.8f * MathF.PI) : 0;
        return new()
        {
            Sway = 6 * side, Lean = -7 * side, Head = 9 * side, Look = 2 * side, Lift = -4 * dip, Squash = -0.05f * dip
                + 0.08f * hop, Jump = 11 * hop, NearFoot = new(0, 6 * MathF.Max(0, -side), -14 * MathF.Max(0, -side)),
            FarFoot = new(0, 6 * MathF.Max(0, side), -14 * MathF.Max(0, side)),
            NearArm = new(-74 + 38 * side - 40 * hop, -30 * dip, Long: 0.22f),
            FarArm = new(74 + 38 * side + 40 * hop, 30 * dip, Long: 0.22f), Eyes = Eyes.Joy
        };
    });

    static Eyes Blink(float s, params ReadOnlySpan<float> times)
    {
        foreach (float t in times) if (s >= t && s < t + 0.13f) return Eyes.Closed;
        return Eyes.Open;
    }
}
