/*
 * Lays out the products page as a fixed row of headings above a sliding list. The list starts
 * without rows and is kept in page.list, where OnResume adds them. The headings take their offsets
 * from UIStatisticProductItem, which keeps them above the numbers.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsProductPanel
{
    public static SceneObject Looks()
    {
        const string key = UIStatisticsPage.KEY;
        var page = new UIStatisticsProductPanel();
        var column = new Column
        {
            Stretch = true,
            Spacing = 7,
            Padding = new(10),
        };
        // The height of 0 is only a start, as the SizeFitter lets the list grow with its rows.
        var rows = page.list = Rect("Rows", 0, 0, column, new SizeFitter { Height = true }).Top(0);
        // The inset of 28 goes with that of the rows, which is 18.5 for the view plus 10 for the
        // column's padding.
        var heads = Rect("Heads", 0, 0)
            .Top(28, 28, 68)
            .Add(
                Rect("SoldHead", UIStatisticProductItem.NUMBER_WIDTH, 28, Words(key + "sold", 17, InkSoft))
                    .Pin(1, 0.5f, -UIStatisticProductItem.SOLD_COLUMN),
                Rect("ImpulseHead", UIStatisticProductItem.NUMBER_WIDTH, 28, Words(key + "impulse", 17, InkSoft))
                    .Pin(1, 0.5f, -UIStatisticProductItem.IMPULSE_COLUMN)
            );
        foreach (var (i, (name, _)) in UIStatisticsPage.Ages.Index())
            heads.Add(Rect("Age", 135, 28, Words(key + name, 17, InkSoft)).Pin(0, 0.5f, UIStatisticProductItem.ColumnOf(i)));
        return UIStatisticsPage.Sheet(
            "products",
            page,
            heads,
            Sliding("View", rows, 14).With(new SnappingScrollbarConflict()).Fill(18.5f, 95, 18.5f, 7)
        );
    }
}
