namespace Varoland.Tests;

public sealed class AchievableTests : OpenMarket
{
    static AchievableManager Achievables => AchievableManager.GetInstance();

    readonly List<string> heard = [];

    public AchievableTests() => Achievables.OnQuestAchievedEvent += (q, type) => heard.Add($"{q!.Tag} {type}");

    [Fact]
    public void StepsComeInOrderAndQuestsAfterThem()
    {
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SHELF));
        Assert.False(Achievables.ValidateDaily());
        Assert.True(Achievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1));
        Assert.False(Achievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1));
        Achievables.NextQuest();
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CUSTOMER));

        Tutorial.Skip();
        Assert.Equal((false, false), (Tutorial.IsActive, Achievables.CurrentQuest!.IsTutorial));
        Assert.True(Achievables.ValidateDaily());
        Assert.False(Achievables.ValidateDaily());
        var (daily, current) = (Achievables.DailyQuest!, Achievables.CurrentQuest!);
        Assert.Equal((Currency.COINS, 1), (daily.Currency, daily.Reward));
        Assert.NotEqual(daily.Tag, current.Tag);
        heard.Clear();
        Achievables.Increment(daily.Tag, daily.Trigger, subTag: daily.SubTag + 99);
        Assert.True(daily.IsPending);
        Assert.True(Achievables.Increment(daily.Tag, daily.Trigger, subTag: daily.SubTag));
        Assert.Equal([$"{daily.Tag} {AchievableManager.QUEST_TYPE_DAILY}"], heard);
    }

    [Fact]
    public void ProgressSurvivesTheNightAndNewTrophies()
    {
        Achievables.Increment(AchievableTag.TROPHY_CLEAN_UP, 7);
        Achievables.Increment(AchievableTag.TUTORIAL_QUEST_SHELF, 1);
        Achievables.NextQuest();
        // As if an older game had not known the third level yet.
        Achievables.Trophies.RemoveAll(static t => t is { Tag: AchievableTag.TROPHY_CLEAN_UP, Level: 2 });
        Achievables.Save();
        host.Run(0.5);
        Achievables.Load(true);
        host.Run(0.5);
        Assert.Equal([7f, 7f, 7f], Achievables.GetTrophies(AchievableTag.TROPHY_CLEAN_UP).Select(static t => t.Value));
        Assert.Same(Achievables.TutorialQuests[1], Achievables.CurrentQuest);
    }

    [Fact]
    public void AReportThatFellShowsAsItIsAfterARestart()
    {
        Achievables.Increment(AchievableTag.TROPHY_TOTAL_HAPPINESS, 85, true);
        Achievables.Increment(AchievableTag.TROPHY_TOTAL_HAPPINESS, 5, true);
        float[] before = [.. Achievables.GetTrophies(AchievableTag.TROPHY_TOTAL_HAPPINESS).Select(static t => t.Value)];
        Assert.Contains(5, before);
        Achievables.Save();
        Achievables.Load(true);
        Assert.Equal(before, Achievables.GetTrophies(AchievableTag.TROPHY_TOTAL_HAPPINESS).Select(static t => t.Value));
    }

    [Fact]
    public void AGameFromAnOlderMachineHasItsDaysToo()
    {
        Tutorial.Skip();
        Achievables.GetEntity()!.m_LatestDailyDay = 500;
        Assert.True(Achievables.ValidateDaily());
        Assert.False(Achievables.ValidateDaily());
        var statistics = new StatisticsManager.ContentEntity(500);
        statistics.AddHappinessValue(0, 1, 500);
        statistics.AddHappinessValue(0, 1, 1);
        Assert.Equal([100, 100], statistics.Happiness[0][0].Data[StatisticsManager.PERIOD_WEEK][^2..]);
    }

    [Fact]
    public void ShelvesThatGrowInTheCatalogueCount()
    {
        Tutorial.Skip();
        while (Achievables.CurrentQuest!.Tag != AchievableTag.QUEST_UPGRADE_SHELVE)
            Achievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
        CashManager.DoTransaction(Currency.MONEY, 100_000, false);
        Assert.True(market.Upgrade(Build(ProductGroup.FRUITS_AND_VEGETABLES, 1, 1).Entity, true));
        Assert.Equal(1, Achievables.CurrentQuest.Value);
    }

    /// <summary>Most coins come from the scanner, where there is no market that could count them.</summary>
    [Fact]
    public void CoinsCountInEveryScene()
    {
        Tutorial.Skip();
        while (Achievables.CurrentQuest!.Tag != AchievableTag.QUEST_COLLECT_COINS)
            Achievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
        GameManager.GetInstance().Market!.Observer.Object.DestroyNow();
        CashManager.DoTransaction(Currency.COINS, 2, false);
        CashManager.DoTransaction(Currency.COINS, 1, true);
        Assert.Equal(2, Achievables.CurrentQuest.Value);
    }

    [Fact]
    public void EveryQuestThatCanBeDrawnCanBeDone()
    {
        Tutorial.Skip();
        for (int i = 0; i < 200; i++)
        {
            Achievables.NextQuest(AchievableManager.QUEST_TYPE_CURRENT);
            var quest = Achievables.CurrentQuest!;
            Assert.True(quest.Trigger > 0 && quest.Reward > 0, quest.ToString());
            Assert.DoesNotContain("{", quest.GetTitle() + quest.GetMessage());
            Assert.NotEqual(Currency.RND_PREMIUM, quest.Currency);
        }
    }
}
