namespace Varoland;

/// <summary>A picture and how many of it there are.</summary>
public sealed class UICurrencyPanel : UIComponent
{
    public void SetImage(Picture? picture) => Below<Image>(inactive: true)!.Picture = picture;

    public void SetText(string text) => Below<Text>(inactive: true)!.Value = text;
}
