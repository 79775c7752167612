using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>Ordering goods by playing for them.</summary>
public sealed class OrderJourney
{
    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.DE)]
    public void TheDialogsSayWhatIsAtStake(Language language)
    {
        var host = Playing.Begin(3);
        TheLanguage.SetLanguage(language);
        for (int type = UIDialogMiniGame.TYPE_START; type <= UIDialogMiniGame.TYPE_FAILED; type++)
        {
            TheDialogs.CreateMatch3GameDialog(type, ProductGroup.FRUITS_AND_VEGETABLES, 3, cancelable: false, score: 2480, goal: 3000);
            host.Hand.Wait(0.8);
            host.Keep($"match3-dialog-{type}-{language}");
            // What no shelf sells can't be filled up, and that is said before it is played for.
            if (type == UIDialogMiniGame.TYPE_START)
                Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_match3_game_unsold_message")));
            if (type == UIDialogMiniGame.TYPE_REWARD)
                Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_match3_game_4_message")));
            host.Hand.Click("Play");
            host.Hand.Wait(0.5);
        }
        var sold = Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 3, 5).Product;
        TheDialogs.CreateMatch3GameDialog(UIDialogMiniGame.TYPE_REWARD, sold.Type, sold.Index);
        host.Hand.Wait(0.8);
        Assert.True(host.Hand.Sees(LanguageManager.GetString("dialog_match3_game_2_message")));
        host.End();
    }

    [Fact]
    public void AnOrderIsWonByPlaying()
    {
        var host = Playing.Begin(8);
        host.GrowTo(2);
        CashManager.DoTransaction(Currency.SCORE_MINI_GAME_3, CashManager.GetValue(Currency.SCORE_MINI_GAME_3), true);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        shelf.Amount = 1;
        Selector.GetInstance().ChangeSelection(shelf, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Keep("match3-0-shelf");
        TheUI!.Find<UIElementMenu>()!.Press(UIElementMenu.BUTTON_ORDER);
        host.Hand.Wait(0.6);
        host.Keep("match3-0-offer");
        // The shelf's menu has gone, and still the market waits.
        Assert.True(TheGame.PassiveMode);
        // Before the first game it is explained.
        SlideShowTag.ORDERING_TERMINAL.SetActive(true);
        host.Hand.Click("Play");
        for (int page = 1; page <= 3; page++)
        {
            Assert.Null(TheUI!.Find<UIMatch3Game>());
            host.Hand.Wait(1);
            host.Keep($"match3-0-slide{page}");
            host.Hand.Press(Key.Return);
        }
        Assert.False(SlideShowTag.ORDERING_TERMINAL.IsActive());
        host.Hand.Wait(2.5);
        var game = TheUI!.Find<UIMatch3Game>()!;
        Assert.True(game.IsRunning);
        host.Keep("match3-1-ready");

        // A short drag means nothing, a wrong one goes back.
        var items = game.AllBelow<Match3Item>();
        host.Hand.Drag(items[0].Object, new Vector2(8, 0));
        Assert.True(game.IsInputEnabled);
        for (int move = 0; game.IsRunning; move++)
        {
            var (from, to) = BestMove(game);
            int steps = game.Steps;
            if (move % 2 == 0)
                host.Hand.Drag(items[from].Object, items[to].Object, 0.1);
            else
            {
                host.Hand.Click(items[from]);
                host.Hand.Click(items[to]);
            }
            for (int i = 0; move == 4 && !game.IsInputEnabled; i++)
            {
                host.Hand.Wait(0.05);
                host.Keep($"match3-2-move-{i:00}");
            }
            host.Hand.Until(() => game.IsInputEnabled || !game.IsRunning, 40, "the board at rest");
            Assert.Equal(steps - 1, game.Steps);
            // Who has reached the goal needn't play on, and has won.
            if (game.IsRunning && game.Score >= game.Level.Score && game.Steps < 4)
            {
                host.Keep("match3-8-goal");
                host.Hand.Click("Done");
                Assert.False(game.IsRunning);
            }
        }
        bool isWon = game.Score >= game.Level.Score;
        host.Hand.Wait(1);
        host.Keep("match3-9-end");
        Assert.True(TheGame.PassiveMode);
        Assert.Equal(isWon ? game.Score : 0, CashManager.GetValue(Currency.SCORE_MINI_GAME_3));
        // The goods don't wait until it is read.
        Assert.Equal(isWon, shelf.IsFull);
        host.Hand.Click("Play");
        host.Hand.Wait(1.5);
        Assert.True(isWon, $"{game.Score} points");
        Assert.False(TheGame.PassiveMode);
        host.End();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasReachedTheGoalHasWonHoweverTheyLeave(bool isAsked)
    {
        using var folders = new Folders();
        string folder = folders.New();
        var host = Playing.Begin(8, folder: folder);
        host.GrowTo(2);
        var shelf = TheFloor.GetElements<Shelf>()[0];
        shelf.Amount = 0;
        TheGame.Market!.UI_ADAPTER.SetMatch3GameVisibility(true, 0, [(int)shelf.Type, shelf.Product.Index]);
        host.Hand.Wait(2.5);
        var game = TheUI!.Find<UIMatch3Game>()!;
        var items = game.AllBelow<Match3Item>();
        while (game.Score < game.Level.Score)
        {
            var (from, to) = BestMove(game);
            host.Hand.Drag(items[from].Object, items[to].Object, 0.1);
            // The goods still fall when the question comes.
            if (isAsked && game.Steps < 12)
            {
                host.Hand.Click("Close");
                host.Hand.Wait(0.5);
            }
            host.Hand.Until(() => game.IsInputEnabled || !game.IsRunning, 40, "the board at rest");
            if (TheDialogs.IsDialogShown())
                host.Hand.Click(game.Score < game.Level.Score ? "NoButton" : "YesButton");
            host.Hand.Wait(0.5);
        }
        host.End();
        host = Playing.Open(new() { DataFolder = folder });
        Assert.True(TheFloor.GetElements<Shelf>()[0].Saturation > 0.5f);
        host.End();
    }

    /// <summary>What a good player sees: the move that clears most and leaves the best things behind.</summary>
    static (int From, int To) BestMove(UIMatch3Game game)
    {
        const int special = 10;
        var seen = game.AllBelow<Match3Item>().Select(static i => i.Cell).ToList();
        var moves = Copy();
        moves.UpdateSwaps();
        var best = moves.Swaps.MaxBy(m =>
        {
            var tried = Copy();
            var move = new Match3Swap(tried.Cells[m.Item1.Position], tried.Cells[m.Item2.Position]);
            move.Apply();
            int worth = 0;
            for (int combo = 1; tried.Explode(move) is { } blow; combo++, move = null)
            {
                worth += combo * blow.Exploded.Count;
                for (int column = 0; column < tried.Columns; column++)
                    tried.ShiftItems(column);
            }
            return worth + (game.Steps > 2 ? special * tried.Cells.Count(static c => !c.IsCommon) : 0);
        })!;
        return (best.Item1.Position, best.Item2.Position);

        Match3Board Copy()
        {
            var board = new Match3Board(game.Level.Columns, game.Level.Rows, game.Level.TypeCount, new Random(1));
            foreach (var cell in board.Cells)
                cell.Set(seen[cell.Position].Type, seen[cell.Position].Tag);
            return board;
        }
    }

    [Fact]
    public void TheTerminalOrdersWhatItsWheelShows()
    {
        var host = Playing.Begin(3);
        host.GrowTo(2);
        var terminal = TheFloor.OrderingTerminal!;
        Selector.GetInstance().ChangeSelection(terminal, Grip.TOUCH, false);
        host.Hand.Wait(1);
        host.Keep("match3-terminal");
        host.Hand.Click(TheUI!.Find<UIElementMenu>()!.AllBelow<UIProductWheelItem>()[1]);
        host.Hand.Wait(0.8);
        host.Hand.Click(TheUI!.Find<UIElementMenu>()!.AllBelow<UIProductWheelItem>()[1]);
        host.Hand.Wait(0.8);
        host.Keep("match3-terminal-offer");
        Assert.Equal(new(ProductGroup.FRUITS_AND_VEGETABLES, 2), TheUI!.Find<UIDialogMatch3Game>()!.Product);
        Assert.Equal(2, terminal.ProductIndex);
        host.End();
    }

    [Fact]
    public void WhoeverLeavesIsAskedAndGetsNothing()
    {
        var host = Playing.Begin(3, 1024, 768);
        TheLanguage.SetLanguage(Language.DE);
        TheGame.Market!.UI_ADAPTER.SetMatch3GameVisibility(true, 0, [(int)ProductGroup.FRUITS_AND_VEGETABLES, 1]);
        host.Hand.Wait(2.5);
        var game = TheUI!.Find<UIMatch3Game>()!;
        // What was achieved meanwhile is celebrated after the game.
        bool isFree = false;
        TheDialogs.WhenFree(() => isFree = true);
        host.Hand.Wait(0.5);
        Assert.False(isFree);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.6);
        host.Keep("match3-quit");
        host.Hand.Click("NoButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("Help");
        host.Hand.Wait(0.8);
        host.Keep("match3-help");
        for (int page = 1; page <= 3; page++)
        {
            host.Hand.Press(Key.Return);
            host.Hand.Wait(0.8);
        }
        host.Hand.Wait(0.5);
        Assert.True(game.IsRunning);
        host.Hand.Click("Close");
        host.Hand.Wait(0.5);
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        Assert.False(game.IsActive || game.IsRunning || TheDialogs.IsDialogShown());
        Assert.True(isFree);
        Assert.False(TheGame.PassiveMode);
        host.End();
    }
}
