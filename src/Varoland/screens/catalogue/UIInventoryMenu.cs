namespace Varoland;

/// <summary>
/// The build catalogue at the left edge: shelves, decorations and boosters. It only tells what was chosen; the market's controller builds,
/// buys and refuses.
/// </summary>
public sealed partial class UIInventoryMenu : UIComponent
{
    public const int TAB_SHELF = 0;
    public const int TAB_DECOR = 1;
    public const int TAB_BOOSTER = 2;
    public const int VISIBLE_ITEM_COUNT = 3;
    const float SLIDE_SECONDS = 0.26f;

    readonly List<UIInventoryToggle> toggles = [];
    readonly List<UIInventoryTab> tabs = [];
    ScrollView scrollView = null!;
    SceneObject panel = null!;
    Button close = null!;
    int currentTab;
    int topIndex = -1;
    bool isInitialized;

    /// <summary>Something was tapped, or dropped on a cell.</summary>
    public Event<Action<UIInventoryItem, Vector2?>> OnMenuItemClickEvent { get; } = new();

    /// <summary>Something shall be upgraded or, if it is a booster, bought.</summary>
    public Event<Action<UIInventoryItem>> OnMenuItemUpgradeClickEvent { get; } = new();

    static Market? Market => TheGame.Market;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        scrollView.Changed += _ => OnScrollPositionChanged();
        Wire(close, () => OnClick(BUTTON_CANCEL));
        base.Init(canvas, active);
        for (int i = 0; i < toggles.Count; i++)
        {
            int position = i;
            toggles[i].Toggle.Changed += on => OnToggleValueChanged(position, on);
        }
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnCashManagerValueChangedEvent);
        isInitialized = true;
        if (!active)
            Content.Active = false;
    }

    /// <summary>In units of the window.</summary>
    public float Width => panel.Rect!.Width * Content.LocalScale.X;

    /// <summary>Where in the window the panel ends, or so many units beside it.</summary>
    public float EdgeAt(float distance) => Vector3.Transform(new(panel.Rect!.Local.Right + distance, 0, 0), panel.LocalToWorld).X;

    // ---- what can be had ----

    static List<Entity>[] Entities() =>
        [
            [.. Offers(TAB_SHELF)],
            [.. Offers(TAB_DECOR)],
            [.. TheLists.Booster, .. Offers(TAB_BOOSTER)],
        ];

    static IEnumerable<Entity> Offers(int tab) =>
        ElementKinds.All.Where(k => k.Tab == tab).SelectMany(static k => k.GetOffers(Market!.Entity));

    /// <summary>Fills the tabs once the market is there.</summary>
    public void Invalidate()
    {
        if (tabs.Count > 0 || Market is not { IsLoaded: true })
            return;
        foreach (var entities in Entities())
        {
            foreach (var entity in entities)
                entity.Noticed = Market.Entity.IsNoticed(entity);
            var tab = Host.Templates.Build("Prefabs/UI/UIInventoryTab", scrollView.Viewport.Object)!.Get<UIInventoryTab>()!;
            tab.CreateItems(entities);
            tabs.Add(tab);
        }
        SetCurrentTab(TAB_SHELF);
    }

    /// <summary>An upgrade has changed the records of a thing.</summary>
    public void NotifyDataSetChanged(string id)
    {
        var lists = Entities();
        for (int i = 0; i < tabs.Count; i++)
        for (int position = 0; position < Math.Min(tabs[i].Items.Count, lists[i].Count); position++)
            if (lists[i][position].ID == id)
            {
                tabs[i].Items[position].SetEntity(lists[i][position]);
                if (IsActive)
                    tabs[i].Items[position].Celebrate();
            }
    }

    // ---- tabs ----

    public bool SetCurrentTab(int tab)
    {
        if (!isInitialized || tabs.Count == 0)
            return false;
        (currentTab, topIndex) = (tab, -1);
        if (!toggles[tab].Toggle.IsOn)
        {
            toggles[tab].Toggle.IsOn = true;
            return true;
        }
        for (int i = 0; i < tabs.Count; i++)
            tabs[i].Object.Active = i == tab;
        // Cards of a hidden list missed changes, such as a trophy that unlocks them.
        foreach (var item in tabs[tab].Items)
            item.Invalidate();
        scrollView.Content = tabs[tab].Object.Rect!;
        ScrollTo(0);
        ScrollToNew();
        ValidateNoticedToggles();
        return true;
    }

    void OnToggleValueChanged(int position, bool on)
    {
        if (!on)
            return;
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        SetCurrentTab(position);
    }

    /// <summary>Brings an entry to the top, or as near to it as the list's end allows.</summary>
    public void ScrollTo(int index) =>
        scrollView.VerticalPosition = Math.Max(0, 1 - (float)index / Math.Max(1, tabs[currentTab].Items.Count - VISIBLE_ITEM_COUNT));

    /// <summary>What has just become available may stand far below; the first market's shelves always were.</summary>
    void ScrollToNew()
    {
        int first = tabs[currentTab].Items.FindIndex(static i => i.IsNew && i.Entity is not ShelfEntity { MarketLevel: 1 });
        if (first >= VISIBLE_ITEM_COUNT)
            ScrollTo(first);
    }

    /// <summary>Opens the shelves at those of a group.</summary>
    public void PointAt(ProductGroup group)
    {
        SetCurrentTab(TAB_SHELF);
        if (
            tabs.Count == 0
            || tabs[TAB_SHELF].Items.FindIndex(i => i.Entity is ShelfEntity s && s.Type == group) is not (>= 0 and var index)
        )
            return;
        ScrollTo(index);
        Delay(SLIDE_SECONDS, tabs[TAB_SHELF].Items[index].Object.Swell);
    }

    public void ScrollDown() => scrollView.VerticalPosition = 0;

    // ---- what the player has seen ----

    void OnScrollPositionChanged()
    {
        // Only cards that were on screen lose their star.
        if (tabs.Count == 0 || !IsActive)
            return;
        var tab = tabs[currentTab];
        int top = (int)((1 - scrollView.VerticalPosition) * Math.Max(0, tab.Items.Count - VISIBLE_ITEM_COUNT));
        if (top == topIndex)
            return;
        topIndex = top;
        foreach (var item in tab.Items.Skip(top).Take(VISIBLE_ITEM_COUNT))
            if (item.Entity is not ElementEntity element || !element.IsLocked())
                item.Entity!.Noticed = true;
    }

    void ValidateNoticedToggles()
    {
        for (int i = 0; i < tabs.Count; i++)
            toggles[i].SetNew(i != currentTab && tabs[i].HasNew());
    }

    void CommitNoticed() =>
        Market?.Entity.SetNoticed(tabs.SelectMany(static t => t.Items).Select(static i => i.Entity!).Where(static e => e.Noticed));

    // ---- showing and hiding ----

    void OnCashManagerValueChangedEvent(Currency currency, int newValue, int oldValue)
    {
        if (IsActive && tabs.Count > 0 && (currency is Currency.MONEY or Currency.VARO_POINTS || currency.IsBooster()))
            tabs[currentTab].NotifyDataSetChanged();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized)
            return;
        Invalidate();
        if (tabs.Count == 0)
            return;
        ScrollToNew();
        Delay(0.1f, () =>
        {
            topIndex = -1;
            OnScrollPositionChanged();
            ValidateNoticedToggles();
        });
        if (currentTab == TAB_SHELF && Market!.Level >= TheGame.MARKET_LEVEL_CAMPAIGN && TheHelp.Validate(this, HelpTag.SPECIAL_OFFER_1))
            Delay(0.4f, ScrollDown);
    }

    protected internal override void OnPause()
    {
        base.OnPause();
        if (tabs.Count > 0)
            CommitNoticed();
    }

    protected override void OnActiveStateChanged(bool active)
    {
        if (!isInitialized)
        {
            base.OnActiveStateChanged(active);
            return;
        }
        if (active)
            base.OnActiveStateChanged(true);
        UISlide.Move(panel, active, -1, SLIDE_SECONDS, () =>
        {
            if (!IsActive)
                base.OnActiveStateChanged(false);
        });
    }
}
