using static System.FormattableString;

namespace Varoland.Tests;

public sealed class ScheduledTimerTests : SmallHost
{
    readonly List<string> heard = [];

    ScheduledTimer Timer(float duration, float period = 1, bool loop = false, bool background = false) =>
        new(
            duration,
            period,
            loop,
            (time, _) => heard.Add(Invariant($"tick {time:0.00}")),
            (time, _) => heard.Add(Invariant($"end {time:0.00}")),
            background
        );

    void Play(ScheduledTimer timer, double seconds)
    {
        for (double t = 0; t < seconds - 1e-9; t += 0.25)
        {
            host.Frame(0.25);
            now = now.AddSeconds(0.25);
            timer.Update();
        }
    }

    [Fact]
    public void ItTicksAfterMoreThanAPeriodAndEndsAfterMoreThanItsDuration()
    {
        var timer = Timer(2.5f);
        timer.Start();
        Play(timer, 5);
        Assert.Equal(["tick 1.25", "tick 2.50", "end 2.75"], heard);
        Assert.False(timer.IsRunning);
    }

    [Fact]
    public void APauseMovesTheEnd()
    {
        var timer = Timer(2, period: 10);
        timer.Start();
        Play(timer, 1);
        timer.Pause();
        Play(timer, 5);
        timer.Resume();
        Play(timer, 1);
        Assert.Empty(heard);
        Play(timer, 0.25);
        Assert.Equal(["end 2.25"], heard);
    }

    [Fact]
    public void OnlyAPausedTimerResumes()
    {
        var timer = Timer(2);
        timer.Resume();
        Assert.False(timer.IsRunning);
        timer.Start();
        timer.Stop();
        timer.Resume();
        Assert.False(timer.IsRunning);
    }

    [Fact]
    public void InTheBackgroundTheWallClockCounts()
    {
        var timer = Timer(10, background: true);
        timer.Start();
        timer.Pause();
        Time.Scale = 0;
        now = now.AddSeconds(11);
        Assert.Equal(1, timer.GetTimerProgress());
        timer.Resume();
        timer.Update();
        Assert.Equal(["end 11.00"], heard);
    }

    [Fact]
    public void ALoopGoesOn()
    {
        var timer = Timer(1, period: 10, loop: true);
        timer.Start();
        Play(timer, 3);
        Assert.Equal(["end 1.25", "end 1.25"], heard);
        Assert.True(timer.IsRunning);
    }

    [Fact]
    public void AGameTimerTellsItsProgressAndStandsStillInAPause()
    {
        var timer = new SceneObject("Timer").Add<GameTimer>();
        timer.InitTimer(
            false,
            false,
            1,
            true,
            p => heard.Add(Invariant($"{p:0.00}")),
            () => heard.Add("end"),
            runs => heard.Add($"runs {runs}")
        );
        timer.StartTimer();
        Tick(0.5);
        timer.PauseTimer();
        Tick(5);
        timer.ResumeTimer();
        Tick(0.25);
        Tick(0.5);
        Tick(0.5);
        Assert.Equal(["runs True", "0.50", "0.75", "1.00", "runs False", "end"], heard);

        void Tick(double seconds)
        {
            now = now.AddSeconds(seconds);
            host.Frame(seconds);
        }
    }
}
