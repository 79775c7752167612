namespace Varoland;

/// <summary>The market as a whole: its name, what is up to date, and what the next level takes.</summary>
public sealed class UIMainMenuTabMarket : UIMenuTab
{
    static readonly Type[] STRUCTURE_TYPES =
    [
        typeof(CheckoutEntity),
        typeof(CartStationEntity),
        typeof(ParkingEntity),
        typeof(SupplierEntity),
        typeof(StaffRoomEntity),
    ];

    // The menu pops up first.
    const float HINT_DELAY = 0.4f;

    InputField inputField = null!;
    UIRequiredResourcePanel resources = null!;
    UIMarketUpgradeButton upgradeButton = null!;
    List<UIMarketUpgradeItem> structures = [];
    List<UIMarketUpgradeItem> groups = [];
    ScrollView scrollView = null!;

    static Market Market => GameManager.GetInstance().Market!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        inputField = Below<InputField>(inactive: true)!;
        inputField.EditEnded += OnEndEdit;
        resources = Below<UIRequiredResourcePanel>(inactive: true)!;
        upgradeButton = Below<UIMarketUpgradeButton>(inactive: true)!;
        scrollView = Below<ScrollView>(inactive: true)!;
        structures = Object.Find("Structures")!.AllBelow<UIMarketUpgradeItem>(inactive: true);
        groups = Object.Find("Groups")!.AllBelow<UIMarketUpgradeItem>(inactive: true);
        base.Init(canvas, active);
    }

    /// <summary>Nobody's market is nameless.</summary>
    void OnEndEdit(string text)
    {
        string name = text.Trim();
        inputField.Text = Market.Name = name.Length > 0 ? name : LanguageManager.GetString("dialog_market_name_hint");
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!IsActive || structures.Count == 0 || GameManager.GetInstance().Market == null)
            return;
        scrollView.VerticalPosition = 1;
        inputField.Text = Market.Name ?? "";
        upgradeButton.Invalidate();
        resources.Set(Market.UpgradePrice);
        int marketLevel = Market.Level;
        for (int i = 0; i < structures.Count; i++)
        {
            int level = Market.Entity.GetGlobalStructureUpgradeLevel(STRUCTURE_TYPES[i]);
            structures[i].Show(level >= 0, false, level >= marketLevel);
        }
        for (int i = 0; i < groups.Count; i++)
        {
            var group = (ProductGroup)(i + 1);
            int level = Market.Entity.GetGlobalProductGroupUpgradeLevel(group);
            bool isMissing = !ElementManager.GetInstance().GetElements<Shelf>().Exists(s => s.Type == group);
            groups[i].Show(Market.Entity.IsWanted(group), isMissing && level < marketLevel, level >= marketLevel);
        }
        ValidateHelp();
        Delay(HINT_DELAY, ShowHint);
    }

    void ShowHint() =>
        UI.GetInstance()
            ?.Find<UIHintArrow>()
            ?.Show(
                HintTag.SUPPLIER_MENU,
                IsActive && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE),
                upgradeButton.Object.Rect!,
                new(0, 8)
            );

    protected internal override void OnPause()
    {
        base.OnPause();
        CancelDelay(ShowHint);
        UI.GetInstance()?.Find<UIHintArrow>()?.Hide(HintTag.SUPPLIER_MENU);
    }

    /// <summary>Whatever the next level still waits for answers.</summary>
    public void PointOutMissing()
    {
        SoundManager.GetInstance().Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
        foreach (var item in structures.Concat(groups).Where(static i => !i.IsDone))
            item.Object.Swell();
        foreach (var line in resources.AllBelow<UIRequiredResourceItem>().Where(static l => !l.IsValid))
            line.Object.Swell();
    }

    /// <summary>The first market's page says what growing takes, and later that it is time.</summary>
    void ValidateHelp()
    {
        const float Delay = 0.5f;
        var help = HelpManager.GetInstance();
        if (Market.Level == 1 && help.IsActive(HelpTag.MAIN_MENU_MARKET_6))
            help.Validate(this, Market.UpgradeReady() ? HelpTag.MAIN_MENU_MARKET_6 : HelpTag.MAIN_MENU_MARKET_5, null, Delay);
    }
}

/// <summary>A kind of structure or shelf, and whether it is as good as it can be in this market.</summary>
public sealed class UIMarketUpgradeItem : Component
{
    public bool IsDone { get; private set; }

    public void Show(bool isKnown, bool isGrey, bool isDone)
    {
        IsDone = isDone;
        Object.Active = isKnown;
        if (!isKnown)
            return;
        var icon = Object.Find("Icon")!.Get<Image>()!;
        (icon.Grey, icon.Color) = isGrey ? (1, Color.White.WithAlpha(0.5f)) : (0, Color.White);
        Object.Find("Check")!.Active = isDone;
        Object.Find("Label")!.Get<Image>()!.Color = ResourceManager.GetColor(isDone ? "signal_positive" : "signal_negative");
    }
}

/// <summary>Takes the market to its next level; until all is done it says so by its looks.</summary>
public sealed class UIMarketUpgradeButton : UIComponent
{
    public const int STATE_MARKET_LEVEL_MAXIMUM = 0;
    public const int STATE_UPGRADE_READY = 1;
    public const int STATE_UPGRADE_NOT_READY = 2;

    public int LatestState { get; private set; }

    static Market Market => GameManager.GetInstance().Market!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(Below<Button>(inactive: true)!, OnUpgradeButtonClicked);
    }

    public void Invalidate()
    {
        LatestState =
            Market.Level >= GameManager.GetInstance().MARKET_LEVEL_MAXIMUM ? STATE_MARKET_LEVEL_MAXIMUM
            : Market.UpgradeReady() ? STATE_UPGRADE_READY
            : STATE_UPGRADE_NOT_READY;
        Alpha = LatestState == STATE_UPGRADE_READY ? 1 : 0.55f;
        Below<LocalizedText>(inactive: true)!.Key =
            LatestState == STATE_MARKET_LEVEL_MAXIMUM ? "market_menu_max_level_reached" : "ui_main_menu_market_upgrade";
    }

    void OnUpgradeButtonClicked()
    {
        if (!Market.UpgradeReady())
        {
            if (LatestState == STATE_UPGRADE_NOT_READY)
                Above<UIMainMenuTabMarket>()?.PointOutMissing();
            return;
        }
        TrackingManager
            .GetInstance()
            .LogEvent(
                TrackingCategory.MARKET,
                TrackingAction.UPGRADE,
                TrackingLabel.MARKETLEVEL,
                CustomDimension.MARKETLEVEL,
                $"{Market.Level}"
            );
        Market.DoUpgrade();
    }
}
