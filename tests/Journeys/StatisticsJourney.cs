using Varoland;

namespace Journeys;

/// <summary>A look at the numbers of a busy week.</summary>
public sealed class StatisticsJourney
{
    [Fact]
    public void NothingIsToldOfCustomersWhoAreStillToCome()
    {
        var host = Playing.Begin(5);
        Playing.ExplainAgain();
        host.Hand.Click(host.Find("Mood")!);
        Assert.Empty(host.Listen());
        host.Hand.Press(Key.Escape);
        StatisticsManager.GetInstance().AddHappinessValue(1, 0.8f, GameClock.GetInstance().Days);
        host.Hand.Wait(1);
        host.Hand.Click(host.Find("Mood")!);
        host.Hand.Wait(2);
        host.Keep("stat-first-day");
        Assert.Equal(HelpTag.MAIN_MENU_STATISTICS_2, host.Listen()[0]);
        host.End();
    }

    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void TheFirstVisitLeadsThroughAllPages(int width, int height, Language language)
    {
        var host = Playing.Begin(5, width, height);
        TheLanguage.SetLanguage(language);
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        var statistics = StatisticsManager.GetInstance();
        var random = new Random(3);
        int today = GameClock.GetInstance().Days;
        for (int day = today; day < today + 5; day++)
        {
            // A day has passed.
            TheOptions.SetFloat("Uc2WZWPdT2", (day + 0.5f) * 86400);
            GameClock.GetInstance().Restore();
            for (int age = 0; age < 3; age++)
                statistics.AddHappinessValue(age, 0.3f + 0.1f * (day - today) + 0.25f * random.NextSingle(), day);
        }
        for (int age = 0; age < 3; age++)
            statistics.AddCustomerNumber(age, 40 + age * 25);
        foreach (var (i, product) in TheLists.Products.Take(6).Index())
            statistics.AddProductPurchase(i % 3, product, 90 - i * 13);
        // A reward that waits on another page is not what was asked for.
        var quest = TheAchievables.CurrentQuest!;
        TheAchievables.Increment(quest.Tag, quest.Trigger, subTag: quest.SubTag);
        Assert.True(TheAchievables.IsQuestDone);
        Playing.ExplainAgain();

        host.Hand.Click(host.Find("Mood")!);
        // The mood was asked for, so the first page comes last.
        Assert.Equal(
            [
                HelpTag.MAIN_MENU_STATISTICS_2,
                HelpTag.MAIN_MENU_STATISTICS_3,
                HelpTag.MAIN_MENU_STATISTICS_4,
                HelpTag.MAIN_MENU_STATISTICS_1,
            ],
            host.Listen("stat-" + language)
        );
        host.Hand.Click("Earlier");
        host.Hand.Wait(1);
        host.Keep($"stat-{language}-1");
        Assert.True(host.Hand.Sees("196"));
        // Nothing comes before the first page, nor after the last one.
        Assert.Null(host.Find("Earlier"));
        host.Hand.Click(TheUI!.Find<UIStatisticsCustomers>()!.Below<UIChoices>()!.Object.Children[1]);
        Assert.False(host.Hand.Sees("196"));
        for (int page = 2; page <= 4; page++)
        {
            host.Hand.Click("Later");
            host.Hand.Wait(1);
            host.Keep($"stat-{language}-{page}");
        }
        Assert.Equal((true, false), (host.Find("Earlier") != null, host.Find("Later") != null));
        host.Hand.Press(Key.Escape);
        host.End();
    }
}
