using Varoland;

namespace Journeys;

/// <summary>A week in the first market, a quarter of an hour every evening.</summary>
public sealed class WeekJourney : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The first thing that can be sold here, that no shelf has, and that there is money for.</summary>
    static void BuildSomethingNew(Market market)
    {
        foreach (var product in TheLists.Products.Where(static p => p.Level == 1).Select(static p => p.Product))
        {
            if (
                product.Index > product.Type.GetProductCount(market.Level, -1)
                || TheFloor.GetElements<Shelf>().Exists(s => s.Type == product.Type && s.Product.Index == product.Index)
            )
                continue;
            if (
                TheLists.TryGetShelf(product.Type, 1, market.Entity.GetUpgradeLevel(product.Type)) is not { } record
                || !CashManager.Validate(Currency.MONEY, record.Price * 1.5f, true)
            )
                continue;
            // The game itself finds a place that shuts nobody's way.
            if (!TheFloor.TryConstructElement(record))
                continue;
            var shelf = TheFloor.GetElements<Shelf>().Find(static s => s.IsPendingConstruction)!;
            Assert.Null(Deals.Place(shelf));
            UIMarketAdapter.ClearSelection();
            if (!shelf.ChangeProduct(product.Index, true, true) || shelf.IsEmpty)
                shelf.FillUp(null, true);
            return;
        }
    }

    [Fact]
    public void EveryEveningThereIsSomethingNewToBuyAndNothingIsLost()
    {
        var now = new DateTime(2026, 6, 1, 19, 0, 0);
        int shelves = 0;
        for (int day = 1; day <= 7; day++, now = now.AddDays(1))
        {
            var host = Game.Open(
                new()
                {
                    DataFolder = folder,
                    Seed = day,
                    Width = 640,
                    Height = 360,
                }
            );
            host.Clock.LocalTime = () => now;
            host.Frame();
            TheGame.StartGame(skipIntro: true);
            host.Arrive(1);
            Assert.Equal(shelves, TheFloor.GetElementCount<Shelf>());
            if (day == 1)
                host.SkipLessons();
            var market = TheGame.Market!;
            for (int second = 0; second < 900; second += 10)
            {
                host.Run(10);
                TheDialogs.Cancel();
                foreach (var shelf in TheFloor.GetElements<Shelf>())
                    if (shelf.IsFillUpPossible(true))
                        shelf.FillUp(null, true);
                foreach (var till in TheFloor.Checkouts)
                    till.CashUp();
                foreach (var rubbish in TheFloor.GetElements<Rubbish>())
                    rubbish.CleanUp(false);
                if (second % 120 == 0)
                    BuildSomethingNew(market);
            }
            shelves = TheFloor.GetElementCount<Shelf>();
            host.Keep($"week-{day}");
            host.Quit();
            host.Hand.Wait(0.5);
            host.End();
        }
        Assert.InRange(shelves, 5, 30);
    }
}
