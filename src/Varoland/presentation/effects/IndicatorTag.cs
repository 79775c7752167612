/*
 * Names the signs over things and people and turns each, with its sub-tag, into the picture paths
 * that SpriteIndicator lays on its renderers, back to front.
 */
namespace Varoland;

/// <summary>What an indicator tells.</summary>
public enum IndicatorTag
{
    NONE,
    GIZMO,
    NEW,
    CASH_UP,
    BAKE_UP,
    FILL_UP,
    COMPACT_UP,
    ADD_TO_CART,
    FAILED,
    SUCCESS,
    TOMBOLA,
    /// <summary>
    /// Order matters from here to EMOTICON_SHOPPING_ASSIST: SpriteIndicator tests ranges of these
    /// values for a sign's radius and for whether it is a remark.
    /// </summary>
    EMOTICON_POSITIVE,
    EMOTICON_NEGATIVE,
    EMOTICON_DECOR,
    EMOTICON_DISGUST,
    EMOTICON_RUBBISH,
    EMOTICON_CART,
    EMOTICON_WAY_BLOCKED,
    EMOTICON_PRODUCT,
    EMOTICON_FRESH_PRODUCT,
    EMOTICON_IMPULSIVE_BUY,
    EMOTICON_SHOPPING_ASSIST,
    CLEAN_UP,
}

public static class IndicatorTagExtensions
{
    public static float GetScale(this IndicatorTag tag) =>
        tag switch
        {
            IndicatorTag.NEW => 1.75f,
            IndicatorTag.BAKE_UP => 1.25f,
            _ => 1,
        };

    /// <summary>The pictures that it is made of, the one at the back first.</summary>
    public static string[] GetIcons(this IndicatorTag tag, string? subTag)
    {
        // The member's name is part of the path, so renaming it changes the picture that is looked
        // up: CASH_UP gives ui_icon_indicator_cash_up.
        string main = "Textures/UI/ui_icon_indicator_" + tag.ToString().ToLowerInvariant();
        return tag switch
        {
            IndicatorTag.FILL_UP or IndicatorTag.ADD_TO_CART => [main, "Textures/UI/ui_icon_" + subTag],
            IndicatorTag.EMOTICON_PRODUCT => ["Textures/UI/ui_icon_indicator_emoticon", ProductIcon(subTag), "Textures/UI/ui_icon_failed"],
            _ => [string.IsNullOrEmpty(subTag) ? main : $"{main}_{subTag}"],
        };
    }

    /// <summary>Products are known by IDs such as Product_g3_m2_2, of which the picture needs group and number.</summary>
    static string ProductIcon(string? product)
    {
        string[] parts = product?.ToLowerInvariant().Split('_') ?? [];
        // Product_g3_m2_2 gives g3 here and 2 as the last part, hence ui_icon_product_g3_2; null
        // leaves both empty.
        string group = Array.Find(parts, static p => p.Length > 1 && p[0] == 'g' && char.IsDigit(p[1])) ?? "";
        return $"Textures/UI/ui_icon_product_{group}_{parts.LastOrDefault()}";
    }
}
