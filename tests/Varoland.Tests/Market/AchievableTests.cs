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
