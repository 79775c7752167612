namespace Varoland;

/// <summary>A feeling in words, and what was missing.</summary>
public sealed partial class UIFeelingEntry : Component
{
    Image icon = null!;
    SceneObject missing = null!;
    LocalizedText words = null!;

    public void Show(Customer.FeelingHistoryEntry feeling)
    {
        string tag = feeling.Emoticon.ToString().ToLowerInvariant();
        icon.Picture = feeling.ProductID is { } product
            ? SpriteLoader.GetInstance().TryGetProductUISprite(product)
            : SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_indicator_" + tag);
        missing.Active = feeling.ProductID != null;
        words.Key = UIFeelingHistory.PREFIX + tag;
    }
}
