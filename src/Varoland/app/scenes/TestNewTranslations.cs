namespace Varoland;

/// <summary>The farewell for the day on which the online service ends. It shows with its scene, until the player closes it for good.</summary>
public sealed partial class TestNewTranslations : Component
{
    const string ClickedPositive = "ClickedPositive";

    SceneObject screen = null!;
    Button box = null!;
    Button close = null!;
    Image tick = null!;
    bool boxChecked;

    protected override void Started()
    {
        box.Clicked += ButtonClicked;
        close.Clicked += CloseForGoodScreen;
        if (Host.Preferences.Has(ClickedPositive))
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
            Host.Preferences.Set(ClickedPositive, "true");
    }
}
