using System.Globalization;
using Xunit.Abstractions;

namespace Varoland.Tests;

/// <summary>Whatever a market looks like, nothing is shut off by growing. GROWTHS makes it as many markets of each level.</summary>
public sealed class GrowthTests(ITestOutputHelper output) : GrowingMarket
{
    static readonly int Growths = int.Parse(System.Environment.GetEnvironmentVariable("GROWTHS") ?? "50", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhateverCouldBeReachedStillCanBe(int level)
    {
        var faults = new List<string>();
        int things = 0,
            moved = 0,
            aside = 0,
            markets = 0;
        foreach (var (number, record) in Furnish(level, Growths).Index())
        {
            Open(record);
            string before = Draw();
            int count = TheFloor.GetElementCount<Element>();
            Assert.All(TheFloor.GetElements<Element>(), e => Assert.True(IsReached(e), $"{e.Name} at {e.Entity.Position}\n{before}"));
            var (places, size) = (FindPlaces(), market.Size);
            Grow();
            var shift = (market.Size - size) / 2;
            moved += places.Select(p => p + new Vector2((int)shift.X, (int)shift.Y)).Except(FindPlaces()).Count();
            things += count;
            aside += TheFloor.PutAsideCount;
            markets += TheFloor.PutAsideCount > 0 ? 1 : 0;
            foreach (var shut in TheFloor.GetElements<Element>().Where(e => !IsReached(e)))
                faults.Add($"market {number}: {shut.Name} at {shut.Entity.Position}\n{before}\n{Draw()}");
            int added = level switch
            {
                2 => 1,
                3 => 2,
                _ => 0,
            };
            if (TheFloor.GetElementCount<Element>() + TheFloor.PutAsideCount != count + added)
                faults.Add($"market {number}: {count} things and {added} new ones became {TheFloor.GetElementCount<Element>()}");
        }
        string summary =
            $"level {level}: {Growths} markets with {things} things, {moved} found another place, {aside} put aside in {markets}, {faults.Count} faults";
        output.WriteLine(summary);
        Assert.True(faults.Count == 0, summary + "\n" + string.Join('\n', faults.Take(5)));
        // Only where it is full, and there only a few.
        Assert.True(aside <= things * 0.01, summary);
    }

    /// <summary>Where things of the player stand.</summary>
    static List<Vector2> FindPlaces() =>
        TheFloor.GetElements<Element>().FindAll(static e => e.Entity is not StructureEntity).ConvertAll(static e => e.Entity.Position);

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void WhatIsInNobodysWayStaysWhereItIs(int level)
    {
        var record = DemoMarket.Create(level);
        Open(record);
        Assert.Equal(
            record.Elements.Select(static e => (e.ID, e.Position, e.IsFlipped)).ToHashSet(),
            TheFloor.GetElements<Element>().Select(static e => (e.Entity.ID, e.Entity.Position, e.IsFlipped)).ToHashSet()
        );
    }

    /// <summary>From the third to the fourth market nothing moves by itself.</summary>
    [Fact]
    public void ATillThatThePlayerHasClosedStaysClosed()
    {
        var before = new Vector2(2, 3);
        Open(Furnish(3, [before]));
        Assert.Single(TheFloor.Checkouts, t => !IsReached(t));
        Grow();
        Assert.Equal(before, Assert.Single(TheFloor.GetElements<Shelf>()).Entity.Position);
        Assert.Single(TheFloor.Checkouts, t => !IsReached(t));
    }

    /// <summary>Nobody gets past a thing beside the first till, but what is still in the player's hand closes nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsLiftedGoesBackBeforeTheMarketGrows(bool isNew)
    {
        Open(Furnish(1, [new(1, 3), new(4, 6)]));
        var lifted = TheFloor.GetElements<Shelf>().Find(static s => s.Entity.Position == new Vector2(4, 6))!;
        lifted.IsPendingConstruction = isNew;
        TheFloor.SetConstructionMode(lifted, true);
        Assert.True(TheFloor.TryMoveElement(lifted, new(2, 4)));
        Grow();
        Assert.All(TheFloor.Checkouts, t => Assert.True(IsReached(t), Draw()));
        var shift = (market.Size - TheLists.TryGetMarket(1)!.Size) / 2;
        var back = new Vector2(4 + (int)shift.X, 6 + (int)shift.Y);
        Assert.Equal(isNew ? 1 : 2, TheFloor.GetElementCount<Shelf>());
        Assert.Equal(!isNew, TheFloor.GetElements<Shelf>().Exists(s => s.Entity.Position == back));
    }

    /// <summary>The first versions left things where people pay.</summary>
    [Fact]
    public void AMarketThatHasGrownBeforeIsPutRightOnce()
    {
        var record = Furnish(2, [new(2, 4)]);
        record.m_IsInOrder = false;
        Open(record);
        var till = TheFloor.Checkouts[0];
        Assert.True(IsReached(till));
        var shelf = Assert.Single(TheFloor.GetElements<Shelf>());
        Assert.Equal(1, Vector2.Distance(new(2, 4), shelf.Entity.Position));
        // From now on it is the player who wants it so.
        Assert.True(TheFloor.TryMoveElement(shelf, new(2, 4)));
        market.OnPreSave(market.Entity);
        Open(market.Entity);
        Assert.Equal(new Vector2(2, 4), Assert.Single(TheFloor.GetElements<Shelf>()).Entity.Position);
    }

    /// <summary>Over the fence people can pay, too.</summary>
    [Fact]
    public void ATillAtTheFenceIsNotShutOff()
    {
        Open(Furnish(2, []));
        var till = TheFloor.Checkouts[0];
        TheFloor.SetConstructionMode(till, true);
        Assert.True(TheFloor.TryMoveElement(till, new(0, 4)));
        host.Run(0.1);
        Assert.True(IsReached(till));
        Assert.True(TheFloor.FindNewlyShut(till).IsNothing);
    }
}
