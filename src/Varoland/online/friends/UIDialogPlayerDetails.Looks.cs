/*
 * Builds the dialog with both columns of figures, a scrolling page around them, a title and a
 * cancel button. The two columns are made in any case, and Init later switches off those without a
 * player.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogPlayerDetails
{
    [Template("Prefabs/UI/UIDialogPlayerDetails")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogPlayerDetails();
        // One column stands in the middle, two share the width.
        var columns = Rect(
                "Columns",
                0,
                0,
                new Row { Spacing = 26, Align = TextAlign.Center | TextAlign.Top },
                new SizeFitter { Height = true }
            )
            .Add(UIPlayerFigures.Looks().Out(out dialog.columns[0]), UIPlayerFigures.Looks().Out(out dialog.columns[1]));
        // The columns sit inside the scrolling list, so figures taller than the panel can still be
        // reached.
        var panel = Panel("Panel", MENU_WIDTH, MENU_HEIGHT, Grape, 50, List("Page", 0, columns).Fill(8.5f, 10, 7, 10).Out(out dialog.view))
            .Add(
                Rect("Title", 0, 0, Edged("dialog_player_details_title", 30, Grape)).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        // What Dialog returns also yields the button beside the panel, which Init wires to close
        // by the background.
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
