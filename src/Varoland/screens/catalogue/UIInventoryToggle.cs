namespace Varoland;

/// <summary>Chooses a list of the catalogue; it sparkles when there is something new in it.</summary>
public sealed class UIInventoryToggle : UIToggle
{
    public void SetNew(bool isNew)
    {
        if (isNew != IsNew)
            IsNew = isNew;
    }
}
