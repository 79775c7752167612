/*
 * Turns a country or a language into a flag picture and the key of its name. Both Init overloads
 * work out lower-case name parts and hand them to Show, which sets the picture, the label if there
 * is one, and the selection. Selected keeps its value and the visible mark in step, so the view
 * fields have to be set before Init runs.
 */
namespace Varoland;

/// <summary>One flag of a language or country chooser: a mark for the chosen one, the flag, and perhaps its name.</summary>
public sealed partial class LanguageItem : Component
{
    public const string FLAG = "Textures/UI/Flags/ui_flag_";
    public const string NAME = "ui_country_";

    Image selector = null!;
    Image flag = null!;
    Button button = null!;
    LocalizedText? label;
    bool m_Selected;

    public Button Button => button;

    public bool Selected
    {
        get => m_Selected;
        set
        {
            m_Selected = value;
            selector.SetVisible(value);
        }
    }

    public static Picture? FlagOf(CountryCode country) =>
        SpriteLoader.GetInstance().TryGetSprite(FLAG + country.ToString().ToLowerInvariant());

    public void Init(CountryCode country, bool selected = false, bool showText = true)
    {
        string code = country.ToString().ToLowerInvariant();
        Show(code, code, selected, showText);
    }

    public void Init(Language language, bool selected = false, bool showText = true)
    {
        string name = language.ToString().ToLowerInvariant();
        // CH, IT_CH and FR_CH borrow the flag of a plain language but keep a name of their own: CH
        // shows the picture "de" beside the key "ui_country_ch".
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

    void Show(string picture, string name, bool selected, bool showText)
    {
        flag.Picture = SpriteLoader.GetInstance().TryGetSprite(FLAG + picture);
        // A null label is allowed, for items that are a flag alone. With showText off the label is
        // hidden and keeps its old key.
        if (label is { } text)
        {
            text.SetVisible(showText);
            if (showText)
                text.Key = NAME + name;
        }
        Selected = selected;
    }
}
