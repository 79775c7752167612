using Varoland;

namespace Journeys;

/// <summary>The market's scene is left, and comes back, while people are shopping.</summary>
public sealed class ComeBackJourney
{
    static Host Begin(int level)
    {
        var host = Playing.Begin(4);
        host.GrowTo(level);
        CheatManager.GetInstance().CreateDemoMarkt();
        host.Hand.Wait(2);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 1_000_000, false);
        foreach (var (staff, job) in ThePeople.Staff.Zip([Intent.CASH_UP, Intent.CASH_UP, Intent.FILL_UP]))
            staff.JobConstraint = job;
        for (int i = 0; i < 9; i++)
            ThePeople.Controller.SpawnCustomer(1, true);
        return host;
    }

    /// <summary>Whatever is won meanwhile is taken at once.</summary>
    static void Await(Host host, Func<bool> isSo)
    {
        for (int i = 0; i < 300 && !isSo(); i++)
        {
            host.Hand.Wait(1);
            if (TheDialogs.IsDialogShown())
                host.CloseDialogs();
        }
        Assert.True(isSo());
    }

    /// <summary>Everybody by their record, which is theirs alone.</summary>
    static Dictionary<CustomerEntity, (string Look, Vector2 Place, int Amount)> Look() =>
        ThePeople.Customers.ToDictionary(
            static c => c.Entity,
            static c => ($"{c.Name} {c.Below<Figure>(inactive: true)?.Worn}", c.Position, c.Amount)
        );

    [Fact]
    public void WhoeverWasThereGoesOnWhereTheyWere()
    {
        var host = Begin(3);
        Await(host, static () =>
            ThePeople.Customers.Count(static c => c.Amount > 1) > 3
            && TheFloor.Checkouts.Exists(static t => t is { IsStaffed: true, ActorCount: > 0 })
        );
        host.Keep("back-1-before");
        var before = Look();
        var posts = TheFloor.Checkouts.ConvertAll(static t => t.IsStaffed);

        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hand.Wait(3);
        TheGame.LoadMarket();
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true }, 10, "the market");
        host.Hand.Wait(0.2);
        var after = Look();
        foreach (var (who, was) in before)
        {
            Assert.True(after.TryGetValue(who, out var now), $"{was.Look} is gone");
            Assert.Equal(was.Look, now.Look);
            Assert.True(Vector2.Distance(was.Place, now.Place) < 1.5f, $"{was.Look} went from {was.Place} to {now.Place}");
            Assert.InRange(now.Amount, was.Amount, int.MaxValue);
        }
        Assert.InRange(after.Count - before.Count, 0, 1);
        Assert.Equal(posts, TheFloor.Checkouts.ConvertAll(static t => t.IsStaffed));
        host.AwaitMarket();
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Keep("back-2-after");

        // All of them find their way, pay, and bring their carts back.
        int paid = 0;
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(host, c => paid += c.HasPaid ? 1 : 0);
        Await(host, () => !Look().Keys.Any(before.ContainsKey));
        Assert.True(paid > before.Count / 2, $"{paid} of {before.Count} paid");
        int lent = ThePeople.Customers.Count(static c => c.ShoppingCart is { HasObject: true, Type: > CartType.BASKET });
        Assert.Equal(TheFloor.CartStation!.Capacity, TheFloor.CartStation.Amount + lent);
        host.End();
    }

    /// <summary>Shelves move with the middle of the floor, tills and stations don't, and what is in their way is put elsewhere.</summary>
    [Fact]
    public void NobodyGoesOnAtSomethingElseInTheLargerMarket()
    {
        var host = Begin(4);
        while (ThePeople.Customers.Count < 25)
            ThePeople.Controller.SpawnCustomer(1, true);
        Await(host, static () =>
            ThePeople.Customers.Count(static c => c.CurrentInteractable is Shelf) > 4
            && ThePeople.Customers.Exists(static c => c.CurrentInteractable is Checkout)
        );
        var before = Goals();
        Assert.True(TheGame.Market!.DoUpgrade());
        // They shop on until the curtain has fallen.
        for (; TheGame.Market is { Level: 4 }; host.Frame())
            before = Goals();
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true, Level: 5 }, 15, "the larger market");
        host.Hand.Wait(0.2);
        var after = Goals();
        Assert.Contains(before, b => b.Value is ProductGroup && after.TryGetValue(b.Key, out var now) && b.Value.Equals(now));
        // Whoever finds something else there chooses anew.
        var lost = ThePeople.Customers.Where(static c =>
            c.CurrentState != Actor.State.IDLE
            && c.CurrentIntent switch
            {
                Intent.GRAB_PRODUCT => (c.CurrentInteractable as Shelf)?.Type != c.CurrentItem?.Product.Type,
                Intent.CHECKOUT => c.CurrentInteractable is not Checkout,
                _ => false,
            }
        );
        Assert.True(!lost.Any(), string.Join("\n", lost.Select(static c => $"{c.CurrentItem?.Product} -> {c.CurrentInteractable}")));
        host.End();

        static Dictionary<CustomerEntity, object?> Goals() =>
            ThePeople.Customers.ToDictionary(
                static c => c.Entity,
                static c => c.CurrentInteractable is Shelf shelf ? shelf.Type : (object?)c.CurrentInteractable?.GetType()
            );
    }

    [Fact]
    public void WhoeverIsInsideCheersForTheLargerMarketAndShopsOn()
    {
        var host = Begin(2);
        Await(host, static () => ThePeople.Customers.Count(static c => c.Amount > 0) > 2);
        var before = Look().Where(static c => TheFloor.Map.IsWithinBounds(c.Value.Place)).ToDictionary();
        host.Keep("back-3-small");
        Assert.True(TheGame.Market!.DoUpgrade());
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true, Level: 3 }, 15, "the larger market");
        host.Hand.Wait(0.2);
        var after = Look();
        Assert.All(before, c => Assert.Equal((c.Value.Look, c.Value.Amount), (after[c.Key].Look, after[c.Key].Amount)));
        host.AwaitMarket();
        host.Keep("back-4-large");
        Await(host, () => !Look().Keys.Any(before.ContainsKey));
        host.End();
    }
}
