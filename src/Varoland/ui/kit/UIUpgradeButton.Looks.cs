/*
 * Builds the upgrade button from two lines of text and a currency icon on a pressable face, and
 * hands the pieces to the component, which fills them in later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIUpgradeButton
{
    public static SceneObject Looks()
    {
        // The texts start empty and the icon without a picture; Init and Invalidate supply them.
        var upgrade = new UIUpgradeButton { top = Title("", 14.5f, Deep(Sky, 0.55f)), bottom = Title("", 15.5f, Deep(Sky, 0.55f)) };
        var face = Filling("Face")
            .Add(
                Filling("Top", upgrade.top).Fill(3, 1, 3, 24),
                Filling("Bottom", upgrade.bottom).Fill(24, 17.5f, 4.5f, 4.5f),
                Icon("cash", null, 21).Pin(0, 0, 4.5f, 5).Out(out upgrade.cash)
            );
        return Pressable("Upgrade", 104, 44, Sky, face).With(new CanvasGroup(), upgrade).Out(out upgrade.button);
    }
}
