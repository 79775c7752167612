namespace Varoland;

/// <summary>Finds pictures by ID or path. What is missing is a warning sign that nobody overlooks.</summary>
public sealed class SpriteLoader : Singleton<SpriteLoader>
{
    public const string WARNING = "Textures/Debug/Warning";

    public Picture? TryGetSprite(string path) => Host.Pictures?.Find(path) ?? (path == WARNING ? null : Missing(path));

    Picture? Missing(string path)
    {
        Host.Log.Once($"Picture not found: {path}");
        return TryGetSprite(WARNING);
    }

    /// <summary>The goods of a product on a shelf.</summary>
    public Picture? TryGetProductSprite(string id, ProductGroup type, int index) =>
        TryGetSprite($"Textures/Products/Group_{(int)type}/{index}/{id}");

    public Picture? TryGetProductUISprite(ProductGroup type, int index) =>
        TryGetSprite("Textures/UI/ui_icon_" + IDFactory.GetProductIconId(type, index).ToLowerInvariant());

    public Picture? TryGetProductUISprite(Product product) => TryGetProductUISprite(product.m_Type, product.m_Index);

    public Picture? TryGetPackageSprite(ProductGroup type, int index) =>
        TryGetSprite("Textures/UI/ui_icon_currency_" + (int)ProductGroupExtensions.GetPackageCurrency(type, index));
}
