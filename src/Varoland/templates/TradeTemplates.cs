using static Varoland.Kit;

namespace Varoland;

static class TradeTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabTrade")]
    static SceneObject Tab() => SocialTemplates.Page(new UISocialMenuTabTrade(), Nothing("Empty", IconOf("Textures/Social/trade"), "social_trade_hint_empty_received"));
}
