namespace Varoland;

/// <summary>A page of the main menu that has pages of its own side by side, to swipe or to step through with two buttons.</summary>
public abstract partial class UIPagedTab : UIMenuTab
{
    Button earlier = null!;
    Button later = null!;
    bool isSwiped;

    protected SnappingScrollbar Pager { get; private set; } = null!;

    /// <summary>Tells reports which of these tabs was swiped.</summary>
    protected abstract string SwipeValue { get; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Pager.Init();
        Pager.OnPositionChanged.Listen(this, OnScrollPositionChanged);
        foreach (var list in AllBelow<SnappingScrollbarConflict>(inactive: true))
            list.Init(Pager.ScrollRect, Pager);
        Wire(earlier, () => Pager.SetTargetIndex(Pager.TargetIndexX - 1, 0));
        Wire(later, () => Pager.SetTargetIndex(Pager.TargetIndexX + 1, 0));
        base.Init(canvas, active);
        Pager.UpdatePositions();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        isSwiped = false;
    }

    void OnScrollPositionChanged(int x, int y)
    {
        earlier.Object.Active = x > 0;
        later.Object.Active = x < Pager.ElementCountHorizontal - 1;
        OnPageChanged(x);
        if (isSwiped)
            return;
        isSwiped = true;
        TrackingManager
            .GetInstance()
            .LogEvent(TrackingCategory.MAINMENUE, TrackingAction.SWIPE, TrackingLabel.SWIPETAB, CustomDimension.SWIPETAB, SwipeValue);
    }

    protected virtual void OnPageChanged(int page) { }
}
