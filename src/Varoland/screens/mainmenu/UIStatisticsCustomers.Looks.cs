/*
 * Lays out the customers page: a card with the count and the opening date, a gauge for each age
 * group and the choice of a view. Looks makes the page component first and puts the component's
 * own texts and bars into the tree. Show can therefore change them later without searching for
 * them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsCustomers
{
    public static SceneObject Looks()
    {
        var page = new UIStatisticsCustomers
        {
            count = Label("", 74, Grape, "Black"),
            subtitle = Words("", 20, InkSoft),
            date = Label("", 23, Ink),
        };
        var column = new Column
        {
            Spacing = 18.5f,
            Align = TextAlign.Center | TextAlign.Middle,
            Stretch = true,
        };
        var gauges = Filling("Gauges", column).Fill(427, 92, 28, 107);
        // The index picks the icon as well as the slot in shares, and Show pairs the slots with
        // the counts by position, so the order of Ages must match that of the counts.
        foreach (var (i, (name, color)) in Ages.Index())
            gauges.Add(
                Rect("Age", 0, 85, new LayoutElement { Height = 85 })
                    .Add(
                        Icon("Icon", IconOf("Textures/UI/ui_icon_age_group_" + i), 74).Pin(0, 0.5f),
                        Rect("Name", 270, 31, Left(Words(KEY + name, 20, Ink))).Pin(0, 1, 92, -7),
                        Bar("Share", 292, 26, color).Pin(0, 0, 92, 13).Out(out page.shares[i])
                    )
            );
        // The keys of Views stand in the order of WHOLE and CURRENT; swapped, each button would
        // show the other's numbers.
        return Sheet(
            "customers",
            page,
            Rect("Card", 370, 284, new Shape { Style = CardStyle, IsPointerTarget = false })
                .Pin(0, 1, 28, -92)
                .Add(
                    Rect("Count", 341, 92, page.count).At(0, 57),
                    Rect("Subtitle", 341, 36, page.subtitle).At(0, -7),
                    Rect("Opening", 341, 26, Words(KEY + "opening", 17, InkSoft, "Bold")).At(0, -63),
                    Rect("Date", 341, 33, page.date).At(0, -92)
                ),
            gauges,
            page.Views("total", "current")
        );
    }
}
