/*
 * Builds two scene trees from Kit's parts, a page for trades and the dialog in which a trade or
 * gift is made, each marked with the prefab path it stands for. Both methods only lay things out
 * and hand a new component to the tree; nothing here reacts to taps. Dialog puts a trade part and
 * a gift part into one sheet, and calls Side twice for the two halves of the trade part.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Offers among friends, and the dialog in which one is made.</summary>
static class TradeTemplates
{
    /// <summary>
    /// The first button is 220 wide and the second starts at 232, so 12 stay free between them. The
    /// limit label repeats the 232 and the 220 to keep to the gift button's column, so move them
    /// together.
    /// </summary>
    [Template("Prefabs/UI/UISocialMenuTabTrade")]
    static SceneObject Tab() =>
        InboxTemplates.Page(
            new UISocialMenuTabTrade(),
            Nothing("Empty", IconOf("Textures/Social/trade"), "social_trade_hint_empty_received"),
            FriendsTemplates.IconButton("NewTrade", "social_trade_new_trade", "Textures/Social/trade", 220, Sky).Pin(0, 0.5f),
            FriendsTemplates.IconButton("NewGift", "social_trade_new_gift", "gift", 220, Sun).Pin(0, 0.5f, 232),
            Rect("Limit", 220, 17, Label("", 13, InkSoft, "Bold")).Pin(0, 0, 232, -3.5f),
            Choices(
                    "Filter",
                    131,
                    FriendsTemplates.Wording("social_trade_button_received"),
                    FriendsTemplates.Wording("social_trade_button_sent")
                )
                .Pin(1, 0.5f, -65)
        );

    /// <summary>
    /// Trade and Gift fill the same sheet, so only one of them may be active; UIDialogTrade.Init
    /// sees to that. For, Place and Apply stand outside both because both kinds of offer use them.
    /// </summary>
    [Template("Prefabs/UI/UIDialogTrade")]
    static SceneObject Dialog()
    {
        // Shared by the parts that are pinned 23 from the right edge as one column. The Send and
        // Receive boxes have their own numbers and don't follow it.
        const float Width = 455;
        var panel = Panel("Panel", 768, 512, Coral, 50);
        // The height is given as 0 because the SizeFitter takes it from the lines added below.
        var balances = Rect("Balances", 213, 0, new Column { Stretch = true, Spacing = 8.5f }, new SizeFitter { Height = true })
            .Pin(0, 1, 20, -23);
        foreach (var _ in UIDialogTrade.RESOURCE_CURRENCIES)
            balances.Add(UIRequiredResourceItem.Line());
        panel
            .Find("Sheet")!
            .Add(
                Filling("Trade")
                    .Add(
                        balances,
                        Side("Send", "dialog_trade_pay", Coral).Pin(1, 1, -269, -129),
                        Icon("Swap", IconOf("Textures/Social/swap"), 43).Pin(1, 1, -228, -192),
                        Side("Receive", "dialog_trade_receive", Green).Pin(1, 1, -23, -129)
                    ),
                Filling("Gift")
                    .Add(
                        PembyTemplates.Pemby(370, Pemby.STATE_SHOWING).Pin(0, 0, -14, 28),
                        Icon("Present", IconOf("gift"), 156).Pin(1, 1, -171, -121),
                        Rect("Limit", Width, 28, Label("", 17, InkSoft, "Bold")).Pin(1, 1, -23, -292)
                    ),
                Rect("For", Width, 26, Words("dialog_trade_friend", 18.5f, InkSoft)).Pin(1, 1, -23, -18.5f),
                Rect("Place", Width, 50).Pin(1, 1, -23, -50).Add(FriendChoice("Friend", Width)),
                // No main button: Return ends the writing of a number, and must not send the offer with it.
                WordButton("Apply", "dialog_trade_apply", Width, 65, Green).Pin(1, 0, -23, 18.5f)
            );
        // The title starts without words: UIDialogTrade.Init gives it a key for a trade or a gift.
        panel.Add(
            Rect("Title", 0, 0, Edged("", 30, Coral)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return Kit.Dialog(new UIDialogTrade(), panel);
    }

    /// <summary>How much of what.</summary>
    static SceneObject Side(string name, string key, Color color) =>
        Rect(
                name,
                195,
                171,
                new Shape
                {
                    Style = new() { Radius = 18.5f, Fill = Color.Lerp(color, Color.White, 0.8f) },
                    IsPointerTarget = false,
                }
            )
            .Add(
                Rect("Head", 0, 0, Words(key, 18.5f, Ink)).Top(31, 8.5f, 8.5f),
                Choice("Currency", 142, 4).Pin(0.5f, 1, 0, -44),
                Field("Amount", "", 142, InputContent.Integer, UIDialogTrade.EDIT_TEXT_CHARACTER_LIMIT).Pin(0.5f, 0, 0, 15.5f)
            );
}
