namespace Engine;

/// <summary>The host's time. Game time advances with <see cref="Scale"/>; at 0 the game stands still and only input and drawing go on.</summary>
public sealed class Clock
{
    public const float STEP_SECONDS = 0.02f;
    const double LONGEST_FRAME = 0.33;

    double stepRest;
    bool inStep;
    double stepTime;
    double frameTime;

    /// <summary>Seconds of game time since the host was made; inside a step the time of that step.</summary>
    public double Now => inStep ? stepTime : frameTime;

    /// <summary>Game time that this frame covers, or the length of a step inside a step.</summary>
    public float Delta => inStep ? STEP_SECONDS : FrameDelta;

    public float FrameDelta { get; private set; }

    /// <summary>Real seconds since the host was made, whatever the scale.</summary>
    public double RealNow { get; private set; }

    public float RealDelta { get; private set; }
    public long FrameCount { get; private set; }
    public long StepCount { get; private set; }
    public float Scale { get; set; } = 1;

    /// <summary>The wall clock of hosts that get none of their own.</summary>
    public static Func<DateTime> Wall { get; set; } = static () => DateTime.Now;

    /// <summary>The wall clock; tests put their own here.</summary>
    public Func<DateTime> LocalTime { get; set; } = Wall;

    internal void BeginFrame(double elapsed)
    {
        FrameCount++;
        RealDelta = (float)elapsed;
        RealNow += elapsed;
        FrameDelta = (float)(Math.Min(elapsed, LONGEST_FRAME) * Scale);
        stepTime = frameTime - stepRest;
        frameTime += FrameDelta;
        stepRest += FrameDelta;
    }

    /// <summary>Enters the next due step, if there is one.</summary>
    internal bool NextStep()
    {
        // Half a thousandth of a step of slack, so that frames of exactly one step never alternate between none and two.
        inStep = Scale > 0 && stepRest >= STEP_SECONDS * 0.9995;
        if (!inStep)
            return false;
        stepRest -= STEP_SECONDS;
        stepTime += STEP_SECONDS;
        StepCount++;
        return true;
    }

    internal void EndSteps() => inStep = false;

    internal bool IsInStep => inStep;

    /// <summary>How much of the time to the next step is over.</summary>
    internal float StepPart => (float)Math.Clamp(stepRest / STEP_SECONDS, 0, 1);
}

/// <summary>The time of the current host, for the game's code.</summary>
public static class Time
{
    static Clock Clock => Host.Current.Clock;

    public static double Now => Clock.Now;
    public static float Delta => Clock.Delta;
    public static float Step => Clock.STEP_SECONDS;
    public static double RealNow => Clock.RealNow;
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = value;
    }
    public static DateTime Local => Clock.LocalTime();
}
