namespace Varoland;

/// <summary>A sign that shows one product, chosen by the player; who likes the decorations may buy it on a whim.</summary>
public class Advertisement : Element<AdvertisementEntity>
{
    /// <summary>Chosen in the menu, but not yet for good.</summary>
    public ProductGroup LastSelectedProductGroup { get; set; }

    public int LastSelectedProductIndex { get; set; }

    public bool HasProduct => ProductGroup != ProductGroup.NONE;
    public Product Product => new(ProductGroup, ProductIndex);
    public ProductGroup ProductGroup
    {
        get => Entity.ProductGroup;
        set => Entity.ProductGroup = value;
    }
    public int ProductIndex
    {
        get => Entity.ProductIndex;
        set => Entity.ProductIndex = value;
    }

    public override void Init(ElementEntity entity, string name, Vector3 position)
    {
        base.Init(entity, name, position);
        Movable = false;
        if (ProductGroup == ProductGroup.CAMPAIGN)
            ProductIndex = TheGame.CampaignIndex;
        (LastSelectedProductGroup, LastSelectedProductIndex) = (ProductGroup, ProductIndex);
    }

    public override bool IsSelectionEnabled(Grip grip) => Clickable && grip == Grip.TOUCH;

    public override bool IsMovementEnabled() => false;

    public override bool UpgradeLevel() => false;

    /// <summary>Says what the choice is for.</summary>
    protected virtual HelpTag ChoiceHelp => HelpTag.ADVERTISEMENT_2;

    public override void OnEnterElementMenu()
    {
        base.OnEnterElementMenu();
        // The words point into the menu, and go with it.
        TheHelp.Validate(TheGame.Market?.UI_ADAPTER.ElementMenu ?? (Component)this, ChoiceHelp);
    }

    public override void OnExitElementMenu()
    {
        base.OnExitElementMenu();
        Apply();
        UpdateProduct();
    }

    /// <summary>The product of the menu becomes the sign's.</summary>
    public void Apply()
    {
        var chosen = (LastSelectedProductGroup, LastSelectedProductIndex);
        if (chosen != (ProductGroup, ProductIndex))
            TheGame.NotePlaying();
        (ProductGroup, ProductIndex) = chosen;
    }

    public void UpdateProduct() => UpdateProduct(Product);

    public void UpdateLastProductChoice() => UpdateProduct(new(LastSelectedProductGroup, LastSelectedProductIndex));

    void UpdateProduct(Product product) => TheGame.Market?.Environment?.ShowProduct(this, product);

    public void OnCampaignChanged(int index)
    {
        if (ProductGroup != ProductGroup.CAMPAIGN)
            return;
        ProductIndex = LastSelectedProductIndex = index;
        UpdateProduct();
    }

    /// <summary>The player chose the product that was chosen already.</summary>
    public virtual void OnProductSelected() { }
}
