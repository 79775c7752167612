namespace Varoland;

/// <summary>
/// The rules of the swapping game, without time or pictures: which moves are allowed, what explodes, what it leaves behind, and how the
/// board fills again.
/// </summary>
public sealed partial class Match3Board
{
    public const int MATCH_COUNT_MIN = 3;
    public const int MATCH_COUNT_BIG = 4;
    public const int MATCH_COUNT_PRISM = 5;

    static readonly (int X, int Y)[] Directions = [(-1, 0), (0, -1), (1, 0), (0, 1)];

    /// <summary>Where to go, and where two of the same kind must lie for it; seen from the cell that moves.</summary>
    static readonly ((int X, int Y) Target, (int X, int Y) Same1, (int X, int Y) Same2)[] SWAP_PATTERNS =
    [
        ((0, 1), (1, 1), (2, 1)),
        ((0, 1), (-1, 1), (1, 1)),
        ((0, 1), (-1, 1), (-2, 1)),
        ((1, 0), (2, 0), (3, 0)),
        ((-1, 0), (-2, 0), (-3, 0)),
        ((0, -1), (1, -1), (2, -1)),
        ((0, -1), (-1, -1), (1, -1)),
        ((0, -1), (-1, -1), (-2, -1)),
        ((1, 0), (1, 1), (1, 2)),
        ((1, 0), (1, -1), (1, 1)),
        ((1, 0), (1, -1), (1, -2)),
        ((0, 1), (0, 2), (0, 3)),
        ((0, -1), (0, -2), (0, -3)),
        ((-1, 0), (-1, 1), (-1, 2)),
        ((-1, 0), (-1, -1), (-1, 1)),
        ((-1, 0), (-1, -1), (-1, -2)),
    ];

    readonly Match3Cell[] cells;
    readonly Random random;

    public Match3Board(int columns, int rows, int typeCount, Random random)
    {
        (Columns, Rows, TypeCount, this.random) = (columns, rows, typeCount, random);
        cells = [.. Enumerable.Range(0, columns * rows).Select(i => new Match3Cell(i, columns))];
    }

    public int Columns { get; }
    public int Rows { get; }
    public int TypeCount { get; }
    public int Count => cells.Length;
    public IReadOnlyList<Match3Cell> Cells => cells;

    /// <summary>How often new goods take after what lies beside them, from never (0) to always (1): the more, the longer the chains.</summary>
    public float Kindness { get; set; }

    /// <summary>Every allowed move, as of the last update; some stand in it twice.</summary>
    public List<Match3Swap> Swaps { get; } = [];

    public bool HasSwaps => Swaps.Count > 0;

    public Match3Cell? this[int x, int y] => x >= 0 && x < Columns && y >= 0 && y < Rows ? cells[x + y * Columns] : null;

    public Match3Cell? GetNeighbor(Match3Cell cell, int dx, int dy) => this[cell.X + dx, cell.Y + dy];

    // ---- moves ----

    public void UpdateSwaps()
    {
        Swaps.Clear();
        foreach (var cell in cells)
        {
            var goals = cell.IsSpecial
                ? Directions
                : SWAP_PATTERNS.Where(p => Holds(p.Same1) && Holds(p.Same2)).Select(static p => p.Target);
            foreach (var (x, y) in goals)
                if (GetNeighbor(cell, x, y) is { } goal)
                    Swaps.Add(new(cell, goal));

            bool Holds((int X, int Y) at) => GetNeighbor(cell, at.X, at.Y)?.Type == cell.Type;
        }
    }

    public Match3Swap? FindSwap(Match3Cell item1, Match3Cell item2) => Swaps.Find(s => s.Contains(item1, item2));

    // ---- filling ----

    /// <summary>A new board without runs.</summary>
    public void Fill()
    {
        foreach (var cell in cells)
            cell.IsDirty = true;
        foreach (var cell in cells)
        {
            int type;
            do type = DrawType(cell);
            while (Continues(-1, 0) || Continues(0, -1));
            cell.Set(type, Match3Tag.COLOR);

            bool Continues(int x, int y) => GetNeighbor(cell, x, y)?.Type == type && GetNeighbor(cell, 2 * x, 2 * y)?.Type == type;
        }
    }

    int DrawType(Match3Cell cell)
    {
        if (random.NextSingle() < Kindness)
        {
            var near = GetNeighbor(cell, random.Next(-1, 2), random.Next(-1, 2));
            if (near != cell && near is { IsColor: true, IsDirty: false })
                return near.Type;
        }
        return random.Next(TypeCount);
    }

    /// <summary>A column sinks into its holes; says for each cell from which row its goods fell, or none for new ones.</summary>
    public List<(Match3Cell Cell, int? FromRow)> ShiftItems(int column)
    {
        int lowest = Rows - 1;
        while (lowest >= 0 && !this[column, lowest]!.IsDirty)
            lowest--;
        var survivors = new Queue<Match3Cell>();
        for (int y = lowest - 1; y >= 0; y--)
            if (!this[column, y]!.IsDirty)
                survivors.Enqueue(this[column, y]!);
        List<(Match3Cell, int?)> moved = [];
        for (int y = lowest; y >= 0; y--)
        {
            var cell = this[column, y]!;
            if (survivors.TryDequeue(out var survivor))
                cell.Swap(survivor);
            else
                cell.Set(DrawType(cell), Match3Tag.COLOR);
            moved.Add((cell, survivor?.Y));
        }
        return moved;
    }
}
