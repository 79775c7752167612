namespace Varoland;

/// <summary>A picture and how many of it there are.</summary>
public sealed partial class UICurrencyPanel : UIComponent
{
    Image image = null!;
    Text text = null!;

    public void SetCurrencyImage(Picture? picture) => image.Picture = picture;

    public void SetCurrencyText(string value) => text.Value = value;
}
