namespace Varoland.Tests;

public sealed class BakingOvenTests
{
    const float FRAME = 1 / 60f;

    static void Run(BakingOven oven, float seconds)
    {
        for (float t = 0; t < seconds; t += FRAME)
            oven.Run(FRAME);
    }

    [Theory]
    [InlineData(7.5f, BakingLight.YELLOW, false, false)]
    [InlineData(8.5f, BakingLight.GREEN, true, true)]
    [InlineData(11.5f, BakingLight.GREEN, true, true)]
    [InlineData(12.5f, BakingLight.RED, true, false)]
    public void ATrayHasItsTime(float seconds, BakingLight light, bool opens, bool isGood)
    {
        var oven = new BakingOven();
        Assert.True(oven.Switch());
        Assert.True(oven.Fill(variation: 1));
        Assert.False(oven.Fill(variation: 1) || oven.Switch());
        Run(oven, seconds);
        Assert.Equal((light, opens), (oven.Light, oven.TryOpen(out bool wasGood)));
        Assert.Equal(isGood, wasGood);
        // Afterwards the heat is low again.
        Assert.Equal((!opens, opens ? 1 : 2), (oven.IsBaking, oven.Level));
    }

    [Fact]
    public void TheWrongHeatBurnsAtOnce()
    {
        var oven = new BakingOven();
        oven.Fill(variation: 2);
        Assert.Equal(1, oven.Doneness);
        Run(oven, 0.1f);
        Assert.Equal(BakingLight.RED, oven.Light);
        Assert.True(oven.TryOpen(out bool isGood));
        Assert.False(isGood);
    }
}
