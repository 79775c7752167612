/*
 * Builds the tree of the element menu, with the dusk, the close button, both wheels and the
 * currency panel under one Content, and stores their components in the menu's fields.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIElementMenu
{
    [Template("Prefabs/UI/UIElementMenu")]
    static SceneObject Looks()
    {
        var menu = new UIElementMenu();
        // Both wheels are built whatever the element is; SetElement later hides the product wheel
        // for things that have no products.
        return Filling("UIElementMenu", menu)
            .Add(
                Filling("Content", new CanvasGroup(), new Magnified())
                    .Add(
                        DuskAround(0.3f).Out(out menu.beside),
                        SignButton("Cancel", "close", 60, Close).Pin(1, 1, -20, -20).Out(out menu.cancel),
                        UIActionWheel.Wheel("Products", true, UIProductWheelItem.Product).Out(out menu.productWheel),
                        UIActionWheel.Wheel("Actions", false, UIActionWheelItem.Action).Out(out menu.actionWheel),
                        UICurrencyPanel.Packages().Pin(0.5f, 1, 0, -26).Out(out menu.currencyPanel)
                    )
            );
    }
}
