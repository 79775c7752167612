using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// A behaviour of a scene object. Override the callbacks that are needed; the others cost nothing.
/// </summary>
public abstract class Component : IMortal
{
    [Flags]
    internal enum Callbacks
    {
        None = 0,
        Frame = 1,
        Step = 2,
        Trigger = 4,
    }

    static readonly ConcurrentDictionary<Type, Callbacks> Known = new();

    internal readonly Callbacks Wanted;
    internal bool WasStarted;
    internal bool AwaitsCreation;

    /// <summary>Was told that its object is active, and not yet of the end of that.</summary>
    internal bool KnowsActive;
    internal List<Routine>? Routines;
    bool enabled = true;

    protected Component() => Wanted = Known.GetOrAdd(GetType(), FindCallbacks);

    /// <summary>The object that carries this component; set before <see cref="Created"/> runs.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>Has nothing to do in frames and steps until this is switched off again; among hundreds, skipping it counts.</summary>
    protected internal bool IsIdle { get; set; }

    /// <summary>For properties that have more to do when their value is another one.</summary>
    protected static bool Replace<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        return true;
    }

    public Host Host => Object.Host;
    public string Name => Object.Name;
    public bool IsDestroyed { get; internal set; }

    /// <summary>Off: no frames, steps, drawing or hits for this component; its object goes on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            EnabledChanged();
        }
    }

    /// <summary>Alive, switched on, and on an object that is active with all its ancestors.</summary>
    public bool IsActiveAndEnabled => !IsDestroyed && enabled && Object.IsActiveInHierarchy;

    // ---- callbacks ----

    /// <summary>Runs inside the call that adds the component or builds its template, parents first.</summary>
    protected internal virtual void Created() { }

    /// <summary>Runs once, before the first step or frame in which the object is active.</summary>
    protected internal virtual void Started() { }

    /// <summary>Runs once a frame, after pointer and keys, also while the time scale is 0.</summary>
    protected internal virtual void EachFrame() { }

    /// <summary>Runs once a step of <see cref="Clock.STEP_SECONDS"/>: none or several times a frame.</summary>
    protected internal virtual void EachStep() { }

    /// <summary>The object became active in the hierarchy (also on creation, after <see cref="Created"/>).</summary>
    protected internal virtual void Activated() { }

    /// <summary>The object became inactive in the hierarchy, or is being destroyed while active.</summary>
    protected internal virtual void Deactivated() { }

    protected internal virtual void Destroyed() { }

    /// <summary>The window was minimised or came back.</summary>
    protected internal virtual void AppPaused(bool paused) { }

    protected internal virtual void AppFocused(bool focused) { }

    protected internal virtual void AppQuitting() { }

    /// <summary>A moving body entered a trigger collider of this object.</summary>
    protected internal virtual void TriggerEntered(BoxCollider other) { }

    protected virtual void EnabledChanged() { }

    // ---- parts of the object ----

    public T? Get<T>()
        where T : class => Object.Get<T>();

    public T Add<T>()
        where T : Component, new() => Object.Add<T>();

    public T GetOrAdd<T>()
        where T : Component, new() => Object.GetOrAdd<T>();

    public T? Below<T>(bool inactive = false, string? name = null)
        where T : class => Object.Below<T>(inactive, name);

    public List<T> AllBelow<T>(bool inactive = false, string? name = null)
        where T : class => Object.AllBelow<T>(inactive, name);

    public T? Above<T>()
        where T : class => Object.Above<T>();

    // ---- routines and delayed calls ----

    /// <summary>
    /// Starts a routine; its first part runs inside this call. It ends with this component, when stopped, and when the object
    /// becomes inactive. On an inactive object nothing starts.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps, string? key = null) => Host.Scheduler.Start(this, steps, key);

    /// <summary>Stops every routine that was started on this component, or those that were started under the key.</summary>
    public void StopRoutines(string? key = null)
    {
        if (Routines == null)
            return;
        foreach (var routine in Routines.ToArray())
            if (key == null || routine.Key == key)
                routine.Stop();
    }

    /// <summary>
    /// Calls a method after seconds of game time; 0 means the next frame. Several calls may be pending. They survive deactivation
    /// and end with the component.
    /// </summary>
    public void Delay(float seconds, Action method) => Host.Scheduler.Delay(this, seconds, method, 0);

    /// <summary>Calls a method again and again until it is cancelled.</summary>
    public void Repeat(float first, float every, Action method) => Host.Scheduler.Delay(this, first, method, every);

    /// <summary>Cancels the pending calls of a method, or all of this component.</summary>
    public void CancelDelay(Action? method = null) => Host.Scheduler.Cancel(this, method);

    public bool IsDelayPending(Action method) => Host.Scheduler.IsPending(this, method);

    /// <summary>Destroys this component alone, at the end of the frame.</summary>
    public void DestroyComponent() => Host.Destroy(this);

    public override string ToString() => $"{GetType().Name} of {Object?.Name}";

    static Callbacks FindCallbacks(Type type)
    {
        var found = Callbacks.None;
        if (Overrides(nameof(EachFrame)))
            found |= Callbacks.Frame;
        if (Overrides(nameof(EachStep)))
            found |= Callbacks.Step;
        if (Overrides(nameof(TriggerEntered)))
            found |= Callbacks.Trigger;
        return found;

        bool Overrides(string name) =>
            type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
    }
}

/// <summary>Something that can be destroyed while others still refer to it.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Mortals
{
    /// <summary>The thing itself, or nothing once it was destroyed. References to destroyed things are normal; this makes them safe.</summary>
    public static T? Alive<T>(this T? thing)
        where T : class, IMortal => thing is { IsDestroyed: false } ? thing : null;

    public static bool IsAlive(this IMortal? thing) => thing is { IsDestroyed: false };
}
