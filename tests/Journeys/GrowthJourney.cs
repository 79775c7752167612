using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>A furnished market grows through all levels.</summary>
public sealed class GrowthJourney
{
    [Fact]
    public void AMarketKeepsWhatItHasAndGetsWhatEachLevelBrings()
    {
        var host = Playing.Begin(1, 480, 270);
        var market = TheGame.Market!;
        Assert.False(market.DoUpgrade());
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 1_000_000, false);
        Assert.False(market.DoUpgrade());

        var elements = TheFloor;
        var shelf = elements.CreatShelf(TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!, new(1, 6))!;
        (shelf.Amount, shelf.Health) = (5, 0.8f);
        elements.Checkouts[0].Amount = 77;
        market.HappinessHistory.Add(0.8f);
        market.Name = "Ida's";

        for (int level = 2; level <= 5; level++)
        {
            market = TheGame.Market!;
            int wallet = CashManager.GetValue(Currency.MONEY),
                price = market.UpgradePrice.Find(q => q.Currency == Currency.MONEY)!.Amount;
            // Nobody takes anything meanwhile.
            Playing.KeepOut();
            Assert.True(market.DoUpgrade());
            host.Hand.Until(() => TheGame.Market is { IsLoaded: true } m && m.Level == level, 15, "the larger market");
            Playing.KeepOut();
            host.Arrive(level);
            market = TheGame.Market!;
            Assert.Equal(wallet - price, CashManager.GetValue(Currency.MONEY));
            Assert.Equal((0.8f, "Ida's"), (market.Happiness, market.Name));
            var kept = Assert.Single(elements.GetElements<Shelf>());
            Assert.Equal((level, ProductGroup.FRUITS_AND_VEGETABLES), (kept.MarketLevel, kept.Type));
            Assert.Equal(5, kept.Amount);
            Assert.InRange(kept.Health, 0.7f, 0.8f);
            Assert.Equal(
                level switch
                {
                    1 or 2 => 1,
                    3 => 2,
                    _ => 3,
                },
                elements.Checkouts.Count
            );
            Assert.Equal(77, elements.Checkouts.Max(c => c.Amount));
            Assert.Equal(level >= 4, elements.BakingStation != null);
            if (level == 3)
                foreach (Element structure in new Element[] { elements.StaffRoom!, elements.Supplier!, elements.CartStation! })
                {
                    host.Hand.Click(structure.Object.Find("Touch")!);
                    Assert.Same(structure, Selector.GetInstance().LatestSelectedElement);
                    host.Hand.Wait(0.5);
                    host.Hand.Press(Key.Escape);
                    host.Hand.Wait(0.5);
                }
            // The middle of the floor moves, and the player's things with it.
            if (level == 2)
                Assert.Equal(new Vector3(2, 7, 0), kept.Position);
        }
        Assert.False(market.DoUpgrade());
        host.End();
    }

    /// <summary>A friend's questions may come late from a slow server.</summary>
    [Fact]
    public void NoGameBeginsWhileTheLargerMarketIsCelebrated()
    {
        var host = Playing.Begin(5);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 10_000, false);
        host.CloseDialogs();
        Assert.True(TheGame.Market!.DoUpgrade());
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true, Level: 2 }, 15, "the larger market");
        bool hasBegun = false;
        TheGame.Market!.UI_ADAPTER.PlayWhenFree(_ => hasBegun = true);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 15, "the card");
        host.Hand.Wait(1);
        Assert.False(hasBegun);
        host.CloseDialogs();
        host.Hand.Until(() => hasBegun, 10, "the game");
        host.End();
    }

    [Fact]
    public void WhoGrowsBesideTheOpenCatalogueGoesOnPayingAsBefore()
    {
        var host = Playing.Begin(5);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        var market = TheGame.Market!;
        foreach (string id in market.Entity.UpgradeInfo.ToArray())
            market.Entity.UpdateUpgradeInfo(TheLists.TryGetElement(id)!, false, maxLevel: true);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 10_000, false);
        host.CloseDialogs();
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        host.Hand.Click(market.Environment!.Sign!.Object);
        host.Hand.Wait(0.8);
        host.Keep("growth-beside-catalogue");
        host.Hand.Click("Upgrade market");
        host.Arrive(2);

        var till = TheFloor.Checkouts[0];
        till.Amount = 500;
        host.Hand.Wait(0.5);
        int money = CashManager.GetValue(Currency.MONEY);
        host.Hand.Click(till.Below<SpriteIndicator>()!);
        Assert.Equal((money + 500, 0), (CashManager.GetValue(Currency.MONEY), till.Amount));

        var shelf = Assert.Single(TheFloor.GetElements<Shelf>());
        shelf.Amount = 0;
        host.Hand.Wait(0.5);
        money = CashManager.GetValue(Currency.MONEY);
        host.Hand.Click(shelf.Below<SpriteIndicator>()!);
        Assert.True(shelf.IsFull);
        Assert.InRange(CashManager.GetValue(Currency.MONEY), 1, money - 1);
        host.End();
    }

    [Fact]
    public void WhatIsLiftedIsLeftAloneByTheSignAndGoesBackWhenAMenuOpens()
    {
        var host = Playing.Begin(5);
        var shelf = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        host.CloseDialogs();
        Selector.GetInstance().ChangeSelection(shelf, Grip.TAKE, false);
        host.Hand.Wait(1);
        Assert.True(TheFloor.TryMoveElement(shelf, new(2, 4)));
        host.Hand.Wait(0.5);
        host.Keep("growth-lifted");
        host.Hand.Click(TheGame.Market!.Environment!.Sign!.Object);
        host.Hand.Wait(0.8);
        Assert.Equal((true, new Vector2(2, 4)), (shelf.IsInConstructionMode(), shelf.Entity.Position));
        TheGame.Market.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
        host.Hand.Wait(0.8);
        host.Keep("growth-put-back");
        Assert.Equal((false, new Vector2(1, 5)), (shelf.IsInConstructionMode(), shelf.Entity.Position));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.8);
        Assert.True(TheGame.Market.UI_ADAPTER.IsWatching);
        host.End();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatHasGrownIsLookedAtBeforeItsCardComes(bool isInAHurry)
    {
        var host = Playing.Begin(5);
        ThePeople.Controller.IsSpawnEnabled = true;
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 100_000, false);
        host.CloseDialogs();
        Assert.True(TheGame.Market!.DoUpgrade());
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true, Level: 2 }, 15, "the larger market");
        host.Hand.Until(static () => !SceneLoader.GetInstance().IsActive, 15, "the open curtain");
        var moods = ThePeople.Customers.ToDictionary(static c => c, static c => c.Happiness);
        Assert.NotEmpty(moods);
        string picture = isInAHurry ? "growth-short" : "growth";
        int others = 0;
        TheDialogs.WhenFree(() => others++, Patience.NONE);

        double start = host.Clock.Now;
        for (int i = 0; !TheDialogs.IsDialogShown() && i < 20; i++)
        {
            host.Keep($"{picture}-{i:00}");
            if (isInAHurry && i == 2)
                host.Hand.Click(new Vector2(640, 360));
            host.Hand.Wait(0.5);
        }
        Assert.InRange(host.Clock.Now - start, isInAHurry ? 1 : 3, isInAHurry ? 2 : 6);
        host.Hand.Wait(5);
        host.Keep(picture + "-card");
        Assert.IsType<UIDialogPemby>(TheDialogs[DialogManager.DIALOG_TYPE_NORMAL]);
        Assert.All(moods, static m => Assert.Equal(m.Value, m.Key.Happiness));
        Assert.Equal(0, others);
        host.Hand.Click("YesButton");
        host.Hand.Until(() => others == 1, 5, "what has waited");
        host.Hand.Wait(5);
        var wishes = ThePeople.Customers.SelectMany(static c => c.ShoppingList?.Items ?? []).ToList();
        Assert.NotEmpty(wishes);
        Assert.All(wishes, static w => Assert.Equal(1, ProductGroupExtensions.GetMarketLevel(w.Product.Type, w.Product.Index)));
        host.End();
    }
}
