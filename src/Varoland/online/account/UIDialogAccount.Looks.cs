using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogAccount
{
    [Template("Prefabs/UI/UIDialogAccount")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogAccount { title = Edged("dialog_account_title_offline", 30, Coral) };
        var panel = Panel("Panel", 725, 512, Coral, 50, UIAccount.Looks().Out(out dialog.account))
            .Add(
                Rect("Title", 0, 0, dialog.title).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
