namespace Varoland.Tests;

public sealed class TrophyTests : OpenMarket
{
    static AchievableManager Achievables => AchievableManager.GetInstance();

    [Fact]
    public void StepsCountForAllLevelsAndTheHighestIsCelebratedOnce()
    {
        var achieved = new List<int>();
        Achievables.OnTrophyAchievedEvent += t => achieved.Add(t.Level);
        Assert.False(Achievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 9));
        Assert.False(Achievables.IsTrophyAchieved(AchievableTag.TROPHY_SELL_BANANAS));
        Assert.True(Achievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 1));
        Assert.True(Achievables.IsTrophyAchieved(AchievableTag.TROPHY_SELL_BANANAS));
        Assert.Equal(10, Achievables.GetTrophy(AchievableTag.TROPHY_SELL_BANANAS, 1)!.Value);
        Assert.True(Achievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 5000));
        Assert.False(Achievables.Increment(AchievableTag.TROPHY_SELL_BANANAS, 1));
        Assert.Equal([0, 2], achieved);
    }

    [Fact]
    public void WhatWasCountedIsKept()
    {
        Achievables.Increment(AchievableTag.TROPHY_CLEAN_UP, 7);
        Achievables.Save();
        host.Run(0.2);
        Achievables.Load(true);
        host.Run(0.2);
        Assert.Equal(7, Achievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!.Value);
        Achievables.Clear();
        Assert.Equal(0, Achievables.GetTrophy(AchievableTag.TROPHY_CLEAN_UP, 0)!.Value);
    }
}
