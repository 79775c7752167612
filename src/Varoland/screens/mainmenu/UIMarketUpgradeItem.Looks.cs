/*
 * Builds the square item for one kind of upgrade: edge, field, icon, two corner marks and a small
 * text for the steps. All begins in a neutral state, and Show later sets colours, marks and text
 * through the fields filled here.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMarketUpgradeItem
{
    public const float SIDE = 80;

    public static SceneObject Looks(string icon)
    {
        var item = new UIMarketUpgradeItem();
        // The edge fills the whole square and the field covers all but 3.5 at each side, so what
        // remains is a rim, which Show colours by whether the item is done.
        var edge = new Image
        {
            Style = new() { Radius = 15.5f, Fill = Color.White },
            IsPointerTarget = false,
        };
        var field = new Shape
        {
            Style = new() { Radius = 13, Fill = Color.Parse("FFF9F0") },
        };
        // Check and Better share one corner, as Show turns on just one of them at a time.
        return Rect("Item", SIDE, SIDE, item, new Button())
            .Out(out item.button)
            .Add(
                Filling("Label", edge).Out(out item.label),
                Filling("Field", field).Fill(3.5f, 3.5f, 3.5f, 3.5f),
                Icon("Icon", IconOf(icon), SIDE - 17).Out(out item.icon),
                Icon("Check", IconOf("yes"), 30).Pin(1, 0, 4.5f, -4.5f).Out(out item.check),
                Rect(
                        "Better",
                        30,
                        30,
                        new Shape
                        {
                            Style = new() { Radius = 15, Fill = Green },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(1, 0, 4.5f, -4.5f)
                    .Add(Icon("Up", IconOf("up"), 23))
                    .Out(out item.upgrade),
                Rect("Steps", 34, 18, Label("", 14, Ink)).Pin(0, 0, 5, 5).Out(out item.steps)
            );
    }
}
