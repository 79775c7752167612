namespace Varoland;

/// <summary>How packaging is packed together. Stored values are these numbers.</summary>
public enum BlockShape
{
    I,
    J,
    L,
    O,
    S,
    T,
    Z,
    SIX_PACK,
    FOUR_PACK,
    TWO_PACK,
    CORNER,
    THREE_PACK,
}

/// <summary>A place in the grid: x to the right, y upwards, from 0.</summary>
public readonly record struct GridCell(int X, int Y)
{
    public static GridCell operator +(GridCell a, GridCell b) => new(a.X + b.X, a.Y + b.Y);

    /// <summary>A quarter turn around (0, 0), with the clock.</summary>
    public GridCell Turn() => new(Y, -X);
}

public static class BlockShapes
{
    /// <summary>What falls into the press.</summary>
    public static readonly BlockShape[] Packs =
    [
        BlockShape.TWO_PACK,
        BlockShape.CORNER,
        BlockShape.FOUR_PACK,
        BlockShape.SIX_PACK,
        BlockShape.THREE_PACK,
    ];

    /// <summary>Cells seen from the one that a piece turns around, and their colour; in the order of the shapes.</summary>
    static readonly (string Color, GridCell[] Cells)[] All =
    [
        ("70D7E8", [new(0, 1), new(0, 0), new(0, -1), new(0, -2)]),
        ("087FC1", [new(0, 1), new(0, 0), new(0, -1), new(-1, -1)]),
        ("FFA000", [new(0, 1), new(0, 0), new(0, -1), new(1, -1)]),
        ("FFF176", [new(0, 0), new(0, -1), new(1, 0), new(1, -1)]),
        ("75AE45", [new(0, -1), new(1, 0), new(0, 0), new(-1, -1)]),
        ("BB86EA", [new(-1, 0), new(0, 0), new(1, 0), new(0, -1)]),
        ("FF6339", [new(-1, 0), new(0, 0), new(0, -1), new(1, -1)]),
        ("8ABF43", [new(0, 1), new(1, 1), new(0, 0), new(1, 0), new(0, -1), new(1, -1)]),
        ("DB3737", [new(0, 0), new(0, -1), new(1, 0), new(1, -1)]),
        ("5D8CBA", [new(0, 0), new(0, -1)]),
        ("FFE300", [new(0, 0), new(0, -1), new(1, 0)]),
        ("26A69A", [new(0, 0), new(0, -1), new(0, 1)]),
    ];

    public static IReadOnlyList<GridCell> GetCells(this BlockShape shape) => All[(int)shape].Cells;

    public static Color GetColor(this BlockShape shape) => Color.Parse(All[(int)shape].Color);

    public static int GetWidth(this BlockShape shape) => 1 + shape.GetCells().Max(static c => c.X) - shape.GetCells().Min(static c => c.X);

    public static int GetHeight(this BlockShape shape) => 1 + shape.GetCells().Max(static c => c.Y) - shape.GetCells().Min(static c => c.Y);

    /// <summary>A square stays as it is.</summary>
    public static bool CanTurn(this BlockShape shape) => shape is not (BlockShape.O or BlockShape.FOUR_PACK);
}
