namespace Varoland;

/// <summary>The language that the game speaks, and the player's country.</summary>
public sealed class LanguageManager
{
    public delegate void OnLanguageChangedListener(Language oldlanguage, Language language);

    static readonly CountryCode[] Countries =
    [
        CountryCode.BG,
        CountryCode.DK,
        CountryCode.DE,
        CountryCode.GB,
        CountryCode.FI,
        CountryCode.FR,
        CountryCode.GR,
        CountryCode.IE,
        CountryCode.IT,
        CountryCode.HR,
        CountryCode.LU,
        CountryCode.MT,
        CountryCode.NL,
        CountryCode.PL,
        CountryCode.PT,
        CountryCode.RO,
        CountryCode.SE,
        CountryCode.SK,
        CountryCode.SI,
        CountryCode.ES,
        CountryCode.CZ,
        CountryCode.HU,
        CountryCode.LT,
        CountryCode.AT,
        CountryCode.CH,
        CountryCode.NIE,
        CountryCode.CH,
        CountryCode.CH,
        CountryCode.IE,
        CountryCode.IE,
    ];

    static readonly Language[] Languages =
    [
        Language.NL,
        Language.BG,
        Language.DA,
        Language.DE,
        Language.FI,
        Language.FR,
        Language.EL,
        Language.GA,
        Language.IT,
        Language.HR,
        Language.LB,
        Language.MT,
        Language.NL,
        Language.AT,
        Language.PL,
        Language.PT,
        Language.RO,
        Language.SV,
        Language.CH,
        Language.SK,
        Language.SL,
        Language.ES,
        Language.CS,
        Language.HU,
        Language.EN,
        Language.EL,
        Language.LT,
        Language.EN,
    ];

    /// <summary>What a player can choose: English goes with every country that has no language here.</summary>
    static readonly Language[] Offered =
    [
        Language.BG,
        Language.DA,
        Language.DE,
        Language.FI,
        Language.FR,
        Language.EL,
        Language.IT,
        Language.NL,
        Language.PT,
        Language.RO,
        Language.SV,
        Language.SK,
        Language.ES,
        Language.CS,
        Language.HU,
        Language.LT,
        Language.AT,
        Language.CH,
        Language.EN,
    ];

    Language? areaCountryCode;
    TextGaps gaps = null!;

    public LanguageManager()
    {
        var options = TheOptions;
        if (options.GetBool(Option.FORCE_LANGUAGE_RESET, true))
        {
            options.SetBool(Option.FORCE_LANGUAGE_RESET, false);
            options.Clear(Option.LANGUAGE);
        }
        Language = (Language)options.GetInt(Option.LANGUAGE, (int)GetSystemLanguage());
        CountryCode = (CountryCode)options.GetInt(Option.COUNTRY_CODE, (int)GetCountryCode(Language));
        LanguageCode = $"{Device.Language}-{Device.Region}";
        var log = Host.Current.Log;
        log.Info($"LanguageManager - language: {Language}");
        log.Info($"LanguageManager - language code: {LanguageCode}");
        log.Info($"LanguageManager - country code: {CountryCode}");
    }

    public Event<OnLanguageChangedListener> OnLanguageChangedEvent { get; } = new();

    public static LanguageManager GetInstance() => Host.Current.State<LanguageManager>();

    /// <summary>Numbers are written as the language does, not as the computer does.</summary>
    public Language Language
    {
        get;
        private set
        {
            field = value;
            Host.Current.Culture = ResourceManager.CultureOf(value);
            gaps = new(Host.Current.Culture);
        }
    }

    public CountryCode CountryCode { get; private set; }

    /// <summary>The language and region of the player's system.</summary>
    public string LanguageCode { get; }

    /// <summary>The languages of the countries with markets that take part.</summary>
    public List<Language> SupportedLanguages { get; } = [.. Offered[..^1]];

    public List<Language> GetSupportedLanguages() => SupportedLanguages;

    public List<Language> OfferedLanguages => [.. Offered];

    /// <summary>The text of a key in the player's language.</summary>
    public static string GetString(string key) => ResourceManager.GetInstance().GetString(key, GetInstance().Language);

    /// <summary>The text of a key with something in its gaps: names as they are, numbers as the language writes them.</summary>
    public static string GetString(string key, params ReadOnlySpan<object?> gaps) => GetInstance().gaps.Fill(GetString(key), gaps);

    public bool SetLanguage(Language language)
    {
        if (language == Language)
            return false;
        var old = Language;
        Language = language;
        Host.Current.Log.Info($"Changed Language to: {language}");
        TheOptions.SetInt(Option.LANGUAGE, (int)language);
        OnLanguageChangedEvent.Tell(l => l(old, language));
        return true;
    }

    public bool SetCountryCode(CountryCode countryCode)
    {
        if (countryCode == CountryCode)
            return false;
        CountryCode = countryCode;
        TheOptions.SetInt(Option.COUNTRY_CODE, (int)countryCode);
        return true;
    }

    /// <summary>The country whose markets and brochures the player gets.</summary>
    public Language? AreaCountryCode
    {
        get => areaCountryCode ??= TheOptions.GetInt(Option.AreaCode, -1) is >= 0 and var stored ? (Language)stored : null;
        set
        {
            if (value is not { } language)
                return;
            areaCountryCode = language;
            TheOptions.SetInt(Option.AreaCode, (int)language);
        }
    }

    public static CountryCode GetCountryCode(Language language) =>
        language >= 0 && (int)language < Countries.Length ? Countries[(int)language] : CountryCode.GB;

    public static Language GetLanguage(CountryCode code) => code >= 0 && (int)code < Languages.Length ? Languages[(int)code] : Language.EN;

    /// <summary>At the next start-up the player chooses anew. Until then the game speaks as before.</summary>
    public void AskAgain()
    {
        var options = TheOptions;
        areaCountryCode = null;
        options.Clear(Option.AreaCode);
        options.Clear(UIDialogLanguageSelectIcons.CONFIRMED);
        options.SetBool(Option.FORCE_LANGUAGE_RESET, false);
        options.SetInt(Option.LANGUAGE, (int)Language);
        options.SetInt(Option.COUNTRY_CODE, (int)CountryCode);
    }

    // ---- the player's system ----

    /// <summary>The system's language if the game speaks it, as in the system's own country where that differs.</summary>
    public static Language GetSystemLanguage() =>
        Offered
            .Where(static l => l.GetResourceCode()!.StartsWith(Device.Language + "-", StringComparison.Ordinal))
            .OrderByDescending(static l => l.GetResourceCode() == $"{Device.Language}-{Device.Region}")
            .Append(Language.EN)
            .First();

    public static CountryCode GetSystemCountryCode() => GetCountryCode(GetSystemLanguage());
}
