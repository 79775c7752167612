namespace Varoland;

/// <summary>One piece: a swipe pushes it along, and once it touches the window's edge it flies off.</summary>
public sealed class UIPollutionObject : Component
{
    const float SAFE_FRAME = 0.01f;
    const float PUSH_SECONDS = 1;
    const float FLY_SECONDS = 2;
    const float OUTSIDE = 150;

    /// <summary>How far a swipe pushes it, in widths of the window.</summary>
    const float PUSH = 0.85f;

    Vector2 from;
    Vector2 direction;
    float time = float.PositiveInfinity;
    bool isFlying;

    /// <summary>It has left the window.</summary>
    public Event<Action<UIPollutionObject>> Gone { get; } = new();

    /// <summary>Nothing pushes it once more until it lies still.</summary>
    public bool IsPushed => isFlying || time < PUSH_SECONDS;

    public Vector2 Position
    {
        get => new(Object.LocalPosition.X, Object.LocalPosition.Y);
        private set => Object.LocalPosition = new(value, 0);
    }

    Vector2 Window => Object.Parent!.Rect!.Size;

    /// <summary>A way between two points of the window leads over it.</summary>
    public bool IsPassed(Vector2 start, Vector2 end)
    {
        var way = end - start;
        if (way == default)
            return false;
        float nearest = Math.Clamp(Vector2.Dot(Position - start, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(Position, start + way * nearest) < Object.Rect!.Size.X / 2;
    }

    public void Push(Vector2 towards) => (from, direction, time) = (Position, towards, 0);

    protected override void EachFrame()
    {
        var room = Window / 2;
        if (isFlying)
        {
            Position += direction * (Window.X / FLY_SECONDS * Time.Delta);
            var beyond = Vector2.Abs(Position) - room;
            if (MathF.Max(beyond.X, beyond.Y) > OUTSIDE)
                Gone.Tell(this);
            return;
        }
        if (time < PUSH_SECONDS)
        {
            time += Time.Delta;
            float left = 1 - Math.Min(1, time / PUSH_SECONDS);
            Position = from + direction * (Window.X * PUSH * (1 - left * left * left));
        }
        var edge = room - Window * SAFE_FRAME;
        if (MathF.Abs(Position.X) < edge.X && MathF.Abs(Position.Y) < edge.Y)
            return;
        isFlying = true;
        // What no swipe has pushed flies to the nearest corner.
        if (direction == default)
            direction = Vector2.Normalize(new(Position.X < 0 ? -1 : 1, Position.Y < 0 ? -1 : 1));
    }
}
