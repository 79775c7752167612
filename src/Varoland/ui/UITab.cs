namespace Varoland;

/// <summary>A page that a toggle selects.</summary>
public abstract class UITab : UIComponent
{
    public UIToggle? LinkedToogle { get; set; }
}
