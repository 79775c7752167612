using System.Globalization;

namespace Varoland;

/// <summary>What tells two games of one player apart.</summary>
public sealed record GameFacts(string Market, int Level, int Money)
{
    public static GameFacts OfThisGame => new(TheGame.Market?.Name ?? "", TheGame.Market?.Level ?? 0, CashManager.GetValue(Currency.MONEY));

    internal static GameFacts Of(MarketEntity market) =>
        new(market.Name ?? "", market.Level, market.m_Purse?.Find(static q => q.Currency == Currency.MONEY)?.Amount ?? 0);

    /// <summary>They go with the copy; servers that don't know them leave them out.</summary>
    internal FormPart[] ToForm() =>
        Level == 0
            ? []
            :
            [
                new("market", Market),
                new("level", Level.ToString(CultureInfo.InvariantCulture)),
                new("money", Money.ToString(CultureInfo.InvariantCulture)),
            ];
}
