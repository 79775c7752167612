namespace Varoland;

/// <summary>The languages of the game; the last ones are regional.</summary>
public enum Language
{
    BG,
    DA,
    DE,
    EN,
    FI,
    FR,
    EL,
    GA,
    IT,
    HR,
    LB,
    MT,
    NL,
    PL,
    PT,
    RO,
    SV,
    SK,
    SL,
    ES,
    CS,
    HU,
    LT,
    AT,
    CH,
    NIE,
    IT_CH,
    FR_CH,
    IE_EN,
    IE_GA,
}

/// <summary>The countries with markets of the chain.</summary>
public enum CountryCode
{
    BE,
    BG,
    DK,
    DE,
    FI,
    FR,
    GR,
    IE,
    IT,
    HR,
    LU,
    MT,
    NL,
    AT,
    PL,
    PT,
    RO,
    SE,
    CH,
    SK,
    SI,
    ES,
    CZ,
    HU,
    GB,
    CY,
    LT,
    NIE,
}

public static class LanguageExtensions
{
    static readonly string[] Codes =
    [
        "bg-BG",
        "da-DK",
        "de-DE",
        "en-GB",
        "fi-FI",
        "fr-FR",
        "el-GR",
        "ga-IE",
        "it-IT",
        "hr-HR",
        "lb-LU",
        "mt-MT",
        "nl-NL",
        "pl-PL",
        "pt-PT",
        "ro-RO",
        "sv-SE",
        "sk-SK",
        "sl-SI",
        "es-ES",
        "cs-CZ",
        "hu-HU",
        "lt-LT",
        "de-AT",
        "de-CH",
        "en-GB",
        "it-CH",
        "fr-CH",
        "en-IE",
        "ga-IE",
    ];

    /// <summary>Names the language's string table.</summary>
    public static string? GetResourceCode(this Language language) =>
        (int)language < Codes.Length && language >= 0 ? Codes[(int)language] : null;

    /// <summary>The language whose texts take the place of those that this one doesn't have.</summary>
    public static Language GetStandIn(this Language language) =>
        language switch
        {
            Language.AT or Language.CH => Language.DE,
            Language.IT_CH => Language.IT,
            Language.FR_CH => Language.FR,
            _ => Language.EN,
        };

    /// <summary>A regional table holds only what differs from another one.</summary>
    public static bool IsRegional(this Language language) => language.GetStandIn() != Language.EN;
}
