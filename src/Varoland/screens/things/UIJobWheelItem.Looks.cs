/*
 * Builds a wheel item for a job, with a pill that carries the job's name.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIJobWheelItem
{
    public static SceneObject Job()
    {
        var item = new UIJobWheelItem { label = Words("", 17, Ink) };
        return item.Choice(Pill("Tag", 135, 31, Filling("Job", item.label).Fill(10, 0, 10, 3)).Pin(0.5f, 0, 0, -23));
    }
}
