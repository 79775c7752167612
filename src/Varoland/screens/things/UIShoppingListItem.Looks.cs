/*
 * Builds a cell of the shopping list: a card with the product, a status sign in the corner, an
 * amount tag at the bottom and a gift for impulse buys. Each image is stored in the component's
 * Images array under its IMAGE_ constant, which is how the component finds it later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIShoppingListItem
{
    [Template("Prefabs/UI/UIShoppingListItem")]
    static SceneObject Looks()
    {
        var item = new UIShoppingListItem { text = Label("", 19, Color.White) };
        // The same array that the component keeps, so writing a slot here sets it there. A slot
        // left out would stay null and fail on first use.
        var images = item.Images;
        var ground = new ShapeStyle
        {
            Radius = 18,
            Fill = Color.Parse("FFF9F0"),
            Border = 2,
            BorderColor = Color.Parse("EAD9D2"),
        };
        // Starts white; UIShoppingList gives the image the colour of the wish's status.
        var tag = new ShapeStyle
        {
            Radius = 13,
            Fill = Color.White,
            Border = 2,
            BorderColor = Color.White,
        };
        return Rect("Wish", 0, 0, item)
            .Add(
                Rect("Cell", 112, 104)
                    .Add(
                        Filling("Ground", new Image { Style = ground, IsPointerTarget = false })
                            .Fill(0, 0, 0, 8)
                            .Out(out images[IMAGE_PRODUCT_BG]),
                        Icon("Product", null, 70).At(0, 14).Out(out images[IMAGE_PRODUCT]),
                        Icon("Status", null, 31).Pin(1, 1, 5, 5).Out(out images[IMAGE_STATUS_ICON]),
                        Rect("Tag", 84, 28, new Image { Style = tag, IsPointerTarget = false })
                            .Pin(0.5f, 0, 0, 0)
                            .Out(out images[IMAGE_TEXT_BG])
                            .Add(Filling("Amount", item.text).Fill(6, 0, 6, 1)),
                        Icon("Impulse", IconOf("gift"), 31).Pin(0, 1, -5, 5).Out(out images[IMAGE_IMPULSIVE_BUY])
                    )
            );
    }
}
