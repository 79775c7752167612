namespace Varoland;

/// <summary>
/// A manager with one instance per host, made on first use below the object "Manager", which survives changes of scene.
/// </summary>
public abstract class Singleton<T> : Component
    where T : Singleton<T>, new()
{
    public const string PARENT_GROUPT_NAME = "Manager";

    sealed class Slot
    {
        public T? Instance;
        public bool Destroyed;
    }

    static Slot Held => Host.Current.State<Slot>();

    /// <summary>The manager. It is there for as long as the game runs; only managers that end with the host use <see cref="TryGetInstance"/>.</summary>
    public static T GetInstance() => TryGetInstance() ?? throw new InvalidOperationException($"{typeof(T).Name} was destroyed");

    /// <summary>The manager, or nothing once it was destroyed, until another one is made.</summary>
    public static T? TryGetInstance()
    {
        var slot = Held;
        if (slot.Destroyed)
            return null;
        if (slot.Instance.Alive() is { } live)
            return live;
        var host = Host.Current;
        slot.Instance = host.Find<T>();
        if (slot.Instance != null)
            return slot.Instance;
        var group = host.Find(PARENT_GROUPT_NAME);
        if (group == null)
        {
            group = new SceneObject(PARENT_GROUPT_NAME);
            group.Persist();
        }
        // Stored before OnCreate runs, so that OnCreate and what it calls get this one and not a second.
        slot.Instance = new SceneObject(typeof(T).FullName!, group).Add<T>();
        slot.Instance.OnCreate();
        return slot.Instance;
    }

    /// <summary>Runs once on an instance that was made by <see cref="GetInstance"/>.</summary>
    protected virtual void OnCreate() { }

    protected override void Created() => Held.Destroyed = false;

    protected override void Destroyed() => Held.Destroyed = true;
}
