using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace Engine;

public sealed record HostOptions
{
    /// <summary>Where preferences and files live; nothing keeps them in memory.</summary>
    public string? DataFolder { get; init; }

    /// <summary>What it draws on, such as a <see cref="Window"/>; nothing draws to memory, in the size given here.</summary>
    public Screen? Screen { get; init; }

    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public int? Seed { get; init; }

    /// <summary>Added to every seed: the same tests with other luck.</summary>
    public static int Luck { get; set; }

    /// <summary>Offers what only those who build the game need.</summary>
    public bool Developer { get; init; }

    /// <summary>The game's server, if it isn't the one that its content names.</summary>
    public Uri? Server { get; init; }

    /// <summary>Plays with no server but the game's own, wherever the player was before.</summary>
    public bool StaysHome { get; init; }

    /// <summary>Keeps the game running while its window has no focus or is minimised.</summary>
    public bool RunUnfocused { get; init; }

    /// <summary>Seconds without any input after which the game counts as left, as if the window had lost the focus.</summary>
    public double LeftAloneAfter { get; init; } = double.PositiveInfinity;

    /// <summary>Plays sound into the void, but keeps its time.</summary>
    public bool Silent { get; init; } = true;

    /// <summary>Multiplies the game's time from the start, for automatic play.</summary>
    public float Speed { get; init; } = 1;
}

/// <summary>
/// Owns the tree of objects, the clock and the services, and runs them frame by frame. Hosts can be made and thrown away many times
/// in one process, with or without a window.
/// </summary>
public sealed partial class Host : IDisposable, IMortal
{
    [ThreadStatic]
    static Host? current;

    readonly ConcurrentQueue<Action> posted = new();
    readonly List<Component> unstarted = [];
    readonly List<Component> framed = [];
    readonly List<Component> stepped = [];
    readonly List<SceneObject> destroyedObjects = [];
    readonly List<Component> destroyedComponents = [];
    readonly Dictionary<Type, object> states = [];
    readonly List<Component> uncreated = [];
    readonly List<SceneObject> belowDestroyed = [];
    string? pendingScene;
    int building;
    bool disposed;

    /// <summary>What listens for as long as its host doesn't have to say when it ends.</summary>
    public bool IsDestroyed => disposed;

    public Host(HostOptions? options = null)
    {
        Options = options ?? new();
        current = this;
        Clock.Scale = Options.Speed;
        (Random, ScenicRandom) = Options.Seed + HostOptions.Luck is { } seed ? (new(seed), new(seed)) : (new Random(), new Random());
        PersistentRoot = new SceneObject(this, "Persistent");
        SceneRoot = new SceneObject(this, "Scene");
        CreateServices();
    }

    /// <summary>The host whose code runs on this thread.</summary>
    public static Host Current => current ?? throw new InvalidOperationException("No host runs on this thread");

    public static bool Exists => current != null;

    /// <summary>How numbers and dates are written while this host runs.</summary>
    public CultureInfo Culture
    {
        get;
        set
        {
            field = value;
            if (current == this)
                CultureInfo.CurrentCulture = value;
        }
    } = CultureInfo.CurrentUICulture;

    public HostOptions Options { get; }
    public Clock Clock { get; } = new();
    public Log Log { get; } = new();
    public Layers Layers { get; } = new();
    public Templates Templates { get; } = new();

    /// <summary>The one source of chance; seeded, a game plays the same twice.</summary>
    public Random Random { get; }

    /// <summary>For what is only seen and heard: who comes shopping doesn't depend on the weather.</summary>
    public Random ScenicRandom { get; }

    public Scheduler Scheduler => field ??= new(this);

    /// <summary>Parent of all that belongs to the loaded scene.</summary>
    public SceneObject SceneRoot { get; private set; }

    /// <summary>Parent of all that survives changes of scene.</summary>
    public SceneObject PersistentRoot { get; }

    /// <summary>Grows with every change to the tree's shape, for those who keep lists of what is in it.</summary>
    public int TreeVersion { get; internal set; }

    public string SceneName { get; private set; } = "";
    public bool IsQuitting { get; private set; }

    /// <summary>Who or what ends the game.</summary>
    public string? WhyQuit { get; private set; }

    /// <summary>Why nothing can go on.</summary>
    public FailureException? Failure { get; private set; }

    /// <summary>The old scene is gone, the new one not yet built.</summary>
    public Event<Action> SceneUnloaded { get; } = new();

    /// <summary>The new scene's objects exist; their start callbacks come next.</summary>
    public Event<Action> SceneLoaded { get; } = new();

    // ---- state of the game per host ----

    /// <summary>
    /// The one instance of a class of this host, made on first use. What other programs keep in static fields lives here, so that
    /// hosts never see each other.
    /// </summary>
    public T State<T>()
        where T : class, new()
    {
        if (states.TryGetValue(typeof(T), out object? state))
            return (T)state;
        var made = new T();
        if (states.TryAdd(typeof(T), made))
            return made;
        // Whoever asked for it meanwhile has the first one, and may listen to it.
        Log.Error($"{typeof(T).Name} needs itself while it is made");
        return (T)states[typeof(T)];
    }

    // ---- searches over everything ----

    public T? Find<T>(bool inactive = false)
        where T : class => SceneRoot.Below<T>(inactive) ?? PersistentRoot.Below<T>(inactive);

    public List<T> FindAll<T>(bool inactive = false)
        where T : class => [.. SceneRoot.AllBelow<T>(inactive), .. PersistentRoot.AllBelow<T>(inactive)];

    public SceneObject? Find(string name, bool inactive = false) => SceneRoot.Find(name, inactive) ?? PersistentRoot.Find(name, inactive);

    // ---- scenes ----

    /// <summary>Replaces the scene at the end of this frame, also by itself.</summary>
    public void LoadScene(string name) => pendingScene = name;

    /// <summary>A scene was asked for and comes at the end of this frame.</summary>
    public bool IsSceneChanging => pendingScene != null;

    void ChangeScene()
    {
        if (pendingScene is not { } name)
            return;
        pendingScene = null;
        var build = Templates.Scene(name);
        if (build == null)
        {
            Log.Error($"There is no scene {name}");
            return;
        }
        var old = SceneRoot;
        Destroy(old);
        Remove(old);
        Scheduler.Forget();
        Event.ForgetScene(this);
        SceneRoot = new SceneObject(this, "Scene");
        SceneName = name;
        Log.Info($"Scene {name}");
        SceneUnloaded.Tell();
        Build(
            () =>
            {
                // Where one part fails, the others can still be played.
                Guard(null, build);
                return SceneRoot;
            },
            null
        );
        SceneLoaded.Tell();
    }

    // ---- frames ----

    /// <summary>Runs an action on the host's thread in its next frame, also while the game stands still. May be called from any thread.</summary>
    public void Post(Action action) => posted.Enqueue(action);

    /// <summary>Lets another thread do what takes longer than a frame, and brings the result to the host's thread.</summary>
    public void Aside<T>(Func<T> work, Action<T> done) =>
        Task.Run(() =>
        {
            try
            {
                var result = work();
                Post(() => done(result));
            }
            catch (Exception e)
            {
                Post(() => Log.Error("Work aside failed", e));
            }
        });

    /// <summary>Makes this host the current one of the thread. Frames do it themselves; tests that change hosts call it.</summary>
    public void Enter()
    {
        current = this;
        CultureInfo.CurrentCulture = Culture;
    }

    /// <summary>Runs one frame that covers the given real seconds.</summary>
    public void Frame(double elapsed = 1 / 60.0)
    {
        if (disposed)
            return;
        current = this;
        long begun = Stopwatch.GetTimestamp();
        Clock.BeginFrame(elapsed);
        ReadWindow();
        Canvases.Fit();
        for (int n = posted.Count; n > 0 && posted.TryDequeue(out var action); n--)
            Guard(null, action);
        StartNew();
        while (Clock.NextStep())
            Step();
        Clock.EndSteps();
        DispatchInput();
        CallAll(framed, static c => c.EachFrame());
        Scheduler.RunFrame();
        long logic = Stopwatch.GetTimestamp();
        UpdateServices();
        long layout = Stopwatch.GetTimestamp();
        Draw();
        LastFrame = new(begun, logic, layout, Math.Max(drawn, layout), Stopwatch.GetTimestamp());
        Scheduler.RunEndOfFrame();
        ChangeScene();
        RemoveDestroyed();
    }

    /// <summary>Runs frames until so many seconds of real time have been played.</summary>
    public void Run(double seconds, double frame = 1 / 60.0)
    {
        for (double left = seconds; left > 1e-9; left -= frame)
            Frame(Math.Min(frame, left));
    }

    internal Gliding Gliding { get; } = new();

    void Step()
    {
        Gliding.BeginStep();
        CallAll(stepped, static c => c.EachStep());
        StepServices();
        Scheduler.RunStep();
    }

    void StartNew()
    {
        // What a start callback adds starts in the same round.
        for (int i = 0; i < unstarted.Count; i++)
        {
            var component = unstarted[i];
            if (component.WasStarted || !component.IsActiveAndEnabled)
                continue;
            component.WasStarted = true;
            Guard(component, component.Started);
        }
        unstarted.RemoveAll(static c => c.WasStarted || c.IsDestroyed || !c.Object.IsActiveInHierarchy);
    }

    void CallAll(List<Component> list, Action<Component> call)
    {
        int count = list.Count;
        bool anyDead = false;
        for (int i = 0; i < count; i++)
        {
            var component = list[i];
            if (component.IsDestroyed)
                anyDead = true;
            else if (!component.IsIdle && component.WasStarted && component.IsActiveAndEnabled)
            {
                try
                {
                    call(component);
                }
                catch (Exception e)
                {
                    Log.Error($"{component} failed", e);
                }
            }
        }
        if (anyDead)
            list.RemoveAll(static c => c.IsDestroyed);
    }

    /// <summary>Runs foreign code so that its failure ends only itself and is logged.</summary>
    public void Guard(object? owner, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Error(owner == null ? "A call failed" : $"{owner} failed", e);
        }
    }

    /// <summary>
    /// Runs a template's function. Creation callbacks wait until the whole tree stands below its parent, then run parents first.
    /// </summary>
    internal SceneObject Build(Func<SceneObject> build, SceneObject? parent)
    {
        SceneObject built;
        int before = SceneRoot.Children.Count;
        building++;
        try
        {
            built = build();
            built.Template = build;
            if (parent != null)
                built.SetParent(parent, keepWorldPlace: false);
        }
        catch when (building == 1)
        {
            // The loose parts would stay in the scene.
            while (SceneRoot.Children.Count > before)
                SceneRoot.Children[^1].DestroyNow();
            uncreated.Clear();
            throw;
        }
        finally
        {
            building--;
        }
        if (building > 0)
            return built;
        // Taken out first, as creation callbacks may build more.
        var created = uncreated.ToArray();
        uncreated.Clear();
        Awaken(built);
        // What the function put elsewhere in the tree.
        foreach (var component in created)
            Create(component);
        return built;
    }

    void Awaken(SceneObject what)
    {
        foreach (var component in what.Components.ToArray())
            Create(component);
        foreach (var child in what.Children.ToArray())
            Awaken(child);
    }

    internal void Added(Component component)
    {
        component.AwaitsCreation = true;
        if (building > 0)
            uncreated.Add(component);
        else
            Create(component);
    }

    void Create(Component component)
    {
        if (!component.AwaitsCreation || component.IsDestroyed)
            return;
        component.AwaitsCreation = false;
        if ((component.Wanted & Component.Callbacks.Frame) != 0)
            framed.Add(component);
        if ((component.Wanted & Component.Callbacks.Step) != 0)
            stepped.Add(component);
        Guard(component, component.Created);
        TellActive(component);
    }

    /// <summary>
    /// Tells a component whether its object is active, unless it knows. Callbacks may switch the object again meanwhile: each still hears
    /// of every beginning and its end in turn.
    /// </summary>
    internal void TellActive(Component component)
    {
        bool now = component.Object.IsActiveInHierarchy;
        if (component.IsDestroyed || component.AwaitsCreation || component.KnowsActive == now)
            return;
        component.KnowsActive = now;
        if (now)
        {
            if (!component.WasStarted)
                unstarted.Add(component);
            Guard(component, component.Activated);
        }
        else
        {
            component.StopRoutines();
            Guard(component, component.Deactivated);
        }
    }

    // ---- the end of things ----

    internal void Destroy(SceneObject what)
    {
        if (what.IsDestroyed)
            return;
        Mark(what);
        what.Parent?.ChildrenChanged();
        destroyedObjects.Add(what);
    }

    void Mark(SceneObject what)
    {
        if (what.IsDestroyed)
            return;
        what.IsDestroyed = true;
        TreeVersion++;
        foreach (var component in what.Components.ToArray())
            End(component);
        foreach (var child in what.Children.ToArray())
            Mark(child);
    }

    internal void Destroy(Component component)
    {
        if (component.IsDestroyed)
            return;
        End(component);
        destroyedComponents.Add(component);
    }

    void End(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.IsDestroyed = true;
        component.StopRoutines();
        if (component.AwaitsCreation)
            return;
        if (component.KnowsActive)
            Guard(component, component.Deactivated);
        Guard(component, component.Destroyed);
    }

    internal void Remove(SceneObject what)
    {
        destroyedObjects.Remove(what);
        what.Leave();
    }

    /// <summary>It was put below something destroyed, and ends with it unless somebody takes it away from there in time.</summary>
    internal void PutBelowDestroyed(SceneObject what) => belowDestroyed.Add(what);

    void RemoveDestroyed()
    {
        int count = belowDestroyed.Count;
        for (int i = 0; i < count; i++)
            if (belowDestroyed[i].Parent is { IsDestroyed: true })
                Destroy(belowDestroyed[i]);
        belowDestroyed.RemoveRange(0, count);
        foreach (var component in destroyedComponents)
            component.Object.Forget(component);
        destroyedComponents.Clear();
        foreach (var what in destroyedObjects)
            what.Leave();
        destroyedObjects.Clear();
    }

    // ---- the program's life ----

    void Tell(Action<Component> what)
    {
        foreach (var component in FindAll<Component>())
        {
            if (component.IsDestroyed)
                continue;
            Guard(component, () => what(component));
        }
    }

    /// <summary>The window was minimised or came back.</summary>
    public void SetPaused(bool paused)
    {
        Enter();
        Tell(c => c.AppPaused(paused));
        Speaker.IsMuted = paused;
        SaveServices();
    }

    public void SetFocused(bool focused)
    {
        Enter();
        Tell(c => c.AppFocused(focused));
        if (!focused)
            SaveServices();
    }

    /// <summary>Ends the game as soon as this frame is over.</summary>
    /// <param name="why">What the log says of it.</param>
    public void Quit(string why = "by the game itself")
    {
        WhyQuit ??= why;
        IsQuitting = true;
    }

    /// <summary>Ends the game at once, and saves nothing any more. Throw what it returns.</summary>
    public FailureException Fail(FailureException why)
    {
        Failure ??= why;
        Quit(why.Message);
        return why;
    }

    /// <summary>Runs the quit callbacks, saves, and destroys everything.</summary>
    public void Dispose()
    {
        if (disposed)
            return;
        Enter();
        IsQuitting = true;
        // What is still being typed is meant to stay.
        Guard(null, () => Pointer.Select(null));
        Tell(static c => c.AppQuitting());
        SaveServices();
        disposed = true;
        Destroy(SceneRoot);
        Destroy(PersistentRoot);
        Scheduler.Clear();
        DisposeServices();
        if (current == this)
            current = null;
    }
}
