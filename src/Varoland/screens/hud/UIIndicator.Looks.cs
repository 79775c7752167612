/*
 * Builds the object tree of an indicator: a button that fills it, with three pictures stacked
 * inside.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIIndicator
{
    [Template("Prefabs/UI/UIIndicator")]
    static SceneObject Looks()
    {
        // Each picture starts at the full side; Place then scales it, so a product at 0.7 shows at
        // about 50 of the 71.
        const float side = 71;
        var indicator = new UIIndicator();
        return Rect("UIIndicator", side, side, indicator)
            .Add(
                Filling("Content", new CanvasGroup(), new Shape { Style = new() { Fill = Color.Clear } }, new Button())
                    .Out(out indicator.button)
                    .Add(
                        Icon("Icon1", null, side).Out(out indicator.icons[ICON_1]),
                        Icon("Icon2", null, side).Out(out indicator.icons[ICON_2]),
                        Icon("Icon3", null, side).Out(out indicator.icons[ICON_3])
                    )
            );
    }
}
