namespace Varoland;

/// <summary>What friends offer each other.</summary>
public sealed class UISocialMenuTabTrade : UILetterPage
{
    public const int FILTER_RECEIVED = 0;
    public const int FILTER_SENT = 1;

    UIChoices filter = null!;

    protected override IEnumerable<InboxEntity> Letters => GetInboxItems(filter.Chosen);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        filter = Below<UIChoices>(inactive: true)!;
        filter.Changed += _ => Invalidate();
        Object.Find("Limit")!.Get<Text>()!.Value = LanguageManager.GetString("social_trade_hint_gift_limitation", 1);
        Object.Find("NewGift")!.Get<Button>()!.OnTap(static () => Offer(UIDialogTrade.TYPE_GIFT));
        Object.Find("NewTrade")!.Get<Button>()!.OnTap(static () => Offer(UIDialogTrade.TYPE_TRADE));
        base.Init(canvas, active);
    }

    public static void Offer(int type, PlayerEntity? friend = null)
    {
        GameManager.GetInstance().Market?.UI_ADAPTER.SetSocialMenuVisibility(false, -1, 0);
        DialogManager.GetInstance().CreateTradeDialog(type, friend);
    }

    protected override void OnShown(List<InboxEntity> letters)
    {
        bool canGive = Inbox.GetGiftableFriends().Count > 0;
        var gift = Object.Find("NewGift")!;
        gift.Get<Button>()!.Interactable = canGive;
        gift.Below<GrayScaleImage>(inactive: true)!.IsGrayscale = !canGive;
        Object.Find("Empty")!.Below<LocalizedText>(inactive: true)!.Key =
            "social_trade_hint_empty_" + (filter.Chosen == FILTER_SENT ? "sent" : "received");
        if (Players.HasFriends && !HelpManager.GetInstance().IsActive(HelpTag.SOCIAL_6))
            Explain(HelpTag.SOCIAL_13);
    }

    /// <summary>Answers belong to what the player sent.</summary>
    public static IEnumerable<InboxEntity> GetInboxItems(int filter) =>
        Inbox.Items.Where(item =>
            item.Tag switch
            {
                InboxTag.TRADE_REQUEST or InboxTag.GIFT_REQUEST => (item.Data.SenderId == Players.GetPlayerId()) == (filter == FILTER_SENT),
                InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE or InboxTag.GIFT_ACCEPT => filter == FILTER_SENT,
                _ => false,
            }
        );
}
