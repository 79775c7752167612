namespace Varoland;

/// <summary>Flags to choose from; confirming one sets the game's language and the player's country.</summary>
public class UIDialogLanguageSelectIcons : UIDialog
{
    public const int BUTTON_POSITIVE = 1;

    /// <summary>The preference that tells that the player chose.</summary>
    public const string CONFIRMED = "Language_Confirmed";

    readonly List<LanguageItem> languageItems = [];
    List<Language> supportedLanguages = [];

    protected int SelectedItem { get; private set; } = -1;
    protected int Count => supportedLanguages.Count;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Buttons = AllBelow<Button>();
        foreach (var button in Buttons)
            button.ClearListeners();
        Buttons[0].Clicked += () => OnButtonClick(BUTTON_BACKGROUND);
        Buttons[^1].Clicked += () => OnButtonClick(BUTTON_POSITIVE);
    }

    public virtual void Activate(List<Language>? languages = null, bool showText = false, bool useCountry = false)
    {
        supportedLanguages = languages ?? OfferedLanguages();
        var first = languageItems.FirstOrDefault() ?? Below<LanguageItem>(inactive: true)!;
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
        Select(supportedLanguages.IndexOf(LanguageManager.GetInstance().Language));
    }

    /// <summary>If the player's system speaks another language, that comes first.</summary>
    static List<Language> OfferedLanguages()
    {
        var (offered, own) = (LanguageManager.GetInstance().OfferedLanguages, LanguageManager.GetSystemLanguage());
        return offered.Contains(own) && own != Language.EN ? offered : [own, .. offered.Where(l => l != own)];
    }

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
            var (manager, language) = (LanguageManager.GetInstance(), supportedLanguages[SelectedItem]);
            manager.SetLanguage(language);
            manager.SetCountryCode(LanguageManager.GetCountryCode(language));
            Options.GetInstance().SetBool(CONFIRMED, true);
            manager.AreaCountryCode = language;
        }
        base.OnButtonClick(id);
    }
}

/// <summary>The flags as a list with the countries' names.</summary>
public sealed class UIDialogLanguageSelect : UIDialogLanguageSelectIcons
{
    const float SHOWN_SECONDS = 0.5f;

    ScrollView ScrollRect => field ??= Below<ScrollView>(inactive: true)!;

    /// <summary>Shows the player's own country first, then where the list begins.</summary>
    public override void Activate(List<Language>? languages = null, bool showText = false, bool useCountry = false)
    {
        base.Activate(languages, showText, useCountry);
        StartRoutine(ScrollToTop());
    }

    IEnumerator<Wait> ScrollToTop()
    {
        yield return Wait.Seconds(SHOWN_SECONDS);
        ScrollRect.VerticalPosition = 1;
    }

    protected override void Select(int index)
    {
        base.Select(index);
        CenterSelected();
    }

    void CenterSelected()
    {
        if (SelectedItem >= 0 && Count > 1)
            ScrollRect.VerticalPosition = 1 - SelectedItem / (Count - 1f);
    }
}
