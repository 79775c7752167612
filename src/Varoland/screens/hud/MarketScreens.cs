using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What lies over the market: the head-up display and the menus of things.</summary>
static class MarketScreens
{
    const float Edge = 28;

    [Template("Prefabs/UI/UIMarketMain")]
    static SceneObject HeadUpDisplay()
    {
        // Those of the day come and go.
        var corner = Rect("Corner", 270 * Px, 78 * Px, new Row { Spacing = 18 * Px, Align = TextAlign.Right | TextAlign.Middle })
            .Add(
                Tile("Button" + UIMarketMain.BUTTON_DAILY_QUEST, "quests", 78, Sky),
                Tile("Button" + UIMarketMain.BUTTON_DAILY_REWARD, "gift", 78, Sun),
                Tile("Button" + UIMarketMain.BUTTON_MAIN_MENU, "crown", 78, Grape)
            );
        var buttons = Filling("Buttons")
            .Add(
                corner.Pin(1, 1, -Edge * Px, -26 * Px),
                Tile("Button" + UIMarketMain.BUTTON_INVENTORY_MENU, "build", 112, Green, "ui_inventory_menu_title")
                    .Pin(1, 0, -Edge * Px, 44 * Px),
                Tile("Button" + UIMarketMain.BUTTON_MARKET_MENU, "coin", 92, Coral, "general_currency_2")
                    .Pin(1, 0, -(Edge + 146) * Px, 44 * Px),
                Me().Pin(1, 0, -(Edge + 306) * Px, 44 * Px)
            );
        var percent = Label("", 26, Ink);
        percent.Align = TextAlign.Right | TextAlign.Middle;
        var mood = Bar("Mood", 340, 26, Color.White)
            .Pin(0, 0.5f, 52 * Px, 2 * Px)
            .Add(Face("icon0", "happy"), Face("icon1", "sad"), Touch(58, 14, 92, 12))
            .With(new UIProgressBar());
        var bars = Filling("Bars")
            .Add(
                Pill("Happiness", 492, 52, mood, Filling("Percent", percent).Fill(396 * Px, 0, 20 * Px, 4 * Px))
                    .Pin(0, 1, 90 * Px, -36 * Px)
            );
        return Filling("UIMarketMain", new UIMarketMain())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        buttons,
                        bars,
                        Amount("Credit", "money", 236).Pin(0, 1, 654 * Px, -36 * Px),
                        Amount("VaroPoints", "points", 216).Pin(0, 1, 944 * Px, -36 * Px),
                        StickyList(),
                        EventTemplates.Bar().Pin(0, 0, 40 * Px, 44 * Px),
                        EventTemplates.Ticket().Pin(0, 0, 40 * Px, 160 * Px),
                        Filling("Coins", new FlyingCoins())
                    )
            );
    }

    static SceneObject Me()
    {
        var tile = Tile("Button" + UIMarketMain.BUTTON_USER_AVATAR, "friends", 92, Grape).With(new UIUserAvatar());
        tile.Find("Icon")!.Name = "Avatar";
        var name = Title("", 22, Ink);
        (name.Outline, name.Wrap, name.MinSize) = (0.1f, false, 17 * Px);
        return tile.Add(
            Rect("Name", 194 * Px, 30 * Px, name).Pin(0.5f, 0, 0, -12 * Px),
            Badge("Badge", Rose, 36).Pin(1, 1, 12 * Px, 10 * Px)
        );
    }

    /// <summary>What makes a bar a button, somewhat larger than the bar itself.</summary>
    static SceneObject Touch(float left, float top, float right, float bottom) =>
        Filling("Background", new Image { Color = Color.Clear }).Fill(-left * Px, -top * Px, -right * Px, -bottom * Px);

    static SceneObject Face(string name, string icon) => Icon(name, IconOf(icon), 66).Pin(0, 0.5f, -68 * Px, 0);

    [Template("Prefabs/UI/UICancel")]
    static SceneObject Cancel() =>
        Filling("UICancel", new UICancel())
            .Add(Filling("Content", new CanvasGroup()).Add(SignButton("Cancel", "close", 92, Close).Pin(1, 0, -Edge * Px, 40 * Px)));

    [Template("Prefabs/UI/UIDragItem")]
    static SceneObject DragItem() =>
        Rect("UIDragItem", 0, 0, new UIDragItem())
            .Add(Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Icon("Item", null, 160)));

    [Template("Prefabs/UI/UIIndicator")]
    static SceneObject Indicator()
    {
        const float Side = 100;
        return Rect("UIIndicator", Side * Px, Side * Px, new UIIndicator())
            .Add(
                Filling("Content", new CanvasGroup(), new Shape { Style = new() { Fill = Color.Clear } }, new Button())
                    .Add(Icon("Icon1", null, Side), Icon("Icon2", null, Side), Icon("Icon3", null, Side))
            );
    }

    [Template("Prefabs/UI/UIHintArrow")]
    static SceneObject HintArrow()
    {
        var arrow = Icon("Arrow", IconOf("hint"), 110).At(0, 84 * Px).With(new Nudge());
        return Rect("UIHintArrow", 0, 0, new UIHintArrow())
            .Add(Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Rect("Anchor", 0, 0).Add(arrow)));
    }

    /// <summary>Taps the air before the button that it means.</summary>
    sealed class Nudge : Component
    {
        protected override void EachFrame() =>
            Object.Rect!.AnchoredPosition = new(0, (84 + 14 * MathF.Abs(MathF.Sin((float)Time.RealNow * 4))) * Px);
    }

    // ---- coins ----

    [Template("Prefabs/UI/UIMarketMenu")]
    static SceneObject MarketMenu()
    {
        var title = Words("ui_market_menu_header", 42, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Coral, 0.55f));
        var cards = Filling("Cards", new Row { Spacing = 40 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(20 * Px, 100 * Px, 20 * Px, 20 * Px)
            .Add(Way("Scan", "scan", "ui_market_menu_btn_scan", Sky), Way("Slot", "slots", "ui_market_menu_btn_game", Sun));
        bool hasCodes = GameManager.GetInstance().UseGlimmarkMarket;
        if (hasCodes)
            cards.Add(Way("Code", "gift", "ui_market_menu_btn_code", Rose));
        var panel = Panel("Panel", hasCodes ? 1300 : 900, 640, Coral, 70, Amount("Coins", "coin", 210).Pin(0.5f, 1, 0, -28 * Px), cards);
        return Filling("UIMarketMenu", new UIMarketMenu())
            .Add(
                Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp())
                    .Add(
                        Dusk(),
                        panel.Add(
                            Rect("Title", 0, 0, title).Top(62 * Px, 90 * Px, 14 * Px),
                            SignButton("Close", "close", 72, Close).Pin(1, 1, -16 * Px, -12 * Px)
                        )
                    )
            );
    }

    static SceneObject Way(string name, string icon, string key, Color color) =>
        Pressable(
                name,
                360,
                380,
                color,
                Filling("Face")
                    .Add(
                        Icon("Picture", IconOf(icon), 230).At(0, 40 * Px),
                        Rect("Words", 330 * Px, 80 * Px, Edged(key, 34, color)).Pin(0.5f, 0, 0, 22 * Px)
                    )
            )
            .With(new LayoutElement { Width = 360 * Px, Height = 380 * Px });

    // ---- the menu of a thing: two wheels around it ----

    [Template("Prefabs/UI/UIElementMenu")]
    static SceneObject ElementMenu()
    {
        var stock = Label("", 28, Ink);
        var packages = Pill(
                "Packages",
                170,
                56,
                Icon("Image", null, 62).Pin(0, 0.5f, -8 * Px, 2 * Px),
                Filling("Text", stock).Fill(56 * Px, 0, 16 * Px, 4 * Px)
            )
            .Pin(0.5f, 1, 0, -36 * Px)
            .With(new CanvasGroup(), new UICurrencyPanel());
        return Filling("UIElementMenu", new UIElementMenu())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Dusk(0.3f),
                        SignButton("Cancel", "close", 84, Close).Pin(1, 1, -Edge * Px, -Edge * Px),
                        Wheel("Products", true, static () =>
                            Round("Item", 132, Color.Parse("FFF3DE")).Add(PriceTag()).With(new UIProductWheelItem())
                        ),
                        Wheel("Actions", false, static () => Round("Item", 112, Sky).With(new UIActionWheelItem())),
                        packages
                    )
            );
    }

    /// <summary>It makes as many items as it needs.</summary>
    public static SceneObject Wheel(string name, bool isRight, Func<SceneObject> item)
    {
        var wheel = Filling(name, new CanvasGroup(), new UIActionWheel());
        wheel.Rect!.Pivot = new(isRight ? 0.5f : 1, 0.5f);
        return wheel.Add(SceneObject.Of(item));
    }

    public static SceneObject Round(string name, float side, Color color)
    {
        var face = Filling("Face").Add(Icon("icon", null, side * 0.7f).At(0, 3 * Px));
        var look = PressLookOf(color, side / 2 * Px, face);
        return Rect(name, side * Px, side * Px, new CanvasGroup(), new Shape { Style = look.Style }, new Button(), look).Add(face);
    }

    static SceneObject PriceTag()
    {
        var price = Label("", 26, Ink);
        return Pill(
                "Tag",
                140,
                46,
                Filling("Price", price).Fill(46 * Px, 0, 12 * Px, 4 * Px),
                Icon("Currency", null, 42).Pin(0, 0.5f, 6 * Px, 2 * Px)
            )
            .Pin(0.5f, 0, 0, -34 * Px)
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
                ? Pressable("Sell", 100, 100, color, Filling("Face").Add(Icon("Icon", IconOf(sign), 78).At(0, 3 * Px)))
                : SignButton(sign, sign, 100, color);
        button.LocalScale = new(UnitsPerPixel, UnitsPerPixel, 1);
        return Rect("Place", 1, 1).Add(button);
    }

    // ---- customers ----

    [Template("Prefabs/UI/UICustomerMenu")]
    static SceneObject CustomerMenu()
    {
        const float Width = 560;
        var panel = Panel("Panel", Width, 0, Grape, 96);
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(1, 0), new(1, 1), new(1, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(Width * Px, -20 * Px), Vector2.Zero);
        var title = Words("ui_customer_menu", 40, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Grape, 0.6f));
        var name = Label("", 34, Ink);
        name.Align = TextAlign.Left | TextAlign.Middle;
        var preferences = Rect("Preferences", 0, 0, new Column { Stretch = true, Spacing = 12 * Px });
        for (int i = 0; i < 4; i++)
            preferences.Add(
                Rect("Preference", 0, 40 * Px, new LayoutElement { Height = 40 * Px })
                    .Add(
                        Bar("Bar", 380, 22, Color.White)
                            .Pin(0, 0.5f, 60 * Px)
                            .Add(Icon("icon", null, 44).Pin(0, 0.5f, -58 * Px))
                            .With(new UIProgressBar())
                    )
            );
        var first = Filling("FirstPage")
            .Add(
                Rect(
                        "Frame",
                        100 * Px,
                        100 * Px,
                        new Shape
                        {
                            Style = new() { Radius = 30 * Px, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        },
                        new Clip { Radius = 30 * Px }
                    )
                    .Pin(0, 1, 24 * Px, -18 * Px)
                    .Add(Icon("AgeGroup", null, 180).At(0, -34 * Px)),
                Rect("Name", 380 * Px, 50 * Px, name).Pin(0, 1, 140 * Px, -24 * Px),
                Bar("Happiness", 370, 28, Color.White).Add(Touch(0, 6, 0, 6)).Pin(0, 1, 140 * Px, -82 * Px).With(new UIProgressBar()),
                Section("ui_customer_menu_preferences", 136),
                preferences.Fill(36 * Px, 176 * Px, 26 * Px, 0),
                Section("ui_customer_menu_shopping_list", 396),
                Wishes(118).Fill(16 * Px, 440 * Px, 16 * Px, 108 * Px),
                SignButton("Pin", "check", 76, Green).Pin(1, 0, -18 * Px, 20 * Px),
                Pressable(
                        "Feelings",
                        400,
                        76,
                        Sky,
                        Filling("Face")
                            .Add(Filling("Words", Edged("ui_customer_menu_feelings_history", 28, Sky)).Fill(12 * Px, 0, 12 * Px, 8 * Px))
                    )
                    .Pin(0, 0, 22 * Px, 20 * Px)
            );
        var history = Rect(
                "History",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 10 * Px,
                    Padding = new(10 * Px),
                },
                new SizeFitter { Height = true },
                new UIFeelingHistory()
            )
            .Top(0)
            .Add(Rect("End", 0, 44 * Px, Words("", 24, InkSoft), new LayoutElement { Height = 44 * Px }));
        var second = Filling(
                "SecondPage",
                new Shape { Style = new() { Fill = Color.Clear } },
                new Clip(),
                new ScrollView { Content = history.Rect }
            )
            .Fill(14 * Px, 14 * Px, 14 * Px, 14 * Px);
        second.Active = false;
        panel.Find("Sheet")!.Add(first, second.Add(history));
        panel.Add(
            Rect("Title", 380 * Px, 60 * Px, title).Pin(0.5f, 1, -20 * Px, -24 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -18 * Px, -18 * Px)
        );
        return Filling("UICustomerMenu", new UICustomerMenu()).Add(Filling("Content", new CanvasGroup()).Add(Dusk(0.2f), panel));
    }

    static SceneObject Section(string key, float down)
    {
        var words = Words(key, 24, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect("Section", 0, 0, words).Top(34 * Px, 30 * Px, down * Px);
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
                        Icon("Product", null, 98).At(0, 14),
                        Icon("Status", null, 44).Pin(1, 1, 5, 5),
                        Rect("Tag", 84, 28, new Image { Style = tag, IsPointerTarget = false })
                            .Pin(0.5f, 0, 0, 0)
                            .Add(Filling("Amount", Label("", 27, Color.White)).Fill(6, 0, 6, 1)),
                        Icon("Impulse", IconOf("gift"), 44).Pin(0, 1, -5, 5)
                    )
            );
    }

    /// <summary>The list of a customer whom the player helps.</summary>
    static SceneObject StickyList()
    {
        var name = Label("", 30, Color.White, "Black");
        (name.Outline, name.OutlineColor, name.Align) = (0.08f, Deep(Grape, 0.6f), TextAlign.Left | TextAlign.Middle);
        var panel = Panel("Panel", 0, 0, Grape, 44).With(new Button());
        panel.Fill(0, 0, 0, 0);
        panel.Find("Sheet")!.Add(Wishes(104));
        panel.Add(
            Rect("Name", 0, 0, name).Top(44 * Px, 84 * Px, 8 * Px),
            SignButton("Cancel", "close", 58, Close).Pin(1, 1, 12 * Px, 12 * Px),
            Pressable("More", 76, 50, Sky, Filling("Face").Add(Icon("Sign", Sign("up"), 40).At(0, 3 * Px))).Pin(0.5f, 0, 0, -26 * Px)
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
            .Pin(0, 1, 24 * Px, -120 * Px);

        static void Slide(Posing parts, float away) => parts["Panel"].Move = new(-380 * away, 0, 0);
    }

    [Template("Prefabs/UI/UIFeelingEntry")]
    static SceneObject Feeling()
    {
        var words = Words("", 23, Ink, "Bold");
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(
                "Feeling",
                0,
                76 * Px,
                new LayoutElement { Height = 76 * Px },
                new Shape
                {
                    Style = new() { Radius = 18 * Px, Fill = Color.Parse("FFF9F0") },
                    IsPointerTarget = false,
                }
            )
            .Add(
                // Together they are a line through the whole visit.
                Rect(
                        "Time",
                        6 * Px,
                        20 * Px,
                        new Shape
                        {
                            Style = new() { Fill = Sky },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 0, 39 * Px, -15 * Px),
                Icon("Icon", null, 68).Pin(0, 0.5f, 8 * Px),
                Icon("Missing", IconOf("no"), 30).Pin(0, 0, 50 * Px, 4 * Px),
                Filling("Text", words).Fill(88 * Px, 4 * Px, 12 * Px, 4 * Px)
            );
    }
}
