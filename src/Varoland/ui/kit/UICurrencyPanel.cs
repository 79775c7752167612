namespace Varoland;

/// <summary>A picture and how many of it there are.</summary>
public sealed partial class UICurrencyPanel : UIComponent
{
    Image image = null!;
    Text text = null!;

    public void SetImage(Picture? picture) => image.Picture = picture;

    public void SetText(string value) => text.Value = value;
}
