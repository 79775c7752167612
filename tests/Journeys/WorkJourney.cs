using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A market whose employees do the work.</summary>
public sealed class WorkJourney
{
    [Fact]
    public void EverybodyDoesTheJobThatWasGiven()
    {
        var host = Playing.Begin(4);
        host.GrowTo(4);
        host.SkipLessons();
        var (floor, people) = (TheFloor, ThePeople);
        Shelf[] shelves = [floor.GetElements<Shelf>()[0], Playing.PutUp(ProductGroup.BACKERY, 5, 9)];
        people.Controller.SpawnStaff(6 - people.Staff.Count);
        host.Hand.Wait(0.5);
        host.Keep("work-1-team");
        Intent[] jobs = [Intent.CASH_UP, Intent.CASH_UP, Intent.FILL_UP, Intent.CLEAN_UP, Intent.BAKE_UP, Intent.COMPACT_UP];
        foreach (var (staff, job) in people.Staff.Zip(jobs))
            staff.JobConstraint = job;
        // Those who want apples would stand before the colleague who brings them.
        Playing.KeepOut();
        shelves[0].Amount = 0;
        int price = shelves[0].GetFillUpValue(-1);
        host.Watch(() => !shelves[0].IsEmpty, 60, "a filled shelf");
        // Whoever saves sees where the money goes.
        host.Hand.Until(() => host.Hand.Sees($"\u2212{price}"), 1, "what the goods cost");
        Assert.True(people.Staff[2].ShoppingCart!.HasObject);
        host.Keep("work-2-filled");
        floor.CreateRubbish(3);
        floor.Compactor!.SetSaturation(0.5f);
        int waste = floor.Compactor.Amount,
            cash = floor.Checkouts.Sum(static c => c.Amount);
        people.Controller.IsSpawnEnabled = true;
        for (int i = 0; i < 6; i++)
            people.Controller.SpawnCustomer(1, true);
        // Registers are empty at first; a till gets its cashier when there is something in it.
        floor.Checkouts[0].Amount = floor.Checkouts[1].Amount = 10;

        Assert.All(floor.Checkouts, t =>
            Assert.True(host.Navigation.IsReachable(new(8, 0, 8), t.GetWaitingPosition(people.Customers[0], 0)))
        );
        host.Watch(() => floor.Checkouts.Count(static c => c.IsStaffed) == 2, 60, "two open tills");
        host.Watch(() => floor.GetElements<Rubbish>().Count == 0, 120, "a clean floor");
        host.Watch(() => floor.BakingStation!.IsStaffed && floor.Compactor.Amount < waste, 60, "bread and pressed waste");
        host.Watch(() => floor.Checkouts.Sum(static c => c.Amount) > cash + 20, 300, "somebody who pays");
        host.Keep("work-3-busy");

        // One cashier too many goes back to what it did.
        var baker = people.Staff[4];
        people.Staff[3].JobConstraint = Intent.CASH_UP;
        baker.JobConstraint = Intent.CASH_UP;
        Assert.Equal(Intent.BAKE_UP, baker.JobConstraint);
        host.Hand.Wait(0.5);
        Assert.True(host.Hand.Sees("No till free"));
        host.End();
    }

    [Fact]
    public void AFullMarketOfTheHighestLevelServesACrowd()
    {
        var host = Playing.Begin(9, 640, 360);
        host.GrowTo(5);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(1);
        var (floor, people) = (TheFloor, ThePeople);
        people.Controller.SpawnStaff(9 - people.Staff.Count);
        Intent[] jobs =
        [
            Intent.CASH_UP,
            Intent.CASH_UP,
            Intent.CASH_UP,
            Intent.FILL_UP,
            Intent.FILL_UP,
            Intent.FILL_UP,
            Intent.CLEAN_UP,
            Intent.CLEAN_UP,
            Intent.BAKE_UP,
        ];
        foreach (var (staff, job) in people.Staff.Zip(jobs))
            staff.JobConstraint = job;
        foreach (var till in floor.Checkouts)
            till.Amount = 10;
        host.CloseDialogs();
        people.Controller.IsSpawnEnabled = true;
        int paid = 0,
            angry = 0,
            most = 0;
        people.OnCustomerPurchaseCompletedEvent.Listen(host, c => _ = c.HasPaid ? paid++ : angry++);
        for (int second = 0; second < 900; second++)
        {
            host.Run(1);
            most = Math.Max(most, people.Customers.Count);
            // A market that is this busy wins something now and then, and rests until it is collected.
            if (TheDialogs.IsDialogShown())
                host.CloseDialogs();
            foreach (var till in floor.Checkouts)
                if (till.Saturation > 0.5f)
                    till.CashUp();
        }
        host.Keep("work-4-full");
        Assert.InRange(most, 10, ActorManager.CUSTOMER_AMOUNT_BASE * 5);
        Assert.True(paid > 50 && angry < paid / 4, $"{paid} paid, {angry} left in anger, {most} at once");
        host.End();
    }

    [Fact]
    public void WhoComesAgainSetsOutFromEveryCornerOfTheMap()
    {
        var host = Playing.Begin(9, 320, 180);
        host.GrowTo(5);
        var people = ThePeople;
        var kind = TheLists.TryGetCustomer(CustomerGroup.ECO, true)!;
        var customer = people.GetFreePoolCustomer()!;
        // Everybody's first visit begins at the entrance.
        foreach (var point in people.SpawnPositions.Prepend(people.PositionEntrance))
        {
            people.InitCustomer(customer, kind, point, false);
            host.Run(0.5);
            var begin = customer.Position;
            host.Run(5);
            Assert.True(Vector2.Distance(begin, customer.Position) > 0.5f, $"{customer.CurrentIntent}: stands at {point}");
            people.RemoveCustomer(customer);
        }
        host.End();
    }
}
