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

    /// <summary>
    /// The manager. Nothing once it was destroyed, until somebody makes another one: code that runs at the end of things
    /// must expect that.
    /// </summary>
    public static T GetInstance()
    {
        var slot = Held;
        if (slot.Destroyed)
            return null!;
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
        // Stored before OnCreate runs, so that whoever asks meanwhile gets this one and not a second.
        slot.Instance = new SceneObject(typeof(T).FullName!, group).Add<T>();
        slot.Instance.OnCreate();
        return slot.Instance;
    }

    /// <summary>Runs once on an instance that was made by <see cref="GetInstance"/>.</summary>
    protected virtual void OnCreate() { }

    protected override void Created() => Held.Destroyed = false;

    protected override void Destroyed() => Held.Destroyed = true;
}
