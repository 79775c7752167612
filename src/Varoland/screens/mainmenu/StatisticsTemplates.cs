using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The main menu's pages of numbers. Children, adults and seniors have a colour each on all of them.</summary>
static class StatisticsTemplates
{
    const string Key = "ui_main_menu_statistics_";
    const int MostColumns = 12;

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

    static SceneObject Customers()
    {
        var gauges = Filling(
                "Gauges",
                new Column
                {
                    Spacing = 26 * Px,
                    Align = TextAlign.Center | TextAlign.Middle,
                    Stretch = true,
                }
            )
            .Fill(600 * Px, 130 * Px, 40 * Px, 150 * Px);
        foreach (var (i, (name, color)) in Ages.Index())
            gauges.Add(
                Rect("Age", 0, 120 * Px, new LayoutElement { Height = 120 * Px })
                    .Add(
                        Icon("Icon", Find("Textures/UI/ui_icon_age_group_" + i), 104).Pin(0, 0.5f),
                        Rect("Name", 380 * Px, 44 * Px, Left(Words(Key + name, 28, Ink))).Pin(0, 1, 130 * Px, -10 * Px),
                        Bar("Share", 410, 36, color).Pin(0, 0, 130 * Px, 18 * Px)
                    )
            );
        return Page(
            "customers",
            new UIStatisticsCustomers(),
            Rect("Card", 520 * Px, 400 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
                .Pin(0, 1, 40 * Px, -130 * Px)
                .Add(
                    Rect("Count", 480 * Px, 130 * Px, Label("", 104, Grape, "Black")).At(0, 80 * Px),
                    Rect("Subtitle", 480 * Px, 50 * Px, Words("", 28, InkSoft)).At(0, -10 * Px),
                    Rect("Opening", 480 * Px, 36 * Px, Words(Key + "opening", 24, InkSoft, "Bold")).At(0, -88 * Px),
                    Rect("Date", 480 * Px, 46 * Px, Label("", 32, Ink)).At(0, -130 * Px)
                ),
            gauges,
            Choices(Key + "button_total", Key + "button_current")
        );
    }

    static SceneObject Happiness()
    {
        var days = Filling("Days", new UIStatisticsGraphBG());
        for (int i = 0; i < MostColumns; i++)
            days.Add(
                Filling("Column")
                    .Add(
                        Filling(
                                "Stripe",
                                new Shape
                                {
                                    Style = new() { Radius = 12 * Px, Fill = Color.Parse("F3E9EE") },
                                    IsPointerTarget = false,
                                }
                            )
                            .Fill(4 * Px, 0, 4 * Px, 44 * Px),
                        Rect("Day", 80 * Px, 36 * Px, Label("", 24, InkSoft)).Pin(0.5f, 0)
                    )
            );
        var graph = Filling("Graph").Fill(50 * Px, 140 * Px, 50 * Px, 150 * Px).Add(days);
        var legend = Rect("Legend", 900 * Px, 40 * Px, new Row { Spacing = 44 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Pin(0.5f, 1, 0, -92 * Px);
        foreach (var (name, color) in Ages)
        {
            var line = Filling(
                    "Line",
                    new Polyline
                    {
                        Color = color,
                        Thickness = 7 * Px,
                        Relative = true,
                        IsPointerTarget = false,
                    },
                    new UIStatisticsPointDraw()
                )
                .Fill(0, 26 * Px, 0, 70 * Px);
            for (int i = 0; i < MostColumns; i++)
                line.Add(Dot(color, 22));
            graph.Add(line);
            legend.Add(
                Rect("Age", 250 * Px, 40 * Px, new LayoutElement { Width = 250 * Px, Height = 40 * Px })
                    .Add(Dot(color, 26).Pin(0, 0.5f), Filling("Name", Left(Words(Key + name, 26, Ink))).Fill(38 * Px))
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

    static SceneObject Bestsellers()
    {
        var places = Filling("Places").Fill(0, 110 * Px, 0, 20 * Px);
        float[] heights = [430, 350, 290];
        Color[] colors = [Sun, Color.Parse("C9D3E0"), Color.Parse("E8A778")];
        for (int i = 0; i < 3; i++)
            places.Add(
                Rect("Place", 300 * Px, heights[i] * Px, new Shape { Style = ButtonStyle(colors[i], 34 * Px), IsPointerTarget = false })
                    .Pin(
                        0.5f,
                        0,
                        (
                            i == 0 ? 0
                            : i == 1 ? -330
                            : 330
                        ) * Px
                    )
                    .Add(
                        Rect("Frame", 190 * Px, 190 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0.5f, 1, 0, 60 * Px)
                            .Add(Icon("ProductGroupIcon", null, 160)),
                        Rect("Rank", 260 * Px, 70 * Px, Title($"{i + 1}", 58, Deep(colors[i], 0.6f))).Pin(0.5f, 0, 0, 74 * Px),
                        Rect("Sold", 260 * Px, 50 * Px, Label("", 36, Ink)).Pin(0.5f, 0, 0, 22 * Px)
                    )
            );
        return Page("top", new UIStatisticsTopProductGroups(), places);
    }

    const float SoldColumn = 200;
    const float ImpulseColumn = 30;
    const float NumberWidth = 170;

    static SceneObject Products()
    {
        var rows = Rect(
                "Rows",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 10 * Px,
                    Padding = new(14 * Px),
                },
                new SizeFitter { Height = true }
            )
            .Top(0);
        var heads = Rect("Heads", 0, 0)
            .Top(40 * Px, 40 * Px, 96 * Px)
            .Add(
                Rect("SoldHead", NumberWidth * Px, 40 * Px, Words(Key + "sold", 24, InkSoft)).Pin(1, 0.5f, -SoldColumn * Px),
                Rect("ImpulseHead", NumberWidth * Px, 40 * Px, Words(Key + "impulse", 24, InkSoft)).Pin(1, 0.5f, -ImpulseColumn * Px)
            );
        foreach (var (i, (name, _)) in Ages.Index())
            heads.Add(Rect("Age", 190 * Px, 40 * Px, Words(Key + name, 24, InkSoft)).Pin(0, 0.5f, (130 + i * 210) * Px));
        return Page(
            "products",
            new UIStatisticsProductPanel(),
            heads,
            Filling(
                    "View",
                    new Shape { Style = new() { Fill = Color.Clear } },
                    new Clip { Radius = 20 * Px },
                    new ScrollView { Content = rows.Rect },
                    new SnappingScrollbarConflict()
                )
                .Fill(26 * Px, 134 * Px, 26 * Px, 10 * Px)
                .Add(rows)
        );
    }

    [Template("Prefabs/UI/UIStatisticProductItem")]
    static SceneObject Product()
    {
        var gauges = Filling("Gauges");
        foreach (var (i, (_, color)) in Ages.Index())
            gauges.Add(Bar("Share", 190, 26, color).Pin(0, 0.5f, (130 + i * 210) * Px, 3 * Px));
        return Rect(
                "Product",
                0,
                92 * Px,
                new LayoutElement { Height = 92 * Px },
                new UIStatisticProductItem(),
                new Shape { Style = CardStyle, IsPointerTarget = false }
            )
            .Add(
                Icon("Picture", null, 80).Pin(0, 0.5f, 20 * Px, 3 * Px),
                gauges,
                Rect("Sold", NumberWidth * Px, 50 * Px, Label("", 28, Ink)).Pin(1, 0.5f, -SoldColumn * Px, 3 * Px),
                Rect("Impulse", NumberWidth * Px, 50 * Px, Label("", 28, Ink)).Pin(1, 0.5f, -ImpulseColumn * Px, 3 * Px)
            );
    }

    // ---- parts ----

    static SceneObject Page(string title, UIComponent page, params ReadOnlySpan<SceneObject> parts) =>
        MainMenuTemplates.Page(page.GetType().Name, Key + title).With(page).Add(Filling("Content", new CanvasGroup()).Add(parts));

    static Picture? Find(string path) => Host.Current.Pictures?.Find(path);

    static Text Left(Text text)
    {
        text.Align = TextAlign.Left | TextAlign.Middle;
        return text;
    }

    static SceneObject Dot(Color color, float side) =>
        Rect(
            "Dot",
            side * Px,
            side * Px,
            new Shape
            {
                Style = new()
                {
                    Radius = side / 2 * Px,
                    Fill = color,
                    Border = 4 * Px,
                    BorderColor = Color.White,
                },
                IsPointerTarget = false,
            }
        );

    static SceneObject Choices(params string[] keys) =>
        Kit.Choices("Choices", 260, [.. keys.Select(static k => Filling("Words", Words(k, 28, Ink)))]).Pin(0.5f, 0, 0, 34 * Px);
}
