namespace Engine;

/// <summary>
/// Something that others want to hear of. Whoever begins to listen says in the same line when that ends, and a listener that fails keeps
/// neither the others nor the teller from going on.
/// </summary>
public sealed class Event<T>
    where T : Delegate
{
    (IMortal Owner, T Listener)[] listeners = [];

    /// <summary>Listens until the owner is destroyed. Who asks twice still hears once.</summary>
    public void Listen(IMortal owner, T listener)
    {
        if (!listeners.Contains((owner, listener)))
            listeners = [.. listeners.Where(static l => !l.Owner.IsDestroyed), (owner, listener)];
    }

    /// <summary>Calls each listener. During a <see cref="Deed"/> that waits: hand over what is so now, not where to look it up.</summary>
    public void Tell(Action<T> call)
    {
        if (listeners.Length > 0 && !Deed.Postpone(() => CallAll(call)))
            CallAll(call);
    }

    void CallAll(Action<T> call)
    {
        foreach (var (owner, listener) in listeners)
        {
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

public static class Telling
{
    public static void Tell(this Event<Action> happened) => happened.Tell(static l => l());

    public static void Tell<A>(this Event<Action<A>> happened, A what) => happened.Tell(l => l(what));
}
