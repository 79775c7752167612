/*
 * Builds the text IDs by which records, pictures and parts are named. Most are a name followed by
 * marked numbers joined with underscores, such as m for market level and l for level. The methods
 * only compute strings and keep no state, but other code compares or takes apart these IDs, so a
 * changed format must be changed there and in the content too.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The IDs of each kind of thing.</summary>
public sealed partial class IDFactory
{
    /// <summary>
    /// The two values that the o part of a basket's ID can take.
    /// </summary>
    const int FRONT = 1;
    const int BACK = 2;

    public static string GetShelfId(ProductGroup type, int marketLevel, int level) => $"Shelf_g{(int)type}_m{marketLevel}_l{level}";

    /// <summary>
    /// The type must be listed in Records and derive from StructureEntity; the base class itself
    /// doesn't count.
    /// </summary>
    public static string GetStructureId(Type type, int marketLevel, int level) =>
        $"{Array.Find(Records, r => r.Record == type && type.IsSubclassOf(typeof(StructureEntity))).Name}_m{marketLevel}_l{level}";

    public static string GetProductId(ProductGroup type, int index) => $"Product_g{(int)type}_{index}";

    public static string GetProductId(Product product) => GetProductId(product.m_Type, product.m_Index);

    /// <summary>How the goods on a shelf look just now.</summary>
    public static string GetProductId(Shelf shelf) =>
        $"Product_g{(int)shelf.Type}_m{shelf.MarketLevel}_l{shelf.Level}_x{shelf.SaturationState}_s{shelf.HealthState}"
        + $"_{shelf.Product.m_Index}";

    public static string GetProductIconId(ProductGroup type, int index) => GetProductId(type, index);

    public static string GetBakingProductPlateId(int index, int variation) => $"Product_g3_i{index}_v{variation}";

    public static string GetBakingProductIconId(int index, int variation) => $"Icon_g3_i{index}_v{variation}";

    /// <summary>
    /// A part of -1 means the whole stack, which always shows its saturation; a single part shows
    /// it only on request. With market level 1, level 2 and saturation 3, the whole is
    /// CartStack_m1_l2_x3 and part 0 is CartStack_m1_l2_p0, or CartStack_m1_l2_x3_p0 with
    /// addSaturation.
    /// </summary>
    public static string GetCartStackId(CartStation cartStation, int part = -1, bool addSaturation = false)
    {
        string id = $"CartStack_m{cartStation.MarketLevel}_l{cartStation.Level}";
        if (part == -1 || addSaturation)
            id += $"_x{cartStation.SaturationState}";
        return part == -1 ? id : $"{id}_p{part}";
    }

    /// <summary>
    /// Only a child's cart above market level 1 gets s1; all others get s0.
    /// </summary>
    public static string GetCartPrefabId(int marketLevel, int level, bool isChild) =>
        $"ShoppingCart_m{marketLevel}_l{level}_s{(isChild && marketLevel > 1 ? 1 : 0)}";

    /// <summary>
    /// Unlike the prefab's number, this also sets adults apart: 0 for everyone below market level
    /// 2, then 1 for adults and 2 for children.
    /// </summary>
    static int CartSizeOf(int marketLevel, bool isChild) =>
        marketLevel < 2 ? 0
        : isChild ? 2
        : 1;

    public static string GetCartId(int marketLevel, int level, bool isChild) =>
        $"Cart_m{marketLevel}_l{level}_s{CartSizeOf(marketLevel, isChild)}";

    public static string GetShoppingCartId(int marketLevel, int level, bool isChild, bool isFront, int part) =>
        $"Basket_m{marketLevel}_l{level}_t{CartSizeOf(marketLevel, isChild)}_o{(isFront ? FRONT : BACK)}_{part}";

    public static string GetCartContentId(int marketLevel, int level, int type, int orientation, int saturation) =>
        $"Content_m{marketLevel}_l{level}_t{type}_o{orientation}_x{saturation}";

    /// <summary>
    /// Lowered without regard to the player's language, so the ID is the same on every machine.
    /// </summary>
    public static string GetEffectId(EffectTag effect) => $"Effect_{effect.ToString().ToLowerInvariant()}";

    /// <summary>One cell of a thing that covers several.</summary>
    public static string GetMultiPartId(ElementEntity entity, int index)
    {
        // The entity must have parts and index must lie within them. A cell with x 1 and y 0 adds
        // _p10 to the entity's ID.
        var cell = entity.m_Parts![index];
        return string.Create(CultureInfo.InvariantCulture, $"{entity.ID}_p{cell.x}{cell.y}");
    }
}
