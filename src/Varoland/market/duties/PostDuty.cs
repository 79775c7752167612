namespace Varoland;

/// <summary>
/// Looks for new post now and then, as the server can't tell this machine. Also while the game stands still behind other windows.
/// </summary>
public sealed class PostDuty : MarketDuty
{
    /// <summary>Friends who sit beside each other wait for what they send.</summary>
    const float LOOK_INTERVAL = 30;

    double latestLook;
    static CloudMessagingManager Messages => CloudMessagingManager.GetInstance();

    protected override void Started()
    {
        latestLook = Time.RealNow;
        Messages.OnMessageReceived.Listen(this, OnMessageReceived);
        GameManager.SetupNotifications();
    }

    protected override void EachFrame()
    {
        if (Time.RealNow - latestLook < LOOK_INTERVAL || !ThePlayer.IsSignedIn)
            return;
        latestLook = Time.RealNow;
        Observer.SavedGames.Compare(static () =>
        {
            var known = TheInbox.Items.Select(static i => i.ID).ToHashSet();
            TheInbox.LoadPost(_ => Tell(TheInbox.Items.FindAll(i => !known.Contains(i.ID))));
        });
    }

    /// <summary>Of several letters only the last is told: the badge has their number. Results of a quiz show themselves.</summary>
    static void Tell(List<InboxEntity> news)
    {
        if (news.FindLast(static i => i.Tag != InboxTag.QUIZ_FINISH || Messages.IsAway) is { } letter)
            Messages.Receive(new(letter.Player?.Name ?? Game.NAME, UIInboxItem.TextOf(letter), letter.Tag, letter));
    }

    void OnMessageReceived(ReceivedNotification message)
    {
        // With the post open the player sees new letters anyway.
        if (Market.UI_ADAPTER.SocialMenu is { IsActive: true })
            return;
        UIBanner.TellOfPost(message, IconOf(message.Tag));
    }

    static string IconOf(InboxTag tag) =>
        tag switch
        {
            InboxTag.FRIEND_REQUEST or InboxTag.FRIEND_ACCEPT or InboxTag.FRIEND_DECLINE => "ui_icon_dialog_friends",
            InboxTag.GIFT_REQUEST or InboxTag.GIFT_ACCEPT => "ui_icon_dialog_present",
            InboxTag.TRADE_REQUEST or InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE => "ui_icon_dialog_trade",
            InboxTag.QUIZ_REQUEST or InboxTag.QUIZ_DECLINE => "ui_icon_header_quiz",
            InboxTag.HOME_BRANCH_WIN => "ui_icon_dialog_stars",
            _ => "ui_icon_dialog_exclamation",
        };
}
