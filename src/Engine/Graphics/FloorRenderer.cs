using System.Numerics;

namespace Engine;

/// <summary>
/// Something that the floor's cameras see. Override <see cref="Draw"/> to show more than one picture: figures hand over each of their
/// parts as a small raster with its place.
/// </summary>
public abstract class FloorRenderer : Component
{
    /// <summary>Drawn after everything of a lower order, whatever the depth; in a <see cref="DepthGroup"/> after its own lower ones.</summary>
    public int Order
    {
        get;
        set
        {
            if (Replace(ref field, value) && Object != null)
                Object.Host.TreeVersion++;
        }
    }

    public Color Tint { get; set; } = Color.White;

    /// <summary>Whether there is anything to draw.</summary>
    protected internal virtual bool IsShown => Enabled;

    /// <summary>Called for every picture of the floor in which the object is active; what lies outside costs next to nothing.</summary>
    protected internal virtual void Draw(FloorPainter painter) { }
}

/// <summary>
/// Keeps all renderers below it together: they overlap other groups by the depth of this object's ground point, and each other by
/// <see cref="FloorRenderer.Order"/> and then child order.
/// </summary>
public sealed class DepthGroup : Component
{
    public int Order { get; set; }

    /// <summary>Less than 1 lets what lies behind shine through all of it alike.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Added to the object's place to find the point on the ground that decides the depth.</summary>
    public Vector3 Anchor { get; set; }

    /// <summary>
    /// The ground that it covers from that point on, along x and z. Needed only for what is larger than a cell, as walls and lorries are:
    /// others pass correctly in front of and behind each of its ends.
    /// </summary>
    public Vector2 Size { get; set; }
}
