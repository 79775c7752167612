namespace Varoland.Tests;

public sealed class GameFrameTests : SmallHost
{
    sealed class TestGame : UIGame<int, int>
    {
        public List<string> Calls { get; } = [];

        public override int GetReward() => 0;

        public override void Quit() => OnEnd(false);

        protected override void OnReset() => Calls.Add("reset");

        protected override void OnTimerPeriod(float time, float duration)
        {
            base.OnTimerPeriod(time, duration);
            Calls.Add("tick");
        }

        protected override void OnEnd(bool success)
        {
            base.OnEnd(success);
            Calls.Add($"end {success}");
            IsActive = false;
        }

        public static void Finish(bool success, int score) => Conclude(success, Currency.SCORE_MINI_GAME_1, score);
    }

    readonly TestGame game = new();

    public GameFrameTests()
    {
        Make("Game", game).Add(new SceneObject("Content").With(new CanvasGroup()));
        game.Init(CanvasTag.SCREEN);
    }

    [Fact]
    public void TimeThatRunsOutEndsAGameWellAndTheLastSecondsAreHeard()
    {
        List<string> heard = [];
        game.OnGameEventStart.Listen(host, _ => heard.Add("start"));
        game.OnGameEventEnd.Listen(host, _ => heard.Add("end"));
        game.StartGame([7], 60, false);
        Assert.Equal([7], game.Args!);
        host.Run(49.5);
        Assert.DoesNotContain(SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A, TheSounds.Sounds);
        host.Run(5);
        Assert.Contains(SoundTag.FX_EVENT_COUNTDOWN_SINGLE_A, TheSounds.Sounds);
        Assert.True(game.IsRunning);
        host.Run(6);
        Assert.Contains(SoundTag.FX_EVENT_COUNTDOWN_SINGLE_B, TheSounds.Sounds);
        Assert.Equal("end True", game.Calls[^1]);
        Assert.Equal(["start", "end"], heard);
    }

    [Fact]
    public void HidingARunningGameLosesItOnce()
    {
        game.StartGame();
        game.IsActive = false;
        Assert.Equal(["reset", "end False"], game.Calls);
        game.IsActive = true;
        game.IsActive = false;
        Assert.Equal(2, game.Calls.Count);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void APauseKeepsTheTimeOfForegroundGamesOnly(bool runInBackground, bool isStillRunning)
    {
        host.Clock.LocalTime = () => now.AddSeconds(Time.Now);
        game.StartGame(null, 10, runInBackground);
        game.PauseGame();
        host.Run(20);
        game.ResumeGame();
        host.Run(5);
        Assert.Equal(isStillRunning, game.IsRunning);
    }

    [Fact]
    public void OnlyABetterScoreOfAGameThatCountsIsKept()
    {
        foreach (var (success, score, best) in new[] { (true, 5, 5), (true, 3, 5), (false, 9, 5), (true, 8, 8) })
        {
            TestGame.Finish(success, score);
            Assert.Equal(best, CashManager.GetValue(Currency.SCORE_MINI_GAME_1));
        }
    }
}
