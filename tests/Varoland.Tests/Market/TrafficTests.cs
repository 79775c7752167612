namespace Varoland.Tests;

public sealed class TrafficTests : OpenMarket
{
    /// <summary>Those that are on their way when the market opens, too.</summary>
    [Fact]
    public void EveryCarPointsWhereItDrives()
    {
        int cars = 0;
        for (int level = 1; level <= 5; level++)
        {
            // A game's first street is that of its first market.
            if (level > 1)
                Open(DemoMarket.Create(level));
            var places = market.Object.AllBelow<Vehicle>().ToDictionary(static v => v, static v => v.Object.Position);
            host.Run(0.2);
            foreach (var (car, from) in places)
            {
                if (car.IsDestroyed)
                    continue;
                var way = car.Object.Position - from;
                var size = car.Object.Get<DepthGroup>()!.Size;
                Assert.True(MathF.Abs(way.X) > MathF.Abs(way.Z) == size.X > size.Y, $"level {level}: {size} drives {way}");
                cars++;
            }
        }
        Assert.True(cars > 5);
    }

    [Fact]
    public void OthersParkEachTime()
    {
        Assert.NotEqual(Look(), Look());

        List<Vector2> Look()
        {
            Open(DemoMarket.Create(2));
            return market
                .Object.AllBelow<EnvironmentToy>()
                .FindAll(static t => t.Name == "vehicle")
                .ConvertAll(static t => t.Get<DepthGroup>()!.Size);
        }
    }
}
