using Backend;
using Varoland;

namespace Journeys;

/// <summary>The first visit to the scanner is a lesson, which nobody has to leave the house for.</summary>
public sealed class ScannerLessonJourney
{
    [Fact]
    public void TheMarketBehindTheScannerKeepsItsShape()
    {
        var host = Playing.Begin(51);
        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hear(static () => Scenes.Current == Scene.BARCODEGAME);
        ((MemoryScreen)host.Screen).Resize(640, 1040);
        host.Hand.Wait(0.2);
        var market = host.Find("Market")!;
        var (place, picture) = (market.Rect!, market.Get<Image>()!.Picture!);
        Assert.Equal(picture.Size.X / picture.Size.Y, place.Width / place.Height, 2);
        Assert.True(place.World.Width >= 640 && place.World.Height >= 1040);
        host.End();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task TheScannerIsLearntAnywhere(bool hasProducts)
    {
        await using var server = await GameServer.Start();
        string folder = Directory.CreateTempSubdirectory("lesson").FullName;
        var host = Playing.Begin(51, server: server.Address, folder: folder);
        // Without a country there is no list of products.
        if (hasProducts)
            TheLanguage.AreaCountryCode = Language.DE;
        Tutorial.Skip();
        TheAchievables.GetTutorial(AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN)!.Value = 0;
        TheAchievables.NextQuest();
        TheGame.Market!.Observer.ValidateNewQuestDialog();
        host.Hand.Wait(2);
        host.Keep($"lesson-{hasProducts}-1-quest");
        TheDialogs.Confirm(true);
        host.Hand.Wait(0.5);
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_BARCODE_SCAN));

        // The mascot has spoken of coins already.
        CashManager.DoTransaction(Currency.COINS, 1, false);
        int coins = CashManager.GetValue(Currency.COINS);
        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hear(static () => Scenes.Current == Scene.BARCODEGAME && !SceneLoader.GetInstance().IsActive);
        if (!hasProducts)
        {
            host.Hear(static () => TheDialogs.IsDialogShown());
            host.Hand.Wait(0.5);
            host.Keep($"lesson-{hasProducts}-2-no-products");
            host.Hand.Click("YesButton");
        }
        else
        {
            // Whoever has just opened the countries can choose in peace.
            host.Hear(static () => TheUI!.Find<UIProductPager>()!.Pages.Count > 0);
            host.Hand.Click("country_button");
            host.Hand.Wait(4);
            host.Keep("lesson-countries");
            Assert.True(host.Hand.Sees("Where do you shop?") && !TheDialogs.IsDialogShown());
            host.Hand.Press(Key.Escape);
        }
        host.Hear(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_REWARD));
        host.Hand.Wait(0.5);
        host.Keep($"lesson-{hasProducts}-3-reward");
        Assert.True(host.Hand.Sees("Quest done: Beep!"));
        host.Hand.Click("Collect");
        host.Hand.Wait(1);
        Assert.Equal(coins + 1, CashManager.GetValue(Currency.COINS));
        host.Keep($"lesson-{hasProducts}-4-next");
        Assert.False(Tutorial.IsActive);
        // The next quest has to fit the market.
        if (hasProducts)
            Assert.Null(TheAchievables.CurrentQuest);
        TheDialogs.Confirm(true);
        host.Hand.Wait(0.5);
        if (hasProducts)
            host.Hand.Press(Key.Escape);
        host.Arrive(1);
        Assert.True(TheAchievables.CurrentQuest is { IsTutorial: false, IsPending: true });
        host.End();
        Directory.Delete(folder, true);
    }
}
