using System.Numerics;

namespace Engine;

/// <summary>A box that agents walk around. It may move, turn, come and go at any time; ways follow at once.</summary>
public sealed class NavObstacle : Component
{
    /// <summary>What it blocks on the grid just now, and how it stood when that was found out.</summary>
    internal (int X, int Y, int Right, int Top) Marked;
    internal (int Place, bool On, Vector3 Center, Vector3 Size) Known;

    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    protected internal override void Activated() => Host.Navigation.Add(this);

    protected internal override void Deactivated() => Host.Navigation.Remove(this);
}
