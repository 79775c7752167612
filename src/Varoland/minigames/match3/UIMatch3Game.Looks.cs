using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Quilla beside a tray of goods, and above it the score, the goal and the moves.
partial class UIMatch3Game
{
    const int COLUMNS = 8;
    const int ROWS = 5;
    const float TRAY = 16;
    const float HEAD = 65;

    [Template("Prefabs/UI/UIMatch3Game")]
    static SceneObject Looks()
    {
        var game = new UIMatch3Game();
        float width = COLUMNS * Match3Item.SIDE + 2 * TRAY,
            height = ROWS * Match3Item.SIDE + 2 * TRAY;
        var panel = Panel("Panel", width + 17, height + HEAD + 24, Grape, HEAD, game.Board())
            .Add(
                Rect("Head", 0, 0, new Row { Spacing = 18.5f, Align = TextAlign.Left | TextAlign.Middle })
                    .Top(HEAD + 5.5f, 21, 1.5f)
                    .Add(
                        Tally("Score", "star", null, 149, out game.scoreBar),
                        Tally("Goal", "trophy", "ui_match3_game_goal", 206, out game.scoreLevel).Out(out game.goalIcon),
                        Tally("Moves", "refill", "ui_match3_game_moves", 185, out game.textSteps)
                    ),
                HelpButton(51).Pin(1, 1, -74, -11.5f).Out(out game.help),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f).Out(out game.close),
                SignButton("Done", "check", 51, Green).Pin(1, 1, -14, -11.5f).Out(out game.done)
            );
        var quilla = Rect("Quilla", 420, 560, game.avatar = new() { IsPointerTarget = false });
        var beside = Rect("Beside", 0, 0).At(-475, -150).Add(quilla.At(0, 16));
        return SmallGame(game, panel.At(90, -6), beside, feet: 240);
    }

    SceneObject Board()
    {
        var ground = Filling("Ground", Places());
        for (int i = 0; i < COLUMNS * ROWS; i++)
        {
            var picture = IconOf(PICTURES + ((i + i / COLUMNS) % 2 == 0 ? "cell_light" : "cell_dark"));
            ground.Add(Rect("Tile", Match3Item.SIDE, Match3Item.SIDE, new Image { Picture = picture, IsPointerTarget = false }));
        }
        var hints = Filling("Hints");
        for (int i = 0; i < HINTS; i++)
        {
            var words = Title("", 40, Deep(Coral, 0.6f));
            words.Wrap = false;
            hintTexts.Add(words);
            var hint = Rect("Hint", 284, 64, words);
            hint.Active = false;
            hints.Add(hint);
        }
        var items = Filling("Items", gridLayout = Places()).Fill(TRAY, TRAY, TRAY, TRAY);
        return tray = Filling("Board")
            .Fill(TRAY, TRAY, TRAY, TRAY)
            .Add(ground, Filling("Window", new Clip()).Fill(-TRAY, -TRAY, -TRAY, -TRAY).Add(items), hints);

        static Grid Places() =>
            new()
            {
                CellSize = new(Match3Item.SIDE),
                Rows = ROWS,
                Columns = COLUMNS,
            };
    }
}
