using System.Globalization;
using Xunit.Abstractions;

namespace Varoland.Tests;

/// <summary>
/// However somebody moves things about, as long as the game warns of nothing, it sells there as it does elsewhere. LAYOUTS makes it as many
/// markets of each level, each with a seed of its own: number 57 comes again alone with TEST_LUCK=57 LAYOUTS=1.
/// </summary>
public sealed class LayoutTests(ITestOutputHelper output)
{
    static readonly int Layouts = int.Parse(System.Environment.GetEnvironmentVariable("LAYOUTS") ?? "2", CultureInfo.InvariantCulture);

    /// <summary>The others on this computer want to work, too.</summary>
    const int SIDE_BY_SIDE = 3;

    /// <summary>Of what the same shelves sell elsewhere.</summary>
    const float ENOUGH = 0.8f;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void NothingSpoilsAMarketWithoutAWord(int level)
    {
        float usual = Trade(level, 1, isMoved: false)[0].Served;
        var others = Trade(level, Layouts, isMoved: true);
        var faults = others.Index().Where(o => o.Item.Served < usual * ENOUGH).ToList();
        string summary = string.Create(
            CultureInfo.InvariantCulture,
            $"level {level}: {usual:0} served as a rule, {others.Min(static o => o.Served):0} to {others.Max(static o => o.Served):0} in {Layouts} other markets, {faults.Count} faults"
        );
        output.WriteLine(summary);
        Assert.True(
            faults.Count == 0,
            summary + "\n" + string.Join('\n', faults.Select(static f => $"market {f.Index}: {f.Item.Served:0} served\n{f.Item.Plan}"))
        );
    }

    static List<(float Served, string Plan)> Trade(int level, int markets, bool isMoved) =>
        [
            .. Enumerable
                .Range(0, markets)
                .AsParallel()
                .AsOrdered()
                .WithDegreeOfParallelism(SIDE_BY_SIDE)
                .Select(number =>
                {
                    using var trial = new Trial(level, number);
                    if (isMoved)
                        trial.MoveEverything();
                    string plan = trial.Plan;
                    return (trial.Serve(), plan);
                }),
        ];

    sealed class Trial : GrowingMarket
    {
        /// <summary>So long the first ones shop.</summary>
        const int EARLY = 240;
        const int LATE = EARLY + 600;

        const int TRIES = 20;

        readonly Random player;

        public Trial(int level, int number)
            : base(number)
        {
            player = new(number + HostOptions.Luck);
            LetPeopleIn();
            Open(DemoMarket.Create(level));
            Tutorial.Skip();
            SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
        }

        public string Plan => Draw();

        // ---- the player ----

        public void MoveEverything()
        {
            var things = TheFloor.GetElements<Element>().Where(static e => e is not Rubbish).OrderBy(_ => player.Next()).ToList();
            if (player.Next(4) == 0)
                MoveIntoRows(things);
            else
                MoveAbout(things);
        }

        /// <summary>Many put everything near the gate, or around the tills.</summary>
        void MoveAbout(List<Element> things)
        {
            var entrance = ThePeople.MarketEntrance;
            var middle = player.Next(3) switch
            {
                0 => new(entrance.X, entrance.Z),
                1 => TheFloor.Checkouts[0].Entity.Position,
                _ => new Vector2(player.Next((int)market.Size.X), player.Next((int)market.Size.Y)),
            };
            int reach = player.Next(3, (int)market.Size.X);
            foreach (var thing in things)
                for (int i = 0; i < TRIES; i++)
                    if (
                        Move(
                            thing,
                            middle + new Vector2(player.Next(-reach, reach + 1), player.Next(-reach, reach + 1)),
                            player.Next(2) == 0
                        )
                    )
                        break;
        }

        /// <summary>Others like long rows with an aisle between them.</summary>
        void MoveIntoRows(List<Element> things)
        {
            bool isTurned = player.Next(2) == 0;
            int aisle = player.Next(2, 4);
            var (length, width) = isTurned ? (market.Size.X, market.Size.Y) : (market.Size.Y, market.Size.X);
            var open = things.FindAll(static t => t is Shelf);
            for (int row = player.Next(aisle); row < width; row += aisle)
            for (int i = player.Next(3); i < length - 1 && open.Count > 0; i++)
                if (Move(open[^1], isTurned ? new(i, row) : new(row, i), open[^1].IsFlipped != isTurned))
                    open.RemoveAt(open.Count - 1);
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

        /// <summary>How many people pay in ten minutes; whoever got half of what they came for counts as half.</summary>
        public float Serve()
        {
            TheGame.PassiveMode = false;
            ThePeople.Controller.IsSpawnEnabled = false;
            float served = 0;
            int pause = market.Level switch
            {
                1 => 12,
                2 => 8,
                _ => 6,
            };
            for (int second = 0; second < LATE; second++)
            {
                if (second == EARLY)
                    ThePeople.OnCustomerPurchaseCompletedEvent.Listen(market, c => served += c.HasPaid ? (float)c.Amount / c.Demand : 0);
                if (second % pause == 0)
                    ThePeople.Controller.SpawnCustomer(1, false);
                host.Run(1, 0.1);
                if (second % 40 != 0)
                    continue;
                TheFloor.Checkouts.ForEach(static t => t.CashUp());
                TheFloor.GetElements<Shelf>().ForEach(static s => s.FillUp(null, false));
                TheFloor.GetElements<Rubbish>().ForEach(static r => r.CleanUp(false));
            }
            return served;
        }
    }
}
