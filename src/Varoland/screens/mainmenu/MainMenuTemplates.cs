/*
 * Builds the scene trees of the main menu, of its market, help and settings tabs, and of the
 * dialog for exchanging currencies. Methods with a Template attribute make a whole tree for the
 * path given there; the others make pieces for them. What the parts do lies in the components put
 * on them, such as UIMainMenuTabMarket or UISwitch; no press is handled here. Page and Paged
 * belong together: Page makes one sheet, and Paged puts a row of them behind a window of the same
 * size.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The main menu, its pages, and the exchange.</summary>
static class MainMenuTemplates
{
    /// <summary>
    /// Side of a square in Items. Six of them with five gaps of 10 make 440, about the width of the
    /// name field, 455; a larger cell needs fewer columns.
    /// </summary>
    const float Cell = 65;

    /// <summary>
    /// The badge is passed as a function, so TabMenu does the building.
    /// </summary>
    [Template("Prefabs/UI/UIMainMenu")]
    static SceneObject Menu() =>
        TabMenu(new UIMainMenu(), Grape, ["quests", "crown", "trophy", "help", "chart", "settings"], UIMainMenu.TAB_MARKET, () =>
            Badge("Badge", Green, 23).Pin(0, 1, 24, -27)
        );

    // ---- the market ----

    [Template("Prefabs/UI/UIMainMenuTabMarket")]
    static SceneObject MarketTab()
    {
        // The SizeFitter makes the column as high as its entries, and that height is what the
        // ScrollView around it scrolls through.
        var left = Rect(
                "Left",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 10,
                    Padding = new(14),
                },
                new SizeFitter { Height = true }
            )
            .Top(0)
            .Add(
                Head("ui_main_menu_market_name"),
                Field("Name", "", 455, limit: 24).With(new LayoutElement { Height = 50 }),
                Head("ui_main_menu_market_structures"),
                Items("Structures", ["register", "cart", "pin", "truck", "staff"]),
                Head("ui_main_menu_market_groups"),
                Items("Groups", [.. Enumerable.Range(1, 16).Select(static i => "Textures/UI/ui_btn_action_product_group_" + i)])
            );
        // The clear shape draws nothing but, unlike many shapes here, isn't taken out of the
        // pointer's reach, so the gaps between the entries belong to the view too. The 334 left
        // free on the right hold the upgrade button: 306 wide and 17 from the edge, which leaves
        // 11.
        var view = Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), new ScrollView { Content = left.Rect })
            .Fill(0, 0, 334, 0)
            .Add(left);
        return Filling("UIMainMenuTabMarket", new UIMainMenuTabMarket())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        view,
                        UIRequiredResourcePanel.Resources().Pin(1, 1, -17, -17),
                        Pressable(
                                "Upgrade",
                                306,
                                68,
                                Green,
                                Filling("Face")
                                    .Add(
                                        Icon("Icon", IconOf("up"), 44).Pin(0, 0.5f, 14, 2),
                                        Filling("Words", Edged("ui_main_menu_market_upgrade", 23, Green)).Fill(65, 0, 13, 5.5f)
                                    )
                            )
                            .Pin(1, 0, -17, 18.5f)
                            .With(new CanvasGroup(), new UIMarketUpgradeButton())
                    )
            );
    }

    /// <summary>
    /// The width is 0 because the stretching column gives it. The height stands in the Rect and in
    /// the LayoutElement, so change both.
    /// </summary>
    static SceneObject Head(string key)
    {
        var words = Words(key, 18.5f, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect("Head", 0, 24, words, new LayoutElement { Height = 24 });
    }

    /// <summary>
    /// Lays out one square for each icon, six to a row: the 5 structures take one row, the 16
    /// groups take three (6, 6 and 4), which is 3 * 65 + 2 * 10 = 215 high. Both short names and
    /// full texture paths are good for icons, as each goes through IconOf.
    /// </summary>
    static SceneObject Items(string name, string[] icons)
    {
        var grid = Rect(
            name,
            0,
            0,
            new Grid
            {
                CellSize = new(Cell),
                Spacing = new(10),
                Columns = 6,
            },
            new SizeFitter { Height = true }
        );
        foreach (string icon in icons)
        {
            // The order of the parts is their order of drawing: the white square, then a field 3.5
            // smaller on each side, which leaves a white rim, then the icon and on top of it the
            // tick.
            grid.Add(
                Rect("Item", Cell, Cell, new UIMarketUpgradeItem())
                    .Add(
                        Filling(
                            "Label",
                            new Image
                            {
                                Style = new() { Radius = 15.5f, Fill = Color.White },
                                IsPointerTarget = false,
                            }
                        ),
                        Filling(
                                "Field",
                                new Shape
                                {
                                    Style = new() { Radius = 13, Fill = Color.Parse("FFF9F0") },
                                    IsPointerTarget = false,
                                }
                            )
                            .Fill(3.5f, 3.5f, 3.5f, 3.5f),
                        Icon("Icon", IconOf(icon), Cell - 15.5f),
                        Icon("Check", IconOf("yes"), 27).Pin(1, 0, 4.5f, -4.5f)
                    )
            );
        }
        return grid;
    }

    // ---- help and settings ----

    [Template("Prefabs/UI/UIMainMenuTabHelp")]
    static SceneObject HelpTab()
    {
        // Each number from 1 to 12 needs both a title and a text among the language keys; a
        // further topic needs both keys and a higher count here.
        const int Topics = 12;
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true });
        for (int i = 1; i <= Topics; i++)
        {
            // With AutoSize off a long text keeps its size of 21 and grows downwards instead; the
            // SizeFitter below passes the height on to the ScrollView.
            var text = Words($"ui_main_menu_help_{i}_text", 21, Ink, "Bold");
            (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
            var content = Rect("Text", 0, 0, text, new SizeFitter { Height = true }).Top(0);
            // Each topic scrolls up and down within a pager that scrolls sideways, so two
            // ScrollViews lie one inside the other. SnappingScrollbarConflict sits on the inner
            // one.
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
                        .Fill(28, 78, 28, 14)
                        .Add(content)
                )
            );
        }
        return Paged(new UIMainMenuTabHelp(), row);
    }

    /// <summary>
    /// Page and the window in Paged share these two sizes, so one sheet fills the window exactly.
    /// If only one of them used another size, a neighbour would peep in or a sheet would be cut
    /// off.
    /// </summary>
    const float PageWidth = MenuWidth - 142;
    const float PageHeight = MenuHeight - 135;

    /// <summary>One of several sheets side by side.</summary>
    public static SceneObject Page(string name, string titleKey, params ReadOnlySpan<SceneObject> parts) =>
        Rect(name, PageWidth, PageHeight).Add(Rect("Title", 0, 0, Words(titleKey, 31, Grape, "Black")).Top(50, 28, 14)).Add(parts);

    /// <summary>
    /// Puts a row of sheets made by Page behind a window with a button on either side. The root is
    /// named after the class of the tab, so for the help tab it is UIMainMenuTabHelp, like the end
    /// of its template path.
    /// </summary>
    public static SceneObject Paged(UIPagedTab tab, SceneObject row)
    {
        // A column around a single row looks needless, but it gives the SnappingScrollbar the same
        // nesting as in Pager, where the column holds many rows with one entry each.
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
                        SignButton("Earlier", "left", 51, Sky).Pin(0, 0.5f, 5.5f),
                        SignButton("Later", "right", 51, Sky).Pin(1, 0.5f, -5.5f)
                    )
            );
    }

    /// <summary>
    /// The two buttons are 398 wide and sit 213 to either side of the middle, which leaves a gap of
    /// 28 between them. They reach up to 40 + 61 = 101, and the switches end at 114 above the lower
    /// edge; the version line fits below, up to 29.5.
    /// </summary>
    [Template("Prefabs/UI/UIMainMenuTabMore")]
    static SceneObject MoreTab() =>
        Filling("UIMainMenuTabMore", new UIMainMenuTabMore())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Switches", new Column { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 28, 0, 114)
                            .Add(Setting("music", "ui_main_menu_more_music"), Setting("sound", "ui_main_menu_more_sound")),
                        WordButton("Reset", "ui_main_menu_more_button_reset", 398, 61, Coral).Pin(0.5f, 0, -213, 40),
                        WordButton("Like", "ui_main_menu_more_button_like", 398, 61, Rose).Pin(0.5f, 0, 213, 40),
                        Rect("Version", 853, 24, new UIVersionPanel())
                            .Pin(0.5f, 0, 0, 5.5f)
                            .Add(Filling("Text", Label("", 13, InkSoft, "Bold")))
                    )
            );

    /// <summary>
    /// The icon's name also becomes the name of the object, so renaming an icon renames its row.
    /// The words keep clear of both ends: the picture reaches to 14 + 50 = 64 and they begin at 80;
    /// the switch takes 92 + 18.5 = 110.5 on the right, and they end 135 before it.
    /// </summary>
    static SceneObject Setting(string icon, string key)
    {
        var words = Words(key, 24, Ink);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(icon, 455, 68, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Icon", IconOf(icon), 50).Pin(0, 0.5f, 14),
                Filling("Words", words).Fill(80, 0, 135, 3),
                Switch().Pin(1, 0.5f, -18.5f, 1.5f)
            );
    }

    /// <summary>
    /// Both states are built at once, one over the other. Below lie the pale ground, the cross and
    /// a knob on the left; above them On, added last, covers everything with a green track and a
    /// knob on the right. Showing or hiding On is thus enough to turn the switch.
    /// </summary>
    static SceneObject Switch()
    {
        // The Button sits on the root. Ground, On and the knobs are no pointer targets, so they
        // don't take the press away from it.
        return Rect("Switch", 92, 44, new CanvasGroup(), new Image { Style = Track(Color.Parse("D8C8D6")) }, new Button(), new UISwitch())
            .Add(
                Filling("Ground", new Image { Style = Track(Color.Parse("D8C8D6")), IsPointerTarget = false }),
                Icon("Cross", IconOf("no"), 24).Pin(1, 0.5f, -10),
                Knob("Off").Pin(0, 0.5f, 3.5f),
                Filling("On", new Image { Style = Track(Green), IsPointerTarget = false }).Add(Knob("Knob").Pin(1, 0.5f, -3.5f))
            );

        // Half the switch's height of 44, which makes the ends round.
        static ShapeStyle Track(Color color) => new() { Radius = 22, Fill = color };
        // At 37 in a track of 44 the knob has 3.5 above and below, the same as its distance from
        // the end in both states.
        static SceneObject Knob(string name) =>
            Rect(
                name,
                37,
                37,
                new Image
                {
                    Style = new()
                    {
                        Radius = 18.5f,
                        Fill = Color.White,
                        Lip = 2,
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
        // From left to right: the balances from 17 to 230, what is paid from 263 to 441, the arrow
        // from 465 to 511, and what is received from 530 to 708. A change to one width has to be
        // carried through the offsets after it.
        var panel = Panel("Panel", 768, 555, Teal, 50);
        var balances = Rect("Balances", 213, 0, new Column { Stretch = true, Spacing = 7 }, new SizeFitter { Height = true })
            .Pin(0, 1, 17, -21);
        // Only the number of currencies counts here; the lines are all built alike and don't know
        // yet which currency they show.
        foreach (var _ in UIDialogChangeGoods.Currencies)
            balances.Add(UIRequiredResourceItem.Line());
        // Relies on Panel having a child named Sheet; without it this fails with a null reference.
        panel
            .Find("Sheet")!
            .Add(
                balances,
                PembyTemplates.Pemby(149, Pemby.STATE_SHOWING).Pin(0, 0, 64, 5.5f),
                Pager("Pay", "ui_change_goods_pay").Pin(0, 1, 263, -14),
                Arrow().Pin(0, 1, 465, -171),
                Pager("Receive", "ui_change_goods_receive").Pin(0, 1, 530, -14),
                WordButton("Change", "ui_change_goods_button_active", 455, 64, Green).With(new MainButton()).Pin(1, 0, -21, 18.5f)
            );
        // These belong to the panel and not to its sheet. Flying comes last and so lies over the
        // rest; it has no picture yet.
        panel.Add(
            Rect("Title", 0, 0, Edged("ui_change_goods_header", 30, Teal)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7),
            Icon("Flying", null, 78)
        );
        return Dialog(new UIDialogChangeGoods(), panel);
    }

    static SceneObject Arrow() =>
        Rect(
                "Arrow",
                46,
                46,
                new Shape
                {
                    Style = new() { Radius = 23, Fill = Teal },
                    IsPointerTarget = false,
                }
            )
            .Add(Icon("Sign", Sign("right"), 33));

    /// <summary>
    /// Makes a wheel with one row for each currency, in the order of
    /// UIDialogChangeGoods.Currencies, so a row's place in the wheel is the currency's place there.
    /// It is used twice, for paying and for receiving, and only name and heading differ.
    /// </summary>
    static SceneObject Pager(string name, string key)
    {
        // Height of a row and of the mark for the chosen one, which must agree. With a row in the
        // middle of the window of 284, 88.5 stay free above and below for parts of its neighbours.
        const float Side = 107;
        var content = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1);
        // The picture is found by the number behind the enum value, so renumbering Currency would
        // change the icons. The rate is left empty here.
        foreach (var currency in UIDialogChangeGoods.Currencies)
            content.Add(
                Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true })
                    .Add(
                        Rect("Good", 178, Side, new CanvasGroup())
                            .Add(
                                Icon("Icon", SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)currency}"), 82)
                                    .Pin(0, 0.5f, 14),
                                Rect("Rate", 68, 50, Label("", 33, Ink, "Black")).Pin(1, 0.5f, -10)
                            )
                    )
            );
        // The mark stands beside the content and not in it, so it keeps still while the rows move.
        // It is added first and therefore lies behind them.
        return Rect(name, 178, 334)
            .Add(
                Rect("Head", 0, 0, Words(key, 18.5f, InkSoft)).Top(28),
                Rect(
                        "Window",
                        178,
                        284,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 18.5f,
                                Fill = Color.White,
                                Border = 2,
                                BorderColor = Color.Parse("EAD9D2"),
                            },
                        },
                        new Clip { Radius = 18.5f },
                        new ScrollView { Content = content.Rect },
                        new SnappingScrollbar()
                    )
                    .Pin(0.5f, 0)
                    .Add(
                        Rect(
                            "Chosen",
                            169,
                            Side,
                            new Shape
                            {
                                Style = new() { Radius = 14, Fill = Sun.WithAlpha(0.35f) },
                                IsPointerTarget = false,
                            }
                        ),
                        content
                    )
            );
    }
}
