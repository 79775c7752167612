namespace Varoland.Tests;

/// <summary>Boards are written as they look, the lowest row last: # is a bale, a dot is free.</summary>
public sealed class BlockBoardTests
{
    static BlockBoard Board(int seed, int columns = 8, int rows = 12) => new(columns, rows, new Random(seed));

    /// <summary>A board on which this shape has just come.</summary>
    static BlockBoard With(BlockShape shape)
    {
        for (int seed = 0; ; seed++)
            if (Board(seed) is var board && board.Next == shape)
            {
                board.Spawn();
                return board;
            }
    }

    static void Fill(BlockGrid grid, params string[] rows)
    {
        for (int y = 0; y < rows.Length; y++)
        for (int x = 0; x < grid.Width; x++)
            if (rows[^(y + 1)][x] == '#')
                grid.AddToGrid(new(BlockShape.O) { GridPosition = new(x, y) });
    }

    static string Show(BlockGrid grid) =>
        string.Join(
            '/',
            Enumerable
                .Range(0, grid.Height)
                .Reverse()
                .Select(y => string.Concat(Enumerable.Range(0, grid.Width).Select(x => grid[x, y] == null ? '.' : '#')))
                .SkipWhile(static row => !row.Contains('#'))
        );

    [Fact]
    public void EveryPackMayFollowEveryOther()
    {
        var board = Board(5);
        var pairs = new Dictionary<(BlockShape, BlockShape), int>();
        for (int i = 0; i < 5000; i++)
        {
            var pair = (board.Spawn().Shape, board.Next);
            pairs[pair] = pairs.GetValueOrDefault(pair) + 1;
        }
        Assert.Equal(BlockShapes.Packs.Length * BlockShapes.Packs.Length, pairs.Count);
        Assert.All(pairs.Values, static count => Assert.InRange(count, 130, 270));
    }

    [Fact]
    public void FullRowsGoAndTheRestSinks()
    {
        var grid = new BlockGrid(4, 8);
        Fill(grid, "#...", "..#.", "####", ".##.", "####", "####");
        Assert.Equal([0, 1, 3], grid.GetCompleteRows());
        Assert.Equal(3, grid.ClearCompleteRows());
        Assert.Equal("#.../..#./.##.", Show(grid));
        Assert.All(grid.Blocks, b => Assert.Same(b, grid[b.GridPosition.X, b.GridPosition.Y]));
        Assert.Equal(0, grid.ClearCompleteRows());
        Assert.False(grid.IsFree(new(-1, 0)) || grid.IsFree(new(0, 8)) || grid.IsFree(new(1, 0)));
    }

    [Theory]
    [InlineData(BlockShape.SIX_PACK, 3, 12)]
    [InlineData(BlockShape.TWO_PACK, 3, 13)]
    [InlineData(BlockShape.THREE_PACK, 3, 12)]
    public void PiecesComeFromTheMiddleAbove(BlockShape shape, int x, int y) => Assert.Equal(new(x, y), With(shape).Current!.GridPosition);

    [Fact]
    public void WhatLiesStaysForOneMoreStepWhenItIsMoved()
    {
        var board = With(BlockShape.FOUR_PACK);
        Assert.True(board.Shift(1));
        board.Drop();
        Assert.True(board.Shift(-1));
        Assert.False(board.Step());
        Assert.True(board.Step());
        Assert.Null(board.Current);
        Assert.Equal("...##.../...##...", Show(board.Grid));
        board.Spawn();
        board.Shift(-1);
        board.Drop();
        Assert.True(board.Step());
    }

    [Theory]
    [InlineData("in the open", 3, true, 3)]
    [InlineData("at the right wall, towards the middle", 7, true, 6)]
    [InlineData("at the left wall, towards the middle", 0, true, 1)]
    [InlineData("in a shaft", 5, false, 5)]
    public void APieceTurnsWhereThereIsRoom(string what, int column, bool turns, int columnAfter)
    {
        var board = With(BlockShape.THREE_PACK);
        while (board.Current!.GridPosition.X != column)
            Assert.True(board.Shift(Math.Sign(column - board.Current.GridPosition.X)), what);
        for (int i = 0; i < 3; i++)
            board.Step();
        if (!turns)
            foreach (int y in Enumerable.Range(0, 12))
            foreach (int x in new[] { column - 1, column + 1 })
                board.Grid.AddToGrid(new(BlockShape.O) { GridPosition = new(x, y) });
        Assert.Equal(turns, board.Turn());
        Assert.Equal(columnAfter, board.Current.GridPosition.X);
        Assert.Equal(turns ? 1 : 3, board.Current.Blocks.Select(static b => b.GridPosition.Y).Distinct().Count());
    }

    [Fact]
    public void LevelsComeEveryFourRowsAndMakeItFaster()
    {
        var board = Board(1);
        float before = board.StepSeconds;
        for (int rows = 1; rows <= 100; rows++)
        {
            Fill(board.Grid, "########");
            Assert.Equal(1, board.Press());
            Assert.Equal((rows / 4, 4 - rows % 4), (board.Level, board.RowsToNextLevel));
            Assert.True(rows % 4 == 0 && board.Level <= BlockBoard.MAX_LEVEL ? board.StepSeconds < before : board.StepSeconds == before);
            before = board.StepSeconds;
        }
    }

    /// <summary>Whatever a hand does: no bale is lost or lies in another, and every game ends.</summary>
    [Fact]
    public void ThousandsOfWildGamesEnd()
    {
        for (int seed = 0; seed < 3000; seed++)
        {
            var hand = new Random(seed);
            var board = Board(seed, 6 + seed % 10, 9 + seed % 7);
            int bales = 0,
                steps = 0;
            while (!board.IsOver)
            {
                Assert.True(steps++ < 100_000);
                var piece = board.Current ?? board.Spawn();
                switch (hand.Next(6))
                {
                    case 0:
                        board.Shift(-1);
                        break;
                    case 1:
                        board.Shift(1);
                        break;
                    case 2:
                        board.Turn();
                        break;
                    case 3:
                        board.Drop();
                        break;
                }
                if (!board.Step())
                    continue;
                if (board.IsOver)
                    break;
                bales += piece.Blocks.Count;
                bales -= board.Press() * board.Columns;
                Assert.Equal(bales, board.Grid.Blocks.Count());
            }
        }
    }
}
