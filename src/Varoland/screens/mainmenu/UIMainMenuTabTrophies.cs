namespace Varoland;

/// <summary>Every trophy with the level that comes next, in two rows to page through. What is new sparkles until it was passed.</summary>
public sealed class UIMainMenuTabTrophies : UIMenuTab
{
    const int STEP = 4;
    const float SCROLL_DELAY = 0.1f;

    readonly List<UITrophyItem> items = [];
    HorizontalScrollSnap pager = null!;
    int lastPosition;
    bool isSwiped;

    bool HasUnNoticedItems => items.Exists(static i => i.Entity is { IsComplete: true, Noticed: false });

    public override void Init(CanvasTag canvas, bool active = true)
    {
        pager = Below<HorizontalScrollSnap>(inactive: true)!;
        pager.SetAutoSnap(false);
        var list = pager.Get<ScrollView>()!.Content!.Object;
        foreach (var tag in AchievableManager.TrophyTags)
        {
            if (AchievableManager.GetInstance().GetTrophies(tag).Length == 0)
                continue;
            var item = Host.Templates.Build("Prefabs/UI/UITrophyItem", list)!.Get<UITrophyItem>()!;
            int index = items.Count;
            item.Tag = tag;
            Wire(item.Get<Button>()!, () => pager.SetPosition(index, false));
            items.Add(item);
        }
        foreach (var (name, step) in new[] { ("Earlier", -STEP), ("Later", STEP) })
            Wire(name, () => pager.SetPosition(Math.Clamp(pager.CurrentPosition + step, 0, pager.Count - 1), false));
        base.Init(canvas, active);
        pager.OnPositionChangedEvent += OnScrollPositionChanged;
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (items.Count == 0)
            return;
        foreach (var item in items)
            item.UpdateTrophy();
        isSwiped = false;
        HelpManager.GetInstance().Validate(this, HelpTag.MAIN_MENU_TROPHIES_1, null, UIMainMenu.HELP_DELAY);
        Delay(SCROLL_DELAY, ShowNews);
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
        for (int i = Math.Min(column, lastPosition); i <= Math.Max(column, lastPosition); i++)
        for (int index = i; index < items.Count; index += columns)
            items[index].Notice();
        lastPosition = column;
        if (isSwiped)
            return;
        isSwiped = true;
        TrackingManager
            .GetInstance()
            .LogEvent(TrackingCategory.MAINMENUE, TrackingAction.SWIPE, TrackingLabel.SWIPETAB, CustomDimension.SWIPETAB, "0");
    }
}

/// <summary>A trophy: what was reached, and what comes next.</summary>
public sealed class UITrophyItem : UIComponent
{
    Effect? newEffect;

    public AchievableTag Tag { get; set; }

    /// <summary>The level that was reached, or the first one.</summary>
    public AchievableEntity? Entity { get; private set; }

    public bool IsNew { get; private set; }

    public void UpdateTrophy()
    {
        var levels = AchievableManager.GetInstance().GetTrophies(Tag);
        var next = levels.FirstOrDefault(static t => t.IsPending) ?? levels[^1];
        var reached = next.Level > 0 ? levels[next.Level - 1] : next;
        Entity = reached;
        Object.Find("Title")!.Get<LocalizedText>()!.SetText(next.GetTitle());
        Object.Find("Message")!.Get<LocalizedText>()!.SetText(next.GetMessage());
        Object.Find("Picture")!.Get<Image>()!.Picture = reached.GetIcon(false);
        float progress = next.Level > 0 ? next.GetProgress(reached) : next.Progress;
        Object.Find("Bar")!.Below<Image>(inactive: true)!.FillAmount = progress;
        Object.Find("Check")!.Active = progress >= 1;
        foreach (var (level, star) in Object.Find("Stars")!.Children.Index())
        {
            bool isReached = levels.ElementAtOrDefault(level) is { IsComplete: true };
            var image = star.Get<Image>()!;
            (image.Grey, image.Color) = isReached ? (0, Color.White) : (1, Color.White.WithAlpha(0.35f));
        }
        ShowNew(reached is { IsComplete: true, Noticed: false });
    }

    void ShowNew(bool isNew)
    {
        IsNew = isNew;
        if (isNew && newEffect.Alive() == null)
        {
            newEffect = EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_ITEM, Vector3.Zero, Object.Find("Picture")!, 0);
            newEffect.Object.LocalPosition = Vector3.Zero;
        }
        if (isNew)
            newEffect!.Play();
        else
            newEffect.Alive()?.Stop(false);
    }

    /// <summary>The player has seen it; it sparkles on until the page is shown again.</summary>
    public void Notice()
    {
        if (!IsNew)
            return;
        IsNew = false;
        foreach (var level in AchievableManager.GetInstance().GetTrophies(Tag))
            level.Noticed = true;
    }
}
