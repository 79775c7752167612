namespace Varoland;

/// <summary>Keeps something of the interface over a place of the floor, also while the view moves.</summary>
sealed class OverFloor(Vector3 place) : Component
{
    /// <summary>What lies beyond the window's edge is shown there.</summary>
    public bool StaysInWindow { get; init; }

    protected override void Created() => EachFrame();

    protected override void EachFrame()
    {
        if (Host.Find<CameraController>() is not { } view)
            return;
        var seen = view.MainCamera.ToScreen(place);
        var at = new Vector2(seen.X / Host.Screen.Width, seen.Y / Host.Screen.Height);
        var rect = Object.Rect!;
        rect.AnchorMin = rect.AnchorMax = StaysInWindow ? Vector2.Clamp(at, Vector2.Zero, Vector2.One) : at;
    }
}
