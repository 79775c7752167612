/*
 * Builds the statistics tab, a row of four pages, and the row template for one product. Statistics
 * calls one method per page, and these wrap their parts through Page, which adds the heading, the
 * page's component and a Content group. Ages ties the pages together: its order decides icon
 * numbers, graph lines and table columns, and its names complete the text keys. The product table
 * is built in two places, Products for the headings and the scrolling list, Product for a row, and
 * they line up because they use the same offsets.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The main menu's pages of numbers. Children, adults and seniors have a colour each on all of them.</summary>
static class StatisticsTemplates
{
    const string Key = "ui_main_menu_statistics_";
    /// <summary>
    /// Used for the stripes and for the dots of a line, so that every stripe has a dot on every
    /// line.
    /// </summary>
    const int MostColumns = 12;

    /// <summary>
    /// The position counts as well as the name. Index 0 asks for the picture ui_icon_age_group_0
    /// and takes the first table column, so reordering the entries changes pictures and columns
    /// too.
    /// </summary>
    static readonly (string Name, Color Color)[] Ages =
    [
        ("young", Color.Parse("FF9B4A")),
        ("adult", Color.Parse("2FB7B5")),
        ("elder", Grape),
    ];

    [Template("Prefabs/UI/UIMainMenuTabStatistics")]
    static SceneObject Statistics() =>
        MainMenuTemplates.Paged(
            new UIMainMenuTabStatistics(),
            Rect("Columns", 0, 0, new Row(), new SizeFitter { Width = true, Height = true })
                .Add(Customers(), Happiness(), Bestsellers(), Products())
        );

    /// <summary>
    /// The card ends at 28 + 370 = 398 and the gauges begin at 427. Both start 92 below the top,
    /// which keeps them clear of the heading.
    /// </summary>
    static SceneObject Customers()
    {
        var gauges = Filling(
                "Gauges",
                new Column
                {
                    Spacing = 18.5f,
                    Align = TextAlign.Center | TextAlign.Middle,
                    Stretch = true,
                }
            )
            .Fill(427, 92, 28, 107);
        // Three rows of 85 with two gaps of 18.5 take 292 of height. The name and the bar start at
        // 92, to the right of the 74 wide icon.
        foreach (var (i, (name, color)) in Ages.Index())
            gauges.Add(
                Rect("Age", 0, 85, new LayoutElement { Height = 85 })
                    .Add(
                        Icon("Icon", Find("Textures/UI/ui_icon_age_group_" + i), 74).Pin(0, 0.5f),
                        Rect("Name", 270, 31, Left(Words(Key + name, 20, Ink))).Pin(0, 1, 92, -7),
                        Bar("Share", 292, 26, color).Pin(0, 0, 92, 13)
                    )
            );
        return Page(
            "customers",
            new UIStatisticsCustomers(),
            Rect("Card", 370, 284, new Shape { Style = CardStyle, IsPointerTarget = false })
                .Pin(0, 1, 28, -92)
                .Add(
                    Rect("Count", 341, 92, Label("", 74, Grape, "Black")).At(0, 57),
                    Rect("Subtitle", 341, 36, Words("", 20, InkSoft)).At(0, -7),
                    Rect("Opening", 341, 26, Words(Key + "opening", 17, InkSoft, "Bold")).At(0, -63),
                    Rect("Date", 341, 33, Label("", 23, Ink)).At(0, -92)
                ),
            gauges,
            Choices(Key + "button_total", Key + "button_current")
        );
    }

    /// <summary>
    /// The stripes go into the graph first and the lines after them, so the lines come later among
    /// its children and are drawn over the stripes.
    /// </summary>
    static SceneObject Happiness()
    {
        // A stripe stops 31 above the bottom, which leaves room for the day's label of 26.
        var days = Filling("Days", new UIStatisticsGraphBG());
        for (int i = 0; i < MostColumns; i++)
            days.Add(
                Filling("Column")
                    .Add(
                        Filling(
                                "Stripe",
                                new Shape
                                {
                                    Style = new() { Radius = 8.5f, Fill = Color.Parse("F3E9EE") },
                                    IsPointerTarget = false,
                                }
                            )
                            .Fill(3, 0, 3, 31),
                        Rect("Day", 57, 26, Label("", 17, InkSoft)).Pin(0.5f, 0)
                    )
            );
        var graph = Filling("Graph").Fill(36, 100, 36, 107).Add(days);
        var legend = Rect("Legend", 640, 28, new Row { Spacing = 31, Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 1, 0, -65);
        foreach (var (name, color) in Ages)
        {
            // The line's area is inset 18.5 at the top and 50 at the bottom. As the stripes end 31
            // above the bottom, a dot at the lowest point still has about 19 of stripe beneath it.
            var line = Filling(
                    "Line",
                    new Polyline
                    {
                        Color = color,
                        Thickness = 5,
                        Relative = true,
                        IsPointerTarget = false,
                    },
                    new UIStatisticsPointDraw()
                )
                .Fill(0, 18.5f, 0, 50);
            for (int i = 0; i < MostColumns; i++)
                line.Add(Dot(color, 15.5f));
            graph.Add(line);
            // Three entries of 178 with two gaps of 31 take 596 of the legend's 640. The name
            // starts at 27, just past the dot of 18.5.
            legend.Add(
                Rect("Age", 178, 28, new LayoutElement { Width = 178, Height = 28 })
                    .Add(Dot(color, 18.5f).Pin(0, 0.5f), Filling("Name", Left(Words(Key + name, 18.5f, Ink))).Fill(27))
            );
        }
        return Page(
            "happiness",
            new UIStatisticsHappiness(),
            legend,
            graph,
            Choices(Key + "button_week", Key + "button_month", Key + "button_year")
        );
    }

    /// <summary>
    /// The index is the rank less one, not the place from left to right: 0 stands in the middle, 1
    /// to its left and 2 to its right. Heights and colours are read by the same index, so the three
    /// lists must keep the same order. Steps of 235 with a width of 213 leave 22 between
    /// neighbours, and the frame rises 43 above its block.
    /// </summary>
    static SceneObject Bestsellers()
    {
        var places = Filling("Places").Fill(0, 78, 0, 14);
        float[] heights = [306, 249, 206];
        Color[] colors = [Sun, Color.Parse("C9D3E0"), Color.Parse("E8A778")];
        for (int i = 0; i < 3; i++)
            places.Add(
                Rect("Place", 213, heights[i], new Shape { Style = ButtonStyle(colors[i], 24), IsPointerTarget = false })
                    .Pin(
                        0.5f,
                        0,
                        i == 0 ? 0
                            : i == 1 ? -235
                            : 235
                    )
                    .Add(
                        Rect("Frame", 135, 135, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0.5f, 1, 0, 43)
                            .Add(Icon("ProductGroupIcon", null, 114)),
                        Rect("Rank", 185, 50, Title($"{i + 1}", 41, Deep(colors[i], 0.6f))).Pin(0.5f, 0, 0, 53),
                        Rect("Sold", 185, 36, Label("", 26, Ink)).Pin(0.5f, 0, 0, 15.5f)
                    )
            );
        return Page("top", new UIStatisticsTopProductGroups(), places);
    }

    /// <summary>
    /// Distances from the right edge, shared by headings and rows. 142 is 21 + 121, so the two
    /// number columns touch without overlapping.
    /// </summary>
    const float SoldColumn = 142;
    const float ImpulseColumn = 21;
    const float NumberWidth = 121;

    static SceneObject Products()
    {
        // Made first because the ScrollView needs its Rect. It is stretched across the view and
        // fitted in height alone, so it gets longer with its rows but never wider.
        var rows = Rect(
                "Rows",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 7,
                    Padding = new(10),
                },
                new SizeFitter { Height = true }
            )
            .Top(0);
        // The inset of 28 nearly matches that of a row, which is 18.5 from the view and 10 from
        // the padding.
        var heads = Rect("Heads", 0, 0)
            .Top(28, 28, 68)
            .Add(
                Rect("SoldHead", NumberWidth, 28, Words(Key + "sold", 17, InkSoft)).Pin(1, 0.5f, -SoldColumn),
                Rect("ImpulseHead", NumberWidth, 28, Words(Key + "impulse", 17, InkSoft)).Pin(1, 0.5f, -ImpulseColumn)
            );
        // Columns start at 92, 241 and 390. Product uses the same formula for its bars, so a
        // change here has to be made there too.
        foreach (var (i, (name, _)) in Ages.Index())
            heads.Add(Rect("Age", 135, 28, Words(Key + name, 17, InkSoft)).Pin(0, 0.5f, 92 + i * 149));
        return Page(
            "products",
            new UIStatisticsProductPanel(),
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

    [Template("Prefabs/UI/UIStatisticProductItem")]
    static SceneObject Product()
    {
        var gauges = Filling("Gauges");
        // The first bar starts at 92, clear of the picture, which ends at 14 + 57 = 71.
        foreach (var (i, (_, color)) in Ages.Index())
            gauges.Add(Bar("Share", 135, 18.5f, color).Pin(0, 0.5f, 92 + i * 149, 2));
        // The LayoutElement repeats the height of 65 for the column that stacks the rows; change
        // both numbers together.
        return Rect(
                "Product",
                0,
                65,
                new LayoutElement { Height = 65 },
                new UIStatisticProductItem(),
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("Picture", null, 57).Pin(0, 0.5f, 14, 2),
                gauges,
                Rect("Sold", NumberWidth, 36, Label("", 20, Ink)).Pin(1, 0.5f, -SoldColumn, 2),
                Rect("Impulse", NumberWidth, 36, Label("", 20, Ink)).Pin(1, 0.5f, -ImpulseColumn, 2)
            );
    }

    // ---- parts ----

    static SceneObject Page(string title, UIComponent page, params ReadOnlySpan<SceneObject> parts) =>
        MainMenuTemplates.Page(page.GetType().Name, Key + title).With(page).Add(Filling("Content", new CanvasGroup()).Add(parts));

    /// <summary>
    /// Gives null when the host has no pictures, and the icon is then built without one.
    /// </summary>
    static Picture? Find(string path) => Host.Current.Pictures?.Find(path);

    /// <summary>
    /// Changes the text it is given and returns that same object, so it can be wrapped around a
    /// call that makes one.
    /// </summary>
    static Text Left(Text text)
    {
        text.Align = TextAlign.Left | TextAlign.Middle;
        return text;
    }

    /// <summary>
    /// A radius of half the side turns the square into a circle.
    /// </summary>
    static SceneObject Dot(Color color, float side) =>
        Rect(
            "Dot",
            side,
            side,
            new Shape
            {
                Style = new()
                {
                    Radius = side / 2,
                    Fill = color,
                    Border = 3,
                    BorderColor = Color.White,
                },
                IsPointerTarget = false,
            }
        );

    /// <summary>
    /// This method hides the imported one of the same name, so the call inside has to name Kit.
    /// Choices appear in the order of the keys.
    /// </summary>
    static SceneObject Choices(params string[] keys) =>
        Kit.Choices("Choices", 185, [.. keys.Select(static k => Filling("Words", Words(k, 20, Ink)))]).Pin(0.5f, 0, 0, 24);
}
