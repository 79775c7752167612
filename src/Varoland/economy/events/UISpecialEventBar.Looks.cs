/*
 * Builds the event bar: a button whose face holds the icon, title, progress and countdown, each
 * handed to its field in UISpecialEventBar. UIScreenPollution places one in its own template, too.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISpecialEventBar
{
    public static SceneObject Looks()
    {
        var edge = Deep(Grape, 0.55f);
        var bar = new UISpecialEventBar { title = Title("", 17, edge), m_TextProgress = Title("", 24, edge) };
        bar.title.Align = bar.m_TextProgress.Align = TextAlign.Left | TextAlign.Middle;
        var face = Filling("Face")
            .Add(
                Icon("Icon", null, 77).Pin(0, 0.5f, -11.5f, 3).Out(out bar.icon),
                Rect("Title", 188, 24, bar.title).Pin(0, 1, 74, -5.5f),
                Rect("Progress", 92, 30).Pin(0, 0, 74, 10).Add(Filling("Text", bar.m_TextProgress)).Out(out bar.m_Progress),
                Timer("Countdown", 24, Color.White, edge).Pin(1, 0, -17, 10).Out(out bar.m_CountdownBar)
            );
        // The button has the bar's own size, 277 by 65, so a tap anywhere on the bar counts.
        return Rect("EventBar", 277, 65, bar)
            .Add(Filling("Content", new CanvasGroup()).Add(Pressable("Button", 277, 65, Grape, face).Out(out bar.m_Button)))
            .Pin(0, 0, 28, 31);
    }
}
