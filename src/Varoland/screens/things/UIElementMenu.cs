/*
 * Fills two wheels to suit the element that SetElement receives, with a branch each for shelves,
 * baking stations and advertisements and a plain list of actions for the rest. The array of
 * actions and the action wheel run in step: item i stands for the id actions[i], which SetUpAction
 * draws and OnActionClick sends out through OnClick. For a shelf, NotifyDataSetChanged compares
 * that array with what is possible now and refills the wheel if they differ. The last part aims
 * the shared hint arrow at items of the product wheel.
 */
using System.Globalization;

namespace Varoland;

/// <summary>
/// The menu of a thing on the floor: a wheel of products and a wheel of actions. It only tells what was chosen;
/// <see cref="UIMarketAdapter"/> does it.
/// </summary>
public sealed partial class UIElementMenu : UIComponent, IScroll
{
    public const int BUTTON_APPLY = 1;
    public const int BUTTON_CONSTRUCTION_MODE = 2;
    public const int BUTTON_FILL_UP = 3;
    public const int BUTTON_SELL = 4;
    public const int BUTTON_DONATE = 5;
    public const int BUTTON_ORDER = 6;
    public const int BUTTON_UPGRADE = 7;
    /// <summary>
    /// The base for product groups: the id is 20 plus the number of the group, so group 3 travels
    /// as 23. Ids of other actions have to stay below 20, because SelectGroup takes anything from
    /// 20 up for a group.
    /// </summary>
    public const int BUTTON_PRODUCT_GROUP = 20;

    const float HINT_ANGLE = 0;
    static readonly Vector2 HintOffset = new(0, 20);

    /// <summary>
    /// The hints whose arrow belongs to this menu. OnPause hides the arrow only for these, so a
    /// hint from elsewhere is left alone.
    /// </summary>
    static readonly HintTag[] Hints =
    [
        HintTag.PRODUCT_WHEEL,
        HintTag.TWO_KINDS_OF_FRUITS_AND_VEGETABLES,
        HintTag.BAKING_STATION_MENU,
        HintTag.BAKING_FILL_UP,
    ];

    Button beside = null!;
    Button cancel = null!;
    UICurrencyPanel currencyPanel = null!;
    UIActionWheel productWheel = null!;
    UIActionWheel actionWheel = null!;
    Element? element;
    /// <summary>
    /// The ids in the order of the wheel. The array is replaced as a whole and not edited, so it
    /// can be compared with a new one.
    /// </summary>
    int[] actions = [];

    /// <summary>
    /// Fetched on first use and again once the arrow is no longer alive. It is null while there is
    /// no TheUI, so callers have to check.
    /// </summary>
    UIHintArrow? HintArrow => field.Alive() ?? (field = TheUI?.Hide<UIHintArrow>(CanvasTag.SCREEN));

    public UICurrencyPanel CurrencyPanel => currencyPanel;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, () => OnClick(BUTTON_CANCEL));
        Wire(cancel, () => OnClick(BUTTON_CANCEL));
        base.Init(canvas, active);
    }

    public void OnScroll(PointerEvent e) => UIActionWheel.Scroll(e, productWheel, actionWheel);

    static int SupplierLevel => TheFloor.Supplier?.Level ?? 1;
    static int MarketLevel => TheGame.Market?.Level ?? 1;

    /// <summary>The product that the wheel shows, from 1.</summary>
    public int GetProductIndex() =>
        element is Shelf { Type: ProductGroup.CAMPAIGN } ? TheGame.CampaignIndex : productWheel.GetCurrentItem() + 1;

    public void SetElement(Element element)
    {
        this.element = element;
        // Emptied so that UpdateShelfActions cannot mistake the last element's list for this
        // one's. SetShelf does not fill the actions itself and relies on that difference.
        actions = [];
        CurrencyPanel.Object.Active = false;
        productWheel.Object.Active = element is Shelf or BakingStation or Advertisement;
        switch (element)
        {
            case Shelf shelf:
                SetShelf(shelf);
                break;
            case BakingStation station:
                SetBakingStation(station);
                break;
            case Advertisement advertisement:
                SetAdvertisement(advertisement);
                break;
            default:
                FillActions(0);
                break;
        }
    }

    // ---- shelves ----

    void SetShelf(Shelf shelf)
    {
        bool isCampaign = shelf.Type == ProductGroup.CAMPAIGN;
        // Choice counts from 1 and the wheel from 0: a Choice of 3 opens item 2, while 0 and 1
        // both open item 0. A campaign shelf has a single item.
        productWheel.Init(
            Math.Max(0, shelf.Entity.Choice - 1),
            isCampaign ? 1 : shelf.Entity.GetProductCount(true),
            true,
            (_, item) => ((UIProductWheelItem)item).SetItem(shelf, true),
            OnShelfProductClick,
            _ => OnShelfProductSelected()
        );
        ShowPackages(shelf.Type, Math.Max(1, shelf.Entity.Choice));
        shelf.OnAmountChangedEvent.Listen(this, OnAmountChanged);

        var help = TheHelp;
        // The second help text is tried only if the first one does not validate, and both only at
        // exactly the level that brings campaigns.
        if (isCampaign && MarketLevel == TheGame.MARKET_LEVEL_CAMPAIGN && !help.Validate(this, HelpTag.SPECIAL_OFFER_2))
            help.Validate(this, HelpTag.SPECIAL_OFFER_3);

        bool points = PointAt(HintTag.PRODUCT_WHEEL, Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SHELF));
        // The operator |= runs its right side even if points is already true, so the later hints
        // are checked too; with || they would be skipped.
        points |= PointAtShelves(
            HintTag.TWO_KINDS_OF_FRUITS_AND_VEGETABLES,
            shelf,
            ProductGroup.FRUITS_AND_VEGETABLES,
            AchievableTag.TUTORIAL_QUEST_2_KINDS_FRUITS_AND_VEGGIES
        );
        points |= PointAtShelves(HintTag.BAKING_FILL_UP, shelf, ProductGroup.BACKERY, AchievableTag.TUTORIAL_QUEST_BAKING_FILL_UP);
        if (points)
            PointLater();
    }

    void OnAmountChanged(Shelf shelf, float oldValue, float newValue)
    {
        // The menu may show another element by now, while the shelf it listened to earlier still
        // reports its changes.
        if (shelf != element)
            return;
        productWheel.NotifyDataSetChanged();
        NotifyDataSetChanged();
    }

    void OnShelfProductSelected()
    {
        NotifyDataSetChanged();
        // The arrow was aimed at an item that has just turned away, so it is aimed anew. The hint
        // for the baking station is left out, as that wheel has its own callback.
        if (HintArrow is { IsActive: true, LatestTag: not HintTag.BAKING_STATION_MENU } arrow && Hints.Contains(arrow.LatestTag))
            PointLater();
    }

    void OnShelfProductClick(int index, bool isCurrentItem)
    {
        // The cast holds because only SetShelf passes this handler to the wheel.
        var shelf = (Shelf)element!;
        ShowPackages(shelf.Type, index + 1);
        // Only a tap on the item already in front chooses it. A tap on another item just shows its
        // packages and, if there are none of a bakery product, may bring up a help text.
        if (isCurrentItem)
        {
            HintArrow?.ValidateDone(HintTag.PRODUCT_WHEEL);
            if (index > 0)
                HintArrow?.ValidateDone(HintTag.TWO_KINDS_OF_FRUITS_AND_VEGETABLES);
            OnClick(shelf.Entity.IsFillUpPossible(GetProductIndex()) ? BUTTON_FILL_UP : BUTTON_APPLY);
        }
        else if (
            shelf.Type.HasPackageCurrency(shelf)
            && TheHelp.IsActive(HelpTag.BAKING_STATION_4)
            && ProductGroupExtensions.GetPackageCount(ProductGroup.BACKERY, index + 1) == 0
        )
            TheHelp.Validate(this, HelpTag.BAKING_STATION_4);
        productWheel.Invalidate(true);
    }

    /// <summary>How many packages of a product are in stock, where packages pay.</summary>
    void ShowPackages(ProductGroup group, int product)
    {
        bool paysWithPackages = group.HasPackageCurrency(element!);
        CurrencyPanel.Object.Active = paysWithPackages;
        // Other goods come without packages, so there is no picture of any.
        if (!paysWithPackages)
            return;
        CurrencyPanel.SetCurrencyImage(SpriteLoader.GetInstance().TryGetPackageSprite(group, product));
        CurrencyPanel.SetCurrencyText(ProductGroupExtensions.GetPackageCount(group, product).ToString(CultureInfo.InvariantCulture));
    }

    // ---- the baking station ----

    void SetBakingStation(BakingStation station)
    {
        // The station keeps the index from 0, just as the wheel does. The property of the same
        // name on an advertisement counts from 1, so the two must not be mixed.
        productWheel.Init(
            station.LastSelectedProductIndex,
            ProductGroup.BACKERY.GetProductCount(MarketLevel, SupplierLevel),
            true,
            (_, item) => ((UIProductWheelItem)item).SetItem(station, true),
            OnApplyClick,
            Select
        );
        // Filled here directly, because NotifyDataSetChanged renews the actions of shelves only.
        FillActions(0);
        if (PointAt(HintTag.BAKING_STATION_MENU, Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_BAKING_STATION)))
            PointLater();
        TheHelp.Validate(this, HelpTag.BAKING_STATION_2);

        void Select(int index)
        {
            station.LastSelectedProductIndex = index;
            ShowPackages(ProductGroup.BACKERY, index + 1);
            if (HintArrow is { IsActive: true, LatestTag: HintTag.BAKING_STATION_MENU })
                PointLater();
        }
    }

    void OnApplyClick(int index, bool isCurrentItem)
    {
        if (!isCurrentItem)
            return;
        // The click goes out first, and whatever answers it may remove the element. That is why
        // Alive is asked afterwards.
        OnClick(BUTTON_APPLY);
        (element.Alive() as Advertisement)?.OnProductSelected();
    }

    // ---- signs: the second wheel chooses the group ----

    void SetAdvertisement(Advertisement advertisement)
    {
        actions = GetActions(advertisement);
        // Read before the wheels are set up, since SelectGroup puts the product wheel back to item
        // 0. It is turned from counting from 1 to counting from 0: product 3 is item 2.
        int product = advertisement.ProductIndex - 1;
        actionWheel.Init(
            Array.IndexOf(actions, BUTTON_PRODUCT_GROUP + (int)advertisement.ProductGroup),
            actions.Length,
            true,
            SetUpAction,
            OnActionClick,
            SelectGroup
        );
        // Has to follow the action wheel's Init, because the product wheel gets its items for a
        // sign in SelectGroup.
        SelectProduct(product);

        void SelectGroup(int index)
        {
            // The index is -1 if the sign's group is not on offer, and the first items may be
            // actions such as moving or upgrading. Neither changes the group.
            if (index >= 0 && index < actions.Length && actions[index] >= BUTTON_PRODUCT_GROUP)
            {
                var group = (ProductGroup)(actions[index] - BUTTON_PRODUCT_GROUP);
                (advertisement.LastSelectedProductGroup, advertisement.LastSelectedProductIndex) = (group, 1);
                int count = group == ProductGroup.CAMPAIGN ? 1 : group.GetProductCount(advertisement.MarketLevel, SupplierLevel);
                productWheel.Init(
                    0,
                    count,
                    advertisement is OrderingTerminal,
                    (_, item) => ((UIProductWheelItem)item).SetItem(advertisement, true),
                    OnApplyClick,
                    SelectProduct
                );
            }
            advertisement.UpdateLastProductChoice();
        }

        void SelectProduct(int index)
        {
            // An index the wheel does not show yet only turns the wheel, which has this same
            // method as its callback. The choice is stored by a call whose index matches; without
            // the return it would be written too early.
            if (index != productWheel.GetCurrentItem() && index >= 0 && index < productWheel.Count)
            {
                productWheel.SetCurrentItem(index);
                return;
            }
            // Back to counting from 1: item 2 is stored as product 3, and an index of -1 as 1. A
            // campaign ignores the wheel and takes the current CampaignIndex.
            advertisement.LastSelectedProductIndex =
                advertisement.LastSelectedProductGroup == ProductGroup.CAMPAIGN ? TheGame.CampaignIndex : Math.Max(0, index) + 1;
            advertisement.UpdateLastProductChoice();
        }
    }

    // ---- actions ----

    static int[] GetActions(Element element)
    {
        // The order of the additions is the order on the wheel. UpdateShelfActions relies on it
        // when it picks the item to start with, so a new action must not simply go in between the
        // first two.
        var actions = new List<int>();
        if (element is Shelf { IsEmpty: false })
            actions.Add(BUTTON_DONATE);
        if (element.Movable)
            actions.Add(BUTTON_CONSTRUCTION_MODE);
        if (element is Shelf shelf && MarketLevel >= TheGame.MARKET_LEVEL_ORDERING_TERMINAL && shelf.IsFillUpPossible(true))
            actions.Add(BUTTON_ORDER);
        if (element.Entity.HasUpgrade)
            actions.Add(BUTTON_UPGRADE);
        // A sign also offers the product groups, leaving out those that have no product at its
        // market level and the supplier's.
        if (element is Advertisement)
            actions.AddRange(
                Enum.GetValues<ProductGroup>()
                    .Where(g => g.GetProductCount(element.MarketLevel, SupplierLevel) > 0)
                    .Select(static g => BUTTON_PRODUCT_GROUP + (int)g)
            );
        return [.. actions];
    }

    void FillActions(int currentItem)
    {
        actions = GetActions(element!);
        actionWheel.Init(currentItem, actions.Length, true, SetUpAction, OnActionClick, null);
    }

    void SetUpAction(int index, UIActionWheelItem item)
    {
        // Negative for ordinary actions, such as -18 for BUTTON_CONSTRUCTION_MODE, but then one of
        // the named cases applies. Only the last case uses it: id 23 gives product_group_3.
        int group = actions[index] - BUTTON_PRODUCT_GROUP;
        var (icon, name) = actions[index] switch
        {
            BUTTON_CONSTRUCTION_MODE => ("construction_mode", "ui_action_move"),
            BUTTON_DONATE => ("donate", "ui_action_donate"),
            BUTTON_ORDER => ("order", "ui_action_order"),
            BUTTON_UPGRADE => ("upgrade", "ui_inventory_upgrade"),
            _ => ($"product_group_{group}", $"product_group_{group}"),
        };
        item.Show("Textures/UI/ui_btn_action_" + icon, name);
    }

    public void TurnToUpgrade()
    {
        // IndexOf gives -1 if there is no upgrade, and the wheel then stays where it is.
        if (Array.IndexOf(actions, BUTTON_UPGRADE) is >= 0 and var upgrade)
            actionWheel.SetCurrentItem(upgrade);
    }

    void OnActionClick(int index, bool isCurrentItem)
    {
        OnClick(actions[index]);
        // The action may have removed the element, for instance by a sale, and then there is
        // nothing left to refresh.
        if (element.IsAlive())
            NotifyDataSetChanged();
    }

    /// <summary>Brings the actions in line with the shelf; true if there are others now.</summary>
    bool UpdateShelfActions(Shelf shelf, int index)
    {
        ShowPackages(shelf.Type, index);
        int[] now = GetActions(shelf);
        // Equal lists leave the wheel alone. Changes in amount and turns of the product wheel lead
        // here too, and a refill each time would throw the action wheel back to its start.
        if (now.SequenceEqual(actions))
            return false;
        // A player who is told to upgrade finds the star at once.
        bool isLesson = Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SHELF_UPGRADE) && now.Contains(BUTTON_UPGRADE);
        // Outside the lesson this starts at moving wherever it is possible: a stocked shelf that
        // can be moved has donating at 0 and moving at 1, an empty one has moving at 0. A list
        // with a single action starts at 0.
        FillActions(
            isLesson ? Array.IndexOf(now, BUTTON_UPGRADE)
            : now is [not BUTTON_CONSTRUCTION_MODE, _, ..] ? 1
            : 0
        );
        return true;
    }

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        productWheel.Invalidate(true);
        if (element is Shelf shelf)
            UpdateShelfActions(shelf, GetProductIndex());
    }

    // ---- the arrow for new players ----

    bool PointAt(HintTag tag, bool condition) =>
        HintArrow?.ValidateActive(tag, condition, productWheel.Items[0].Object.Rect!, HintOffset, 0) ?? false;

    bool PointAtShelves(HintTag tag, Shelf shelf, ProductGroup group, AchievableTag quest)
    {
        // The type is checked first, so a shelf of another group does not even ask the arrow to
        // validate the tag.
        if (shelf.Type != group || !PointAt(tag, Tutorial.IsCurrent(quest)))
            return false;
        // The arrow now points inside the menu, so the indicators on the floor go. The loop covers
        // every shelf of the group, including the one shown.
        foreach (var other in TheFloor.GetElements<Shelf>())
            if (other.Type == group)
                other.HideIndicator();
        return true;
    }

    /// <summary>The wheel is still turning: the arrow comes when it rests.</summary>
    void PointLater()
    {
        if (HintArrow is not { } arrow)
            return;
        // While the arrow is off, further turns of the wheel do not come here again, since the
        // selection callbacks ask for an active arrow.
        arrow.IsActive = false;
        arrow.Object.MoveToFront();
        Delay(HelpManager.DELAY, UpdateHintArrow);
    }

    void UpdateHintArrow()
    {
        if (HintArrow is not { } arrow)
            return;
        // The item to point at, counted from 0. For BAKING_FILL_UP it is the second product if no
        // packages of the first are left. Any other tag gives -1 and the arrow is not anchored.
        int item = arrow.LatestTag switch
        {
            HintTag.PRODUCT_WHEEL or HintTag.BAKING_STATION_MENU => 0,
            HintTag.TWO_KINDS_OF_FRUITS_AND_VEGETABLES => 1,
            HintTag.BAKING_FILL_UP => ProductGroupExtensions.GetPackageCount(ProductGroup.BACKERY, 1) == 0 ? 1 : 0,
            _ => -1,
        };
        // The wheel may be shorter than the hint expects: with one product there is no item 1 to
        // point at.
        if (item >= 0 && item < productWheel.Count)
            arrow.SetAnchor(productWheel.Items[item].Object.Rect!, HintOffset, HINT_ANGLE);
    }

    protected internal override void OnPause()
    {
        // Without this, a delayed UpdateHintArrow could still anchor the arrow to a menu that is
        // already paused.
        CancelDelay();
        base.OnPause();
        if (HintArrow is { IsActive: true } arrow && Hints.Contains(arrow.LatestTag))
            arrow.IsActive = false;
    }
}
