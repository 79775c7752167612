using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStaffMenu
{
    [Template("Prefabs/UI/UIStaffMenu")]
    static SceneObject Looks()
    {
        var menu = new UIStaffMenu();
        return Filling("UIStaffMenu", menu)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.3f).Out(out menu.beside),
                        SignButton("Cancel", "close", 60, Close).Pin(1, 1, -20, -20).Out(out menu.cancel),
                        Wheel("Jobs", true, static () =>
                                Round("Item", 94, Color.Parse("FFF3DE")).Add(JobTag()).With(new UIActionWheelItem())
                            )
                            .Out(out menu.jobWheel),
                        Wheel("Main", false, static () => Round("Item", 80, Sky).With(new UIActionWheelItem())).Out(out menu.actionWheel)
                    )
            );
    }

    static SceneObject JobTag() =>
        Pill("Tag", 135, 31, Filling("Job", Words("", 17, Ink)).Fill(10, 0, 10, 3)).Pin(0.5f, 0, 0, -23).With(new CanvasGroup());
}
