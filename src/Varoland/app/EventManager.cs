namespace Varoland;

/// <summary>Brings events to those who listen for exactly their class, inside the call that raises them.</summary>
public sealed class EventManager
{
    public delegate void EventDelegate<in T>(T e)
        where T : BaseEvent;

    readonly Dictionary<Type, Delegate> events = [];

    public static EventManager GetInstance() => Host.Current.State<EventManager>();

    public void AddListener<T>(EventDelegate<T> listener)
        where T : BaseEvent => events[typeof(T)] = Delegate.Combine(events.GetValueOrDefault(typeof(T)), listener);

    public void RemoveListener<T>(EventDelegate<T> listener)
        where T : BaseEvent
    {
        if (!events.TryGetValue(typeof(T), out var all))
            return;
        if (Delegate.Remove(all, listener) is { } rest)
            events[typeof(T)] = rest;
        else
            events.Remove(typeof(T));
    }

    public void Invoke<T>(T e)
        where T : BaseEvent
    {
        // By the event's own class, which may derive from the one that the caller knows it by.
        if (!events.TryGetValue(e.GetType(), out var all))
            return;
        foreach (var listener in all.GetInvocationList())
            if (listener is EventDelegate<T> direct)
                direct(e);
            else
                listener.DynamicInvoke(e);
    }
}

public abstract class BaseEvent;

/// <summary>Something that the player can move about.</summary>
public interface IMoveable;

/// <summary>Something was moved; both places are cells of the floor.</summary>
public sealed class MoveEvent(IMoveable moveable, Vector3 fromPosition, Vector3 toPosition) : BaseEvent
{
    public IMoveable Moveable => moveable;
    public Vector3 FromPosition => fromPosition;
    public Vector3 ToPosition => toPosition;

    public T? TryGetObject<T>()
        where T : class => moveable as T;
}
