namespace Varoland;

/// <summary>What lies in a cell. From <see cref="BOMB"/> on it has no colour of its own.</summary>
public enum Match3Tag
{
    COLOR,
    COLOR_BIG,
    BOMB,
    PRISM,
}

/// <summary>One place of the board with what lies in it. Row 0 is the top.</summary>
public sealed class Match3Cell(int position, int columns)
{
    public int Position => position;
    public int X => position % columns;
    public int Y => position / columns;

    /// <summary>The number of its goods; the bomb's and the prism's follow after the last.</summary>
    public int Type { get; private set; }

    public Match3Tag Tag { get; private set; }

    /// <summary>The one that set it off, or was swapped with it: decides how a special thing explodes.</summary>
    public Match3Cell? Other { get; set; }

    /// <summary>Which way a big one blows: along its column, or along its row.</summary>
    public bool IsVertical { get; set; }

    /// <summary>About to explode.</summary>
    public bool IsDirty { get; set; }

    public bool IsCommon => Tag == Match3Tag.COLOR;
    public bool IsColor => Tag < Match3Tag.BOMB;
    public bool IsSpecial => !IsColor;

    public void Set(int type, Match3Tag tag) => (Type, Tag, Other, IsDirty) = (type, tag, null, false);

    /// <summary>Exchanges what lies in both.</summary>
    public void Swap(Match3Cell other)
    {
        var (type, tag) = (Type, Tag);
        Set(other.Type, other.Tag);
        other.Set(type, tag);
    }

    public int GetDistance(Match3Cell other) => Math.Abs(X - other.X) + Math.Abs(Y - other.Y);
}

/// <summary>A move that the rules allow.</summary>
public sealed record Match3Swap(Match3Cell Item1, Match3Cell Item2)
{
    public bool Contains(Match3Cell? item) => item == Item1 || item == Item2;

    public bool Contains(Match3Cell? item1, Match3Cell? item2) => item1 != item2 && Contains(item1) && Contains(item2);

    public void Apply()
    {
        Item1.Swap(Item2);
        (Item1.Other, Item2.Other) = (Item2, Item1);
    }

    public override string ToString() => $"[{Item1.X},{Item1.Y}] - [{Item2.X},{Item2.Y}]";
}

/// <summary>What a game is played with.</summary>
public sealed record Match3Level
{
    const float KINDNESS_FIRST = 0.85f;
    const float KINDNESS_STEP = 0.08f;
    const float KINDNESS_LEAST = 0.18f;

    public int Columns { get; init; } = 8;
    public int Rows { get; init; } = 5;

    /// <summary>Moves until the game ends.</summary>
    public int Steps { get; init; } = 15;

    /// <summary>Points that win.</summary>
    public int Score { get; init; } = 3000;

    public int TypeCount { get; init; } = 5;

    /// <summary>What was ordered.</summary>
    public Product? Product { get; init; }

    /// <summary>The board's; whoever plays for the first time shall win, and grow with the game.</summary>
    public float Kindness { get; init; }

    public static float GetKindness(int wonOrders) => Math.Max(KINDNESS_LEAST, KINDNESS_FIRST - KINDNESS_STEP * wonOrders);
}
