using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The swapping game: Quilla beside a tray of goods, and above it the score, the goal and the moves.</summary>
static class Match3Templates
{
    /// <summary>Of a cell, in canvas units.</summary>
    const float Cell = 88;

    const int Columns = 8;
    const int Rows = 5;
    const float Tray = 16;
    const float Head = 65;

    static readonly Color Frame = Grape;

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/Match3_" + name);

    [Template("Prefabs/UI/UIMatch3Game")]
    static SceneObject Game()
    {
        float width = Columns * Cell + 2 * Tray,
            height = Rows * Cell + 2 * Tray;
        var panel = Panel("Panel", width + 17, height + Head + 24, Frame, Head, Board());
        panel.Add(
            Rect("Head", 0, 0, new Row { Spacing = 18.5f, Align = TextAlign.Left | TextAlign.Middle })
                .Top(Head + 5.5f, 21, 1.5f)
                .Add(
                    GameTemplates.Counter("Score", "star", null, 149).With(new UICounterBar()),
                    GameTemplates.Counter("Goal", "trophy", "ui_match3_game_goal", 206).With(new UICounterBar()),
                    GameTemplates.Counter("Moves", "refill", "ui_match3_game_moves", 185)
                )
        );
        panel.Add(GameTemplates.Help(51).Pin(1, 1, -74, -11.5f), SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f));
        var quilla = Rect("Quilla", 420, 560, new Quilla { IsPointerTarget = false });
        var beside = Rect("Beside", 0, 0).At(-475, -150).Add(quilla.At(0, 16));
        return Filling("UIMatch3Game", new UIMatch3Game())
            .Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel.At(90, -6), beside));
    }

    static SceneObject Board()
    {
        Grid Places() =>
            new()
            {
                CellSize = new(Cell),
                Rows = Rows,
                Columns = Columns,
            };
        var ground = Filling("Ground", Places());
        for (int i = 0; i < Columns * Rows; i++)
        {
            var picture = Art((i + i / Columns) % 2 == 0 ? "cell_light" : "cell_dark");
            ground.Add(Rect("Tile", Cell, Cell, new Image { Picture = picture, IsPointerTarget = false }));
        }
        var hints = Filling("Hints");
        for (int i = 0; i < 4; i++)
        {
            var words = Title("", 40, Deep(Coral, 0.6f));
            words.Wrap = false;
            var hint = Rect("Hint", 284, 64, words);
            hint.Active = false;
            hints.Add(hint);
        }
        return Filling("Board")
            .Fill(Tray, Tray, Tray, Tray)
            .Add(
                ground,
                Filling("Window", new Clip()).Fill(-Tray, -Tray, -Tray, -Tray).Add(Filling("Items", Places()).Fill(Tray, Tray, Tray, Tray)),
                hints
            );
    }

    [Template("Prefabs/UI/Match3Item")]
    static SceneObject Item()
    {
        // What stands out of the cell belongs to its ground; the goods move.
        var content = Rect("Content", Cell, Cell)
            .Add(
                Filling("Double", new Image { Picture = Art("double"), IsPointerTarget = false }),
                Filling("Icon", new Image { KeepAspect = true, IsPointerTarget = false }).Fill(-7, -10, -7, -4)
            );
        return Rect("Item", Cell, Cell, new Match3Item(), new Image { Style = new() { Fill = Color.Clear } })
            .Add(content, Filling("Selector", new Image { Picture = Art("selector"), IsPointerTarget = false }).Fill(-3, -3, -3, -3));
    }
}
