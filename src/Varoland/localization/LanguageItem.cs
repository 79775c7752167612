namespace Varoland;

/// <summary>One flag of a language or country chooser: a mark for the chosen one, the flag, and perhaps its name.</summary>
public sealed class LanguageItem : Component
{
    public const int IMAGE_SELECTOR = 0;
    public const int IMAGE_COUNTRY = 1;

    public const string FLAG = "Textures/UI/Flags/ui_flag_";
    public const string NAME = "ui_country_";

    bool m_Selected;

    public Image SelectorImage => field ??= Object.AllBelow<Image>(inactive: true)[IMAGE_SELECTOR];
    public Image LanguageImage => field ??= Object.AllBelow<Image>(inactive: true)[IMAGE_COUNTRY];
    public Button Button => field ??= Object.Below<Button>(inactive: true)!;
    public LocalizedText? LanguageText => field ??= Object.Below<LocalizedText>(inactive: true);

    public bool Selected
    {
        get => m_Selected;
        set
        {
            m_Selected = value;
            SelectorImage.SetVisible(value);
        }
    }

    public void Init(CountryCode country, bool selected = false, bool showText = true)
    {
        string code = country.ToString().ToLowerInvariant();
        Show(code, code, selected, showText);
    }

    public void Init(Language language, bool selected = false, bool showText = true)
    {
        string name = language.ToString().ToLowerInvariant();
        Show(
            language switch
            {
                Language.CH => "de",
                Language.IT_CH => "it",
                Language.FR_CH => "fr",
                _ => name,
            },
            name,
            selected,
            showText
        );
    }

    void Show(string flag, string name, bool selected, bool showText)
    {
        LanguageImage.Picture = SpriteLoader.GetInstance().TryGetSprite(FLAG + flag);
        if (LanguageText is { } text)
        {
            text.SetVisible(showText);
            if (showText)
                text.Key = NAME + name;
        }
        Selected = selected;
    }
}
