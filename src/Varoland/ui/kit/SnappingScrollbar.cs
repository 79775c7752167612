namespace Varoland;

/// <summary>
/// Brings a scroll view to rest on whole cells. Its content holds rows, each row holds cells; after a drag the view glides to the nearest
/// cell, after a fling to the next one. Row 0 is the lowest.
/// </summary>
public sealed class SnappingScrollbar : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    const float APPROXIMATELY = 0.0001f;

    const double SECONDS_BETWEEN_TURNS = 0.25;

    /// <summary>A trackpad tells of one swipe many times, however long it is: only after such a pause another one turns the page.</summary>
    const double SECONDS_BETWEEN_SWIPES = 0.15;

    Row? horizontalLayout;
    Column? verticalLayout;
    bool isInitialized;
    double turnedAt = double.NegativeInfinity;
    double swipedAt = double.NegativeInfinity;
    int swipe;
    float turned;

    public delegate void OnPositionChangedDelegate(int x, int y);

    /// <summary>A cell was chosen: its column and row.</summary>
    public Event<OnPositionChangedDelegate> OnPositionChanged { get; } = new();

    /// <summary>Part of the way that is left, for each second.</summary>
    public float SnapSpeed { get; set; } = 10;

    /// <summary>The speed from which a drag is a fling.</summary>
    public float InertiaCutoff { get; set; } = 250;

    /// <summary>Places to rest beyond the last row and column.</summary>
    public int SpacingVertical { get; set; }
    public int SpacingHorizontal { get; set; }

    public ScrollView ScrollRect => field ??= GetOrAdd<ScrollView>();
    public SceneObject? Rows => field.Alive() ?? (field = Below<Column>(inactive: true)?.Object);
    public SceneObject? Columns => field.Alive() ?? (field = Below<Row>(inactive: true)?.Object);

    /// <summary>The normalised position of every cell, by column and row; nothing until the grid is built.</summary>
    public Vector2[,]? SnapPositions { get; private set; }

    public Vector2 TargetPosition { get; private set; }
    public int TargetIndexX { get; private set; }
    public int TargetIndexY { get; private set; }
    public int ElementCountHorizontal { get; private set; }
    public int ElementCountVertical { get; private set; }

    /// <summary>The cell before the last drag.</summary>
    public int OldPositionX { get; private set; }
    public int OldPositionY { get; private set; }

    public bool IsDragging { get; internal set; }

    public void Init()
    {
        ScrollRect.Inertia = true;
        // The wheel turns whole pages here.
        ScrollRect.Sensitivity = 0;
        horizontalLayout = ScrollRect.Content?.Below<Row>(inactive: true);
        verticalLayout = ScrollRect.Content?.Below<Column>(inactive: true);
        isInitialized = true;
    }

    // ---- the grid ----

    public void UpdatePositions() => StartRoutine(UpdateRoutine());

    IEnumerator<Wait> UpdateRoutine()
    {
        yield return Wait.Step;
        UpdatePositionsGlobal();
        if (SnapPositions == null)
            yield break;
        yield return Wait.Step;
        CenterFirstCell();
    }

    /// <summary>Finds the cells at once and goes to the upper left one.</summary>
    public void UpdatePositionsGlobal()
    {
        var rows = ScrollRect.Content?.Object.Children ?? [];
        ElementCountVertical = rows.Count + SpacingVertical;
        ElementCountHorizontal = (rows.Count > 0 ? rows[0].Children.Count : 0) + SpacingHorizontal;
        if (ElementCountHorizontal <= 0 || ElementCountVertical <= 0)
            return;
        SnapPositions = new Vector2[ElementCountHorizontal, ElementCountVertical];
        for (int x = 0; x < ElementCountHorizontal; x++)
        for (int y = 0; y < ElementCountVertical; y++)
            SnapPositions[x, y] = new(Part(x, ElementCountHorizontal), Part(y, ElementCountVertical));
        SetTargetIndex(0, ElementCountVertical - 1);
        ScrollRect.NormalizedPosition = TargetPosition;

        // With a single cell the position is NaN, which leaves the content where it is.
        static float Part(int index, int count) => count > 1 ? index / (count - 1f) : float.NaN;
    }

    void CenterFirstCell()
    {
        if (ScrollRect.Content?.Object.Child(0)?.Child(0)?.Rect is not { } cell)
            return;
        var room = (ScrollRect.Object.Rect!.Size - cell.Size) * 0.5f;
        var (x, y) = ((int)room.X, (int)room.Y);
        if (horizontalLayout.Alive() is { } across)
            across.Padding = across.Padding with { Left = x, Right = x };
        if (verticalLayout.Alive() is { } down)
            down.Padding = down.Padding with { Top = y, Bottom = y };
    }

    // ---- choosing a cell ----

    public void SetTargetIndex(int x, int y)
    {
        if (Choose(x, y))
            OnPositionChanged.Tell(l => l(TargetIndexX, TargetIndexY));
    }

    public void SetColumn(int columnIndex) => Choose(columnIndex, TargetIndexY);

    public void SetRow(int rowIndex) => Choose(TargetIndexX, rowIndex);

    public void SetActiveTarget(Vector2 target) => TargetPosition = target;

    bool Choose(int x, int y)
    {
        if (SnapPositions == null)
        {
            UpdatePositions();
            return false;
        }
        TargetIndexX = Math.Clamp(x, 0, ElementCountHorizontal - 1);
        TargetIndexY = Math.Clamp(y, 0, ElementCountVertical - 1);
        TargetPosition = SnapPositions[TargetIndexX, TargetIndexY];
        return true;
    }

    /// <summary>Chooses the cell nearest to a normalised position, or the next one in the direction of a fling.</summary>
    public Vector2 FindNearestPosition(Vector2 clickPosition)
    {
        var speed = ScrollRect.Velocity;
        (OldPositionX, OldPositionY) = (TargetIndexX, TargetIndexY);
        SetTargetIndex(
            Nearest(clickPosition.X, ElementCountHorizontal, speed.X, OldPositionX),
            Nearest(clickPosition.Y, ElementCountVertical, speed.Y, OldPositionY)
        );
        return TargetPosition;

        // A fling turns the page only if the drag itself hasn't done so.
        int Nearest(float at, int count, float speed, int before)
        {
            int near = (int)MathF.Round(at * (count - 1));
            return near != before ? near
                : speed > InertiaCutoff ? near - 1
                : speed < -InertiaCutoff ? near + 1
                : near;
        }
    }

    // ---- movement ----

    protected override void EachFrame()
    {
        if (!isInitialized || IsDragging || SnapPositions == null)
            return;
        var now = ScrollRect.NormalizedPosition;
        float part = Math.Min(1, SnapSpeed * Time.Delta);
        var next = new Vector2(Nearer(now.X, TargetPosition.X), Nearer(now.Y, TargetPosition.Y));
        if (next.X != now.X && float.IsFinite(next.X))
            ScrollRect.HorizontalPosition = next.X;
        if (next.Y != now.Y && float.IsFinite(next.Y))
            ScrollRect.VerticalPosition = next.Y;

        float Nearer(float from, float to) => MathF.Abs(from - to) < APPROXIMATELY ? to : float.Lerp(from, to, part);
    }

    public void OnBeginDrag(PointerEvent e) => OnBeginDragResolve();

    public void OnDrag(PointerEvent e) { }

    public void OnEndDrag(PointerEvent e) => OnEndDragResolve();

    /// <summary>For drags that something inside hands on.</summary>
    public void OnBeginDragResolve() => IsDragging = true;

    public void OnEndDragResolve()
    {
        if (SnapPositions != null)
            TargetPosition = FindNearestPosition(ScrollRect.NormalizedPosition);
        IsDragging = false;
    }

    public void OnScroll(PointerEvent e)
    {
        if (SnapPositions == null)
            return;
        if (ElementCountHorizontal == 1)
        {
            // A reel goes as far as it is turned, however fast: each notch counts, and the small parts of a swipe add up.
            turned += e.Scroll.Y;
            int rows = (int)turned;
            turned -= rows;
            if (rows != 0)
                SetTargetIndex(TargetIndexX, TargetIndexY + rows);
        }
        else
            TurnOnce(Math.Sign(e.Scroll.X - e.Scroll.Y));
    }

    void TurnOnce(int way)
    {
        bool goesOn = way == swipe && Time.RealNow - swipedAt < SECONDS_BETWEEN_SWIPES;
        (swipe, swipedAt) = (way, Time.RealNow);
        if (goesOn || way == 0 || Time.RealNow - turnedAt < SECONDS_BETWEEN_TURNS)
            return;
        turnedAt = Time.RealNow;
        SetTargetIndex(TargetIndexX + way, TargetIndexY);
    }

    protected override void Deactivated() => IsDragging = false;
}
