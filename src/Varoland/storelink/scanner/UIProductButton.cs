/*
 * Holds what one card shows and whether its product was found. Init fills it from a product and
 * InitPromotion without one; both pass through UpdateView, which ends in ShowComplete.
 */
namespace Varoland;

/// <summary>One product to look for.</summary>
public sealed partial class UIProductButton : Component
{
    Image picture = null!;
    Text label = null!;
    SceneObject success = null!;
    SceneObject footer = null!;
    SceneObject fair = null!;

    public Button Button { get; } = new();
    public EANEntity Entity { get; private set; } = new();
    public bool AlreadyScanned { get; private set; }

    /// <summary>It was found already.</summary>
    public bool Disabled { get; private set; }

    public void Init(EANEntity product, bool scanned)
    {
        // Entity holds a clone, not the object from the caller's list.
        Entity = Varoland.Entity.Clone(product);
        fair.Active = product.IsFairBio;
        UpdateView(product.Icon, product.Name, scanned);
    }

    public void InitPromotion(Picture? icon)
    {
        fair.Active = false;
        UpdateView(icon, "", false);
        // Has to follow UpdateView, which turns the footer on for whatever isn't complete.
        footer.Active = false;
    }

    public void UpdateView(Picture? icon, string name, bool complete)
    {
        AlreadyScanned = complete;
        label.Value = name;
        picture.Picture = icon;
        ShowComplete(complete);
    }

    void ShowComplete(bool complete)
    {
        // Disabled also steers the pager: a click on a found card skips the scrolling and goes to
        // the base class.
        success.Active = Disabled = complete;
        footer.Active = !complete;
        picture.Color = Color.White.WithAlpha(complete ? 0.5f : 1);
    }
}
