namespace Varoland.Tests;

public sealed class SlotMachineTests : SmallHost
{
    const Currency Wood = Currency.WOOD;
    const Currency Ice = Currency.ICE;
    const Currency Glass = Currency.GLAS;

    [Theory]
    [InlineData(Wood, Wood, Wood, 1, 6)]
    [InlineData(Wood, Ice, Glass, 1, 1)]
    [InlineData(Wood, Wood, Ice, 1, 2)]
    [InlineData(Wood, Ice, Wood, 2, 2)]
    [InlineData(Ice, Wood, Wood, 2, 2)]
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
