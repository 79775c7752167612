/*
 * Builds the row of one product and keeps its picture, bars and numbers in the item's fields, so
 * that SetProductStatistic can fill them later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticProductItem
{
    /// <summary>
    /// The heading row of the product page uses these offsets and widths too, so a change moves
    /// headings and numbers together.
    /// </summary>
    public const float SOLD_COLUMN = 142;
    public const float IMPULSE_COLUMN = 21;
    public const float NUMBER_WIDTH = 121;

    /// <summary>Where the numbers of an age group stand.</summary>
    public static float ColumnOf(int age) => 92 + age * 149;

    [Template("Prefabs/UI/UIStatisticProductItem")]
    static SceneObject Looks()
    {
        var item = new UIStatisticProductItem { sold = Label("", 20, Ink), impulse = Label("", 20, Ink) };
        var gauges = Filling("Gauges");
        // ColumnOf gives 92, 241 and 390; at a width of 135 each, 14 stay free between two bars.
        foreach (var (i, (_, color)) in UIStatisticsPage.Ages.Index())
            gauges.Add(Bar("Share", 135, 18.5f, color).Pin(0, 0.5f, ColumnOf(i), 2).Out(out item.shares[i]));
        return Rect("Product", 0, 65, new LayoutElement { Height = 65 }, item, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Picture", null, 57).Pin(0, 0.5f, 14, 2).Out(out item.picture),
                gauges,
                Rect("Sold", NUMBER_WIDTH, 36, item.sold).Pin(1, 0.5f, -SOLD_COLUMN, 2),
                Rect("Impulse", NUMBER_WIDTH, 36, item.impulse).Pin(1, 0.5f, -IMPULSE_COLUMN, 2)
            );
    }
}
