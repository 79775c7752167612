namespace Varoland.Tests;

/// <summary>Boards are written as they look: digits are goods, capital letters big ones, * a bomb, + a prism.</summary>
public sealed class Match3BoardTests
{
    const int TYPES = 9;

    static Match3Board Board(params string[] rows)
    {
        var board = new Match3Board(rows[0].Length, rows.Length, TYPES, new Random(1));
        foreach (var cell in board.Cells)
        {
            char c = rows[cell.Y][cell.X];
            var (type, tag) = c switch
            {
                '*' => (TYPES, Match3Tag.BOMB),
                '+' => (TYPES + 1, Match3Tag.PRISM),
                >= 'A' => (c - 'A', Match3Tag.COLOR_BIG),
                _ => (c - '0', Match3Tag.COLOR),
            };
            cell.Set(type, tag);
        }
        board.UpdateSwaps();
        return board;
    }

    static Match3Swap? Find(Match3Board board, int x, int y, int toX, int toY) => board.FindSwap(board[x, y]!, board[toX, toY]!);

    /// <summary>What is left when the blow is over: dots are holes.</summary>
    static string Show(Match3Board board) =>
        string.Join('/', board.Cells.Chunk(board.Columns).Select(static row => string.Concat(row.Select(Letter))));

    static char Letter(Match3Cell cell) =>
        cell.IsDirty
            ? '.'
            : cell.Tag switch
            {
                Match3Tag.BOMB => '*',
                Match3Tag.PRISM => '+',
                Match3Tag.COLOR_BIG => (char)('A' + cell.Type),
                _ => (char)('0' + cell.Type),
            };

    [Theory]
    [InlineData("three", "11234/23145/45678", 2, 1, 2, 0, "...34/23245/45678")]
    [InlineData("four leave a big one where the hand was", "11215/34167", 2, 1, 2, 0, "..B.5/34267")]
    [InlineData("five leave a prism", "11211/34167", 2, 1, 2, 0, "..+../34267")]
    [InlineData("crossing runs leave a bomb", "1151/3416/7812", 3, 0, 2, 0, "..*5/34.6/78.2")]
    [InlineData("a bomb", "01234/56780/12*45/67801/23456", 2, 2, 2, 1, "0...4/5...0/1...5/67801/23456")]
    [InlineData(
        "two bombs",
        "0123456/7801235/56**478/0123457/8012345/1234567",
        2,
        2,
        3,
        2,
        "......6/......5/......8/......7/......5/1234567"
    )]
    [InlineData("a prism takes one kind", "+1213/14516", 0, 0, 1, 0, "..2.3/.45.6")]
    [InlineData("two prisms take all", "++23/4567", 0, 0, 1, 0, "..../....")]
    [InlineData("a big one in a row takes its column", "3415/1B27/6803", 2, 0, 2, 1, "3.25/...7/6.03")]
    [InlineData("a big one in a column takes its row", "316/4B8/120/573", 0, 2, 1, 2, "3.6/.../2.0/573")]
    public void AMoveExplodes(string what, string before, int x, int y, int toX, int toY, string after)
    {
        var board = Board(before.Split('/'));
        var swap = Find(board, x, y, toX, toY);
        Assert.True(swap != null, what);
        swap.Apply();
        Assert.NotNull(board.Explode(swap));
        Assert.Equal(after, Show(board));
    }

    [Fact]
    public void AMoveThatCompletesNothingIsNone()
    {
        var board = Board("11234", "23145", "45678");
        Assert.Null(Find(board, 0, 0, 0, 1));
        Assert.Null(Find(board, 2, 1, 3, 2));
        Assert.Null(board.Explode(null));
    }

    [Fact]
    public void GoodsThatFellBesideEachOtherLeaveTheirBigOneInTheMiddle()
    {
        var board = Board("52222", "01345");
        Assert.NotNull(board.Explode(null));
        Assert.Equal("5..C./01345", Show(board));
    }

    [Fact]
    public void AColumnSinksIntoItsHoles()
    {
        var board = Board("12", "34", "56", "56", "56", "78");
        Assert.NotNull(board.Explode(null));
        Assert.Equal([(4, 1), (3, 0), (2, null), (1, null), (0, null)], board.ShiftItems(0).Select(static m => (m.Cell.Y, m.FromRow)));
        Assert.Equal([3, 7], new[] { board[0, 4]!.Type, board[0, 5]!.Type });
        Assert.True(board[1, 3]!.IsDirty);
    }

    /// <summary>Whatever is played: each allowed move explodes, each cascade ends, and no hole or stray thing is left.</summary>
    [Fact]
    public void ThousandsOfGamesGoWell()
    {
        int prisms = 0,
            bombs = 0,
            stuck = 0;
        for (int seed = 0; seed < 3000; seed++)
        {
            var random = new Random(seed);
            var board = new Match3Board(8, 5, 5, random);
            board.Fill();
            for (int move = 0; move < 15; move++)
            {
                board.UpdateSwaps();
                while (!board.HasSwaps)
                {
                    stuck++;
                    board.Fill();
                    Assert.Null(board.Explode(null));
                    board.UpdateSwaps();
                }
                var trigger = board.Swaps[random.Next(board.Swaps.Count)];
                trigger.Apply();
                int blows = 0;
                while (board.Explode(trigger) is { } blow)
                {
                    Assert.NotEmpty(blow.Exploded);
                    prisms += blow.Crafted.Count(static c => c.Tag == Match3Tag.PRISM);
                    bombs += blow.Crafted.Count(static c => c.Tag == Match3Tag.BOMB);
                    for (int column = 0; column < board.Columns; column++)
                        board.ShiftItems(column);
                    trigger = null;
                    Assert.True(++blows < 100);
                }
                Assert.True(blows > 0);
                Assert.DoesNotContain(board.Cells, static c => c.IsDirty
                    || c.Type
                        != c.Tag switch
                        {
                            Match3Tag.BOMB => 5,
                            Match3Tag.PRISM => 6,
                            _ => Math.Min(c.Type, 4),
                        });
            }
        }
        Assert.True(prisms > 0 && bombs > 0 && stuck > 0);
    }

    /// <summary>Played by somebody who sees every second move, and takes the one that clears most now.</summary>
    [Theory]
    [InlineData(0, 0.92, 1)]
    [InlineData(2, 0.88, 1)]
    [InlineData(5, 0.7, 0.92)]
    [InlineData(20, 0.55, 0.75)]
    public void FirstOrdersAreNearlyAlwaysWonAndLaterOnesMostly(int wonBefore, double least, double most)
    {
        const int games = 400;
        var level = new Match3Level { Kindness = Match3Level.GetKindness(wonBefore) };
        int won = Enumerable.Range(0, games).AsParallel().Count(seed => Play(level, new(seed)) >= level.Score);
        Assert.InRange((double)won / games, least, most);
    }

    static int Play(Match3Level level, Random random)
    {
        var board = new Match3Board(level.Columns, level.Rows, level.TypeCount, random) { Kindness = level.Kindness };
        board.Fill();
        int score = 0;
        for (int move = 0; move < level.Steps; move++)
        {
            for (board.UpdateSwaps(); !board.HasSwaps; board.UpdateSwaps())
                board.Fill();
            var trigger = board.Swaps.Where(_ => random.Next(2) == 0).DefaultIfEmpty(board.Swaps[0]).MaxBy(m => WorthOf(board, m));
            trigger!.Apply();
            for (int combo = 1; board.Explode(trigger) is { } blow; combo++, trigger = null)
            {
                score += combo * UIMatch3Game.SCORE_PER_MATCH_ITEM * blow.Exploded.Count;
                for (int column = 0; column < board.Columns; column++)
                    board.ShiftItems(column);
            }
            if (score >= level.Score)
                break;
        }
        return score;
    }

    static int WorthOf(Match3Board board, Match3Swap move)
    {
        var tried = new Match3Board(board.Columns, board.Rows, board.TypeCount, new(1));
        foreach (var (cell, seen) in tried.Cells.Zip(board.Cells))
            cell.Set(seen.Type, seen.Tag);
        var same = new Match3Swap(tried.Cells[move.Item1.Position], tried.Cells[move.Item2.Position]);
        same.Apply();
        return tried.Explode(same) is { } blow ? blow.Exploded.Count + 2 * blow.Crafted.Count : 0;
    }
}
