namespace Varoland;

/// <summary>What covers the window: the player wipes it off, a few pieces with each swipe.</summary>
public sealed class UIScreenPollution : UIComponent, IBeginDrag, IDrag, IEndDrag
{
    const int MAX_OBJECTS_TO_DRAG = 4;
    const float MIN_DISTANCE = 5;
    const float REACH = 0.25f;

    readonly List<UIPollutionObject> PollutionObjList = [];
    readonly List<UIPollutionObject> m_pollutionObjectsToDrag = [];
    Vector2 m_StartDragPosition;
    float m_Alpha = 1;
    float m_AlphaDecreaseFactor;
    Image m_Background = null!;
    SoundTag m_Sound;

    /// <summary>The last piece has left the window.</summary>
    public event Action<bool>? GameFinishDelegate;

    public void InitSwipeObjects(ScreenPollutionMode mode)
    {
        var (template, pictures, count, ground) = mode switch
        {
            ScreenPollutionMode.FLAKES => ("Freeze", "flake", 3, "flake"),
            ScreenPollutionMode.LEAFES => ("Leave", "leaf", 5, "leaves"),
            _ => ("Confetti", "confetti", 8, "konfetti"),
        };
        m_Sound = mode switch
        {
            ScreenPollutionMode.FLAKES => SoundTag.FX_EVENT_ICE_SCRAPER,
            ScreenPollutionMode.LEAFES => SoundTag.FX_EVENT_RUSTLING_LEAVES,
            _ => SoundTag.FX_EVENT_SWEEP,
        };
        m_Background = Below<Image>(inactive: true)!;
        m_Background.Picture = Find("bg_" + ground);
        PollutionObjList.AddRange(Host.Templates.Build("Prefabs/Events/" + template, Content)!.AllBelow<UIPollutionObject>());
        m_AlphaDecreaseFactor = 1f / PollutionObjList.Count;
        foreach (var piece in PollutionObjList)
        {
            piece.Get<Image>()!.Picture = Find($"{pictures}_{Host.Random.Next(count)}");
            if (mode == ScreenPollutionMode.LEAFES)
                piece.Object.LocalAngles = new(0, 0, Host.Random.Next(360));
            piece.Gone += OnGone;
        }

        static Picture? Find(string name) => SpriteLoader.GetInstance().TryGetSprite("Textures/Events/Swipe_" + name);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // Where the hand came down, not where the way became long enough for a swipe.
        m_StartDragPosition = PlaceOf(e) - e.TotalUnits;
        SoundManager.GetInstance().Play(m_Sound);
        m_pollutionObjectsToDrag.Clear();
        float reach = Object.Rect!.Size.Y * REACH;
        m_pollutionObjectsToDrag.AddRange(
            PollutionObjList.Where(p => !p.IsFlying && Vector2.Distance(p.Position, m_StartDragPosition) < reach).Take(MAX_OBJECTS_TO_DRAG)
        );
    }

    public void OnDrag(PointerEvent e)
    {
        var way = PlaceOf(e) - m_StartDragPosition;
        if (way.Length() <= MIN_DISTANCE)
            return;
        foreach (var piece in m_pollutionObjectsToDrag)
            piece.Push(Vector2.Normalize(way));
        m_pollutionObjectsToDrag.Clear();
    }

    public void OnEndDrag(PointerEvent e) => m_pollutionObjectsToDrag.Clear();

    Vector2 PlaceOf(PointerEvent e) => e.PositionIn(Object);

    void OnGone(UIPollutionObject piece)
    {
        m_Alpha -= m_AlphaDecreaseFactor;
        m_Background.Color = Color.White.WithAlpha(Math.Max(0, m_Alpha));
        PollutionObjList.Remove(piece);
        m_pollutionObjectsToDrag.Remove(piece);
        piece.Object.Destroy();
        if (PollutionObjList.Count == 0)
            GameFinishDelegate?.Invoke(true);
    }
}

/// <summary>One piece: a swipe pushes it along, and once it touches the window's edge it flies off.</summary>
public sealed class UIPollutionObject : Component
{
    const float SafeFrame = 0.01f;
    const float PUSH_SECONDS = 1;
    const float FLY_SECONDS = 2;
    const float OUTSIDE = 150;

    /// <summary>How far a swipe pushes it, in widths of the window.</summary>
    const float PUSH = 0.85f;

    Vector2 from;
    Vector2 direction;
    float time = float.PositiveInfinity;

    /// <summary>It has left the window.</summary>
    public event Action<UIPollutionObject>? Gone;

    public bool IsFlying { get; private set; }

    public Vector2 Position
    {
        get => new(Object.LocalPosition.X, Object.LocalPosition.Y);
        private set => Object.LocalPosition = new(value, 0);
    }

    Vector2 Window => Object.Parent!.Rect!.Size;

    public void Push(Vector2 towards)
    {
        if (IsFlying || time < PUSH_SECONDS)
            return;
        (from, direction, time) = (Position, towards, 0);
    }

    protected override void EachFrame()
    {
        var room = Window / 2;
        if (IsFlying)
        {
            Position += direction * (Window.X / FLY_SECONDS * Time.Delta);
            var beyond = Vector2.Abs(Position) - room;
            if (MathF.Max(beyond.X, beyond.Y) > OUTSIDE)
                Gone?.Invoke(this);
            return;
        }
        if (time < PUSH_SECONDS)
        {
            time += Time.Delta;
            float left = 1 - Math.Min(1, time / PUSH_SECONDS);
            Position = from + direction * (Window.X * PUSH * (1 - left * left * left));
        }
        var edge = room - Window * SafeFrame;
        if (MathF.Abs(Position.X) < edge.X && MathF.Abs(Position.Y) < edge.Y)
            return;
        IsFlying = true;
        // Whatever was never pushed leaves by the nearest edges.
        if (direction == default)
            direction = Vector2.Normalize(new(Position.X < 0 ? -1 : 1, Position.Y < 0 ? -1 : 1));
    }
}
