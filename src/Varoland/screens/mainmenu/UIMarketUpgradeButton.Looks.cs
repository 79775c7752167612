/*
 * Builds the upgrade button with icon and words together in one face, so that the face can be
 * shaken while the pressable body stays still.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMarketUpgradeButton
{
    public static SceneObject Looks()
    {
        var upgrade = new UIMarketUpgradeButton { words = Edged("ui_main_menu_market_upgrade", 23, Green) };
        var face = Filling("Face")
            .Add(Icon("Icon", IconOf("up"), 44).Pin(0, 0.5f, 14, 2), Filling("Words", upgrade.words).Fill(65, 0, 13, 5.5f))
            .Out(out upgrade.face);
        return Pressable("Upgrade", 306, 68, Green, face).With(new CanvasGroup(), upgrade).Out(out upgrade.button);
    }
}
