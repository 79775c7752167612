/*
 * Lays out the baking game's window and its dialog from fixed sizes. Game builds the panel's head,
 * then a kitchen into which it pins what Oven, Sideboard and Legend return. The sizes are derived
 * from each other, so a change to an oven or a gap carries through to kitchen and panel. The rules
 * of play are elsewhere: here the components are only attached to their objects.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The bakery: six ovens, below them the trays of dough, and which heat they want.</summary>
static class BakingTemplates
{
    const float Gap = 12;
    const float Margin = 18;
    const float Head = 65;
    const float Board = 172;
    const float OvenWide = 326;
    const float OvenHigh = 172;
    const float DoorWide = 206;
    /// <summary>
    /// Keeps a ratio of 104 to 144, about 148.8 high. DoorWide is a float, so no integer division
    /// cuts the result.
    /// </summary>
    const float DoorHigh = DoorWide * 104 / 144;
    const int Columns = 3;
    const int Trays = 3;
    const float Wide = Columns * OvenWide + (Columns - 1) * Gap;
    /// <summary>
    /// Two rows of ovens, a gap below each, then the board: 344 + 24 + 172 = 540.
    /// </summary>
    const float High = 2 * OvenHigh + 2 * Gap + Board;
    /// <summary>
    /// Two ovens and their gap make 664; of the kitchen's 1002 that leaves one gap and 326 for the
    /// legend.
    /// </summary>
    const float SideboardWide = 2 * OvenWide + Gap;

    static readonly Color Frame = Coral;
    static readonly Color Wood = Color.Parse("DE9F5F");
    static readonly Color WoodLight = Color.Parse("F2C487");

    /// <summary>
    /// Gives null when the host has no pictures, so its users must accept an absent one.
    /// </summary>
    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Baking/Baking_" + name);

    static SceneObject Show(string name, Picture? picture, float width, float height) =>
        Rect(
            name,
            width,
            height,
            new Image
            {
                Picture = picture,
                KeepAspect = true,
                IsPointerTarget = false,
            }
        );

    [Template("Prefabs/UI/UIBakingGame")]
    static SceneObject Game()
    {
        var panel = Panel("Panel", (Wide + 2 * Margin) + 17, (High + 2 * Margin) + Head + 24, Frame, Head);
        var title = Edged("ui_baking_game_header", 30, Frame);
        title.Align = TextAlign.Left | TextAlign.Middle;
        panel.Add(
            Icon("Sign", IconOf("bake"), 60).Pin(0, 1, 18.5f, -7),
            Rect("Title", 330, 56, title).Pin(0, 1, 88, -10),
            GameTemplates.Counter("Packs", "gift", "ui_baking_game_packs", 213).With(new UICounterBar()).Pin(1, 1, -309, -17),
            GameTemplates.Clock("Clock").Pin(1, 1, -152, -15.5f),
            GameTemplates.Help(51).Pin(1, 1, -74, -11.5f),
            SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f)
        );
        // (15.5 - 8.5 - 65) / 2 = -29 lowers the kitchen to make room for the head.
        var kitchen = Rect("Kitchen", Wide, High).At(0, (15.5f - 8.5f - Head) / 2);
        // Fills row by row: i = 4 is column 1, row 1, so x = 338 and y = -184. High has room for
        // two rows; a third would lie on the sideboard.
        for (int i = 0; i < UIBakingGame.MAX_OVEN_COUNT; i++)
            kitchen.Add(Oven(i + 1).Pin(0, 1, i % Columns * (OvenWide + Gap), -(i / Columns) * (OvenHigh + Gap)));
        // What is carried to the ovens passes before them.
        kitchen.Add(Legend().Pin(1, 0), Sideboard().Pin(0, 0), Filling("Count").Add(GameTemplates.Countdown()));
        // Dusk is added before the panel and so lies behind it.
        return Filling("UIBakingGame", new UIBakingGame())
            .Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel.Add(kitchen)));
    }

    static SceneObject Oven(int number)
    {
        var batch = Rect("Batch", 136, 66);
        for (int i = 0; i < 3; i++)
            batch.Add(Filling("Goods", new CanvasGroup(), new Image { KeepAspect = true, IsPointerTarget = false }));
        var door = Rect("Door", DoorWide, DoorHigh, new Image { Picture = Art("oven_door_opened"), KeepAspect = true }, new Button());
        // Around the clip's middle the batch reaches from -36 to 30 and the clip from -31 to 31,
        // so the lowest 5 units of the goods are cut off.
        door.Add(Rect("Inside", 136, 62, new Clip()).At(0, -10).Add(batch.At(0, -3)));
        var glow = Filling(
            "Glow",
            new Shape
            {
                Style = new()
                {
                    Radius = 17,
                    Fill = Green.WithAlpha(0.28f),
                    Border = 5,
                    BorderColor = Green,
                },
                IsPointerTarget = false,
            }
        );
        // Starts hidden. As the body's first child it lies behind door and control once it is
        // shown.
        glow.Active = false;
        // The clear image gives the button an area to press, since the two pictures inside take no
        // pointer.
        var control = Rect("Control", 92, 92, new Image { Color = Color.Clear }, new Button())
            .Add(
                Filling(
                    "Scale",
                    new Image
                    {
                        Picture = Art("control_1"),
                        KeepAspect = true,
                        IsPointerTarget = false,
                    }
                ),
                Filling(
                    "Switch",
                    new Image
                    {
                        Picture = Art("switch"),
                        KeepAspect = true,
                        IsPointerTarget = false,
                    }
                )
            );
        // Across, 10 + 206 for the door and 92 + 10 for the control leave 8 of the oven's 326
        // free.
        var body = Filling("Content", new CanvasGroup(), new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                glow,
                door.Pin(0, 0.5f, 10, 3),
                Rect("Lamps", 92, 44, new Row { Align = TextAlign.Center | TextAlign.Middle, Spacing = 4 })
                    .Add(Show("Status", Art("oven_lamp_0"), 44, 44), Show("Power", Art("oven_lamp_0"), 44, 44))
                    .Pin(1, 1, -10, -10),
                control.Pin(1, 0, -10, 14),
                Plate(number).Pin(0, 1, 6, -6)
            );
        return Rect("Oven_" + number, OvenWide, OvenHigh, new UIBakingOven()).Add(body);
    }

    /// <summary>The number that its key has.</summary>
    static SceneObject Plate(int number) =>
        Rect(
                "Number",
                26,
                26,
                new Shape
                {
                    Style = new()
                    {
                        Radius = 13,
                        Fill = Color.White,
                        Border = 2,
                        BorderColor = Coral,
                    },
                    IsPointerTarget = false,
                }
            )
            .Add(Filling("Text", Label(number.ToString(System.Globalization.CultureInfo.InvariantCulture), 15, Ink)));

    static SceneObject Sideboard()
    {
        var wood = new ShapeStyle
        {
            Radius = 16,
            Fill = WoodLight,
            FillBottom = Wood,
            Lip = 8,
            LipColor = Deep(Wood),
            Shadow = new(Ink.WithAlpha(0.25f), 4, 6),
        };
        var board = Rect("Sideboard", SideboardWide, Board, new Shape { Style = wood, IsPointerTarget = false });
        // 664 / 3 is about 221.3; each plate is 16 narrower, which is the space between two of
        // them.
        const float Step = SideboardWide / Trays;
        // i - 1 runs from -1 to 1, which centres three trays; another count needs another offset.
        for (int i = 0; i < Trays; i++)
            board.Add(
                Rect("Plate", Step - 16, Board - 20, new UIBakingPlate())
                    .At((i - 1) * Step, 4)
                    .Add(Rect("Tray", 196, 142, new Image { KeepAspect = true }))
            );
        return board;
    }

    /// <summary>Each kind of dough with the heat that it wants.</summary>
    static SceneObject Legend()
    {
        var legend = Rect("Legend", OvenWide, Board, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(Rect("Words", 0, 0, Words("ui_baking_game_legend", 18, InkSoft)).Top(28, 12, 8));
        // Kind i shows the heat for variation i, which is level i + 1 by BakingOven.HasRightHeat:
        // variation 2 gets control_3. The goods have no picture yet.
        for (int i = 0; i < 3; i++)
            legend.Add(
                Rect("Kind", 96, 128)
                    .At((i - 1) * 100, -14)
                    .Add(Show("Goods", null, 76, 76).At(0, 28), Show("Heat", Art($"control_{i + 1}"), 56, 56).At(0, -34))
            );
        return legend;
    }

    /// <summary>
    /// Takes the same Frame as the game's panel, so a new colour there changes both.
    /// </summary>
    [Template("Prefabs/UI/UIDialogBakingGame")]
    static SceneObject Dialog() => GameTemplates.Dialog(new UIDialogBakingGame(), Frame, isTimed: true);
}
