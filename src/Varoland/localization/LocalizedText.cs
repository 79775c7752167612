namespace Varoland;

/// <summary>A text of the string tables that follows the player's language while it shows.</summary>
public class LocalizedText : Text
{
    static readonly Language[] NeverUpper = [Language.EL, Language.RO];

    string? key;
    bool useUpper;

    public string? Key
    {
        get => key;
        set
        {
            key = value;
            Invalidate();
        }
    }

    /// <summary>Shows a text as it is, whatever the language.</summary>
    public void SetText(string? text)
    {
        key = null;
        Value = text ?? "";
    }

    /// <summary>Capitals, where the language likes them. No screen wants them now: titles and buttons are written like sentences.</summary>
    public bool UseUpper
    {
        get => useUpper;
        set
        {
            useUpper = value;
            Invalidate();
        }
    }

    /// <summary>Writes in one of the game's fonts; off for a text that has one of its own.</summary>
    public bool AutoFont { get; set; } = true;

    public bool UseBoldFont { get; set; }

    /// <summary>Only together with bold.</summary>
    public bool UseItalicFont { get; set; }

    protected override void Started()
    {
        base.Started();
        TheLanguage.OnLanguageChangedEvent.Listen(this, OnLanguageChangedEvent);
        Invalidate();
    }

    public void OnLanguageChangedEvent(Language prevlanguage, Language language) => Invalidate();

    public void Invalidate()
    {
        if (AutoFont)
            Font =
                !UseBoldFont ? ResourceManager.FONT_REGULAR
                : UseItalicFont ? ResourceManager.FONT_ITALIC
                : ResourceManager.FONT_BOLD;
        if (string.IsNullOrEmpty(key))
            return;
        string text = LanguageManager.GetString(KeyOf(key));
        bool upper = useUpper && !NeverUpper.Contains(TheLanguage.Language);
        Value = upper ? text.ToUpper(ResourceManager.CultureOf(TheLanguage.Language)) : text;
    }

    protected virtual string KeyOf(string written) => written.Trim();
}

/// <summary>A text with inline marks, which keeps its own font and takes its key as it is written. No screen needs one now.</summary>
public sealed class LocalizedTextPro : LocalizedText
{
    public LocalizedTextPro() => (AutoFont, Markup) = (false, true);

    protected override string KeyOf(string written) => written;
}
