using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMatch3Game
{
    [Template("Prefabs/UI/UIDialogMatch3Game")]
    static SceneObject Looks() => Notice(new UIDialogMatch3Game(), Grape);
}
