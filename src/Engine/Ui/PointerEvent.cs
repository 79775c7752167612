using System.Numerics;

namespace Engine;

/// <summary>
/// One press from the touch to the release, and the way of the mouse until the next one. The same object comes with every event of
/// it. Places and ways are window pixels, y upwards; those named Units are in canvas units and mean the same in every window.
/// Code may make events of its own and hand them to a handler.
/// </summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>The way since the last event of this press.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>The way since the press: gestures decide on it, as a mouse moves by a pixel or two at a time.</summary>
    public Vector2 Total => Position - PressPosition;

    public Vector2 DeltaUnits => Delta / Host.Current.Canvases.PixelsPerUnit;
    public Vector2 TotalUnits => Total / Host.Current.Canvases.PixelsPerUnit;

    /// <summary>Notches of the wheel; y grows when it is turned away from the player.</summary>
    public Vector2 Scroll { get; set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Entered
    {
        get => field.Alive();
        set;
    }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed
    {
        get => field.Alive();
        set;
    }

    /// <summary>The object that takes the drag; known from the press on.</summary>
    public SceneObject? Dragged
    {
        get => field.Alive();
        set;
    }

    /// <summary>Where the pointer meets the floor and what stands there; nothing over the interface.</summary>
    public RayHit? Hit { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>2 for the second press of a double click.</summary>
    public int Presses { get; internal set; } = 1;

    /// <summary>Off, the drag begins with the first movement. To be set while a drag is only possible.</summary>
    public bool UsesThreshold { get; set; } = true;

    /// <summary>The pointer's place in an interface object's own units.</summary>
    public Vector2 PositionIn(SceneObject what) => what.Host.Canvases.ToLocal(what, Position);

    /// <summary>Where the last drag event was.</summary>
    internal Vector2 Reported { get; set; }

    internal SceneObject? Clickable
    {
        get => field.Alive();
        set;
    }
    internal bool IsPressOver { get; set; } = true;
}

/// <summary>Two fingers from their touch to the release of one of them.</summary>
public sealed class PinchEvent
{
    /// <summary>How far the fingers are apart now, in pixels.</summary>
    public float Delta { get; internal set; }

    /// <summary>The point between them.</summary>
    public Vector2 Center { get; internal set; }
}
