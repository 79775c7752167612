using System.Numerics;

namespace Engine;

/// <summary>A piece of ground that agents may walk on, from its object's place on along x and z.</summary>
public sealed class NavSurface : Component
{
    public Vector2 Size { get; set; } = Vector2.One;

    protected internal override void Activated() => Host.Navigation.Add(this);

    protected internal override void Deactivated() => Host.Navigation.Remove(this);
}
