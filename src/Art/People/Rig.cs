using SkiaSharp;

namespace Art;

/// <summary>The parts of everyone on legs. Each is painted around its own pivot.</summary>
public enum Part { Tail, Leg, Foot, Upper, Fore, Torso, Skull, Face, Top, Prop }

public enum Eyes { Open, Closed, Joy, Cross, Wide }

/// <summary>What a figure holds; one picture each, shared by everybody.</summary>
public enum Prop { None, Bag, Basket, Broom, Box, Goods, Board }

/// <summary>Where the joints sit, in hundredths of a world unit above the ground and beside the middle.</summary>
public readonly record struct Build(float Hip, float HipX, float Shoulder, float ShoulderX, float Neck, float Head,
    float Upper, float Fore, float Size = 1, float Ankle = 6, float Stance = 9.4f)
{
    public static readonly Build Person = new(25, 4.6f, 51, 14.4f, 57, 24, 10.5f, 11);
}

/// <summary>A foot: hundredths ahead of its standing place, above the ground, and the tilt of the toes upwards.</summary>
public readonly record struct Step(float Ahead, float Up = 0, float Tilt = 0);

/// <summary>
/// An arm: turned forward at the shoulder, bent forward at the elbow. With a grip above 0 the hand goes to a place
/// in space instead (hundredths ahead, towards the near side, and up), so that it meets handles and shelves.
/// </summary>
public readonly record struct Arm(float Turn, float Bend = 0, float Grip = 0, float Ahead = 0, float Side = 0, float Up = 0, float Long = 0)
{
    public static Arm At(float ahead, float side, float up) => new(40, 30, 1, ahead, side, up);

    public Arm Held(float grip, float ahead, float side, float up) => new(Turn, Bend, grip, ahead, side, up);
}

/// <summary>Everything that moves. All zero is a figure at rest.</summary>
public readonly record struct Pose
{
    public Step NearFoot { get; init; }
    public Step FarFoot { get; init; }
    public Arm NearArm { get; init; }
    public Arm FarArm { get; init; }
    public float Lean { get; init; }    // degrees forward at the hips
    public float Head { get; init; }    // degrees forward at the neck
    public float Look { get; init; }    // how far the face turns ahead, about -3 to 3
    public float Nod { get; init; }     // how far the face looks down
    public float Lift { get; init; }    // hips above their resting height
    public float Sway { get; init; }    // hips towards the near side
    public float Jump { get; init; }    // the whole figure above the ground
    public float Squash { get; init; }  // -0.2 is flat, +0.2 is tall; the area stays the same
    public float Narrow { get; init; }  // 1 sets one foot before the other, as in a stride
    public float Breath { get; init; }  // the same for the upper body alone
    public float Hair { get; init; }    // swing of hanging hair, made by Clips
    public Eyes Eyes { get; init; }
    public Prop Prop { get; init; }
    public float PropTurn { get; init; }

    /// <summary>How far from behind the hands work beside the body, where the head doesn't hide what they do.</summary>
    public float Aside { get; init; }

    /// <summary>The hand on the leading side does what the near hand says, so that reaching stays visible from both sides.</summary>
    public bool Lead { get; init; }

    // Short names for single pictures.
    public static Pose Stand(float t = 0) => Clips.Stand.At(t * 1.7f);
    public static Pose Walk(float t) => Clips.Walk.At(t * Clips.Walk.Length);
    public static Pose Push(float t) => Clips.Cart.At(t * Clips.Cart.Length);
    public static Pose Reach => Clips.GrabHigh.At(0.62f);
    public static Pose Cheer => Clips.Tap.At(0.34f);
    public static Pose Work(float t) => Clips.Till.At(t);
    public static Pose Think => Clips.Queue.At(3.3f);
}

/// <summary>Somebody who can be painted in parts.</summary>
public interface IFigure
{
    Build Build { get; }

    /// <summary>The point around which hanging hair swings, seen from the middle of the head.</summary>
    SKPoint TailPivot(bool back);

    /// <summary>Paints one part around its pivot. Turn tells limbs how they will hang, so that their light stays put.</summary>
    void Paint(Pen g, Part part, bool back, Mood mood, Eyes eyes, float turn);

    /// <summary>How much larger than a person's the parts are, for the sheets on which they are painted.</summary>
    float Reach => 1;

    /// <summary>Puts the parts in place, from back to front.</summary>
    int Arrange(in Pose p, bool back, Span<Placed> parts) => Rig.Arrange(Build, p, back, TailPivot(back), parts);
}

/// <summary>A part in its place. Turn is its full rotation in the picture.</summary>
public readonly record struct Placed(Part Part, SKMatrix Place, float Turn = 0, Prop Prop = Prop.None, bool Over = false);

/// <summary>Turns a pose into places of parts.</summary>
public static class Rig
{
    public const int MOST_PARTS = 16;
    const float LEG_LENGTH = 19; // from hip to ankle at rest

    /// <summary>Where a point around a figure appears: ahead of it, towards its near side, and up.</summary>
    public static SKPoint Spot(float ahead, float side, float up, bool back)
    {
        float d = back ? ahead : -ahead;
        return new((d + side) * Iso.ACROSS, -((d - side) * Iso.RISE + up * Iso.UP));
    }

    public static int Arrange(in Build b, in Pose p, bool back, SKPoint tail, Span<Placed> parts)
    {
        float f = back ? -1 : 1; // forward is to the left in the front view, to the right in the back view
        int n = 0;
        float tall = 1 + p.Squash;
        var all = SKMatrix.CreateScale(b.Size / tall, b.Size * tall);
        all = SKMatrix.CreateTranslation(0, -p.Jump * b.Size).PreConcat(all);

        // Legs reach from the hips to where the feet are; they stretch a little, so that feet never slide.
        var hip = new SKPoint(p.Sway, -b.Hip - p.Lift);
        bool sits = !back && p.Lift < -10; // then the legs come out in front of the body
        Span<Placed> legs = stackalloc Placed[4];
        for (int i = 0; i < 2; i++)
        {
            bool near = i == 1;
            var step = near ? p.NearFoot : p.FarFoot;
            float side = near ? 1 : -1, apart = 1 - p.Narrow;
            var ankle = Spot(step.Ahead, side * b.Stance * apart, 0, back);
            // A tilted foot stands on its heel or toes, never in the floor.
            float heel = 7 * MathF.Abs(MathF.Sin(step.Tilt * MathF.PI / 180));
            ankle = new(ankle.X, ankle.Y - b.Ankle - step.Up - heel);
            var top = new SKPoint(hip.X + side * b.HipX * (0.3f + 0.7f * apart), hip.Y);
            float dx = ankle.X - top.X, dy = ankle.Y - top.Y, length = MathF.Sqrt(dx * dx + dy * dy);
            float turn = -MathF.Atan2(dx, dy) * 180 / MathF.PI, stretch = length / LEG_LENGTH;
            legs[i * 2] = new(Part.Leg, all.PreConcat(At(top, turn, 1 / MathF.Sqrt(MathF.Max(stretch, 0.8f)), stretch)), turn);
            legs[i * 2 + 1] = new(Part.Foot, all.PreConcat(At(ankle, step.Tilt * f)), step.Tilt * f);
        }

        if (!sits) foreach (var leg in legs) parts[n++] = leg;

        var body = all.PreConcat(At(hip, -p.Lean * f, 1 / (1 + p.Breath), 1 + p.Breath))
            .PreConcat(SKMatrix.CreateTranslation(0, b.Hip));
        var neck = body.PreConcat(At(new(0, -b.Neck), -p.Head * f));
        var head = neck.PreConcat(SKMatrix.CreateTranslation(0, -b.Head));
        var hair = head.PreConcat(At(tail, p.Hair * f)).PreConcat(SKMatrix.CreateTranslation(-tail.X, -tail.Y));
        float headTurn = (-p.Lean - p.Head) * f;

        Span<Placed> farParts = stackalloc Placed[2], nearParts = stackalloc Placed[2];
        bool swap = p.Lead && !back;
        Arm farArm = swap ? Crossed(p.NearArm) : p.FarArm, nearArm = swap ? Crossed(p.FarArm) : p.NearArm;
        var farHand = Reach(b, p, farArm, false, back, all, body, farParts);
        var nearHand = Reach(b, p, nearArm, true, back, all, body, nearParts);
        // Seen from behind, hands that reach ahead are hidden by the body; seen from the front they cover it.
        bool farAway = back || !Ahead(farArm), nearAway = back && Ahead(nearArm);

        if (!back) parts[n++] = new(Part.Tail, hair, headTurn + p.Hair * f);
        if (farAway) { if (swap) Hold(p, farHand, nearHand, all, back, parts, ref n); Put(farParts, parts, ref n); }
        if (nearAway) { Hold(p, nearHand, farHand, all, back, parts, ref n); Put(nearParts, parts, ref n); }
        parts[n++] = new(Part.Torso, body, -p.Lean * f);
        if (sits) foreach (var leg in legs) parts[n++] = leg;
        if (!farAway) { if (swap) Hold(p, farHand, nearHand, all, back, parts, ref n); Put(farParts, parts, ref n); }
        if (back && !nearAway) { Hold(p, nearHand, farHand, all, back, parts, ref n); Put(nearParts, parts, ref n, true); }
        parts[n++] = new(Part.Skull, head, headTurn);
        if (back) parts[n++] = new(Part.Tail, hair, headTurn + p.Hair * f);
        else parts[n++] = new(Part.Face, head.PreConcat(SKMatrix.CreateTranslation(-p.Look, p.Nod)), headTurn);
        parts[n++] = new(Part.Top, head, headTurn);
        if (!back && swap) Put(nearParts, parts, ref n, true);
        else if (!back) { Hold(p, nearHand, farHand, all, back, parts, ref n); Put(nearParts, parts, ref n, true); }
        return n;
    }

    static Arm Crossed(in Arm a) => a with { Side = -a.Side };

    static bool Ahead(in Arm a) => a.Grip > 0.5f || a.Turn + a.Bend * 0.4f > 38;

    static void Put(Span<Placed> arm, Span<Placed> parts, ref int n, bool over = false)
    {
        parts[n++] = arm[1] with { Over = over };
        parts[n++] = arm[0] with { Over = over };
    }

    // Things held in one hand hang from it; a broom runs through both hands.
    static void Hold(in Pose p, SKPoint near, SKPoint far, SKMatrix all, bool back, Span<Placed> parts, ref int n)
    {
        if (p.Prop == Prop.None) return;
        float turn = p.PropTurn * (back ? -1 : 1);
        var at = near;
        if (p.Prop == Prop.Broom) turn = -MathF.Atan2(near.X - far.X, near.Y - far.Y) * 180 / MathF.PI;
        else if (p.Prop == Prop.Box) at = new((near.X + far.X) / 2, (near.Y + far.Y) / 2);
        parts[n++] = new(Part.Prop, all.PreConcat(At(at, turn)), turn, p.Prop);
    }

    // Both segments of an arm, and where the hand ends up.
    static SKPoint Reach(in Build b, in Pose p, in Arm a, bool near, bool back, SKMatrix all, SKMatrix body, Span<Placed> arm)
    {
        float f = back ? -1 : 1, side = near ? 1 : -1;
        var shoulder = all.Invert().PreConcat(body).MapPoint(side * b.ShoulderX, -b.Shoulder);
        float hang = -6 * side; // arms stand off the body a little
        float upper = (a.Turn - p.Lean * 0.6f) * f + hang, fore = upper + a.Bend * f, stretch = 1 + a.Long;
        if (a.Grip > 0)
        {
            var goal = Spot(a.Ahead, a.Side, a.Up, back);
            if (back) goal.X += p.Aside;
            float dx = goal.X - shoulder.X, dy = goal.Y - shoulder.Y, d = MathF.Max(MathF.Sqrt(dx * dx + dy * dy), 4);
            float to = -MathF.Atan2(dx, dy) * 180 / MathF.PI;
            float pulled = Math.Clamp(d / (b.Upper + b.Fore), 1, 1.5f);
            float u = b.Upper * pulled, o = b.Fore * pulled, c = Math.Clamp(d, MathF.Abs(u - o) + 0.1f, u + o);
            float atShoulder = Degrees((u * u + c * c - o * o) / (2 * u * c)),
                atElbow = 180 - Degrees((u * u + o * o - c * c) / (2 * u * o));
            // Elbows point down and back.
            float ikUpper = to - atShoulder * f, ikFore = ikUpper + atElbow * f;
            upper += Wrap(ikUpper - upper) * a.Grip; fore += Wrap(ikFore - fore) * a.Grip;
            stretch += (pulled - stretch) * a.Grip;
        }
        var elbow = Along(shoulder, upper, b.Upper * stretch);
        arm[0] = new(Part.Upper, all.PreConcat(At(shoulder, upper, 1, stretch)), upper);
        arm[1] = new(Part.Fore, all.PreConcat(At(elbow, fore, 1, stretch)), fore);
        return Along(elbow, fore, b.Fore * stretch);
    }

    static float Degrees(float cosine) => MathF.Acos(Math.Clamp(cosine, -1, 1)) * 180 / MathF.PI;
    static float Wrap(float a) => MathF.IEEERemainder(a, 360);

    static SKPoint Along(SKPoint from, float turn, float length)
    {
        float a = turn * MathF.PI / 180;
        return new(from.X - MathF.Sin(a) * length, from.Y + MathF.Cos(a) * length);
    }

    public static SKMatrix At(SKPoint p, float turn = 0, float sx = 1, float sy = 1)
        => SKMatrix.CreateTranslation(p.X, p.Y).PreConcat(SKMatrix.CreateRotationDegrees(turn)).PreConcat(SKMatrix.CreateScale(sx, sy));

    /// <summary>Draws a figure once, without preparing pictures: for stills and dialogs.</summary>
    public static void Draw(Pen g, IFigure who, in Pose p, bool back = false, Mood mood = Mood.Happy, Action? held = null)
    {
        Span<Placed> parts = stackalloc Placed[MOST_PARTS];
        int n = who.Arrange(p, back, parts);
        for (int i = 0; i < n; i++)
        {
            var part = parts[i];
            if (part.Over && !back) Hand(g, who, ref held);
            g.Canvas.Save();
            g.Canvas.Concat(part.Place);
            if (part.Part == Part.Prop) Props.Paint(g, part.Prop);
            else who.Paint(g, part.Part, back, mood, p.Eyes, part.Turn);
            g.Canvas.Restore();
        }
        Hand(g, who, ref held);
    }

    static void Hand(Pen g, IFigure who, ref Action? held)
    {
        if (held != null) g.At(0, 0, held, who.Build.Size);
        held = null;
    }
}
