namespace Varoland;

/// <summary>
/// Base of every view. Its content, the object with the canvas group, is switched on and off; the view itself stays alive and goes on
/// hearing calls. Initialising it twice does no harm.
/// </summary>
public abstract class UIComponent : Component
{
    public delegate void OnClickListener(int id);

    public const int BUTTON_CANCEL = 0;
    public const string ANIMATION_SLIDE_IN_LEFT = "SlideInLeft";
    public const string ANIMATION_SLIDE_OUT_LEFT = "SlideOutLeft";
    public const string ANIMATION_SLIDE_IN_RIGHT = "SlideInRight";
    public const string ANIMATION_SLIDE_OUT_RIGHT = "SlideOutRight";
    public const float FADING_DURATION_SECONDS = 0.25f;

    /// <summary>A view over the floor that appears larger than this is out of sight.</summary>
    public const float FADING_SCALE_THRESHOLD = 1.5f;

    const float SCALE_PER_ZOOM = 0.25f;

    CanvasGroup? canvasGroup;
    Animator? animator;
    bool isActive;

    public Event<Action> OnResumeEvent { get; } = new();
    public Event<Action> OnPauseEvent { get; } = new();
    public Event<OnClickListener> OnClickEvent { get; } = new();

    public CanvasTag Canvas { get; private set; }

    public CanvasGroup CanvasGroup => canvasGroup.Alive() ?? (canvasGroup = Below<CanvasGroup>(inactive: true) ?? Add<CanvasGroup>());

    public SceneObject Content => CanvasGroup.Object;

    public Animator? Animator => animator.Alive() ?? (animator = Below<Animator>());

    public bool IsActive
    {
        get => isActive;
        set
        {
            if (Replace(ref isActive, value))
                OnActiveStateChanged(value);
        }
    }

    public float Alpha
    {
        get => CanvasGroup.Alpha;
        set => CanvasGroup.Alpha = value;
    }
    public bool IsVisible
    {
        get => Alpha == 1;
        set => Alpha = value ? 1 : 0;
    }

    /// <summary>The zoom keeps a view over the floor within its visible range.</summary>
    public bool IsVisbileScale { get; private set; } = true;

    /// <summary>The view follows the camera's zoom; only views over the floor can.</summary>
    public bool Zoomable { get; set; }

    public string? LatestAnimation { get; private set; }
    public Vector3 Position
    {
        get => Object.Position;
        set => Object.Position = value;
    }
    public Vector2 Size
    {
        get => Object.Rect!.Size;
        set => Object.Rect!.Size = value;
    }

    public bool Clickable
    {
        get => CanvasGroup.BlocksPointer;
        set
        {
            CanvasGroup.BlocksPointer = value;
            OnClickableChanged(value);
        }
    }

    // ---- colours for buttons: at rest, under the pointer, pressed ----

    public static Color[] ColorSetDefault => [Color.White, Color.White, "#C8C8C8".ToColor()];
    public static Color[] ColorSetPrimary => ColorSet("primary_dark", "primary_dark", "primary_normal");
    public static Color[] ColorSetSecondary => ColorSet("secondary_normal", "secondary_normal", "secondary_pressed");
    public static Color[] ColorSetTertiary => ColorSet("tertiary_normal", "tertiary_normal", "tertiary_pressed");

    static Color[] ColorSet(params string[] names) => [.. names.Select(ResourceManager.GetColor)];

    // ---- life ----

    public virtual void Init(CanvasTag canvas, bool active = true) => Init(canvas, true, active);

    public virtual void Init(CanvasTag canvas, bool zoomable, bool active)
    {
        isActive = active;
        Canvas = canvas;
        Zoomable = Zoomable && canvas == CanvasTag.WORLD;
        IsVisbileScale = true;
        if (canvas == CanvasTag.WORLD)
            TheUI?.CameraController?.OnZoomEvent.Listen(this, OnZoomEvent);
        foreach (var nested in AllBelow<UIComponent>(inactive: true))
            if (nested != this)
                nested.Init(canvas, true);
        OnActiveStateChanged(active);
    }

    protected virtual void OnActiveStateChanged(bool active)
    {
        if (active)
        {
            if (Zoomable && TheUI?.CameraController is { } camera)
                SetZoom(camera.Zoom, false);
            Content.Active = true;
        }
        foreach (var view in AllBelow<UIComponent>())
            if (active)
                view.OnResume();
            else
                view.OnPause();
        if (!active)
            Content.Active = false;
    }

    protected internal virtual void OnResume() => OnResumeEvent.Tell();

    protected internal virtual void OnPause() => OnPauseEvent.Tell();

    protected virtual void OnClickableChanged(bool clickable) { }

    /// <summary>Redraws a view that shows data.</summary>
    public virtual void NotifyDataSetChanged() { }

    // ---- over the floor ----

    protected virtual void OnZoomEvent(float zoom)
    {
        if (IsActive && Zoomable)
            SetZoom(zoom);
    }

    public void SetZoom(float zoom, bool fadingEnabled = true)
    {
        float scale = zoom * SCALE_PER_ZOOM;
        Content.LocalScale = new(scale, scale, 1);
        bool visible = scale < FADING_SCALE_THRESHOLD;
        if (visible == (Alpha == 1))
            return;
        IsVisbileScale = visible;
        if (!fadingEnabled)
            IsVisible = visible;
    }

    public void SetPosition(Element element) => SetPosition(element, Vector3.Zero);

    public void SetPosition(Element element, Vector3 offset)
    {
        if (Canvas != CanvasTag.WORLD)
            return;
        Position = element.GetCenter() + offset;
    }

    public virtual void FadeIn() { }

    public virtual void FadeOut() { }

    // ---- clicks and animations ----

    protected virtual void OnClick(int id)
    {
        TheSounds.Play(SoundTag.FX_UI_BUTTON_TAP);
        OnClickEvent.Tell(l => l(id));
    }

    /// <summary>As if the player had pressed the button of that number.</summary>
    public void Press(int id) => OnClick(id);

    public void RemoveAllListeners() => OnClickEvent.Clear();

    /// <summary>Gives a button one listener, whatever it had before.</summary>
    protected static void Wire(Button button, Action listener)
    {
        button.ClearListeners();
        button.Clicked += listener;
    }

    protected void Wire(string button, Action listener) => Wire(Object.Find(button, inactive: true)!.Get<Button>()!, listener);

    public virtual void StartAnimation(string name)
    {
        if (Animator is not { } found)
            return;
        LatestAnimation = name;
        found.SetTrigger(name);
    }

    /// <summary>Called by the clips of the view's template when they end.</summary>
    public void InvokeAnimationEnd(string name) => OnAnimationEnd(name);

    protected virtual void OnAnimationEnd(string name) { }

    protected virtual void OnFadingCompleted(float alpha) { }
}
