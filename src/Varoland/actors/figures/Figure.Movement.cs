using static Art.Clips;

namespace Varoland;

public sealed partial class Figure
{
    /// <summary>What an animator's states look like; everything else is standing and walking.</summary>
    static readonly Dictionary<string, Art.Clip[]> Gestures = new()
    {
        [FigureTemplates.TAP] = [Tap],
        [FigureTemplates.GRAB] = [GrabHigh, GrabLow],
        [FigureTemplates.FILL_UP] = [FillUp],
        [FigureTemplates.CLEAN_UP] = [Clean],
        [FigureTemplates.CASH_UP] = [Till],
        [FigureTemplates.DANCE] = [Dance],
        [FigureTemplates.GAG] = [Gag],
        [Actor.ANIM_VALUE_JUMP] = [Art.Pug.Jump],
    };

    static readonly object Walking = new();
    static readonly object Resting = new();
    static readonly object Waiting = new();

    // What it does, and how far it has come with it. The pose follows from these alone, so that only those who are seen need one.
    object? movement;
    Art.Clip walk = Art.Clips.Walk;
    float size;
    float phase;
    float pace;
    float stopped = 1;
    float standing;
    float gestureTime;
    float blend = 1;
    int cart;
    Art.Pose before;

    void Move(Animator animator, float seconds)
    {
        var place = Object.Position;
        float moved = new Vector2(place.X - last.X, place.Z - last.Z).Length();
        last = place;
        if (moved > LONGEST_STEP)
            moved = 0;
        stopped = moved > 0 ? 0 : stopped + seconds;
        if (seconds > 0)
            pace += (moved / seconds - pace) * Math.Min(1, seconds * 8);

        if (Gestures.GetValueOrDefault(animator.State) is { } gestures)
        {
            // A figure that does something twice does it another way.
            if (!gestures.Contains(movement))
                Change(gestures[Host.ScenicRandom.Next(gestures.Length)]);
            gestureTime = animator.StateTime;
        }
        else if (stopped < STEP_PAUSE && animator.GetFloat(FigureTemplates.SPEED) > 0)
            Walk(moved, animator.GetInt(FigureTemplates.STATE));
        else if (Look is Art.Pug)
        {
            Change(RestOf(animator));
            gestureTime = standing += seconds;
        }
        else
            Rest(seconds, animator.GetInt(FigureTemplates.STATE));
        if (blend < 1)
            blend = Math.Min(1, blend + seconds / BLEND_SECONDS);
    }

    Art.Pose FindPose()
    {
        var pose =
            movement is Art.Clip gesture ? gesture.At(gestureTime)
            : movement == Walking ? walk.At(phase * walk.Length)
            : Standing();
        return blend >= 1 ? pose : Art.Blend.To(before, pose, blend * blend * (3 - 2 * blend));
    }

    void Change(object next)
    {
        if (movement == next)
            return;
        if (movement != null)
            (before, blend) = (FindPose(), 0);
        movement = next;
    }

    void Walk(float moved, int carried)
    {
        Change(Walking);
        float next = phase + moved / (walk.Stride * size);
        // Another walk begins when a foot touches the ground.
        if ((int)(next * 2) != (int)(phase * 2) && WalkFor(carried) is var other && other != walk)
        {
            (before, blend) = (FindPose(), 0);
            walk = other;
        }
        phase = next % 1;
    }

    Art.Clip WalkFor(int carried)
    {
        if (Look is Art.Pug)
            return pace > 1.4f ? Art.Pug.Run : Art.Pug.Walk;
        if (carried >= (int)CartType.TROLLEY)
            return size < 0.8f ? ChildCart : Cart;
        if (carried == (int)CartType.BASKET)
            return Basket;
        if (Mood == Art.Mood.Sad && pace > 1.2f)
            return StormOff;
        if (HasBag)
            return Bag;
        return (pace / size) switch
        {
            < 0.85f => Stroll,
            > 1.35f => Hurry,
            _ => Art.Clips.Walk,
        };
    }

    static Art.Clip RestOf(Animator dog) =>
        dog.GetBool(Actor.ANIM_VALUE_LYING) ? Art.Pug.Lie
        : dog.GetBool(Actor.ANIM_VALUE_SLEEPING) ? Art.Pug.Sleep
        : Art.Pug.Sit;

    void Rest(float seconds, int carried)
    {
        // People who wait long look around, and unhappy customers show it.
        Change(Mood != Art.Mood.Happy && carried < (int)CartType.TROLLEY ? Waiting : Resting);
        standing += seconds;
        cart = CartWay == Way ? carried : 0;
    }

    Art.Pose Standing()
    {
        bool looksAround = movement == Resting && standing % 14 > 10.4f;
        var still = looksAround ? LookAround.At(standing % 14 - 10.4f) : (movement == Waiting ? Queue : Stand).At(standing);
        if (cart >= (int)CartType.TROLLEY)
        {
            var pushing = (size < 0.8f ? ChildCart : Cart).At(0);
            still = still with { NearArm = pushing.NearArm, FarArm = pushing.FarArm, Lean = pushing.Lean * 0.5f, Lead = pushing.Lead };
        }
        else if (cart == (int)CartType.BASKET || HasBag)
        {
            var carrying = (HasBag ? Bag : Basket).At(0);
            still = still with { NearArm = carrying.NearArm, Prop = carrying.Prop, PropTurn = 0, Lead = carrying.Lead };
        }
        return still;
    }
}
