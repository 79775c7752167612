/*
 * Runs the market tab: renaming the market, showing which structures and product groups are up to
 * date, and pointing at what the next level still needs. Looks must have filled the fields before
 * Init wires the cells. OnResume then reads the market afresh, updates cells and counts, and
 * schedules the hint, which OnPause withdraws. The cells' own IsMissing state drives both the hint
 * and PointOutMissing.
 */
namespace Varoland;

/// <summary>The market as a whole: its name, what is up to date, and what the next level takes.</summary>
public sealed partial class UIMainMenuTabMarket : UIMenuTab
{
    /// <summary>
    /// The order is shared with the icons in Looks and with the structures array, where the index
    /// is the only link between them.
    /// </summary>
    static readonly Type[] STRUCTURE_TYPES =
    [
        typeof(CheckoutEntity),
        typeof(CartStationEntity),
        typeof(ParkingEntity),
        typeof(SupplierEntity),
        typeof(StaffRoomEntity),
    ];

    // All but NONE.
    static readonly int GroupCount = Enum.GetValues<ProductGroup>().Length - 1;

    // Wait until the menu has popped up.
    const float HINT_DELAY = 0.4f;

    InputField inputField = null!;
    UIRequiredResourcePanel resources = null!;
    UIMarketUpgradeButton upgradeButton = null!;
    readonly UIMarketUpgradeItem[] structures = new UIMarketUpgradeItem[STRUCTURE_TYPES.Length];
    readonly UIMarketUpgradeItem[] groups = new UIMarketUpgradeItem[GroupCount];
    Text structuresDone = null!;
    Text groupsDone = null!;
    ScrollView scrollView = null!;
    /// <summary>
    /// Set by OnResume and returned by PointOutMissing without being counted again.
    /// </summary>
    int missingUpgrades;
    bool isInitialized;

    static Market Market => TheGame.Market!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        inputField.EditEnded += OnEndEdit;
        // The loop variables are new in each round, so every callback keeps its own index.
        foreach (var (i, item) in structures.Index())
            item.Wire(() => Market.UI_ADAPTER.ShowUpgrade(STRUCTURE_TYPES[i]));
        foreach (var (i, item) in groups.Index())
            item.Wire(() => Market.UI_ADAPTER.ShowUpgrade((ProductGroup)(i + 1)));
        // Set before the base call, because OnResume stops at its guard while this is false.
        isInitialized = true;
        base.Init(canvas, active);
    }

    void OnEndEdit(string text)
    {
        Market.Name = text;
        // Reads the name back, so the field shows what the market holds after the assignment and
        // not simply what was typed.
        inputField.Text = Market.Name;
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        // Everything below uses Market, which must not be null.
        if (!IsActive || !isInitialized || TheGame.Market == null)
            return;
        scrollView.VerticalPosition = 1;
        inputField.Text = Market.Name;
        upgradeButton.Invalidate();
        resources.Set(Market.UpgradePrice);
        int marketLevel = Market.Level;
        // A structure is up to date once its level reaches the market's: at market level 3, level
        // 2 is behind and level 3 is not. With no upgrade on offer the id is null, and so is the
        // record.
        for (int i = 0; i < structures.Length; i++)
        {
            int level = Market.Entity.GetGlobalStructureUpgradeLevel(STRUCTURE_TYPES[i]);
            structures[i]
                .Show(
                    RecordOf(Market.Entity.GetUpgradeInfo(STRUCTURE_TYPES[i]).FirstOrDefault()),
                    level >= 0,
                    false,
                    level >= marketLevel,
                    CanUpgrade(TheFloor.FindStructure(STRUCTURE_TYPES[i]))
                );
        }
        for (int i = 0; i < groups.Length; i++)
        {
            // Index 0 stands for the value 1, which skips NONE and depends on the groups being
            // numbered without gaps.
            var group = (ProductGroup)(i + 1);
            int level = Market.Entity.GetGlobalProductGroupUpgradeLevel(group);
            var shelf = TheFloor.GetElements<Shelf>().Find(s => s.Type == group);
            // A group without a shelf is judged by whether one can be bought, any other by whether
            // its shelf can be upgraded. The third value marks a group that has no shelf and is
            // behind the market's level.
            groups[i]
                .Show(
                    RecordOf(Market.Entity.GetUpgradeInfo(group)),
                    Market.Entity.IsWanted(group),
                    shelf == null && level < marketLevel,
                    level >= marketLevel,
                    shelf == null ? CanBuy(group) : CanUpgrade(shelf)
                );
        }
        var (stations, shelves) = (Market.Entity.CountUpgrades(typeof(StructureEntity)), Market.Entity.CountUpgrades(typeof(ShelfEntity)));
        structuresDone.Value = $"{stations.Done} / {stations.All}";
        groupsDone.Value = $"{shelves.Done} / {shelves.All}";
        // With 3 of 5 structures and 6 of 8 shelves done, this gives 2 + 2 = 4.
        missingUpgrades = stations.All - stations.Done + shelves.All - shelves.Done;
        ValidateHelp();
        Delay(HINT_DELAY, ShowHint);
    }

    static ElementEntity? RecordOf(string? id) => id == null ? null : TheLists.TryGetElement(id);

    static bool CanUpgrade(Element? element) => element != null && CashManager.Validate(element.Entity.UpgradeCosts, true);

    /// <summary>
    /// False when no shelf is found or it is locked; the price is checked last, with any fraction
    /// cut off by the cast.
    /// </summary>
    static bool CanBuy(ProductGroup group) =>
        TheLists.TryGetShelf(group, Market.Level, 1) is { } shelf
        && !shelf.IsLocked()
        && CashManager.Validate(shelf.Currency, (int)shelf.Price, true);

    /// <summary>
    /// Evaluated anew on each use, so it follows the state the cells have at that moment.
    /// </summary>
    IEnumerable<UIMarketUpgradeItem> MissingUpgrades => structures.Concat(groups).Where(static i => i.IsMissing);

    IEnumerable<UIRequiredResourceItem> MissingGoods => resources.AllBelow<UIRequiredResourceItem>().Where(static l => !l.IsValid);

    /// <summary>Points at what is to be done next, and at the button only when it answers.</summary>
    void ShowHint() =>
        TheUI
            ?.Find<UIHintArrow>()
            ?.Show(
                HintTag.SUPPLIER_MENU,
                IsActive && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE),
                MissingUpgrades.Concat<Component>(MissingGoods).Append(upgradeButton).First().Object.Rect!,
                new(0, 8)
            );

    protected internal override void OnPause()
    {
        base.OnPause();
        // Leaving within the 0.4 seconds would otherwise let the arrow appear after the tab has
        // gone.
        CancelDelay(ShowHint);
        TheUI?.Find<UIHintArrow>()?.Hide(HintTag.SUPPLIER_MENU);
    }

    /// <summary>Whatever the next level still waits for answers; returns how many upgrades those are.</summary>
    public int PointOutMissing()
    {
        TheSounds.Play(SoundTag.FX_UI_NOTIFICATION_ERROR);
        // Missing goods swell as well, but the number returned covers upgrades alone.
        foreach (var missing in MissingUpgrades.Concat<Component>(MissingGoods))
            missing.Object.Swell();
        return missingUpgrades;
    }

    /// <summary>The first market's page says what growing takes, and later that it is time.</summary>
    void ValidateHelp()
    {
        const float delay = 0.5f;
        var help = TheHelp;
        // Applies at level 1 while MAIN_MENU_MARKET_6 is active, and picks that tag or the one
        // before it by whether the upgrade is ready.
        if (Market.Level == 1 && help.IsActive(HelpTag.MAIN_MENU_MARKET_6))
            help.Validate(this, Market.UpgradeReady() ? HelpTag.MAIN_MENU_MARKET_6 : HelpTag.MAIN_MENU_MARKET_5, null, delay);
    }
}
