using Varoland;

namespace Journeys;

/// <summary>The player leaves the market for another scene while people are shopping.</summary>
public sealed class ComeBackJourney
{
    [Fact]
    public void WhoeverWasThereGoesOnWhereTheyWere()
    {
        var host = Playing.Begin(4);
        host.GrowTo(3);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(2);
        var people = ThePeople;
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        foreach (var (staff, job) in people.Staff.Zip([Intent.CASH_UP, Intent.CASH_UP, Intent.FILL_UP]))
            staff.JobConstraint = job;
        people.Controller.IsSpawnEnabled = true;
        for (int i = 0; i < 9; i++)
            people.Controller.SpawnCustomer(1, true);
        ReadOnUntil(
            () => people.Customers.Count(static c => c.Amount > 1) > 5 && TheFloor.Checkouts.Exists(static t => t.ActorCount > 1),
            120
        );
        host.Keep("back-1-before");
        var before = Look();
        int money = TheFloor.Checkouts.Sum(static t => t.Amount);

        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hand.Wait(3);
        TheGame.LoadMarket();
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true }, 10, "the market");
        host.Hand.Wait(0.2);
        var after = Look();
        host.AwaitMarket();
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Keep("back-2-after");
        foreach (var (name, was) in before)
        {
            Assert.True(after.TryGetValue(name, out var now), $"{name} is gone");
            Assert.Equal(was.Look, now.Look);
            Assert.True(Vector2.Distance(was.Place, now.Place) < 2.5f, $"{name} went from {was.Place} to {now.Place}");
            Assert.True(now.Amount >= was.Amount, $"{name} had {was.Amount} things and has {now.Amount}");
        }
        Assert.InRange(after.Count - before.Count, 0, 2);
        Assert.All(TheFloor.Checkouts, static t => Assert.True(t.IsStaffed));

        // All of them find their way, pay, and bring their carts back.
        int paid = 0;
        people.OnCustomerPurchaseCompletedEvent.Listen(host, c => paid += c.HasPaid ? 1 : 0);
        ReadOnUntil(() => !Look().Keys.Any(before.ContainsKey), 300);
        Assert.True(paid > before.Count / 2, $"{paid} of {before.Count} paid");
        Assert.True(TheFloor.Checkouts.Sum(static t => t.Amount) > money);
        int lent = people.Customers.Count(static c => c.ShoppingCart is { HasObject: true, Type: > CartType.BASKET });
        Assert.Equal(TheFloor.CartStation!.Capacity, TheFloor.CartStation.Amount + lent);
        host.End();

        // What comes up stops the market until it is read.
        void ReadOnUntil(Func<bool> isSo, int seconds)
        {
            for (int i = 0; !isSo(); i++)
            {
                Assert.True(i < seconds);
                host.Hand.Wait(1);
                if (TheDialogs.IsDialogShown())
                    host.ReadOn();
            }
        }

        Dictionary<string, (string Look, Vector2 Place, int Amount)> Look() =>
            people.Customers.ToDictionary(
                static c => $"{c.Name} {c.ID} {c.ShoppingList}",
                static c => ($"{c.Below<Figure>()!.Worn} {c.ShoppingCart?.Type} {c.Happiness:0}", c.Position, c.Amount)
            );
    }
}
