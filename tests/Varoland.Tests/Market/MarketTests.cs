namespace Varoland.Tests;

public sealed class MarketTests : OpenMarket
{
    [Fact]
    public void ANewMarketHasOneTill()
    {
        Assert.Equal(new(3, 3), Assert.Single(Floor.Map.GetElements()).Entity.Position);
        Assert.IsType<Checkout>(Floor.Map[3, 4]);
    }
}
