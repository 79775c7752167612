/*
 * Shows a ranking of players and lets the player open one or ask for friendship. Init, a changed
 * header, a retry and a return after a failure all lead to LoadItems, which reports the player's
 * score and then asks the service for the list. The reply ends in UpdateItems or in the failed
 * state of the answer panel. Init needs the header and answer that Looks fills in.
 */
namespace Varoland;

/// <summary>The ranks of all players.</summary>
public sealed partial class UISocialMenuTabLeaderboard : UIMenuTab, ILeaderboardOptionHandler
{
    public const int LAYOUT_LIST = 0;
    public const int LAYOUT_LOADING = 1;

    /// <summary>
    /// Places 1 to 3 keep the position 1 in UpdateItems; from place 4 on, it is worked out from the
    /// place.
    /// </summary>
    const int FIRST_PLACE_TO_REVEAL = 4;

    readonly LeaderboardWebService service = new();
    UILeaderboardHeader header = null!;
    readonly UIPlayerList list = new();
    readonly UILayouts layouts = new();
    UIAnswer answer = null!;
    /// <summary>
    /// Number of the latest load. A reply that carries a lower one is outdated and leaves the page
    /// alone.
    /// </summary>
    int requests;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        answer.Retried.Listen(this, LoadItems);
        header.Changed.Listen(this, LoadItems);
        // Must come before LoadItems, whose query reads the order and region from the header.
        header.Show(TheGame.Market?.Level ?? 1, TheLanguage.CountryCode);
        LoadItems();
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (answer.HasFailed)
            LoadItems();
        TheHelp.Validate(this, HelpTag.LEADERBOARD_1);
    }

    /// <summary>The player's own score goes first, so that it counts.</summary>
    void LoadItems()
    {
        layouts.Shown = LAYOUT_LOADING;
        answer.Wait();
        int request = ++requests;
        if (ThePlayer.IsPlayerCreated)
            ThePlayer.UpdatePlayerScore(_ => GetLeaderboard(request));
        else
            GetLeaderboard(request);
    }

    void GetLeaderboard(int request) =>
        service.GetLeaderboard(
            TheGame.Market?.Level ?? 1,
            header.OrderState == UILeaderboardHeader.ORDER_PLAYER ? ThePlayer.GetPlayerId() : "",
            header.RegionState == UILeaderboardHeader.REGION_LOCAL ? TheLanguage.CountryCode.ToString() : "",
            reply =>
            {
                // Done before the check below, so the player's own entry is taken over even from
                // an outdated reply or after the tab is gone.
                if (reply?.Data.Find(p => p.Id == ThePlayer.GetPlayerId()) is { } self)
                    ThePlayer.OnLeaderboardUpdate(self);
                // If the player chose something else meanwhile, this answer is not shown.
                if (this.Alive() == null || request != requests)
                    return;
                if (reply == null)
                    answer.Fail();
                else
                    UpdateItems(reply.Data);
            }
        );

    public void UpdateItems(List<PlayerEntity> players)
    {
        answer.End();
        layouts.Shown = LAYOUT_LIST;
        string self = ThePlayer.GetPlayerId();
        // FindIndex gives -1 for a player who isn't listed, so place is 0 and the position stays
        // 1, which also keeps an empty list from being divided by. Place 5 of 20 gives 1 - 5/20 =
        // 0.75.
        int place = players.FindIndex(p => p.Id == self) + 1;
        list.Show<UILeaderboardItem>(
            players,
            (row, player) => row.Update(self, player, GetFriendstate(player), this),
            place >= FIRST_PLACE_TO_REVEAL ? 1 - (float)place / players.Count : 1
        );
        if (header.OrderState == UILeaderboardHeader.ORDER_TOP_PLAYERS)
            TheHelp.Validate(this, HelpTag.LEADERBOARD_2);
    }

    static int GetFriendstate(PlayerEntity player) =>
        !ThePlayer.IsSignedIn || player.Id == ThePlayer.GetPlayerId() ? UILeaderboardItem.FRIEND_STATE_NONE
        : ThePlayer.IsFriend(player.Id) ? UILeaderboardItem.FRIEND_STATE_ACCEPTED
        : UILeaderboardItem.FRIEND_STATE_ADD;

    public void OnItemSelected(PlayerEntity player) => ThePlayer.OnPlayerDetailsClicked(player);

    public void OnFriendOptionSelected(PlayerEntity player)
    {
        ThePlayer.AddFriend(player, forceFriendship: false, (isAsked, _) =>
        {
            if (isAsked)
                return;
            TheDialogs.TellOfNoConnection();
            Show();
        });
        Show();

        // Finds the row again by player ID, as the list may be gone or hold others by the time the
        // callback runs.
        void Show()
        {
            if (list.Alive()?.Rows.FirstOrDefault(r => r.Player!.Id == player.Id) is UILeaderboardItem row)
                row.Update(ThePlayer.GetPlayerId(), player, GetFriendstate(player), this);
        }
    }
}
