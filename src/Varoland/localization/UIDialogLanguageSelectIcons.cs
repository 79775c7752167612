namespace Varoland;

/// <summary>Flags to choose from; confirming one sets the game's language and the player's country.</summary>
public partial class UIDialogLanguageSelectIcons : UIDialog
{
    public const int BUTTON_POSITIVE = 1;

    /// <summary>The preference that tells that the player chose.</summary>
    public const string CONFIRMED = "Language_Confirmed";

    Button beside = null!;
    Button accept = null!;
    LanguageItem first = null!;
    readonly List<LanguageItem> languageItems = [];
    List<Language> supportedLanguages = [];

    protected int SelectedItem { get; private set; } = -1;
    protected int Count => supportedLanguages.Count;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(accept, () => OnButtonClick(BUTTON_POSITIVE));
    }

    public virtual void Activate(List<Language>? languages = null, bool showText = false, bool useCountry = false)
    {
        supportedLanguages = languages ?? OfferedLanguages();
        foreach (var item in languageItems.Skip(1))
            item.Object.Destroy();
        languageItems.Clear();
        for (int i = 0; i < Count; i++)
        {
            int index = i;
            var item = i == 0 ? first : first.Object.Copy().Get<LanguageItem>()!;
            if (useCountry)
                item.Init(LanguageManager.GetCountryCode(supportedLanguages[i]), false, showText);
            else
                item.Init(supportedLanguages[i], false, showText);
            Wire(item.Button, () => Select(index));
            languageItems.Add(item);
        }
        SelectedItem = -1;
        Select(supportedLanguages.IndexOf(TheLanguage.Language));
    }

    /// <summary>First what was chosen before, which is what the player's system speaks until then.</summary>
    static List<Language> OfferedLanguages() =>
        [.. new[] { TheLanguage.Language, LanguageManager.GetSystemLanguage() }.Concat(TheLanguage.OfferedLanguages).Distinct()];

    protected virtual void Select(int index)
    {
        if (SelectedItem >= 0)
            languageItems[SelectedItem].Selected = false;
        SelectedItem = index;
        if (index >= 0)
            languageItems[index].Selected = true;
    }

    /// <summary>Only a chosen flag is an answer.</summary>
    public override void OnButtonClick(int id)
    {
        if (SelectedItem < 0 || id is BUTTON_BACKGROUND or BUTTON_CANCEL)
            return;
        if (id == BUTTON_POSITIVE)
        {
            var (manager, language) = (TheLanguage, supportedLanguages[SelectedItem]);
            manager.SetLanguage(language);
            manager.SetCountryCode(LanguageManager.GetCountryCode(language));
            TheOptions.SetBool(CONFIRMED, true);
            manager.AreaCountryCode = language;
        }
        base.OnButtonClick(id);
    }
}
