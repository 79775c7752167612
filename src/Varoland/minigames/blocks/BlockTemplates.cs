using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The pressing game: Bazzo beside the machine, what comes next, and buttons for players who use the mouse alone.</summary>
static class BlockTemplates
{
    /// <summary>Of a cell when there are eight columns, in canvas units.</summary>
    const float Cell = 45;

    const int Rows = 13;
    const float Wide = UIBlockGame.COLUMNS * Cell;
    const float High = Rows * Cell;
    const float Rim = 14;
    const float Side = 206;
    const float Gap = 18;
    const float Head = 65;

    static readonly Color Frame = Teal;
    static readonly Color Steel = Color.Parse("8B8CB0");
    static readonly Color Dark = Color.Parse("4D4A70");

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/" + name);

    [Template("Prefabs/UI/UIBlockGame")]
    static SceneObject Game()
    {
        float width = Wide + 2 * Rim + Side + 3 * Gap,
            height = High + 2 * Rim + 2 * Gap;
        var panel = Panel(
            "Panel",
            width + 17,
            height + Head + 24,
            Frame,
            Head,
            Rect("Place", Wide + 2 * Rim, High + 2 * Rim).Pin(0, 0.5f, Gap).Add(Machine()),
            Rect("Side", Side, High + 2 * Rim).Pin(1, 0.5f, -Gap).Add(Next().Pin(0.5f, 1), Hands().Pin(0.5f, 0))
        );
        panel.Add(
            Rect("Head", 0, 0, new Row { Spacing = 24, Align = TextAlign.Left | TextAlign.Middle })
                .Top(Head + 5.5f, 24, 1.5f)
                .Add(
                    GameTemplates.Counter("Level", "star", "ui_game_level", 178),
                    GameTemplates.Counter("Rows", "refill", "ui_block_game_rows", 206, words: 114)
                )
        );
        panel.Add(
            SignButton("PauseButton", "pause", 51, Grape).Pin(1, 1, -134, -11.5f),
            GameTemplates.Help(51).Pin(1, 1, -74, -11.5f),
            SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f)
        );
        return Filling("UIBlockGame", new UIBlockGame())
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(
                        Dusk(),
                        panel.At(110, 0),
                        Rect("Beside", 0, 0).At(-425, -190).Add(Rect("Bazzo", 420, 560, new Bazzo { IsPointerTarget = false }))
                    )
            );
    }

    /// <summary>The well into which the packaging falls, with the press above it.</summary>
    static SceneObject Machine()
    {
        var body = new ShapeStyle
        {
            Radius = 18,
            Fill = Color.Lerp(Steel, Color.White, 0.25f),
            FillBottom = Steel,
            Lip = 7,
            LipColor = Deep(Steel),
            Shadow = new(Ink.WithAlpha(0.3f), 5, 7),
        };
        var ground = new Shape
        {
            Style = new()
            {
                Radius = 8,
                Fill = Deep(Dark, 0.2f),
                FillBottom = Dark,
            },
        };
        const float Plate = Wide,
            Tall = Plate / 4;
        var press = Rect("Press", Plate, Tall)
            .Add(
                Filling("Plate", new Image { Picture = Art("Press"), IsPointerTarget = false }),
                Rect("Arms", Plate, Plate * 1.5f, new Image { Picture = Art("Press_arms"), IsPointerTarget = false })
                    .Pin(0.5f, 0, 0, Tall - 2)
            );
        (press.Rect!.AnchorMin, press.Rect.AnchorMax, press.Rect.Pivot) = (new(0.5f, 0), new(0.5f, 0), new(0.5f, 0.07f));
        var well = Filling("Well", ground, new Clip { Radius = 8 }, new BlockField(), new BlockDragArea())
            .Fill(Rim, Rim, Rim, Rim)
            .Add(Filling("Lines"), Filling("Ghost"), Filling("Bales"), press);
        return Filling("Machine", new Shape { Style = body, IsPointerTarget = false }).Add(well, Paused(), GameTemplates.Countdown());
    }

    static SceneObject Paused()
    {
        var pause = Filling(
                "Pause",
                new Shape
                {
                    Style = new() { Radius = 8, Fill = Dark.WithAlpha(0.85f) },
                }
            )
            .Fill(Rim, Rim, Rim, Rim)
            .Add(
                Rect("Words", Wide - 40, 60, Edged("ui_game_pause", 34, Dark)).At(0, 80),
                Pressable("Resume", 135, 78, Green, Filling("Face").Add(Icon("Sign", Sign("play"), 46).At(0, 2))).At(0, -10)
            );
        pause.Active = false;
        return pause;
    }

    static SceneObject Next() =>
        Rect("Next", Side, 216, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Rect("Words", 0, 0, Words("ui_block_game_next", 18.5f, InkSoft)).Top(30, 12, 8),
                Rect("Preview", 0, 0, new UIBlockGroup()).At(0, -16)
            );

    /// <summary>All that can be done with a piece.</summary>
    static SceneObject Hands()
    {
        SceneObject Hand(string name, string sign, float x, float y, float turn = 0)
        {
            var button = SignButton(name, sign, 71, Sky);
            button.Find("Icon")!.LocalAngles = new(0, 0, turn);
            return button.At(x, y);
        }

        const float Step = 69;
        return Rect("Hands", Side, 3 * Step)
            .Add(
                Hand("Turn", "turn", 0, Step),
                Hand("Left", "left", -Step, 0),
                Hand("Right", "right", Step, 0),
                Hand("Down", "up", 0, -Step, 180)
            );
    }

    [Template("Prefabs/UI/UIDialogBlockGame")]
    static SceneObject Dialog() => GameTemplates.Dialog(new UIDialogBlockGame(), Frame);
}
