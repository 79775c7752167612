namespace Varoland.Tests;

public sealed class TrophyTests : OpenMarket
{
    [Fact]
    public void StepsCountForAllLevelsAndTheHighestIsCelebratedOnce()
    {
        var achieved = new List<int>();
        TheAchievables.OnTrophyAchievedEvent.Listen(host, t => achieved.Add(t.Level));
        Assert.False(TheAchievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 9));
        Assert.False(TheAchievables.IsTrophyAchieved(AchievableTag.TROPHY_SELL_BANANAS));
        Assert.True(TheAchievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 1));
        Assert.True(TheAchievables.IsTrophyAchieved(AchievableTag.TROPHY_SELL_BANANAS));
        Assert.Equal(10, TheAchievables.GetTrophy(AchievableTag.TROPHY_SELL_BANANAS, 1)!.Value);
        Assert.True(TheAchievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 5000));
        Assert.False(TheAchievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 1));
        Assert.Equal([0, 2], achieved);
    }

    /// <summary>Somebody may find the scanner before anybody has spoken of it.</summary>
    [Fact]
    public void OnlyALessonThatWasGivenIsAQuestDone()
    {
        var lesson = TheAchievables.GetTutorial(AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN)!;
        Assert.Equal("", lesson.GetPraise());
        lesson.Noticed = true;
        Assert.NotEqual("", lesson.GetPraise());
    }

    [Fact]
    public void WhatWasCountedIsKept()
    {
        TheAchievables.Increment(AchievableTag.TROPHY_CLEAN_UP, 7);
        TheAchievables.Save();
        host.Run(0.2);
        TheAchievables.Load(true);
        host.Run(0.2);
        Assert.Equal(7, TheAchievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!.Value);
        TheAchievables.Clear();
        Assert.Equal(0, TheAchievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!.Value);
    }
}
