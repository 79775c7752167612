namespace Varoland.Tests;

public sealed class GameManagerTests : SmallHost
{
    readonly List<string> loaded = [];

    public GameManagerTests()
    {
        foreach (var scene in Enum.GetValues<Scene>())
            host.Templates.AddScene(scene.GetName(), static () => { });
        host.SceneLoaded.Listen(host, () => loaded.Add(host.SceneName));
        Time.Scale = 1;
    }

    [Fact]
    public void TheFirstStartOpensTheFirstMarketAndKnowsIt()
    {
        Assert.Equal(
            (true, TheGame.MARKET_INDEX_DEFAULT, now.Ticks / TimeSpan.TicksPerSecond),
            (TheGame.IsFirstStart, TheGame.MarketIndex, TheOptions.GetLong(Option.OPENING_DATE) / TimeSpan.TicksPerSecond)
        );
        TheGame.CommitCurrentMarket(2);
        TheGame.RestoreCurrentMarket();
        Assert.Equal((false, 2), (TheGame.IsFirstStart, TheGame.MarketIndex));
    }

    [Theory]
    [InlineData(false, "Intro")]
    [InlineData(true, "Market")]
    public void TheStoryComesFirstUnlessItIsSkipped(bool skip, string expected)
    {
        TheGame.StartGame(skip);
        host.Frame();
        Assert.Equal([expected], loaded);
        Assert.Equal(!skip, TheOptions.GetBool(GameManager.KEY_INTRO_PENDING, true));
    }

    [Fact]
    public void PassiveModeIsToldOnceAndEndsWithTheScene()
    {
        var heard = new List<bool>();
        TheGame.OnPassiveModeChangedEvent.Listen(host, heard.Add);
        TheGame.PassiveMode = true;
        TheGame.PassiveMode = true;
        Scenes.Load(Scene.HOME, autoHide: true, noSave: false);
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void TheMarketRestsAsLongAsSomethingCoversIt()
    {
        var heard = new List<bool>();
        TheGame.OnPassiveModeChangedEvent.Listen(host, heard.Add);
        var menu = new SceneObject("Menu").Add<Animator>();
        var dialog = new SceneObject("Dialog").Add<Animator>();
        TheGame.HoldPassiveMode(menu, true);
        TheGame.HoldPassiveMode(dialog, true);
        TheGame.HoldPassiveMode(menu, false);
        TheGame.HoldPassiveMode(menu, false);
        Assert.True(TheGame.PassiveMode);
        dialog.Object.Destroy();
        host.Frame();
        host.Frame();
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void TheOverlayGoesHalfASecondAfterTheSceneOrWaits()
    {
        var overlay = SceneLoader.GetInstance();
        Scenes.Load(Scene.HOME, autoHide: true, noSave: false);
        Assert.True(overlay.IsActive);
        host.Run(0.45);
        Assert.True(overlay.IsActive);
        host.Run(0.15);
        Assert.False(overlay.IsActive);

        Scenes.Load(Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Run(3);
        Assert.True(overlay.IsActive);
        Assert.Equal((Scene.BARCODEGAME, Scene.HOME), (Scenes.Current, Scenes.Previous));
        Scenes.HideLoader(0);
        Assert.False(overlay.IsActive);
    }

    [Fact]
    public void NothingIsSavedWhileTheSceneChangesOrTheGameIsReset()
    {
        var saved = new List<bool>();
        TheGame.Save(saved.Add);
        Scenes.Load(Scene.HOME, autoHide: true, noSave: true);
        TheGame.Save(saved.Add);
        host.Frame();
        TheGame.Save(saved.Add);
        TheGame.ResetGame(skipIntro: false);
        TheGame.Save(saved.Add);
        Assert.Equal([true, false, true, false], saved);
        host.Run(1);
        TheGame.Save(saved.Add);
        Assert.True(saved[^1]);
    }

    [Fact]
    public void AResetForgetsEverythingAndTellsTheStoryAgain()
    {
        TheGame.CommitCurrentMarket(2);
        TheOptions.SetBool(GameManager.KEY_INTRO_PENDING, false);
        CashManager.DoTransaction(Currency.MONEY, 5000, false);
        TheGame.ResetGame(skipIntro: false);
        host.Run(1);
        Assert.Equal(["AssetDownloader"], loaded);
        Assert.True(TheGame.IsIntroPending);
        Assert.Equal(
            (0, TheGame.MARKET_SEED_MONEY, true),
            (TheGame.MarketIndex, CashManager.GetValue(Currency.MONEY), TheGame.IsFirstStart)
        );
    }

    /// <summary>Customers of the old market would say goodbye to the new one.</summary>
    [Fact]
    public void NothingOfTheOldSceneEarnsForTheNewGame()
    {
        host.Frame();
        new SceneObject("Customer").Add<Earner>();
        host.Frame();
        TheGame.ResetGame(skipIntro: false);
        // A slow frame has many steps.
        host.Run(1, 0.25);
        Assert.Equal(["AssetDownloader"], loaded);
        Assert.Equal(Currency.SCORE.GetDefaultValue(), CashManager.GetValue(Currency.SCORE));
    }

    sealed class Earner : Component
    {
        protected override void Started()
        {
            Repeat(0, 0.001f, Earn);
            StartRoutine(Go());
        }

        protected override void EachStep() => Earn();

        protected override void EachFrame() => Earn();

        static IEnumerator<Wait> Go()
        {
            for (; ; )
            {
                Earn();
                yield return Wait.Step;
            }
        }

        static void Earn() => CashManager.DoTransaction(Currency.SCORE, 1, false);
    }

    [Fact]
    public void WithoutFocusTheGameStandsAndIsSaved()
    {
        TheGame.CommitCurrentMarket(1);
        CashManager.DoTransaction(Currency.MONEY, 7, false);
        host.SetFocused(false);
        Assert.Equal(0, Time.Scale);
        Assert.True(host.Preferences.Has("Kj6VXA7m_0"));
        host.SetFocused(true);
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData(5, 10)]
    [InlineData(1000, 600)]
    public void TheAutoSaveStaysWithinReason(float asked, float given)
    {
        TheGame.SetAutoSaveInterval(asked);
        Assert.Equal((given, given), (TheGame.AutoSaveInterval, TheOptions.GetFloat(Option.AUTO_SAVE_INTERVAL)));
    }

    [Theory]
    [InlineData(1023, 2000, false)]
    [InlineData(1022, 2000, true)]
    [InlineData(1023, 1999, true)]
    public void AWeakMachineHasLittleMemoryOrSpeed(int memory, int speed, bool weak) =>
        Assert.Equal(weak, GameManager.IsWeak(memory, speed));
}
