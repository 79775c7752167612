using System.Numerics;

namespace Engine;

/// <summary>
/// Moves content that is larger than the view: by drags that glide on, by the wheel and by bars. Of views inside each other a drag
/// goes to the innermost one that can move along it. Content that is smaller rests where its pivot says.
/// </summary>
public sealed partial class ScrollView : Component, IPotentialDrag, IDragChoice, IBeginDrag, IDrag, IEndDrag, IScroll
{
    // Inside, everything is counted from the content's start: x to the right, y downwards.
    readonly DragSpeed speed = new();
    Vector2 scrolled;
    Vector2 wheelLeft;
    Vector2 dragFrom;
    Vector2 dragStart;
    Vector2 toldAt;
    Vector2 toldSize;
    Vector2 knownSize;
    Vector2 asked = new(0, 1);
    bool isDragging;
    bool isAsked;

    /// <summary>What moves; its parent is the view that it shows through.</summary>
    public RectTransform? Content
    {
        get => field.Alive();
        set
        {
            if (field == value)
                return;
            field = value;
            knownSize = default;
            if (Object != null && value != null)
                NormalizedPosition = new(0, 1);
        }
    }

    public RectTransform Viewport => Content?.Object.Parent?.Rect ?? Object.Rect!;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Glides on after a drag.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>How far the wheel moves the content.</summary>
    public float Sensitivity { get; set; } = 8;

    public ScrollBar? VerticalBar
    {
        get => field.Alive();
        set
        {
            if (field != null)
                field.Changed -= MoveDown;
            field = value;
            if (value != null)
                value.Changed += MoveDown;
        }
    }

    void MoveDown(float to) => VerticalPosition = to;

    /// <summary>The content moved or changed its size, by whatever reason. Comes with the normalised position.</summary>
    public event Action<Vector2>? Changed;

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
            if (isAsked)
                return asked;
            var excess = Excess;
            return new(excess.X > 0 ? scrolled.X / excess.X : 0, excess.Y > 0 ? 1 - scrolled.Y / excess.Y : 1);
        }
        set
        {
            var now = NormalizedPosition;
            asked = new(float.IsFinite(value.X) ? value.X : now.X, float.IsFinite(value.Y) ? value.Y : now.Y);
            speed.Set(Vector2.Zero);
            wheelLeft = Vector2.Zero;
            if (!isAsked)
                Layout.Then(this, Settle);
            isAsked = true;
            PutAsked();
        }
    }

    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = new(value, float.NaN);
    }
    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = new(float.NaN, value);
    }

    /// <summary>Moves as little as needed to show something inside the content.</summary>
    public void Reveal(SceneObject what, float margin = 12)
    {
        if (Content == null || what.Rect is not { } rect)
            return;
        var corner = Viewport.Object.ToLocal(what.ToWorld(new(rect.Local.X, rect.Local.Top, 0)));
        // From the view's upper left corner, y downwards.
        var start = new Vector2(corner.X - Viewport.Local.X, Viewport.Local.Top - corner.Y) - new Vector2(margin);
        var end = start + rect.Size + new Vector2(2 * margin) - Viewport.Size;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!CanMove(axis))
                continue;
            float by =
                start[axis] < 0 ? start[axis]
                : end[axis] > 0 ? Math.Min(end[axis], start[axis])
                : 0;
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
        if (!isAsked || !Object.IsActiveInHierarchy)
            return;
        PutAsked();
        isAsked = false;
    }

    /// <summary>Brings the content to its place, and tells of it if that is a new one.</summary>
    void Put()
    {
        if (Content is not { } content)
            return;
        var (view, size) = (Viewport, ContentSize);
        var low = new Vector2(-scrolled.X, view.Size.Y - size.Y + scrolled.Y);
        for (int axis = 0; axis < 2; axis++)
        {
            float room = view.Size[axis] - size[axis];
            if (room >= 0)
                low[axis] += room * (axis == 0 ? content.Pivot.X : content.Pivot.Y - 1);
        }
        var at = view.Local.Min + low + content.Pivot * size;
        if (Vector2.DistanceSquared(at, new(content.Object.LocalPosition.X, content.Object.LocalPosition.Y)) > 1e-5f)
            content.Object.LocalPosition = new(at, content.Object.LocalPosition.Z);
        knownSize = size - view.Size;
        Tell(size);
    }

    void Tell(Vector2 size)
    {
        var at = NormalizedPosition;
        if (VerticalBar is { Object: not null } bar)
        {
            bar.Object.Active = CanMove(1);
            bar.Size = size.Y > 0 ? Viewport.Size.Y / size.Y : 1;
            bar.SetSilently(at.Y);
        }
        if (scrolled == toldAt && size == toldSize)
            return;
        (toldAt, toldSize) = (scrolled, size);
        Changed?.Invoke(at);
    }

    /// <summary>Where the content is, should others have moved it.</summary>
    Vector2 Read(RectTransform content)
    {
        var at = content.Object.LocalPosition;
        var corner = new Vector2(at.X, at.Y) - content.Pivot * ContentSize - Viewport.Local.Min;
        return new(-corner.X, corner.Y + ContentSize.Y - Viewport.Size.Y);
    }
}
