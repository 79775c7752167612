namespace Varoland;

/// <summary>
/// Round buttons on an arc around the middle of the window. One is the current one; a drag or a tap turns the others there.
/// </summary>
public sealed partial class UIActionWheel : UIComponent, IBeginDrag, IDrag, IEndDrag, IScroll
{
    public delegate void InitItemDelegate(int index, UIActionWheelItem item);

    public delegate void OnItemClickListener(int index, bool isCurrentItem);

    public delegate void OnItemSelectedListener(int index);

    /// <summary>Degrees between neighbours.</summary>
    public const float DENSITY = 35;

    /// <summary>Of the arc, as a part of the window's height.</summary>
    public const float RADIUS = 0.4f;

    /// <summary>Half an item with its tag, and some air.</summary>
    const float EDGE = 90;

    public const int ORIENTATION_LEFT = 0;
    public const int ORIENTATION_RIGHT = 1;

    InitItemDelegate? initItem;
    OnItemClickListener? onItemClick;
    OnItemSelectedListener? onItemSelected;
    int currentItem = -1;
    bool isFilled;
    float turned;
    readonly SceneObject[] more = new SceneObject[2];

    /// <summary>The place of the current item, for who explains it.</summary>
    SceneObject? chosen;

    public Event<Action<float>> OnScrollEvent { get; } = new();
    public Event<Action> OnScrollEndEvent { get; } = new();

    /// <summary>All that were ever needed; the first is the model of the others.</summary>
    public List<UIActionWheelItem> Items { get; } = [];

    public int Count { get; private set; }
    public int Orientation { get; private set; }

    /// <summary>In canvas units.</summary>
    public float Radius => Object.Rect!.Height * RADIUS;

    /// <summary>From the middle to the current item. In an upright window the arc is narrower than high, so that all of it is inside.</summary>
    public float Reach => Math.Min(Radius, Object.Rect!.Width / 2 - EDGE);

    public static float Spacing => DENSITY * MathF.PI / 180;

    /// <summary>Only the current item shows its tag.</summary>
    public bool AutoTagSelection { get; set; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Init(canvas, true, active);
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
            item.OnClickEvent.Listen(this, OnItemClick);
            this.initItem(i, item);
        }
        SetCurrentItem(currentIndex);
        Invalidate(true);
        isFilled = true;
        turned = 0;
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
        more[0].Active = currentItem > UIActionWheelItem.PLACES_IN_SIGHT;
        more[1].Active = currentItem < Count - 1 - UIActionWheelItem.PLACES_IN_SIGHT;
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
        chosen?.Rect!.AnchoredPosition = new(Reach, 0);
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

    public void OnDrag(PointerEvent eventData) => OnScrollEvent.Tell(-eventData.Total.Y / Host.Screen.Height);

    public void OnEndDrag(PointerEvent eventData) => OnScrollEndEvent.Tell();

    /// <summary>The mouse's wheel turns this one, a notch an item; the small parts of a swipe add up.</summary>
    public void OnScroll(PointerEvent eventData)
    {
        turned -= eventData.Scroll.Y;
        int items = (int)turned;
        turned -= items;
        Turn(items);
    }

    void Turn(int items) => SetCurrentItem(Math.Clamp(currentItem + items, 0, Math.Max(0, Count - 1)));

    /// <summary>Turned beside the buttons, the mouse's wheel moves those on its side of the window.</summary>
    public static void Scroll(PointerEvent e, params ReadOnlySpan<UIActionWheel> wheels)
    {
        UIActionWheel? chosen = null;
        int side = e.Position.X < Host.Current.Screen.Width / 2f ? ORIENTATION_LEFT : ORIENTATION_RIGHT;
        foreach (var wheel in wheels)
            if (wheel is { Object.Active: true, Count: > 1 } && (chosen == null || wheel.Orientation == side))
                chosen = wheel;
        chosen?.OnScroll(e);
    }
}
