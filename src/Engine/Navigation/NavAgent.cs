using System.Numerics;

namespace Engine;

public enum PathStatus
{
    None,
    Complete,
    Partial,
}

/// <summary>Walks its object over the ground to a destination, around obstacles and others, without ever turning it.</summary>
public sealed class NavAgent : Component
{
    const float LARGEST_BEND = 3;

    internal readonly List<Vector3> Way = [];
    internal int Corner;
    internal int CheckedVersion;

    /// <summary>For how many seconds others have kept it from getting further.</summary>
    internal float Hindered;
    (Vector3 Place, int Version) asked = (default, -1);

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 1;

    public float Radius { get; set; } = 0.2f;

    /// <summary>It has arrived when it is so near to its destination.</summary>
    public float StoppingDistance { get; set; } = 0.1f;

    /// <summary>Lower goes first: who walks makes room for everybody who is as strong or stronger.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Stands, and keeps its way.</summary>
    public bool Stopped { get; set; }

    /// <summary>The point that it can reach; the nearest one to what was asked for.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>Known as soon as a destination is set.</summary>
    public PathStatus PathStatus { get; private set; }

    public bool HasPath => Corner < Way.Count;

    /// <summary>So near to the end of its way that it stops.</summary>
    internal bool IsThere =>
        Corner == Way.Count - 1 && Vector3.Distance(Way[Corner] with { Y = Object.Position.Y }, Object.Position) < StoppingDistance;
    public bool IsOnMesh => Enabled && Host.Navigation.IsWalkable(Object.Position);

    /// <summary>Where it will be after the next step.</summary>
    public Vector3 NextPosition => HasPath && !Stopped ? Host.Navigation.Advance(this, Clock.STEP_SECONDS, out _) : Object.Position;

    /// <summary>Finds a way; false when it leads only near the destination.</summary>
    public bool SetDestination(Vector3 destination)
    {
        // People ask again and again whether they still go the right way.
        int version = Host.Navigation.Version;
        if (!HasPath || asked != (destination, version))
        {
            if (!HasPath || asked.Version != version || !Bend(destination))
                FindWay(destination);
            asked = (destination, CheckedVersion);
        }
        return PathStatus == PathStatus.Complete;
    }

    /// <summary>Lines grow and shrink while people walk to them: only the last part of the way changes.</summary>
    bool Bend(Vector3 destination)
    {
        if (
            PathStatus != PathStatus.Complete
            || Way.Count - Corner < 2
            || Vector3.Distance(Destination, destination) > LARGEST_BEND
            || !Host.Navigation.IsClear(Way[^2], destination)
        )
            return false;
        Destination = Way[^1] = destination with { Y = 0 };
        return true;
    }

    /// <summary>Looks for a way from where it stands now.</summary>
    internal void FindWay(Vector3 destination)
    {
        Way.Clear();
        Corner = 0;
        PathStatus = Host.Navigation.FindPath(Object.Position, destination, Way);
        Destination = Way.Count > 0 ? Way[^1] : Object.Position;
        CheckedVersion = Host.Navigation.Version;
    }

    /// <summary>Whether the point can be reached from here; nothing moves.</summary>
    public bool CalculatePath(Vector3 destination) => Host.Navigation.IsReachable(Object.Position, destination);

    protected internal override void Activated()
    {
        Host.Navigation.Add(this);
        EnabledChanged();
    }

    protected internal override void Deactivated() => Host.Navigation.Remove(this);

    // An agent that was carried elsewhere meanwhile goes on from the nearest ground.
    protected override void EnabledChanged()
    {
        if (Enabled && Object != null && Host.Navigation.Snap(Object.Position) is { } ground)
            Object.Position = ground;
    }
}
