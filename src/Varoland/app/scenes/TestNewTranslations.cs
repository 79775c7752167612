namespace Varoland;

/// <summary>The farewell for the day on which the online service ends. It shows with its scene, until the player closes it for good.</summary>
public sealed class TestNewTranslations : Component
{
    const string ClickedPositive = "ClickedPositive";

    public required SceneObject InformationScreen { get; init; }
    public required Image CheckBox { get; init; }
    public required Picture? CheckBoxChecked { get; init; }
    public required Picture? CheckBoxUnchecked { get; init; }

    bool boxChecked;

    protected override void Started()
    {
        if (Host.Preferences.Has(ClickedPositive))
            InformationScreen.Active = false;
    }

    public void ButtonClicked()
    {
        boxChecked = !boxChecked;
        CheckBox.Picture = boxChecked ? CheckBoxChecked : CheckBoxUnchecked;
    }

    public void CloseForGoodScreen()
    {
        InformationScreen.Active = false;
        if (boxChecked)
            Host.Preferences.Set(ClickedPositive, "true");
    }
}
