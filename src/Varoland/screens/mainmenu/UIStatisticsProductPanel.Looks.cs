using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsProductPanel
{
    public static SceneObject Looks()
    {
        const string Key = UIStatisticsPage.Key;
        var page = new UIStatisticsProductPanel();
        var column = new Column
        {
            Stretch = true,
            Spacing = 7,
            Padding = new(10),
        };
        var rows = page.list = Rect("Rows", 0, 0, column, new SizeFitter { Height = true }).Top(0);
        var heads = Rect("Heads", 0, 0)
            .Top(28, 28, 68)
            .Add(
                Rect("SoldHead", UIStatisticProductItem.NumberWidth, 28, Words(Key + "sold", 17, InkSoft))
                    .Pin(1, 0.5f, -UIStatisticProductItem.SoldColumn),
                Rect("ImpulseHead", UIStatisticProductItem.NumberWidth, 28, Words(Key + "impulse", 17, InkSoft))
                    .Pin(1, 0.5f, -UIStatisticProductItem.ImpulseColumn)
            );
        foreach (var (i, (name, _)) in UIStatisticsPage.Ages.Index())
            heads.Add(Rect("Age", 135, 28, Words(Key + name, 17, InkSoft)).Pin(0, 0.5f, UIStatisticProductItem.ColumnOf(i)));
        return UIStatisticsPage.Sheet(
            "products",
            page,
            heads,
            Filling(
                    "View",
                    new Shape { Style = new() { Fill = Color.Clear } },
                    new Clip { Radius = 14 },
                    new ScrollView { Content = rows.Rect },
                    new SnappingScrollbarConflict()
                )
                .Fill(18.5f, 95, 18.5f, 7)
                .Add(rows)
        );
    }
}
