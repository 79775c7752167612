using Varoland;

namespace Journeys;

/// <summary>The main menu, and a market that grows by what is pressed there.</summary>
public sealed class MenuJourney
{
    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void TheNextLevelIsReachedByHand(int width, int height, Language language)
    {
        var host = Playing.Begin(6, width, height);
        TheLanguage.SetLanguage(language);
        var market = TheGame.Market!;
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        CashManager.DoTransaction(Currency.MONEY, 60_000, false);
        CashManager.DoTransaction(Currency.VARO_POINTS, 100 - CashManager.GetValue(Currency.VARO_POINTS), false);
        host.ReadOn("menu-0-trophy");
        host.Hand.Click("Button0");
        host.Hand.Wait(0.6);
        Assert.True(TheUI!.Find<UIMainMenuTabQuests>("Tab1")?.IsActive, "The menu opens with an empty page.");
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.6);
        Keep("menu-1-market");
        var menu = TheUI!.Find<UIMainMenu>()!;
        Assert.Equal(UIMarketUpgradeButton.STATE_UPGRADE_NOT_READY, menu.Below<UIMarketUpgradeButton>()!.LatestState);
        host.Hand.Click("Toggle0");
        host.Hand.Wait(0.6);
        Keep("menu-1-quests");
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.6);
        Keep("menu-1-trophies");
        host.Hand.Click("Toggle3");
        host.Hand.Wait(0.6);
        Keep("menu-2-help");
        host.Hand.Click("Toggle5");
        host.Hand.Wait(0.6);
        host.Hand.Click(menu.AllBelow<UISwitch>()[0]);
        Assert.False(TheSounds.MusicEnabled);
        Keep("menu-3-more");

        // Two pieces of wood for fifty points.
        host.Hand.Click("Toggle1");
        host.Hand.Wait(0.3);
        var quest = TheAchievables.CurrentQuest!;
        quest.Value = quest.Trigger;
        host.Hand.Click(menu.Below<UIRequiredResourcePanel>()![Currency.WOOD].Object);
        host.Hand.Wait(1);
        var exchange = TheUI!.Find<UIDialogChangeGoods>()!;
        host.Hand.Wait(1);
        Keep("menu-4-exchange");
        Assert.Equal((Currency.VARO_POINTS, Currency.WOOD), (exchange.Paid, exchange.Received));
        foreach (var good in new[] { Currency.ICE, Currency.WOOD })
        {
            host.Hand.Click(exchange.Object.Find("Receive")!.Find("Content")!.Child(Array.IndexOf(UIDialogChangeGoods.Currencies, good))!);
            host.Hand.Wait(0.6);
            Assert.Equal(good, exchange.Received);
        }
        for (int i = 1; i <= 2; i++)
        {
            host.Hand.Click("Change");
            host.Hand.Wait(2.5);
            Assert.Equal((i, 100 - 25 * i), (CashManager.GetValue(Currency.WOOD), CashManager.GetValue(Currency.VARO_POINTS)));
        }
        host.Hand.Click(exchange.Object.Find("Cancel")!);
        host.Hand.Wait(0.6);
        // Also if a reward waits on another page.
        Assert.Equal((true, UIMainMenu.TAB_MARKET), (menu.IsActive, menu.GetCurrentTab()));
        quest.Value = 0;
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);

        foreach (var entity in market.Entity.UpgradeInfo.ToArray().Select(TheLists.TryGetElement).OfType<ElementEntity>())
            for (var record = entity; record.MarketLevel <= 1 && !record.IsFullyUpgraded; )
                Assert.True(market.Upgrade(record, true));
        host.ReadOn();
        host.Hand.Click("Button0");
        host.Hand.Wait(0.6);
        Keep("menu-5-ready");
        // Whoever grows during an event is asked first, as that ends it.
        SpecialEventManager.GetInstance().StartEvent(SpecialEventTag.CLEANING_DAY);
        SpecialEventManager.GetInstance().CurrentEvent!.OnStart();
        TheDialogs.Cancel();
        host.Hand.Click("Upgrade");
        host.Hand.Wait(0.6);
        Keep("menu-5-event");
        Assert.False(SceneLoader.GetInstance().IsActive);
        host.Hand.Click("YesButton");
        host.Hand.Until(
            () => TheUI?.Find<UIDialogPemby>() is { IsActive: true } && !SceneLoader.GetInstance().IsActive,
            15,
            "the congratulation"
        );
        host.Hand.Wait(0.8);
        Keep("menu-6-grown");
        host.Arrive(2);
        Keep("menu-6-village");
        host.End();

        void Keep(string name) => host.Keep($"{name}-{width}");
    }

    [Fact]
    public void AnExchangeBeginsWithWhatThePlayerCanPay()
    {
        var host = Playing.Begin(5);
        CashManager.DoTransaction(Currency.ICE, 7, false);
        var exchange = TheDialogs.CreateChangeGoodsDialog(wanted: new(Currency.METAL, 1))!;
        host.Hand.Wait(1);
        Assert.Equal((Currency.ICE, Currency.METAL), (exchange.Paid, exchange.Received));
        host.End();
    }

    /// <summary>Told what is missing and what buys it, they come back to where they were with one press each way.</summary>
    [Fact]
    public void WhoLacksSomethingIsLedToTheExchangeAndBack()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        CashManager
            .GetInstance()
            .Take(
                Enum.GetValues<Currency>()
                    .Select(static c => new Quantity(
                        c,
                        c is Currency.MONEY ? 5000
                            : c is Currency.VARO_POINTS ? 30
                            : c is Currency.COINS ? 1
                            : 0
                    ))
            );
        var play = TheGame.Market!.UI_ADAPTER;
        play.SetSupplierMenuVisibility(true);
        host.Hand.Wait(1);
        host.Hand.Click("Upgrade");
        host.Hand.Wait(1);
        Assert.True(host.Hand.Sees("Still missing: 1") && host.Hand.Sees("25"));
        var exchange = Exchange(Currency.VARO_POINTS, Currency.GLAS);
        host.Hand.Click(exchange.Object.Find("Cancel")!);
        host.Hand.Wait(1);
        host.Hand.Click("Upgrade");
        host.Hand.Wait(0.5);
        Assert.Equal(2, TheFloor.Supplier!.Level);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);

        // A colleague costs points, and is chosen in a dialog.
        Selector.GetInstance().ChangeSelection(TheFloor.StaffRoom, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Hand.Click("Hire");
        host.Hand.Wait(1);
        Exchange(Currency.COINS, Currency.VARO_POINTS);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(1);
        Assert.True(TheUI!.Find<UIDialogStaff>() is { IsActive: true });
        host.Hand.Click("Hire");
        host.Hand.Wait(1);
        Assert.Equal(2, TheFloor.StaffRoom!.Level);
        host.End();

        UIDialogChangeGoods Exchange(Currency paid, Currency received)
        {
            host.Hand.Click(TheUI!.Find<UIDialogMissing>()!.Object.Find("Exchange")!);
            host.Hand.Wait(1);
            var exchange = TheUI!.Find<UIDialogChangeGoods>()!;
            Assert.Equal((paid, received), (exchange.Paid, exchange.Received));
            host.Hand.Click("Change");
            host.Hand.Wait(3);
            return exchange;
        }
    }

    /// <summary>Colleagues refill shelves while the player still reads what something costs.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APriceFollowsThePurse(bool isHiring)
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        var station = isHiring ? (Element)TheFloor.StaffRoom! : TheFloor.CartStation!;
        var costs = station.Entity.UpgradeCosts;
        CashManager.GetInstance().Take(costs);
        Selector.GetInstance().ChangeSelection(station, Grip.TOUCH, false);
        host.Hand.Wait(1);
        if (!isHiring)
            host.Hand.Click("Upgrade");
        host.Hand.Wait(1);
        UIDialog question = isHiring ? TheUI!.Find<UIDialogStaff>()! : TheUI!.Find<UIDialogDual>()!;
        var yes = question.Object.Find(isHiring ? "Hire" : "YesButton")!.Get<PressLook>()!;
        Assert.False(yes.Rests);
        CashManager.DoTransaction(costs[0].Currency, CashManager.GetValue(costs[0].Currency) - costs[0].Amount + 1, true);
        host.Hand.Wait(0.3);
        Assert.True(yes.Rests);
        host.Keep($"purse-{isHiring}-short");
        CashManager.DoTransaction(costs[0].Currency, 1, false);
        host.Hand.Wait(0.3);
        Assert.False(yes.Rests);
        host.Keep($"purse-{isHiring}-enough");
        host.End();
    }

    /// <summary>During an event nothing is celebrated, and the coin waits, too.</summary>
    [Fact]
    public void TheQuestOfTheDayIsReceivedWithItsCoin()
    {
        var host = Playing.Begin(6);
        host.GrowTo(2);
        host.SkipLessons();
        host.CloseDialogs();
        var quests = TheAchievables;
        var daily = quests.DailyQuest!;
        int coins = UISlotMachine.Coins;
        var events = SpecialEventManager.GetInstance();
        Assert.True(events.StartEvent(SpecialEventTag.CARNEVAL));
        host.Hand.Wait(1);
        host.Hand.Click("Start");
        host.Hand.Wait(1);
        Assert.True(events.IsRunning);
        quests.Increment(daily.Tag, daily.Trigger, subTag: daily.SubTag);
        host.Hand.Wait(8);
        host.Hand.Click("Button0");
        host.Hand.Wait(1);
        host.Listen();
        host.Keep("menu-6-quest-not-received");
        Assert.Equal((coins, false), (UISlotMachine.Coins, host.Hand.Sees("Received")));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(1);
        events.CancelEvent();
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 60, "the reward");
        host.CloseDialogs();
        host.Hand.Click("Button0");
        host.Hand.Wait(1);
        host.Keep("menu-6-quest-received");
        Assert.Equal((coins + 1, true), (UISlotMachine.Coins, host.Hand.Sees("Received")));
        host.End();
    }

    [Fact]
    public void TheWayToAFinishedQuestIsMarkedUntilItsRewardIsTaken()
    {
        var host = Playing.Begin(6);
        host.ReadOn();
        var quests = TheAchievables;
        var badge = TheUI!.Find<UIMarketMain>()!.Object.Find("Button0")!.Find("Badge", inactive: true)!;
        quests.NextQuest();
        var quest = quests.CurrentQuest!;
        Assert.False(badge.Active);
        quests.Increment(quest.Tag, quest.Trigger, subTag: quest.SubTag);
        Assert.True(badge.Active);
        host.Hand.Wait(1);
        host.Keep("menu-5-quest-done");
        host.Hand.Click("Button0");
        host.ReadOn();
        var tab = TheUI!.Find<UIMainMenu>()!.Toggles[UIMainMenu.TAB_QUESTS];
        Assert.True(tab.IsNew);
        host.Hand.Click("Collect");
        Assert.Equal(quests.IsQuestDone, tab.IsNew);
        host.CloseDialogs();
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.Equal(quests.IsQuestDone, badge.Active);
        Assert.NotSame(quest, quests.CurrentQuest);
        host.End();
    }
}
