using Varoland;

namespace Journeys;

/// <summary>The player goes shopping with a customer.</summary>
public sealed class HelpingJourney
{
    [Fact]
    public void AListIsPinnedAndFilledByTapsOnShelves()
    {
        var host = Game.Open(new() { Seed = 3, Width = 1280, Height = 720 });
        host.Frame();
        GameManager.GetInstance().StartGame(skipIntro: true);
        Arrive(1);
        foreach (var currency in Enum.GetValues<Currency>()) CashManager.DoTransaction(currency, 1_000_000, false);
        var floor = ElementManager.GetInstance();
        var shelf = floor.CreatShelf(EntityLoader.GetInstance().TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 4))!;
        shelf.FillUp(null, false);
        for (int level = 2; level <= 3; level++)
        {
            Assert.True(GameManager.GetInstance().Market!.DoUpgrade());
            Arrive(level);
        }
        shelf = floor.GetElements<Shelf>()[0];
        shelf.FillUp(null, false);
        ActorManager.GetInstance().Controller.IsSpawnEnabled = true;
        Customer? customer = null;
        host.Hand.Until(() => (customer = ActorManager.GetInstance().Customers.Find(c => c.IsWorkingOnShoppingList && c.Position.Y > 1
            && c.ShoppingList!.IsDemanded(shelf.Type, shelf.Product.Index))) != null, 120, "somebody who wants what is there");

        host.Hand.Click(customer!);
        host.Hand.Wait(1);
        Keep("helping-1-menu");
        host.Hand.Click("Pin");
        host.Hand.Wait(1.5);
        var pinned = UI.GetInstance()!.Find<UIMarketMain>()!.StickyShoppingList;
        Assert.Same(customer, pinned.GetCustomer());
        Assert.Equal(IndicatorTag.ADD_TO_CART, shelf.IndicatorTag);
        Keep("helping-2-pinned");

        int wanted = customer!.ShoppingList!.GetDemandRemaining(shelf.Type, shelf.Product.Index), had = customer.Amount;
        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.Equal(had + wanted, customer.Amount);
        host.Hand.Wait(0.3);
        Keep("helping-3-given");
        // What no shelf has, somebody else brings.
        foreach (var item in customer.ShoppingList.Items) customer.UpdateShoppingList(item, item.DemandRemaining);
        int score = CashManager.GetValue(Currency.SCORE);
        host.Hand.Until(() => pinned.GetCustomer() == null, 3, "the end of the list");
        host.Hand.Wait(1);
        Assert.False(pinned.IsActive);
        Assert.Equal(score + 3, CashManager.GetValue(Currency.SCORE));
        Keep("helping-4-thanks");
        Assert.Equal("", string.Join("\n", host.Log.Lines.Where(static l => l.Level == LogLevel.Error).Select(static l => $"{l.Text} {l.Failure}")));
        host.Dispose();

        void Arrive(int level)
        {
            host.Hand.Until(() => GameManager.GetInstance().Market is { IsLoaded: true } m && m.Level == level, 15, $"level {level}");
            host.Hand.Until(() => !SceneLoader.GetInstance().IsActive, 15, "the open curtain");
            host.Hand.Wait(1.5);
            DialogManager.GetInstance().Cancel();
            host.Hand.Wait(0.5);
        }

        void Keep(string name)
        {
            if (System.Environment.GetEnvironmentVariable("JOURNEY_PICTURES") is { } to) File.WriteAllBytes(Path.Combine(to, name + ".png"), host.ToPng());
        }
    }
}
