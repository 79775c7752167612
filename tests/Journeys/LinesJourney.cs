using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>When many come at once, everybody finds a place that can be seen, and a glance tells where one can pay.</summary>
public sealed class LinesJourney
{
    const float BODY = 0.25f;

    static Host Open(int level)
    {
        var host = Game.Open(
            new()
            {
                Seed = 3,
                Width = 1920,
                Height = 1080,
            }
        );
        string market = "Demo/Market_" + level;
        host.Templates.AddScene(market, () => host.Templates.Build(market));
        host.LoadScene(market);
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true }, 10, "the market");
        host.Hand.Wait(2);
        return host;
    }

    static List<Customer> Waiting(Element at) => ThePeople.Customers.FindAll(c => c.CurrentInteractable == at && at.ActorCount > 0);

    static void CheckPlaces(List<Customer> line)
    {
        for (int i = 0; i < line.Count; i++)
        for (int j = 0; j < i; j++)
            Assert.True(Vector2.Distance(line[i].Position, line[j].Position) > BODY, $"{line[i].Position} and {line[j].Position}");
    }

    [Fact]
    public void AFullRegisterKeepsALongLineOnTheFloor()
    {
        var host = Open(1);
        var till = TheFloor.Checkouts[0];
        till.Saturation = 1;
        for (int i = 0; i < 600 && Waiting(till).Count(static c => c.CurrentState == Actor.State.WAITING) < 11; i++)
        {
            if (ThePeople.Customers.Count < 12 && i % 4 == 0)
                ThePeople.Controller.SpawnCustomer(1, true);
            host.Hand.Wait(1);
            foreach (var shelf in TheFloor.GetElements<Shelf>())
                shelf.FillUp(null, false);
        }
        host.Hand.Wait(3);
        host.Keep("line-at-the-first-till");
        var line = Waiting(till).FindAll(static c => c.CurrentState == Actor.State.WAITING);
        Assert.InRange(line.Count, 11, 13);
        CheckPlaces(line);
        Assert.All(line, static c => Assert.True(c.Position is { X: > 0 and < 7, Y: > 0 and < 7 }));
        host.End();
    }

    [Fact]
    public void ACrowdForCartsStandsOneBehindTheOther()
    {
        var host = Open(2);
        var station = TheFloor.CartStation!;
        for (int i = 0; i < 600 && Waiting(station).Count(static c => c.CurrentState == Actor.State.WAITING) < 5; i++)
        {
            ThePeople.Controller.SpawnCustomer(1, false);
            host.Hand.Wait(0.2);
            // Whoever has a cart, or needs none, makes room for the next one.
            ThePeople
                .Customers.FindAll(static c => c.CurrentIntent is Intent.GRAB_PRODUCT or Intent.CHECKOUT)
                .ForEach(ThePeople.RemoveCustomer);
        }
        host.Keep("crowd-at-the-carts");
        var crowd = Waiting(station).FindAll(static c => c.CurrentState == Actor.State.WAITING);
        Assert.InRange(crowd.Count, 5, 30);
        CheckPlaces(crowd);
        host.End();
    }

    [Fact]
    public void ALongLineAsksForAnotherCashier()
    {
        var host = Open(3);
        var (open, closed) = (TheFloor.Checkouts[0], TheFloor.Checkouts[1]);
        host.Hand.Until(static () => TheFloor.Checkouts.TrueForAll(static t => t.IsStaffed), 60, "the cashiers");
        ((Staff)closed.GetBoundActor()!).JobConstraint = Intent.CLEAN_UP;
        closed.CashUp();
        open.Saturation = 1;
        host.Hand.Until(() => closed.IndicatorTag == IndicatorTag.NEW, 240, "the sign");
        Assert.True(open.ActorCount + closed.ActorCount > 2);
        host.Keep("till-without-cashier");
        ThePeople.Staff.Find(static s => !s.IsBound)!.JobConstraint = Intent.CASH_UP;
        host.Hand.Until(() => closed.IsStaffed, 60, "a cashier");
        Assert.NotEqual(IndicatorTag.NEW, closed.IndicatorTag);
        host.End();
    }

    [Fact]
    public void TheLampOfATillTellsWhetherItIsManned()
    {
        var host = Open(4);
        host.Hand.Until(static () => TheFloor.Checkouts.TrueForAll(static t => t.IsStaffed), 60, "the cashiers");
        var till = TheFloor.Checkouts[1];
        ((Staff)till.GetBoundActor()!).JobConstraint = Intent.CLEAN_UP;
        host.Hand.Wait(1);
        host.Keep("open-and-closed-tills");
        Assert.Equal(
            [(true, false), (false, true), (true, false)],
            TheFloor.Checkouts.Select(static t => (t[0][1].Enabled, t[0][2].Enabled))
        );
        host.End();
    }
}
