using System.Numerics;

namespace Engine;

/// <summary>A box that agents walk around.</summary>
public sealed class NavObstacle : Component
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;
}
