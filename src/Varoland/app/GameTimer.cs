namespace Varoland;

/// <summary>A countdown by the wall clock that tells each frame how far it is.</summary>
public sealed class GameTimer : Component
{
    DateTime endTime;
    DateTime pausedAt;

    public bool RunInBackground { get; private set; }
    public bool UseTimeScale { get; private set; }
    public float Duration { get; private set; }
    public bool CanPaused { get; private set; }
    public bool IsRunning { get; private set; }
    public bool IsPaused { get; private set; }

    public Action<float>? OnProgress { get; set; }
    public Action? TimerExpaired { get; private set; }

    /// <summary>Hears whether it runs.</summary>
    public Action<bool>? TimerStatusChanged { get; private set; }

    /// <param name="runInBackground">Goes on while the window is away.</param>
    /// <param name="useTimeScale">Stands still with the game.</param>
    public void InitTimer(
        bool runInBackground,
        bool useTimeScale,
        float duration,
        bool canPause,
        Action<float>? onProgress,
        Action? timeExpired,
        Action<bool>? timerStatusChanged
    )
    {
        (RunInBackground, UseTimeScale, Duration, CanPaused) = (runInBackground, useTimeScale, duration, canPause);
        (OnProgress, TimerExpaired, TimerStatusChanged) = (onProgress, timeExpired, timerStatusChanged);
    }

    public void StartTimer()
    {
        IsPaused = false;
        endTime = Time.Local.AddMilliseconds((long)(Duration * 1000));
        SetRunning(true);
    }

    public void StopTimer() => SetRunning(false);

    public void PauseTimer()
    {
        if (!CanPaused || IsPaused)
            return;
        IsPaused = true;
        pausedAt = Time.Local;
    }

    public void ResumeTimer()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        endTime += Time.Local - pausedAt;
    }

    /// <summary>From 0 to 1.</summary>
    public float GetProgress() => Duration <= 0 ? 1 : 1 - Math.Clamp(GetRemainingTIme() / Duration, 0, 1);

    /// <summary>Seconds until the end.</summary>
    public float GetRemainingTIme() => (float)(endTime - (IsPaused ? pausedAt : Time.Local)).TotalSeconds;

    protected override void AppPaused(bool paused)
    {
        if (RunInBackground && !UseTimeScale)
            return;
        if (paused)
            PauseTimer();
        else
            ResumeTimer();
    }

    protected override void EachFrame()
    {
        if (!IsRunning || IsPaused)
            return;
        OnProgress?.Invoke(GetProgress());
        if (GetRemainingTIme() >= 0)
            return;
        Host.Log.Info("finished Timer");
        SetRunning(false);
        TimerExpaired?.Invoke();
    }

    void SetRunning(bool running)
    {
        if (IsRunning == running)
            return;
        IsRunning = running;
        TimerStatusChanged?.Invoke(running);
    }
}
