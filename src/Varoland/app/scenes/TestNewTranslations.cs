namespace Varoland;

/// <summary>
/// The farewell for the day on which the online service ends. It shows with its scene, until the player closes it for good. Some countries
/// say it in their own words.
/// </summary>
public sealed partial class TestNewTranslations : Component
{
    const string CLICKED_POSITIVE = "ClickedPositive";
    const float TRANSLATED_AFTER = 0.2f;

    sealed class Farewell : Entity
    {
        public string Title { get; set; } = "";
        public string Label { get; set; } = "";
        public string Text { get; set; } = "";
    }

    SceneObject screen = null!;
    Button box = null!;
    Button close = null!;
    Image tick = null!;
    LocalizedText title = null!;
    LocalizedText text = null!;
    LocalizedText label = null!;
    bool boxChecked;

    protected override void Started()
    {
        box.Clicked += ButtonClicked;
        close.Clicked += CloseForGoodScreen;
        if (Host.Preferences.Has(CLICKED_POSITIVE))
            screen.Active = false;
        Delay(TRANSLATED_AFTER, Translate);
    }

    void Translate()
    {
        string country = TheLanguage.CountryCode.ToString();
        if (ContentReader.Read<Farewell>("Scriptables/Farewell").Find(f => f.ID == country) is not { } words)
            return;
        title.SetText(words.Title);
        text.SetText(words.Text);
        label.SetText(words.Label);
        MakeRoom();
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
