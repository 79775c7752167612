using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenuTabTrade
{
    [Template("Prefabs/UI/UISocialMenuTabTrade")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabTrade { limit = Sentence(Label("", 16, Ink, "Bold")) };
        tab.limit.Align = TextAlign.Left | TextAlign.Middle;
        return tab.Looks(
            Nothing("Empty", IconOf("Textures/Social/trade"), "social_trade_hint_empty_received").Out(out tab.nothing),
            UISocialMenu
                .IconButton("NewTrade", "social_trade_new_trade", "Textures/Social/trade", 205, Sky)
                .Pin(0, 0.5f)
                .Out(out tab.newTrade),
            UISocialMenu
                .IconButton("NewGift", "social_trade_new_gift", "gift", 205, Sun)
                .Pin(0, 0.5f, 215)
                .Out(out tab.newGift)
                .Out(out tab.giftIcon),
            Rect("Limit", 170, 50, tab.limit).Pin(0, 0.5f, 430),
            Choices("Filter", 131, UISocialMenu.Wording("social_trade_button_received"), UISocialMenu.Wording("social_trade_button_sent"))
                .Pin(1, 0.5f, -65)
                .Out(out tab.filter)
        );
    }
}
