namespace Varoland;

/// <summary>One bale of packaging, wherever it is.</summary>
public sealed class FallingBlock(BlockShape shape)
{
    public BlockShape Shape => shape;
    public GridCell GridPosition { get; set; }
}

/// <summary>The bales of a piece on its way down.</summary>
public sealed class BlockGroup
{
    public BlockGroup(BlockShape shape, GridCell at)
    {
        Shape = shape;
        Blocks = [.. shape.GetCells().Select(_ => new FallingBlock(shape))];
        Place(at, shape.GetCells());
    }

    public BlockShape Shape { get; }
    public IReadOnlyList<FallingBlock> Blocks { get; }

    /// <summary>The cell that it turns around.</summary>
    public GridCell GridPosition { get; private set; }

    /// <summary>Seen from that cell, as it is turned now.</summary>
    public IReadOnlyList<GridCell> Cells { get; private set; } = [];

    public void Place(GridCell at, IReadOnlyList<GridCell> cells)
    {
        (GridPosition, Cells) = (at, cells);
        for (int i = 0; i < cells.Count; i++)
            Blocks[i].GridPosition = at + cells[i];
    }
}
