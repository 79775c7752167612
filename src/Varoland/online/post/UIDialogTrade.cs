/*
 * Runs the dialog in which a player offers a trade or gives a present. One Init wires the buttons;
 * the other takes the type, chooses the friends to list, shows the matching part and, for a trade,
 * calls SetUpTrade. From then on each change of a currency or an amount goes through
 * ValidateExchangeEditValue, which corrects the field and locks or frees the apply button.
 * OnApplyClicked reads the goods, reports the click and only then sends. The chosen friend is kept
 * in m_Player, which the dropdown writes and the checks and the sending read.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Offers a friend goods for others, or sends a present. What was offered comes back if the offer can't be made.</summary>
public sealed partial class UIDialogTrade : UIDialog
{
    public const int BUTTON_POSITIVE = 1;
    public const int TYPE_TRADE = 0;
    public const int TYPE_GIFT = 1;
    /// <summary>
    /// Both sides are indexes into amounts, currencies and FirstChoice, and SetUpTrade counts from
    /// one to the other, so they must stay 0 and 1.
    /// </summary>
    public const int EXCHANGE_SEND = 0;
    public const int EXCHANGE_RECEIVE = 1;
    /// <summary>
    /// Six digits reach 999999, which fits well into the int that GetExchange parses.
    /// </summary>
    public const int EDIT_TEXT_CHARACTER_LIMIT = 6;
    const int EXCHANGE_VALUE_MINIMUM = 1;

    /// <summary>
    /// The order counts: a dropdown's value and the index of a balance line are both positions in
    /// this array.
    /// </summary>
    public static readonly Currency[] RESOURCE_CURRENCIES = [.. Backend.TradedGoods.Numbers.Select(static n => (Currency)n)];

    /// <summary>
    /// The currencies first shown for send and receive, in that order. Both must be among
    /// RESOURCE_CURRENCIES, since SetUpTrade looks up their position and IndexOf gives -1 for a
    /// stranger.
    /// </summary>
    static readonly Currency[] FirstChoice = [Currency.VARO_POINTS, Currency.MONEY];

    readonly UIRequiredResourceItem[] balanceLines = new UIRequiredResourceItem[RESOURCE_CURRENCIES.Length];
    readonly InputField[] amounts = new InputField[2];
    readonly Dropdown[] currencies = new Dropdown[2];
    SceneObject trade = null!;
    SceneObject gift = null!;
    LocalizedText title = null!;
    LocalizedText applyWords = null!;
    Text limit = null!;
    Dropdown friend = null!;
    Button addFriends = null!;
    Button apply = null!;
    Button cancel = null!;
    Button beside = null!;
    /// <summary>
    /// After Init this is null only if Friends is empty.
    /// </summary>
    PlayerEntity? m_Player;

    public int Type { get; private set; }

    /// <summary>Who can be chosen, by name.</summary>
    public List<PlayerEntity> Friends { get; private set; } = [];

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Wire(beside, () => OnButtonClick(BUTTON_BACKGROUND));
        Wire(cancel, () => OnButtonClick(BUTTON_CANCEL));
        Wire(apply, OnApplyClicked);
        Wire(addFriends, UISocialMenuTabFriends.AddFriends);
        limit.Value = LanguageManager.GetString("dialog_trade_gift_hint_limitation", 1);
    }

    /// <summary>
    /// A present can go to giftable friends, a trade to accepted ones. If the given player isn't on
    /// that list, the first friend by name is taken instead.
    /// </summary>
    public void Init(int type, PlayerEntity? player, DialogManager.OnDialogClickListener? listener, bool cancelable)
    {
        Init(listener, cancelable);
        Type = type;
        bool isGift = type == TYPE_GIFT;
        var friends = isGift ? TheInbox.GetGiftableFriends() : ThePlayer.GetFriends(FriendshipTag.ACCEPTED);
        Friends = [.. friends.OrderBy(static f => f.Name, StringComparer.CurrentCulture)];
        // Only friends in the list can be preselected: the name shown must be the one who gets it.
        m_Player = Friends.Find(f => f.Id == player?.Id) ?? Friends.FirstOrDefault();
        // The callback receives a position in Friends, so the list must keep its order while the
        // dropdown is in use.
        UIComponentExtensions.SetupFriendsDropdown(friend, Friends, m_Player, i => m_Player = Friends[i]);
        // With nobody to choose, the button to add friends takes the place of the choice and
        // nothing can be sent. For a trade, SetUpTrade then checks the amount too.
        friend.Object.Active = apply.Interactable = m_Player != null;
        addFriends.Object.Active = m_Player == null;
        title.Key = isGift ? "social_trade_new_gift" : "social_trade_new_trade";
        applyWords.Key = isGift ? "dialog_trade_gift_apply" : "dialog_trade_apply";
        trade.Active = !isGift;
        gift.Active = isGift;
        if (!isGift)
            SetUpTrade();
    }

    void SetUpTrade()
    {
        CashManager.GetInstance().OnValueChangedEvent.Listen(this, OnCashValueChanged);
        foreach (var (i, currency) in RESOURCE_CURRENCIES.Index())
            balanceLines[i].Set(currency, 0);
        for (int i = EXCHANGE_SEND; i <= EXCHANGE_RECEIVE; i++)
        {
            // The handlers need a copy of their own: they would all share i, which is 2 after the
            // loop and outside both arrays.
            int side = i;
            currencies[i]
                .SetOptions(
                    RESOURCE_CURRENCIES.Select(static c => new Dropdown.Option(
                        "",
                        SpriteLoader.GetInstance().TryGetSprite($"Textures/UI/ui_icon_currency_{(int)c}")
                    ))
                );
            currencies[i].SetSilently(Array.IndexOf(RESOURCE_CURRENCIES, FirstChoice[i]));
            currencies[i].Changed += _ => ValidateExchangeEditValue(side);
            amounts[i].EditEnded += _ => ValidateExchangeEditValue(side);
            // Fills the empty field: no text counts as 0 and is raised to 1, or stays 0 on the
            // send side if the player has none of that currency. It needs the chosen currency, so
            // it comes after the options and the choice.
            ValidateExchangeEditValue(side);
        }
        TheHelp.Validate(this, HelpTag.SOCIAL_9);
    }

    void OnCashValueChanged(Currency currency, int newValue, int oldValue)
    {
        // A currency that isn't traded has index -1 and no line to refresh.
        if (Array.IndexOf(RESOURCE_CURRENCIES, currency) is >= 0 and var index && Object.IsActiveInHierarchy)
            balanceLines[index].Set(currency, 0);
    }

    // ---- how much ----

    public Quantity GetExchange(int side) =>
        new(
            RESOURCE_CURRENCIES[currencies[side].Value],
            int.TryParse(amounts[side].Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int amount) ? amount : 0
        );

    /// <summary>Nobody can offer more than they have.</summary>
    void ValidateExchangeEditValue(int side)
    {
        var goods = GetExchange(side);
        // The minimum comes first and the player's cash last, so the cash wins. With 30 in hand, a
        // typed 50 becomes 30 and an empty field 1; with nothing in hand the result is 0. On the
        // receive side a typed 50 stays 50.
        int amount = Math.Max(EXCHANGE_VALUE_MINIMUM, goods.Amount);
        if (side == EXCHANGE_SEND)
            amount = Math.Min(amount, CashManager.GetValue(goods.Currency));
        amounts[side].SetSilently(amount.ToString(CultureInfo.InvariantCulture));
        // Looks at the send side whichever side was changed, and reads it again from the field
        // just written. An offer of 0 locks the button.
        apply.Interactable = m_Player != null && GetExchange(EXCHANGE_SEND).Amount > 0;
    }

    // ---- sending it ----

    void OnApplyClicked()
    {
        // Read before the click is reported, because that can end the dialog.
        var (send, receive) = (GetExchange(EXCHANGE_SEND), GetExchange(EXCHANGE_RECEIVE));
        // The list of friends that comes back knows of the present.
        bool isGiven = Type == TYPE_GIFT && m_Player != null && TheInbox.AddGiftedPlayer(m_Player);
        // First, since there may be something to say about the offer.
        OnButtonClick(BUTTON_POSITIVE);
        // If AddGiftedPlayer refuses, neither branch runs: the dialog reports its click, but no
        // present is sent.
        if (isGiven)
            Give(m_Player!);
        else if (Type == TYPE_TRADE && m_Player is { } friend)
            TheInbox.Offer(friend, send, receive);
    }

    // The answer comes when the dialog is gone.
    static void Give(PlayerEntity friend) => ThePlayer.CreateGift(friend, (isSent, _) =>
        {
            if (isSent)
                return;
            // Takes back the mark that OnApplyClicked set before sending, so that a present that
            // never left doesn't count as given.
            TheInbox.RemoveGiftedPlayer(friend);
            TheDialogs.TellOfNoConnection();
        });
}
