/*
 * Fills the grid with one item for each tag that has trophies and lets the player page through
 * them. A resume refreshes the items and, after a short delay, ShowNews glides to the news; the
 * pager's event then reaches OnScrollPositionChanged, which marks the passed columns as noticed.
 * MarkToggle passes on to the linked toggle whether news is left, once when the glide starts and
 * again on pause.
 */
namespace Varoland;

/// <summary>Every trophy with the level that comes next, in two rows to page through. What is new sparkles until it was passed.</summary>
public sealed partial class UIMainMenuTabTrophies : UIMenuTab
{
    /// <summary>
    /// Positions per tap on a step button. The target is clamped to 0 and Count - 1, so a step back
    /// from 2 ends at 0.
    /// </summary>
    const int STEP = 4;
    const float SCROLL_DELAY = 0.1f;
    /// <summary>
    /// Within this share of either end a step button is hidden: the earlier one up to 0.02, the
    /// later one from 0.98.
    /// </summary>
    const float ENDS_NEAR = 0.02f;

    readonly List<UITrophyItem> items = [];
    HorizontalScrollSnap pager = null!;
    SceneObject list = null!;
    Button earlier = null!;
    Button later = null!;
    /// <summary>
    /// A column, not a position: the next scroll notices what lies between here and its own column.
    /// </summary>
    int lastPosition;
    bool isSwiped;

    bool HasUnNoticedItems => items.Exists(static i => i.Entity is { IsComplete: true, Noticed: false });

    public override void Init(CanvasTag canvas, bool active = true)
    {
        pager.SetAutoSnap(false);
        foreach (var tag in AchievableManager.TrophyTags)
        {
            if (TheAchievables.GetTrophies(tag).Length == 0)
                continue;
            var item = Host.Templates.Build("Prefabs/UI/UITrophyItem", list)!.Get<UITrophyItem>()!;
            // Fixed for this round, as the tap comes later, when items.Count has grown.
            int index = items.Count;
            item.Tag = tag;
            Wire(item.Get<Button>()!, () => pager.SetPosition(index, false));
            items.Add(item);
        }
        foreach (var (button, step) in new[] { (earlier, -STEP), (later, STEP) })
            Wire(button, () => pager.SetPosition(Math.Clamp(pager.CurrentPosition + step, 0, pager.Count - 1), false));
        base.Init(canvas, active);
        // Listened to after base.Init, so that position changes during the set-up notice nothing.
        pager.OnPositionChangedEvent.Listen(this, OnScrollPositionChanged);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (items.Count == 0)
            return;
        foreach (var item in items)
            item.UpdateTrophy();
        isSwiped = false;
        TheHelp.Validate(this, HelpTag.MAIN_MENU_TROPHIES_1);
        Delay(SCROLL_DELAY, ShowNews);
    }

    protected override void EachFrame()
    {
        earlier.Object.Active = pager.NormalizedPosition > ENDS_NEAR;
        later.Object.Active = pager.NormalizedPosition < 1 - ENDS_NEAR;
    }

    /// <summary>Glides to the first new trophy, or else to the last one that was reached.</summary>
    void ShowNews()
    {
        MarkToggle();
        int news = items.FindIndex(static i => i.IsNew);
        if (news < 0)
            news = items.FindLastIndex(static i => i.Entity is { IsComplete: true });
        if (news >= 0)
            pager.SetPosition(news, false);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        // A glide still waiting must not start once the tab was left.
        CancelDelay(ShowNews);
        if (items.Count > 0)
            MarkToggle();
    }

    void MarkToggle() => LinkedToogle?.IsNew = HasUnNoticedItems;

    void OnScrollPositionChanged(int position)
    {
        // The second row lies below the first: scrolling past a column shows both.
        int columns = pager.Count,
            column = position % columns;
        // With 5 columns, position 6 is column 6 % 5 = 1. Going from column 1 to 3 notices items
        // 1, 2, 3 and below them 6, 7, 8, as far as they exist; Min and Max make it work in both
        // directions.
        for (int i = Math.Min(column, lastPosition); i <= Math.Max(column, lastPosition); i++)
        for (int index = i; index < items.Count; index += columns)
            items[index].Notice();
        lastPosition = column;
        // The first change of position after a resume is reported, later ones are not.
        if (isSwiped)
            return;
        isSwiped = true;
        TrackingManager
            .GetInstance()
            .LogEvent(TrackingCategory.MAINMENUE, TrackingAction.SWIPE, TrackingLabel.SWIPETAB, CustomDimension.SWIPETAB, "0");
    }
}
