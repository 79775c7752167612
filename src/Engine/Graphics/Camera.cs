using System.Numerics;

namespace Engine;

/// <summary>Sees the floor from 35° above and 45° aside, without perspective.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of the view in world units.</summary>
    public float Size { get; set; } = 5;

    public Color Background { get; set; } = Color.White;

    /// <summary>The place and the size to which it is moving. What it will see there is drawn ahead.</summary>
    public (Vector3 Position, float Size)? Goal { get; set; }

    /// <summary>A hand that is on its way to a press can't follow a view that begins to move for so long.</summary>
    const double AIM_SECONDS = 0.3;

    (Vector3 Position, float Size, double Time)? left;

    /// <summary>To be called when the view leaves by itself: what is pressed in the next moment was aimed at before.</summary>
    public void Leave()
    {
        if (!IsLeaving)
            left = (Object.Position, Size, Host.Clock.RealNow);
    }

    internal bool IsLeaving => left is var (_, _, time) && Host.Clock.RealNow - time < AIM_SECONDS;

    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>A window pixel, counted from the lower left, of a point in the world; z is its distance from the camera.</summary>
    public Vector3 ToScreen(Vector3 world)
    {
        var local = Object.ToLocal(world);
        float perUnit = Size > 0 ? Host.Screen.Height / (2 * Size) : 0;
        return new(Host.Screen.Width / 2f + local.X * perUnit, Host.Screen.Height / 2f + local.Y * perUnit, local.Z);
    }

    /// <summary>The ray below a window pixel, which may lie outside the window.</summary>
    public Ray ToRay(Vector2 pixel) => ToRay(pixel, Size);

    /// <summary>The ray below a pixel as the player saw it who presses there now.</summary>
    internal Ray ToAim(Vector2 pixel)
    {
        if (!IsLeaving || left is not var (position, size, _))
            return ToRay(pixel);
        var ray = ToRay(pixel, size);
        return ray with { Origin = ray.Origin + position - Object.Position };
    }

    Ray ToRay(Vector2 pixel, float size)
    {
        float units = 2 * size / Host.Screen.Height;
        var local = new Vector3((pixel.X - Host.Screen.Width / 2f) * units, (pixel.Y - Host.Screen.Height / 2f) * units, Near);
        var direction = Vector3.TransformNormal(Vector3.UnitZ, Object.LocalToWorld);
        return new(Object.ToWorld(local), Vector3.Normalize(direction));
    }

    /// <summary>What it sees now, without the interface, in so many pixels.</summary>
    public Pixels TakePicture(int width, int height) => Host.Floor.See(this, width, height);

    /// <summary>
    /// From the world to the pixels of a picture, y upwards. The world's origin always lies on a whole pixel: however the camera moves,
    /// what rests on the floor keeps its pixels and never trembles.
    /// </summary>
    internal Matrix4x4 ViewOf(int width, int height)
    {
        Matrix4x4.Invert(Object.LocalToWorld, out var view);
        view *= Matrix4x4.CreateScale(height / (2 * Size));
        view.M41 = MathF.Round(view.M41 + width / 2f);
        view.M42 = MathF.Round(view.M42 + height / 2f);
        return view;
    }
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where it meets the ground, at height 0.</summary>
    public Vector3 OnGround() => Direction.Y == 0 ? Origin : At(-Origin.Y / Direction.Y);
}
