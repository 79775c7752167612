/*
 * Shows one feeling as a picture, a mark and a text, all chosen from the entry's emoticon and its
 * optional product.
 */
namespace Varoland;

/// <summary>A feeling in words, or a product that was found or missing.</summary>
public sealed partial class UIFeelingEntry : Component
{
    Image icon = null!;
    Image mark = null!;
    LocalizedText words = null!;

    public void Show(Customer.FeelingHistoryEntry feeling)
    {
        // Lower case, since sprite name and text key both end in it: SUCCESS gives
        // "feelingHistory_success".
        string tag = feeling.Emoticon.ToString().ToLowerInvariant();
        icon.Picture = feeling.ProductID is { } product
            ? SpriteLoader.GetInstance().TryGetProductUISprite(product)
            : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_indicator_" + tag);
        // A feeling without a product has no mark.
        mark.Object.Active = feeling.ProductID != null;
        mark.Picture = Kit.IconOf(feeling.Emoticon == IndicatorTag.SUCCESS ? "yes" : "no");
        words.Key = UIFeelingHistory.PREFIX + tag;
    }
}
