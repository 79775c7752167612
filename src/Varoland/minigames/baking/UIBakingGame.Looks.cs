/*
 * Builds the baking game's window and hands the game its parts as they are made. Looks creates the
 * UIBakingGame first; ovens, plates and legend pictures then go into its lists, and counter, clock
 * and buttons into its fields through out parameters. Legend and Sideboard need that instance
 * because they add to its lists, so a second call for the same game would double the entries.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Six ovens, below them the trays of dough, and which heat they want.
partial class UIBakingGame
{
    const float GAP = 12;
    const float MARGIN = 18;
    const float HEAD = 65;
    const float BOARD = 172;
    const int COLUMNS = 3;
    const float WIDE = COLUMNS * UIBakingOven.WIDTH + (COLUMNS - 1) * GAP;
    /// <summary>
    /// Two rows of ovens with a gap below each, then the board; a third row would need more height
    /// here.
    /// </summary>
    const float HIGH = 2 * UIBakingOven.HEIGHT + 2 * GAP + BOARD;

    [Template("Prefabs/UI/UIBakingGame")]
    static SceneObject Looks()
    {
        var game = new UIBakingGame();
        var title = Edged("ui_baking_game_header", 30, Coral);
        title.Align = TextAlign.Left | TextAlign.Middle;
        // Half of 7 - HEAD, which is -29, lowers the kitchen to clear the panel's head.
        var kitchen = Rect("Kitchen", WIDE, HIGH).At(0, (15.5f - 8.5f - HEAD) / 2);
        for (int i = 0; i < MAX_OVEN_COUNT; i++)
        {
            // Oven i + 1 is added as entry i, so the list runs row by row from the top left.
            var oven = UIBakingOven.Numbered(i + 1).Out(out UIBakingOven made);
            game.ovens.Add(made);
            kitchen.Add(oven.Pin(0, 1, i % COLUMNS * (UIBakingOven.WIDTH + GAP), -(i / COLUMNS) * (UIBakingOven.HEIGHT + GAP)));
        }
        // What is carried to the ovens passes before them.
        kitchen.Add(game.Legend().Pin(1, 0), game.Sideboard().Pin(0, 0), Filling("Count").Add(game.Countdown()));
        var panel = Panel("Panel", WIDE + 2 * MARGIN + 17, HIGH + 2 * MARGIN + HEAD + 24, Coral, HEAD)
            .Add(
                Icon("Sign", IconOf("bake"), 60).Pin(0, 1, 18.5f, -7),
                Rect("Title", 330, 56, title).Pin(0, 1, 88, -10),
                Tally("Packs", "gift", "ui_baking_game_packs", 213, out game.counterBar, words: 100)
                    .Pin(1, 1, -309, -17)
                    .Out(out game.packIcon),
                Clockwork("Clock", out game.timer).Pin(1, 1, -152, -15.5f),
                HelpButton(51).Pin(1, 1, -74, -11.5f).Out(out game.help),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f).Out(out game.close),
                kitchen
            );
        // The game joins the tree last, when the parts made above are already in its lists and
        // fields.
        return Filling("UIBakingGame", game).Add(Filling("Content", new CanvasGroup(), PopsUp()).Add(Dusk(), panel));
    }

    SceneObject Sideboard()
    {
        const float width = 2 * UIBakingOven.WIDTH + GAP;
        const float step = width / PLATE_COUNT;
        var wood = Color.Parse("DE9F5F");
        var style = new ShapeStyle
        {
            Radius = 16,
            Fill = Color.Parse("F2C487"),
            FillBottom = wood,
            Lip = 8,
            LipColor = Deep(wood),
            Shadow = new(Ink.WithAlpha(0.25f), 4, 6),
        };
        var board = Rect("Sideboard", width, BOARD, new Shape { Style = style, IsPointerTarget = false });
        // Plates enter the list from left to right. The offset i - 1 centres them only if there
        // are three.
        for (int i = 0; i < PLATE_COUNT; i++)
        {
            var plate = UIBakingPlate.Tray(step - 16, BOARD - 20).Out(out UIBakingPlate made);
            plates.Add(made);
            board.Add(plate.At((i - 1) * step, 4));
        }
        return board;
    }

    /// <summary>Each kind of dough with the heat that it wants.</summary>
    SceneObject Legend()
    {
        var card = Rect("Legend", UIBakingOven.WIDTH, BOARD, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(Rect("Words", 0, 0, Words("ui_baking_game_legend", 18, InkSoft)).Top(28, 12, 8));
        // The picture added in round i belongs to the dough that wants level i + 1, as in
        // BakingOven.HasRightHeat. It has no sprite yet; the list lets the game reach it.
        for (int i = 0; i < 3; i++)
        {
            var goods = Icon("Goods", null, 76).At(0, 28).Out(out Image picture);
            legend.Add(picture);
            card.Add(
                Rect("Kind", 96, 128).At((i - 1) * 100, -14).Add(goods, Icon("Heat", UIBakingOven.Art($"control_{i + 1}"), 56).At(0, -34))
            );
        }
        return card;
    }
}
