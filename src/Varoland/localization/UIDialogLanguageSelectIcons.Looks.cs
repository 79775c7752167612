/*
 * Lays one sample flag into a grid and sets it in a frame that the derived list dialog uses as
 * well.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogLanguageSelectIcons
{
    [Template("Prefabs/UI/UIDialogLanguageSelectIcons")]
    static SceneObject Looks()
    {
        var grid = new Grid
        {
            CellSize = new(91, 74),
            Spacing = new(5.5f),
            Align = TextAlign.Center | TextAlign.Middle,
        };
        return Chooser(new(), 640, 498, Filling("Flags", grid).Add(SceneObject.Of(LanguageItem.Flag)));
    }

    /// <summary>
    /// Each Out stores a part in the dialog's own field as it is built, so a dialog that comes
    /// through here has first, accept and beside set.
    /// </summary>
    protected static SceneObject Chooser(UIDialogLanguageSelectIcons dialog, float width, float height, SceneObject choices)
    {
        var panel = Panel("Panel", width, height, Teal, 54, choices.Fill(14, 11.5f, 10, 91).Out(out dialog.first))
            .Add(
                Rect("Title", 0, 0, Edged("dialog_language_title", 28, Teal)).Top(47, 21, 8.5f),
                Wide("Yes", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 28).Out(out dialog.accept)
            );
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
