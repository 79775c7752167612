using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Offers among friends, and the dialog in which one is made.</summary>
static class TradeTemplates
{
    [Template("Prefabs/UI/UISocialMenuTabTrade")]
    static SceneObject Tab() =>
        InboxTemplates.Page(
            new UISocialMenuTabTrade(),
            Nothing("Empty", IconOf("Textures/Social/trade"), "social_trade_hint_empty_received"),
            FriendsTemplates.IconButton("NewTrade", "social_trade_new_trade", "Textures/Social/trade", 310, Sky).Pin(0, 0.5f),
            FriendsTemplates.IconButton("NewGift", "social_trade_new_gift", "gift", 310, Sun).Pin(0, 0.5f, 326 * Px),
            Rect("Limit", 310 * Px, 24 * Px, Label("", 18, InkSoft, "Bold")).Pin(0, 0, 326 * Px, -5 * Px),
            Choices(
                    "Filter",
                    184,
                    FriendsTemplates.Wording("social_trade_button_received"),
                    FriendsTemplates.Wording("social_trade_button_sent")
                )
                .Pin(1, 0.5f, -92 * Px)
        );

    [Template("Prefabs/UI/UIDialogTrade")]
    static SceneObject Dialog()
    {
        const float Width = 640;
        var panel = Panel("Panel", 1080, 720, Coral, 70);
        var balances = Rect("Balances", 300 * Px, 0, new Column { Stretch = true, Spacing = 12 * Px }, new SizeFitter { Height = true })
            .Pin(0, 1, 28 * Px, -32 * Px);
        foreach (var _ in UIDialogTrade.RESOURCE_CURRENCIES)
            balances.Add(MainMenuTemplates.Line());
        panel
            .Find("Sheet")!
            .Add(
                Filling("Trade")
                    .Add(
                        balances,
                        Side("Send", "dialog_trade_pay", Coral).Pin(1, 1, -378 * Px, -182 * Px),
                        Icon("Swap", IconOf("Textures/Social/swap"), 60).Pin(1, 1, -320 * Px, -270 * Px),
                        Side("Receive", "dialog_trade_receive", Green).Pin(1, 1, -32 * Px, -182 * Px)
                    ),
                Filling("Gift")
                    .Add(
                        PembyTemplates.Pemby(520, Pemby.STATE_SHOWING).Pin(0, 0, -20 * Px, 40 * Px),
                        Icon("Present", IconOf("gift"), 220).Pin(1, 1, -240 * Px, -170 * Px),
                        Rect("Limit", Width * Px, 40 * Px, Label("", 24, InkSoft, "Bold")).Pin(1, 1, -32 * Px, -410 * Px)
                    ),
                Rect("For", Width * Px, 36 * Px, Words("dialog_trade_friend", 26, InkSoft)).Pin(1, 1, -32 * Px, -26 * Px),
                Rect("Place", Width * Px, 70 * Px).Pin(1, 1, -32 * Px, -70 * Px).Add(FriendChoice("Friend", Width)),
                // No main button: Return ends the writing of a number, and must not send the offer with it.
                WordButton("Apply", "dialog_trade_apply", Width, 92, Green).Pin(1, 0, -32 * Px, 26 * Px)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("", 42, Coral)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogTrade(), panel);
    }

    /// <summary>How much of what.</summary>
    static SceneObject Side(string name, string key, Color color) =>
        Rect(
                name,
                274 * Px,
                240 * Px,
                new Shape
                {
                    Style = new() { Radius = 26 * Px, Fill = Color.Lerp(color, Color.White, 0.8f) },
                    IsPointerTarget = false,
                }
            )
            .Add(
                Rect("Head", 0, 0, Words(key, 26, Ink)).Top(44 * Px, 12 * Px, 12 * Px),
                Choice("Currency", 200, 4).Pin(0.5f, 1, 0, -62 * Px),
                Field("Amount", "", 200, InputContent.Integer, UIDialogTrade.EDIT_TEXT_CHARACTER_LIMIT).Pin(0.5f, 0, 0, 22 * Px)
            );
}
