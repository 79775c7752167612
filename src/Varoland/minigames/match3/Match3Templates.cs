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
    const float Head = 92;

    static readonly Color Frame = Grape;

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/Match3_" + name);

    [Template("Prefabs/UI/UIMatch3Game")]
    static SceneObject Game()
    {
        float width = Columns * Cell + 2 * Tray,
            height = Rows * Cell + 2 * Tray;
        var panel = Panel("Panel", width / Px + 24, height / Px + Head + 34, Frame, Head, Board());
        panel.Add(
            Rect("Head", 0, 0, new Row { Spacing = 26 * Px, Align = TextAlign.Left | TextAlign.Middle })
                .Top((Head + 8) * Px, 30 * Px, 2 * Px)
                .Add(
                    GameTemplates.Counter("Score", "star", null, 210).With(new UICounterBar()),
                    GameTemplates.Counter("Goal", "trophy", "ui_match3_game_goal", 290).With(new UICounterBar()),
                    GameTemplates.Counter("Moves", "refill", "ui_match3_game_moves", 260)
                )
        );
        panel.Add(
            GameTemplates.Help(72).Pin(1, 1, -104 * Px, -16 * Px),
            SignButton("Close", "close", 72, Close).Pin(1, 1, -20 * Px, -16 * Px)
        );
        var quilla = Rect("Quilla", 420, 560, new Quilla { IsPointerTarget = false });
        var beside = Rect("Beside", 0, 0).At(-475, -150).Add(quilla.At(0, 16));
        return Filling("UIMatch3Game", new UIMatch3Game())
            .Add(Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp()).Add(Dusk(), panel.At(90, -6), beside));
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
            var words = Title("", 56, Deep(Coral, 0.6f));
            words.Wrap = false;
            var hint = Rect("Hint", 400 * Px, 90 * Px, words);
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
