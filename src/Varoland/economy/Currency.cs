namespace Varoland;

/// <summary>Everything that is counted in the wallet. The ranges of the numbers tell what kind of thing a currency is.</summary>
public enum Currency
{
    MONEY = 0,
    VARO_POINTS = 1,
    COINS = 2,
    WOOD = 3,
    POWER = 4,
    GLAS = 5,
    ICE = 6,
    METAL = 7,

    /// <summary>Any premium good.</summary>
    RND_PREMIUM = 10,

    /// <summary>No balance: changes the mood of all customers.</summary>
    HAPPINESS = 11,

    PACKAGES_BACKERY_1 = 301,
    PACKAGES_BACKERY_2 = 302,
    PACKAGES_BACKERY_3 = 303,
    PACKAGES_BACKERY_4 = 304,
    BOOSTER_1 = 101,
    BOOSTER_2 = 102,
    BOOSTER_3 = 103,
    SCORE = 200,
    SCORE_MINI_GAME_1 = 201,
    SCORE_MINI_GAME_2 = 202,
    SCORE_MINI_GAME_3 = 203,
    SCORE_MINI_GAME_4 = 204,
}

public static class CurrrencyExtensions
{
    const string KEY = "Kj6VXA7m_";

    public static bool IsPremium(this Currency currency) => (int)currency is >= 3 and <= 9;

    public static bool IsBooster(this Currency currency) => (int)currency is > 100 and < 200;

    public static bool IsPackage(this Currency currency) => (int)currency is > 300 and < 400;

    public static string GetKey(this Currency currency) => KEY + (int)currency;

    /// <summary>What a new game has. The wallet asks while it is made, which must not make <see cref="GameManager"/>: that listens to it.</summary>
    public static int GetDefaultValue(this Currency currency) =>
        currency switch
        {
            Currency.MONEY => Seeds.marketSeedMoney,
            Currency.VARO_POINTS => Seeds.marketSeedVaroPoints,
            _ => 0,
        };

    static MarketDataScriptable Seeds => GameManager.LoadScriptable<MarketDataScriptable>()!;
}

/// <summary>An amount of one currency.</summary>
public sealed class Quantity
{
    public Currency m_Currency;
    public int m_Amount;

    public Quantity() { }

    public Quantity(Currency currency, int amount) => Set(currency, amount);

    public Currency Currency
    {
        get => m_Currency;
        set => m_Currency = value;
    }
    public int Amount
    {
        get => m_Amount;
        set => m_Amount = value;
    }

    public Quantity Set(Currency currency, int amount)
    {
        (m_Currency, m_Amount) = (currency, amount);
        return this;
    }

    /// <summary>As it stands in a sentence: "1 Varo point", "300 money". Only goods that can be traded have such words.</summary>
    public string InWords() => LanguageManager.GetString($"general_amount_{(int)m_Currency}", m_Amount);

    public override string ToString() => $"[{m_Currency}: {m_Amount}]";
}
