using Varoland;

namespace Journeys;

/// <summary>Whoever leaves, in whatever moment and however suddenly, finds what they had earned: once.</summary>
public sealed class LeavingJourney : IDisposable
{
    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("varoland");
    DateTime now = new(2026, 5, 4, 18, 0, 0);
    string folder;

    public LeavingJourney() => folder = root.CreateSubdirectory("0").FullName;

    public void Dispose() => root.Delete(recursive: true);

    static int Money => CashManager.GetValue(Currency.MONEY);

    Host Open() =>
        Playing.Open(
            new()
            {
                DataFolder = folder,
                Seed = 4,
                Width = 960,
                Height = 540,
            },
            () => now
        );

    /// <summary>A player who knows the game, with a shelf.</summary>
    Host Settle()
    {
        var host = Open();
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        host.SkipLessons();
        ThePeople.Controller.IsSpawnEnabled = false;
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        return host;
    }

    /// <summary>The power goes off right after a save: only what the disk has then is left.</summary>
    Host Crash(Host host)
    {
        TheGame.Save();
        return CutPower(host);
    }

    Host CutPower(Host host)
    {
        AwaitDisk(host);
        var left = root.CreateSubdirectory(Path.GetRandomFileName());
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(left.FullName, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        host.End();
        folder = left.FullName;
        return Open();
    }

    /// <summary>Its time is that of the real world, and the next save waits for it.</summary>
    static void AwaitDisk(Host host)
    {
        while (host.Storage.IsBusy)
            Thread.Sleep(1);
    }

    [Fact]
    public void WhoeverLeavesWithAFullDiskHearsOfItFirst()
    {
        var host = Settle();
        string full = Path.Combine(folder, "preferences.json.new");
        Leave(() => Directory.CreateDirectory(full));
        Assert.False(host.IsQuitting);
        Assert.True(host.Hand.Sees("Saving doesn’t work right now"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        Leave(static () => { });
        Assert.True(host.IsQuitting);
        Directory.Delete(full);
        host.End();

        void Leave(Action before)
        {
            UIMarketAdapter.ShowExitAppDialog();
            host.Hand.Wait(1);
            AwaitDisk(host);
            before();
            host.Hand.Click("YesButton");
            host.Run(1);
        }
    }

    [Fact]
    public void WhatAHandHasDoneIsSavedByItself()
    {
        var host = Settle();
        host.Hand.Wait(2);
        AwaitDisk(host);
        TheFloor.Checkouts[0].Amount = 50;
        int money = Money;
        TheFloor.Checkouts[0].CashUp();
        Assert.Equal(money + 50, Money);
        host.Hand.Wait(1.2);
        host = CutPower(host);
        Assert.Equal((money + 50, 0), (Money, TheFloor.Checkouts[0].Amount));

        // Who never rests is saved all the same.
        host.Hand.Wait(2);
        AwaitDisk(host);
        for (int i = 0; i < 110; i++)
        {
            CashManager.DoTransaction(Currency.MONEY, 1, false);
            host.Hand.Wait(0.1);
        }
        host = CutPower(host);
        Assert.InRange(Money, money + 50 + 80, money + 50 + 110);
        host.End();
    }

    [Fact]
    public void WhatIsBeingTypedWhenTheWindowClosesStays()
    {
        var host = Settle();
        TheGame.Market!.UI_ADAPTER.SetMainMenuVisibility(true, UIMainMenu.TAB_MARKET, 0);
        host.Hand.Wait(1);
        host.Hand.Click(TheUI!.Find<UIMainMenu>()!.Below<InputField>()!);
        host.Hand.Type("Corner shop");
        host.End();
        host = Open();
        Assert.Contains("Corner shop", TheGame.Market!.Name);
        host.End();
    }

    [Fact]
    public void ALessonThatWasLearntIsPaidAfterACrashAndGoesOn()
    {
        var host = Open();
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        int money = Money;
        Assert.True(TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1));
        host = Crash(host);
        host.Hand.Until(() => Money == money + 80, 3, "the reward");
        // Once more, before the next lesson is told.
        host = Crash(host);
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER));
        host.Hand.Until(static () => TheUI!.Find<UIDialogQuest>() is { IsActive: true }, 5, "the next lesson");
        // Nobody has read it yet.
        host = Crash(host);
        host.Hand.Until(static () => TheUI!.Find<UIDialogQuest>() is { IsActive: true }, 3, "the next lesson");
        host.Hand.Wait(0.5);
        host.Hand.Click("Collect");
        host = Crash(host);
        host.Hand.Wait(4);
        Assert.False(TheDialogs.IsDialogShown());
        Assert.Equal(money + 80, Money);
        host.End();
    }

    [Fact]
    public void ThePresentOfALastStarSurvivesACrashAndIsGivenOnce()
    {
        var host = Settle();
        var trophy = TheAchievables.GetTrophy(AchievableTag.TROPHY_SELL_BANANAS, AchievableEntity.LEVEL_MAXIMUM)!;
        TheAchievables.Increment(trophy.Tag, trophy.Trigger);
        // While the trophy waits for a quiet moment, then while it shows, then between it and its present.
        host = Crash(host);
        AwaitReward();
        host = Crash(host);
        AwaitReward();
        host.Hand.Click("Collect");
        host = Crash(host);
        host.Hand.Until(static () => TheUI!.Find<UIDialogPresent>() is { IsActive: true }, 30, "the present");
        Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_achievable_trophy_message", trophy.GetTitle())));
        host.Hand.Wait(0.6);
        host.Keep("leaving-present");
        // The wallet has it now.
        string purse = Purse;
        host = Crash(host);
        host.Hand.Wait(4);
        Assert.Null(TheUI!.Find<UIDialogPresent>());
        Assert.Equal((purse, 0), (Purse, TheAchievables.Owed.Count));
        host.End();

        void AwaitReward()
        {
            host.Hand.Until(static () => TheUI!.Find<UIDialogReward>() is { IsActive: true }, 30, "the trophy");
            host.Hand.Wait(0.5);
        }
    }

    [Fact]
    public void ThePresentOfASpecialEventSurvivesACrashAndIsGivenOnce()
    {
        var host = Settle();
        string purse = Win(SpecialEventTag.CLEANING_DAY);
        host.Hand.Until(static () => TheUI!.Find<UIDialogReward>() is { IsActive: true }, 5, "the success");
        host = Crash(host);
        AwaitPresent();
        Assert.NotEqual(purse, Purse);
        purse = Purse;
        host = Crash(host);
        host.Hand.Wait(4);
        Assert.Null(TheUI!.Find<UIDialogPresent>());
        Assert.Equal((purse, 0), (Purse, TheAchievables.Owed.Count));

        // Without a crash there is no second box either, whatever else is given meanwhile.
        Win(SpecialEventTag.CLEANING_DAY);
        TheGame.Market!.Observer.Quests.ShowDueRewards();
        host.Hand.Until(static () => TheUI!.Find<UIDialogReward>() is { IsActive: true }, 5, "the success");
        host.Hand.Wait(0.5);
        host.Hand.Click("Collect");
        AwaitPresent();
        host.Unwrap();
        host.Hand.Wait(2);
        Assert.False(TheDialogs.IsDialogShown() || TheDialogs.HasPendingDialogs);

        // What needs no box is in the wallet before anybody reads of it.
        int points = CashManager.GetValue(Currency.VARO_POINTS);
        Win(SpecialEventTag.TOMBOLA);
        host = Crash(host);
        Assert.True(CashManager.GetValue(Currency.VARO_POINTS) > points);
        host.End();

        string Win(SpecialEventTag tag)
        {
            host.CloseDialogs();
            string before = Purse;
            var events = SpecialEventManager.GetInstance();
            Assert.True(events.StartEvent(tag));
            host.Hand.Wait(1);
            host.Hand.Click("Start");
            host.Hand.Wait(1.5);
            var running = events.CurrentEvent!;
            if (running.Count > 0)
                running.Progress = running.Count;
            else
                running.OnEnd(true);
            return before;
        }

        void AwaitPresent() => host.Hand.Until(static () => TheUI!.Find<UIDialogPresent>() is { IsActive: true }, 30, "the present");
    }

    static string Purse => string.Join(' ', CashManager.GetInstance().GetValues().Select(static v => $"{v.Key}:{v.Value}"));

    [Fact]
    public void TheCoinOfTheDayIsGivenOnce()
    {
        var host = Settle();
        TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_DAILY);
        var quest = TheAchievables.DailyQuest!;
        int coins = CashManager.GetValue(Currency.COINS);
        TheAchievables.Increment(quest.Tag, quest.Trigger, subTag: quest.SubTag);
        for (int i = 0; i < 2; i++)
        {
            host = Crash(host);
            host.Hand.Wait(1.5);
            host.CloseDialogs();
            Assert.Equal(coins + 1, CashManager.GetValue(Currency.COINS));
        }
        host.End();
    }

    [Fact]
    public void HoursThatWerePlayedAreNoAbsence()
    {
        var host = Settle();
        // A moment elsewhere, before a long evening.
        host.Receive(new WindowEvent.FocusChanged(false));
        host.Frame();
        host.Receive(new WindowEvent.FocusChanged(true));
        host.Frame();
        int money = Money;
        now = now.AddHours(5);
        host = Crash(host);
        host.Hand.Wait(4);
        host.CloseDialogs();
        Assert.Equal(money, Money);
        host.End();
    }

    [Fact]
    public void WhatAGameHasBroughtStaysWhenTheWindowCloses()
    {
        var host = Playing.Begin(3, folder: folder);
        host.GrowTo(4);
        int packs = CashManager.GetValue(Currency.PACKAGES_BACKERY_1);
        TheGame.Market!.UI_ADAPTER.SetBakingGameVisibility(true, 1, 6);
        var baking = TheUI!.Find<UIBakingGame>()!;
        host.Hand.Until(() => baking.IsRunning, 5, "the game");
        var oven = baking.AllBelow<UIBakingOven>()[0];
        var plate = baking.AllBelow<UIBakingPlate>()[0];
        while (oven.Oven.Level != plate.Variation + 1)
            host.Hand.Click(oven.Object.Find("Control")!);
        host.Hand.Drag(plate.Object, oven.Object.Find("Door")!, 0.25);
        host.Hand.Until(() => oven.Oven.IsBaked, 10, "the bread");
        host.Hand.Press(Key.D1);
        Assert.Equal(1, baking.Counter);
        host.End();

        host = Open();
        Assert.Equal(packs + 1, CashManager.GetValue(Currency.PACKAGES_BACKERY_1));
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        TheGame.Market!.WasteProgress = 1;
        TheGame.Market!.UI_ADAPTER.SetBlockGameVisibility(true, 0, UIBlockGame.COLUMNS);
        var press = TheUI!.Find<UIBlockGame>()!;
        host.Hand.Until(() => press.IsRunning, 5, "the game");
        for (int i = 0; i < BlockBoard.LEVEL_ROWS_BASE * UIBlockGame.COLUMNS; i++)
            press.Board.Grid.AddToGrid(new(press.Board.Next) { GridPosition = new(i % UIBlockGame.COLUMNS, i / UIBlockGame.COLUMNS) });
        press.Board.Press();
        Assert.Equal(1, press.Board.Level);
        host.End();

        host = Open();
        Assert.InRange(TheGame.Market!.WasteProgress, 0.1f, 0.9f);
        host.End();
    }

    [Fact]
    public void ABoosterIsSpentWhenItWorks()
    {
        var host = Settle();
        CashManager.DoTransaction(Currency.BOOSTER_2, 1, false);
        TheFloor.GetElements<Shelf>()[0].Amount = 0;
        Use();
        host.Hand.Wait(1);
        host = Crash(host);
        Assert.Equal((1, 0), State());
        Use();
        host.Hand.Wait(DialogManager.DEFAULT_SUCCESS_DIALOG_DURATION + 0.5);
        Assert.Equal((0, TheFloor.GetElements<Shelf>()[0].Capacity), State());
        host.End();

        static void Use() => Deals.Use(TheGame.Market!, TheLists.TryGetBooster(BoosterType.FILL_UP)!);
        static (int Boosters, int Goods) State() => (CashManager.GetValue(Currency.BOOSTER_2), TheFloor.GetElements<Shelf>()[0].Amount);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void WhoeverLeavesWhileTheReelsTurnHasWonAllTheSame(bool suddenly)
    {
        var host = Settle();
        CashManager.DoTransaction(Currency.COINS, 1, false);
        host.CloseDialogs();
        TheGame.Market!.UI_ADAPTER.OnSlotMachineClicked();
        host.Hand.Wait(1);
        AwaitDisk(host);
        host.Hand.Click("LeverButton");
        host.Hand.Wait(2);
        Assert.True(TheUI!.Find<UISlotMachine>()!.SlotsRunning);
        Assert.Equal(0, UISlotView.Goods.Sum(CashManager.GetShown));
        // These two seconds went by in an instant: the disk may have been at an earlier save, for which this one waits.
        AwaitDisk(host);
        host.Hand.Wait(0.1);
        if (suddenly)
            host = CutPower(host);
        else
        {
            host.End();
            host = Open();
        }
        Assert.Equal(0, UISlotMachine.Coins);
        Assert.InRange(UISlotView.Goods.Sum(CashManager.GetValue), 1, 6);
        Assert.Equal(1, TheAchievables.GetTrophy(AchievableTag.TROPHY_USE_SLOT_MACHINE, 0)!.Value);
        host.End();
    }

    [Fact]
    public void ANightWithTheWindowOpenIsANightToo()
    {
        var host = Settle();
        TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
        // The computer's clock was once ahead.
        TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(now.AddYears(1)));
        host = Crash(host);
        host.Hand.Wait(1.5);
        Assert.False(TheDialogs.IsDialogShown());
        host.CloseDialogs();
        var quest = TheAchievables.DailyQuest;
        int day = GameClock.GetInstance().Days;
        host.Receive(new WindowEvent.FocusChanged(false));
        host.Frame();
        now = now.AddHours(14);
        host.Receive(new WindowEvent.FocusChanged(true));
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 3, "the days");
        Assert.Equal((day + 1, 8), (GameClock.GetInstance().Days, GameClock.GetInstance().HourOfDay + 1));
        Assert.NotSame(quest, TheAchievables.DailyQuest);
        int money = Money;
        host.Hand.Wait(0.5);
        host.Listen();
        host.Hand.Click(TheUI!.Find<UIDialogDailyReward>()!.Below<Grid>()!.Object.Children[1]);
        host.Hand.Wait(0.8);
        int won = host.Unwrap().Where(static q => q.Currency == Currency.MONEY).Sum(static q => q.Amount);
        host.Hand.Wait(1);
        host.CloseDialogs();
        Assert.Equal(money + won + 140, Money);
        host.End();
    }

    [Fact]
    public void WhoLeftDuringTheGreetingIsGreetedAgain()
    {
        for (int i = 0; i < 2; i++)
        {
            var host = Open();
            host.Hand.Until(() => host.Hand.Sees(LanguageManager.GetString("dialog_welcome_title")), 3, "the greeting");
            host.End();
        }
    }

    [Fact]
    public void WhoLeftAnEmptyShopIsToldWhatToDoOnceMore()
    {
        for (int i = 0; i < 3; i++)
        {
            var host = Open();
            host.Hand.Wait(1.5);
            host.Hand.Click("YesButton");
            host.Hand.Wait(1);
            // Who they are is asked once.
            if (i == 0)
                host.Hand.Click("OkButton");
            host.Hand.Until(static () => TheUI!.Find<UIDialogQuest>() is { IsActive: true }, 5, "the first lesson");
            host.Hand.Wait(0.5);
            host.Hand.Click("Collect");
            host.Hand.Wait(0.5);
            Assert.True(TheUI!.Find<UIHintArrow>()!.IsActive);
            host.End();
        }
    }

    [Fact]
    public void WhatIsAchievedInTheScannerCountsInTheMarket()
    {
        var host = Settle();
        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hand.Wait(1);
        TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_BARCODE_SCANS, 3);
        TheGame.LoadMarket();
        host.Arrive(1);
        Assert.Equal(3, TheAchievables.GetTrophy(AchievableTag.TROPHY_TOTAL_BARCODE_SCANS, 2)!.Value);
        host.End();
    }

    [Fact]
    public void ALargerMarketTakesNoQuestAway()
    {
        var host = Playing.Begin(3);
        host.GrowTo(2);
        var quest = TheAchievables.CurrentQuest!;
        (quest.Value, quest.Currency, quest.Reward, quest.PresentSize) = (quest.Trigger, Currency.COINS, 7, PresentTag.NONE);
        host.GrowTo(3);
        Assert.Equal((quest.Tag, true), (TheAchievables.CurrentQuest!.Tag, TheAchievables.CurrentQuest.IsComplete));
        // Only a lesson takes its place, and pays for it.
        TheAchievables.GetTutorial(AchievableTag.TUTORIAL_QUEST_BAKING_STATION)!.Value = 0;
        int coins = CashManager.GetValue(Currency.COINS);
        host.GrowTo(4);
        host.Hand.Wait(2);
        host.CloseDialogs();
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_BAKING_STATION));
        Assert.Equal(coins + 1_000_000 + 7, CashManager.GetValue(Currency.COINS));
        host.End();
    }

    [Fact]
    public void AQuestionThatComesUpUnderABusyHandIsAnswered()
    {
        var host = Settle();
        var shelf = TheFloor.GetElements<Shelf>()[0];
        int answers = 0;
        host.Hand.Move(host.Hand.PointOn(shelf.Object));
        host.Hand.Down();
        host.Hand.Wait(0.2);
        Ask();
        host.Hand.Wait(1);
        host.Hand.Up();
        Assert.False(shelf.IsInConstructionMode());
        Answer(1);

        host.Hand.Click("Button3");
        host.Hand.Wait(1);
        var item = TheUI!.Find<UIInventoryMenu>()!.AllBelow<UIInventoryItem>()[0];
        host.Hand.Move(host.Hand.PointOn(item.Object));
        host.Hand.Down();
        host.Hand.Move(host.Hand.Position + new System.Numerics.Vector2(60, 0), 0.2);
        host.Hand.Move(new(700, 270), 0.3);
        Ask();
        host.Hand.Wait(0.2);
        host.Hand.Up();
        host.Hand.Wait(0.5);
        Answer(2);
        Assert.Single(TheFloor.GetElements<Shelf>());
        host.End();

        void Ask() => TheDialogs.CreateDualDialog("May I?", "", UIDialogDual.MODE_POSTIVE, listener: (_, _) => answers++);

        void Answer(int expected)
        {
            Assert.True(host.Hand.Sees("May I?"));
            host.Hand.Click("YesButton");
            host.Hand.Wait(0.5);
            Assert.Equal(expected, answers);
        }
    }
}
