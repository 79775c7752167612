namespace Varoland.Tests;

public sealed class ExchangeTests : OpenMarket
{
    static readonly Currency[] Traded =
    [
        Currency.VARO_POINTS,
        Currency.COINS,
        .. Enum.GetValues<Currency>().Where(static c => c.IsPremium()),
    ];

    /// <summary>Whoever changes their mind has lost nothing, except between resources, and nobody gets rich by it.</summary>
    [Fact]
    public void ThereAndBackIsFree()
    {
        foreach (var from in Traded)
        foreach (var to in Traded.Where(c => c != from))
        {
            var (there, back) = (Exchange.RateOf(from, to)!.Value, Exchange.RateOf(to, from)!.Value);
            int left = there.Get * back.Get,
                paid = there.Pay * back.Pay;
            Assert.True(from.IsPremium() && to.IsPremium() ? left < paid : left == paid, $"{from} for {to}: {there}, and back: {back}");
        }
    }

    /// <summary>Also while the price takes some of the points itself.</summary>
    [Fact]
    public void WhatTheGameProposesBuysTheRest()
    {
        const int priceInPoints = 20;
        var proposed = new HashSet<Currency>();
        for (int missing = 1; missing < 9; missing++)
        for (int points = priceInPoints; points < 300; points += 5)
        {
            Quantity[] price = [new(Currency.WOOD, missing + 1), new(Currency.VARO_POINTS, priceInPoints)];
            foreach (var owned in new Quantity[] { new(Currency.WOOD, 1), new(Currency.VARO_POINTS, points), new(Currency.COINS, 2) })
                CashManager.DoTransaction(owned.Currency, owned.Amount - CashManager.GetValue(owned.Currency), false);
            if (Exchange.CostOf(price[0], price) is not { } cost)
                continue;
            proposed.Add(cost.Currency);
            var (pay, get) = Exchange.RateOf(cost.Currency, Currency.WOOD)!.Value;
            Assert.True(CashManager.DoTransaction(cost, true));
            CashManager.DoTransaction(Currency.WOOD, cost.Amount / pay * get, false);
            Assert.True(CashManager.DoTransaction(price, true), $"{missing} for {cost.Amount} {cost.Currency} of {points} points");
        }
        Assert.Equal(2, proposed.Count);
    }
}
