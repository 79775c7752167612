/*
 * Holds the images and the amount of one wish. Callers address an image by its IMAGE_ constant,
 * and the amount is kept as a number beside the text that shows it.
 */
namespace Varoland;

/// <summary>A product with an amount below it, and what has become of the wish.</summary>
public sealed partial class UIShoppingListItem : Component
{
    public const int IMAGE_PRODUCT_BG = 0;
    public const int IMAGE_PRODUCT = 1;
    public const int IMAGE_STATUS_ICON = 2;
    public const int IMAGE_TEXT_BG = 3;
    /// <summary>
    /// Must stay the highest index, as it gives the array its length.
    /// </summary>
    public const int IMAGE_IMPULSIVE_BUY = 4;

    Text text = null!;

    public int Amount { get; private set; }
    public Image[] Images { get; } = new Image[IMAGE_IMPULSIVE_BUY + 1];
    public Text Text => text;
    public Image Icon => Images[IMAGE_PRODUCT];

    public bool ImpulsiveBuy
    {
        // Reads the state in the hierarchy, so it is false while a parent is hidden, even after
        // being set to true.
        get => Images[IMAGE_IMPULSIVE_BUY].Object.IsActiveInHierarchy;
        set => Images[IMAGE_IMPULSIVE_BUY].Object.Active = value;
    }

    /// <summary>Without a picture there is nothing to see.</summary>
    public void SetIcon(Picture? icon, int image)
    {
        Images[image].Picture = icon;
        Images[image].Object.Active = icon != null;
    }

    public void SetColor(Color color, int image) => Images[image].Color = color;

    public void SetText(string value) => Text.Value = value;

    public void SetAmount(int amount, int capacity)
    {
        Amount = amount;
        // 2 of 3 shows "2 / 3"; without a capacity it shows "2x".
        SetText(capacity <= 0 ? $"{amount}x" : $"{amount} / {capacity}");
    }

    /// <summary>
    /// Writes the bare sum: adding 1 to "2 / 3" leaves "3".
    /// </summary>
    public void AddAmount(int amount) => SetText((Amount += amount).ToString(System.Globalization.CultureInfo.CurrentCulture));

    public void SetScale(float scale) => Object.LocalScale = new(scale, scale, scale);
}
