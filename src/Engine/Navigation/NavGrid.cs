using System.Numerics;

namespace Engine;

/// <summary>Ground in fine cells: where one can walk, what hangs together, and the shortest way from one cell to another.</summary>
sealed class NavGrid
{
    public const float CELL = 0.25f;

    /// <summary>Walking close to things costs more, so that people keep some distance where there is room.</summary>
    const float NEAR_THINGS = 1.8f;

    static readonly (int X, int Y, float Length)[] Steps =
    [
        (1, 0, 1),
        (-1, 0, 1),
        (0, 1, 1),
        (0, -1, 1),
        (1, 1, 1.4142f),
        (1, -1, 1.4142f),
        (-1, 1, 1.4142f),
        (-1, -1, 1.4142f),
    ];

    readonly int left;
    readonly int low;
    readonly int wide;
    readonly int deep;
    readonly bool[] ground;
    readonly ushort[] blocked;
    readonly int[] regions;
    readonly int[] cameFrom;
    readonly int[] seen;
    readonly float[] costs;
    readonly bool[] tight;
    readonly PriorityQueue<int, float> open = new();
    int search;
    bool isCurrent;

    /// <summary>Room for the given cells, right and top not included.</summary>
    public NavGrid(int left, int low, int right, int top)
    {
        // With a border that is never ground, so that no neighbour lies outside.
        (this.left, this.low, wide, deep) = (left - 1, low - 1, Math.Max(0, right - left) + 2, Math.Max(0, top - low) + 2);
        int count = wide * deep;
        (ground, blocked, tight) = (new bool[count], new ushort[count], new bool[count]);
        (regions, cameFrom, seen, costs) = (new int[count], new int[count], new int[count], new float[count]);
    }

    public static int CellOf(float place) => (int)MathF.Floor(place / CELL);

    public void Lay(int x, int y, int right, int top)
    {
        for (int j = Math.Max(y, low); j < Math.Min(top, low + deep); j++)
        for (int i = Math.Max(x, left); i < Math.Min(right, left + wide); i++)
            ground[Index(i, j)] = true;
        isCurrent = false;
    }

    /// <summary>Blocks cells once more, or once less.</summary>
    public void Block((int X, int Y, int Right, int Top) cells, int by)
    {
        for (int j = Math.Max(cells.Y, low); j < Math.Min(cells.Top, low + deep); j++)
        for (int i = Math.Max(cells.X, left); i < Math.Min(cells.Right, left + wide); i++)
            blocked[Index(i, j)] = (ushort)(blocked[Index(i, j)] + by);
        isCurrent = false;
    }

    int Index(int x, int y) => (y - low) * wide + x - left;

    bool IsInside(int x, int y) => x >= left && x < left + wide && y >= low && y < low + deep;

    bool IsFree(int x, int y) => IsInside(x, y) && ground[Index(x, y)] && blocked[Index(x, y)] == 0;

    public bool IsFree(Vector3 point) => IsFree(CellOf(point.X), CellOf(point.Z));

    Vector3 Middle(int index) => new((index % wide + left + 0.5f) * CELL, 0, (index / wide + low + 0.5f) * CELL);

    // ---- what hangs together ----

    void Update()
    {
        if (isCurrent)
            return;
        isCurrent = true;
        Array.Clear(regions);
        var border = new Stack<int>();
        int region = 0;
        for (int start = 0; start < regions.Length; start++)
        {
            if (regions[start] != 0 || !ground[start] || blocked[start] != 0)
                continue;
            regions[start] = ++region;
            border.Push(start);
            while (border.TryPop(out int at))
            {
                int x = at % wide + left,
                    y = at / wide + low;
                bool isTight = false;
                for (int i = 0; i < Steps.Length; i++)
                {
                    var (dx, dy, _) = Steps[i];
                    if (!IsFree(x + dx, y + dy))
                        isTight = true;
                    else if (i < 4 && regions[Index(x + dx, y + dy)] == 0)
                    {
                        regions[Index(x + dx, y + dy)] = region;
                        border.Push(Index(x + dx, y + dy));
                    }
                }
                tight[at] = isTight;
            }
        }
    }

    /// <summary>The free cell nearest to a point, in one region or any; -1 if there is none within so many cells.</summary>
    int Nearest(Vector3 point, int region, int reach)
    {
        Update();
        int x = CellOf(point.X),
            y = CellOf(point.Z),
            best = -1;
        float least = float.MaxValue;
        for (int ring = 0; ring <= reach; ring++)
        {
            // Corners of a ring lie farther than the sides of the next ones.
            if (best >= 0 && (ring - 1) * CELL > least)
                break;
            for (int i = -ring; i <= ring; i++)
            {
                Try(x + i, y - ring);
                Try(x + i, y + ring);
                Try(x - ring, y + i);
                Try(x + ring, y + i);
            }
        }
        return best;

        void Try(int cx, int cy)
        {
            if (!IsFree(cx, cy))
                return;
            int index = Index(cx, cy);
            if (region != 0 && regions[index] != region)
                return;
            float distance = Vector3.Distance(Middle(index), point with { Y = 0 });
            if (distance < least)
                (least, best) = (distance, index);
        }
    }

    public Vector3? Snap(Vector3 point) =>
        IsFree(point) ? point
        : Nearest(point, 0, wide + deep) is >= 0 and var cell ? Middle(cell)
        : null;

    public Vector3? Snap(Vector3 point, Vector3 door, float reach)
    {
        if (Nearest(door, 0, wide + deep) is not (>= 0 and var outside))
            return null;
        if (IsFree(point) && regions[Index(CellOf(point.X), CellOf(point.Z))] == regions[outside])
            return point;
        return Nearest(point, regions[outside], (int)(reach / CELL)) is >= 0 and var cell ? Middle(cell) : null;
    }

    /// <summary>How far from a point one can come: all the way, or to the point's nearest neighbour.</summary>
    bool Reach(Vector3 from, Vector3 to, out int start, out int goal)
    {
        start = Nearest(from, 0, wide + deep);
        goal = start < 0 ? -1 : Nearest(to, regions[start], wide + deep);
        return goal >= 0 && Vector3.Distance(Middle(goal), to with { Y = 0 }) < CELL * 1.5f;
    }

    public bool IsReachable(Vector3 from, Vector3 to) => Reach(from, to, out _, out _);

    // ---- ways ----

    public PathStatus FindPath(Vector3 from, Vector3 to, List<Vector3> way)
    {
        bool complete = Reach(from, to, out int start, out int goal);
        if (goal < 0)
            return PathStatus.Partial;
        // Mostly there is nothing between.
        if (complete && IsFree(to) && IsFree(from) && IsClear(from, to, true))
        {
            way.Add(to with { Y = 0 });
            return PathStatus.Complete;
        }
        Search(start, goal);
        for (int at = goal; at != start; at = cameFrom[at])
            way.Add(Middle(at));
        way.Reverse();
        if (way.Count == 0)
            way.Add(Middle(goal));
        // Its own point is nicer than the middle of a cell.
        if (complete)
            way[^1] = IsFree(to) ? to with { Y = 0 } : way[^1];
        Straighten(from, way);
        return complete ? PathStatus.Complete : PathStatus.Partial;
    }

    void Search(int start, int goal)
    {
        search++;
        open.Clear();
        (costs[start], seen[start], cameFrom[start]) = (0, search, start);
        open.Enqueue(start, 0);
        int gx = goal % wide,
            gy = goal / wide;
        while (open.TryDequeue(out int at, out _))
        {
            if (at == goal)
                return;
            int x = at % wide - gx,
                y = at / wide - gy;
            foreach (var (dx, dy, length) in Steps)
            {
                int next = at + dy * wide + dx;
                // What hangs together has a region. Corners aren't cut.
                if (regions[next] == 0 || (dx != 0 && dy != 0 && (regions[at + dx] == 0 || regions[at + dy * wide] == 0)))
                    continue;
                float cost = costs[at] + length * (tight[next] ? NEAR_THINGS : 1);
                if (seen[next] == search && cost >= costs[next])
                    continue;
                (costs[next], seen[next], cameFrom[next]) = (cost, search, at);
                int ax = Math.Abs(x + dx),
                    ay = Math.Abs(y + dy);
                open.Enqueue(next, cost + Math.Max(ax, ay) + 0.4142f * Math.Min(ax, ay));
            }
        }
    }

    // Leaves out every corner that one can see past without brushing against things.
    void Straighten(Vector3 start, List<Vector3> way)
    {
        var straight = new List<Vector3>();
        var at = start with { Y = 0 };
        for (int i = 0; i < way.Count; )
        {
            int far = i;
            for (int step = 1; far + step < way.Count && IsClear(at, way[far + step], true); step = Math.Min(step * 2, 16))
                far += step;
            while (far + 1 < way.Count && IsClear(at, way[far + 1], true))
                far++;
            straight.Add(at = way[far]);
            i = far + 1;
        }
        way.Clear();
        way.AddRange(straight);
    }

    /// <summary>Whether a straight line stays on free ground.</summary>
    public bool IsClear(Vector3 from, Vector3 to, bool withDistance = false)
    {
        Update();
        float length = Vector3.Distance(from, to);
        int steps = (int)(length / (CELL / 2)) + 1;
        for (int i = 1; i < steps; i++)
        {
            var point = Vector3.Lerp(from, to, (float)i / steps);
            if (!IsFree(point))
                return false;
            bool isAtEnd = i * length / steps < CELL * 1.5f || length - i * length / steps < CELL * 1.5f;
            if (withDistance && !isAtEnd && tight[Index(CellOf(point.X), CellOf(point.Z))])
                return false;
        }
        return true;
    }
}
