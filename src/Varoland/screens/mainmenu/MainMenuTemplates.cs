using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The main menu, its pages, and the exchange.</summary>
static class MainMenuTemplates
{
    const float Cell = 92;

    [Template("Prefabs/UI/UIMainMenu")]
    static SceneObject Menu() =>
        TabMenu(new UIMainMenu(), Grape, ["quests", "crown", "trophy", "help", "chart", "settings"], UIMainMenu.TAB_MARKET, () =>
            Badge("Badge", Green, 32).Pin(0, 1, 34 * Px, -38 * Px)
        );

    // ---- the market ----

    [Template("Prefabs/UI/UIMainMenuTabMarket")]
    static SceneObject MarketTab()
    {
        var left = Rect(
                "Left",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 14 * Px,
                    Padding = new(20 * Px),
                },
                new SizeFitter { Height = true }
            )
            .Top(0)
            .Add(
                Head("ui_main_menu_market_name"),
                Field("Name", "", 640, limit: 24).With(new LayoutElement { Height = 70 * Px }),
                Head("ui_main_menu_market_structures"),
                Items("Structures", ["register", "cart", "pin", "truck", "staff"]),
                Head("ui_main_menu_market_groups"),
                Items("Groups", [.. Enumerable.Range(1, 16).Select(static i => "Textures/UI/ui_btn_action_product_group_" + i)])
            );
        var view = Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), new ScrollView { Content = left.Rect })
            .Fill(0, 0, 470 * Px, 0)
            .Add(left);
        return Filling("UIMainMenuTabMarket", new UIMainMenuTabMarket())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        view,
                        Resources().Pin(1, 1, -24 * Px, -24 * Px),
                        Pressable(
                                "Upgrade",
                                430,
                                96,
                                Green,
                                Filling("Face")
                                    .Add(
                                        Icon("Icon", IconOf("up"), 62).Pin(0, 0.5f, 20 * Px, 3 * Px),
                                        Filling("Words", Edged("ui_main_menu_market_upgrade", 32, Green)).Fill(92 * Px, 0, 18 * Px, 8 * Px)
                                    )
                            )
                            .Pin(1, 0, -24 * Px, 26 * Px)
                            .With(new CanvasGroup(), new UIMarketUpgradeButton())
                    )
            );
    }

    static SceneObject Head(string key)
    {
        var words = Words(key, 26, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect("Head", 0, 34 * Px, words, new LayoutElement { Height = 34 * Px });
    }

    static SceneObject Items(string name, string[] icons)
    {
        var grid = Rect(
            name,
            0,
            0,
            new Grid
            {
                CellSize = new(Cell * Px),
                Spacing = new(14 * Px),
                Columns = 6,
            },
            new SizeFitter { Height = true }
        );
        foreach (string icon in icons)
        {
            grid.Add(
                Rect("Item", Cell * Px, Cell * Px, new UIMarketUpgradeItem())
                    .Add(
                        Filling(
                            "Label",
                            new Image
                            {
                                Style = new() { Radius = 22 * Px, Fill = Color.White },
                                IsPointerTarget = false,
                            }
                        ),
                        Filling(
                                "Field",
                                new Shape
                                {
                                    Style = new() { Radius = 18 * Px, Fill = Color.Parse("FFF9F0") },
                                    IsPointerTarget = false,
                                }
                            )
                            .Fill(5 * Px, 5 * Px, 5 * Px, 5 * Px),
                        Icon("Icon", IconOf(icon), Cell - 22),
                        Icon("Check", IconOf("yes"), 38).Pin(1, 0, 6 * Px, -6 * Px)
                    )
            );
        }
        return grid;
    }

    public static SceneObject Resources()
    {
        var panel = Rect(
            "Resources",
            430 * Px,
            0,
            new Column { Stretch = true, Spacing = 10 * Px },
            new SizeFitter { Height = true },
            new CanvasGroup(),
            new UIRequiredResourcePanel()
        );
        for (int i = 0; i < 7; i++)
            panel.Add(Line());
        return panel.Add(
            Rect("Place", 430 * Px, 66 * Px, new LayoutElement { Height = 66 * Px })
                .Add(WordButton("Exchange", "ui_change_goods_header", 430, 66, Sky).With(new CanvasGroup(), new UIRequiredResourceButton()))
        );
    }

    /// <summary>How much there is of a good.</summary>
    public static SceneObject Line(float height = 54)
    {
        var amount = Label("", 26, Ink);
        amount.Align = TextAlign.Right | TextAlign.Middle;
        return Rect("Line", 0, height * Px, new LayoutElement { Height = height * Px }, new CanvasGroup(), new UIRequiredResourceItem())
            .Add(
                Filling(
                    "Label",
                    new Image
                    {
                        Style = new() { Radius = height / 2 * Px, Fill = Color.White },
                        IsPointerTarget = false,
                    }
                ),
                Filling(
                        "Field",
                        new Shape
                        {
                            Style = new() { Radius = (height / 2 - 3) * Px, Fill = Color.Parse("FFFDF8") },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(3 * Px, 3 * Px, 3 * Px, 3 * Px),
                Filling("Amount", amount).Fill(64 * Px, 0, 54 * Px, 1 * Px),
                Icon("Icon", null, height).Pin(0, 0.5f, 4 * Px),
                Icon("Check", IconOf("yes"), 36).Pin(1, 0.5f, -10 * Px)
            );
    }

    // ---- help and settings ----

    [Template("Prefabs/UI/UIMainMenuTabHelp")]
    static SceneObject HelpTab()
    {
        const int Topics = 12;
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true });
        for (int i = 1; i <= Topics; i++)
        {
            var text = Words($"ui_main_menu_help_{i}_text", 30, Ink, "Bold");
            (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
            var content = Rect("Text", 0, 0, text, new SizeFitter { Height = true }).Top(0);
            row.Add(
                Page(
                    "Topic",
                    $"ui_main_menu_help_{i}_title",
                    Filling(
                            "View",
                            new Shape { Style = new() { Fill = Color.Clear } },
                            new Clip(),
                            new ScrollView { Content = content.Rect },
                            new SnappingScrollbarConflict()
                        )
                        .Fill(40 * Px, 110 * Px, 40 * Px, 20 * Px)
                        .Add(content)
                )
            );
        }
        return Paged(new UIMainMenuTabHelp(), row);
    }

    const float PageWidth = (MenuWidth - 200) * Px;
    const float PageHeight = (MenuHeight - 190) * Px;

    /// <summary>One of several sheets side by side.</summary>
    public static SceneObject Page(string name, string titleKey, params ReadOnlySpan<SceneObject> parts) =>
        Rect(name, PageWidth, PageHeight)
            .Add(Rect("Title", 0, 0, Words(titleKey, 44, Grape, "Black")).Top(70 * Px, 40 * Px, 20 * Px))
            .Add(parts);

    public static SceneObject Paged(UIPagedTab tab, SceneObject row)
    {
        var pages = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        return Filling(tab.GetType().Name, tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Rect(
                                "Pager",
                                PageWidth,
                                PageHeight,
                                new Shape { Style = new() { Fill = Color.Clear } },
                                new Clip(),
                                new ScrollView
                                {
                                    Content = pages.Rect,
                                    Horizontal = true,
                                    Vertical = false,
                                },
                                new SnappingScrollbar()
                            )
                            .Add(pages),
                        SignButton("Earlier", "left", 72, Sky).Pin(0, 0.5f, 8 * Px),
                        SignButton("Later", "right", 72, Sky).Pin(1, 0.5f, -8 * Px)
                    )
            );
    }

    [Template("Prefabs/UI/UIMainMenuTabMore")]
    static SceneObject MoreTab() =>
        Filling("UIMainMenuTabMore", new UIMainMenuTabMore())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Switches", new Column { Spacing = 24 * Px, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 40 * Px, 0, 160 * Px)
                            .Add(Setting("music", "ui_main_menu_more_music"), Setting("sound", "ui_main_menu_more_sound")),
                        WordButton("Reset", "ui_main_menu_more_button_reset", 560, 86, Coral).Pin(0.5f, 0, -300 * Px, 56 * Px),
                        WordButton("Like", "ui_main_menu_more_button_like", 560, 86, Rose).Pin(0.5f, 0, 300 * Px, 56 * Px),
                        Rect("Version", 1200 * Px, 34 * Px, new UIVersionPanel())
                            .Pin(0.5f, 0, 0, 8 * Px)
                            .Add(Filling("Text", Label("", 18, InkSoft, "Bold")))
                    )
            );

    static SceneObject Setting(string icon, string key)
    {
        var words = Words(key, 34, Ink);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(icon, 640 * Px, 96 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Icon", IconOf(icon), 70).Pin(0, 0.5f, 20 * Px),
                Filling("Words", words).Fill(112 * Px, 0, 190 * Px, 4 * Px),
                Switch().Pin(1, 0.5f, -26 * Px, 2 * Px)
            );
    }

    static SceneObject Switch()
    {
        return Rect(
                "Switch",
                130 * Px,
                62 * Px,
                new CanvasGroup(),
                new Image { Style = Track(Color.Parse("D8C8D6")) },
                new Button(),
                new UISwitch()
            )
            .Add(
                Filling("Ground", new Image { Style = Track(Color.Parse("D8C8D6")), IsPointerTarget = false }),
                Icon("Cross", IconOf("no"), 34).Pin(1, 0.5f, -14 * Px),
                Knob("Off").Pin(0, 0.5f, 5 * Px),
                Filling("On", new Image { Style = Track(Green), IsPointerTarget = false }).Add(Knob("Knob").Pin(1, 0.5f, -5 * Px))
            );

        static ShapeStyle Track(Color color) => new() { Radius = 31 * Px, Fill = color };
        static SceneObject Knob(string name) =>
            Rect(
                name,
                52 * Px,
                52 * Px,
                new Image
                {
                    Style = new()
                    {
                        Radius = 26 * Px,
                        Fill = Color.White,
                        Lip = 3 * Px,
                        LipColor = PillLip,
                    },
                    IsPointerTarget = false,
                }
            );
    }

    // ---- the exchange ----

    [Template("Prefabs/UI/UIDialogChangeGoods")]
    static SceneObject ChangeGoods()
    {
        var panel = Panel("Panel", 1080, 780, Teal, 70);
        var balances = Rect("Balances", 300 * Px, 0, new Column { Stretch = true, Spacing = 10 * Px }, new SizeFitter { Height = true })
            .Pin(0, 1, 24 * Px, -30 * Px);
        foreach (var _ in UIDialogChangeGoods.Currencies)
            balances.Add(Line());
        panel
            .Find("Sheet")!
            .Add(
                balances,
                PembyTemplates.Pemby(210, Pemby.STATE_SHOWING).Pin(0, 0, 90 * Px, 8 * Px),
                Pager("Pay", "ui_change_goods_pay").Pin(0, 1, 370 * Px, -20 * Px),
                Arrow().Pin(0, 1, 654 * Px, -240 * Px),
                Pager("Receive", "ui_change_goods_receive").Pin(0, 1, 746 * Px, -20 * Px),
                WordButton("Change", "ui_change_goods_button_active", 640, 90, Green).With(new MainButton()).Pin(1, 0, -30 * Px, 26 * Px)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_change_goods_header", 42, Teal)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px),
            Icon("Flying", null, 110)
        );
        return DialogTemplates.Dialog(new UIDialogChangeGoods(), panel);
    }

    static SceneObject Arrow() =>
        Rect(
                "Arrow",
                64 * Px,
                64 * Px,
                new Shape
                {
                    Style = new() { Radius = 32 * Px, Fill = Teal },
                    IsPointerTarget = false,
                }
            )
            .Add(Icon("Sign", Sign("right"), 46));

    static SceneObject Pager(string name, string key)
    {
        const float Side = 150;
        var content = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1);
        foreach (var currency in UIDialogChangeGoods.Currencies)
            content.Add(
                Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true })
                    .Add(
                        Rect("Good", 250 * Px, Side * Px, new CanvasGroup())
                            .Add(
                                Icon("Icon", SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)currency}"), 116)
                                    .Pin(0, 0.5f, 20 * Px),
                                Rect("Rate", 96 * Px, 70 * Px, Label("", 46, Ink, "Black")).Pin(1, 0.5f, -14 * Px)
                            )
                    )
            );
        return Rect(name, 250 * Px, 470 * Px)
            .Add(
                Rect("Head", 0, 0, Words(key, 26, InkSoft)).Top(40 * Px),
                Rect(
                        "Window",
                        250 * Px,
                        400 * Px,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 26 * Px,
                                Fill = Color.White,
                                Border = 3 * Px,
                                BorderColor = Color.Parse("EAD9D2"),
                            },
                        },
                        new Clip { Radius = 26 * Px },
                        new ScrollView { Content = content.Rect },
                        new SnappingScrollbar()
                    )
                    .Pin(0.5f, 0)
                    .Add(
                        Rect(
                            "Chosen",
                            238 * Px,
                            Side * Px,
                            new Shape
                            {
                                Style = new() { Radius = 20 * Px, Fill = Sun.WithAlpha(0.35f) },
                                IsPointerTarget = false,
                            }
                        ),
                        content
                    )
            );
    }
}
