using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISocialMenuTabTrade
{
    [Template("Prefabs/UI/UISocialMenuTabTrade")]
    static SceneObject Looks()
    {
        var tab = new UISocialMenuTabTrade { limit = Label("", 13, InkSoft, "Bold") };
        return tab.Looks(
            Nothing("Empty", IconOf("Textures/Social/trade"), "social_trade_hint_empty_received").Out(out tab.nothing),
            UISocialMenu
                .IconButton("NewTrade", "social_trade_new_trade", "Textures/Social/trade", 220, Sky)
                .Pin(0, 0.5f)
                .Out(out tab.newTrade),
            UISocialMenu
                .IconButton("NewGift", "social_trade_new_gift", "gift", 220, Sun)
                .Pin(0, 0.5f, 232)
                .Out(out tab.newGift)
                .Out(out tab.giftIcon),
            Rect("Limit", 220, 17, tab.limit).Pin(0, 0, 232, -3.5f),
            Choices("Filter", 131, UISocialMenu.Wording("social_trade_button_received"), UISocialMenu.Wording("social_trade_button_sent"))
                .Pin(1, 0.5f, -65)
                .Out(out tab.filter)
        );
    }
}
