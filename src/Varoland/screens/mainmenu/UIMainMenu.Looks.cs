/*
 * Builds the menu by handing TabMenu a new instance and a badge factory for the market's tab.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenu
{
    [Template("Prefabs/UI/UIMainMenu")]
    static SceneObject Looks() => TabMenu(new UIMainMenu(), Grape, TAB_MARKET, static () => Badge("Badge", Green, 23).Pin(0, 1, 24, -27));
}
