/*
 * Holds routines, which are iterators that hand back what they wait for, and delayed calls, both
 * tied to an owner. A routine runs at once to its first wait; after that RunStep, RunFrame and
 * RunEndOfFrame each test the waits of their own kinds and advance what is ready. RunFrame makes
 * the due calls before it looks at routines. Ending is done by marking: IsDone and Cancelled take
 * effect immediately, while the lists are swept later, so loops over them stay valid.
 */
namespace Engine;

/// <summary>Runs routines and delayed calls of a host at their moment in the frame.</summary>
public sealed class Scheduler(Host host)
{
    sealed class Call
    {
        public required IMortal Owner;
        public required Action Method;
        public double Due;
        public double Every;
        /// <summary>
        /// The frame of the request; the call has to wait for a later one, even with a delay of 0.
        /// </summary>
        public long SinceFrame;
        public bool Cancelled;
    }

    readonly List<Routine> routines = [];
    readonly List<Call> calls = [];
    readonly List<Routine> running = [];
    readonly List<Call> dueCalls = [];

    public int RoutineCount => routines.Count;
    public int CallCount => calls.Count;

    internal Routine Start(Component owner, IEnumerator<Wait> steps, string? key)
    {
        var routine = new Routine(owner, steps, key);
        if (owner.IsDestroyed || !owner.Object.IsActiveInHierarchy)
        {
            host.Log.Warning($"No routine starts on the inactive {owner}");
            // Already done, so another routine that waits for this one goes on instead of hanging.
            routine.IsDone = true;
            steps.Dispose();
            return routine;
        }
        (owner.Routines ??= []).Add(routine);
        // Runs before the routine is listed, so one that ends without waiting never enters the
        // list.
        Advance(routine);
        if (!routine.IsDone)
            routines.Add(routine);
        return routine;
    }

    void Advance(Routine routine)
    {
        bool more = false;
        routine.IsRunning = true;
        try
        {
            more = routine.Steps.MoveNext();
        }
        catch (Exception e)
        {
            host.Log.Error($"A routine of {routine.Owner} failed", e);
        }
        routine.IsRunning = false;
        // After a failure more is still false, so it ends here too. A routine that stopped itself
        // during MoveNext left its closing to this place.
        if (routine.IsDone || !more)
        {
            routine.IsDone = true;
            routine.Owner.Routines?.Remove(routine);
            routine.Close();
            return;
        }
        routine.Waiting = routine.Steps.Current;
        // With the clock at 10, Seconds(2) is due at 12; a negative amount counts as 0.
        routine.Due = host.Clock.Now + Math.Max(0, routine.Waiting.Amount);
        routine.SinceFrame = host.Clock.FrameCount;
    }

    internal void RunStep() => Run(r => r.Waiting.Type == Wait.Kind.Step);

    internal void RunEndOfFrame() => Run(r => r.Waiting.Type == Wait.Kind.EndOfFrame);

    internal void RunFrame()
    {
        RunCalls();
        // Only Frame and Seconds insist on a later frame, and only Seconds needs a moving clock. A
        // failed or cancelled task counts as completed too.
        Run(r =>
            r.Waiting.Type switch
            {
                Wait.Kind.Frame => r.SinceFrame < host.Clock.FrameCount,
                Wait.Kind.Seconds => r.SinceFrame < host.Clock.FrameCount && host.Clock.Now >= r.Due && host.Clock.Scale > 0,
                Wait.Kind.Routine => ((Routine)r.Waiting.For!).IsDone,
                Wait.Kind.Task => ((Task)r.Waiting.For!).IsCompleted,
                Wait.Kind.Until => ((Func<bool>)r.Waiting.For!)(),
                _ => false,
            }
        );
    }

    void Run(Func<Routine, bool> ready)
    {
        if (routines.Count == 0)
            return;
        running.Clear();
        foreach (var routine in routines)
            if (!routine.IsDone && IsReady(routine, ready))
                running.Add(routine);
        // A copy, as a routine may start others or bring the host back in here.
        var now = running.ToArray();
        // Checked again because a routine advanced earlier in this loop may have stopped a later
        // one.
        foreach (var routine in now)
            if (!routine.IsDone)
                Advance(routine);
        routines.RemoveAll(static r => r.IsDone);
    }

    /// <summary>A condition that fails ends its routine, like any other failure in it.</summary>
    bool IsReady(Routine routine, Func<Routine, bool> ready)
    {
        try
        {
            return ready(routine);
        }
        catch (Exception e)
        {
            host.Log.Error($"A routine of {routine.Owner} failed", e);
            routine.Stop();
            return false;
        }
    }

    /// <summary>Lets go of what belongs to destroyed things.</summary>
    internal void Forget()
    {
        routines.RemoveAll(static r => r.IsDone);
        calls.RemoveAll(static c => c.Cancelled || c.Owner.IsDestroyed);
    }

    void RunCalls()
    {
        if (host.Clock.Scale <= 0 || calls.Count == 0)
            return;
        dueCalls.Clear();
        foreach (var call in calls)
            if (host.Clock.Now >= call.Due && call.SinceFrame < host.Clock.FrameCount)
                dueCalls.Add(call);
        if (dueCalls.Count == 0)
            return;
        // Equal due times keep the order in which the calls were added.
        foreach (var call in dueCalls.OrderBy(static c => c.Due).ToArray())
        {
            if (call.Cancelled || call.Owner.IsDestroyed)
                continue;
            // Settled before the method runs, so it can cancel or schedule itself again. Counting
            // from Due keeps the rhythm: due at 5, every 2, run at 5.3, next at 7.
            if (call.Every > 0)
                call.Due += call.Every;
            else
                call.Cancelled = true;
            host.Guard(call.Owner, call.Method);
        }
        calls.RemoveAll(static c => c.Cancelled || c.Owner.IsDestroyed);
    }

    internal void Delay(IMortal owner, float seconds, Action method, double every = 0)
    {
        if (owner.IsDestroyed)
            return;
        calls.Add(
            new Call
            {
                Owner = owner,
                Method = method,
                Every = every,
                Due = host.Clock.Now + Math.Max(0, seconds),
                SinceFrame = host.Clock.FrameCount,
            }
        );
    }

    internal void Cancel(IMortal owner, Action? method)
    {
        // Marked as well as removed, since RunCalls may be working through its own copy.
        foreach (var call in calls)
            if (call.Owner == owner && (method == null || call.Method == method))
                call.Cancelled = true;
        calls.RemoveAll(static c => c.Cancelled);
    }

    internal bool IsPending(IMortal owner, Action method) => calls.Exists(c => !c.Cancelled && c.Owner == owner && c.Method == method);

    internal void Clear()
    {
        // A copy, because stopping disposes iterators, and their finally blocks may start
        // routines.
        foreach (var routine in routines.ToArray())
            routine.Stop();
        routines.Clear();
        calls.Clear();
    }
}
