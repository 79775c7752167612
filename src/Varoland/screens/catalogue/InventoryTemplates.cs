using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The build catalogue.</summary>
static class InventoryTemplates
{
    const float Width = 435;
    const float ItemHeight = 165;
    const float FieldSide = 142;
    const int Stars = 5;
    const int Products = 5;

    [Template("Prefabs/UI/UIInventoryMenu")]
    static SceneObject Menu()
    {
        var panel = Panel("Panel", Width, 0, Teal, 107);
        var rect = panel.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (rect.SizeDelta, rect.AnchoredPosition) = (new(Width, -14), new(0, 0));
        var title = Words("ui_inventory_menu_title", 31, Color.White, "Black");
        (title.Outline, title.OutlineColor, title.Align) = (0.08f, Deep(Teal, 0.6f), TextAlign.Left | TextAlign.Middle);
        panel.Add(
            Icon("Hammer", IconOf("build"), 53).Pin(0, 1, 14, -7),
            Rect("Title", 256, 43, title).Pin(0, 1, 74, -13),
            SignButton("Close", "close", 48, Close).Pin(1, 1, -13, -10),
            Toggles()
        );
        panel
            .Find("Sheet")!
            .Add(
                Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip { Radius = 14 }, new ScrollView())
                    .Fill(4.5f, 4.5f, 4.5f, 4.5f)
            );
        var guard = Filling("Guard", new Shape { Style = new() { Fill = Color.Clear } });
        (guard.Rect!.AnchorMax, guard.Rect.Pivot, guard.Rect.SizeDelta) = (new(0, 1), new(0, 0.5f), new(Width, 0));
        guard.Active = false;
        return Filling("UIInventoryMenu", new UIInventoryMenu()).Add(guard, Filling("Content", new CanvasGroup()).Add(panel));
    }

    static SceneObject Toggles()
    {
        var group = new ToggleGroup();
        string[] icons = ["shelf", "heart", "boost"];
        var row = Rect("Toggles", 0, 41, group).Top(41, 17, 75);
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
                    Spacing = 11.5f,
                    Padding = new(7),
                },
                new SizeFitter { Height = true },
                new UIInventoryTab()
            )
            .Top(0);

    [Template("Prefabs/UI/UIInventoryItem")]
    static SceneObject Item()
    {
        float left = FieldSide + 21;
        var message = Label("", 14, InkSoft, "Bold");
        var title = Label("", 18.5f, Ink);
        title.Align = TextAlign.Left | TextAlign.Middle;
        message.Align = TextAlign.Left | TextAlign.Top;
        var products = Rect("products", 0, 31, new Row { Spacing = 4.5f }).Top(31, 0, 44).Fill(left, 44, 10, 90);
        for (int i = 0; i < Products; i++)
            products.Add(Icon("Product" + i, null, 31));
        return Rect(
                "UIInventoryItem",
                0,
                ItemHeight,
                new Shape { Style = CardStyle },
                new CanvasGroup(),
                new Button(),
                new LayoutElement { Height = ItemHeight },
                new UIInventoryItem()
            )
            .Add(
                Field(),
                Rect("title", 0, 0, title).Fill(left, 10, 10, ItemHeight - 38),
                Rect("message", 0, 0, message).Fill(left, 40, 10, 63),
                products,
                PriceRow().Pin(0, 0, left, 14),
                UpgradeButton().Pin(1, 0, -10, 14),
                Condition(left)
            );
    }

    static SceneObject Field()
    {
        var stars = Rect("stars", FieldSide, 21, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0, 0, 3);
        for (int i = 0; i < Stars; i++)
            stars.Add(Icon("star_" + i, IconOf("star"), 20));
        return Rect(
                "field",
                FieldSide,
                FieldSide,
                new Image
                {
                    Style = new() { Radius = 11.5f, Fill = Color.Parse("E9E0F2") },
                    IsPointerTarget = false,
                }
            )
            .Pin(0, 0.5f, 10, 1.5f)
            .Add(
                Rect(
                        "disc",
                        FieldSide - 21,
                        38,
                        new Shape
                        {
                            Style = new() { Radius = 19, Fill = Color.White.WithAlpha(0.6f) },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 0, 0, 15.5f),
                Icon("element", null, FieldSide - 11.5f).At(0, 4.5f),
                Icon("lock", IconOf("lock"), 53),
                stars,
                Rect(
                        "Owned",
                        46,
                        24,
                        new Shape
                        {
                            Style = new() { Radius = 12, Fill = Color.White.WithAlpha(0.9f) },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 1, 4.5f, -4.5f)
                    .Add(Filling("counter", Label("", 14, Ink)))
            );
    }

    static SceneObject PriceRow()
    {
        var price = Title("", 18.5f, Deep(Green, 0.55f));
        return Rect("pricerow", 115, 41, new Shape { Style = ButtonStyle(Green, 13), IsPointerTarget = false })
            .Add(Icon("currency", null, 28).Pin(0, 0.5f, 5.5f, 2), Filling("price", price).Fill(36, 0, 7, 5));
    }

    static SceneObject UpgradeButton()
    {
        Text top = Label("", 11.5f, Color.White),
            bottom = Title("", 15.5f, Deep(Sky, 0.55f));
        var face = Filling("Face")
            .Add(
                Filling("Top", top).Fill(3, 3, 3, 27),
                Filling("Bottom", bottom).Fill(24, 14, 4.5f, 5.5f),
                Icon("cash", null, 21).Pin(0, 0, 4.5f, 7)
            );
        return Pressable("Upgrade", 104, 44, Sky, face).With(new CanvasGroup(), new UIUpgradeButton());
    }

    static SceneObject Condition(float left) =>
        Rect(
                "Condition",
                0,
                0,
                new CanvasGroup(),
                new Shape
                {
                    Style = new() { Radius = 13, Fill = Color.Parse("E2D8E8") },
                    IsPointerTarget = false,
                },
                new UIConditionLabel()
            )
            .Fill(left, ItemHeight - 58, 10, 14)
            .Add(
                Filling("Hint", Words("ui_inventory_condition", 11.5f, InkSoft, "Bold")).Fill(38, 3, 5.5f, 26),
                Filling("Name", Words("", 14, Ink)).Fill(38, 15.5f, 5.5f, 3),
                Icon("Icon", IconOf("trophy"), 31).Pin(0, 0.5f, 4.5f)
            );
}
