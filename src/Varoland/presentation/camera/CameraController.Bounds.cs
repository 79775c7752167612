namespace Varoland;

/// <summary>Keeps the view over the market: a square that stands on its corner, wide for close views and narrow for wide ones.</summary>
public sealed partial class CameraController
{
    /// <summary>The square's half side for the widest and the closest view.</summary>
    float boundsWidest;

    float boundsClosest;
    float bounds;
    Vector3 boundsCenter;
    bool hasBounds;

    /// <summary>Takes the loaded market's limits and shows its middle.</summary>
    public void OnMarketLoaded(int level, Vector2 size, Vector2 boundaries)
    {
        ZoomMinimum = ZOOM_MINIMUM[Math.Clamp(level - 1, 0, ZOOM_MINIMUM.Count - 1)];
        float margin = Math.Max(1, size.X / 7) * 5;
        boundsWidest = (boundaries.X + margin + 1) / 2;
        boundsClosest = (boundaries.Y + margin + 20) / 2;
        boundsCenter = new(size.X * 0.5f, 0, size.Y * 0.5f);
        hasBounds = true;
        UpdateCameraBounds(currentZoom);
        CenterCamera(boundsCenter, pushZoom: false);
        // At once: all that lies on the way there would be drawn for nobody.
        CameraGroup.Position = GetWithinBoundaries(CameraTarget.Position) + ISO_CONSTRAINT;
        playersView = null;
    }

    void UpdateCameraBounds(float zoom)
    {
        if (!hasBounds)
            return;
        bounds = float.Lerp(boundsWidest, boundsClosest, Math.Clamp(1 - (zoom - ZOOM_MAXIMUM) / (ZoomMinimum - ZOOM_MAXIMUM), 0, 1));
        if (FocusedObject == null)
            CameraTarget.Position = GetWithinBoundaries(CameraTarget.Position);
    }

    /// <summary>Whether the view could show the place in its middle, at the distance at which it shows things.</summary>
    public bool IsNear(Vector3 position) => !hasBounds || Reach(position) <= float.Lerp(boundsWidest, boundsClosest, 0.5f);

    /// <summary>The place itself, or where the way from it to the market's middle enters the bounds.</summary>
    Vector3 GetWithinBoundaries(Vector3 position)
    {
        if (!hasBounds || FocusedObject != null)
            return position;
        if (boundsWidest * 2 * MathF.Sqrt(2) < 2 && ZoomMinimum < currentZoom + 0.05f)
            return boundsCenter;
        var away = position - boundsCenter;
        float reach = Reach(position);
        return reach <= bounds ? position : boundsCenter + away * (bounds / reach);
    }

    /// <summary>The half side of the square on whose edge the place lies.</summary>
    float Reach(Vector3 position)
    {
        var away = position - boundsCenter;
        // Sum and difference of both coordinates run along the sides of a square that is turned by 45°.
        return Math.Max(MathF.Abs(away.X + away.Z), MathF.Abs(away.X - away.Z)) / MathF.Sqrt(2);
    }
}
