namespace Varoland.Tests;

public sealed class AbsenceTests : OpenMarket
{
    [Theory]
    [InlineData(3.5, 35)]
    [InlineData(0.3, 0)]
    [InlineData(480, 480)]
    [InlineData(-24, 0)]
    public void TheTimeAwayEarnsMoneyOnce(double hours, int money)
    {
        var observer = market.Observer;
        observer.OnPause();
        now = now.AddHours(hours);
        int before = CashManager.GetValue(Currency.MONEY);
        observer.OnResume();
        observer.OnResume();
        Assert.Equal(before + money, CashManager.GetValue(Currency.MONEY));
    }

    [Fact]
    public void WhoLeavesAgainBeforeThePaymentIsPaidForBothAbsences()
    {
        Assert.True(TheGame.SaveMarket(market, 0, null));
        market.Object.DestroyNow();
        now = now.AddHours(2);
        int before = CashManager.GetValue(Currency.MONEY);
        Open();
        market.Observer.OnPause();
        now = now.AddHours(1);
        // Minimised before it is closed.
        market.Observer.OnPause();
        market.Object.DestroyNow();
        now = now.AddHours(3);
        Open();
        host.Run(3);
        Assert.Equal(before + 60, CashManager.GetValue(Currency.MONEY));
    }

    [Fact]
    public void TimePlayedIsNoAbsence()
    {
        for (int i = 0; i < 60; i++)
        {
            now = now.AddMinutes(5);
            host.Run(0.1);
        }
        int before = CashManager.GetValue(Currency.MONEY);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Open();
        host.Run(3);
        Assert.Equal(before, CashManager.GetValue(Currency.MONEY));
    }

    [Fact]
    public void DustAndOldGoodsWaitForWhoComesBackAfterTwoDays()
    {
        var plan = DemoMarket.Create(5);
        Open(plan);
        TheFloor.GetElements<Shelf>().ForEach(s => s.Health = 1);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        market.Object.DestroyNow();
        now = now.AddHours(48);
        Open();
        Assert.Equal(9, TheFloor.GetElementCount<Rubbish>());
        // 48 hours x 0.35 per cent of 69 shelves.
        Assert.Equal(11, TheFloor.GetElements<Shelf>().Count(s => s.Saturation < 0.5f));
        Assert.Equal(11, TheFloor.GetElements<Shelf>().Count(s => !s.IsHealthy));

        // They left before the money for it came: that is still owed, but the dust lies already.
        Assert.True(TheGame.SaveMarket(market, 0, null));
        int money = CashManager.GetValue(Currency.MONEY);
        Open();
        Assert.Equal(9, TheFloor.GetElementCount<Rubbish>());
        host.Run(3);
        Assert.Equal(money + 48 * 50, CashManager.GetValue(Currency.MONEY));
    }
}
