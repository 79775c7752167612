using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>The corner shop over longer times, run by somebody who reads, refills, cashes up and cleans.</summary>
public sealed class HourJourney
{
    static ElementManager Floor => ElementManager.GetInstance();
    static ActorManager People => ActorManager.GetInstance();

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
        People.Controller.IsSpawnEnabled = true;
        return host;
    }

    static Shelf Build(ProductGroup group, int product, int x, int y)
    {
        var shelf = Floor.CreatShelf(EntityLoader.GetInstance().TryGetShelf(group, 1, 1)!, new(x, y))!;
        if (group != ProductGroup.BACKERY)
            shelf.ChangeProduct(product, false, false);
        shelf.FillUp(null, false);
        return shelf;
    }

    static void Work()
    {
        DialogManager.GetInstance().Cancel();
        foreach (var shelf in Floor.GetElements<Shelf>())
            if (shelf.IsFillUpPossible(true))
                shelf.FillUp(null, true);
        foreach (var till in Floor.Checkouts)
            if (till.IsCashUpPossible())
                till.CashUp();
        foreach (var rubbish in Floor.GetElements<Rubbish>())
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
            foreach (var customer in People.Customers)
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
        People.OnCustomerPurchaseCompletedEvent += c => paid += c.HasPaid ? 1 : 0;
        Assert.InRange(Play(host, 3600), 0, 60);
        // 210 a minute from three shelves.
        Assert.InRange(CashManager.GetValue(Currency.MONEY) - before, 9_000, 16_000);
        Assert.InRange(paid, 150, 300);
        Assert.InRange(GameManager.GetInstance().Market!.Happiness, 0.5f, 1);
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
            if (Floor.Map.IsFree(x, y, true))
                Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, x, y);
        Floor.TryDeleteElement(Floor.GetElements<Shelf>()[1]);
        Floor.Checkouts[0].Amount = Floor.Checkouts[0].Capacity;
        Play(host, 240, works: false);
        Floor.Checkouts[0].CashUp();
        People.Controller.IsSpawnEnabled = false;
        Play(host, 300);
        Assert.Empty(People.Customers);
        host.End();
    }
}
