using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProductButton
{
    public const float WIDTH = 284;
    public const float HEIGHT = 361;

    /// <summary>A page from a block of notes.</summary>
    public static SceneObject Paper(string name, bool isPointerTarget, params ReadOnlySpan<Component> parts) =>
        Rect(name, WIDTH, HEIGHT, new Image { Picture = IconOf("Textures/Scanner/page"), IsPointerTarget = isPointerTarget }).With(parts);

    public static SceneObject Looks()
    {
        var page = new UIProductButton { label = Label("", 23, Ink) };
        return Paper("Product", true, new CanvasGroup(), page.Button, page, new LayoutElement { Width = WIDTH, Height = HEIGHT })
            .Add(
                Icon("Icon_Product", null, 192).At(0, 48).Out(out page.picture),
                Rect("Product_Name", 235, 37, page.label).At(0, -91),
                Picture("Icon_Footer", "Textures/Scanner/footer", 171, 46).At(0, -138).Out(out page.footer),
                Icon("Icon_Success", IconOf("Textures/Scanner/success"), 65).At(0, -138).Out(out page.success),
                Icon("Icon_FairBio", IconOf("Textures/Scanner/fair"), 68).Pin(1, 1, -5.5f, -5.5f).Out(out page.fair)
            );
    }
}
