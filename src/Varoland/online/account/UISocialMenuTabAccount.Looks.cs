using static Engine.Building;

namespace Varoland;

partial class UISocialMenuTabAccount
{
    [Template("Prefabs/UI/UISocialMenuTabAccount")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabAccount();
        return UISocialMenu.Page(tab, UIAccount.Looks().Out(out tab.account));
    }
}
