namespace Varoland;

/// <summary>Finds new friends.</summary>
public sealed partial class UIDialogAddFriends : UIDialogPlayerList
{
    bool forceFriendship;

    /// <summary>Forced friends needn't be asked.</summary>
    public void Init(DialogManager.OnDialogClickListener? listener, bool cancelable, bool forceFriendship)
    {
        Init(listener, cancelable);
        this.forceFriendship = forceFriendship;
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        // The invitation in the dialog says the same, so it waits until the help has been read.
        if (TheHelp.Validate(this, HelpTag.SOCIAL_5, (_, _) => Invite()))
            CurrentLayout = LAYOUT_NONE;
        if (Endpoints.IsHome)
            ThePlayer.SearchPlayers("", OnNeighboursFound);
    }

    /// <summary>Nobody knows the neighbours' names yet, so they come without being looked for.</summary>
    void OnNeighboursFound(List<PlayerEntity>? neighbours)
    {
        if (
            this.Alive() != null
            && CurrentLayout is LAYOUT_NONE or LAYOUT_SEARCH
            && ValidatePlayers(neighbours ?? []) is { Count: > 0 } strangers
        )
        {
            TheHelp.Skip(HelpTag.SOCIAL_5);
            UpdateItems(strangers);
        }
    }

    void Invite()
    {
        if (CurrentLayout == LAYOUT_NONE)
            CurrentLayout = LAYOUT_SEARCH;
    }

    protected override void OnSearchClicked()
    {
        if (SearchText == "" || IsSearching)
            return;
        CurrentLayout = LAYOUT_LOADING;
        ThePlayer.SearchPlayers(SearchText, found =>
        {
            if (this.Alive() == null)
                return;
            if (found == null)
                Fail();
            else
                // Whoever looks for a friend shall not hear that there is nobody.
                UpdateItems([.. found.Where(static p => ThePlayer.GetFriend(p.Id) != null), .. ValidatePlayers(found)]);
        });
    }

    /// <summary>Those who can be asked, or were.</summary>
    static List<PlayerEntity> ValidatePlayers(IEnumerable<PlayerEntity> players) =>
        [
            .. players.Where(static p =>
                p.Id != ThePlayer.GetPlayerId()
                && !ThePlayer.IsFriend(p.Id, FriendshipTag.ACCEPTED, FriendshipTag.BLOCKED, FriendshipTag.DECLINED)
            ),
        ];

    public void UpdateItems(List<PlayerEntity> players)
    {
        CurrentLayout = players.Count > 0 ? LAYOUT_LIST : LAYOUT_EMPTY;
        List.Show<UIDialogPlayerListItem>(players, (row, player) => row.Update(player, ThePlayer.IsFriend(player.Id), OnAddClicked));
    }

    void OnAddClicked(PlayerEntity player)
    {
        ThePlayer.AddFriend(player, forceFriendship, (isAsked, _) =>
        {
            if (isAsked)
                return;
            TheDialogs.TellOfNoConnection();
            if (this.Alive() != null && CurrentLayout == LAYOUT_LIST)
                Redraw();
        });
        Redraw();
    }

    /// <summary>Whoever says yes at once stays in their place: the next press shall not meet somebody else.</summary>
    void Redraw()
    {
        List<PlayerEntity> players = [.. List.Players];
        UpdateItems(forceFriendship ? ValidatePlayers(players) : players);
    }
}
