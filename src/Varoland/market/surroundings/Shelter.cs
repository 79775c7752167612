namespace Varoland;

/// <summary>
/// The market's room as one sees it: the floor, and the inner sides of the two walls behind. It is shown without its roof, but no rain
/// or snow falls into it.
/// </summary>
sealed class Shelter : Component
{
    /// <summary>On this way into the room a flake fades.</summary>
    const float EDGE = 0.3f;

    /// <summary>Of the floor, from this object's place on.</summary>
    public required Vector2 Size { get; init; }

    Vector2[]? corners;
    CameraController? view;

    /// <summary>How much of what falls shows at a pixel of the window, from 0 to 1.</summary>
    public float Shows(Vector2 pixel)
    {
        view = view.Alive() ?? Host.Find<CameraController>();
        if (view == null)
            return 1;
        corners ??= FindCorners();
        var at = CameraController.InPicture(view.MainCamera.ToRay(pixel).Origin);
        float within = float.PositiveInfinity;
        for (int i = 0; i < corners.Length && within > 0; i++)
        {
            var side = Vector2.Normalize(corners[(i + 1) % corners.Length] - corners[i]);
            var way = at - corners[i];
            within = MathF.Min(within, side.X * way.Y - side.Y * way.X);
        }
        return 1 - Math.Clamp(within / EDGE, 0, 1);
    }

    // Counter-clockwise, beginning with the nearest corner.
    Vector2[] FindCorners()
    {
        const float high = Art.Building.WALL_HEIGHT;
        Vector3[] corners =
        [
            default,
            new(Size.X, 0, 0),
            new(Size.X, high, 0),
            new(Size.X, high, Size.Y),
            new(0, high, Size.Y),
            new(0, 0, Size.Y),
        ];
        return [.. corners.Select(c => CameraController.InPicture(Object.ToWorld(c)))];
    }
}
