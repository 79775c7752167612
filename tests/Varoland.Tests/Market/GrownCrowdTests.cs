using System.Globalization;
using Xunit.Abstractions;

namespace Varoland.Tests;

/// <summary>People live in markets that have grown, and pay there as they did before.</summary>
public sealed class GrownCrowdTests : GrowingMarket
{
    const int MINUTES_BEFORE = 10;

    readonly ITestOutputHelper output;

    public GrownCrowdTests(ITestOutputHelper output)
    {
        this.output = output;
        LetPeopleIn();
    }

    /// <summary>Shelves that stand at the tills after growing, unless they make way.</summary>
    [Theory]
    [InlineData(1, "1,3")]
    [InlineData(1, "1,1 1,2 1,3 1,4 1,5")]
    [InlineData(2, "0,2")]
    [InlineData(2, "0,1 0,2 0,3 0,4 0,5 0,6 0,7 0,8 1,0 2,0 3,0 4,0 7,0 8,0")]
    [InlineData(4, "1,0 2,0 3,0 4,0 5,0 6,0 7,0 8,0 9,0 10,0")]
    public void NothingStandsWherePeoplePay(int level, string shelves) =>
        Compare(Furnish(level, shelves.Split(' ').Select(Cell)), MINUTES_BEFORE);

    static Vector2 Cell(string text) =>
        text.Split(',') is [var x, var y]
            ? new(int.Parse(x, CultureInfo.InvariantCulture), int.Parse(y, CultureInfo.InvariantCulture))
            : default;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void PeoplePayAsBefore(int level)
    {
        foreach (var record in Furnish(level, 3))
            Compare(record, 30);
    }

    void Compare(MarketEntity record, int minutes)
    {
        Open(record);
        string map = Draw();
        float before = Pay(MINUTES_BEFORE);
        Grow();
        float after = Pay(minutes);
        string summary = string.Create(
            CultureInfo.InvariantCulture,
            $"{record.Level} to {market.Level}: {before:0.0} paid a minute, then {after:0.0}\n{map}\n{Draw()}"
        );
        output.WriteLine(summary);
        // By chance alone a few minutes can differ by a third.
        Assert.True(after > before * 0.55f && before > 1, summary);
        Assert.All(TheFloor.Checkouts, t => Assert.True(t.IsStaffed, summary));
        Assert.True(TheFloor.BakingStation is null or { IsStaffed: true }, summary);
    }

    /// <summary>How many customers pay a minute. Everybody is at their post, and nothing runs out.</summary>
    float Pay(int minutes)
    {
        Tutorial.Skip();
        TheHelp.SetOff();
        TheDialogs.Cancel();
        TheGame.EndPassiveMode();
        var people = ThePeople;
        int tills = TheFloor.Checkouts.Count,
            paid = 0;
        if (market.Level > 1)
            people.Controller.SpawnStaff(Math.Max(0, tills + 2 - people.Staff.Count));
        foreach (var (i, staff) in people.Staff.Index())
            staff.JobConstraint =
                i < tills ? Intent.CASH_UP
                : i == tills && TheFloor.BakingStation != null ? Intent.BAKE_UP
                : Intent.CLEAN_UP;
        people.Controller.IsSpawnEnabled = true;
        people.OnActorDeletedEvent.Listen(market, Count);
        for (int second = 0; second < minutes * 60; second++)
        {
            host.Run(1, 0.2);
            if (second % 15 == 0)
                people.Controller.SpawnCustomer(1, false);
            if (second % 30 != 0)
                continue;
            TheFloor.Checkouts.ForEach(static t => t.CashUp());
            TheFloor.GetElements<Shelf>().ForEach(static s => (s.Saturation, s.Health) = (1, 1));
            TheFloor.GetElements<Rubbish>().ForEach(static r => r.CleanUp(false));
        }
        return (float)paid / minutes;

        void Count(Actor actor) => paid += actor is Customer { HasPaid: true } ? 1 : 0;
    }
}
