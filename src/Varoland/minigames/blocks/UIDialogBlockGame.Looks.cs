/*
 * Builds the dialog from a new component in the Notice layout.
 */
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogBlockGame
{
    [Template("Prefabs/UI/UIDialogBlockGame")]
    static SceneObject Looks() => Notice(new UIDialogBlockGame(), Teal);
}
