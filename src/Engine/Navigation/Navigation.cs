using System.Numerics;

namespace Engine;

/// <summary>Knows the ground of a host and moves everybody who walks on it.</summary>
public sealed class Navigation
{
    /// <summary>What only touches a cell doesn't block it.</summary>
    const float TOUCHING = 0.02f;

    /// <summary>How hard people step aside, as a part of their speed.</summary>
    const float COURTESY = 0.9f;

    /// <summary>How early, in widths of two people.</summary>
    const float FORESIGHT = 3.5f;

    const float TOGETHER = 0.05f;

    /// <summary>So close, as a part of their width, two people may stand.</summary>
    const float STANDING = 0.8f;

    /// <summary>Whoever gets no further for so many seconds walks on, whoever stands there.</summary>
    const float PATIENCE = 1.5f;

    /// <summary>Below this part of its pace somebody gets no further.</summary>
    const float PROGRESS = 0.3f;

    readonly List<NavSurface> surfaces = [];
    readonly List<NavObstacle> obstacles = [];
    readonly List<NavAgent> agents = [];
    readonly List<Vector3> places = [];
    NavGrid grid = new(0, 0, 0, 0);
    bool isGroundNew;

    /// <summary>Grows whenever the ground changes.</summary>
    public int Version { get; private set; }

    internal void Add(NavSurface surface)
    {
        surfaces.Add(surface);
        isGroundNew = true;
    }

    internal void Remove(NavSurface surface) => isGroundNew |= surfaces.Remove(surface);

    internal void Add(NavObstacle obstacle) => obstacles.Add(obstacle);

    internal void Add(NavAgent agent) => agents.Add(agent);

    internal void Remove(NavAgent agent) => agents.Remove(agent);

    internal void Remove(NavObstacle obstacle)
    {
        obstacles.Remove(obstacle);
        Mark(obstacle, default);
        obstacle.Known = default;
    }

    // ---- the ground ----

    NavGrid Ground
    {
        get
        {
            if (isGroundNew)
                Rebuild();
            foreach (var obstacle in obstacles)
            {
                var now = (obstacle.Object.PlaceVersion, obstacle.Enabled, obstacle.Center, obstacle.Size);
                if (now == obstacle.Known)
                    continue;
                obstacle.Known = now;
                Mark(obstacle, obstacle.Enabled ? CellsOf(obstacle) : default);
            }
            return grid;
        }
    }

    void Rebuild()
    {
        isGroundNew = false;
        Version++;
        var areas = surfaces.ConvertAll(s => CellsOf(s.Object.Position, s.Object.Position + new Vector3(s.Size.X, 0, s.Size.Y)));
        grid =
            areas.Count == 0
                ? new(0, 0, 0, 0)
                : new(areas.Min(a => a.X), areas.Min(a => a.Y), areas.Max(a => a.Right), areas.Max(a => a.Top));
        foreach (var (x, y, right, top) in areas)
            grid.Lay(x, y, right, top);
        foreach (var obstacle in obstacles)
            (obstacle.Known, obstacle.Marked) = (default, default);
    }

    void Mark(NavObstacle obstacle, (int X, int Y, int Right, int Top) cells)
    {
        if (cells == obstacle.Marked)
            return;
        grid.Block(obstacle.Marked, -1);
        grid.Block(cells, 1);
        obstacle.Marked = cells;
        Version++;
    }

    static (int X, int Y, int Right, int Top) CellsOf(NavObstacle obstacle)
    {
        var half = obstacle.Size / 2;
        Vector3 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (float x in new[] { -half.X, half.X })
        foreach (float z in new[] { -half.Z, half.Z })
        {
            var corner = obstacle.Object.ToWorld(obstacle.Center + new Vector3(x, 0, z));
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        }
        return CellsOf(min, max);
    }

    static (int X, int Y, int Right, int Top) CellsOf(Vector3 min, Vector3 max) =>
        (
            NavGrid.CellOf(min.X + TOUCHING),
            NavGrid.CellOf(min.Z + TOUCHING),
            NavGrid.CellOf(max.X - TOUCHING) + 1,
            NavGrid.CellOf(max.Z - TOUCHING) + 1
        );

    // ---- questions ----

    public bool IsWalkable(Vector3 point) => Ground.IsFree(point);

    /// <summary>The point itself or the nearest ground that one can stand on.</summary>
    public Vector3? Snap(Vector3 point) => Ground.Snap(point);

    /// <summary>The point itself or the nearest ground to which a way leads from a door, if there is any so near.</summary>
    public Vector3? Snap(Vector3 point, Vector3 door, float reach) => Ground.Snap(point, door, reach);

    public bool IsReachable(Vector3 from, Vector3 to) => Ground.IsReachable(from, to);

    /// <summary>Writes the corners of the shortest way; if the point can't be reached, it ends as near as possible.</summary>
    public PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> way) => Ground.FindPath(from, to, way);

    /// <summary>Whether nothing stands between two points, nor on the second.</summary>
    public bool IsOpen(Vector3 from, Vector3 to) => Ground is var ground && ground.IsFree(to) && ground.IsClear(from, to);

    /// <summary>Whether one can walk straight from one point to another, with some distance to things.</summary>
    internal bool IsClear(Vector3 from, Vector3 to) => Ground is var ground && ground.IsFree(to) && ground.IsClear(from, to, true);

    // ---- walking ----

    internal void Step()
    {
        if (agents.Count == 0)
            return;
        var ground = Ground;
        places.Clear();
        foreach (var agent in agents)
            places.Add(agent.Object.Position);
        for (int i = 0; i < agents.Count; i++)
        {
            var agent = agents[i];
            if (!agent.Enabled)
                continue;
            // Something was put down where it stands.
            if (agent.CheckedVersion != Version && ground.Snap(places[i]) is { } free)
                agent.Object.Position = places[i] = free;
            if (agent.Stopped || !agent.HasPath)
                continue;
            if (agent.CheckedVersion != Version && !IsStillClear(agent, ground))
                agent.FindWay(agent.Destination);
            agent.CheckedVersion = Version;
            if (agent.IsThere)
                agent.Corner = agent.Way.Count;
            if (!agent.HasPath)
                continue;
            var next = Advance(agent, Clock.STEP_SECONDS, out int corner);
            agent.Corner = corner;
            var aside = agent.Hindered > PATIENCE ? next : next + StepAside(agent, i, next - places[i]);
            var goal = agent.Way[Math.Min(agent.Corner, agent.Way.Count - 1)];
            bool isHindered =
                Vector3.Distance(places[i], goal) - Vector3.Distance(aside, goal) < Vector3.Distance(places[i], next) * PROGRESS;
            agent.Hindered = Math.Clamp(agent.Hindered + (isHindered ? Clock.STEP_SECONDS : -Clock.STEP_SECONDS), 0, 2 * PATIENCE);
            if (!ground.IsFree(aside) && !ground.IsFree(next))
            {
                // Making room has led it behind a corner.
                agent.FindWay(agent.Destination);
                next = Advance(agent, Clock.STEP_SECONDS, out corner);
                agent.Corner = corner;
            }
            agent.Object.Position = places[i] = ground.IsFree(aside) ? aside : next;
        }
    }

    static bool IsStillClear(NavAgent agent, NavGrid ground)
    {
        var at = agent.Object.Position;
        for (int i = agent.Corner; i < agent.Way.Count; at = agent.Way[i++])
            if (!ground.IsClear(at, agent.Way[i]) || !ground.IsFree(agent.Way[i]))
                return false;
        return true;
    }

    /// <summary>Where an agent comes within some seconds if nobody is in its way.</summary>
    internal Vector3 Advance(NavAgent agent, float seconds, out int corner)
    {
        var at = agent.Object.Position;
        float left = agent.Speed * seconds;
        for (corner = agent.Corner; corner < agent.Way.Count; corner++)
        {
            var goal = agent.Way[corner] with { Y = at.Y };
            float distance = Vector3.Distance(at, goal);
            if (distance > left)
                return at + (goal - at) * (left / distance);
            left -= distance;
            at = goal;
        }
        return at;
    }

    /// <summary>
    /// Whither somebody who stands should shift because others stand in the same place; nowhere where there is room. Of two the weaker
    /// one gives way.
    /// </summary>
    public Vector3 FindRoom(NavAgent agent)
    {
        var away = Vector3.Zero;
        int number = agents.IndexOf(agent);
        for (int i = 0; i < agents.Count; i++)
        {
            var other = agents[i];
            if (i == number || !other.Enabled || !other.Stopped || (other.Priority, i).CompareTo((agent.Priority, number)) > 0)
                continue;
            var apart = agent.Object.Position - other.Object.Position;
            float distance = apart.Length(),
                room = (agent.Radius + other.Radius) * STANDING;
            if (distance < room)
                away += distance < TOGETHER ? Vector3.UnitX : apart / distance;
        }
        return away == Vector3.Zero ? away : Vector3.Normalize(away);
    }

    // Away from those who are too close, and in time a little to the right of those ahead, so that two who meet pass each other.
    Vector3 StepAside(NavAgent agent, int number, Vector3 move)
    {
        float pace = move.Length();
        if (pace < 1e-5f)
            return Vector3.Zero;
        var (ahead, right) = (move / pace, new Vector3(move.Z, 0, -move.X) / pace);
        var aside = Vector3.Zero;
        for (int i = 0; i < agents.Count; i++)
        {
            var other = agents[i];
            var there = places[i] - places[number];
            float room = agent.Radius + other.Radius;
            if (there.LengthSquared() >= room * room * FORESIGHT * FORESIGHT)
                continue;
            // Agents that stand are walked around.
            bool yields = other.Priority > agent.Priority || (other.Priority == agent.Priority && i > number);
            if (i == number || !other.Enabled || (yields && !other.Stopped))
                continue;
            float distance = there.Length();
            // Those who set out from the same point part at once.
            if (distance < TOGETHER)
                aside += right;
            if (distance < TOGETHER)
                continue;
            bool isBehind = Vector3.Dot(there, ahead) <= 0;
            // Whoever follows falls back, and whoever is followed hurries: at one pace they would never part by themselves.
            if (distance < room && !(isBehind && other.Stopped))
                aside -= there / distance * (2 * (1 - distance / room));
            // Two who meet pass each other on the right; around whoever is there already one takes the shorter way.
            if (!isBehind && Vector3.Dot(there, right) is var side && MathF.Abs(side) < room)
                aside += (side > TOGETHER ? -right : right) * (1 - distance / (room * FORESIGHT));
        }
        return aside.Length() > COURTESY ? Vector3.Normalize(aside) * (COURTESY * pace) : aside * pace;
    }
}
