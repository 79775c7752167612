using Varoland;

namespace Journeys;

/// <summary>A player comes back the next day.</summary>
public sealed class ReturnJourney : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland").FullName;
    DateTime now = new(2026, 5, 4, 18, 0, 0);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    Host Open() =>
        Playing.Open(
            new()
            {
                DataFolder = folder,
                Seed = 4,
                Width = 1280,
                Height = 720,
            },
            () => now
        );

    [Fact]
    public void APresentAndTheMoneyOfTheNightAreWaiting()
    {
        var host = Open();
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        Tutorial.Skip();
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        host.CloseDialogs();
        host.Quit();
        host.Hand.Wait(0.5);
        host.End();

        now = now.AddHours(14);
        host = Open();
        int money = CashManager.GetValue(Currency.MONEY);
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 5, "the days");
        Assert.Equal([HelpTag.DAILY_REWARD_1], host.Listen());
        host.Keep("return-1-days");
        // A look at something else in between costs nothing.
        host.Receive(new WindowEvent.FocusChanged(false));
        host.Frame();
        host.Receive(new WindowEvent.FocusChanged(true));
        host.Hand.Wait(0.5);
        var days = TheUI!.Find<UIDialogDailyReward>()!;
        Assert.True(days.IsActive);
        host.Hand.Click(days.Below<Grid>()!.Object.Children[0]);
        host.Hand.Wait(0.8);
        int won = host.Unwrap().Where(static q => q.Currency == Currency.MONEY).Sum(static q => q.Amount);
        host.Hand.Until(static () => TheUI!.Find<UIDialogEarnings>() is { IsActive: true }, 5, "the earnings");
        host.Hand.Wait(0.8);
        host.Keep("return-2-earnings");
        // Whoever goes on without taking it gets it all the same.
        host.Hand.Click("Button3");
        host.Hand.Wait(0.8);
        Assert.Equal(money + won + 140, CashManager.GetValue(Currency.MONEY));
        // Last of all comes the quest of the day, but not over what the player is about to buy.
        host.Hand.Wait(4);
        Assert.False(TheGame.Market!.UI_ADAPTER.MainMenu is { IsActive: true });
        host.Hand.Press(Key.Escape);
        host.Hand.Until(static () => TheGame.Market!.UI_ADAPTER.MainMenu is { IsActive: true }, 5, "the quests");
        host.End();
    }

    /// <summary>A player who has learnt the first steps, and has taken the present of that day of the row.</summary>
    Host BeginRow(int day)
    {
        var host = Open();
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        host.GrowTo(2);
        host.SkipLessons();
        TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
        TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, DailyRewardDuty.Today);
        TheOptions.SetInt(Option.DAILY_REWARD_DAYS, day);
        host.Hand.Wait(1);
        return host;
    }

    static bool ShowsQuest => TheUI!.Find<UIMarketMain>()!.Object.Find("Button2")!.IsActiveInHierarchy;

    [Fact]
    public void QuestsAreThereWhenTheCurtainOpens()
    {
        var host = BeginRow(1);
        var current = TheAchievables.CurrentQuest!;
        current.Value = current.Trigger;
        host.End();
        host = Open();
        Assert.True(ShowsQuest);
        Assert.True(TheUI!.Find<UIMarketMain>()!.Object.Find("Button0")!.Find("Badge")!.IsActiveInHierarchy);
        host.End();
    }

    /// <summary>The quest of the old day may be finished, and then the new day has its own.</summary>
    [Fact]
    public void WhoeverPlaysPastMidnightGetsANewQuest()
    {
        now = now.Date.AddDays(1).AddMinutes(-2);
        var host = BeginRow(1);
        ThePeople.Controller.IsSpawnEnabled = true;
        var quest = TheAchievables.DailyQuest!;
        now = now.AddMinutes(3);
        host.Hand.Wait(12);
        Assert.Same(quest, TheAchievables.DailyQuest);
        Assert.True(TheUI!.Find<UIMarketMain>()!.Object.Find("Button1")!.IsActiveInHierarchy);
        TheAchievables.Increment(quest.Tag, quest.Trigger, subTag: quest.SubTag);
        host.Hand.Wait(5);
        host.CloseDialogs();
        host.Hand.Until(() => TheAchievables.DailyQuest is { IsPending: true } next && next != quest, 60, "the next quest");
        Assert.True(ShowsQuest);
        host.End();
    }

    /// <summary>They have come on both days.</summary>
    [Fact]
    public void WhoeverPlaysPastMidnightKeepsTheRow()
    {
        now = now.Date.AddDays(1).AddMinutes(-1);
        var host = BeginRow(8);
        now = now.AddMinutes(2);
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 30, "the days");
        host.End();
        now = now.AddDays(1);
        host = Open();
        host.Hand.Wait(3);
        Assert.Equal(10, TheOptions.GetInt(Option.DAILY_REWARD_DAYS));
        host.End();
    }

    /// <summary>Still in the first lessons, which no dialog breaks into.</summary>
    [Fact]
    public void EveryDayHasAPresentFromTheFirstOneOn()
    {
        for (int day = 1; day <= 2; day++, now = now.AddDays(1))
        {
            var host = Open();
            host.Hand.Wait(1.5);
            host.CloseDialogs();
            host.ReadOn();
            host.Hand.Click("Button1");
            host.Hand.Wait(1);
            host.Listen();
            host.Hand.Click(TheUI!.Find<UIDialogDailyReward>()!.Below<Grid>()!.Object.Children[day - 1]);
            host.Hand.Wait(0.8);
            host.Unwrap();
            host.Hand.Wait(1);
            Assert.Equal(day, TheOptions.GetInt(Option.DAILY_REWARD_DAYS));
            Assert.False(TheUI!.Find<UIMarketMain>()!.Object.Find("Button1")!.IsActiveInHierarchy);
            host.End();
        }
    }

    /// <summary>An empty battery, or the time of another system, and for one evening it is years ago.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 4)]
    [InlineData(2, 4)]
    [InlineData(3, 1)]
    public void AnEveningWithAWrongClockIsADayOfTheRow(int daysLater, int day)
    {
        BeginRow(3).End();
        var today = now;
        now = new(2020, 1, 1, 18, 0, 0);
        var host = Open();
        host.Hand.Wait(2);
        host.End();

        now = today.AddDays(daysLater);
        host = Open();
        host.Hand.Wait(3);
        Assert.Equal(daysLater > 0, TheUI!.Find<UIDialogDailyReward>() is { IsActive: true });
        Assert.Equal(day, TheOptions.GetInt(Option.DAILY_REWARD_DAYS));
        host.End();
    }

    /// <summary>Then the row seems to begin anew, until the clock is right.</summary>
    [Fact]
    public void AnEveningInTheFutureIsADayOfTheRowToo()
    {
        BeginRow(3).End();
        var today = now;
        foreach (
            var (date, day, hasPresent) in new[] { (today.AddYears(3), 1, true), (today.AddDays(2), 4, false), (today.AddDays(3), 5, true) }
        )
        {
            now = date;
            var host = Open();
            host.Hand.Wait(3);
            Assert.Equal(
                (day, hasPresent),
                (TheOptions.GetInt(Option.DAILY_REWARD_DAYS), TheUI!.Find<UIDialogDailyReward>() is { IsActive: true })
            );
            TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
            host.End();
        }
    }

    [Fact]
    public void TheQuestOfTheDayIsToldAlsoIfTheGameEndedOverThePresent()
    {
        BeginRow(1).End();
        now = now.AddDays(1);
        var host = Open();
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 5, "the days");
        host.Hand.Wait(1);
        host.Hand.Click(TheUI!.Find<UIDialogDailyReward>()!.Below<Grid>()!.Object.Children[1]);
        host.Hand.Wait(2);
        host.End();

        host = Open();
        host.Hand.Until(static () => TheGame.Market!.UI_ADAPTER.MainMenu is { IsActive: true }, 60, "the quests");
        host.End();
        host = Open();
        host.Hand.Wait(30);
        Assert.False(TheGame.Market!.UI_ADAPTER.MainMenu is { IsActive: true });
        host.End();
    }

    /// <summary>The window stays in front, and hears nothing of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverClosesTheLidComesBackToANewDay(bool isLockedAfterwards)
    {
        var host = BeginRow(3);
        int money = CashManager.GetValue(Currency.MONEY);

        now = now.AddDays(1);
        if (isLockedAfterwards)
        {
            host.Receive(new WindowEvent.FocusChanged(false));
            host.Hand.Wait(1);
            host.Receive(new WindowEvent.FocusChanged(true));
        }
        host.Hand.Until(static () => TheUI!.Find<UIDialogDailyReward>() is { IsActive: true }, 30, "the days");
        host.Hand.Wait(1);
        Assert.Equal(4, TheOptions.GetInt(Option.DAILY_REWARD_DAYS));
        host.Hand.Click(TheUI!.Find<UIDialogDailyReward>()!.Below<Grid>()!.Object.Children[3]);
        host.Hand.Wait(0.8);
        int won = host.Unwrap().Where(static q => q.Currency == Currency.MONEY).Sum(static q => q.Amount);
        host.Hand.Until(static () => TheUI!.Find<UIDialogEarnings>() is { IsActive: true }, 5, "the earnings");
        host.CloseDialogs();
        Assert.Equal(money + won + 480, CashManager.GetValue(Currency.MONEY));
        host.End();
    }

    [Fact]
    public void WhoeverLeavesRightAfterAQuestIsPaid()
    {
        var host = Open();
        host.Hand.Wait(1.5);
        host.CloseDialogs();
        var quest = TheAchievables.CurrentQuest!;
        int before = CashManager.GetValue(quest.Quantity.Currency);
        TheAchievables.Increment(quest.Tag, quest.Trigger);
        host.End();

        host = Open();
        Assert.Equal(before + quest.Quantity.Amount, CashManager.GetValue(quest.Quantity.Currency));
        host.End();
    }
}
