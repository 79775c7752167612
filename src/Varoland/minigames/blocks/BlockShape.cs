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

    /// <summary>In the order of the shapes: their colour, what was packed in them, and their cells seen from the one that they turn around.</summary>
    static readonly (string Color, string Goods, GridCell[] Cells)[] All =
    [
        ("70D7E8", "water", [new(0, 1), new(0, 0), new(0, -1), new(0, -2)]),
        ("087FC1", "pasta", [new(0, 1), new(0, 0), new(0, -1), new(-1, -1)]),
        ("FFA000", "orange", [new(0, 1), new(0, 0), new(0, -1), new(1, -1)]),
        ("FFF176", "cheese", [new(0, 0), new(0, -1), new(1, 0), new(1, -1)]),
        ("75AE45", "lettuce", [new(0, -1), new(1, 0), new(0, 0), new(-1, -1)]),
        ("BB86EA", "grapes", [new(-1, 0), new(0, 0), new(1, 0), new(0, -1)]),
        ("FF6339", "carrot", [new(-1, 0), new(0, 0), new(0, -1), new(1, -1)]),
        ("8ABF43", "juice", [new(0, 1), new(1, 1), new(0, 0), new(1, 0), new(0, -1), new(1, -1)]),
        ("DB3737", "apple", [new(0, 0), new(0, -1), new(1, 0), new(1, -1)]),
        ("5D8CBA", "milk", [new(0, 0), new(0, -1)]),
        ("FFE300", "banana", [new(0, 0), new(0, -1), new(1, 0)]),
        ("26A69A", "soap", [new(0, 0), new(0, -1), new(0, 1)]),
    ];

    public static IReadOnlyList<GridCell> GetCells(this BlockShape shape) => All[(int)shape].Cells;

    public static Color GetColor(this BlockShape shape) => Color.Parse(All[(int)shape].Color);

    /// <summary>What its bales look like: every third one shows what was in it.</summary>
    public static string GetPicture(this BlockShape shape, int number) =>
        $"Textures/Games/Bale_{All[(int)shape].Color}_"
        + (number % 3) switch
        {
            0 => All[(int)shape].Goods,
            1 => "tape",
            _ => "arrows",
        };

    public static int GetWidth(this BlockShape shape) => 1 + shape.GetCells().Max(static c => c.X) - shape.GetCells().Min(static c => c.X);

    public static int GetHeight(this BlockShape shape) => 1 + shape.GetCells().Max(static c => c.Y) - shape.GetCells().Min(static c => c.Y);

    /// <summary>A square stays as it is.</summary>
    public static bool CanTurn(this BlockShape shape) => shape is not (BlockShape.O or BlockShape.FOUR_PACK);
}
