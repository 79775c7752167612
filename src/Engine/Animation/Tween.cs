using System.Numerics;

namespace Engine;

/// <summary>Leads a value to a goal in game time. It ends silently with its object.</summary>
public sealed class Tween
{
    internal readonly SceneObject Owner;
    readonly float seconds;
    readonly float delay;
    readonly Func<float, float> ease;
    readonly Action<float> step;
    float time;
    bool begun;

    internal Tween(SceneObject owner, float seconds, Action<float> step, string ease, float delay)
    {
        (Owner, this.seconds, this.step, this.delay) = (owner, seconds, step, delay);
        this.ease = Ease.Named(ease);
        step(this.ease(0));
    }

    /// <summary>After the delay.</summary>
    public Action? Started { get; init; }

    public Action? Ended { get; init; }

    /// <summary>Goes there and back again, until it is stopped.</summary>
    public bool PingPong { get; init; }

    public bool IsDone { get; private set; }

    /// <summary>Leaves everything as it is now; no callback runs.</summary>
    public void Stop() => IsDone = true;

    internal void Advance(float by)
    {
        time += by;
        if (time < delay)
            return;
        if (!begun)
        {
            begun = true;
            Started?.Invoke();
        }
        float t = seconds <= 0 ? 1 : (time - delay) / seconds;
        if (PingPong)
        {
            t %= 2;
            step(ease(t > 1 ? 2 - t : t));
            return;
        }
        step(ease(Math.Min(1, t)));
        if (t < 1 || IsDone)
            return;
        IsDone = true;
        Ended?.Invoke();
    }
}

/// <summary>All tweens of a host.</summary>
public sealed class Tweens(Host host)
{
    readonly List<Tween> running = [];

    public int Count => running.Count;

    internal Tween Add(Tween tween)
    {
        running.Add(tween);
        return tween;
    }

    internal void Advance(float by)
    {
        if (by <= 0 || running.Count == 0)
            return;
        int count = running.Count; // What begins now moves from the next frame on.
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.Owner.IsDestroyed)
                tween.Stop();
            if (!tween.IsDone)
                host.Guard(tween.Owner, () => tween.Advance(by));
        }
        running.RemoveAll(static t => t.IsDone);
    }

    internal void Stop(SceneObject owner)
    {
        foreach (var tween in running)
            if (tween.Owner == owner)
                tween.Stop();
    }
}

public static class Tweening
{
    /// <summary>Calls a method each frame with the part of the way, from 0 to 1; the first time now, also when there is a delay.</summary>
    public static Tween Tween(
        this SceneObject owner,
        float seconds,
        Action<float> step,
        string ease = "linear",
        float delay = 0,
        Action? ended = null,
        Action? started = null,
        bool pingPong = false
    ) =>
        owner.Host.Tweens.Add(
            new(owner, seconds, step, ease, delay)
            {
                Ended = ended,
                Started = started,
                PingPong = pingPong,
            }
        );

    public static Tween ScaleTo(
        this SceneObject owner,
        Vector3 from,
        Vector3 to,
        float seconds,
        string ease = "easeOutBack",
        float delay = 0,
        Action? ended = null
    ) => owner.Tween(seconds, t => owner.LocalScale = Vector3.Lerp(from, to, t), ease, delay, ended);

    public static Tween MoveTo(
        this SceneObject owner,
        Vector3 from,
        Vector3 to,
        float seconds,
        string ease = "easeOutQuart",
        float delay = 0,
        Action? ended = null
    ) => owner.Tween(seconds, t => owner.Position = Vector3.Lerp(from, to, t), ease, delay, ended);

    /// <summary>Stops all tweens of this object where they are.</summary>
    public static void StopTweens(this SceneObject owner) => owner.Host.Tweens.Stop(owner);
}
