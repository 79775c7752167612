using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What lies over the market: the head-up display and the menus of things.</summary>
static class MarketScreens
{
    const float Edge = 20;

    [Template("Prefabs/UI/UIMarketMain")]
    static SceneObject HeadUpDisplay()
    {
        // Those of the day come and go.
        var corner = Rect("Corner", 192, 55, new Row { Spacing = 13, Align = TextAlign.Right | TextAlign.Middle })
            .Add(
                Tile("Button" + UIMarketMain.BUTTON_DAILY_QUEST, "quests", 55, Sky),
                Tile("Button" + UIMarketMain.BUTTON_DAILY_REWARD, "gift", 55, Sun),
                Tile("Button" + UIMarketMain.BUTTON_MAIN_MENU, "crown", 55, Grape)
            );
        var buttons = Filling("Buttons")
            .Add(
                corner.Pin(1, 1, -Edge, -18.5f),
                Tile("Button" + UIMarketMain.BUTTON_INVENTORY_MENU, "build", 80, Green, "ui_inventory_menu_title").Pin(1, 0, -Edge, 31),
                Tile("Button" + UIMarketMain.BUTTON_MARKET_MENU, "coin", 65, Coral, "general_currency_2").Pin(1, 0, -(Edge + 104), 31),
                Me().Pin(1, 0, -(Edge + 218), 31)
            );
        var percent = Label("", 18.5f, Ink);
        percent.Align = TextAlign.Right | TextAlign.Middle;
        var mood = Bar("Mood", 242, 18.5f, Color.White)
            .Pin(0, 0.5f, 37, 1.5f)
            .Add(Face("icon0", "happy"), Face("icon1", "sad"), Touch(41, 10, 65, 8.5f))
            .With(new UIProgressBar());
        var bars = Filling("Bars")
            .Add(Pill("Happiness", 350, 37, mood, Filling("Percent", percent).Fill(282, 0, 14, 3)).Pin(0, 1, 64, -26));
        return Filling("UIMarketMain", new UIMarketMain())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        buttons,
                        bars,
                        Amount("Credit", "money", 168).Pin(0, 1, 465, -26),
                        Amount("VaroPoints", "points", 154).Pin(0, 1, 671, -26),
                        StickyList(),
                        EventTemplates.Bar().Pin(0, 0, 28, 31),
                        EventTemplates.Ticket().Pin(0, 0, 28, 114),
                        Filling("Coins", new FlyingCoins())
                    )
            );
    }

    static SceneObject Me()
    {
        var tile = Tile("Button" + UIMarketMain.BUTTON_USER_AVATAR, "friends", 65, Grape).With(new UIUserAvatar());
        tile.Find("Icon")!.Name = "Avatar";
        var name = Title("", 15.5f, Ink);
        (name.Outline, name.Wrap, name.MinSize) = (0.1f, false, 12);
        return tile.Add(Rect("Name", 138, 21, name).Pin(0.5f, 0, 0, -8.5f), Badge("Badge", Rose, 26).Pin(1, 1, 8.5f, 7));
    }

    /// <summary>What makes a bar a button, somewhat larger than the bar itself.</summary>
    static SceneObject Touch(float left, float top, float right, float bottom) =>
        Filling("Background", new Image { Color = Color.Clear }).Fill(-left, -top, -right, -bottom);

    static SceneObject Face(string name, string icon) => Icon(name, IconOf(icon), 47).Pin(0, 0.5f, -48, 0);

    [Template("Prefabs/UI/UICancel")]
    static SceneObject Cancel() =>
        Filling("UICancel", new UICancel())
            .Add(Filling("Content", new CanvasGroup()).Add(SignButton("Cancel", "close", 65, Close).Pin(1, 0, -Edge, 28)));

    [Template("Prefabs/UI/UIDragItem")]
    static SceneObject DragItem() =>
        Rect("UIDragItem", 0, 0, new UIDragItem())
            .Add(Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Icon("Item", null, 114)));

    [Template("Prefabs/UI/UIIndicator")]
    static SceneObject Indicator()
    {
        const float Side = 71;
        return Rect("UIIndicator", Side, Side, new UIIndicator())
            .Add(
                Filling("Content", new CanvasGroup(), new Shape { Style = new() { Fill = Color.Clear } }, new Button())
                    .Add(Icon("Icon1", null, Side), Icon("Icon2", null, Side), Icon("Icon3", null, Side))
            );
    }

    [Template("Prefabs/UI/UIHintArrow")]
    static SceneObject HintArrow()
    {
        var arrow = Icon("Arrow", IconOf("hint"), 78).At(0, 60).With(new Nudge());
        return Rect("UIHintArrow", 0, 0, new UIHintArrow())
            .Add(Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Rect("Anchor", 0, 0).Add(arrow)));
    }

    /// <summary>Taps the air before the button that it means.</summary>
    sealed class Nudge : Component
    {
        protected override void EachFrame() =>
            Object.Rect!.AnchoredPosition = new(0, 60 + 10 * MathF.Abs(MathF.Sin((float)Time.RealNow * 4)));
    }

    // ---- coins ----

    [Template("Prefabs/UI/UIMarketMenu")]
    static SceneObject MarketMenu()
    {
        var title = Words("ui_market_menu_header", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Coral, 0.55f));
        var cards = Filling("Cards", new Row { Spacing = 28, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(14, 71, 14, 14)
            .Add(Way("Scan", "scan", "ui_market_menu_btn_scan", Sky), Way("Slot", "slots", "ui_market_menu_btn_game", Sun));
        bool hasCodes = GameManager.GetInstance().UseGlimmarkMarket;
        if (hasCodes)
            cards.Add(Way("Code", "gift", "ui_market_menu_btn_code", Rose));
        var panel = Panel("Panel", hasCodes ? 924 : 640, 455, Coral, 50, Amount("Coins", "coin", 149).Pin(0.5f, 1, 0, -20), cards);
        return Filling("UIMarketMenu", new UIMarketMenu())
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(
                        Dusk(),
                        panel.Add(
                            Rect("Title", 0, 0, title).Top(44, 64, 10),
                            SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f)
                        )
                    )
            );
    }

    static SceneObject Way(string name, string icon, string key, Color color) =>
        Pressable(
                name,
                256,
                270,
                color,
                Filling("Face")
                    .Add(Icon("Picture", IconOf(icon), 164).At(0, 28), Rect("Words", 235, 57, Edged(key, 24, color)).Pin(0.5f, 0, 0, 15.5f))
            )
            .With(new LayoutElement { Width = 256, Height = 270 });

    // ---- the menu of a thing: two wheels around it ----

    [Template("Prefabs/UI/UIElementMenu")]
    static SceneObject ElementMenu()
    {
        var stock = Label("", 20, Ink);
        var packages = Pill(
                "Packages",
                121,
                40,
                Icon("Image", null, 44).Pin(0, 0.5f, -5.5f, 1.5f),
                Filling("Text", stock).Fill(40, 0, 11.5f, 3)
            )
            .Pin(0.5f, 1, 0, -26)
            .With(new CanvasGroup(), new UICurrencyPanel());
        return Filling("UIElementMenu", new UIElementMenu())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.3f),
                        SignButton("Cancel", "close", 60, Close).Pin(1, 1, -Edge, -Edge),
                        Wheel("Products", true, static () =>
                            Round("Item", 94, Color.Parse("FFF3DE")).Add(PriceTag()).With(new UIProductWheelItem())
                        ),
                        Wheel("Actions", false, static () => Round("Item", 80, Sky).With(new UIActionWheelItem())),
                        packages
                    )
            );
    }

    static SceneObject PriceTag()
    {
        var price = Label("", 18.5f, Ink);
        return Pill("Tag", 100, 33, Filling("Price", price).Fill(33, 0, 8.5f, 3), Icon("Currency", null, 30).Pin(0, 0.5f, 4.5f, 1.5f))
            .Pin(0.5f, 0, 0, -24)
            .With(new CanvasGroup());
    }

    // ---- placing things; its canvas is measured in world units ----

    [Template("Prefabs/UI/UIConstructionMenu")]
    static SceneObject ConstructionMenu() =>
        Rect("UIConstructionMenu", 0, 0, new UIConstructionMenu())
            .Add(Rect("Content", 0, 0, new CanvasGroup()).Add(InWorld("turn", Sky), InWorld("money", Coral), InWorld("check", Green)));

    static SceneObject InWorld(string sign, Color color)
    {
        const float UnitsPerPixel = 0.0135f;
        var button =
            sign == "money"
                ? Pressable("Sell", 71, 71, color, Filling("Face").Add(Icon("Icon", IconOf(sign), 55).At(0, 2)))
                : SignButton(sign, sign, 71, color);
        button.LocalScale = new(UnitsPerPixel, UnitsPerPixel, 1);
        return Rect("Place", 1, 1).Add(button);
    }

    // ---- customers ----

    [Template("Prefabs/UI/UICustomerMenu")]
    static SceneObject CustomerMenu()
    {
        const float Width = 398;
        var panel = Panel("Panel", Width, 0, Grape, 68);
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), new(1, 1), new(1, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(Width, -14), Vector2.Zero);
        var title = Words("ui_customer_menu", 28, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Grape, 0.6f));
        var name = Label("", 24, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        var preferences = Rect("Preferences", 0, 0, new Column { Stretch = true, Spacing = 8.5f });
        for (int i = 0; i < 4; i++)
            preferences.Add(
                Rect("Preference", 0, 28, new LayoutElement { Height = 28 })
                    .Add(
                        Bar("Bar", 270, 15.5f, Color.White)
                            .Pin(0, 0.5f, 43)
                            .Add(Icon("icon", null, 31).Pin(0, 0.5f, -41))
                            .With(new UIProgressBar())
                    )
            );
        var first = Filling("FirstPage")
            .Add(
                Rect(
                        "Frame",
                        71,
                        71,
                        new Shape
                        {
                            Style = new() { Radius = 21, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        },
                        new Clip { Radius = 21 }
                    )
                    .Pin(0, 1, 17, -13)
                    .Add(Icon("AgeGroup", null, 128).At(0, -24)),
                Rect("Name", 270, 36, name).Pin(0, 1, 100, -17),
                Bar("Happiness", 263, 20, Color.White).Add(Touch(0, 4.5f, 0, 4.5f)).Pin(0, 1, 100, -58).With(new UIProgressBar()),
                Section("ui_customer_menu_preferences", 97),
                preferences.Fill(26, 125, 18.5f, 0),
                Section("ui_customer_menu_shopping_list", 282),
                Wishes(118).Fill(11.5f, 313, 11.5f, 77),
                SignButton("Pin", "check", 54, Green).Pin(1, 0, -13, 14),
                Pressable(
                        "Feelings",
                        284,
                        54,
                        Sky,
                        Filling("Face").Add(Filling("Words", Edged("ui_customer_menu_feelings_history", 20, Sky)).Fill(8.5f, 0, 8.5f, 5.5f))
                    )
                    .Pin(0, 0, 15.5f, 14)
            );
        var history = Rect(
                "History",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 7,
                    Padding = new(7),
                },
                new SizeFitter { Height = true },
                new UIFeelingHistory()
            )
            .Top(0)
            .Add(Rect("End", 0, 31, Words("", 17, InkSoft), new LayoutElement { Height = 31 }));
        var second = Filling(
                "SecondPage",
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = history.Rect }
            )
            .Fill(10, 10, 10, 10);
        second.Active = false;
        panel.Find("Sheet")!.Add(first, second.Add(history));
        panel.Add(Rect("Title", 270, 43, title).Pin(0.5f, 1, -14, -17), SignButton("Cancel", "close", 48, Close).Pin(1, 1, -13, -13));
        return Filling("UICustomerMenu", new UICustomerMenu()).Add(Filling("Content", new CanvasGroup()).Add(Dusk(0.2f), panel));
    }

    static SceneObject Section(string key, float down)
    {
        var words = Words(key, 17, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect("Section", 0, 0, words).Top(24, 21, down);
    }

    /// <summary>A list of cells, three in a row, that can be pulled.</summary>
    static SceneObject Wishes(float cell)
    {
        var list = Rect(
                "List",
                0,
                0,
                new Grid
                {
                    CellSize = new(cell, UIStickyShoppingList.SHOPPING_LIST_ITEM_HEIGHT),
                    Columns = UIStickyShoppingList.SHOPPING_LIST_COLUMN_COUNT,
                    Align = TextAlign.Center | TextAlign.Top,
                },
                new SizeFitter { Height = true },
                new UIShoppingList()
            )
            .Top(0);
        return Filling("Wishes", new Shape { Style = new() { Fill = Color.Clear } }, new Clip(), new ScrollView { Content = list.Rect })
            .Add(list);
    }

    [Template("Prefabs/UI/UIShoppingListItem")]
    static SceneObject Wish()
    {
        var ground = new ShapeStyle
        {
            Radius = 18,
            Fill = Color.Parse("FFF9F0"),
            Border = 2,
            BorderColor = Color.Parse("EAD9D2"),
        };
        var tag = new ShapeStyle
        {
            Radius = 13,
            Fill = Color.White,
            Border = 2,
            BorderColor = Color.White,
        };
        return Rect("Wish", 0, 0, new UIShoppingListItem())
            .Add(
                Rect("Cell", 112, 104)
                    .Add(
                        Filling("Ground", new Image { Style = ground, IsPointerTarget = false }).Fill(0, 0, 0, 8),
                        Icon("Product", null, 70).At(0, 14),
                        Icon("Status", null, 31).Pin(1, 1, 5, 5),
                        Rect("Tag", 84, 28, new Image { Style = tag, IsPointerTarget = false })
                            .Pin(0.5f, 0, 0, 0)
                            .Add(Filling("Amount", Label("", 19, Color.White)).Fill(6, 0, 6, 1)),
                        Icon("Impulse", IconOf("gift"), 31).Pin(0, 1, -5, 5)
                    )
            );
    }

    /// <summary>The list of a customer whom the player helps.</summary>
    static SceneObject StickyList()
    {
        var name = Label("", 21, Color.White, "Black");
        (name.Outline, name.OutlineColor, name.Align) = (0.08f, Deep(Grape, 0.6f), TextAlign.Left | TextAlign.Middle);
        var panel = Panel("Panel", 0, 0, Grape, 31).With(new Button());
        panel.Fill(0, 0, 0, 0);
        panel.Find("Sheet")!.Add(Wishes(104));
        panel.Add(
            Rect("Name", 0, 0, name).Top(31, 60, 5.5f),
            SignButton("Cancel", "close", 41, Close).Pin(1, 1, 8.5f, 8.5f),
            Pressable("More", 54, 36, Sky, Filling("Face").Add(Icon("Sign", Sign("up"), 28).At(0, 2))).Pin(0.5f, 0, 0, -18.5f)
        );
        return Rect(
                "Sticky",
                330,
                UIStickyShoppingList.SHOPPING_LIST_HEIGHT_COLLAPSED,
                new UIStickyShoppingList(),
                new Animator
                {
                    Clips =
                    [
                        new(UIStickyShoppingList.ANIM_TRIGGER_SHOW, 0.3f, static (parts, time) =>
                            Slide(parts, 1 - Art.Motion.Pop(Math.Min(1, time / 0.3f)))
                        ),
                        new(UIStickyShoppingList.ANIM_TRIGGER_HIDE, 0.2f, static (parts, time) => Slide(parts, MathF.Pow(time / 0.2f, 2))),
                        new(UIStickyShoppingList.ANIM_TRIGGER_BUBBLE, 0.25f, static (parts, time) =>
                            parts["Panel"].Scale = new(1 + 0.05f * MathF.Sin(time / 0.25f * MathF.PI))
                        ),
                    ],
                }
            )
            .Add(panel)
            .Pin(0, 1, 17, -85);

        static void Slide(Posing parts, float away) => parts["Panel"].Move = new(-380 * away, 0, 0);
    }

    [Template("Prefabs/UI/UIFeelingEntry")]
    static SceneObject Feeling()
    {
        var words = Words("", 16.5f, Ink, "Bold");
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(
                "Feeling",
                0,
                54,
                new LayoutElement { Height = 54 },
                new Shape
                {
                    Style = new() { Radius = 13, Fill = Color.Parse("FFF9F0") },
                    IsPointerTarget = false,
                }
            )
            .Add(
                // Together they are a line through the whole visit.
                Rect(
                        "Time",
                        4.5f,
                        14,
                        new Shape
                        {
                            Style = new() { Fill = Sky },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 0, 28, -10.5f),
                Icon("Icon", null, 48).Pin(0, 0.5f, 5.5f),
                Icon("Missing", IconOf("no"), 21).Pin(0, 0, 36, 3),
                Filling("Text", words).Fill(63, 3, 8.5f, 3)
            );
    }
}
