namespace Varoland;

/// <summary>The canvas on which a view lives.</summary>
public enum CanvasTag
{
    SCREEN = 0,
    WORLD = 1,
}

/// <summary>
/// Owns the user interface of a scene: finds, creates, shows and hides views on its two canvases. A view is known by the name of its
/// object, which by default is the name of its class.
/// </summary>
public sealed class UI : Component
{
    const string PATH = "Prefabs/UI/";

    sealed class Instance
    {
        public UI? Value;
    }

    CameraController? cameraController;
    SceneObject? uiLock;

    public Canvas CanvasScreen { get; private set; } = null!;
    public Canvas CanvasWorld { get; private set; } = null!;
    public CameraController? CameraController =>
        cameraController.Alive() ?? (cameraController = Host.Find<CameraController>(inactive: true));

    /// <summary>Hint arrows may show.</summary>
    public bool HintsEnabled { get; set; }

    /// <summary>The interface of the loaded scene, if it has one.</summary>
    public static UI? GetInstance()
    {
        if (!Host.Exists)
            return null;
        var instance = Host.Current.State<Instance>();
        return instance.Value.Alive() ?? (instance.Value = Host.Current.Find<UI>());
    }

    protected override void Created()
    {
        var canvases = AllBelow<Canvas>(inactive: true);
        CanvasScreen = canvases.First(c => c.Object.Name == nameof(CanvasScreen));
        CanvasWorld = canvases.First(c => c.Object.Name == nameof(CanvasWorld));
        CanvasWorld.Camera = CameraController?.UICamera;
        uiLock = CanvasScreen.Object.Child(0);
        LockEnabled = false;
        InitViews(CanvasScreen, CanvasTag.SCREEN);
        InitViews(CanvasWorld, CanvasTag.WORLD);

        static void InitViews(Canvas canvas, CanvasTag tag)
        {
            foreach (var child in canvas.Object.Children.ToArray())
                child.Get<UIComponent>()?.Init(tag, true);
        }
    }

    Canvas CanvasOf(CanvasTag tag) => tag == CanvasTag.WORLD ? CanvasWorld : CanvasScreen;

    // ---- views ----

    static string NameOf<T>(string? name) => string.IsNullOrEmpty(name) ? typeof(T).Name : name;

    public T? Find<T>(string? name = null)
        where T : UIComponent => Below<T>(inactive: true, NameOf<T>(name));

    public T? Create<T>(CanvasTag canvas, string? name = null, bool active = true)
        where T : UIComponent, new() => Create<T, T>(canvas, name, active);

    /// <summary>The view of that name, or a new one from the template of the second class.</summary>
    public T? Create<T, TTemplate>(CanvasTag canvas, string? name = null, bool active = true)
        where T : UIComponent, new()
        where TTemplate : UIComponent
    {
        if (Find<T>(name) is { } present)
            return present;
        string path = PATH + typeof(TTemplate).Name;
        if (ResourceManager.GetPrefab(path) is not { } build)
        {
            Host.Log.Warning($"Prefab not found: {path}");
            return null;
        }
        var built = build(CanvasOf(canvas).Object);
        built.Name = NameOf<T>(name);
        var view = built.GetOrAdd<T>();
        view.Init(canvas, active);
        return view;
    }

    public T? Show<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new()
    {
        var view = Find<T>(name) ?? Create<T>(canvas, name);
        if (view != null)
            view.IsActive = true;
        return view;
    }

    /// <summary>A view that never showed is made hidden, so screens can prepare it.</summary>
    public T? Hide<T>(CanvasTag canvas, string? name = null)
        where T : UIComponent, new()
    {
        if (Find<T>(name) is not { } view)
            return Create<T>(canvas, name, false);
        view.IsActive = false;
        return view;
    }

    public bool Destroy<T>(string? name = null)
        where T : UIComponent
    {
        if (Find<T>(name) is not { } view)
            return false;
        view.Object.Destroy();
        return true;
    }

    public void SetOnTop<T>(string? name = null)
        where T : UIComponent => SetOnTop(Find<T>(name));

    public void SetOnTop(UIComponent? component) => component?.Object.MoveToFront();

    // ---- all at once ----

    /// <summary>An invisible cover above everything that catches every touch.</summary>
    public bool LockEnabled
    {
        get => uiLock.Alive()?.IsActiveInHierarchy ?? false;
        set
        {
            if (uiLock.Alive() is not { } cover)
                return;
            cover.Active = value;
            // A dialog may have come up over it.
            if (value && cover.Parent!.Child(cover.SiblingIndex + 1) != null)
                cover.MoveToFront();
        }
    }

    /// <summary>What a touch would reach without the cover, which stays where it is among the dialogs.</summary>
    public SceneObject? FindBehindLock(Vector2 at)
    {
        uiLock!.Active = false;
        var there = Host.Pointer.At(at);
        uiLock.Active = true;
        return there;
    }

    /// <summary>While the floor is dragged, views let the pointer through; afterwards those, too, that were hidden meanwhile.</summary>
    public void SetClickable(bool clickable)
    {
        foreach (var view in AllBelow<UIComponent>(inactive: clickable))
            view.Clickable = clickable;
    }
}
