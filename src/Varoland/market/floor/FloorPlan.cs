namespace Varoland;

/// <summary>What nobody gets to: places at which somebody needs to stand, free cells, and the cells of a gate that leads nowhere.</summary>
public sealed record ShutWays(HashSet<(ElementEntity Thing, int Number)> Standpoints, HashSet<Vector2> Floor)
{
    public bool IsNothing => Standpoints.Count + Floor.Count == 0;

    public IEnumerable<ElementEntity> Things => Standpoints.Select(static s => s.Thing).Distinct();

    /// <summary>What was shut already is no news.</summary>
    public ShutWays Since(ShutWays before) => new([.. Standpoints.Except(before.Standpoints)], [.. Floor.Except(before.Floor)]);

    public Harm Harm =>
        IsNothing ? Harm.NONE
        : Standpoints.Count == 0 ? Harm.FLOOR
        : Things.Any(static t => t is StructureEntity) ? Harm.STRUCTURE
        : Harm.THING;
}

/// <summary>What is shut off at worst: nothing, free floor, something of the player, or what the market can't do without.</summary>
public enum Harm
{
    NONE,
    FLOOR,
    THING,
    STRUCTURE,
}

/// <summary>
/// The floor as a plan of records: where people come in, who needs to stand where, and whether a way leads there. Things can be tried at
/// other cells before anything moves in the market.
/// </summary>
public sealed class FloorPlan
{
    /// <summary>How far before a gap in the fence the pavement is sure to begin.</summary>
    const float OUTSIDE = 0.125f;

    /// <summary>A way around something is better than a shorter one through it.</summary>
    const int IN_THE_WAY = 1000;

    /// <summary>So many cells farther the game places something rather than move a thing of the player.</summary>
    const float TROUBLE = 2;

    static readonly (int X, int Y)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    /// <summary>Something at its cell. A place to stand holds the cells that will do.</summary>
    sealed record Spot(ElementEntity Record, Vector2 Cell, int[] Cells, (bool IsRoom, int[] Cells)[] Standpoints)
    {
        public bool IsFixed => Record is StructureEntity;
    }

    readonly int wide;
    readonly int deep;
    readonly Spot?[] cells;
    readonly List<List<int>> gates = [];
    Vector3 pavement;
    readonly Dictionary<ElementEntity, Spot> spots = new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// For each cell the region that one gets to through some door; 0 where nobody does. The last one stands for all that lies beside the floor.
    /// </summary>
    readonly int[] ways;

    /// <summary>The largest region.</summary>
    int inside;
    bool isCurrent;

    public FloorPlan(Vector2 size, IEnumerable<ElementEntity> things)
    {
        (wide, deep) = ((int)size.X, (int)size.Y);
        cells = new Spot?[wide * deep];
        ways = new int[cells.Length + 1];
        var ground = Host.Current.Navigation;
        for (int x = 0; x < wide; x++)
            AddDoor(x, 0, new(x + 0.5f, 0, -OUTSIDE));
        for (int y = 0; y < deep; y++)
            AddDoor(0, y, new(-OUTSIDE, 0, y + 0.5f));
        foreach (var thing in things)
            Put(thing, thing.Position);

        void AddDoor(int x, int y, Vector3 before)
        {
            if (!ground.IsWalkable(before))
                return;
            int door = IndexOf(x, y);
            if (gates.Count > 0 && Around(gates[^1][^1]).Contains(door))
                gates[^1].Add(door);
            else
                gates.Add([door]);
            pavement = before;
        }
    }

    FloorPlan(FloorPlan other, IEnumerable<ElementEntity> things)
    {
        (wide, deep, gates, pavement) = (other.wide, other.deep, other.gates, other.pavement);
        (cells, ways) = (new Spot?[other.cells.Length], new int[other.ways.Length]);
        foreach (var thing in things)
            Put(thing, other.CellOf(thing));
    }

    int IndexOf(int x, int y) => x * deep + y;

    bool IsWithin(int x, int y) => x >= 0 && x < wide && y >= 0 && y < deep;

    public IEnumerable<ElementEntity> Things => spots.Keys;

    /// <summary>Where it stands in this plan.</summary>
    public Vector2 CellOf(ElementEntity thing) => spots[thing].Cell;

    // ---- putting and taking ----

    public bool IsFree(ElementEntity thing, Vector2 at) =>
        ElementMap.CellsOf(thing, at).All(c => IsWithin(c.X, c.Y) && cells[IndexOf(c.X, c.Y)] == null);

    public void Put(ElementEntity thing, Vector2 at)
    {
        int[] own = [.. ElementMap.CellsOf(thing, at).Where(c => IsWithin(c.X, c.Y)).Select(c => IndexOf(c.X, c.Y))];
        var spot = new Spot(thing, at, own, [.. thing.GetStandpoints(at).Select(s => (s.IsRoom, CellsOf(s)))]);
        spots[thing] = spot;
        foreach (int cell in own)
            cells[cell] = spot;
        isCurrent = false;
    }

    int[] CellsOf(Standpoint stand) =>
        [
            .. stand
                .Places.Select(p =>
                    (int)MathF.Floor(p.X) is var x && (int)MathF.Floor(p.Y) is var y && IsWithin(x, y) ? IndexOf(x, y)
                    // At the fence people also stand outside.
                    : !stand.IsRoom && gates.Count > 0 && Host.Current.Navigation.IsReachable(pavement, p.SwitchYZ()) ? cells.Length
                    : -1
                )
                .Where(static c => c >= 0),
        ];

    public void Take(ElementEntity thing)
    {
        if (!spots.Remove(thing, out var spot))
            return;
        foreach (int cell in spot.Cells)
            if (cells[cell] == spot)
                cells[cell] = null;
        isCurrent = false;
    }

    // ---- who gets where ----

    void FindWays()
    {
        if (isCurrent)
            return;
        isCurrent = true;
        // Without any door nobody asks.
        Array.Fill(ways, gates.Count == 0 ? 1 : 0);
        (ways[^1], inside) = (int.MaxValue, 1);
        int region = 0,
            most = 0;
        foreach (int door in gates.SelectMany(static g => g))
            if (Fill(door, ++region) is var size && size > most)
                (most, inside) = (size, region);
    }

    /// <summary>Returns how many cells that are.</summary>
    int Fill(int door, int region)
    {
        int size = 0;
        var open = new Stack<int>([door]);
        while (open.TryPop(out int at))
        {
            if (ways[at] != 0 || cells[at] != null)
                continue;
            ways[at] = region;
            size++;
            foreach (int next in Around(at))
                open.Push(next);
        }
        return size;
    }

    IEnumerable<int> Around(int cell)
    {
        int x = cell / deep,
            y = cell % deep;
        foreach (var (dx, dy) in Steps)
            if (IsWithin(x + dx, y + dy))
                yield return IndexOf(x + dx, y + dy);
    }

    bool IsReached(int[] stand)
    {
        FindWays();
        return Array.Exists(stand, c => ways[c] != 0);
    }

    /// <summary>The places at a thing that nobody gets to, one bit each.</summary>
    public int GetShutStandpoints(ElementEntity thing)
    {
        int shut = 0;
        for (int i = 0; i < spots[thing].Standpoints.Length; i++)
            shut |= IsReached(spots[thing].Standpoints[i].Cells) ? 0 : 1 << i;
        return shut;
    }

    /// <summary>With room also those places that people need who wait.</summary>
    public ShutWays FindShut(bool withRoom = false)
    {
        FindWays();
        return new(
            [
                .. spots.Values.SelectMany(spot =>
                    spot.Standpoints.Index()
                        .Where(s => (withRoom || !s.Item.IsRoom) && !IsReached(s.Item.Cells))
                        .Select(s => (spot.Record, s.Index))
                ),
            ],
            [
                .. Enumerable
                    .Range(0, cells.Length)
                    .Where(c => cells[c] == null && ways[c] == 0)
                    // People come in by one gate and leave by another.
                    .Concat(gates.Where(IsClosed).SelectMany(static g => g))
                    .Select(c => new Vector2(c / deep, c % deep)),
            ]
        );
    }

    bool IsClosed(List<int> gate) => !gate.Exists(d => ways[d] == inside);

    /// <summary>
    /// Puts something at the nearest cell where it fits and shuts nothing off, itself included; with room also for those who wait. If there is
    /// none, where it does least harm, as far as that is allowed.
    /// </summary>
    /// <param name="turns">Better turned the other way than in somebody's way.</param>
    public bool TryPlace(
        ElementEntity thing,
        Vector2 near,
        bool withRoom,
        Harm worst = Harm.FLOOR,
        Func<Vector2, bool>? suits = null,
        bool turns = false
    )
    {
        var before = FindShut(withRoom);
        bool wasFlipped = thing.IsFlipped;
        (Vector2 At, bool IsFlipped, (Harm, int Things) Harm)? best = null;
        foreach (bool turn in turns ? new[] { false, true } : [false])
        {
            thing.IsFlipped = wasFlipped ^ turn;
            foreach (var at in CellsFrom(near))
            {
                if (!IsFree(thing, at) || suits?.Invoke(at) == false)
                    continue;
                Put(thing, at);
                var shut = FindShut(withRoom).Since(before);
                if (shut.IsNothing)
                    return true;
                Take(thing);
                var harm = (shut.Harm, shut.Things.Count());
                if (shut.Harm <= worst && !(best?.Harm.CompareTo(harm) <= 0))
                    best = (at, thing.IsFlipped, harm);
            }
        }
        thing.IsFlipped = best?.IsFlipped ?? wasFlipped;
        if (best is not { } second)
            return false;
        Put(thing, second.At);
        return true;
    }

    IEnumerable<Vector2> CellsFrom(Vector2 place) =>
        Enumerable.Range(0, cells.Length).Select(i => new Vector2(i / deep, i % deep)).OrderBy(c => Vector2.DistanceSquared(c, place));

    // ---- making room ----

    /// <summary>
    /// Puts a till or a station where it can be used beside all others, near a place and where little stands; what stands there is lifted.
    /// </summary>
    public bool Insert(ElementEntity structure, Vector2 near, List<ElementEntity> lifted)
    {
        var bare = new FloorPlan(this, spots.Values.Where(static s => s.IsFixed).Select(static s => s.Record).ToList());
        var before = bare.FindShut(withRoom: true);
        var best = bare.CellsFrom(near)
            .Where(at => bare.IsFree(structure, at))
            .Select(at => (At: at, Score: Vector2.Distance(at, near) + TROUBLE * FindUnder(structure, at).Count))
            .OrderBy(static c => c.Score)
            .Select(static c => (Vector2?)c.At)
            .FirstOrDefault(at =>
            {
                bare.Put(structure, at!.Value);
                bool fits = bare.FindShut(withRoom: true).Since(before).Standpoints.Count == 0;
                bare.Take(structure);
                return fits;
            });
        if (best is not { } cell)
            return false;
        FindUnder(structure, cell).ForEach(t => Lift(t, lifted));
        Put(structure, cell);
        return true;
    }

    /// <summary>What stands there or where people need to stand then; of several places that will do, at the first.</summary>
    List<ElementEntity> FindUnder(ElementEntity structure, Vector2 at) =>
        [
            .. ElementMap
                .CellsOf(structure, at)
                .Where(c => IsWithin(c.X, c.Y))
                .Select(c => IndexOf(c.X, c.Y))
                .Concat(structure.GetStandpoints(at).SelectMany(s => CellsOf(s).Take(1)))
                .Select(c => c < cells.Length ? cells[c] : null)
                .OfType<Spot>()
                .Where(static s => !s.IsFixed)
                .Select(static s => s.Record)
                .Distinct(),
        ];

    void Lift(ElementEntity thing, List<ElementEntity> lifted)
    {
        if (!lifted.Contains(thing))
            lifted.Add(thing);
        Take(thing);
    }

    /// <summary>
    /// Whatever shuts something off finds another place, as near and as it stood, if it can; what the player has shut off stays so. Returns
    /// what found none.
    /// </summary>
    public List<ElementEntity> PutRight(IEnumerable<ElementEntity> lifted)
    {
        var loose = lifted.ToList();
        loose.ForEach(Take);
        OpenWays(loose);
        foreach (var structure in loose.Where(static t => t is StructureEntity).ToList())
        {
            if (!TryPlace(structure, structure.Position, withRoom: true) && !Insert(structure, structure.Position, loose))
                continue;
            loose.Remove(structure);
            OpenWays(loose);
        }
        return loose.FindAll(t => !Settle(t));
    }

    /// <summary>A crowd is better than nothing at all.</summary>
    bool Settle(ElementEntity thing) =>
        TryPlace(thing, thing.Position, withRoom: true, turns: true) || TryPlace(thing, thing.Position, withRoom: false, turns: true);

    void OpenWays(List<ElementEntity> lifted)
    {
        foreach (var spot in spots.Values.OrderBy(static s => s.IsFixed ? 0 : 1).ToList())
            for (int i = 0; i < spot.Standpoints.Length && spots.ContainsKey(spot.Record); i++)
            {
                var (isRoom, stand) = spot.Standpoints[i];
                if ((spot.Record.m_ShutStandpoints & (1 << i)) != 0 || IsReached(stand))
                    continue;
                var between = FindBetween(spot, stand);
                if (between != null && (spot.IsFixed || between.Count == 1))
                    between.ForEach(t => Lift(t, lifted));
                else if (!isRoom)
                    Lift(spot.Record, lifted);
            }
    }

    /// <summary>The fewest things of the player that stand between a place and the doors; nothing if it isn't they who shut the way.</summary>
    List<ElementEntity>? FindBetween(Spot spot, int[] stand)
    {
        var cameFrom = new int[cells.Length];
        Array.Fill(cameFrom, -1);
        var open = new PriorityQueue<(int Cell, int From, int Cost), int>();
        foreach (int door in gates.SelectMany(static g => g))
            Enter(door, door, 0);
        while (open.TryDequeue(out var at, out _))
        {
            if (cameFrom[at.Cell] >= 0)
                continue;
            cameFrom[at.Cell] = at.From;
            if (stand.Contains(at.Cell))
                return Between(at.Cell);
            foreach (int to in Around(at.Cell))
                if (cameFrom[to] < 0)
                    Enter(to, at.Cell, at.Cost + 1);
        }
        return null;

        void Enter(int to, int from, int cost)
        {
            if (cells[to] is not { } there)
                open.Enqueue((to, from, cost), cost);
            else if (!there.IsFixed && there != spot)
                open.Enqueue((to, from, cost + IN_THE_WAY), cost + IN_THE_WAY);
        }

        List<ElementEntity> Between(int cell)
        {
            var found = new List<ElementEntity>();
            for (; ; cell = cameFrom[cell])
            {
                if (cells[cell] is { } there && !found.Contains(there.Record))
                    found.Add(there.Record);
                if (cameFrom[cell] == cell)
                    return found;
            }
        }
    }
}
