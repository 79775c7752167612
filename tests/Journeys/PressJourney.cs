using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Emptying the waste press by playing.</summary>
public sealed class PressJourney
{
    /// <summary>Plays three levels. Now and then pieces come that nobody could press: then there is no host.</summary>
    static Host? PressWell(int seed)
    {
        var host = Playing.Begin(seed);
        host.GrowTo(3);
        SlideShowTag.TRASH_COMPACTOR.SetActive(true);
        TheGame.Market!.WasteProgress = 1;
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 25, "the question");
        host.Hand.Wait(0.8);
        host.Keep("press-0-full");
        host.Hand.Click("YesButton");
        for (int page = 1; page <= 3; page++)
        {
            host.Hand.Wait(0.8);
            Assert.Null(TheUI!.Find<UIBlockGame>());
            host.Hand.Press(Key.Return);
        }
        host.Hand.Wait(1.1);
        host.Keep("press-1-countdown");
        var game = TheUI!.Find<UIBlockGame>()!;
        host.Hand.Until(() => game.IsRunning, 5, "the game");
        int pictures = 0;
        while (game.IsRunning && game.Board.Level < 4)
        {
            host.Hand.Until(() => game.Board.Current != null || !game.IsRunning, 3, "the next piece");
            if (!game.IsRunning)
                break;
            Play(host, game);
            bool isPressed = game.Board.Grid.GetCompleteRows().Count > 0;
            for (int i = 0; isPressed && pictures < 60; i++, pictures++)
            {
                host.Keep($"press-2-{pictures:00}");
                host.Hand.Wait(0.05);
                if (i > 25)
                    break;
            }
        }
        if (game.Board.Level == 4)
            return host;
        host.End();
        return null;
    }

    [Fact]
    public void WhoPressesWellEmptiesThePress()
    {
        var host = PressWell(3) ?? PressWell(4) ?? PressWell(5);
        Assert.NotNull(host);
        var compactor = TheFloor.Compactor!;
        int boosters = CashManager.GetValue(Currency.BOOSTER_1);
        host.Hand.Wait(0.8);
        host.Keep("press-3-level");
        host.Hand.Click("Close");
        host.Hand.Wait(0.5);
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        host.Keep("press-4-reward");
        // Both are there while the result is still read.
        Assert.Equal(boosters + 1, CashManager.GetValue(Currency.BOOSTER_1));
        Assert.True(compactor.IsEmpty);
        host.Hand.Click("Play");
        host.Hand.Wait(0.5);
        host.Unwrap();
        host.Hand.Wait(1);
        host.Keep("press-5-empty");
        Assert.Equal(boosters + 1, CashManager.GetShown(Currency.BOOSTER_1));
        host.End();
    }

    [Fact]
    public void ATapOffersTheGameAndAJamChangesNothing()
    {
        var host = Playing.Begin(5, 1024, 768, Language.DE);
        host.GrowTo(3);
        SlideShowTag.TRASH_COMPACTOR.SetActive(false);
        var compactor = TheFloor.Compactor!;
        compactor.SetSaturation(0.5f);
        var seen = host.Find<CameraController>()!.MainCamera.ToScreen(compactor.GetCenter() + new Vector3(0, 0.5f, 0));
        host.Hand.Click(new Vector2(seen.X, seen.Y));
        host.Hand.Wait(0.6);
        host.Keep("press-offer");
        host.Hand.Click("Play");
        var game = TheUI!.Find<UIBlockGame>()!;
        host.Hand.Until(() => game.Board?.Current != null, 5, "the first piece");

        // A swipe shifts once, however long it is; a tap turns; buttons do the same.
        var piece = game.Board.Current!;
        int column = piece.GridPosition.X;
        var well = game.Below<BlockDragArea>()!.Object;
        host.Hand.Drag(well, new Vector2(120, 0), 0.2);
        Assert.Equal(column + 1, piece.GridPosition.X);
        host.Hand.Click("Left");
        Assert.Equal(column, piece.GridPosition.X);
        var cells = piece.Cells;
        host.Hand.Click(well);
        Assert.Equal(piece.Shape.CanTurn(), cells != piece.Cells);

        // Time stands still until the player comes back.
        host.Hand.Click("PauseButton");
        int row = piece.GridPosition.Y;
        host.Hand.Wait(2);
        host.Keep("press-pause");
        Assert.Equal(row, piece.GridPosition.Y);
        host.Hand.Click("Resume");
        host.Hand.Drag(well, new Vector2(0, -80), 0.1);
        host.Hand.Until(() => game.Board.Current != piece, 2, "the landing");
        while (game.IsRunning)
        {
            host.Hand.Press(Key.Space);
            host.Hand.Wait(0.2);
        }
        host.Hand.Wait(0.6);
        host.Keep("press-jam");
        host.Hand.Click("Play");
        host.Hand.Wait(0.6);
        Assert.Equal(0.5f, compactor.Saturation);
        Assert.False(TheGame.PassiveMode);
        host.End();
    }

    /// <summary>Finds the best place as a good player would, and goes there by keys.</summary>
    static void Play(Host host, UIBlockGame game)
    {
        var (grid, piece) = (game.Board.Grid, game.Board.Current!);
        var best = (Score: float.MaxValue, Turns: 0, Column: 0);
        IReadOnlyList<GridCell> cells = piece.Cells;
        for (int turn = 0; turn < 4; turn++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                int y = game.Board.Rows;
                if (!Fits(x, y))
                    continue;
                while (Fits(x, y - 1))
                    y--;
                var filled = cells.Select(c => new GridCell(x, y) + c).ToHashSet();
                bool IsFull(int cx, int cy) => grid[cx, cy] != null || filled.Contains(new(cx, cy));
                float score = 0;
                for (int cy = 0; cy < grid.Height; cy++)
                    if (Enumerable.Range(0, grid.Width).All(cx => IsFull(cx, cy)))
                        score -= 12;
                for (int cx = 0; cx < grid.Width; cx++)
                {
                    int top = grid.Height - 1;
                    while (top >= 0 && !IsFull(cx, top))
                        top--;
                    for (int cy = 0; cy < top; cy++)
                        score += IsFull(cx, cy) ? 0 : 9;
                }
                score += filled.Sum(static c => c.Y) * 4f / cells.Count;
                if (score < best.Score)
                    best = (score, turn, x);
            }
            cells = [.. cells.Select(static c => c.Turn())];
        }
        for (int i = 0; i < best.Turns; i++)
            host.Hand.Press(Key.Up);
        for (int i = 0; i < 12 && piece.GridPosition.X != best.Column; i++)
            host.Hand.Press(piece.GridPosition.X < best.Column ? Key.Right : Key.Left);
        host.Hand.Press(Key.Space);
        host.Hand.Until(() => game.Board.Current != piece, 3, "the landing");

        bool Fits(int x, int y) => cells.All(c => grid.IsFree(new GridCell(x, y) + c));
    }
}
