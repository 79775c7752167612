using System.Numerics;

namespace Engine;

/// <summary>
/// How fast a hand moves something: over its last tenth of a second, so that a single odd frame doesn't decide where a fling ends, and
/// nothing once the hand rests.
/// </summary>
sealed class DragSpeed
{
    const double WINDOW = 0.1;
    const double RESTS_AFTER = 0.06;

    readonly Queue<(Vector2 At, double When)> way = new();
    (Vector2 At, double When) last;
    Vector2 set;

    /// <summary>Gives it a speed of its own, without a hand.</summary>
    public void Set(Vector2 speed)
    {
        way.Clear();
        set = speed;
    }

    public void Begin(Vector2 at, double now)
    {
        Set(Vector2.Zero);
        Note(at, now);
    }

    public void Note(Vector2 at, double now)
    {
        way.Enqueue(last = (at, now));
        while (now - way.Peek().When > WINDOW)
            way.Dequeue();
    }

    public Vector2 At(double now)
    {
        if (way.Count == 0)
            return set;
        var first = way.Peek();
        if (now - last.When > RESTS_AFTER || last.When <= first.When)
            return Vector2.Zero;
        return (last.At - first.At) / (float)(last.When - first.When);
    }
}
