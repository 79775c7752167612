/*
 * Describes an upright rectangle and tells whether points or other boxes fall into it, working out
 * edges and centre from corner and size.
 */
using System.Numerics;

namespace Engine;

/// <summary>A rectangle by its lower left corner and size; y grows upwards.</summary>
public readonly record struct Box(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(Right, Top);
    public Vector2 Size => new(Width, Height);
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>
    /// Takes opposite corners in either order: (3, 1) and (1, 4) give X 1, Y 1, Width 2, Height 3.
    /// </summary>
    public static Box Between(Vector2 a, Vector2 b)
    {
        var min = Vector2.Min(a, b);
        var size = Vector2.Max(a, b) - min;
        return new(min.X, min.Y, size.X, size.Y);
    }

    /// <summary>
    /// Left and bottom edges count as inside, right and top ones don't.
    /// </summary>
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Top;

    public bool Overlaps(Box o) => X < o.Right && o.X < Right && Y < o.Top && o.Y < Top;
}
