namespace Varoland;

/// <summary>
/// The farewell for the day on which the service ends. It shows with its scene, then speaks the language of the player's country, until
/// the player closes it for good.
/// </summary>
public sealed class TestNewTranslations : Component
{
    const string ClickedPositive = "ClickedPositive";
    const float TranslatedAfter = 0.2f;

    sealed class Farewell : Entity
    {
        public string Title { get; set; } = "";
        public string Label { get; set; } = "";
        public string Text { get; set; } = "";
    }

    public required SceneObject InformationScreen { get; init; }
    public required LocalizedText WarningText { get; init; }
    public required LocalizedText InformationalText { get; init; }
    public required LocalizedText DontShowAgainText { get; init; }
    public required Image CheckBox { get; init; }
    public required Picture? CheckBoxChecked { get; init; }
    public required Picture? CheckBoxUnchecked { get; init; }

    bool boxChecked;

    protected override void Started()
    {
        if (Host.Preferences.Has(ClickedPositive))
            InformationScreen.Active = false;
        StartRoutine(Translate());
    }

    IEnumerator<Wait> Translate()
    {
        string country = LanguageManager.GetInstance().CountryCode.ToString();
        yield return Wait.Seconds(TranslatedAfter);
        if (ContentReader.Read<Farewell>("Scriptables/Farewell").Find(f => f.ID == country) is not { } words)
            yield break;
        WarningText.SetText(words.Title);
        InformationalText.SetText(words.Text);
        DontShowAgainText.SetText(words.Label);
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
