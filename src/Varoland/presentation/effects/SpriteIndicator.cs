namespace Varoland;

/// <summary>
/// The icon that floats over a thing and tells that something can be done or was felt there: one picture, or a bubble with a product
/// and a small mark.
/// </summary>
public sealed class SpriteIndicator : InputEventBehaviour
{
    public const float DEFAULT_SCALE = 0.75f;
    public const float EMOTICON_SCALE = 1;
    public const float PRODUCT_SCALE = 0.62f;
    public const int ICON_1 = 0;
    public const int ICON_2 = 1;
    public const int ICON_3 = 2;
    public const float DURATION_SHORT = 2;

    /// <summary>The small cross beside a product that is missing.</summary>
    const float MARK_SCALE = 0.4f;

    const float FLOAT_WAY = 0.045f;
    const float FLOAT_SECONDS = 1.8f;
    const float POP_SECONDS = 0.26f;
    const float SHAKE_SECONDS = 0.4f;
    const float SHAKE_WAY = 0.08f;
    const float SHAKES = 3;

    SpriteRenderer[] icons = [];
    BoxCollider? area;
    double shownAt;
    double shakenAt = double.NegativeInfinity;

    /// <summary>It was tapped; the number is always 0.</summary>
    public Event<Action<int>> IndicatorClickEvent { get; } = new();

    public bool Clickable { get; set; }
    public IndicatorTag Tag { get; private set; }
    public string? SubTag { get; private set; }
    public int Count => Icons.Length;

    // ---- for its keeper ----

    /// <summary>Who or what it hangs over.</summary>
    internal SceneObject Owner { get; private set; } = null!;

    /// <summary>It hangs over somebody who may walk.</summary>
    internal bool IsCarried { get; private set; }

    /// <summary>Feelings are smaller than what can be done.</summary>
    internal float Radius =>
        Tag is >= IndicatorTag.EMOTICON_POSITIVE and not IndicatorTag.EMOTICON_PRODUCT and <= IndicatorTag.EMOTICON_SHOPPING_ASSIST
            ? 0.27f
            : 0.37f;

    /// <summary>The upper end of what is seen of it.</summary>
    internal Vector3 Top => Object.ToWorld(new(Goal.X, Goal.Y + Radius, 0));

    /// <summary>Where it hangs by itself, where it shall hang and where it is on its way there; all in the picture.</summary>
    internal Vector2 Home { get; set; }
    internal Vector2 Goal { get; set; }
    internal Vector2 Shift { get; set; }
    internal double RestsUntil { get; set; }
    internal bool IsNew { get; set; }

    /// <summary>Somebody close by has just said the same.</summary>
    internal bool IsEcho { get; set; }

    /// <summary>Tells of the market, not of a mood or a person.</summary>
    internal bool IsRemark => Tag is > IndicatorTag.EMOTICON_NEGATIVE and < IndicatorTag.EMOTICON_IMPULSIVE_BUY;

    SpriteRenderer[] Icons => icons.Length > 0 ? icons : icons = [.. AllBelow<SpriteRenderer>(inactive: true)];

    public void SetIndicator(IndicatorTag tag, string? subTag)
    {
        if (tag != Tag || subTag != SubTag)
        {
            (Tag, SubTag, IsEcho) = (tag, subTag, false);
            switch (tag)
            {
                case IndicatorTag.FILL_UP or IndicatorTag.ADD_TO_CART:
                    Place(ICON_1, DEFAULT_SCALE, default);
                    Place(ICON_2, PRODUCT_SCALE, new(0.1f, -0.1f, 0));
                    break;
                case IndicatorTag.EMOTICON_PRODUCT:
                    Place(ICON_1, EMOTICON_SCALE, default);
                    Place(ICON_2, PRODUCT_SCALE, new(0, 0.1f, 0));
                    Place(ICON_3, MARK_SCALE, new(0.15f, -0.055f, 0));
                    break;
                default:
                    Place(ICON_1, DEFAULT_SCALE, default);
                    break;
            }
            SetIcons(tag.GetIcons(subTag));
        }
        Object.Active = true;
    }

    protected override void Started() => AddCamera();

    protected override void Activated()
    {
        shownAt = Time.Now;
        Owner = (Above<Indicatable>() as Component ?? this).Object;
        IsCarried = Owner.Get<Actor>() != null;
        (Goal, RestsUntil, IsNew) = (default, 0, true);
        // Size 0 until SignKeeper has found a place.
        Object.Child(0)?.LocalScale = default;
        SignKeeper.Show(this);
    }

    protected override void Deactivated() => SignKeeper.Hide(this);

    /// <summary>Pops up, then floats, beside its usual place; it is tapped where it is seen.</summary>
    internal void HangAt(Vector2 shift, float size)
    {
        if (Object.Child(0) is not { } bubble)
            return;
        float since = (float)(Time.Now - shownAt),
            pop = Math.Min(1, since / POP_SECONDS),
            back = pop - 1;
        bubble.LocalScale = new(size * (0.6f + 0.4f * (1 + 2.7f * back * back * back + 1.7f * back * back)));
        float shaken = (float)(Time.Now - shakenAt) / SHAKE_SECONDS,
            aside = shaken < 1 ? SHAKE_WAY * (1 - shaken) * MathF.Sin(shaken * SHAKES * MathF.Tau) : 0;
        bubble.LocalPosition = new(shift.X + aside, shift.Y + FLOAT_WAY * MathF.Sin(since / FLOAT_SECONDS * MathF.Tau), 0);
        area ??= Get<BoxCollider>()!;
        (area.Center, area.Enabled) = (new(shift, 0), size > 0);
    }

    /// <summary>What it stands for can't be done now.</summary>
    public void Shake() => shakenAt = Time.Now;

    /// <summary>For fades: what has become invisible goes.</summary>
    public void OnFadingCompleted(float alpha)
    {
        if (alpha == 0)
            Object.Active = false;
    }

    public override void OnPointerClick(PointerEvent e)
    {
        base.OnPointerClick(e);
        SignKeeper.NoteTap(this);
        IndicatorClickEvent.Tell(0);
    }

    void Place(int index, float scale, Vector3 at)
    {
        if (index >= Count)
            return;
        Icons[index].Object.LocalScale = new(scale);
        Icons[index].Object.LocalPosition = at;
    }

    void SetIcons(params ReadOnlySpan<string> paths)
    {
        for (int i = 0; i < Count; i++)
        {
            if (i < paths.Length)
                Icons[i].Picture = SpriteLoader.GetInstance().TryGetSprite(paths[i]);
            Icons[i].Object.Active = i < paths.Length;
        }
    }
}
