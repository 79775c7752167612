using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Something that others want to hear of. Whoever begins to listen says in the same line when that ends, and a listener that fails keeps
/// neither the others nor the teller from going on.
/// </summary>
public sealed class Event<T> : Event
    where T : Delegate
{
    List<(IMortal Owner, T Listener)> listeners = [];

    /// <summary>Listens until the owner is destroyed. Who asks twice still hears once.</summary>
    public void Listen(IMortal owner, T listener)
    {
        if (listeners.Contains((owner, listener)))
            return;
        // Those who are gone leave before the list grows. Who is just telling goes on with the old one.
        if (listeners.Count == listeners.Capacity)
            ForgetDead();
        if (listeners.Count == 0)
            Host.Current.State<Heard>().All.TryAdd(this, null);
        listeners.Add((owner, listener));
    }

    private protected override void ForgetDead() => listeners = [.. listeners.Where(static l => !l.Owner.IsDestroyed)];

    public bool HasListeners => listeners.Exists(static l => !l.Owner.IsDestroyed);

    /// <summary>Forgets everybody, as what tells begins a new life.</summary>
    public void Clear() => listeners = [];

    /// <summary>Calls each listener. During a <see cref="Deed"/> that waits: hand over what is so now, not where to look it up.</summary>
    public void Tell(Action<T> call)
    {
        if (listeners.Count == 0)
            return;
        if (Deed.IsUnderWay)
            TellLater(call);
        else
            TellNow(call);
    }

    // On its own, so that only what waits takes memory: people who walk tell all the time.
    void TellLater(Action<T> call) => Deed.Postpone(() => TellNow(call));

    /// <summary>For what can't wait, whatever is being done.</summary>
    internal void TellNow(Action<T> call)
    {
        var told = listeners;
        for (int i = 0, count = told.Count; i < count; i++)
        {
            var (owner, listener) = told[i];
            if (owner.IsDestroyed)
                continue;
            try
            {
                call(listener);
            }
            catch (Exception e)
            {
                Host.Current.Log.Error($"{owner} failed to hear of something", e);
            }
        }
    }
}

/// <summary>What all events have in common, whatever they tell.</summary>
public abstract class Event
{
    /// <summary>With a scene go those who listened there, so that nothing keeps them in memory.</summary>
    internal static void ForgetScene(Host host)
    {
        foreach (var (heard, _) in host.State<Heard>().All)
            heard.ForgetDead();
    }

    private protected abstract void ForgetDead();

    private protected sealed class Heard
    {
        public ConditionalWeakTable<Event, object?> All { get; } = [];
    }
}

public static class Telling
{
    public static void Tell(this Event<Action> happened) => happened.Tell(static l => l());

    public static void Tell<A>(this Event<Action<A>> happened, A what) => happened.Tell(l => l(what));
}
