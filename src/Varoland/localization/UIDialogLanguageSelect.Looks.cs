/*
 * Builds the list chooser, creating the dialog first so that the list's view is stored in it
 * before the sample row goes in.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogLanguageSelect
{
    [Template("Prefabs/UI/UIDialogLanguageSelect")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogLanguageSelect();
        var list = List("Countries", 7).Out(out dialog.view);
        dialog.view.Content!.Object.Add(SceneObject.Of(LanguageItem.Country));
        return Chooser(dialog, 441, 661, list);
    }
}
