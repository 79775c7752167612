namespace Varoland;

public delegate void OnTimerEventListener(float time, float duration);

/// <summary>
/// Counts down for its owner, who calls <see cref="Update"/> once a frame: in game time, so that it stands still with the game, or by
/// the wall clock, so that it goes on while the game is in the background.
/// </summary>
public sealed class ScheduledTimer(
    float duration,
    float period,
    bool loop,
    OnTimerEventListener? onTimerPeriodEvent,
    OnTimerEventListener? onTimerExpirationEvent,
    bool runInBackground
)
{
    double time;
    double startTime;
    double startPeriodTime;

    /// <summary>When the latest pause began; after it, how long it was.</summary>
    double pausedTime;
    bool isPaused;
    DateTime endTime;

    public float Duration => duration;
    public float Period => period;
    public bool Loop => loop;
    public bool RunInBackground => runInBackground;
    public bool IsRunning { get; private set; }

    /// <summary>Seconds left as of the last update.</summary>
    public float Remaining => (float)(duration - time);

    public void Start()
    {
        Reset();
        endTime = Time.Local.AddMilliseconds((long)(duration * 1000));
        IsRunning = true;
    }

    public void Stop()
    {
        IsRunning = false;
        Reset();
    }

    public void Pause()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        isPaused = true;
        pausedTime = Time.Now;
    }

    /// <summary>Goes on after a pause. A timer that stands for another reason stays as it is.</summary>
    public void Resume()
    {
        if (!isPaused)
            return;
        isPaused = false;
        IsRunning = true;
        pausedTime = Time.Now - pausedTime;
        startTime += pausedTime;
        startPeriodTime += pausedTime;
    }

    public void Update()
    {
        if (!IsRunning)
            return;
        if (runInBackground)
        {
            if (endTime > Time.Local)
                return;
            Stop();
            onTimerExpirationEvent?.Invoke(duration + 1, duration);
            return;
        }
        double now = Time.Now;
        time = now - startTime;
        if (now - startPeriodTime > period)
        {
            startPeriodTime = now;
            onTimerPeriodEvent?.Invoke((float)time, duration);
        }
        // The period's listener may have stopped or paused this timer.
        if (!IsRunning || time <= duration)
            return;
        float elapsed = (float)time;
        if (loop)
            Start();
        else
            Stop();
        onTimerExpirationEvent?.Invoke(elapsed, duration);
    }

    /// <summary>From 0 to 1 by the wall clock.</summary>
    public float GetTimerProgress() =>
        duration <= 0 ? 1 : 1 - (float)Math.Clamp((endTime - Time.Local).TotalMilliseconds / (duration * 1000), 0, 1);

    void Reset()
    {
        time = 0;
        isPaused = false;
        pausedTime = 0;
        startTime = startPeriodTime = Time.Now;
    }

    public override string ToString() =>
        $"ScheduledTimer[Duration: {duration}, Period: {period}, Loop: {loop}, Time: {time}, Paused: {pausedTime}, Running: {IsRunning}]";
}
