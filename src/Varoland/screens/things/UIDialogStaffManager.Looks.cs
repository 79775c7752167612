using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogStaffManager
{
    [Template("Prefabs/UI/UIDialogStaffManager")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogStaffManager();
        var panel = Panel(
                "Panel",
                768,
                612,
                Teal,
                50,
                List("List", 10).Fill(11.5f, 11.5f, 7, 87).Out(out ScrollView view),
                Pressable("Accept", 213, 63, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 43).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 14)
                    .Out(out dialog.accept)
            )
            .Add(
                Rect("Title", 0, 0, Edged("dialog_staff_manager_title", 30, Teal)).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        dialog.list = view.Content!.Object;
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
