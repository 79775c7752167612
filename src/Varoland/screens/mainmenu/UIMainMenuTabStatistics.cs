namespace Varoland;

/// <summary>Who came, how they felt and what they bought: four pages. The first visit leads through all of them.</summary>
public sealed partial class UIMainMenuTabStatistics : UIPagedTab
{
    const float SNAP_DELAY = 0.1f;
    static readonly HelpTag[] Helps =
    [
        HelpTag.MAIN_MENU_STATISTICS_1,
        HelpTag.MAIN_MENU_STATISTICS_2,
        HelpTag.MAIN_MENU_STATISTICS_3,
        HelpTag.MAIN_MENU_STATISTICS_4,
    ];

    int pendingPage;

    protected override string SwipeValue => "2";

    public override void SetSub(int sub)
    {
        base.SetSub(sub);
        pendingPage = sub;
        Delay(SNAP_DELAY, () => SnapTo(sub));
    }

    void SnapTo(int page) => Pager.SetTargetIndex(page, 0);

    protected internal override void OnPause()
    {
        base.OnPause();
        pendingPage = 0;
        // Cancelled explanations must not leave the pages locked.
        Pager.ScrollRect.Enabled = true;
    }

    protected override void OnPageChanged(int page)
    {
        if (page == 0 && pendingPage > 0)
            return;
        // Of customers who are still to come there is nothing to tell.
        bool isExplained = StatisticsManager.GetInstance().KnowsHappiness && TheHelp.Validate(this, Helps[page], (_, _) => Continue(page));
        Pager.ScrollRect.Enabled = !isExplained;
    }

    /// <summary>On to the next page; who began in the middle sees the first one last.</summary>
    void Continue(int page)
    {
        Pager.ScrollRect.Enabled = true;
        if (page < Helps.Length - 1)
            SnapTo(page + 1);
        else if (TheHelp.IsActive(Helps[0]))
        {
            pendingPage = 0;
            SnapTo(0);
        }
    }
}
