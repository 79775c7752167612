namespace Engine;

public enum ControlState
{
    Normal,
    Highlighted,
    Pressed,
    Selected,
    Disabled,
}

/// <summary>A thing that can be pressed, chosen or typed into, and that looks accordingly.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerShape
{
    /// <summary>Colours between two states: few, so that equal controls share their pictures.</summary>
    const int FADE_STEPS = 4;
    const float FADE_SECONDS = 0.1f;

    static readonly Color Pressed = Color.Parse("C8C8C8");
    static readonly Color Disabled = Color.Parse("C8C8C880");

    /// <summary>Even the quickest tap is seen.</summary>
    const double SHORTEST_PRESS = 0.08;

    bool isOver;
    bool isPressed;
    double pressedAt = double.NegativeInfinity;
    Color from;
    Color to;
    float faded = 1;

    public bool Interactable { get; set; } = true;

    /// <summary>The graphic that wears the state's colour; by default the first one on the object.</summary>
    public Graphic? Target
    {
        get => field.Alive() ?? Get<Graphic>();
        set;
    }

    /// <summary>Whether the player can use it now.</summary>
    public bool IsUsable => Interactable && IsActiveAndEnabled;

    public virtual ControlState State =>
        !IsUsable ? ControlState.Disabled
        : isOver && (isPressed || Host.Clock.RealNow - pressedAt < SHORTEST_PRESS) ? ControlState.Pressed
        : Host.Pointer.Selected == Object ? ControlState.Selected
        : isOver ? ControlState.Highlighted
        : ControlState.Normal;

    /// <summary>Whether the Tab key stops here.</summary>
    public virtual bool TakesTab { get; init; }

    public virtual PointerShape ShapeOver => IsUsable ? PointerShape.Hand : PointerShape.Arrow;

    public void OnPointerEnter(PointerEvent e) => isOver = true;

    public void OnPointerExit(PointerEvent e) => isOver = false;

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPressed = true;
        pressedAt = Host.Clock.RealNow;
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        if (e.IsDragging)
            pressedAt = double.NegativeInfinity;
    }

    protected internal override void Activated() => Settle();

    protected internal override void Deactivated()
    {
        isOver = isPressed = false;
        Settle();
    }

    // ---- the state's colour ----

    /// <summary>What the picture's colour is multiplied with, unless a <see cref="PressLook"/> shows the state.</summary>
    Color ColorOfState =>
        Get<PressLook>() != null ? Color.White
        : State == ControlState.Pressed ? Pressed
        : State == ControlState.Disabled ? Disabled
        : Color.White;

    /// <summary>Takes it at once.</summary>
    void Settle()
    {
        (to, faded) = (ColorOfState, 1);
        if (Target is { } target)
            target.Tint = to;
    }

    protected internal override void EachFrame()
    {
        var wanted = ColorOfState;
        if (wanted != to)
            (from, to, faded) = (Target?.Tint ?? to, wanted, 0);
        if (faded >= 1)
            return;
        faded = Math.Min(faded + Host.Clock.RealDelta / FADE_SECONDS, 1);
        if (Target is { } target)
            target.Tint = Color.Lerp(from, to, MathF.Ceiling(faded * FADE_STEPS) / FADE_STEPS);
    }

    // ---- the Tab key ----

    /// <summary>
    /// Gives the keys to the next control in the order of the tree that a player could click now, round and round. Lists scroll to it.
    /// </summary>
    internal static void SelectNext(Host host, bool backwards)
    {
        var all = host.FindAll<Control>().FindAll(static c => c.TakesTab && c.IsUsable && c.CanBeReached);
        if (all.Count == 0)
            return;
        int now = all.FindIndex(c => c.Object == host.Pointer.Selected);
        int next = now < 0 ? (backwards ? all.Count - 1 : 0) : (now + (backwards ? all.Count - 1 : 1)) % all.Count;
        host.Pointer.Select(all[next].Object);
        all[next].Above<ScrollView>()?.Reveal(all[next].Object);
    }

    bool CanBeReached => Host.Hand.CanPress(Object) || (Above<ScrollView>() is { } list && Host.Hand.CanPress(list.Viewport.Object));
}
