namespace Varoland;

/// <summary>One button of a wheel, perhaps with a tag such as a price.</summary>
public partial class UIActionWheelItem : UIComponent
{
    /// <summary>Radians that a drag over the whole window turns.</summary>
    public const float DEGREE_PER_DELTA = 2;

    /// <summary>Places from the current one at which an item is gone.</summary>
    public const float DISTANCE_THRESHOLD = 2.25f;

    /// <summary>On either side of the current one.</summary>
    public const int PLACES_IN_SIGHT = (int)DISTANCE_THRESHOLD;

    public const float DISTANCE_SCALING = 0.25f;
    public const float SMOOTH = 8;
    public const float TAG_ANIM_DURATION = 0.25f;
    const float SETTLED = 0.01f;

    /// <summary>Less than a pixel: what never quite arrives is drawn for ever.</summary>
    const float ARRIVED = 0.001f;

    /// <summary>What waits beside the current one keeps its colours; only the last part of the way fades.</summary>
    const float FADING = 0.12f;

    UIActionWheel context = null!;
    Button button = null!;
    Image picture = null!;
    LocalizedText? name;
    float currentAngle;
    float targetAngle;
    bool hasMoved;
    bool hasTag;

    public CanvasGroup? TagGroup { get; private set; }

    /// <summary>Its place from the current one.</summary>
    public int Index { get; private set; }

    public int StartIndex { get; private set; }

    public bool HasTag
    {
        get => hasTag;
        set
        {
            hasTag = value;
            TagGroup?.Alpha = value ? 1 : 0;
        }
    }

    static float AngleOf(int place) => -UIActionWheel.Spacing * place;

    public virtual void Init(CanvasTag canvas, int index, UIActionWheel context, bool active)
    {
        Init(canvas, true, active);
        Index = StartIndex = index;
        context.OnScrollEvent.Listen(this, OnScroll);
        context.OnScrollEndEvent.Listen(this, OnScrollEnd);
        this.context = context;
        targetAngle = AngleOf(index);
        Wire(button, () => OnClick(StartIndex));
        HasTag = false;
    }

    protected Image Picture => picture;

    public void SetIcon(string iconResId) => Picture.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);

    /// <summary>With a word that stands below it while it is in front.</summary>
    public void Show(string iconResId, string key)
    {
        SetIcon(iconResId);
        name!.Key = key;
    }

    public void ApplyCurrentItem(int index)
    {
        Index = StartIndex - index;
        targetAngle = AngleOf(Index);
        if (Index == 0 && hasTag)
            TagGroup?.Object.ScaleTo(Vector3.Zero, Vector3.One, TAG_ANIM_DURATION);
    }

    void OnScroll(float delta) => targetAngle = AngleOf(Index) - DEGREE_PER_DELTA * delta;

    void OnScrollEnd()
    {
        if (StartIndex >= context.Count)
            return;
        int place = (int)MathF.Round(currentAngle / -UIActionWheel.Spacing);
        Index = Math.Clamp(place, StartIndex - context.Count + 1, StartIndex);
        targetAngle = AngleOf(Index);
    }

    /// <summary>Moves on towards its place; the item that comes to rest in the middle becomes the current one.</summary>
    public virtual void Invalidate(bool isDirty)
    {
        float way = targetAngle - currentAngle;
        currentAngle = MathF.Abs(way) < ARRIVED ? targetAngle : currentAngle + way * Math.Min(1, Time.Step * SMOOTH);
        float side = context.Orientation == UIActionWheel.ORIENTATION_RIGHT ? 1 : -1;
        Object.Rect!.AnchoredPosition = new(MathF.Cos(currentAngle) * context.Reach * side, MathF.Sin(currentAngle) * context.Radius);
        if (MathF.Abs(currentAngle - targetAngle) <= SETTLED && !isDirty)
        {
            if (Index != 0 || !hasMoved)
                return;
            hasMoved = false;
            context.SetCurrentItem(StartIndex);
            return;
        }
        hasMoved = true;
        float distance = Math.Clamp(MathF.Abs(currentAngle / UIActionWheel.Spacing) / DISTANCE_THRESHOLD, 0, 1);
        Alpha = Math.Min(1, (1 - distance) / FADING);
        CanvasGroup.BlocksPointer = Alpha > SETTLED;
        Object.LocalScale = new(1 - DISTANCE_SCALING * distance, 1 - DISTANCE_SCALING * distance, 1);
    }
}
