using System.Numerics;

namespace Engine;

/// <summary>Something that the floor's cameras see.</summary>
public abstract class FloorRenderer : Component
{
    /// <summary>Drawn after everything of a lower order, whatever the depth.</summary>
    public int Order { get; set; }

    public Color Tint { get; set; } = Color.White;
}

/// <summary>
/// Keeps all renderers below it together: they overlap other groups by the depth of this object's ground point, and each other by
/// <see cref="FloorRenderer.Order"/> and then child order.
/// </summary>
public sealed class DepthGroup : Component
{
    public int Order { get; set; }

    /// <summary>Added to the object's place to find the point on the ground that decides the depth.</summary>
    public Vector3 Anchor { get; set; }
}

/// <summary>Shows one picture as a card in the world.</summary>
public sealed class SpriteRenderer : FloorRenderer
{
    public Picture? Picture { get; set; }

    /// <summary>Turned about its upright middle line.</summary>
    public bool Mirrored { get; set; }

    /// <summary>From 0, in colour, to 1, without any.</summary>
    public float Grey { get; set; }
}

/// <summary>Sees the floor from 35° above and 45° aside, without perspective.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of the view in world units.</summary>
    public float Size { get; set; } = 5;

    public Color Background { get; set; } = Color.White;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;
    public float Aspect => (float)Host.Screen.Width / Host.Screen.Height;

    /// <summary>A window pixel, counted from the lower left, of a point in the world; z is its distance from the camera.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var local = Object.ToLocal(world);
        float perUnit = Size > 0 ? Host.Screen.Height / (2 * Size) : 0;
        return new(Host.Screen.Width / 2f + local.X * perUnit, Host.Screen.Height / 2f + local.Y * perUnit, local.Z);
    }

    /// <summary>The ray below a window pixel, which may lie outside the window.</summary>
    public Ray ToRay(Vector2 pixel)
    {
        float units = 2 * Size / Host.Screen.Height;
        var local = new Vector3((pixel.X - Host.Screen.Width / 2f) * units, (pixel.Y - Host.Screen.Height / 2f) * units, Near);
        var direction = Vector3.TransformNormal(Vector3.UnitZ, Object.LocalToWorld);
        return new(Object.ToWorld(local), Vector3.Normalize(direction));
    }
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where it meets the ground, at height 0.</summary>
    public Vector3 OnGround() => Direction.Y == 0 ? Origin : At(-Origin.Y / Direction.Y);
}
