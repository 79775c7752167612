/*
 * Builds the card of a product and keeps the parts that change later. Card makes only the
 * background, so that the barcode screen can put its own picture and words on it. Looks adds the
 * picture, the name and the signs for the pager. The footer and the success sign share one place,
 * because ShowComplete turns one on and the other off.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProductButton
{
    /// <summary>
    /// The pager reckons its height and the reach of its scaling from these sizes, and the barcode
    /// screen aligns its button with the width.
    /// </summary>
    public const float WIDTH = 284;
    public const float HEIGHT = 361;
    const float FIELD = 242;
    /// <summary>
    /// Serves as width and height and, halved to 103, as corner radius, which makes the shape a
    /// circle.
    /// </summary>
    const float DISC = 206;

    /// <summary>A card with a light field, before which any product can stand or float.</summary>
    public static SceneObject Card(string name, bool isPointerTarget, params ReadOnlySpan<Component> parts) =>
        Rect(name, WIDTH, HEIGHT, new Shape { Style = CardStyle, IsPointerTarget = isPointerTarget })
            .With(parts)
            .Add(
                Rect("Field", FIELD, FIELD, Round(15, Color.Parse("DDF2FC")))
                    .At(0, 46)
                    .Add(Rect("Disc", DISC, DISC, Round(DISC / 2, Color.White.WithAlpha(0.6f))))
            );

    static Shape Round(float radius, Color color) =>
        new()
        {
            Style = new() { Radius = radius, Fill = color },
            IsPointerTarget = false,
        };

    public static SceneObject Looks()
    {
        var page = new UIProductButton { label = Label("", 23, Ink) };
        // The card itself takes the pointer, as it carries the Button. The LayoutElement states
        // its size for the row of the pager.
        return Card("Product", true, new CanvasGroup(), page.Button, page, new LayoutElement { Width = WIDTH, Height = HEIGHT })
            .Add(
                Icon("Icon_Product", null, 192).At(0, 48).Out(out page.picture),
                Rect("Product_Name", 235, 37, page.label).At(0, -91),
                Rect("Icon_Footer", 171, 50, new Shape { Style = ButtonStyle(Green, 15.5f), IsPointerTarget = false })
                    .At(0, -138)
                    .Add(Icon("Scan", IconOf("scan"), 38).At(0, 2.5f))
                    .Out(out page.footer),
                Icon("Icon_Success", IconOf("Textures/Scanner/success"), 65).At(0, -138).Out(out page.success),
                Icon("Icon_FairBio", IconOf("Textures/Scanner/fair"), 68).Pin(1, 1, -5.5f, -5.5f).Out(out page.fair)
            );
    }
}
