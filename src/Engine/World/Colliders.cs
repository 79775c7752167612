using System.Numerics;

namespace Engine;

/// <summary>A box that pointer rays hit and that tells of bodies entering it.</summary>
public sealed class BoxCollider : Component
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Tells its object when a <see cref="Body"/> enters; it never stops anybody.</summary>
    public bool IsTrigger
    {
        get;
        set
        {
            field = value;
            if (Object != null)
                Host.Physics.TriggersChanged();
        }
    }

    /// <summary>Who stands in it, if it is a trigger; mostly nobody.</summary>
    internal List<Body> Inside { get; } = [];

    /// <summary>The pointer meets higher ones first, whatever lies nearer: signs and bubbles before what they hang over.</summary>
    public int PointerOrder { get; set; }

    /// <summary>Of the pointer's rays that meet the box, those that count; all, if there is none.</summary>
    public Func<Ray, bool>? Counts { get; set; }

    protected internal override void Activated() => Host.Physics.Add(this);

    protected internal override void Deactivated() => Host.Physics.Remove(this);
}

/// <summary>Sets off triggers as it moves over the ground; they are told of the object's first collider.</summary>
public sealed class Body : Component
{
    public float Radius { get; set; } = 0.1f;

    internal BoxCollider? Collider => field.Alive() ?? (field = Below<BoxCollider>(inactive: true));

    protected internal override void Activated() => Host.Physics.Add(this);

    protected internal override void Deactivated() => Host.Physics.Remove(this);
}

public readonly record struct RayHit(BoxCollider Collider, float Distance, Vector3 Point, Vector3 Normal)
{
    public SceneObject Object => Collider.Object;
}
