using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The build catalogue.</summary>
static class InventoryTemplates
{
    const float Width = 612;
    const float ItemHeight = 232;
    const float FieldSide = 200;
    const int Stars = 5;
    const int Products = 5;

    [Template("Prefabs/UI/UIInventoryMenu")]
    static SceneObject Menu()
    {
        var panel = Panel("Panel", Width, 0, Teal, 150);
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(Width * Px, -20 * Px), new(0, 0));
        var title = Words("ui_inventory_menu_title", 44, Color.White, "Black");
        (title.Outline, title.OutlineColor, title.Align) = (0.08f, Deep(Teal, 0.6f), TextAlign.Left | TextAlign.Middle);
        panel.Add(
            Icon("Hammer", IconOf("build"), 74).Pin(0, 1, 20 * Px, -10 * Px),
            Rect("Title", 360 * Px, 60 * Px, title).Pin(0, 1, 104 * Px, -18 * Px),
            SignButton("Close", "close", 68, Close).Pin(1, 1, -18 * Px, -14 * Px),
            Toggles()
        );
        panel
            .Find("Sheet")!
            .Add(
                Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip { Radius = 20 * Px }, new ScrollView())
                    .Fill(6 * Px, 6 * Px, 6 * Px, 6 * Px)
            );
        return Filling("UIInventoryMenu", new UIInventoryMenu()).Add(Filling("Content", new CanvasGroup()).Add(panel));
    }

    static SceneObject Toggles()
    {
        var group = new ToggleGroup();
        string[] icons = ["shelf", "heart", "boost"];
        var row = Rect("Toggles", 0, 58 * Px, group).Top(58 * Px, 24 * Px, 106 * Px);
        for (int i = 0; i < icons.Length; i++)
            row.Add(
                Tab("Toggle" + i, icons[i], "ui_inventory_toggle_" + (i + 1), Teal, group, i, icons.Length).With(new UIInventoryToggle())
            );
        return row;
    }

    [Template("Prefabs/UI/UIInventoryTab")]
    static SceneObject List() =>
        Rect(
                "UIInventoryTab",
                0,
                0,
                new CanvasGroup(),
                new Column
                {
                    Stretch = true,
                    Spacing = 16 * Px,
                    Padding = new(10 * Px),
                },
                new SizeFitter { Height = true },
                new UIInventoryTab()
            )
            .Top(0);

    [Template("Prefabs/UI/UIInventoryItem")]
    static SceneObject Item()
    {
        float left = FieldSide + 30;
        var message = Label("", 20, InkSoft, "Bold");
        var title = Label("", 26, Ink);
        title.Align = TextAlign.Left | TextAlign.Middle;
        message.Align = TextAlign.Left | TextAlign.Top;
        var products = Rect("products", 0, 44 * Px, new Row { Spacing = 6 * Px })
            .Top(44 * Px, 0, 62 * Px)
            .Fill(left * Px, 62 * Px, 14 * Px, 126 * Px);
        for (int i = 0; i < Products; i++)
            products.Add(Icon("Product" + i, null, 44));
        return Rect(
                "UIInventoryItem",
                0,
                ItemHeight * Px,
                new Shape { Style = CardStyle },
                new CanvasGroup(),
                new Button(),
                new LayoutElement { Height = ItemHeight * Px },
                new UIInventoryItem()
            )
            .Add(
                Field(),
                Rect("title", 0, 0, title).Fill(left * Px, 14 * Px, 14 * Px, (ItemHeight - 54) * Px),
                Rect("message", 0, 0, message).Fill(left * Px, 56 * Px, 14 * Px, 88 * Px),
                products,
                PriceRow().Pin(0, 0, left * Px, 20 * Px),
                UpgradeButton().Pin(1, 0, -14 * Px, 20 * Px),
                Condition(left)
            );
    }

    static SceneObject Field()
    {
        var stars = Rect("stars", FieldSide * Px, 30 * Px, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0, 0, 4 * Px);
        for (int i = 0; i < Stars; i++)
            stars.Add(Icon("star_" + i, IconOf("star"), 28));
        return Rect(
                "field",
                FieldSide * Px,
                FieldSide * Px,
                new Image
                {
                    Style = new() { Radius = 16 * Px, Fill = Color.Parse("E9E0F2") },
                    IsPointerTarget = false,
                }
            )
            .Pin(0, 0.5f, 14 * Px, 2 * Px)
            .Add(
                Rect(
                        "disc",
                        (FieldSide - 30) * Px,
                        54 * Px,
                        new Shape
                        {
                            Style = new() { Radius = 27 * Px, Fill = Color.White.WithAlpha(0.6f) },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 0, 0, 22 * Px),
                Icon("element", null, FieldSide - 16).At(0, 6 * Px),
                Icon("lock", IconOf("lock"), 74),
                stars,
                Rect(
                        "Owned",
                        64 * Px,
                        34 * Px,
                        new Shape
                        {
                            Style = new() { Radius = 17 * Px, Fill = Color.White.WithAlpha(0.9f) },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 1, 6 * Px, -6 * Px)
                    .Add(Filling("counter", Label("", 20, Ink)))
            );
    }

    static SceneObject PriceRow()
    {
        var price = Title("", 26, Deep(Green, 0.55f));
        return Rect("pricerow", 162 * Px, 58 * Px, new Shape { Style = ButtonStyle(Green, 18 * Px), IsPointerTarget = false })
            .Add(Icon("currency", null, 40).Pin(0, 0.5f, 8 * Px, 3 * Px), Filling("price", price).Fill(50 * Px, 0, 10 * Px, 7 * Px));
    }

    static SceneObject UpgradeButton()
    {
        Text top = Label("", 16, Color.White),
            bottom = Title("", 22, Deep(Sky, 0.55f));
        var face = Filling("Face")
            .Add(
                Filling("Top", top).Fill(4 * Px, 4 * Px, 4 * Px, 38 * Px),
                Filling("Bottom", bottom).Fill(34 * Px, 20 * Px, 6 * Px, 8 * Px),
                Icon("cash", null, 30).Pin(0, 0, 6 * Px, 10 * Px)
            );
        return Pressable("Upgrade", 146, 62, Sky, face).With(new CanvasGroup(), new UIUpgradeButton());
    }

    static SceneObject Condition(float left) =>
        Rect(
                "Condition",
                0,
                0,
                new CanvasGroup(),
                new Shape
                {
                    Style = new() { Radius = 18 * Px, Fill = Color.Parse("E2D8E8") },
                    IsPointerTarget = false,
                },
                new UIConditionLabel()
            )
            .Fill(left * Px, (ItemHeight - 82) * Px, 14 * Px, 20 * Px)
            .Add(
                Filling("Hint", Words("ui_inventory_condition", 16, InkSoft, "Bold")).Fill(54 * Px, 4 * Px, 8 * Px, 36 * Px),
                Filling("Name", Words("", 20, Ink)).Fill(54 * Px, 22 * Px, 8 * Px, 4 * Px),
                Icon("Icon", IconOf("trophy"), 44).Pin(0, 0.5f, 6 * Px)
            );
}
