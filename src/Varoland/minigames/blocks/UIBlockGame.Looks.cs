using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Bazzo beside the machine, what comes next, and buttons for players who use the mouse alone.
partial class UIBlockGame
{
    /// <summary>Of a cell when there are eight columns, in canvas units.</summary>
    const float CELL = 45;

    const float WIDE = COLUMNS * CELL;
    const float HIGH = 13 * CELL;
    const float RIM = Art.Gallery.PRESS_RIM;
    const float SIDE = 206;
    const float GAP = 16;
    const float HEAD = 65;

    static readonly Color Dark = Color.Parse("4A4580");

    [Template("Prefabs/UI/UIBlockGame")]
    static SceneObject Looks()
    {
        var game = new UIBlockGame();
        float width = WIDE + 2 * RIM + SIDE + 3 * GAP,
            height = HIGH + 2 * RIM + 2 * GAP;
        var panel = Panel(
                "Panel",
                width + 17,
                height + HEAD + 24,
                Teal,
                HEAD,
                Rect("Place", WIDE + 2 * RIM, HIGH + 2 * RIM).Pin(0, 0.5f, GAP).Add(game.Machine()),
                Rect("Side", SIDE, HIGH + 2 * RIM).Pin(1, 0.5f, -GAP).Add(game.Next().Pin(0.5f, 1), game.Hands().Pin(0.5f, 0))
            )
            .Add(
                Rect("Head", 0, 0, new Row { Spacing = 24, Align = TextAlign.Left | TextAlign.Middle })
                    .Top(HEAD + 5.5f, 24, 1.5f)
                    .Add(
                        Tally("Level", "star", "ui_game_level", 190, out game.levelText),
                        Tally("Rows", "refill", "ui_block_game_rows", 206, out game.rowsText, words: 114)
                    ),
                SignButton("PauseButton", "pause", 51, Grape).Pin(1, 1, -134, -11.5f).Out(out game.pause),
                HelpButton(51).Pin(1, 1, -74, -11.5f).Out(out game.help),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f).Out(out game.close)
            );
        var beside = Rect("Beside", 0, 0).At(-425, -190).Add(Rect("Bazzo", 420, 560, game.bazzo = new() { IsPointerTarget = false }));
        return SmallGame(game, panel.At(110, 0), beside, feet: 256);
    }

    /// <summary>The well into which the packaging falls, with the press above it.</summary>
    SceneObject Machine()
    {
        var well = BlockField.Well(WIDE, Dark).Fill(RIM, RIM, RIM, RIM).Out(out blockField).Out(out dragArea);
        var body = new Image { Picture = IconOf("Textures/Games/Press_machine"), IsPointerTarget = false };
        return Filling("Machine").Add(Filling("Body", body).Fill(0, 0, 0, -Art.Gallery.PRESS_LIP), well, Paused(), Countdown());
    }

    SceneObject Paused()
    {
        var veil = new Shape
        {
            Style = new() { Radius = 8, Fill = Dark.WithAlpha(0.85f) },
        };
        pausePanel = Filling("Pause", veil)
            .Fill(RIM, RIM, RIM, RIM)
            .Add(
                Rect("Words", WIDE - 40, 60, Edged("ui_game_pause", 34, Dark)).At(0, 80),
                Pressable("Resume", 135, 78, Green, Filling("Face").Add(Icon("Sign", Sign("play"), 46).At(0, 2))).At(0, -10).Out(out resume)
            );
        pausePanel.Active = false;
        return pausePanel;
    }

    SceneObject Next() =>
        Rect("Next", SIDE, 216, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Rect("Words", 0, 0, Words("ui_block_game_next", 18.5f, InkSoft)).Top(30, 12, 8),
                Rect("Preview", 0, 0, preview = new()).At(0, -16)
            );

    /// <summary>All that can be done with a piece.</summary>
    SceneObject Hands()
    {
        const float step = 69;
        // Both buttons use the same arrow, turned around.
        var drop = Hand("Down", "up").Out(out down).Out(out Image arrow);
        arrow.Object.LocalAngles = new(0, 0, 180);
        return Rect("Hands", SIDE, 3 * step)
            .Add(
                Hand("Turn", "turn").At(0, step).Out(out turn),
                Hand("Left", "left").At(-step, 0).Out(out left),
                Hand("Right", "right").At(step, 0).Out(out right),
                drop.At(0, -step)
            );

        static SceneObject Hand(string name, string sign) => SignButton(name, sign, 71, Sky);
    }
}
