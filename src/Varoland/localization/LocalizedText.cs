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

    /// <summary>Capitals, where the language likes them.</summary>
    public bool UseUpper
    {
        get => useUpper;
        set
        {
            useUpper = value;
            Invalidate();
        }
    }

    protected override void Started()
    {
        base.Started();
        LanguageManager.GetInstance().OnLanguageChangedEvent += OnLanguageChangedEvent;
        Invalidate();
    }

    protected override void Destroyed()
    {
        LanguageManager.GetInstance().OnLanguageChangedEvent -= OnLanguageChangedEvent;
        base.Destroyed();
    }

    public void OnLanguageChangedEvent(Language prevlanguage, Language language) => Invalidate();

    public void Invalidate()
    {
        if (string.IsNullOrEmpty(key)) return;
        string text = LanguageManager.GetString(key.Trim());
        bool upper = useUpper && !NeverUpper.Contains(LanguageManager.GetInstance().Language);
        Value = upper ? text.ToUpper(ResourceManager.CultureOf(LanguageManager.GetInstance().Language)) : text;
    }
}
