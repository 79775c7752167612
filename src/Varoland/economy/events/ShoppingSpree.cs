/*
 * Picks one product that the market offers and counts paying customers whose list has that item
 * complete. The product's place in PRODUCTS, counted from 1, becomes SubTag, which selects the
 * texts and the icon, so reordering the table changes which texts belong to which product.
 */
namespace Varoland;

/// <summary>Everybody wants one product, and some shall get all they want of it.</summary>
public sealed class ShoppingSpree : PurchaseEvent
{
    static readonly (ProductGroup Group, int Index)[] PRODUCTS =
    [
        (ProductGroup.DRINKS, 1),
        (ProductGroup.NUTRIENTS, 1),
        (ProductGroup.FLOWERS, 1),
        (ProductGroup.SNACKS, 1),
        (ProductGroup.FRUITS_AND_VEGETABLES, 3),
        (ProductGroup.CANDIES, 1),
        (ProductGroup.MEAT_AND_FISH, 1),
        (ProductGroup.PET, 1),
        (ProductGroup.HOUSEHOLD, 2),
        (ProductGroup.CANNED, 2),
        (ProductGroup.COSMETICS, 1),
    ];

    (ProductGroup Group, int Index) m_Product;

    public override SpecialEventTag GetTag() => SpecialEventTag.SHOPPING_SPREE;

    public ProductEntity? GetProduct() => TheLists.TryGetProduct(m_Product.Group, m_Product.Index);

    public override int VariantCount => PRODUCTS.Length;

    public override void Init()
    {
        // An index counts only if its group offers that many: FRUITS_AND_VEGETABLES with 3 needs
        // at least three offered.
        m_Product = PRODUCTS.Where(static p => p.Index <= p.Group.CountOffered()).Random();
        SubTag = PRODUCTS.IndexOf(m_Product) + 1;
        Count = ByLevel(5, 10, 25, 25, 25);
        base.Init();
    }

    /// <summary>
    /// A customer without a list, or without this item on it, gives null and doesn't count.
    /// </summary>
    protected override bool IsWanted(Customer customer) =>
        customer.ShoppingList?.GetItem(m_Product.Group, m_Product.Index)?.IsComplete() == true;

    /// <summary>
    /// Variants start at 1 and the table at 0, hence the subtraction.
    /// </summary>
    protected override string IconOf(int variant) =>
        "Textures/UI/ui_icon_" + IDFactory.GetProductIconId(PRODUCTS[variant - 1].Group, PRODUCTS[variant - 1].Index).ToLowerInvariant();
}
