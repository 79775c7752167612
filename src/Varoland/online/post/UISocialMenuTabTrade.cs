namespace Varoland;

/// <summary>What friends offer each other.</summary>
public sealed partial class UISocialMenuTabTrade : UILetterPage
{
    public const int FILTER_RECEIVED = 0;
    public const int FILTER_SENT = 1;

    UIChoices filter = null!;
    Button newTrade = null!;
    Button newGift = null!;
    GrayScaleImage giftIcon = null!;
    LocalizedText nothing = null!;
    Text limit = null!;

    protected override IEnumerable<InboxEntity> Letters => GetInboxItems(filter.Chosen);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        filter.Changed.Listen(this, _ => Invalidate(fromTop: true));
        limit.Value = LanguageManager.GetString("social_trade_hint_gift_limitation", 1);
        newGift.OnTap(() => OfferHere(UIDialogTrade.TYPE_GIFT));
        newTrade.OnTap(() => OfferHere(UIDialogTrade.TYPE_TRADE));
        base.Init(canvas, active);
    }

    public static void Offer(int type, PlayerEntity? friend = null) =>
        UISocialMenu.GiveWayTo(comeBack => TheDialogs.CreateTradeDialog(type, friend, comeBack));

    void OfferHere(int type) => UISocialMenu.GiveWayTo(comeBack => TheDialogs.CreateTradeDialog(type, null, comeBack + ShowSent));

    // Else it would say that nobody has offered anything.
    void ShowSent(UIDialog dialog, int id)
    {
        if (id == UIDialogTrade.BUTTON_POSITIVE)
            filter.Choose(FILTER_SENT);
    }

    protected override void OnShown(List<InboxEntity> letters)
    {
        bool canGive = TheInbox.GetGiftableFriends().Count > 0;
        newGift.Interactable = canGive;
        giftIcon.IsGrayscale = !canGive;
        nothing.Key = "social_trade_hint_empty_" + (filter.Chosen == FILTER_SENT ? "sent" : "received");
        if (ThePlayer.HasFriends && !TheHelp.IsActive(HelpTag.SOCIAL_6))
            Explain(HelpTag.SOCIAL_13);
    }

    /// <summary>Answers belong to what the player sent.</summary>
    public static IEnumerable<InboxEntity> GetInboxItems(int filter) =>
        TheInbox.Letters.Where(item =>
            item.Tag switch
            {
                InboxTag.TRADE_REQUEST or InboxTag.GIFT_REQUEST => (item.Data.SenderId == ThePlayer.GetPlayerId())
                    == (filter == FILTER_SENT),
                InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE or InboxTag.GIFT_ACCEPT => filter == FILTER_SENT,
                _ => false,
            }
        );
}
