using static Varoland.Kit;

namespace Varoland;

partial class UIDialogBakingGame
{
    [Template("Prefabs/UI/UIDialogBakingGame")]
    static SceneObject Looks() => Notice(new UIDialogBakingGame(), Coral, isTimed: true);
}
