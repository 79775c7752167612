/*
 * Builds one reel as a clipping window around a strip, which carries the UISlotView that moves its
 * symbols.
 */
using static Engine.Building;

namespace Varoland;

partial class UISlotView
{
    const float SYMBOL = 112;

    public static Picture? PictureOf(Currency good) => Kit.IconOf("Textures/UI/ui_icon_currency_" + (int)good);

    public static SceneObject Reel()
    {
        var strip = Filling("Reel", new UISlotView());
        // Child order must follow Goods, because GetCenteredCurrency and GetCenteredItem share one
        // index.
        foreach (var good in Goods)
            strip.Add(Kit.Icon("Symbol", PictureOf(good), SYMBOL));
        var (width, height) = (Art.Gallery.ReelSize.Width, Art.Gallery.ReelSize.Height);
        return Rect("Window", width, height, new Clip { Radius = 14 }).Add(strip, UISlotMachine.Drawn("shade"));
    }
}
