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
    public void AReelRestsWithASymbolInTheMiddleAndShowsEachOneInItsTurn()
    {
        var reel = new UISlotView();
        Make("Reel", reel);
        foreach (var _ in UISlotView.Goods)
            reel.Object.Add(Building.Rect("Symbol", 100, 100));
        HashSet<Currency> seen = [];
        for (int i = 0; i < 60; i++)
        {
            reel.StartScrolling();
            host.Run(1.5 + host.Random.NextDouble());
            Assert.False(reel.IsResting);
            reel.StopScrolling();
            host.Run(2.5);
            Assert.True(reel.IsResting);
            Assert.Equal(0, reel.GetCenteredItem().Rect!.AnchoredPosition.Y, 0.01f);
            seen.Add(reel.GetCenteredCurrency());
        }
        Assert.Equal(UISlotView.Goods.Length, seen.Count);
    }
}
