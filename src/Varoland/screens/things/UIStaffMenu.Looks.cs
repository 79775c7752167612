/*
 * Builds the staff menu: a dusk that is also a button, a cancel button, and two wheels, one for
 * the jobs and one for the action that leads to the team.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStaffMenu
{
    [Template("Prefabs/UI/UIStaffMenu")]
    static SceneObject Looks()
    {
        // Its fields are filled while the tree is built, before Init wires the buttons.
        var menu = new UIStaffMenu();
        return Filling("UIStaffMenu", menu)
            .Add(
                Filling("Content", new CanvasGroup(), new Magnified())
                    .Add(
                        DuskAround(0.3f).Out(out menu.beside),
                        SignButton("Cancel", "close", 60, Close).Pin(1, 1, -20, -20).Out(out menu.cancel),
                        UIActionWheel.Wheel("Jobs", true, UIActionWheelItem.Job).Out(out menu.jobWheel),
                        UIActionWheel.Wheel("Main", false, UIActionWheelItem.Action).Out(out menu.actionWheel)
                    )
            );
    }
}
