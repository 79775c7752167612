namespace Varoland.Tests;

public sealed class SlotMachineTests : SmallHost
{
    const Currency WOOD = Currency.WOOD;
    const Currency ICE = Currency.ICE;
    const Currency GLASS = Currency.GLAS;

    [Theory]
    [InlineData(WOOD, WOOD, WOOD, 1, 6)]
    [InlineData(WOOD, ICE, GLASS, 1, 1)]
    [InlineData(WOOD, WOOD, ICE, 1, 2)]
    [InlineData(WOOD, ICE, WOOD, 2, 2)]
    [InlineData(ICE, WOOD, WOOD, 2, 2)]
    public void EqualReelsPayMore(Currency first, Currency second, Currency third, int slot, int amount) =>
        Assert.Equal((slot, amount), UISlotMachine.GetPrize([first, second, third]));

    [Fact]
    public void AReelRestsWhereItIsToldAndSoon()
    {
        var reel = new UISlotView();
        Make("Reel", reel);
        foreach (var _ in UISlotView.Goods)
            reel.Object.Add(Building.Rect("Symbol", 100, 100));
        for (int i = 0; i < 60; i++)
        {
            var good = UISlotView.Goods.Random();
            reel.StartScrolling();
            host.Run(2.5 * host.Random.NextDouble());
            Assert.False(reel.IsResting);
            reel.StopScrolling(good);
            host.Run(2.5);
            Assert.True(reel.IsResting);
            Assert.Equal(0, reel.GetCenteredItem().Rect!.AnchoredPosition.Y, 0.01f);
            Assert.Equal(good, reel.GetCenteredCurrency());
        }
    }
}
