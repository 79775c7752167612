namespace Varoland.Tests;

public sealed class CheatTests : OpenMarket
{
    public CheatTests() => GameManager.DEBUG_CONSOLE = true;

    static void Say(string line) => CheatManager.GetInstance().HandleInputText(line);

    [Fact]
    public void ATrophyReachesTheWantedLevelAndTellsOnce()
    {
        var tag = AchievableManager.TrophyTags.First();
        var reached = new List<int>();
        TheAchievables.OnTrophyAchievedEvent.Listen(host, trophy => reached.Add(trophy.Level));
        Say("trophy 1 2");
        Assert.Equal([true, true, false], TheAchievables.GetTrophies(tag).Select(static t => t.IsComplete));
        Assert.Equal([1], reached);
        Say("trophy 1 0");
        Assert.All(TheAchievables.GetTrophies(tag), static t => Assert.Equal(0, t.Value));
        Say("trophy all");
        Assert.All(TheAchievables.Trophies, static t => Assert.True(t.IsComplete));
        Assert.Equal([1], reached);
    }

    [Fact]
    public void WhatIsUpgradedIsPaid()
    {
        var till = TheFloor.Checkouts[0];
        int price = (int)till.Entity.UpgradePrice;
        CashManager.DoTransaction(Currency.MONEY, CashManager.GetValue(Currency.MONEY) - price + 1, true);
        Say("upgrade checkout");
        Assert.Equal((1, price - 1), (till.Level, CashManager.GetValue(Currency.MONEY)));
        Say("cash 1");
        Say("upgrade checkout");
        Assert.Equal((2, 0), (till.Level, CashManager.GetValue(Currency.MONEY)));
    }

    [Fact]
    public void AfterAnAbsenceTheQuestOfTheDayIsAnnouncedAgain()
    {
        TheOptions.SetBool(Option.DAILY_QUEST_NOTICED, true);
        Say("abscence 2");
        Assert.False(TheOptions.GetBool(Option.DAILY_QUEST_NOTICED));
    }

    [Fact]
    public void FilmsKeepTheLimitsOfDevelopers()
    {
        var films = market.Observer.CommercialController;
        Assert.False(films.IsDue);
        Say("ad set 60");
        host.Run(61);
        Assert.True(films.IsDue);
        Say("ad day 1");
        films.CountOffer();
        Assert.False(films.IsDue);
        Say("ad reset");
        Assert.True(films.IsDue);
        Say("ad On");
        Say("ad off");
        Assert.False(films.IsDue);
    }

    [Fact]
    public void ANoticeIsTriedOnThisMachine()
    {
        var told = new List<string>();
        host.Notices.Teller = (title, text) => told.Add($"{title}: {text}");
        Say("push local Hello");
        Say("push Local Hello there");
        Assert.Equal(["Hello: none", "Hello: there"], told);
    }

    [Fact]
    public void ADeviceCanPretendToWander()
    {
        var data = ContentReader.Read<LocationDebugData>("Scriptables/LocationDebugData")[0];
        data.ActiveConfig = 2;
        Assert.Same(data.DummyLocations[1].location, data.GetLocation());
        data.RunAutomatically = true;
        var (first, second) = (data.GetLocation(), data.GetLocation());
        Assert.InRange(second.latitude - first.latitude, 0.009, 0.501);
        Assert.InRange(second.longitude - first.longitude, 0.009, 0.501);
    }
}
