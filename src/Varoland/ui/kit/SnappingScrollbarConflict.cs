/*
 * Decides once, as a drag begins, whether it belongs to this scroll view or to the pager around
 * it. OnBeginDrag compares the two parts of the movement; if it runs across, the own view is
 * switched off, and OnDrag and OnEndDrag pass their events to the parent until the end. Without
 * both parents nothing is handed on.
 */
namespace Varoland;

/// <summary>Sits on a scroll view inside a pager and hands on the drags that run across its own direction.</summary>
public sealed class SnappingScrollbarConflict : Component, IBeginDrag, IDrag, IEndDrag
{
    bool scrollOther;
    bool scrollOtherHorizontally;

    ScrollView ScrollRect => field ??= GetOrAdd<ScrollView>();
    public ScrollView? ParentScrollRect
    {
        get => field.Alive();
        set;
    }
    public SnappingScrollbar? ParentSnappingScrollbar
    {
        get => field.Alive();
        set;
    }

    public void Init() => scrollOtherHorizontally = ScrollRect.Vertical;

    public void Init(ScrollView parentRect, SnappingScrollbar parentScrollbar)
    {
        (ParentScrollRect, ParentSnappingScrollbar) = (parentRect, parentScrollbar);
        Init();
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (ParentScrollRect is not { } rect || ParentSnappingScrollbar is not { } pager)
            return;
        float across = MathF.Abs(e.Total.X),
            along = MathF.Abs(e.Total.Y);
        // A tie stays here: in a vertical list a movement of (12, 5) goes to the pager, one of (5,
        // 5) scrolls the list.
        if (scrollOtherHorizontally ? across <= along : across >= along)
            return;
        scrollOther = true;
        ScrollRect.Enabled = false;
        rect.OnBeginDrag(e);
        pager.OnBeginDragResolve();
    }

    public void OnDrag(PointerEvent e)
    {
        if (scrollOther)
            ParentScrollRect?.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!scrollOther)
            return;
        scrollOther = false;
        ScrollRect.Enabled = true;
        ParentScrollRect?.OnEndDrag(e);
        ParentSnappingScrollbar?.OnEndDragResolve();
    }

    // If it is hidden during a drag, the end of the drag never comes.
    protected override void Deactivated()
    {
        // Only a drag that was handed on has switched the view off, so otherwise its state is left
        // alone.
        if (scrollOther)
            ScrollRect.Enabled = true;
        scrollOther = false;
    }
}
