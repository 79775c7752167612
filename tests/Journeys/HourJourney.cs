using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>The corner shop over longer times, run by somebody who reads, refills, cashes up and cleans.</summary>
public sealed class HourJourney
{
    static Host Open(int shelves)
    {
        var host = Playing.Open(
            new()
            {
                Seed = 7,
                Width = 320,
                Height = 180,
            }
        );
        host.SkipLessons();
        CashManager.DoTransaction(Currency.MONEY, 500, false);
        for (int i = 0; i < shelves; i++)
            Build(i % 3 == 2 ? ProductGroup.BACKERY : ProductGroup.FRUITS_AND_VEGETABLES, i % 3 + 1, i % 3 * 2 + 1, 5 - i / 3 * 4);
        ThePeople.Controller.IsSpawnEnabled = true;
        return host;
    }

    static Shelf Build(ProductGroup group, int product, int x, int y)
    {
        var shelf = TheFloor.CreatShelf(TheLists.TryGetShelf(group, 1, 1)!, new(x, y))!;
        if (group != ProductGroup.BACKERY)
            shelf.ChangeProduct(product, false, false);
        shelf.FillUp(null, false);
        return shelf;
    }

    static void Work()
    {
        TheDialogs.Cancel();
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            if (shelf.IsFillUpPossible(true))
                shelf.FillUp(null, true);
        foreach (var till in TheFloor.Checkouts)
            if (till.IsCashUpPossible())
                till.CashUp();
        foreach (var rubbish in TheFloor.GetElements<Rubbish>())
            rubbish.CleanUp(false);
    }

    /// <summary>Plays on and returns the longest time, in seconds, that anybody stood in one place.</summary>
    static double Play(Host host, int seconds, bool works = true)
    {
        var stands = new Dictionary<Customer, (Vector2 At, int Since)>();
        double longest = 0;
        for (int second = 0; second < seconds; second++)
        {
            host.Run(1);
            if (works && second % 20 == 0)
                Work();
            foreach (var customer in ThePeople.Customers)
                if (!stands.TryGetValue(customer, out var known) || Vector2.Distance(known.At, customer.Position) > 0.1f)
                    stands[customer] = (customer.Position, second);
                else
                    longest = Math.Max(longest, second - known.Since);
        }
        return longest;
    }

    [Fact]
    public void AnHourEarnsWhatTheEconomyExpectsAndLeavesNobodyBehind()
    {
        var host = Open(3);
        int before = CashManager.GetValue(Currency.MONEY),
            paid = 0;
        ThePeople.OnCustomerPurchaseCompletedEvent.Listen(host, c => paid += c.HasPaid ? 1 : 0);
        Assert.InRange(Play(host, 3600), 0, 60);
        // 210 a minute from three shelves.
        Assert.InRange(CashManager.GetValue(Currency.MONEY) - before, 9_000, 16_000);
        Assert.InRange(paid, 150, 300);
        Assert.InRange(TheGame.Market!.Happiness, 0.5f, 1);
        host.End();
    }

    [Fact]
    public void ChanceIsRepeatable()
    {
        var wallets = new List<int>();
        for (int i = 0; i < 2; i++)
        {
            var host = Open(3);
            Play(host, 300);
            wallets.Add(CashManager.GetValue(Currency.MONEY));
            host.End();
        }
        Assert.Equal(wallets[0], wallets[1]);
    }

    [Fact]
    public void WhateverIsTakenAwayPeopleFindTheirWayHome()
    {
        var host = Open(3);
        Play(host, 60);
        // A shelf behind other shelves, one sold while people walk to it, and the only till full to the brim.
        foreach (var (x, y) in new[] { (0, 5), (1, 6), (2, 5), (1, 4) })
            if (TheFloor.Map.IsFree(x, y, true))
                Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, x, y);
        TheFloor.TryDeleteElement(TheFloor.GetElements<Shelf>()[1]);
        TheFloor.Checkouts[0].Amount = TheFloor.Checkouts[0].Capacity;
        Play(host, 240, works: false);
        TheFloor.Checkouts[0].CashUp();
        // Others may come meanwhile: each closed dialog lets people in again.
        var inside = ThePeople.Customers.ToList();
        Assert.NotEmpty(inside);
        ThePeople.OnActorDeletedEvent.Listen(host, a => inside.RemoveAll(c => c == a));
        Play(host, 300);
        Assert.Empty(inside);
        host.End();
    }
}
