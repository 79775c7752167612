/*
 * Picks the figure's pose for each frame from its animator's state and from how far its object
 * really moved. Move measures the step and hands over to a gesture, Walk or Rest; these call
 * Change when the kind of movement differs, and Move then blends from the pose kept in before to
 * the new one. The smoothed pace decides in WalkFor which walk fits.
 */
using static Art.Clips;

namespace Varoland;

public sealed partial class Figure
{
    /// <summary>What an animator's states look like; everything else is standing and walking.</summary>
    static readonly Dictionary<string, Art.Clip[]> Gestures = new()
    {
        [FigureTemplates.TAP] = [Tap], [FigureTemplates.GRAB] = [GrabHigh, GrabLow], [FigureTemplates.FILL_UP] = [FillUp],
        [FigureTemplates.CLEAN_UP] = [Clean], [FigureTemplates.CASH_UP] = [Till], [FigureTemplates.DANCE] = [Dance],
        [FigureTemplates.GAG] = [Gag],
    };

    void Move(Animator animator, float seconds)
    {
        var place = Object.Position;
        float moved = new Vector2(place.X - last.X, place.Z - last.Z).Length();
        last = place;
        // A longer jump counts as being put elsewhere, so neither the legs nor the pace react to
        // it.
        if (moved > LongestStep) moved = 0;
        // At 0.025 seconds a frame the pace closes a fifth of its gap to the measured speed; the
        // cap of 1 prevents overshooting in long frames.
        if (seconds > 0) pace += (moved / seconds - pace) * Math.Min(1, seconds * 8);

        if (Gestures.GetValueOrDefault(animator.State) is { } gestures)
        {
            // Whoever does something twice does it another way.
            if (!gestures.Contains(movement)) Change(gestures[Host.Random.Next(gestures.Length)]);
            pose = ((Art.Clip)movement!).At(animator.StateTime);
        }
        else if (moved > 0 && animator.GetFloat(FigureTemplates.SPEED) > 0) pose = Walk(moved, animator.GetInt(FigureTemplates.STATE));
        else pose = Rest(seconds, animator.GetInt(FigureTemplates.STATE));

        if (blend >= 1) return;
        blend = Math.Min(1, blend + seconds / BlendSeconds);
        pose = Art.Blend.To(before, pose, blend * blend * (3 - 2 * blend));
    }

    void Change(object next)
    {
        // Here pose still holds the last frame's blended result, so a change in the middle of a
        // blend starts without a jump.
        if (movement != null) (before, blend) = (pose, 0);
        movement = next;
    }

    Art.Pose Walk(float moved, int cart)
    {
        if (movement != (object)Walking) Change(Walking);
        // Each half of phase is one step: going from 0.45 to 0.52 takes the doubled value past 1,
        // and only then may the walk change.
        float size = Look.Build.Size, next = phase + moved / (walk.Stride * size);
        // Another walk begins when a foot touches the ground.
        if ((int)(next * 2) != (int)(phase * 2) && WalkFor(cart) is var other && other != walk)
        {
            (before, blend) = (pose, 0);
            walk = other;
        }
        phase = next % 1;
        return walk.At(phase * walk.Length);
    }

    static readonly object Walking = new(), Resting = new(), Waiting = new();

    /// <summary>
    /// The first match wins, so a cart or basket hides both the sad walk and the bag.
    /// </summary>
    Art.Clip WalkFor(int cart)
    {
        if (Look is Art.Pug) return pace > 1.4f ? Art.Pug.Run : Art.Pug.Walk;
        if (cart >= (int)CartType.TROLLEY) return Look.Build.Size < 0.8f ? ChildCart : Cart;
        if (cart == (int)CartType.BASKET) return Basket;
        if (Mood == Art.Mood.Sad && pace > 1.2f) return StormOff;
        if (HasBag) return Bag;
        return (pace / Look.Build.Size) switch { < 0.85f => Stroll, > 1.35f => Hurry, _ => Art.Clips.Walk };
    }

    Art.Pose Rest(float seconds, int cart)
    {
        standing += seconds;
        if (Look is Art.Pug)
        {
            if (movement != (object)Resting) Change(Resting);
            return Art.Pug.Sit.At(standing);
        }
        // People who wait long look around, and whoever is not happy shows it.
        bool waits = Mood != Art.Mood.Happy && cart < (int)CartType.TROLLEY;
        if (movement != (waits ? Waiting : Resting)) Change(waits ? Waiting : Resting);
        // After 10.4 seconds of standing come 3.6 of looking around: at 25 seconds the remainder
        // is 11, which is 0.6 into LookAround.
        var still = (waits ? Queue : standing % 14 > 10.4f ? LookAround : Stand).At(standing % 14 > 10.4f && !waits ? standing % 14 - 10.4f
            : standing);
        if (cart >= (int)CartType.TROLLEY)
        {
            var pushing = (Look.Build.Size < 0.8f ? ChildCart : Cart).At(0);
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
