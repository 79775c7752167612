namespace Engine;

/// <summary>What a routine waits for; written as <c>yield return Wait.Seconds(2)</c>.</summary>
public readonly struct Wait
{
    internal enum Kind
    {
        Frame,
        Step,
        Seconds,
        EndOfFrame,
        Routine,
        Task,
        Until,
    }

    internal readonly Kind Type;
    internal readonly double Amount;
    internal readonly object? For;

    Wait(Kind type, double amount = 0, object? what = null) => (Type, Amount, For) = (type, amount, what);

    public static Wait Frame => new(Kind.Frame);
    public static Wait Step => new(Kind.Step);

    /// <summary>After drawing.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Seconds of game time; 0 or less means the next frame.</summary>
    public static Wait Seconds(double seconds) => new(Kind.Seconds, seconds);

    public static Wait Until(Routine routine) => new(Kind.Routine, 0, routine);

    /// <summary>Goes on also while the game stands still.</summary>
    public static Wait Until(Task task) => new(Kind.Task, 0, task);

    /// <summary>Asked once a frame, also while the game stands still.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);
}

/// <summary>A running routine. It can be stopped, and waited for by another one.</summary>
public sealed class Routine
{
    internal readonly Component Owner;
    internal readonly IEnumerator<Wait> Steps;
    internal readonly string? Key;
    internal Wait Waiting;
    internal double Due;
    internal long SinceFrame;

    internal Routine(Component owner, IEnumerator<Wait> steps, string? key) => (Owner, Steps, Key) = (owner, steps, key);

    public bool IsDone { get; internal set; }

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Owner.Routines?.Remove(this);
        // A routine that stops itself is still running: its iterator ends at its next wait.
        if (!IsRunning)
            Close();
    }

    internal bool IsRunning;

    /// <summary>Lets the iterator tidy up after itself; what fails there fails alone.</summary>
    internal void Close() => Owner.Host.Guard(Owner, Steps.Dispose);
}
