namespace Varoland.Tests;

public sealed class CheckoutTests : OpenMarket
{
    Checkout Till => TheFloor.Checkouts[0];

    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "1")]
    [InlineData(800, "2")]
    [InlineData(1000, "3")]
    [InlineData(1500, "3")]
    public void TheSignTellsHowFullTheRegisterIs(int amount, string sign)
    {
        Till.Entity.Capacity = 1000;
        Till.Amount = amount;
        Assert.Equal(sign != "", Till.IsIndicatorActive);
        if (sign != "")
            Assert.Equal(sign, Till.Below<SpriteIndicator>()!.SubTag);
        Assert.Equal(amount >= 1000, Till.IsFull);
        Assert.Equal(Math.Min(amount, 1000), Till.Amount);
    }

    [Fact]
    public void TheMoneyReachesTheWalletOnce()
    {
        int money = CashManager.GetValue(Currency.MONEY);
        Till.Amount = 120;
        Till.CashUp();
        Till.CashUp();
        Assert.Equal((money + 120, 0, false), (CashManager.GetValue(Currency.MONEY), Till.Amount, Till.IsIndicatorActive));
    }

    [Fact]
    public void FurnitureInTheWayOfTheLineKeepsNobodyFromPaying()
    {
        var customer = new Customer();
        Make("Customer", customer);
        var first = Till.GetAccessPoint(customer, false, 0, 0);
        for (int i = 0; i < 4; i++)
        {
            var other = new Customer();
            Make("Customer", other);
            Till.Queue1.Add(other);
        }
        var free = Till.GetWaitingPosition(customer, 0);
        Assert.NotNull(Build(ProductGroup.DAIRY, (int)free.X, (int)free.Z));
        host.Run(0.1);
        Assert.False(host.Navigation.IsReachable(first, free));
        Assert.True(host.Navigation.IsReachable(first, Till.GetWaitingPosition(customer, 0)));
    }

    [Fact]
    public void TheSecondLineMovesUpWhenSomebodyHasPaid()
    {
        var (first, second, third) = (new Customer(), new Customer(), new Customer());
        Till.Queue1.Add(first);
        Till.Queue2.AddRange([second, third]);
        Assert.True(Till.RemoveHead(first));
        Assert.Equal([second], Till.Queue1);
        Assert.Equal([third], Till.Queue2);
    }

    [Fact]
    public void ABetterTillKeepsItsMoney()
    {
        Till.Amount = 120;
        Assert.True(Till.UpgradeLevel());
        Assert.Equal((2, 120), (Till.Level, Till.Amount));
    }
}
