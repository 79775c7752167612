using static Engine.Building;

namespace Varoland;

/// <summary>
/// Shows a list of any length with only as many rows as fit into the view, and one more. Rows that leave at one end come back at the
/// other for another item; a spacer stands in for those above.
/// </summary>
public abstract class PooledScrollRect<T, Y> : Component
    where Y : PooledScrollRectElement<T>
{
    readonly List<Y> activeElements = [];
    List<T> scrollListData = [];
    int lastCulledAbove = -1;
    LayoutElement? spacer;

    /// <summary>Length of a row along the list; set before it is filled.</summary>
    public float ElementSize { get; set; } = 1;

    /// <summary>What rows are copies of.</summary>
    public Y? Template { get; set; }

    public ScrollView ScrollRect => field ??= GetOrAdd<ScrollView>();
    public int TotalNumElements => scrollListData.Count;
    public IReadOnlyList<Y> ActiveElements => activeElements;

    public virtual void InitScrollView(List<T> data, Y? template, bool refresh)
    {
        spacer ??= SpawnSpacer();
        Template = template ?? Template;
        scrollListData = data;
        ScrollMoved();
        if (refresh)
            RefreshData();
    }

    /// <summary>Wires a new row.</summary>
    protected virtual void ElementInitialized(Y element) { }

    public void ChangeData(List<T> data)
    {
        scrollListData = data;
        ScrollMoved();
        RefreshData();
    }

    public void RefreshData()
    {
        for (int i = 0; i < activeElements.Count; i++)
            activeElements[i].Setup(lastCulledAbove + i, scrollListData);
    }

    // ---- following the view ----

    protected override void Created() =>
        ScrollRect.Changed += _ =>
        {
            if (IsActiveAndEnabled)
                ScrollMoved();
        };

    void ScrollMoved()
    {
        if (spacer == null || ScrollRect.Content is not { } content)
            return;
        bool down = ScrollRect.Vertical;
        int total = TotalNumElements;
        if (down)
            content.Height = ElementSize * total;
        else
            content.Width = ElementSize * total;

        var view = ScrollRect.Object.Rect!.Size;
        int visible = (int)MathF.Ceiling((down ? view.Y : view.X) / ElementSize);
        float at = Math.Clamp(down ? 1 - ScrollRect.VerticalPosition : ScrollRect.HorizontalPosition, 0, 1);
        int culled = Math.Clamp((int)MathF.Floor(at * (total - visible)), 0, Math.Max(total - visible - 1, 0));
        if (down)
            spacer.MinHeight = ElementSize * culled;
        else
            spacer.MinWidth = ElementSize * culled;

        int required = Math.Min(visible + 1, total);
        if (required != activeElements.Count)
            InitializeElements(required, culled);
        else if (culled != lastCulledAbove)
            RepurposeElements(culled);
        lastCulledAbove = culled;
    }

    void InitializeElements(int required, int culled)
    {
        foreach (var row in activeElements)
            row.Object.Destroy();
        activeElements.Clear();
        for (int i = 0; i < required && culled + i < TotalNumElements; i++)
        {
            var row = Template!.Object.Copy(ScrollRect.Content!.Object).Get<Y>()!;
            row.Object.Active = true;
            row.Setup(culled + i, scrollListData);
            ElementInitialized(row);
            activeElements.Add(row);
        }
    }

    /// <summary>Moves rows from one end to the other until they show the items from the culled ones on.</summary>
    void RepurposeElements(int culled)
    {
        int count = activeElements.Count;
        if (count == 0)
            return;
        // After a jump all rows show something else; no more than all need to move.
        for (int at = Math.Min(lastCulledAbove, culled + count); at > culled; at--)
        {
            var row = activeElements[^1];
            row.Object.SiblingIndex = activeElements[0].Object.SiblingIndex;
            activeElements.RemoveAt(count - 1);
            activeElements.Insert(0, row);
            row.Setup(at - 1, scrollListData);
        }
        for (int at = Math.Max(lastCulledAbove, culled - count); at < culled; at++)
        {
            var row = activeElements[0];
            row.Object.SiblingIndex = activeElements[^1].Object.SiblingIndex;
            activeElements.RemoveAt(0);
            activeElements.Add(row);
            row.Setup(at + count, scrollListData);
        }
    }

    LayoutElement SpawnSpacer()
    {
        // Height 0 at first, so that the spacer can also shrink.
        var made = ScrollRect.Vertical
            ? new LayoutElement { Height = 0, MinHeight = 100 }
            : new LayoutElement { Width = 0, MinWidth = 100 };
        var place = Rect("Spacer", 0, 0, made);
        place.SetParent(ScrollRect.Content!.Object, keepWorldPlace: false);
        place.MoveToBack();
        return made;
    }
}
