namespace Varoland;

/// <summary>What has come to rest, cell by cell; full rows are taken out, and what lay above them sinks.</summary>
public sealed class BlockGrid(int width, int height)
{
    readonly FallingBlock?[,] cells = new FallingBlock?[width, height];

    public int Width => width;
    public int Height => height;
    public FallingBlock? this[int x, int y] => cells[x, y];

    public IEnumerable<FallingBlock> Blocks => cells.Cast<FallingBlock?>().OfType<FallingBlock>();

    public bool IsPositionOnGrid(GridCell at) => at.X >= 0 && at.X < width && at.Y >= 0 && at.Y < height;

    /// <summary>Nothing is free outside.</summary>
    public bool IsFree(GridCell at) => IsPositionOnGrid(at) && cells[at.X, at.Y] == null;

    public void AddToGrid(FallingBlock block) => cells[block.GridPosition.X, block.GridPosition.Y] = block;

    public bool IsRowComplete(int row) => Enumerable.Range(0, width).All(x => cells[x, row] != null);

    /// <summary>From the lowest up.</summary>
    public List<int> GetCompleteRows() => [.. Enumerable.Range(0, height).Where(IsRowComplete)];

    /// <summary>Tells how many there were.</summary>
    public int ClearCompleteRows()
    {
        int cleared = 0;
        for (int row = 0; row < height; row++)
        {
            bool isComplete = IsRowComplete(row);
            for (int x = 0; x < width; x++)
            {
                var block = cells[x, row];
                cells[x, row] = null;
                if (isComplete || block == null)
                    continue;
                block.GridPosition = new(x, row - cleared);
                AddToGrid(block);
            }
            if (isComplete)
                cleared++;
        }
        return cleared;
    }
}
