using System.Numerics;

namespace Engine;

/// <summary>What the pointer does. One object serves from a press to its release; positions are window pixels, y upwards.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; set; }
    public Vector2 PressPosition { get; set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 Scroll { get; set; }

    /// <summary>The object below the pointer.</summary>
    public SceneObject? Entered { get; set; }

    public SceneObject? Pressed { get; set; }
    public SceneObject? Dragged { get; set; }
    public bool IsDragging { get; set; }

    /// <summary>Where the pointer meets a thing of the floor.</summary>
    public RayHit? Hit { get; set; }
}
