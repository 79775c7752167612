namespace Varoland;

/// <summary>The farewell for the day on which the online service ends. It shows with its scene, until the player closes it for good.</summary>
public sealed partial class TestNewTranslations : Component
{
    const string CLICKED_POSITIVE = "ClickedPositive";

    SceneObject screen = null!;
    Button box = null!;
    Button close = null!;
    Image tick = null!;
    bool boxChecked;

    protected override void Started()
    {
        box.Clicked += ButtonClicked;
        close.Clicked += CloseForGoodScreen;
        if (Host.Preferences.Has(CLICKED_POSITIVE))
            screen.Active = false;
    }

    public void ButtonClicked()
    {
        boxChecked = !boxChecked;
        tick.Picture = boxChecked ? Kit.IconOf("check") : null;
    }

    public void CloseForGoodScreen()
    {
        screen.Active = false;
        if (boxChecked)
            Host.Preferences.Set(CLICKED_POSITIVE, "true");
    }
}
