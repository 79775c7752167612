namespace Varoland;

/// <summary>A page of the main menu that has pages of its own side by side, to swipe or to step through with two buttons.</summary>
public abstract class UIPagedTab : UIMenuTab
{
    bool isSwiped;

    protected SnappingScrollbar Pager { get; private set; } = null!;

    /// <summary>Tells reports which of these tabs was swiped.</summary>
    protected abstract string SwipeValue { get; }

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Pager = Below<SnappingScrollbar>(inactive: true)!;
        Pager.Init();
        Pager.OnPositionChanged += OnScrollPositionChanged;
        foreach (var list in AllBelow<SnappingScrollbarConflict>(inactive: true))
            list.Init(Pager.ScrollRect, Pager);
        foreach (var (name, step) in new[] { ("Earlier", -1), ("Later", 1) })
            Wire(name, () => Pager.SetTargetIndex(Pager.TargetIndexX + step, 0));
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

/// <summary>Pages about how the market works.</summary>
public sealed class UIMainMenuTabHelp : UIPagedTab
{
    protected override string SwipeValue => "1";
}
