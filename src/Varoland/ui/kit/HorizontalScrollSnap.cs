namespace Varoland;

/// <summary>Turns a scroll view into pages side by side: one for each child of its content, or for each column of a grid.</summary>
public sealed class HorizontalScrollSnap : Component, IBeginDrag, IEndDrag, IDrag
{
    const float SCROLL_SENSITIVITY = 8;
    const float SMOOTH_FACTOR = 6;
    const float LERP_THRESHOLD = 0.0003f;
    const float INERTIA_CUT_OFF = 1000;

    float targetPosition;
    bool autoSnap = true;
    bool isDrag;
    bool isLerp;

    public Event<Action<int>> OnPositionChangedEvent { get; } = new();

    ScrollView ScrollRect => field ??= GetOrAdd<ScrollView>();
    SceneObject? Content => ScrollRect.Content?.Object;

    public int Count { get; private set; }

    public float NormalizedPosition
    {
        get => ScrollRect.HorizontalPosition;
        set => ScrollRect.HorizontalPosition = value;
    }

    /// <summary>The part of the whole way that one page takes; several may be seen at once.</summary>
    float PagePart =>
        Content?.Rect is { } content && content.Width - Object.Rect!.Width is > 0 and var way ? content.Width / Count / way : 1;

    /// <summary>The first page under the view.</summary>
    public int CurrentPosition => Count > 1 ? Math.Clamp((int)MathF.Round(NormalizedPosition / PagePart), 0, Count - 1) : 0;

    protected override void Started()
    {
        ScrollRect.Sensitivity = SCROLL_SENSITIVITY;
        ScrollRect.Inertia = true;
        GetOrAdd<SizeFitter>().Width = true;
        OnLayoutChanged(true);
    }

    public void OnLayoutChanged(bool resetPosition)
    {
        StopRoutines();
        int children = Content?.Children.Count ?? 0;
        int lines = Content?.Get<Grid>() is { } grid ? Math.Max(grid.Rows, grid.Columns) : 1;
        Count = lines > 1 ? (children + lines - 1) / lines : children;
        if (resetPosition)
            SetPosition(0, true);
    }

    public void SetAutoSnap(bool enabled) => autoSnap = enabled;

    public void SetPosition(int position, bool immediate)
    {
        if (Count > 1)
        {
            targetPosition = Math.Min(1, position % Count * PagePart);
            if (immediate)
                NormalizedPosition = targetPosition;
            isLerp = !immediate;
        }
        OnPositionChangedEvent.Tell(position);
    }

    protected override void EachFrame()
    {
        if (isDrag || !isLerp)
            return;
        NormalizedPosition = float.Lerp(NormalizedPosition, targetPosition, 1 - MathF.Exp(-SMOOTH_FACTOR * Time.Delta));
        isLerp = MathF.Abs(targetPosition - NormalizedPosition) >= LERP_THRESHOLD;
    }

    public void OnBeginDrag(PointerEvent e) => isDrag = true;

    public void OnDrag(PointerEvent e) => OnPositionChangedEvent.Tell(CurrentPosition);

    public void OnEndDrag(PointerEvent e)
    {
        isDrag = isLerp = false;
        if (!autoSnap)
            return;
        float speed = ScrollRect.Velocity.X;
        int page =
            CurrentPosition
            + (
                speed > INERTIA_CUT_OFF ? -1
                : speed < -INERTIA_CUT_OFF ? 1
                : 0
            );
        SetPosition(Math.Clamp(page, 0, Math.Max(0, Count - 1)), false);
    }

    protected override void Deactivated() => isDrag = false;
}
