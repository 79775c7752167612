/*
 * Builds a panel that pops up, with turning rays and a picture that stays empty until the dialog's
 * Init sets it, so nothing here depends on the occasion.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogSuccess
{
    [Template("Prefabs/UI/UIDialogSuccess")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogSuccess();
        return Filling(nameof(UIDialogSuccess), dialog)
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(
                        Rect("Panel", 213, 213)
                            .Add(UIDialogReward.Rays(299, UIDialogReward.EFFECT_SPEED), Icon("icon", null, 199).Out(out dialog.icon))
                    )
            );
    }
}
