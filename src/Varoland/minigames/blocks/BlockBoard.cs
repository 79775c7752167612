namespace Varoland;

/// <summary>
/// The rules of the pressing game, without time or pictures: a piece sinks step by step and can be moved, turned and dropped; where it
/// lands, full rows are pressed flat, and every four of them make a level.
/// </summary>
public sealed class BlockBoard
{
    /// <summary>Rows above those that are seen, where pieces come from.</summary>
    public const int GRID_OFFSET = 3;

    public const int LEVEL_ROWS_BASE = 4;
    public const int MAX_LEVEL = 20;

    const float SLOWEST = 0.75f;
    const float FASTEST = 0.11f;

    readonly Random random;
    bool wasMoved;
    bool isLast;

    public BlockBoard(int columns, int rows, Random random)
    {
        (Rows, this.random) = (rows, random);
        Grid = new(columns, rows + GRID_OFFSET);
        Next = Draw();
    }

    public BlockGrid Grid { get; }
    public int Columns => Grid.Width;

    /// <summary>Those that are seen.</summary>
    public int Rows { get; }

    public BlockShape Next { get; private set; }

    /// <summary>Nothing from a landing until the next piece comes.</summary>
    public BlockGroup? Current { get; private set; }

    public int RowsCleared { get; private set; }
    public int Level => RowsCleared / LEVEL_ROWS_BASE;
    public int RowsToNextLevel => LEVEL_ROWS_BASE - RowsCleared % LEVEL_ROWS_BASE;

    /// <summary>For one step down.</summary>
    public float StepSeconds => SLOWEST * MathF.Pow(FASTEST / SLOWEST, (float)Math.Min(Level, MAX_LEVEL) / MAX_LEVEL);

    /// <summary>A piece didn't fit any more, and has landed.</summary>
    public bool IsOver => isLast && Current == null;

    BlockShape Draw() => BlockShapes.Packs[random.Next(BlockShapes.Packs.Length)];

    public BlockGroup Spawn()
    {
        var start = new GridCell((Columns - Next.GetWidth()) / 2, Rows + GRID_OFFSET - Next.GetHeight());
        Current = new(Next, start);
        Next = Draw();
        isLast = !Fits(start, Current.Cells);
        wasMoved = false;
        return Current;
    }

    // ---- time ----

    /// <summary>
    /// Sinks by a row, or lands when it can't; then it tells so. Who has just moved a piece that rests on something gets one more step.
    /// </summary>
    public bool Step()
    {
        bool hasSunk = TryMove(0, -1),
            lands = Current != null && !hasSunk && !wasMoved;
        wasMoved = false;
        if (!lands)
            return false;
        foreach (var block in Current!.Blocks)
            Grid.AddToGrid(block);
        Current = null;
        return true;
    }

    /// <summary>Takes out the full rows; tells how many.</summary>
    public int Press()
    {
        int rows = Grid.ClearCompleteRows();
        RowsCleared += rows;
        return rows;
    }

    // ---- the player's hand ----

    /// <summary>To the right, or to the left.</summary>
    public bool Shift(int columns)
    {
        wasMoved = true;
        return TryMove(columns, 0);
    }

    /// <summary>All the way down; tells how many rows it fell. Only what is moved afterwards gets more time.</summary>
    public int Drop()
    {
        wasMoved = false;
        int height = GetDropHeight();
        TryMove(0, -height);
        return height;
    }

    /// <summary>So far it can fall.</summary>
    public int GetDropHeight()
    {
        int height = 0;
        while (Current is { } piece && Fits(piece.GridPosition + new GridCell(0, -height - 1), piece.Cells))
            height++;
        return height;
    }

    /// <summary>With the clock. What is in the way may push it one column towards the middle.</summary>
    public bool Turn()
    {
        if (Current is not { } piece || !piece.Shape.CanTurn())
            return false;
        GridCell[] turned = [.. piece.Cells.Select(static c => c.Turn())];
        var aside = piece.GridPosition + new GridCell(piece.GridPosition.X > Columns / 2 ? -1 : 1, 0);
        return TryPlace(piece.GridPosition, turned) || (Fits(aside, piece.Cells) && TryPlace(aside, turned));
    }

    bool TryMove(int x, int y) => Current is { } piece && TryPlace(piece.GridPosition + new GridCell(x, y), piece.Cells);

    bool TryPlace(GridCell at, IReadOnlyList<GridCell> cells)
    {
        if (!Fits(at, cells))
            return false;
        Current!.Place(at, cells);
        return true;
    }

    bool Fits(GridCell at, IReadOnlyList<GridCell> cells) => cells.All(c => Grid.IsFree(at + c));
}
