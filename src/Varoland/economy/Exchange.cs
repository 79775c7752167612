namespace Varoland;

/// <summary>What points, coins and resources are worth in each other.</summary>
public sealed class Exchange
{
    readonly ExchangeScriptable rates = ContentReader.Read<ExchangeScriptable>("Scriptables/ExchangeScriptable")[0];

    static ExchangeScriptable Rates => Host.Current.State<Exchange>().rates;

    static bool IsOpenTo(Currency currency) => currency is Currency.VARO_POINTS or Currency.COINS || currency.IsPremium();

    /// <summary>Pay so much, get so much; nothing where there is no such exchange.</summary>
    public static (int Pay, int Get)? RateOf(Currency paid, Currency received)
    {
        const Currency points = Currency.VARO_POINTS,
            coins = Currency.COINS;
        if (paid == received || !IsOpenTo(paid) || !IsOpenTo(received))
            return null;
        var rate = (paid, received) switch
        {
            (points, coins) => Rates.PointsCoinCr,
            (coins, points) => Rates.CoinPointsCr,
            (points, _) => Rates.PointsBoniCr,
            (coins, _) => Rates.CoinBoniCr,
            (_, points) => Rates.BoniPointsCr,
            (_, coins) => Rates.BoniCoinCr,
            _ => Rates.BoniBoniCr,
        };
        return ((int)rate.x, (int)rate.y);
    }

    /// <summary>How often the player could pay for it with that.</summary>
    public static int TimesPaid(Currency paid, Currency received) =>
        RateOf(paid, received) is var (pay, _) ? CashManager.GetValue(paid) / pay : 0;

    /// <summary>Whether the player has anything to give for it.</summary>
    public static bool CanBring(Currency wanted) => Enum.GetValues<Currency>().Any(c => TimesPaid(c, wanted) > 0);

    /// <summary>What buys the missing rest of a price: points if there are enough, else coins, if there are enough of those.</summary>
    /// <param name="all">The whole price, of which this is a part: what it takes itself can't be given away.</param>
    public static Quantity? CostOf(Quantity part, IEnumerable<Quantity>? all = null)
    {
        int missing = part.Amount - CashManager.GetValue(part.Currency);
        if (missing <= 0)
            return null;
        foreach (var currency in new[] { Currency.VARO_POINTS, Currency.COINS })
        {
            if (RateOf(currency, part.Currency) is not var (pay, get))
                continue;
            int cost = (missing + get - 1) / get * pay,
                kept = all?.Where(q => q.Currency == currency).Sum(static q => q.Amount) ?? 0;
            if (CashManager.Validate(currency, cost + kept, true))
                return new(currency, cost);
        }
        return null;
    }
}
