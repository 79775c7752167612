/*
 * Builds the column that holds the feeling rows, with a fitter that follows the height of its
 * content, and the closing text that UIFeelingHistory keeps below the last row.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIFeelingHistory
{
    public static SceneObject Looks()
    {
        var history = new UIFeelingHistory { end = Words("", 17, InkSoft) };
        return Rect(
                "History",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 7,
                    Padding = new(7),
                },
                new SizeFitter { Height = true },
                history
            )
            .Top(0)
            .Add(Rect("End", 0, 31, history.end, new LayoutElement { Height = 31 }));
    }
}
