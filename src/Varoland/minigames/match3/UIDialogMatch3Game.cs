namespace Varoland;

/// <summary>An order for one product, won by swapping goods.</summary>
public sealed partial class UIDialogMatch3Game : UIDialogMiniGame
{
    const int TEXT_UNSOLD = 4;

    public Product Product { get; private set; } = new();

    protected override string Game => "match3";
    protected override string HeaderIcon => Type == TYPE_REWARD ? ProductIcon : "Textures/UI/ui_icon_header_match3";
    protected override Picture? Preview => SpriteLoader.GetInstance().TryGetProductUISprite(Product);

    /// <summary>Only shelves that sell the product are filled.</summary>
    protected override int TextType =>
        Type == TYPE_REWARD && !ElementManager.GetInstance().GetElements<Shelf>().Exists(s => s.Product.Product.Equals(Product))
            ? TEXT_UNSOLD
            : Type;

    string ProductIcon => "Textures/UI/ui_icon_" + IDFactory.GetProductIconId(Product.Type, Product.Index).ToLowerInvariant();

    public void Init(
        int type,
        ProductGroup productGroup,
        int productIndex,
        int reward,
        DialogManager.OnDialogClickListener? listener,
        bool cancelable = true,
        int duration = 0
    )
    {
        Product = new(productGroup, productIndex);
        Init(type, reward, listener, cancelable, duration);
    }

    protected override void ShowReward(UIReward view) => view.SetReward(ProductIcon, Reward, true);
}
