namespace Varoland;

/// <summary>The common looks of people; customers draw one, and their skin and hair follow it.</summary>
public enum ActorDiversity
{
    CAUCASIAN = 0,
    ASIAN = 3,
    INDISH = 5,
    AFRICAN = 6,
}

/// <summary>
/// Drives the figure of an actor: shows its front or its back by the way it walks, mirrors it, gives it colours, hair and a face.
/// </summary>
public sealed class ActorAvatar
{
    public enum FaceExpression
    {
        HAPPY = 1,
        NEUTRAL = 2,
        SAD = 3,
    }

    public const int COLOR_COUNT = 6;
    public const int COLOR_SKIN = 0;
    public const int COLOR_HAIR = 1;
    public const int COLOR_CLOTHING_A = 2;
    public const int COLOR_CLOTHING_B = 3;
    public const int COLOR_CLOTHING_C = 4;
    public const int ANIMATOR_FRONT = 0;
    public const int ANIMATOR_BACK = 1;

    /// <summary>A nearly straight walk keeps the last mirroring.</summary>
    public const float SPRITE_FLIP_THRESHOLD = 0.0125f;

    readonly Actor context;
    readonly List<Animator> animators;
    readonly Figure? figure;
    readonly ParticleSystem? particles;
    bool isBack = true;

    public ActorAvatar(Actor actor, SceneObject root)
    {
        context = actor;
        Root = root;
        Front = root.Children[0];
        Back = root.Children[1];
        animators = root.AllBelow<Animator>(inactive: true);
        Animator = animators.FirstOrDefault();
        figure = root.Get<Figure>();
        if (figure is { VariationCount: > 0 })
        {
            if (actor.Entity.Variation < 0)
                actor.Entity.Variation = Rarest([.. Enumerable.Range(0, figure.VariationCount)], static a => a.Variation);
            figure.Variation = Math.Min(actor.Entity.Variation, figure.VariationCount - 1);
        }
        if (actor is Customer or Staff)
            SetColors();
        else
            particles = root.Below<ParticleSystem>(inactive: true);
        IsBack = false;
    }

    public SceneObject Root { get; }
    public SceneObject Front { get; }
    public SceneObject Back { get; }

    /// <summary>The animator of the view that shows.</summary>
    public Animator? Animator { get; private set; }

    public ActorDiversity Diversity { get; private set; }

    /// <summary>Beside a grown person, who has 1.</summary>
    public float Size => figure?.Look.Build.Size ?? 1;

    public bool IsBack
    {
        get => isBack;
        set
        {
            if (isBack != value)
                SetAnimator(value);
        }
    }

    public void Show(bool isMoving)
    {
        Root.Active = true;
        EnableAnimator(isMoving);
    }

    public void Stand() => Show(isMoving: false);

    public void Hide() => Root.Active = false;

    /// <summary>Shows one view; it goes on with what the other was doing.</summary>
    public void SetAnimator(bool back)
    {
        var old = Animator is { IsInitialized: true, IsActiveAndEnabled: true } ? Animator : null;
        float speed = old?.GetFloat(Actor.ANIM_VALUE_SPEED) ?? 0;
        int state = old?.GetInt(Actor.ANIM_VALUE_STATE) ?? 0;
        float bound = old?.GetFloat(Actor.ANIM_VALUE_BOUND) ?? 0;
        isBack = back;
        Front.Active = !back;
        Back.Active = back;
        int index = back ? ANIMATOR_BACK : ANIMATOR_FRONT;
        if (index < animators.Count)
            Animator = animators[index];
        if (Animator == null || Animator == old)
            return;
        Animator.SetFloat(Actor.ANIM_VALUE_SPEED, speed);
        Animator.SetInt(Actor.ANIM_VALUE_STATE, state);
        if (context is Staff)
            Animator.SetFloat(Actor.ANIM_VALUE_BOUND, bound);
    }

    public void OnDirectionChanged(Vector3 direction)
    {
        if (particles.Alive() is { } trail && direction != Vector3.Zero)
            trail.Object.LocalAngles += new Vector3(0, 90, 0);
        float ahead = direction.X + direction.Z,
            aside = direction.X - direction.Z;
        IsBack = ahead > 0;
        if (ahead != 0 && MathF.Abs(aside) > SPRITE_FLIP_THRESHOLD)
        {
            float size = MathF.Abs(Root.LocalScale.X);
            Root.LocalScale = new(IsBack == aside > 0 ? size : -size, size, size);
        }
        figure?.ShowTurn();
    }

    /// <summary>Where the figure looks, and on which side its cart stands.</summary>
    public Vector3 Way => figure?.Way ?? default;
    public Vector3 CartWay
    {
        get => figure?.CartWay ?? default;
        set
        {
            figure?.CartWay = value;
            figure?.ShowTurn();
        }
    }

    public void SetExpression(FaceExpression expression)
    {
        if (figure != null)
            figure.Mood = (Art.Mood)(expression - 1);
        CurrentExpression = expression;
    }

    FaceExpression CurrentExpression { get; set; } = FaceExpression.HAPPY;

    public FaceExpression GetCurrentExpression() => CurrentExpression;

    public void SetParticleVisibility(bool visible)
    {
        if (particles.Alive() is { } trail)
            trail.Object.Active = visible;
    }

    public void EnableAnimator(bool enabled)
    {
        foreach (var animator in animators)
            animator.Enabled = enabled;
    }

    void SetColors()
    {
        var slots = context.Entity.Colors;
        if (figure == null || slots == null)
            return;
        if (context is Customer && slots.Count > COLOR_HAIR)
        {
            Diversity = DrawDiversity();
            Choose(
                slots[COLOR_SKIN],
                Diversity switch
                {
                    ActorDiversity.AFRICAN => [6],
                    ActorDiversity.INDISH => [5],
                    ActorDiversity.ASIAN => [3],
                    _ => [1, 2, 4],
                }
            );
            Choose(
                slots[COLOR_HAIR],
                Diversity switch
                {
                    ActorDiversity.AFRICAN => [5],
                    ActorDiversity.INDISH => [4],
                    ActorDiversity.ASIAN => [3],
                    _ => [0, 1, 2],
                }
            );
        }
        if (context is Customer && slots.Count > COLOR_CLOTHING_A && slots[COLOR_CLOTHING_A] is { Count: > 1 } top)
            top.Values = [Rarest(top.Values, static a => a.Colors[COLOR_CLOTHING_A].Values[0])];
        for (int i = 0; i < Math.Min(slots.Count, COLOR_COUNT); i++)
            if (slots[i].Count > 0)
                figure.SetColor(i, context is Customer && i <= COLOR_HAIR ? (Color)slots[i].Values[0] : slots[i].GetRandom(true));
    }

    /// <summary>What the fewest of its kind wear who are there already: nobody likes to meet a twin.</summary>
    T Rarest<T>(IReadOnlyList<T> choice, Func<ActorEntity, T> wornBy)
        where T : notnull
    {
        var worn = ThePeople
            .Actors.Where(a => a != context && a.ID == context.ID)
            .Select(a => wornBy(a.Entity))
            .CountBy(static w => w)
            .ToDictionary();
        int fewest = choice.Min(c => worn.GetValueOrDefault(c));
        return choice.Where(c => worn.GetValueOrDefault(c) == fewest).Random()!;
    }

    // The chosen colour moves to the front of its slot, where the figure takes it.
    static void Choose(ActorColor slot, ReadOnlySpan<int> candidates)
    {
        int index = candidates[Host.Current.Random.Next(candidates.Length)];
        if (index < slot.Count)
            slot.Values[0] = slot.Values[index];
    }

    static ActorDiversity DrawDiversity()
    {
        const ActorDiversity common = ActorDiversity.CAUCASIAN;
        ActorDiversity[] all =
        [
            common,
            ActorDiversity.ASIAN,
            ActorDiversity.INDISH,
            ActorDiversity.AFRICAN,
            common,
            common,
            common,
            common,
        ];
        return all.Shuffle()[0];
    }
}
