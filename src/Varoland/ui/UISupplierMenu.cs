namespace Varoland;

/// <summary>What the supplier brings next, and what that takes.</summary>
public sealed class UISupplierMenu : UIComponent
{
    public const int BUTTON_UPGRADE = 3;

    UIRequiredResourcePanel resources = null!;
    Button upgrade = null!;
    bool isInitialized;

    static Supplier? Supplier => ElementManager.GetInstance()?.Supplier;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        resources = Below<UIRequiredResourcePanel>(inactive: true)!;
        upgrade = Object.Find("Upgrade")!.Get<Button>()!;
        Wire(Below<Button>(inactive: true)!, () => OnClick(BUTTON_CANCEL));
        Wire(Object.Find("Cancel")!.Get<Button>()!, () => OnClick(BUTTON_CANCEL));
        Wire(upgrade, () => OnClick(BUTTON_UPGRADE));
        base.Init(canvas, active);
        CashManager.GetInstance().OnValueChangedEvent += OnValueChanged;
        isInitialized = true;
        if (active) OnResume();
    }

    protected override void Destroyed()
    {
        CashManager.GetInstance().OnValueChangedEvent -= OnValueChanged;
        base.Destroyed();
    }

    void OnValueChanged(Currency currency, int newValue, int oldValue)
    {
        if (IsActive) UpdateUpgradeButton();
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (!isInitialized) return;
        NotifyDataSetChanged();
        HelpManager.GetInstance().Validate(this, HelpTag.SUPPLIER_2, null, 0.5f);
    }

    public static bool IsReadyForUpgrade() => Supplier is { IsFullyUpgraded: false } supplier
        && CashManager.Validate(supplier.Entity.UpgradeCosts, true);

    void UpdateUpgradeButton() => upgrade.Interactable = IsReadyForUpgrade();

    public override void NotifyDataSetChanged()
    {
        base.NotifyDataSetChanged();
        if (!isInitialized || Supplier is not { } supplier) return;
        bool isDone = supplier.IsFullyUpgraded;
        Object.Find("Bar")!.Below<Image>(inactive: true)!.FillAmount = (float)supplier.Level / supplier.LevelMax;
        Object.Find("Level")!.Get<Text>()!.Value = $"{supplier.Level} / {supplier.LevelMax}";
        Object.Find("Speech")!.Get<LocalizedText>()!.Key = isDone ? "ui_supplier_menu_done" : "ui_supplier_menu_welcome";
        upgrade.Object.Active = resources.Object.Active = Object.Find("News")!.Active = !isDone;
        if (isDone) return;
        var news = supplier.UpgradeEntity.NewProducts;
        Show("Groups", [.. news.Where(static p => p.Index == 1).Select(static p =>
            $"Textures/UI/ui_btn_action_product_group_{(int)p.Type}")]);
        Show("Products", [.. news.Where(static p => p.Index > 1).Distinct().Select(static p => "Textures/UI/ui_icon_"
            + IDFactory.GetProductIconId(p.Type, p.Index).ToLowerInvariant())]);
        resources.Set(supplier.Entity.UpgradeCosts);
        UpdateUpgradeButton();

        void Show(string name, string[] pictures)
        {
            var section = Object.Find(name)!;
            section.Active = pictures.Length > 0;
            var cells = section.AllBelow<Image>(inactive: true).Where(static i => i.Name == "Icon").ToList();
            for (int i = 0; i < cells.Count; i++)
            {
                cells[i].Object.Parent!.Active = i < pictures.Length;
                if (i < pictures.Length) cells[i].Picture = SpriteLoader.GetInstance().TryGetSprite(pictures[i]);
            }
        }
    }
}
