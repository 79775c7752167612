namespace Varoland;

/// <summary>Knows at which level of the market and of its supplier each product can be had.</summary>
public static class ProductGroupExtensions
{
    /// <summary>Bakery shelves are filled with packages above this market level.</summary>
    const int PACKAGES_ABOVE_LEVEL = 3;

    sealed class ProductMap
    {
        public Dictionary<int, (int Market, int Supplier)>? Levels;
    }

    static Dictionary<int, (int Market, int Supplier)> Levels => Host.Current.State<ProductMap>().Levels ??= CreateProductMap();

    public static void Init() => _ = Levels;

    static Dictionary<int, (int, int)> CreateProductMap()
    {
        var loader = TheLists;
        var map = new Dictionary<int, (int, int)>();
        foreach (var product in loader.Products.Where(p => p.Level >= 1 && p.Level <= TheGame.MARKET_LEVEL_MAXIMUM).OrderBy(p => p.Level))
        {
            var supplier = loader.Suppliers.FirstOrDefault(s => s.MarketLevel == product.Level && s.NewProducts.Contains(product.Product));
            // The first market has no supplier: all its products are there from the start.
            if (supplier == null && product.Level > 1)
                Host.Current.Log.Info($"Not assigned supplier for product: {product.Product}");
            map.Add(Product.GetHashCode(product.m_Type, product.m_Index), (product.Level, supplier?.Level ?? -1));
        }
        return map;
    }

    public static int GetMarketLevel(ProductGroup type, int index) =>
        Levels.TryGetValue(Product.GetHashCode(type, index), out var levels) ? levels.Market : -1;

    public static int GetSupplierLevel(ProductGroup type, int index) =>
        Levels.TryGetValue(Product.GetHashCode(type, index), out var levels) ? levels.Supplier : -1;

    /// <summary>The level at which the group opens.</summary>
    public static int GetMarketLevel(this ProductGroup type) => GetMarketLevel(type, 1);

    /// <summary>How many products of a group can be had; -1 lifts a limit.</summary>
    public static int GetProductCount(this ProductGroup type, int marketLevel = -1, int supplierLevel = -1) =>
        Levels.Count(entry =>
            Product.GetType(entry.Key) == type
            && (marketLevel == -1 || marketLevel >= entry.Value.Market)
            && (supplierLevel == -1 || entry.Value.Market < marketLevel || supplierLevel >= entry.Value.Supplier)
        );

    /// <summary>How many products of a group the market can get at once, with the supplier that it has.</summary>
    public static int CountOffered(this ProductGroup type) =>
        type.GetProductCount(TheGame.Market?.Level ?? 1, TheFloor.Supplier?.Level ?? -1);

    public static Currency GetPackageCurrency(ProductGroup type, int index) => (Currency)Product.GetHashCode(type, index);

    public static int GetPackageCount(ProductGroup type, int index) => CashManager.GetValue(GetPackageCurrency(type, index));

    public static bool HasPackageCurrency(this ProductGroup type, Interactable interactable) =>
        interactable is Shelf && type.ComesInPackages();

    /// <summary>Its shelves are filled with what the player has baked.</summary>
    public static bool ComesInPackages(this ProductGroup type) =>
        type == ProductGroup.BACKERY && TheGame.Market is { Level: > PACKAGES_ABOVE_LEVEL };
}
