using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIInventoryItem
{
    const float ITEM_HEIGHT = 165;
    const float FIELD_SIDE = 142;
    const float LEFT = FIELD_SIDE + 21;
    const float PRODUCT_SIDE = 31;
    const float PRODUCT_GAP = 4.5f;
    const float PRODUCTS_WIDTH = 250;

    [Template("Prefabs/UI/UIInventoryItem")]
    static SceneObject Looks()
    {
        var item = new UIInventoryItem { title = Label("", 18.5f, Ink), message = Sentence(Label("", 17, InkSoft, "Bold")) };
        item.filling = Label("", 15.5f, InkSoft, "Bold");
        item.filling.Align = TextAlign.Left | TextAlign.Middle;
        item.title.Align = TextAlign.Left | TextAlign.Middle;
        item.message.Align = TextAlign.Left | TextAlign.Top;
        item.products = Rect("products", 0, PRODUCT_SIDE, new Row()).Top(PRODUCT_SIDE, 0, 44).Fill(LEFT, 44, 10, 90);
        return Rect(
                "UIInventoryItem",
                0,
                ITEM_HEIGHT,
                new Shape { Style = CardStyle },
                new CanvasGroup(),
                new Button(),
                new LayoutElement { Height = ITEM_HEIGHT },
                item
            )
            .Out(out item.card)
            .Add(
                item.Field(),
                Rect("title", 0, 0, item.title).Fill(LEFT, 10, 10, ITEM_HEIGHT - 38),
                Rect("message", 0, 0, item.message).Fill(LEFT, 38, 10, 64),
                item.products,
                Rect("filling", 0, 0, item.filling).Fill(LEFT, 80, 10, 60),
                item.PriceRow().Pin(0, 0, LEFT, 14),
                Use().Pin(0, 0, LEFT, 14).Out(out item.use),
                UIUpgradeButton.Looks().Pin(1, 0, -10, 14).Out(out item.upgradeButton),
                UIConditionLabel.Looks().Fill(LEFT, ITEM_HEIGHT - 63, 10, 14).Out(out item.conditionLabel)
            );
    }

    /// <summary>Many stand closer together.</summary>
    void AddProduct()
    {
        products.Add(Icon("Product" + productIcons.Count, null, PRODUCT_SIDE).Out(out Image icon));
        productIcons.Add(icon);
        float room = PRODUCTS_WIDTH - PRODUCT_SIDE * productIcons.Count;
        products.Get<Row>()!.Spacing = Math.Min(PRODUCT_GAP, room / productIcons.Count);
    }

    SceneObject Field()
    {
        var stars = Rect("stars", FIELD_SIDE, 21, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0, 0, 3);
        for (int i = 0; i < this.stars.Length; i++)
            stars.Add(Icon("star_" + i, IconOf("star"), 20).Out(out this.stars[i]));
        counter = Label("", 16, Ink);
        var ground = new Image
        {
            Style = new() { Radius = 11.5f, Fill = Color.Parse("E9E0F2") },
            IsPointerTarget = false,
        };
        return Rect("field", FIELD_SIDE, FIELD_SIDE, ground)
            .Out(out field)
            .Pin(0, 0.5f, 10, 1.5f)
            .Add(
                Rect("disc", FIELD_SIDE - 21, 38, Round(19, 0.6f)).Pin(0.5f, 0, 0, 15.5f),
                Icon("element", null, FIELD_SIDE - 11.5f).At(0, 4.5f).Out(out preview),
                Icon("lock", IconOf("lock"), 53).Out(out @lock),
                stars,
                Rect("Owned", 46, 24, Round(12, 0.9f)).Pin(0, 1, 4.5f, -4.5f).Add(Filling("counter", counter)).Out(out owned)
            );

        static Shape Round(float radius, float strength) =>
            new()
            {
                Style = new() { Radius = radius, Fill = Color.White.WithAlpha(strength) },
                IsPointerTarget = false,
            };
    }

    SceneObject PriceRow()
    {
        price = Title("", 18.5f, Deep(Green, 0.55f));
        return Rect("pricerow", 115, 41, new Shape { Style = ButtonStyle(Green, 13), IsPointerTarget = false })
            .Out(out priceRow)
            .Add(Icon("currency", null, 28).Pin(0, 0.5f, 5.5f, 2).Out(out currency), Filling("price", price).Fill(36, 0, 7, 5));
    }

    /// <summary>What a tap on an owned booster does, where other things have their price.</summary>
    static SceneObject Use()
    {
        var word = Words("ui_inventory_use", 18.5f, Color.White, "Black");
        (word.Outline, word.OutlineColor) = (TITLE_OUTLINE, Deep(Green, 0.55f));
        return Rect("use", 115, 41, new Shape { Style = ButtonStyle(Green, 13), IsPointerTarget = false })
            .Add(Filling("word", word).Fill(7, 0, 7, 5));
    }
}
