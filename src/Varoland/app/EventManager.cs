namespace Varoland;

/// <summary>Brings events to those who listen for exactly their class, inside the call that raises them.</summary>
public sealed class EventManager
{
    public delegate void EventDelegate<in T>(T e)
        where T : BaseEvent;

    readonly Dictionary<Type, Event<Action<BaseEvent>>> events = [];

    public static EventManager GetInstance() => Host.Current.State<EventManager>();

    /// <summary>Listens until the owner is destroyed.</summary>
    public void AddListener<T>(IMortal owner, EventDelegate<T> listener)
        where T : BaseEvent
    {
        if (!events.TryGetValue(typeof(T), out var known))
            events[typeof(T)] = known = new();
        known.Listen(owner, e => listener((T)e));
    }

    public void Invoke(BaseEvent e) => events.GetValueOrDefault(e.GetType())?.Tell(e);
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
