/*
 * Builds the dialog in which jobs are handed out: a scrolling list over an accept button, under a
 * title. The list is empty at first; the component's Init adds the rows and then calls Fit to
 * shrink the panel around them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogStaffManager
{
    const float MOST_HEIGHT = 640;

    [Template("Prefabs/UI/UIDialogStaffManager")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogStaffManager();
        // The rows belong into the content of the scroll view and not into the view itself, so
        // dialog.list keeps that content.
        var panel = Panel(
                "Panel",
                768,
                MOST_HEIGHT,
                Teal,
                50,
                List("List", 10).Fill(13, 11.5f, 5.5f, 84).Out(out ScrollView view),
                Pressable("Accept", 213, 63, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 43).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 14)
                    .Out(out dialog.accept)
            )
            .Add(
                Rect("Title", 0, 0, Edged("dialog_staff_manager_title", 30, Teal)).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        (dialog.list, dialog.panel) = (view.Content!.Object, panel);
        return Dialog(dialog, panel).Out(out dialog.beside);
    }

    /// <summary>As high as its rows, until they have to scroll.</summary>
    void Fit()
    {
        // The rows have only just been added, so the list must be laid out before its height is
        // read.
        Layout.Rebuild(list);
        var size = panel.Rect!.SizeDelta;
        // The 180 is for all that surrounds the list. Rows of 300 make a panel of 480; from 460 on
        // the panel stays at 640 and the list scrolls.
        panel.Rect.SizeDelta = size with { Y = Math.Min(MOST_HEIGHT, list.Rect!.Size.Y + 180) };
    }
}
