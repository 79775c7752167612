namespace Varoland;

public enum BoosterType
{
    CLEAN_UP = 1,
    FILL_UP = 2,
    HAPPINESS = 3,
}

/// <summary>A help to buy into stock and use once.</summary>
public sealed class BoosterEntity : Entity
{
    public BoosterType m_Type;
    public Quantity m_Price = new();

    public BoosterType Type
    {
        get => m_Type;
        set => m_Type = value;
    }
    public Quantity Price
    {
        get => m_Price;
        set => m_Price = value;
    }

    Currency Stock => (Currency)(100 + (int)m_Type);
    public int Amount => CashManager.GetValue(Stock);

    public bool IsLocked() => Amount <= 0;

    /// <summary>Adds to the stock or, below 0, takes from it.</summary>
    public bool DoTransaction(int value) => CashManager.DoTransaction(Stock, value, false);

    public override string ToString() => $"Booster[{RecordText.Inner(base.ToString())}, Type: {Type}, Amount: {Amount}, Price: {Price}]";
}

/// <summary>What can be in a present of one size.</summary>
public sealed class PresentEntity : Entity
{
    public PresentTag m_Tag;
    public List<Currency> m_Rewards = [];
    public int m_RewardMoney;
    public int m_RewardVP;
    public int m_RewardHappiness;
    public int m_RewardPremium;
    public int m_RewardDefault;

    public PresentTag Tag
    {
        get => m_Tag;
        set => m_Tag = value;
    }
    public List<Currency> Rewards
    {
        get => m_Rewards;
        set => m_Rewards = value;
    }
    public int RewardAmountMoney
    {
        get => m_RewardMoney;
        set => m_RewardMoney = value;
    }
    public int RewardAmountVP
    {
        get => m_RewardVP;
        set => m_RewardVP = value;
    }
    public int RewardAmountHappiness
    {
        get => m_RewardHappiness;
        set => m_RewardHappiness = value;
    }
    public int RewardAmountPremium
    {
        get => m_RewardPremium;
        set => m_RewardPremium = value;
    }
    public int RewardDefault
    {
        get => m_RewardDefault;
        set => m_RewardDefault = value;
    }

    /// <summary>As many different rewards as the size says, from what the market's level can use.</summary>
    public List<Quantity> Draw(int marketLevel)
    {
        var candidates = m_Rewards.Where(c => !(c.IsPackage() && marketLevel <= 3) && !(c == Currency.HAPPINESS && marketLevel <= 1));
        // What stands in the list twice comes more often, but never twice in one present.
        return [.. candidates.Shuffle().Distinct().Take((int)m_Tag).Select(c => new Quantity(c, AmountOf(c)))];
    }

    int AmountOf(Currency currency) =>
        currency switch
        {
            Currency.MONEY => m_RewardMoney,
            Currency.VARO_POINTS => m_RewardVP,
            Currency.HAPPINESS => m_RewardHappiness,
            _ when currency.IsPremium() => m_RewardPremium,
            _ => m_RewardDefault,
        };

    public override string ToString() => $"Present[{RecordText.Inner(base.ToString())}, Tag: {Tag}, Rewards: {Rewards.ToCString()}]";
}

/// <summary>How much of one thing is paid for how much of another.</summary>
public sealed class ExchangeScriptable
{
    public SVector2 BoniBoniCr { get; set; } = new(3, 1);
    public SVector2 BoniPointsCr { get; set; } = new(1, 25);
    public SVector2 BoniCoinCr { get; set; } = new(4, 1);
    public SVector2 PointsBoniCr { get; set; } = new(25, 1);
    public SVector2 PointsCoinCr { get; set; } = new(100, 1);
    public SVector2 CoinBoniCr { get; set; } = new(1, 4);
    public SVector2 CoinPointsCr { get; set; } = new(1, 100);
}
