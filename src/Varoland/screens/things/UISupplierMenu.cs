/*
 * Shows the supplier's level, what the next one brings and what it costs. Init wires the buttons
 * and listens to the cash; each OnResume then greets, fills the panel through NotifyDataSetChanged
 * and plans the lesson's hint, which OnPause takes away again. A change of cash refreshes only the
 * upgrade button. Once the supplier is fully upgraded, the panel keeps just the figure, its speech
 * and the level.
 */
namespace Varoland;

/// <summary>What the supplier brings next, and what that takes.</summary>
public sealed partial class UISupplierMenu : UIComponent
{
    public const int BUTTON_UPGRADE = 3;

    const int CHEERS = 3;
    const float DONE_SCALE = 1.5f;
    const float STEP_WIDTH = 3;
    const float HINT_DELAY = 0.4f;
    const double PAUSE_SECONDS = 0.7;

    Button beside = null!;
    Button cancel = null!;
    SceneObject talk = null!;
    LocalizedText speech = null!;
    Image bar = null!;
    SceneObject steps = null!;
    Text level = null!;
    SceneObject check = null!;
    SceneObject news = null!;
    SceneObject groups = null!;
    SceneObject products = null!;
    UIRequiredResourcePanel resources = null!;
    Bazzo bazzo = null!;
    Button upgrade = null!;
    /// <summary>
    /// Set at the end of Init; until then OnResume and NotifyDataSetChanged leave the panel alone.
    /// </summary>
    bool isInitialized;

    static Supplier? Supplier => TheFloor.Supplier;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(beside, () => OnClick(BUTTON_CANCEL));
        Wire(cancel, () => OnClick(BUTTON_CANCEL));
        Wire(upgrade, () => OnClick(BUTTON_UPGRADE));
        upgrade.PauseSeconds = PAUSE_SECONDS;
        base.Init(canvas, active);
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnValueChanged);
        // An OnResume that came during base.Init has returned early, so an active menu is filled
        // by the call below.
        isInitialized = true;
        if (active)
            OnResume();
    }

    void OnValueChanged(Currency currency, int newValue, int oldValue)
    {
        // A hidden menu can skip this, as OnResume refreshes the button anyway.
        if (IsActive)
            UpdateUpgradeButton();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized)
            return;
        bazzo.Greet();
        NotifyDataSetChanged();
        // The hint waits a moment; OnPause cancels it if the menu closes sooner.
        Delay(HINT_DELAY, ShowHint);
        TheHelp.Validate(this, HelpTag.SUPPLIER_2);
    }

    /// <summary>
    /// False without a supplier and at the highest level, so the costs are checked only when there
    /// is a next level.
    /// </summary>
    public static bool IsReadyForUpgrade() =>
        Supplier is { IsFullyUpgraded: false } supplier && CashManager.Validate(supplier.Entity.UpgradeCosts, true);

    void UpdateUpgradeButton() => upgrade.SetPayable(IsReadyForUpgrade());

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        if (!isInitialized || Supplier is not { } supplier)
            return;
        bool isDone = supplier.IsFullyUpgraded;
        SetLevel(supplier.Level, supplier.LevelMax);
        speech.Key = isDone ? "ui_supplier_menu_done" : "ui_supplier_menu_welcome";
        // With nothing left to buy, the supplier's figure moves to the middle.
        (talk.LocalScale, _) = (new(isDone ? DONE_SCALE : 1), isDone ? talk.Pin(0.5f, 0.5f, 0, -64) : talk.Pin(0, 1));
        if (isDone)
            bazzo.Cheer(CHEERS);
        // Hides all that concerns a next level, and shows it again for a supplier that still has
        // one.
        upgrade.Object.Active = resources.Object.Active = news.Active = !isDone;
        if (isDone)
            return;
        var arriving = supplier.UpgradeEntity.NewProducts;
        // A product with index 1 opens its group and goes to the first section; higher indexes go
        // to the second, where duplicates are dropped.
        Show(groups, [.. arriving.Where(static p => p.Index == 1)]);
        Show(products, [.. arriving.Where(static p => p.Index > 1).Distinct()]);
        // The lesson's upgrade costs money only: the player has no other goods yet.
        if (Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SUPPLIER))
            supplier.Entity.AdditionalUpgradeCosts = [];
        // Stays after the lesson's change above, so that the panel lists the costs that will be
        // asked.
        resources.Set(supplier.Entity.UpgradeCosts);
        UpdateUpgradeButton();
    }

    /// <summary>A new level was paid for.</summary>
    public void GiveThanks()
    {
        // Plays on the bar after every upgrade, the last one included.
        EffectManager.GetInstance().CreateEffect(EffectTag.NEW_CONTENT_UPGRADE, default, bar.Object, 0);
        // At the highest level the speech and the cheering belong to NotifyDataSetChanged, which
        // has its own text for it.
        if (Supplier is not { IsFullyUpgraded: false })
            return;
        // Lasts until the next NotifyDataSetChanged, which sets the welcome again.
        speech.Key = "ui_supplier_menu_thanks";
        bazzo.Cheer(1);
    }

    /// <summary>A bar with a part for each level.</summary>
    void SetLevel(int reached, int maxLevel)
    {
        // Level 3 of 5 fills 0.6 of the bar; without the cast the division would give 0.
        bar.FillAmount = (float)reached / maxLevel;
        level.Value = $"{reached} / {maxLevel}";
        // The number gives way to the check at the highest level.
        level.Object.Active = reached < maxLevel;
        check.Active = reached == maxLevel;
        foreach (var (i, step) in steps.Children.Index())
        {
            // Five levels need four lines, at 0.2, 0.4, 0.6 and 0.8 of the bar; the others are
            // hidden.
            step.Active = i < maxLevel - 1;
            var rect = step.Rect!;
            (rect.AnchorMin, rect.AnchorMax) = (new((i + 1f) / maxLevel, 0), new((i + 1f) / maxLevel, 1));
            (rect.SizeDelta, rect.AnchoredPosition) = (new(STEP_WIDTH, -STEP_WIDTH), Vector2.Zero);
        }
    }

    /// <summary>
    /// Fills a section with its products, one card each. The parameter news hides the field of the
    /// same name in here.
    /// </summary>
    void Show(SceneObject section, List<Product> news)
    {
        section.Active = news.Count > 0;
        // The last card has no gap after it: two cards take 2 * 164 - 10 = 318.
        section.Rect!.SizeDelta = section.Rect.SizeDelta with { X = news.Count * (CARD + BETWEEN_CARDS) - BETWEEN_CARDS };
        foreach (var (i, cell) in section.Find("Cells")!.Children.Index())
        {
            // Cards are used again for each level, so those beyond the list must be hidden.
            cell.Active = i < news.Count;
            if (i >= news.Count)
                continue;
            var (product, sprites) = (news[i], SpriteLoader.GetInstance());
            var (group, bringsShelf) = ((int)product.Type, product.Index == 1);
            var picture = sprites.TryGetProductUISprite(product);
            (cell.Find("Icon")!.Active, cell.Find("Icon")!.Get<Image>()!.Picture) = (bringsShelf, picture);
            // The first product of a group shows its shelf in the large picture and itself in the
            // small one; any other takes the large one, and its small one is hidden.
            cell.Find("Shelf")!.Get<Image>()!.Picture = bringsShelf
                ? sprites.TryGetProductSprite($"Product_g{group}_m{Supplier!.MarketLevel}_l1_x3_s1_1_whole", product.Type, 1)
                : picture;
            cell.Find("Field")!.Get<Image>()!.Color = Kit.GroupTint(product.Type);
            cell.Find("Name")!.Get<Text>()!.Value = LanguageManager.GetString($"product_group_{group}");
        }
    }

    // ---- the lesson ----

    void ShowHint() =>
        TheUI
            ?.Find<UIHintArrow>()
            ?.Show(
                HintTag.SUPPLIER_MENU,
                IsActive && Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SUPPLIER),
                upgrade.Object.Rect!,
                new(0, 8)
            );

    protected internal override void OnPause()
    {
        base.OnPause();
        // Without this, a menu closed within the delay would still run ShowHint after the arrow
        // was hidden.
        CancelDelay(ShowHint);
        TheUI?.Find<UIHintArrow>()?.Hide(HintTag.SUPPLIER_MENU);
    }
}
