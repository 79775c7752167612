using System.Numerics;

namespace Engine;

/// <summary>
/// Moves content that is larger than the view: by drags that glide on, by the wheel and by bars. Of views inside each other a drag
/// goes to the innermost one that can move along it. Content that is smaller rests where its pivot says.
/// </summary>
public sealed class ScrollView : Component, IPotentialDrag, IDragChoice, IBeginDrag, IDrag, IEndDrag, IScroll
{
    /// <summary>Canvas units for a notch of the wheel at a sensitivity of 1.</summary>
    const float Notch = 14;

    const float WheelRate = 16, SpringRate = 14, RubberBand = 0.55f;

    /// <summary>Speed lost each second besides the part, so that a glide ends instead of creeping on.</summary>
    const float Friction = 60;

    /// <summary>A press on content that is faster only stops it.</summary>
    const float CatchSpeed = 250;

    // Inside, everything is counted from the content's start: x to the right, y downwards.
    readonly DragSpeed speed = new();
    Vector2 scrolled, wheelLeft, dragFrom, dragStart, toldAt, toldSize, knownSize;
    Vector2 asked = new(0, 1);
    bool isDragging, isAsked;

    /// <summary>What moves; its parent is the view that it shows through.</summary>
    public RectTransform? Content
    {
        get => field.Alive();
        set
        {
            if (field == value) return;
            field = value;
            knownSize = default;
            if (Object != null && value != null) NormalizedPosition = new(0, 1);
        }
    }

    public RectTransform Viewport => Content?.Object.Parent?.Rect ?? Object.Rect!;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Glides on after a drag.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The part of its speed that gliding content keeps each second.</summary>
    public float Deceleration { get; set; } = 0.12f;

    /// <summary>Gives way at the ends and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>How far the wheel moves the content.</summary>
    public float Sensitivity { get; set; } = 8;

    public ScrollBar? HorizontalBar
    {
        get => field.Alive();
        set
        {
            if (field != null) field.Changed -= MoveAcross;
            field = value;
            if (value != null) value.Changed += MoveAcross;
        }
    }

    public ScrollBar? VerticalBar
    {
        get => field.Alive();
        set
        {
            if (field != null) field.Changed -= MoveDown;
            field = value;
            if (value != null) value.Changed += MoveDown;
        }
    }

    void MoveAcross(float to) => HorizontalPosition = to;
    void MoveDown(float to) => VerticalPosition = to;

    /// <summary>The content moved or changed its size, by whatever reason. Comes with the normalised position.</summary>
    public event Action<Vector2>? Changed;

    /// <summary>Drops every listener, those of the template included.</summary>
    public void ClearListeners() => Changed = null;

    /// <summary>How fast the content moves, in canvas units a second, y upwards.</summary>
    public Vector2 Velocity
    {
        get => Flip(speed.At(Host.Clock.RealNow));
        set => speed.Set(Flip(value));
    }

    public bool IsDragging => isDragging;

    // ---- places ----

    /// <summary>
    /// From (0, 0), which shows the content's lower left corner, to (1, 1). What is set also holds for the size that the next layout
    /// gives the content. An axis that is no number stays as it is.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (isAsked) return asked;
            var excess = Excess;
            return new(excess.X > 0 ? scrolled.X / excess.X : 0, excess.Y > 0 ? 1 - scrolled.Y / excess.Y : 1);
        }
        set
        {
            var now = NormalizedPosition;
            asked = new(float.IsFinite(value.X) ? value.X : now.X, float.IsFinite(value.Y) ? value.Y : now.Y);
            speed.Set(Vector2.Zero);
            wheelLeft = Vector2.Zero;
            if (!isAsked) Layout.Then(this, Settle);
            isAsked = true;
            PutAsked();
        }
    }

    public float HorizontalPosition { get => NormalizedPosition.X; set => NormalizedPosition = new(value, float.NaN); }
    public float VerticalPosition { get => NormalizedPosition.Y; set => NormalizedPosition = new(float.NaN, value); }

    /// <summary>Moves as little as needed to show something inside the content.</summary>
    public void Reveal(SceneObject what, float margin = 12)
    {
        if (Content == null || what.Rect is not { } rect) return;
        var corner = Viewport.Object.ToLocal(what.ToWorld(new(rect.Local.X, rect.Local.Top, 0)));
        // From the view's upper left corner, y downwards.
        var start = new Vector2(corner.X - Viewport.Local.X, Viewport.Local.Top - corner.Y) - new Vector2(margin);
        var end = start + rect.Size + new Vector2(2 * margin) - Viewport.Size;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis)) continue;
            float by = start[axis] < 0 ? start[axis] : end[axis] > 0 ? Math.Min(end[axis], start[axis]) : 0;
            scrolled[axis] = Math.Clamp(scrolled[axis] + by, 0, Excess[axis]);
        }
        Put();
    }

    Vector2 ContentSize => Content is { } c ? c.Size * new Vector2(c.Object.LocalScale.X, c.Object.LocalScale.Y) : Vector2.Zero;

    Vector2 Excess => Vector2.Max(ContentSize - Viewport.Size, Vector2.Zero);

    bool CanMove(int axis) => (axis == 0 ? Horizontal : Vertical) && Excess[axis] > 0.5f;

    static Vector2 Flip(Vector2 way) => way * new Vector2(-1, 1);

    void PutAsked()
    {
        var excess = Excess;
        scrolled = new Vector2(asked.X, 1 - asked.Y) * excess;
        Put();
    }

    void Settle()
    {
        // What is hidden has no layout yet.
        if (!isAsked || !Object.IsActiveInHierarchy) return;
        PutAsked();
        isAsked = false;
    }

    /// <summary>Brings the content to its place, and tells of it if that is a new one.</summary>
    void Put()
    {
        if (Content is not { } content) return;
        var (view, size, scale) = (Viewport, ContentSize, content.Object.LocalScale);
        var low = new Vector2(-scrolled.X, view.Size.Y - size.Y + scrolled.Y);
        for (int axis = 0; axis < 2; axis++)
            if (size[axis] <= view.Size[axis]) low[axis] += (view.Size[axis] - size[axis]) * (axis == 0 ? content.Pivot.X : content.Pivot.Y - 1);
        var at = view.Local.Min + low + content.Pivot * size;
        if (Vector2.DistanceSquared(at, new(content.Object.LocalPosition.X, content.Object.LocalPosition.Y)) > 1e-5f)
            content.Object.LocalPosition = new(at, content.Object.LocalPosition.Z);
        knownSize = size - view.Size;
        Tell(size);
    }

    void Tell(Vector2 size)
    {
        var at = NormalizedPosition;
        Show(HorizontalBar, 0, at.X);
        Show(VerticalBar, 1, at.Y);
        if (scrolled == toldAt && size == toldSize) return;
        (toldAt, toldSize) = (scrolled, size);
        Changed?.Invoke(at);

        void Show(ScrollBar? bar, int axis, float position)
        {
            if (bar is not { Object: not null }) return;
            bar.Object.Active = CanMove(axis);
            bar.Size = size[axis] > 0 ? Viewport.Size[axis] / size[axis] : 1;
            bar.SetSilently(position);
        }
    }

    /// <summary>Where the content is, should others have moved it.</summary>
    Vector2 Read(RectTransform content)
    {
        var corner = new Vector2(content.Object.LocalPosition.X, content.Object.LocalPosition.Y) - content.Pivot * ContentSize - Viewport.Local.Min;
        return new(-corner.X, corner.Y + ContentSize.Y - Viewport.Size.Y);
    }

    // ---- movement ----

    protected internal override void Created()
    {
        if (!isAsked) NormalizedPosition = asked;
    }

    protected internal override void Activated()
    {
        if (isAsked) Layout.Then(this, Settle);
    }

    protected internal override void EachFrame()
    {
        if (Content is not { } content || isAsked) return;
        var excess = Excess;
        if (knownSize != ContentSize - Viewport.Size)
        {
            // New rows appear below; what is seen stays where it is.
            scrolled = Vector2.Clamp(scrolled, Vector2.Zero, excess);
        }
        else
        {
            var at = Read(content);
            for (int axis = 0; axis < 2; axis++)
                if (excess[axis] > 0 && MathF.Abs(at[axis] - scrolled[axis]) > 0.05f) scrolled[axis] = at[axis];
            if (!isDragging) Glide(excess, Math.Min(Host.Clock.RealDelta, 0.1f));
        }
        Put();
    }

    void Glide(Vector2 excess, float seconds)
    {
        var fast = speed.At(Host.Clock.RealNow);
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis))
            {
                fast[axis] = wheelLeft[axis] = 0;
                continue;
            }
            float at = scrolled[axis], end = Math.Clamp(at, 0, excess[axis]), v = fast[axis];
            if (wheelLeft[axis] != 0)
            {
                float part = MathF.Abs(wheelLeft[axis]) < 0.5f ? wheelLeft[axis] : wheelLeft[axis] * (1 - MathF.Exp(-WheelRate * seconds));
                wheelLeft[axis] -= part;
                at = Math.Clamp(at + part, 0, excess[axis]);
                v = 0;
            }
            else if (at != end)
            {
                // A spring that comes to rest without swinging.
                float over = at - end, pull = (v + SpringRate * over) * seconds, rest = MathF.Exp(-SpringRate * seconds);
                over = (over + pull) * rest;
                v = (v - SpringRate * pull) * rest;
                bool isThere = MathF.Abs(over) < 0.3f && MathF.Abs(v) < 12;
                at = isThere ? end : end + over;
                if (isThere) v = 0;
            }
            else if (v != 0)
            {
                at += v * seconds;
                v *= MathF.Pow(Deceleration, seconds);
                v -= MathF.Sign(v) * Math.Min(MathF.Abs(v), Friction * seconds);
                if (!Elastic && (at < 0 || at > excess[axis])) (at, v) = (Math.Clamp(at, 0, excess[axis]), 0);
            }
            (scrolled[axis], fast[axis]) = (at, v);
        }
        speed.Set(fast);
    }

    // ---- the player's hand ----

    public void OnInitializePotentialDrag(PointerEvent e)
    {
        if (speed.At(Host.Clock.RealNow).Length() > CatchSpeed) e.Clickable = null;
        speed.Set(Vector2.Zero);
        wheelLeft = Vector2.Zero;
    }

    public bool WantsDrag(PointerEvent e)
    {
        float across = MathF.Abs(e.Total.X), along = MathF.Abs(e.Total.Y);
        return (across >= along && CanMove(0)) || (along >= across && CanMove(1));
    }

    public void OnBeginDrag(PointerEvent e)
    {
        Settle();
        isDragging = true;
        wheelLeft = Vector2.Zero;
        // The way that made it a drag doesn't count, or the content would jump; all beyond that does, or it would lag behind a fling.
        float way = e.DeltaUnits.Length();
        var from = way > Pointer.DragThreshold ? e.Position - e.Delta * (1 - Pointer.DragThreshold / way) : e.Position;
        dragFrom = Host.Canvases.ToLocal(Viewport.Object, from);
        dragStart = scrolled;
        var (excess, view) = (Excess, Viewport.Size);
        for (int axis = 0; axis < 2; axis++)
        {
            float over = scrolled[axis] - Math.Clamp(scrolled[axis], 0, excess[axis]);
            dragStart[axis] += Unstretch(over, view[axis]) - over;
        }
        speed.Begin(scrolled, Host.Clock.RealNow);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging) return;
        var (excess, view) = (Excess, Viewport.Size);
        var wanted = dragStart + Flip(e.PositionIn(Viewport.Object) - dragFrom);
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis)) continue;
            float end = Math.Clamp(wanted[axis], 0, excess[axis]);
            scrolled[axis] = end + (Elastic ? Stretch(wanted[axis] - end, view[axis]) : 0);
        }
        speed.Note(scrolled, Host.Clock.RealNow);
        Put();
    }

    public void OnEndDrag(PointerEvent e)
    {
        isDragging = false;
        speed.Set(Inertia ? speed.At(Host.Clock.RealNow) : Vector2.Zero);
    }

    /// <summary>The further beyond its end, the harder the content follows.</summary>
    static float Stretch(float over, float view) => MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * RubberBand / view + 1)) * view;

    static float Unstretch(float seen, float view)
    {
        float part = Math.Min(MathF.Abs(seen) / view, 0.9f);
        return MathF.Sign(seen) * (1 / (1 - part) - 1) * view / RubberBand;
    }

    public void OnScroll(PointerEvent e)
    {
        var turned = Host.Keyboard.Shift ? new Vector2(-e.Scroll.Y, 0) : e.Scroll;
        var outer = Object.Parent?.Above<ScrollView>();
        // A row of cards in a list leaves the wheel to the list; alone it moves sideways.
        if (!CanMove(1) && turned.Y != 0 && !(outer?.CanMove(1) ?? false)) turned = new(turned.X - turned.Y, 0);
        var by = new Vector2(CanMove(0) ? turned.X : 0, CanMove(1) ? -turned.Y : 0);
        if (by == Vector2.Zero)
        {
            if (Events.Nearest<IScroll>(Object.Parent) is { } above) Events.Send<IScroll>(above, e, static (h, e) => h.OnScroll(e));
            return;
        }
        Settle();
        speed.Set(Vector2.Zero);
        // Only as far as there is content, so that turning back answers at once.
        var to = Vector2.Clamp(scrolled + wheelLeft + by * Notch * Sensitivity, Vector2.Zero, Excess);
        wheelLeft = to - scrolled;
    }

    void LetGo()
    {
        isDragging = false;
        speed.Set(Vector2.Zero);
        wheelLeft = Vector2.Zero;
    }

    protected override void EnabledChanged() => LetGo();
    protected internal override void Deactivated() => LetGo();
}
