using System.Globalization;

namespace Varoland.Tests;

public sealed class AchievableTests : OpenMarket
{
    readonly List<string> heard = [];

    public AchievableTests() => TheAchievables.OnQuestAchievedEvent.Listen(host, (q, type) => heard.Add($"{q!.Tag} {type}"));

    [Fact]
    public void StepsComeInOrderAndQuestsAfterThem()
    {
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SHELF));
        Assert.False(TheAchievables.ValidateDaily());
        Assert.True(TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1));
        Assert.False(TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1));
        TheAchievables.NextQuest();
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER));

        // Of the day before: the lessons lasted past midnight.
        TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, true);
        Tutorial.Skip();
        Assert.Equal((false, false), (Tutorial.IsActive, TheAchievables.CurrentQuest!.IsTutorial));
        Assert.True(TheAchievables.ValidateDaily());
        Assert.False(TheOptions.GetBool(Option.DAILY_QUEST_NOTICED));
        Assert.False(TheAchievables.ValidateDaily());
        var (daily, current) = (TheAchievables.DailyQuest!, TheAchievables.CurrentQuest!);
        Assert.Equal((Currency.COINS, 1), (daily.Currency, daily.Reward));
        Assert.NotEqual(daily.Tag, current.Tag);
        heard.Clear();
        TheAchievables.Increment(daily.Tag, daily.Trigger, subTag: daily.SubTag + 99);
        Assert.True(daily.IsPending);
        Assert.True(TheAchievables.Increment(daily.Tag, daily.Trigger, subTag: daily.SubTag));
        Assert.Equal([$"{daily.Tag} {AchievableManager.QUEST_TYPE_DAILY}"], heard);
    }

    [Fact]
    public void ProgressSurvivesTheNightAndNewTrophies()
    {
        TheAchievables.Increment(AchievableTag.TROPHY_CLEAN_UP, 7);
        TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1);
        TheAchievables.NextQuest();
        // As if an older game had not known the third level yet.
        TheAchievables.Trophies.RemoveAll(static t => t is { Tag: AchievableTag.TROPHY_CLEAN_UP, Level: 2 });
        TheAchievables.Save();
        host.Run(0.5);
        TheAchievables.Load(true);
        host.Run(0.5);
        Assert.Equal([7f, 7f, 7f], TheAchievables.GetTrophies(AchievableTag.TROPHY_CLEAN_UP).Select(static t => t.Value));
        Assert.Same(TheAchievables.TutorialQuests[1], TheAchievables.CurrentQuest);
    }

    [Fact]
    public void AReportThatFellShowsAsItIsAfterARestart()
    {
        TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_HAPPINESS, 85, true);
        TheAchievables.Increment(AchievableTag.TROPHY_TOTAL_HAPPINESS, 5, true);
        float[] before = [.. TheAchievables.GetTrophies(AchievableTag.TROPHY_TOTAL_HAPPINESS).Select(static t => t.Value)];
        Assert.Contains(5, before);
        TheAchievables.Save();
        TheAchievables.Load(true);
        Assert.Equal(before, TheAchievables.GetTrophies(AchievableTag.TROPHY_TOTAL_HAPPINESS).Select(static t => t.Value));
    }

    [Fact]
    public void AGameFromAnOlderMachineHasItsDaysToo()
    {
        Tutorial.Skip();
        TheAchievables.GetEntity()!.m_LatestDailyDay = 500;
        Assert.True(TheAchievables.ValidateDaily());
        Assert.False(TheAchievables.ValidateDaily());
        var statistics = new StatisticsManager.ContentEntity(500);
        statistics.AddHappinessValue(0, 1, 500);
        statistics.AddHappinessValue(0, 1, 1);
        Assert.Equal([100, 100], statistics.Happiness[0][0].Data[StatisticsManager.PERIOD_WEEK][^2..]);
    }

    /// <summary>With everything else that stands in the record, now and later.</summary>
    [Fact]
    public void WhatWasSoldStaysKnownWhenMoreIsOnOffer()
    {
        var statistics = StatisticsManager.GetInstance();
        var saved = statistics.GetEntity()!;
        saved.Noticed = true;
        statistics.AddCustomerNumber(1, 5);
        int[] counts = [.. saved.ProductPurchases[0].Data.Select(static row => row.Length)];
        for (int i = 0; i < saved.ProductPurchases.Length; i++)
            saved.ProductPurchases[i] = new([1, .. counts[1..^1]]);
        var table = saved.ProductPurchases[2];
        (table.Data[0][0], table.Data[3][1]) = (7, 9);
        statistics.Save();
        statistics.Load(forceReload: true);
        saved = statistics.GetEntity()!;
        table = saved.ProductPurchases[2];
        Assert.Equal(counts, table.Data.Select(static row => row.Length));
        Assert.Equal((7, 0, 9), (table.Data[0][0], table.Data[0][1], table.Data[3][1]));
        Assert.Equal((true, 5), (saved.Noticed, saved.CustomerNumber[1]));
    }

    [Fact]
    public void EachDayHasItsColumnAndWhereNobodyLeftThereIsNoPoint()
    {
        var statistics = StatisticsManager.GetInstance();
        // Nobody left on the second and the fourth day, and today nobody has yet.
        foreach (var (day, mood) in new[] { (1, 0.5f), (3, 0.75f), (5, 0.25f) })
        {
            Turn(day);
            statistics.AddHappinessValue(1, mood, day);
        }
        Turn(6);
        Assert.Equal(["0:0.5 2:0.75 4:0.25", "0:0.5 1:0.75", "0:0.5"], Enumerable.Range(0, 3).Select(Drawn));
        Turn(30);
        statistics.AddHappinessValue(1, 0.75f, 30);
        Assert.Equal(["6:0.75", "0:0.5 1:0.75 10:0.75", "0:0.5 1:0.75"], Enumerable.Range(0, 3).Select(Drawn));

        static void Turn(int day)
        {
            GameClock.GetInstance().Commit();
            TheOptions.SetFloat("Uc2WZWPdT2", (day + 0.5f) * 86400);
            GameClock.GetInstance().Restore();
        }

        string Drawn(int period)
        {
            var (labels, step, latest) = UIStatisticsHappiness.Columns(period, GameClock.GetInstance().Days);
            var values = statistics.GetHappiness(period)!;
            Assert.All(values[0], static v => Assert.Null(v));
            return string.Join(
                " ",
                UIStatisticsHappiness
                    .Points(values[1], labels, step, latest)
                    .Select(p => string.Create(CultureInfo.InvariantCulture, $"{p.X * (labels.Length - 1):0.##}:{p.Y}"))
            );
        }
    }

    [Fact]
    public void ShelvesThatGrowInTheCatalogueCount()
    {
        Tutorial.Skip();
        while (TheAchievables.CurrentQuest!.Tag != AchievableTag.QUEST_UPGRADE_SHELVE)
            TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        Assert.True(market.Upgrade(Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1).Entity, true));
        Assert.Equal(1, TheAchievables.CurrentQuest.Value);
    }

    /// <summary>Most coins come from the scanner, where there is no market that could count them.</summary>
    [Fact]
    public void CoinsCountInEveryScene()
    {
        Tutorial.Skip();
        CashManager.DoTransaction(Currency.ICE, 40, false);
        while (TheAchievables.CurrentQuest!.Tag != AchievableTag.QUEST_COLLECT_COINS)
            TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
        TheGame.Market!.Observer.Object.DestroyNow();
        CashManager.DoTransaction(Currency.COINS, 2, false);
        CashManager.DoTransaction(Currency.COINS, 1, true);
        Assert.Equal(2, TheAchievables.CurrentQuest.Value);
    }

    [Fact]
    public void EveryQuestThatCanBeDrawnCanBeDone()
    {
        Open(DemoMarket.Create(2));
        TheFloor.Supplier!.Level = 1;
        Tutorial.Skip();
        foreach (var staff in ThePeople.Staff.ToList())
            staff.Object.DestroyNow();
        AchievableTag[] beyond =
        [
            AchievableTag.QUEST_SLOT_MACHINE,
            AchievableTag.QUEST_COLLECT_COINS,
            AchievableTag.QUEST_COLLECT_PREMIUM_GOODS,
            AchievableTag.QUEST_STAFF_FILL,
            AchievableTag.QUEST_STAFF_RUBBISH,
        ];
        AchievableTag last = AchievableTag.NONE;
        for (int i = 0; i < 1000; i++)
        {
            var dismissed = TheAchievables.CurrentQuest!.Tag;
            TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
            var quest = TheAchievables.CurrentQuest!;
            Assert.False(quest.Tag == dismissed || quest.Tag == last || beyond.Contains(quest.Tag), $"{last}, {dismissed}, {quest}");
            last = dismissed;
            Assert.True(quest.Trigger > 0 && quest.Reward > 0, quest.ToString());
            Assert.DoesNotContain("{", quest.GetTitle() + quest.GetMessage());
            Assert.NotEqual(Currency.RND_PREMIUM, quest.Currency);
            if (quest.Tag == AchievableTag.QUEST_SELL_PRODUCT_GROUP)
                Assert.False(TheLists.TryGetShelf((ProductGroup)quest.SubTag, 2, 1)!.IsLocked(), $"{quest}");
            TheAchievables.NextQuest(AchievableManager.QUEST_TYPE_DAILY);
            var daily = TheAchievables.DailyQuest!;
            Assert.Equal((Currency.COINS, 1, PresentTag.NONE), (daily.Currency, daily.Reward, daily.PresentSize));
            // With so few customers, some would be done in passing.
            Assert.True(daily.IsPending && (daily.Tag is not AchievableTag.QUEST_CLEAN_UP || daily.Trigger >= 3), daily.ToString());
        }
    }
}
