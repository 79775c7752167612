using Varoland;

namespace Journeys;

/// <summary>The first coin: from the quest over the menu to the prize machine, and back.</summary>
public sealed class CoinJourney
{
    [Theory]
    [InlineData(1280, 720, Language.EN)]
    [InlineData(1024, 768, Language.DE)]
    public void TheFirstCoinFindsItsWay(int width, int height, Language language)
    {
        var host = Playing.Begin(5, width, height);
        TheLanguage.SetLanguage(language);
        TheHelp.SetActive(HelpTag.PREMIUM_GOODS_1, true, true);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE);
        Assert.Equal(1, CashManager.GetValue(Currency.COINS));
        host.Hand.Wait(1);
        host.ReadOn($"coin-{language}-1");
        host.Keep($"coin-{language}-2-arrow");

        host.Hand.Click("Button4");
        Assert.Equal([HelpTag.PREMIUM_GOODS_1, HelpTag.PREMIUM_GOODS_4], host.Listen($"coin-{language}-3"));
        host.Keep($"coin-{language}-3-menu");
        host.Hand.Click("Slot");
        host.Hand.Wait(1);
        host.Hand.Click("LeverButton");
        host.Hand.Until(static () => !TheUI!.Find<UISlotMachine>()!.SlotsRunning, 20, "the prize");
        host.Keep($"coin-{language}-4-prize");
        host.ReadOn($"coin-{language}-5");
        Assert.False(Tutorial.IsPending(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE));

        // One press of the key closes one thing.
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        host.Keep($"coin-{language}-6-empty");
        Assert.True(TheGame.PassiveMode);
        Assert.False(TheUI!.Find<UIHintArrow>()!.IsActive);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);
        Assert.True(TheUI!.Find<UIMarketMain>()!.IsActive);
        host.End();
    }
}
