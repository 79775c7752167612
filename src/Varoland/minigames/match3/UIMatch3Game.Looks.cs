using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Quilla beside a tray of goods, and above it the score, the goal and the moves.
partial class UIMatch3Game
{
    const int Columns = 8;
    const int Rows = 5;
    const float Tray = 16;
    const float Head = 65;

    [Template("Prefabs/UI/UIMatch3Game")]
    static SceneObject Looks()
    {
        var game = new UIMatch3Game();
        float width = Columns * Match3Item.Side + 2 * Tray,
            height = Rows * Match3Item.Side + 2 * Tray;
        var panel = Panel("Panel", width + 17, height + Head + 24, Grape, Head, game.Board())
            .Add(
                Rect("Head", 0, 0, new Row { Spacing = 18.5f, Align = TextAlign.Left | TextAlign.Middle })
                    .Top(Head + 5.5f, 21, 1.5f)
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
        return Filling("UIMatch3Game", game).Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel.At(90, -6), beside));
    }

    SceneObject Board()
    {
        var ground = Filling("Ground", Places());
        for (int i = 0; i < Columns * Rows; i++)
        {
            var picture = IconOf(PICTURES + ((i + i / Columns) % 2 == 0 ? "cell_light" : "cell_dark"));
            ground.Add(Rect("Tile", Match3Item.Side, Match3Item.Side, new Image { Picture = picture, IsPointerTarget = false }));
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
        var items = Filling("Items", gridLayout = Places()).Fill(Tray, Tray, Tray, Tray);
        return tray = Filling("Board")
            .Fill(Tray, Tray, Tray, Tray)
            .Add(ground, Filling("Window", new Clip()).Fill(-Tray, -Tray, -Tray, -Tray).Add(items), hints);

        static Grid Places() =>
            new()
            {
                CellSize = new(Match3Item.Side),
                Rows = Rows,
                Columns = Columns,
            };
    }
}
