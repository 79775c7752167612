namespace Varoland;

/// <summary>
/// Round buttons on an arc around the middle of the window. One is the current one; a drag or a tap turns the others there.
/// </summary>
public sealed class UIActionWheel : UIComponent, IBeginDrag, IDrag, IEndDrag, IScroll
{
    public delegate void InitItemDelegate(int index, UIActionWheelItem item);

    public delegate void OnItemClickListener(int index, bool isCurrentItem);

    public delegate void OnItemSelectedListener(int index);

    /// <summary>Degrees between neighbours.</summary>
    public const float DENSITY = 35;

    /// <summary>Of the arc, as a part of the window's height.</summary>
    public const float RADIUS = 0.4f;

    public const int ORIENTATION_LEFT = 0;
    public const int ORIENTATION_RIGHT = 1;

    InitItemDelegate? initItem;
    OnItemClickListener? onItemClick;
    OnItemSelectedListener? onItemSelected;
    int currentItem = -1;
    bool isFilled;

    public event Action<float>? OnScrollEvent;
    public event Action? OnScrollEndEvent;

    /// <summary>All that were ever needed; the first is the model of the others.</summary>
    public List<UIActionWheelItem> Items { get; private set; } = [];

    public int Count { get; private set; }
    public int Orientation { get; private set; }

    /// <summary>In canvas units.</summary>
    public float Radius => Object.Rect!.Height * RADIUS;

    public static float Spacing => DENSITY * MathF.PI / 180;

    /// <summary>Only the current item shows its tag.</summary>
    public bool AutoTagSelection { get; set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Init(canvas, true, active);
        Items = AllBelow<UIActionWheelItem>(inactive: true);
        Orientation = Object.Rect!.Pivot.X == 1 ? ORIENTATION_LEFT : ORIENTATION_RIGHT;
    }

    /// <summary>Fills the wheel anew and chooses an item, which is always reported.</summary>
    public void Init(
        int currentIndex,
        int count,
        bool autoTagSelection,
        InitItemDelegate initItem,
        OnItemClickListener? onItemClickListener,
        OnItemSelectedListener? onItemSelectedListener
    )
    {
        (Count, AutoTagSelection, this.initItem) = (count, autoTagSelection, initItem);
        (onItemClick, onItemSelected) = (onItemClickListener, onItemSelectedListener);
        currentItem = -1;
        while (Items.Count < count)
            Items.Add(Items[0].Object.Copy().Get<UIActionWheelItem>()!);
        for (int i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            item.RemoveAllListeners();
            item.Object.Active = i < count;
            if (i >= count)
                continue;
            item.Init(CanvasTag.SCREEN, i, this, true);
            item.OnClickEvent += OnItemClick;
            this.initItem(i, item);
        }
        SetCurrentItem(currentIndex);
        Invalidate(true);
        isFilled = true;
    }

    IEnumerable<UIActionWheelItem> Shown => Items.Take(Count);

    public int GetCurrentItem() => currentItem;

    public void SetCurrentItem(int index)
    {
        if (index == currentItem)
            return;
        currentItem = Math.Min(Math.Max(index, 0), Count - 1);
        if (AutoTagSelection)
            SetCurrentTag(currentItem);
        foreach (var item in Shown)
            item.ApplyCurrentItem(currentItem);
        onItemSelected?.Invoke(currentItem);
    }

    public void SetCurrentTag(int index)
    {
        for (int i = 0; i < Count; i++)
            Items[i].HasTag = i == index;
    }

    public void OnItemClick(int index)
    {
        int previous = currentItem;
        SetCurrentItem(index);
        onItemClick?.Invoke(index, index == previous);
    }

    protected override void EachStep()
    {
        if (isFilled)
            Invalidate(false);
    }

    public void Invalidate(bool isDirty)
    {
        // Choosing an item may fill the wheel anew.
        foreach (var item in Shown.ToArray())
            item.Invalidate(isDirty);
    }

    public override void NotifyDataSetChanged()
    {
        foreach (var item in Shown)
            item.NotifyDataSetChanged();
        if (AutoTagSelection)
            SetCurrentTag(currentItem);
    }

    public void OnBeginDrag(PointerEvent eventData) { }

    public void OnDrag(PointerEvent eventData) => OnScrollEvent?.Invoke(-eventData.Total.Y / Host.Screen.Height);

    public void OnEndDrag(PointerEvent eventData) => OnScrollEndEvent?.Invoke();

    /// <summary>The mouse's wheel turns this one, a notch an item.</summary>
    public void OnScroll(PointerEvent eventData) =>
        SetCurrentItem(Math.Clamp(currentItem - MathF.Sign(eventData.Scroll.Y), 0, Math.Max(0, Count - 1)));
}

/// <summary>One button of a wheel, perhaps with a tag such as a price.</summary>
public class UIActionWheelItem : UIComponent
{
    /// <summary>Radians that a drag over the whole window turns.</summary>
    public const float DEGREE_PER_DELTA = 2;

    /// <summary>Places from the current one at which an item is gone.</summary>
    public const float DISTANCE_THRESHOLD = 2.25f;

    public const float DISTANCE_SCALING = 0.25f;
    public const float SMOOTH = 8;
    public const float TAG_ANIM_DURATION = 0.25f;
    const float SETTLED = 0.01f;

    UIActionWheel context = null!;
    Button button = null!;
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
        TagGroup = AllBelow<CanvasGroup>(inactive: true).ElementAtOrDefault(1);
        if (this.context == null)
        {
            context.OnScrollEvent += OnScroll;
            context.OnScrollEndEvent += OnScrollEnd;
        }
        this.context = context;
        targetAngle = AngleOf(index);
        button = Below<Button>(inactive: true)!;
        Wire(button, () => OnClick(StartIndex));
        HasTag = false;
    }

    protected Image Picture =>
        field ??= AllBelow<Image>(inactive: true).First(static i => i.Name.Equals("icon", StringComparison.OrdinalIgnoreCase));

    public void SetIcon(string iconResId) => Picture.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);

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
        currentAngle += (targetAngle - currentAngle) * Math.Min(1, Time.Step * SMOOTH);
        float side = context.Orientation == UIActionWheel.ORIENTATION_RIGHT ? 1 : -1;
        Object.Rect!.AnchoredPosition = context.Radius * new Vector2(MathF.Cos(currentAngle) * side, MathF.Sin(currentAngle));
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
        Alpha = 1 - distance;
        CanvasGroup.BlocksPointer = Alpha > SETTLED;
        Object.LocalScale = new(1 - DISTANCE_SCALING * distance, 1 - DISTANCE_SCALING * distance, 1);
    }
}
