using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Pemby explains what is new, once and one thing at a time.</summary>
public sealed class GuideJourney
{
    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void ALargerMarketIsShownThingByThing(int width, int height, Language language)
    {
        var host = Playing.Begin(5, width, height);
        TheLanguage.SetLanguage(language);
        Playing.ExplainAgain();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        foreach (var currency in Enum.GetValues<Currency>())
            CashManager.DoTransaction(currency, 100_000, false);
        host.ReadOn();
        Assert.True(TheGame.Market!.DoUpgrade());
        host.Hand.Until(
            () => TheDialogs.GetDialog<UIDialogPemby>(DialogManager.DIALOG_TYPE_NORMAL) is { IsActive: true },
            20,
            "the congratulation"
        );
        host.Hand.Wait(1);
        host.Hand.Click("YesButton");
        string picture = "guide-" + language;
        Assert.Empty(host.Listen(picture));
        host.Keep(picture + "-new");

        // Each new thing is explained when it is tapped, while nobody in the market has to wait, and then it does its work.
        var rests = new List<bool>();
        TheGame.OnPassiveModeChangedEvent.Listen(host, rests.Add);
        var terminal = TheFloor.OrderingTerminal!;
        host.Hand.Click(terminal.Below<SpriteIndicator>()!);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 3, "Pemby");
        Assert.Equal([true], rests);
        Assert.Equal(HelpTag.ORDERING_TERMINAL_1, host.Listen(picture)[0]);
        Assert.True(Selector.GetInstance().IsSelected(terminal));
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(1);
        host.Hand.Click(terminal);
        host.Hand.Wait(1);
        Assert.True(Selector.GetInstance().IsSelected(terminal));
        host.Hand.Press(Key.Escape);

        // Nothing is left to learn here, so the present of the day comes next, after a while of peace.
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 25, "the days");
        Assert.Equal([HelpTag.DAILY_REWARD_1], host.Listen(picture));
        host.Hand.Press(Key.Escape);
        // It brings the quest of the day.
        host.Hand.Until(() => TheGame.PassiveMode, 10, "the quest of the day");
        host.Hand.Press(Key.Escape);
        // Something may have happened on the floor meanwhile.
        host.Listen();

        var market = TheGame.Market!.UI_ADAPTER;
        market.SetSupplierMenuVisibility(true);
        Assert.Equal([HelpTag.SUPPLIER_2, HelpTag.SUPPLIER_3], host.Listen(picture));
        host.Hand.Press(Key.Escape);
        for (int tab = UIMainMenu.TAB_QUESTS; tab <= UIMainMenu.TAB_MORE; tab++)
        {
            market.SetMainMenuVisibility(true, tab, 0);
            host.Listen(picture);
            host.Hand.Press(Key.Escape);
            host.Hand.Wait(0.5);
        }
        host.Listen();
        TheDialogs.CreateChangeGoodsDialog();
        Assert.Equal([HelpTag.MAIN_MENU_MARKET_4], host.Listen(picture));
        host.End();
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    [InlineData(640, 1040)]
    public void ABubblePointsAtItsButtonInEveryWindow(int width, int height)
    {
        var host = Playing.Begin(5, width, height);
        Playing.ExplainAgain();
        // Nobody has signed in.
        TheUI!.Find<UIMarketMain>()!.Object.Find("Button6")!.Active = true;
        foreach (var (help, button) in new[] { (HelpTag.MARKET_5, "VaroPoints"), (HelpTag.SOCIAL_2, "Button6") })
        {
            Assert.True(TheHelp.Validate(TheGame.Market!, help, null, 0));
            host.Hand.Wait(1);
            host.Keep($"guide-{width}-{help}");
            var pointer = TheUI!.Find<UIDialogHelp>()!.Object.Find("Pointer")!;
            var tip = pointer.ToWorld(new(pointer.Rect!.Width, 0, 0));
            var target = TheUI!.Find<UIMarketMain>()!.Object.Find(button)!;
            var middle = MiddleOf(target);
            Assert.InRange(tip.X, middle.X - 0.06f * height, middle.X + 0.06f * height);
            Assert.InRange(Math.Abs(tip.Y - middle.Y), 0, target.Rect!.World.Height);
            AssertSeen(target);
            host.Listen();
        }
        host.End();
    }

    /// <summary>For presses that meet the cover over a screen that is explained.</summary>
    static Vector2 MiddleOf(SceneObject thing)
    {
        var middle = Vector3.Transform(new(thing.Rect!.Local.Center, 0), thing.LocalToWorld);
        return new(middle.X, middle.Y);
    }

    /// <summary>Also at the edge of the ground, where the view can't go on.</summary>
    [Fact]
    public void ABubbleHangsAboveTheThingThatWasTapped()
    {
        var host = Playing.Begin(5);
        host.GrowTo(3);
        host.SkipLessons();
        Playing.ExplainAgain();
        var floor = TheFloor;
        foreach (Element thing in new Element[] { floor.Billboard!, floor.Parking!, floor.QuizSign! })
        {
            Assert.True(TheGame.Market!.Observer.Greetings.Explain(thing));
            host.Hand.Wait(2);
            host.Keep($"guide-{thing.ID}");
            var tip = TheUI!.Find<UIDialogHelp>()!.Object.Find("Pointer")!.Position;
            var top = host.Hand.PixelOf(thing.SignPosition);
            Assert.True(Vector2.Distance(new(tip.X, tip.Y), top) < 45, $"{thing.ID}: the tip is at {tip}, the thing at {top}");
            host.CloseDialogs();
            host.Hand.Wait(0.5);
        }
        host.End();
    }

    [Fact]
    public void ABubbleLeavesTheSignFreeThatItSpeaksOf()
    {
        var host = Playing.Begin(5);
        Playing.ExplainAgain();
        var till = TheFloor.Checkouts[0];
        till.Amount = till.Capacity;
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 10, "Pemby");
        host.Hand.Wait(2);
        host.Keep("guide-till");
        var bubble = TheUI!.Find<UIDialogHelp>()!.Object.Find("Panel")!;
        var banknotes = host.Hand.PixelOf(till.Below<SpriteIndicator>()!.Top);
        Assert.False(bubble.Rect!.Local.Contains(host.Canvases.ToLocal(bubble, banknotes)));
        host.End();
    }

    /// <summary>What was tapped opens once it is explained, wherever the bubble is closed.</summary>
    [Theory]
    [InlineData(typeof(AdvertisementEntity))]
    [InlineData(typeof(ParkingEntity))]
    public void ATapBesideTheBubbleLeadsToTheMenu(Type record)
    {
        var host = Playing.Begin(5);
        host.GrowTo(3);
        host.SkipLessons();
        Playing.ExplainAgain();
        Element thing = record == typeof(ParkingEntity) ? TheFloor.Parking! : TheFloor.Advertisement!;
        TheFloor.Controller.PerformClick(thing);
        host.Hand.Wait(2);
        Assert.True(TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP));
        host.Hand.Click(new Vector2(300, 600));
        host.Hand.Wait(2);
        host.Keep($"guide-beside-{record.Name}");
        Assert.Same(thing, Selector.GetInstance().Selection);
        Assert.True(TheGame.Market!.UI_ADAPTER.ElementMenu is { IsActive: true });
        host.End();
    }

    [Theory]
    [InlineData("Button0")]
    [InlineData("Button3")]
    public void AButtonBesideTheBubbleDoesWhatItSays(string button)
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        host.SkipLessons();
        Playing.ExplainAgain();
        TheFloor.Controller.PerformClick(TheFloor.Advertisement!);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
        host.Hand.Wait(1.5);
        host.Hand.Click(MiddleOf(TheUI!.Find<UIMarketMain>()!.Object.Find(button)!));
        host.Hand.Wait(1);
        host.Keep($"guide-beside-{button}");
        var screens = TheGame.Market!.UI_ADAPTER;
        Assert.False(Selector.GetInstance().HasSelection || screens.ElementMenu is { IsActive: true });
        Assert.True(button == "Button3" ? screens.InventoryMenu!.IsActive : screens.MainMenu!.IsActive);
        host.End();
    }

    /// <summary>Else Pemby would stand over its prices.</summary>
    [Fact]
    public void WhatHappensOnTheFloorIsntExplainedOverTheCatalogue()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        host.SkipLessons();
        TheHelp.SetOn();
        TheFloor.CreateRubbish(1);
        host.Hand.Wait(0.2);
        host.Hand.Click("Button3");
        host.Hand.Wait(3);
        host.Keep("guide-catalogue");
        Assert.False(TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP));
        // What is tapped there takes its place.
        var sign = TheFloor.Advertisement!;
        TheUI!.CameraController!.CenterCamera(sign, pushZoom: false);
        host.Hand.Wait(1);
        host.Hand.Click(sign);
        host.Hand.Wait(1.5);
        host.Keep("guide-catalogue-thing");
        Assert.Equal(HelpTag.ADVERTISEMENT_1, TheDialogs.GetDialog<UIDialogHelp>(DialogManager.DIALOG_TYPE_HELP)?.Tag);
        Assert.False(TheGame.Market!.UI_ADAPTER.InventoryMenu!.IsActive);
        host.End();
    }

    [Fact]
    public void WhoeverTapsOnBeforeTheBubbleComesHearsOfThatThingAnotherTime()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        host.SkipLessons();
        Playing.ExplainAgain();
        host.Hand.Click(host.Hand.PixelOf(TheFloor.Advertisement!.GetCenter()));
        var shelf = TheFloor.GetElements<Shelf>().First();
        host.Hand.Click(host.Hand.PixelOf(shelf.GetCenter()));
        host.Hand.Wait(3);
        host.Keep("guide-hasty");
        Assert.Same(shelf, Selector.GetInstance().Selection);
        Assert.Equal((false, true), (TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), TheHelp.IsActive(HelpTag.ADVERTISEMENT_1)));
        host.End();
    }

    [Fact]
    public void TheCrossOfAMenuEndsTheReading()
    {
        var host = Playing.Begin(5);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        ThePeople.Controller.SpawnCustomer(1, false);
        host.Hand.Until(static () => ThePeople.Customers.Exists(static c => c.IsWorkingOnShoppingList), 60, "a customer");
        Playing.ExplainAgain();
        var screens = TheGame.Market!.UI_ADAPTER;
        StatisticsManager.GetInstance().AddHappinessValue(1, 0.8f, GameClock.GetInstance().Days);
        // Here words lead from page to page.
        screens.SetMainMenuVisibility(true, UIMainMenu.TAB_STATISTICS, 0);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
        host.Hand.Wait(1.5);
        // Beside everything there is nothing to mean but the bubble.
        host.Hand.Click(new Vector2(20, 300));
        Assert.True(screens.MainMenu!.IsActive);
        AssertCloses(screens.MainMenu);
        screens.SetCustomerMenuVisibility(true, ThePeople.Customers[0]);
        AssertCloses(screens.CustomerMenu!);
        host.End();

        void AssertCloses(UIComponent menu)
        {
            host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
            host.Hand.Wait(1.5);
            var cross = menu.Object.Find("Cancel") ?? menu.Object.Find("Close")!;
            host.Hand.Click(MiddleOf(cross));
            host.Hand.Wait(0.3);
            Assert.Equal((false, false), (menu.IsActive, TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP)));
        }
    }

    [Fact]
    public void AHastyTapBesideKeepsTheBubbleInFront()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        host.SkipLessons();
        Playing.ExplainAgain();
        var screens = TheGame.Market!.UI_ADAPTER;
        screens.SetSupplierMenuVisibility(true);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
        host.Hand.Click(new Vector2(20, 300));
        host.Hand.Wait(1.5);
        var tick = TheUI!.Find<UIDialogHelp>()!.Object.Find("Close")!;
        host.Hand.Click(MiddleOf(tick));
        host.Hand.Wait(0.3);
        Assert.True(TheUI!.Find<UISupplierMenu>()!.IsActive);
        host.End();
    }

    [Fact]
    public void AnotherTabEndsTheReadingToo()
    {
        var host = Playing.Begin(5);
        Playing.ExplainAgain();
        StatisticsManager.GetInstance().AddHappinessValue(1, 0.8f, GameClock.GetInstance().Days);
        TheGame.Market!.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_STATISTICS, 0);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
        host.Hand.Wait(1.5);
        var menu = TheGame.Market!.UI_ADAPTER.MainMenu!;
        var tab = menu.Toggles[UIMainMenu.TAB_MORE];
        host.Hand.Click(MiddleOf(tab.Object));
        host.Hand.Wait(1.5);
        Assert.Equal((UIMainMenu.TAB_MORE, false), (menu.GetCurrentTab(), TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP)));
        host.End();
    }

    static readonly (HelpTag Help, string Screen)[] Explained =
    [
        (HelpTag.MAIN_MENU_QUEST_1, "MainMenuQuests"),
        (HelpTag.MAIN_MENU_MARKET_4, "ChangeGoodsDialog"),
        (HelpTag.MAIN_MENU_MARKET_6, "MainMenuMarket"),
        (HelpTag.SUPPLIER_2, "SupplierMenu"),
        (HelpTag.SUPPLIER_3, "SupplierMenu"),
        (HelpTag.PREMIUM_GOODS_4, "MarketMenu"),
        (HelpTag.DAILY_REWARD_1, "DailyRewardDialog"),
        (HelpTag.SOCIAL_4, "SocialInboxEmpty"),
        (HelpTag.SOCIAL_5, "AddFriendsDialog"),
        (HelpTag.SOCIAL_9, "TradeDialog"),
        (HelpTag.SOCIAL_11, "TradeDialog"),
        (HelpTag.SOCIAL_3, "SocialNoAccount"),
        (HelpTag.CUSTOMER_2, "CustomerMenu"),
        (HelpTag.CUSTOMER_3, "CustomerMenu"),
        (HelpTag.CUSTOMER_5, "CustomerMenu"),
        (HelpTag.ADVERTISEMENT_2, "ElementMenu"),
        (HelpTag.BAKING_STATION_2, "ElementMenu"),
        (HelpTag.BAKING_STATION_3, "ElementMenu"),
        (HelpTag.BAKING_STATION_4, "ElementMenu"),
        (HelpTag.ELEMENTS_9, "MultiChoiceDialog"),
        (HelpTag.PREMIUM_GOODS_5, "ProductPager"),
        (HelpTag.SHOPPING_ASSITS_1, "CustomerMenu"),
        (HelpTag.SPECIAL_OFFER_1, "InventoryShelves"),
        (HelpTag.SPECIAL_OFFER_2, "ElementMenu"),
        (HelpTag.SPECIAL_OFFER_3, "ElementMenu"),
    ];

    /// <summary>What is said of a whole page.</summary>
    static readonly (HelpTag Help, string Screen)[] Told =
    [
        (HelpTag.MAIN_MENU_TROPHIES_1, "MainMenuTrophies"),
        (HelpTag.MAIN_MENU_STATISTICS_1, "MainMenuStatistics"),
        (HelpTag.PREMIUM_GOODS_1, "MarketMenu"),
        (HelpTag.PREMIUM_GOODS_7, "ProductPager"),
        (HelpTag.SOCIAL_6, "SocialFriends"),
        (HelpTag.SOCIAL_13, "SocialTrade"),
        (HelpTag.LEADERBOARD_3, "SocialRanks"),
    ];

    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1280, 720, Language.FI)]
    [InlineData(1024, 768, Language.DE)]
    [InlineData(640, 1040, Language.EL)]
    public void NobodyStandsBeforeWhatIsExplained(int width, int height, Language language)
    {
        var host = Playing.Begin(4, width, height, language);
        host.GrowTo(3);
        Screens.Prepare(host);
        var quest = TheAchievables.CurrentQuest!;
        quest.Value = quest.Trigger;
        var helps = ContentReader
            .Read<HelpEntity>("Scriptables/Help")
            .Where(static h => h.About != "" && !h.About.StartsWith(nameof(UIMarketMain), StringComparison.Ordinal))
            .ToList();
        Assert.Equal(helps.Select(static h => h.Item).Order(), Explained.Select(static e => e.Help).Order());
        foreach (var (tag, screen) in Explained.Concat(Told))
        {
            // Some screens ask by themselves.
            TheHelp.SetActive(tag, true, false);
            if (tag == HelpTag.SHOPPING_ASSITS_1 && AssistanceDuty.FindInNeed() == null)
            {
                ThePeople.Controller.IsSpawnEnabled = true;
                host.Hand.Until(static () => AssistanceDuty.FindInNeed() != null, 120, "a customer who can be helped");
                ThePeople.Controller.IsSpawnEnabled = false;
            }
            var view = Screens.All.First(s => s.Name == screen).Open();
            host.Hand.Wait(1);
            TheHelp.Validate(view, tag, null, 0);
            host.Hand.Wait(1);
            host.Keep($"about-{width}-{language}-{tag}");
            if (helps.Find(h => h.Item == tag)?.About.Split('/') is { } about)
                AssertSeen(host.Find(about[0])!.Find(about[1], inactive: false)!);
            else
                Assert.DoesNotContain(view.AllBelow<Toggle>(), static tab =>
                    tab.IsActiveAndEnabled && Bubble.Overlaps(tab.Object.Rect!.World)
                );
            if (view is UICustomerMenu { Actor: { } customer })
            {
                var bubble = TheUI!.Find<UIDialogHelp>()!.Object.Find("Panel")!;
                var head = host.Hand.PixelOf(customer.Object.Position + Vector3.UnitY);
                Assert.False(bubble.Rect!.Local.Contains(host.Canvases.ToLocal(bubble, head)), $"{tag}: the bubble covers the customer");
            }
            host.Listen();
            if (tag == HelpTag.SOCIAL_5)
                Assert.True(host.Hand.Sees(LanguageManager.GetString("help_social_5")), "the invitation comes back");
            Screens.Close();
            host.CloseDialogs();
        }
        host.End();
    }

    static Box Bubble => TheUI!.Find<UIDialogHelp>()!.Object.Find("Panel")!.Rect!.World;

    /// <summary>Neither the bubble nor the mascot covers it.</summary>
    static void AssertSeen(SceneObject thing)
    {
        var help = TheUI!.Find<UIDialogHelp>()!;
        Assert.True(help.IsActive);
        Assert.False(Bubble.Overlaps(thing.Rect!.World), $"{help.Tag}: the bubble covers {thing.Name}");
        string said = help.AllBelow<Text>()[0].Plain;
        Assert.Single(Host.Current.FindAll<Text>(), t => t.Plain == said);
        if (help.Below<Pemby>() is not { } pemby)
            return;
        // There is air around the figure.
        var room = pemby.Object.Rect!.World;
        var figure = new Box(room.Center.X - room.Width / 4, room.Y, room.Width / 2, room.Height * 0.6f);
        Assert.False(figure.Overlaps(thing.Rect.World), $"{help.Tag}: Pemby covers {thing.Name}");
    }

    [Fact]
    public void WhatABubbleTellsToTapCanBeTapped()
    {
        var host = Playing.Begin(5);
        TheHelp.SetOn();
        Assert.True(TheFloor.CreateRubbish(1, RubbishTag.JUICE));
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 10, "Pemby");
        host.Hand.Wait(1.5);
        var rubbish = TheFloor.GetElements<Rubbish>()[0];
        TheUI!.LockEnabled = false;
        var at = host.Hand.PointOn(rubbish.Object);
        TheUI!.LockEnabled = true;
        host.Hand.Click(at);
        host.Hand.Until(() => rubbish.IsDestroyed || !rubbish.Clickable, 3, "the clean floor");
        Assert.False(TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP));
        host.End();
    }

    [Fact]
    public void TheSignAboveSomebodyNewCanBeTapped()
    {
        var host = Playing.Begin(5);
        ThePeople.Controller.IsSpawnEnabled = true;
        host.Hand.Until(static () => ThePeople.Customers.Exists(static c => c.ShoppingList != null), 60, "a customer");
        var customer = ThePeople.Customers.Find(static c => c.ShoppingList != null)!;
        TheUI!.CameraController!.CenterCamera(customer, CameraController.ZoomHalf, pushZoom: false);
        customer.HideIndicator();
        customer.SetIndicator(IndicatorTag.NEW, "", true, 0);
        host.Hand.Wait(1);
        host.Hand.Click(customer.Below<SpriteIndicator>()!);
        host.Hand.Wait(0.5);
        Assert.Same(customer, TheGame.Market!.UI_ADAPTER.CustomerMenu!.Actor);
        host.End();
    }
}
