namespace Varoland;

/// <summary>A place or size on the floor as records keep it.</summary>
public record struct SVector2(float x, float y)
{
    public static implicit operator Vector2(SVector2 v) => new(v.x, v.y);

    public static implicit operator SVector2(Vector2 v) => new(v.X, v.Y);

    public override readonly string ToString() => $"[{x}, {y}]";
}

/// <summary>A colour as records keep it.</summary>
public record struct SColor(float r, float g, float b, float a)
{
    public SColor(SColor c)
        : this(c.r, c.g, c.b, c.a) { }

    public static implicit operator Color(SColor c) => new(c.r, c.g, c.b, c.a);

    public static implicit operator SColor(Color c) => new(c.R, c.G, c.B, c.A);

    public override readonly string ToString() => $"[{r}, {g}, {b}, {a}]";
}
