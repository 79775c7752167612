using System.Globalization;
using Xunit.Abstractions;

namespace Varoland.Tests;

/// <summary>
/// However somebody moves things about, as long as the game warns of nothing, people pay there as they do elsewhere. LAYOUTS makes it as many
/// markets of each level.
/// </summary>
public sealed class LayoutTests : GrowingMarket
{
    static readonly int Layouts = int.Parse(System.Environment.GetEnvironmentVariable("LAYOUTS") ?? "2", CultureInfo.InvariantCulture);

    /// <summary>So long the first ones shop.</summary>
    const int EARLY = 240;
    const int LATE = EARLY + 600;

    /// <summary>Of what the same shelves sell elsewhere.</summary>
    const float ENOUGH = 0.8f;

    const int TRIES = 20;

    readonly ITestOutputHelper output;

    public LayoutTests(ITestOutputHelper output)
    {
        this.output = output;
        LetPeopleIn();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void NothingSpoilsAMarketWithoutAWord(int level)
    {
        Furnish(level);
        int usual = CountPayments(level);
        var faults = new List<string>();
        var all = new List<int>();
        for (int number = 0; number < Layouts; number++)
        {
            Furnish(level);
            MoveEverything(new(number + HostOptions.Luck));
            string plan = Draw();
            all.Add(CountPayments(level));
            if (all[^1] < usual * ENOUGH)
                faults.Add($"market {number}: {all[^1]} paid\n{plan}");
        }
        string summary =
            $"level {level}: {usual} pay as a rule, {all.Min()} to {all.Max()} in {Layouts} other markets, {faults.Count} faults";
        output.WriteLine(summary);
        Assert.True(faults.Count == 0, summary + "\n" + string.Join('\n', faults.Take(5)));
    }

    void Furnish(int level)
    {
        Open(DemoMarket.Create(level));
        Tutorial.Skip();
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
    }

    // ---- the player ----

    /// <summary>Many put everything near the gate, or around the tills.</summary>
    void MoveEverything(Random player)
    {
        var entrance = ThePeople.MarketEntrance;
        var middle = player.Next(3) switch
        {
            0 => new(entrance.X, entrance.Z),
            1 => TheFloor.Checkouts[0].Entity.Position,
            _ => new Vector2(player.Next((int)market.Size.X), player.Next((int)market.Size.Y)),
        };
        int reach = player.Next(3, (int)market.Size.X);
        foreach (var thing in TheFloor.GetElements<Element>().Where(static e => e is not Rubbish).OrderBy(_ => player.Next()).ToList())
            for (int i = 0; i < TRIES; i++)
                if (Move(thing, middle + new Vector2(player.Next(-reach, reach + 1), player.Next(-reach, reach + 1)), player.Next(2) == 0))
                    break;
    }

    static bool Move(Element thing, Vector2 cell, bool isTurned)
    {
        TheFloor.SetConstructionMode(thing, true);
        bool isFine =
            (!isTurned || TheFloor.TryRotateElement(thing))
            && TheFloor.TryMoveElement(thing, cell)
            && TheFloor.FindNewlyShut(thing).IsNothing;
        TheFloor.SetConstructionMode(thing, false, resetPosition: !isFine);
        return isFine;
    }

    // ---- the customers ----

    int CountPayments(int level)
    {
        TheGame.PassiveMode = false;
        ThePeople.Controller.IsSpawnEnabled = false;
        int paid = 0,
            pause = level switch
            {
                1 => 12,
                2 => 8,
                _ => 6,
            };
        for (int second = 0; second < LATE; second++)
        {
            if (second == EARLY)
                ThePeople.OnCustomerPurchaseCompletedEvent.Listen(market, c => paid += c.HasPaid ? 1 : 0);
            if (second % pause == 0)
                ThePeople.Controller.SpawnCustomer(1, false);
            host.Run(1, 0.1);
            if (second % 40 != 0)
                continue;
            TheFloor.Checkouts.ForEach(static t => t.CashUp());
            TheFloor.GetElements<Shelf>().ForEach(static s => s.FillUp(null, false));
            TheFloor.GetElements<Rubbish>().ForEach(static r => r.CleanUp(false));
        }
        return paid;
    }
}
