/*
 * Builds the exchange button and ties it to the component that answers its presses.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIRequiredResourceButton
{
    public static SceneObject Exchange()
    {
        var exchange = new UIRequiredResourceButton();
        return WordButton("Exchange", "ui_change_goods_header", 306, 47, Sky).Out(out exchange.button).With(exchange);
    }
}
