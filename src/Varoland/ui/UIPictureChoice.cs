namespace Varoland;

/// <summary>An answer that is a picture, perhaps with what it is worth.</summary>
public sealed partial class UIPictureChoice : Component
{
    Button button = null!;
    Image picture = null!;
    SceneObject tag = null!;
    Text worth = null!;
    Image tagIcon = null!;

    public void Show(string iconResId, Action chosen)
    {
        picture.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);
        button.ClearListeners();
        button.Clicked += chosen;
    }

    /// <summary>Without a text there is no tag.</summary>
    public void ShowTag(string? text, Color? color, string? iconResId)
    {
        tag.Active = text != null;
        worth.Value = text ?? "";
        worth.Color = color ?? worth.Color;
        if (iconResId != null)
            tagIcon.Picture = SpriteLoader.GetInstance().TryGetSprite(iconResId);
    }
}
