/*
 * Builds the dialog for trades and gifts and hands its parts to the component on the way. Looks
 * creates the UIDialogTrade first, then stores the parts in its private fields through Out while
 * the tree grows. Side does the same for one half of a trade, at the index it is given in
 * currencies and amounts. The fields that are declared with null! get their values here, so both
 * Init methods depend on this having run.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogTrade
{
    /// <summary>
    /// Two pairs share their place, and Init shows one of each: Trade or Gift in the sheet, and the
    /// choice of a friend or the button to add friends in Place.
    /// </summary>
    [Template("Prefabs/UI/UIDialogTrade")]
    static SceneObject Looks()
    {
        const float width = 455;
        // It must exist before the tree, since the out arguments below write straight into its
        // fields. The title has no words yet, as they depend on the type given to Init.
        var dialog = new UIDialogTrade { title = Edged("", 30, Coral), limit = Label("", 17, InkSoft, "Bold") };
        var balances = Rect("Balances", 213, 0, new Column { Stretch = true, Spacing = 8.5f }, new SizeFitter { Height = true })
            .Pin(0, 1, 20, -23);
        // Line i belongs to RESOURCE_CURRENCIES[i]. SetUpTrade and OnCashValueChanged find a line
        // by that index, so the order must stay the same.
        foreach (int i in Enumerable.Range(0, RESOURCE_CURRENCIES.Length))
            balances.Add(UIRequiredResourceItem.Line(isNeeded: false).Out(out dialog.balanceLines[i]));
        // The Apply button fills two fields: apply, to lock it and to hear its taps, and
        // applyWords, to change its wording between trade and gift.
        var panel = Panel(
                "Panel",
                768,
                512,
                Coral,
                50,
                Filling("Trade")
                    .Add(
                        balances,
                        dialog.Side(EXCHANGE_SEND, "Send", "dialog_trade_pay", Coral).Pin(1, 1, -269, -129),
                        Icon("Swap", IconOf("Textures/Social/swap"), 43).Pin(1, 1, -228, -192),
                        dialog.Side(EXCHANGE_RECEIVE, "Receive", "dialog_trade_receive", Green).Pin(1, 1, -23, -129)
                    )
                    .Out(out dialog.trade),
                Filling("Gift")
                    .Add(
                        Pemby.Standing(370, Pemby.STATE_SHOWING).Pin(0, 0, -14, 28),
                        Icon("Present", IconOf("gift"), 156).Pin(1, 1, -171, -121),
                        Rect("Limit", width, 28, dialog.limit).Pin(1, 1, -23, -292)
                    )
                    .Out(out dialog.gift),
                Rect("For", width, 26, Words("dialog_trade_friend", 18.5f, InkSoft)).Pin(1, 1, -23, -18.5f),
                Rect("Place", width, 50)
                    .Pin(1, 1, -23, -50)
                    .Add(
                        FriendChoice("Friend", width).Out(out dialog.friend),
                        UISocialMenu
                            .IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", width, Green)
                            .Out(out dialog.addFriends)
                    ),
                // No main button: Return ends the writing of a number, and must not send the offer with it.
                WordButton("Apply", "dialog_trade_apply", width, 65, Green)
                    .Pin(1, 0, -23, 18.5f)
                    .Out(out dialog.apply)
                    .Out(out dialog.applyWords)
            )
            .Add(
                Rect("Title", 0, 0, dialog.title).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        // The button that comes with the dialog's outer object is kept as beside. Init reports it
        // as BUTTON_BACKGROUND, apart from the BUTTON_CANCEL of the close sign.
        return Dialog(dialog, panel).Out(out dialog.beside);
    }

    /// <summary>How much of what.</summary>
    SceneObject Side(int side, string name, string key, Color color) =>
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
                Choice("Currency", 142, RESOURCE_CURRENCIES.Length).Pin(0.5f, 1, 0, -44).Out(out currencies[side]),
                Field("Amount", "", 142, InputContent.Integer, EDIT_TEXT_CHARACTER_LIMIT).Pin(0.5f, 0, 0, 15.5f).Out(out amounts[side])
            );
}
