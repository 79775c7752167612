namespace Art;

/// <summary>Leads from one pose to another, so that nobody changes a movement with a jump.</summary>
public static class Blend
{
    /// <summary>What lies between two poses; eyes and held things are those of the second.</summary>
    public static Pose To(this in Pose from, in Pose to, float t)
    {
        if (t >= 1) return to;
        float Mix(float a, float b) => a + (b - a) * t;
        Step Steps(in Step a, in Step b) => new(Mix(a.Ahead, b.Ahead), Mix(a.Up, b.Up), Mix(a.Tilt, b.Tilt));
        Arm Arms(in Arm a, in Arm b)
        {
            // A hand that holds nothing yet has no place in space: it takes the other's.
            var (x, y) = (a.Grip > 0 ? a : b, b.Grip > 0 ? b : a);
            return new(Mix(a.Turn, b.Turn), Mix(a.Bend, b.Bend), Mix(a.Grip, b.Grip),
                Mix(x.Ahead, y.Ahead), Mix(x.Side, y.Side), Mix(x.Up, y.Up), Mix(a.Long, b.Long));
        }
        return to with
        {
            NearFoot = Steps(from.NearFoot, to.NearFoot), FarFoot = Steps(from.FarFoot, to.FarFoot),
            NearArm = Arms(from.NearArm, to.NearArm), FarArm = Arms(from.FarArm, to.FarArm),
            Lean = Mix(from.Lean, to.Lean), Head = Mix(from.Head, to.Head), Look = Mix(from.Look, to.Look), Nod = Mix(from.Nod, to.Nod),
            Lift = Mix(from.Lift, to.Lift), Sway = Mix(from.Sway, to.Sway), Jump = Mix(from.Jump, to.Jump),
            Squash = Mix(from.Squash, to.Squash), Narrow = Mix(from.Narrow, to.Narrow), Breath = Mix(from.Breath, to.Breath),
            Hair = Mix(from.Hair, to.Hair), PropTurn = Mix(from.PropTurn, to.PropTurn),
        };
    }
}
