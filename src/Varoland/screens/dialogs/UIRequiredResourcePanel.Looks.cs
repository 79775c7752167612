/*
 * Builds the price panel as a column that grows with its visible lines, and stores lines and
 * exchange button in the component's fields.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIRequiredResourcePanel
{
    /// <summary>A line for each currency, and the exchange below them.</summary>
    public static SceneObject Resources()
    {
        var resources = new UIRequiredResourcePanel();
        var panel = Rect(
            "Resources",
            306,
            0,
            new Column { Stretch = true, Spacing = 7 },
            new SizeFitter { Height = true },
            new CanvasGroup(),
            resources
        );
        // Lines are stored in the order of the panel's currencies, which its Set and indexer count
        // on.
        for (int i = 0; i < resources.lines.Length; i++)
            panel.Add(UIRequiredResourceItem.Line(isNeeded: true).Out(out resources.lines[i]));
        return panel.Add(
            Rect("Place", 306, 47, new LayoutElement { Height = 47 })
                .Add(UIRequiredResourceButton.Exchange().Out(out resources.changeGoodsButton))
        );
    }
}
