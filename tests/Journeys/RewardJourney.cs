using Varoland;

namespace Journeys;

/// <summary>How the player hears of what they have earned, and when it counts.</summary>
public sealed class RewardJourney
{
    static UIMarketAdapter Screens => TheGame.Market!.UI_ADAPTER;
    static UIBanner Banner => Screens.MarketMain!.Banner;

    static int ShownMoney => Screens.MarketMain!.Object.Find("Credit")!.Get<UICounterBar>()!.Value;

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void TrophiesAreToldOneByOneBesideTheGame(int width, int height)
    {
        var host = Playing.Begin(6, width, height);
        var achievables = TheAchievables;
        string[] titles = [Win(AchievableTag.TROPHY_CLEAN_UP), Win(AchievableTag.TROPHY_SELL_BANANAS)];
        foreach (string title in titles)
        {
            host.Hand.Until(() => host.Hand.Sees(title), 3, title);
            for (int i = 0; i < 6; i++)
            {
                host.Keep($"trophy-{width}-{title}-{i}");
                host.Hand.Wait(0.25);
            }
            Assert.False(TheDialogs.IsDialogShown() || TheGame.PassiveMode);
            host.Hand.Wait(UIBanner.SECONDS);
        }
        Assert.False(Banner.IsActive || TheDialogs.HasPendingDialogs);

        // It keeps no window waiting, and nothing of its time passes behind one.
        string last = Win(AchievableTag.TROPHY_USE_SLOT_MACHINE);
        host.Hand.Until(() => host.Hand.Sees(last), 3, last);
        TheDialogs.WhenFree(static () => TheDialogs.CreateDualDialog("Is it you?", "", UIDialogDual.MODE_POSTIVE));
        host.Hand.Wait(UIBanner.SECONDS * 2);
        host.Keep($"trophy-{width}-behind");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click(Banner.Below<Button>()!);
        host.Hand.Wait(1);
        Assert.Equal(UIMainMenu.TAB_TROPHIES, Screens.MainMenu!.GetCurrentTab());
        Assert.True(host.Hand.Sees(last));
        host.End();

        string Win(AchievableTag tag)
        {
            var trophy = achievables.GetTrophy(tag, 0)!;
            Assert.True(achievables.Increment(tag, trophy.Trigger));
            return trophy.GetTitle();
        }
    }

    /// <summary>Neither the next one nor the arrow that shows the way to the main menu comes before it.</summary>
    [Fact]
    public void NewsCanBeRead()
    {
        var host = Playing.Begin(6);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 10, "the lesson");
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Return);
        var arrow = TheUI!.Find<UIHintArrow>()!.Object.Find("Arrow", inactive: true)!;
        host.Hand.Until(() => arrow.IsActiveInHierarchy);
        UIBanner.TellNews("present", "dialog_video", static () => { });
        string news = LanguageManager.GetString("dialog_video_message");
        host.Hand.Until(() => host.Hand.Sees(news));
        var trophy = TheAchievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!;
        TheAchievables.Increment(trophy.Tag, trophy.Trigger);
        host.Hand.Wait(0.5);
        host.Keep("news-arrow");
        Assert.False(arrow.IsActiveInHierarchy);
        host.Hand.Wait(UIBanner.SECONDS);
        Assert.True(host.Hand.Sees(news));
        host.Hand.Until(() => host.Hand.Sees(trophy.GetTitle()));
        host.Hand.Until(() => arrow.IsActiveInHierarchy);
        host.End();
    }

    [Fact]
    public void NoBubbleCoversTheStarsOfATrophy()
    {
        var host = Playing.Begin(6, 1024, 768);
        Playing.ExplainAgain();
        var trophy = TheAchievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!;
        TheAchievables.Increment(trophy.Tag, trophy.Trigger);
        host.Hand.Until(() => host.Hand.Sees(trophy.GetTitle()));
        Assert.True(TheHelp.Validate(TheGame.Market!, HelpTag.MARKET_5));
        host.Hand.Wait(UIBanner.SECONDS / 2);
        Assert.False(TheDialogs.IsDialogShown());
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_HELP), 5, "Pemby");
        host.End();
    }

    [Fact]
    public void AnEmptyFirstShelfIsMarkedAndItsLessonToldBeforeTheNext()
    {
        var host = Playing.Begin(5);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SHELF);
        host.Hand.Wait(2);
        host.CloseDialogs();
        var record = TheLists.TryGetShelf(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1)!;
        var shelf = TheFloor.CreatShelf(record, new(1, 4))!;
        host.Hand.Click(shelf);
        host.Hand.Wait(1);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(1);
        Assert.Equal(IndicatorTag.NEW, shelf.IndicatorTag);

        string lesson = TheAchievables.CurrentQuest!.GetTitle();
        shelf.FillUp(null, false);
        host.Hand.Until(() => host.Hand.Sees(lesson) || TheDialogs.IsDialogShown(), 10, "praise");
        Assert.False(TheDialogs.IsDialogShown());
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 10, "the next lesson");
        host.End();
    }

    [Fact]
    public void WhatWasWonComesOverNothingThatWasJustOpened()
    {
        var host = Playing.Begin(6);
        host.Hand.Click("Build");
        TheGame.Market!.Observer.Quests.ShowRewardDialog(new ShoppingSpree());
        host.Hand.Wait(4);
        Assert.False(TheDialogs.IsDialogShown());
        host.Hand.Press(Key.Escape);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_REWARD), 5, "the present");
        host.End();
    }

    [Fact]
    public void OnlyTheFirstCustomerIsMarked()
    {
        var host = Playing.Begin(5);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_CUSTOMER);
        var people = ThePeople.Controller;
        Assert.Equal(IndicatorTag.NEW, Assert.Single(people.SpawnCustomer(1, false)!).IndicatorTag);
        // The next lesson waits for the reward of this one.
        TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_CUSTOMER, 1);
        Assert.NotEqual(IndicatorTag.NEW, Assert.Single(people.SpawnCustomer(1, false)!).IndicatorTag);
        host.End();
    }

    [Fact]
    public void MoneyForTheTimeAwayCountsWhenItIsCollected()
    {
        var now = new DateTime(2026, 5, 4, 8, 0, 0);
        var host = Playing.Begin(6);
        host.Clock.LocalTime = () => now;
        var observer = TheGame.Market!.Observer;
        TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(now));
        observer.Absence.End();
        observer.Absence.Forget();
        observer.Absence.Begin();
        now = now.AddHours(6);
        int before = CashManager.GetValue(Currency.MONEY);
        observer.Absence.End();
        observer.Absence.PayWhenFree();
        host.Hand.Until(static () => TheUI!.Find<UIDialogEarnings>() is { IsActive: true }, 25, "the earnings");
        host.Hand.Wait(1);
        Assert.Equal((before + 60, before), (CashManager.GetValue(Currency.MONEY), ShownMoney));
        // The market goes on behind it.
        CashManager.DoTransaction(Currency.MONEY, 7, false);
        host.Hand.Wait(1);
        Assert.Equal((before + 67, before + 7), (CashManager.GetValue(Currency.MONEY), ShownMoney));
        host.Hand.Click("Ok");
        host.Hand.Wait(0.3);
        host.Keep("earnings-collected");
        host.Hand.Wait(1);
        Assert.Equal((before + 67, before + 67), (CashManager.GetValue(Currency.MONEY), ShownMoney));

        // A few coins are no news.
        observer.Absence.Begin();
        now = now.AddHours(1);
        observer.Absence.End();
        observer.Absence.PayWhenFree();
        host.Hand.Until(() => ShownMoney == before + 77, 25, "the coins");
        Assert.False(TheDialogs.IsDialogShown());
        host.End();
    }
}
