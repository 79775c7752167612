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
        var before = Serve(MINUTES_BEFORE);
        Grow();
        var after = Serve(minutes);
        string summary = string.Create(
            CultureInfo.InvariantCulture,
            $"{record.Level} to {market.Level}: {before}, then {after}\n{map}\n{Draw()}"
        );
        output.WriteLine(summary);
        Assert.True(after.Visits > before.Visits * 0.9f && before.Visits > 1, summary);
        // In a rush somebody may lose patience at the till.
        Assert.True(before.Paid > 0.9f && after.Paid > 0.9f, summary);
        Assert.All(TheFloor.Checkouts, t => Assert.True(t.IsStaffed, summary));
        Assert.True(TheFloor.BakingStation is null or { IsStaffed: true }, summary);
    }

    /// <summary>
    /// How many visits end in a minute, and which part of those who came for something on the shelves has paid: how many do is chance.
    /// Everybody is at their post, and nothing runs out.
    /// </summary>
    (float Visits, float Paid) Serve(int minutes)
    {
        Tutorial.Skip();
        TheHelp.SetOff();
        TheDialogs.Cancel();
        TheGame.EndPassiveMode();
        // Nobody answers their offers.
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        var people = ThePeople;
        int tills = TheFloor.Checkouts.Count,
            visits = 0,
            wanted = 0,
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
        return ((float)visits / minutes, (float)paid / Math.Max(1, wanted));

        void Count(Actor actor)
        {
            if (actor is not Customer customer)
                return;
            visits++;
            if (!TheFloor.GetElements<Shelf>().Exists(s => customer.ShoppingList!.GetItem(s.Type, s.Product.m_Index) != null))
                return;
            wanted++;
            paid += customer.HasPaid ? 1 : 0;
        }
    }
}
