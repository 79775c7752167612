/*
 * Shows the accepted friends and passes on what the player wants to do with one of them. OnResume
 * leads to the account page or to Invalidate, which shows known friends at once or waits for an
 * answer; both ways end in UpdateFriends, which picks the layout and fills the list through
 * UpdateItems. News about friends or the inbox arrives by events and redraws only a page that is
 * visible. CurrentLayout decides which of these steps may run.
 */
namespace Varoland;

/// <summary>The player's friends, to compare with, to trade with and to give presents to.</summary>
public sealed partial class UISocialMenuTabFriends : UIMenuTab, IFriendsOptionHandler
{
    /// <summary>
    /// These are the indexes of the children under Layouts, so they change only together with
    /// Looks.
    /// </summary>
    public const int LAYOUT_EMPTY = 0;
    public const int LAYOUT_ACCOUNT = 1;
    public const int LAYOUT_LIST = 2;
    public const int LAYOUT_LOADING = 3;
    public const int ORDER_NAME = 0;
    public const int ORDER_RANK = 1;

    readonly UIPlayerList list = new();
    readonly UILayouts layouts = new();
    SceneObject header = null!;
    UIChoices order = null!;
    Button addFriends = null!;
    Button refresh = null!;
    UIAnswer answer = null!;

    public int CurrentLayout
    {
        get => layouts.Shown;
        private set
        {
            layouts.Shown = value;
            // Without an account there is nothing to order or refresh, so the header goes too.
            header.Active = value != LAYOUT_ACCOUNT;
            if (value == LAYOUT_EMPTY)
                Explain(HelpTag.SOCIAL_4);
            if (value == LAYOUT_ACCOUNT)
                Explain(HelpTag.SOCIAL_3);
        }
    }

    void Explain(HelpTag tag) => TheHelp.Validate(this, tag);

    public override void Init(CanvasTag canvas, bool active = true)
    {
        answer.Retried.Listen(this, () => Invalidate(true));
        // Sorts the players already listed and asks no server.
        order.Changed.Listen(this, _ => UpdateItems([.. list.Players]));
        addFriends.OnTap(AddFriends);
        refresh.OnTap(() => Invalidate(true));
        ThePlayer.OnFriendsLoaded.Listen(this, ShowChanges);
        TheInbox.OnInboxUpdated.Listen(this, _ => ShowGifts());
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (ThePlayer.IsSignedIn)
            Invalidate(false);
        else
            CurrentLayout = LAYOUT_ACCOUNT;
    }

    /// <summary>Shows the friends that are known; asks the server when there are none, or when the player wants to.</summary>
    void Invalidate(bool forceReload)
    {
        // A request is under way, so even a forced reload adds no second one.
        if (CurrentLayout == LAYOUT_LOADING && answer.IsWaiting)
            return;
        if (!forceReload && ThePlayer.HasFriends)
        {
            UpdateFriends();
            // Asks without a callback, as the known friends already show; a difference is picked
            // up by ShowChanges.
            ThePlayer.LoadFriends(null);
            return;
        }
        CurrentLayout = LAYOUT_LOADING;
        answer.Wait();
        ThePlayer.LoadFriends(friends =>
        {
            // The answer may come after the tab is gone.
            if (this.Alive() == null)
                return;
            if (friends == null)
                answer.Fail();
            else
                UpdateFriends();
        });
    }

    /// <summary>Somebody may have become a friend since, or have ended it.</summary>
    void ShowChanges()
    {
        // The loading page is left to the callback in Invalidate, and the account page shows no
        // friends.
        if (this.Alive() == null || !Content.IsActiveInHierarchy || CurrentLayout is not (LAYOUT_LIST or LAYOUT_EMPTY))
            return;
        var friends = ThePlayer.GetFriends(FriendshipTag.ACCEPTED).Select(static f => f.Id).ToHashSet();
        // Compared as sets of ids, so another order or new figures alone change nothing, and the
        // list keeps its place. An empty page counts as no ids, whatever the list held before.
        if (!friends.SetEquals(CurrentLayout == LAYOUT_LIST ? list.Players.Select(static f => f.Id) : []))
            UpdateFriends();
    }

    /// <summary>
    /// Whether a friend can get a gift is settled when a row is filled, so the rows have to be
    /// filled again.
    /// </summary>
    void ShowGifts()
    {
        if (Content.IsActiveInHierarchy && CurrentLayout == LAYOUT_LIST)
            UpdateItems([.. list.Players]);
    }

    void UpdateFriends()
    {
        // Ends the waiting first, since this also runs as the good end of a request.
        answer.End();
        CurrentLayout = ThePlayer.HasFriends ? LAYOUT_LIST : LAYOUT_EMPTY;
        if (!ThePlayer.HasFriends)
            return;
        UpdateItems(ThePlayer.GetFriends(FriendshipTag.ACCEPTED));
        Explain(HelpTag.SOCIAL_6);
    }

    void UpdateItems(List<PlayerEntity> players)
    {
        // Taken once for all rows. The list keeps the fill function and calls it again while
        // scrolling, so this state holds until the next UpdateItems.
        var giftable = TheInbox.GetGiftableFriends();
        var sorted =
            order.Chosen == ORDER_RANK
                ? players.OrderBy(static p => p.Position)
                : players.OrderBy(static p => p.Name, StringComparer.CurrentCulture);
        // The sorting runs here, when the sequence is spread into a list. No position is passed,
        // so the list begins at its upper end again.
        list.Show<UIFriendsItem>([.. sorted], (row, player) => row.Update(player, giftable.Exists(f => f.Id == player.Id), this));
    }

    // ---- what the player does ----

    public void OnItemSelected(PlayerEntity entity) => ThePlayer.OnPlayerDetailsClicked(entity);

    public void OnTradeRequest(PlayerEntity entity) => UISocialMenuTabTrade.Offer(UIDialogTrade.TYPE_TRADE, entity);

    public void OnGiftRequest(PlayerEntity entity) => UISocialMenuTabTrade.Offer(UIDialogTrade.TYPE_GIFT, entity);

    public void OnDeleteRequest(PlayerEntity entity) =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_delete_friend_title"),
            LanguageManager.GetString("dialog_delete_friend_message", entity.Name),
            UIDialogDual.MODE_FINAL,
            iconResId: "Textures/UI/ui_icon_dialog_pemby_sad",
            listener: (_, id) =>
            {
                if (id != UIDialogDual.BUTTON_POSITIVE)
                    return;
                // The page is redrawn right after the request, without waiting. The callback
                // matters only on failure: it tells the player and draws the friends as they are
                // then.
                ThePlayer.RemoveFriend(entity, isRemoved =>
                {
                    if (isRemoved)
                        return;
                    TheDialogs.TellOfNoConnection();
                    // While a request is waiting, UpdateFriends would end it on the screen too
                    // early.
                    if (this.Alive() != null && !answer.IsWaiting)
                        UpdateFriends();
                });
                UpdateFriends();
            }
        );

    /// <summary>
    /// The menu gives way to the dialog, and the listener passed on brings it back.
    /// </summary>
    public static void AddFriends() => UISocialMenu.GiveWayTo(static comeBack => TheDialogs.CreateAddFriendsDialog(comeBack));
}
