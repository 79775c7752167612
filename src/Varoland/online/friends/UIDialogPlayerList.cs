namespace Varoland;

/// <summary>A player who was found.</summary>
public sealed class UIDialogPlayerListItem : UIPlayerItem
{
    public void Update(PlayerEntity player, bool isAsked, Action<PlayerEntity> onAdd)
    {
        Wire("Btn_Add", onAdd);
        Show(player);
        Object.Find("Hint")!.Get<Text>()!.Value = player.Id ?? "";
        Object.Find("Btn_Add")!.Active = !isAsked;
        Object.Find("Btn_Pending")!.Active = isAsked;
    }
}

/// <summary>Finds players by a text.</summary>
public abstract class UIDialogPlayerList : UIDialog
{
    public const int LAYOUT_SEARCH = 0;
    public const int LAYOUT_EMPTY = 1;
    public const int LAYOUT_LIST = 2;
    public const int LAYOUT_LOADING = 3;

    UILayouts layouts = null!;
    UIAnswer answer = null!;
    Button searchButton = null!;

    protected UIPlayerList List { get; private set; } = null!;
    protected InputField Field { get; private set; } = null!;

    public string SearchText => Field.Text.Trim();

    public int CurrentLayout
    {
        get => layouts.Shown;
        protected set
        {
            layouts.Shown = value;
            if (value == LAYOUT_LOADING)
                answer.Wait();
            else
                answer.End();
            LetWrite();
        }
    }

    /// <summary>No player was found because the server didn't answer.</summary>
    protected void Fail()
    {
        layouts.Shown = LAYOUT_LOADING;
        answer.Fail();
        LetWrite();
    }

    void LetWrite() => searchButton.Object.Active = Field.Interactable = !IsSearching;

    protected bool IsSearching => answer.IsWaiting;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        var buttons = AllBelow<Button>(inactive: true);
        Wire(buttons[0], () => OnButtonClick(BUTTON_BACKGROUND));
        Wire("Cancel", () => OnButtonClick(BUTTON_CANCEL));
        searchButton = Object.Find("SearchButton")!.Get<Button>()!;
        searchButton.OnTap(OnSearchClicked);
        layouts = Below<UILayouts>(inactive: true)!;
        answer = Below<UIAnswer>(inactive: true)!;
        answer.Retried += OnSearchClicked;
        List = Below<UIPlayerList>(inactive: true)!;
        Field = Below<InputField>(inactive: true)!;
        Field.Placeholder!.Value = LanguageManager.GetString("dialog_add_friends_hint");
        CurrentLayout = LAYOUT_SEARCH;
    }

    public override void OnVisibilityChanged(bool visible)
    {
        base.OnVisibilityChanged(visible);
        if (visible)
            Field.Activate();
    }

    protected abstract void OnSearchClicked();
}

/// <summary>Finds new friends.</summary>
public sealed class UIDialogAddFriends : UIDialogPlayerList
{
    const float HELP_DELAY = 0.5f;

    bool forceFriendship;

    static PlayerManager Players => PlayerManager.GetInstance();

    /// <summary>Forced friends needn't be asked.</summary>
    public void Init(DialogManager.OnDialogClickListener? listener, bool cancelable, bool forceFriendship)
    {
        Init(listener, cancelable);
        this.forceFriendship = forceFriendship;
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        HelpManager.GetInstance().Validate(this, HelpTag.SOCIAL_5, null, HELP_DELAY);
    }

    protected override void OnSearchClicked()
    {
        if (SearchText == "" || IsSearching)
            return;
        CurrentLayout = LAYOUT_LOADING;
        Players.SearchPlayers(SearchText, found =>
        {
            if (this.Alive() == null)
                return;
            if (found == null)
                Fail();
            else
                UpdateItems(ValidatePlayers(found));
        });
    }

    /// <summary>Those who can be asked, or were.</summary>
    static List<PlayerEntity> ValidatePlayers(IEnumerable<PlayerEntity> players) =>
        [
            .. players.Where(static p =>
                p.Id != Players.GetPlayerId()
                && !Players.IsFriend(p.Id, FriendshipTag.ACCEPTED, FriendshipTag.BLOCKED, FriendshipTag.DECLINED)
            ),
        ];

    public void UpdateItems(List<PlayerEntity> players)
    {
        CurrentLayout = players.Count > 0 ? LAYOUT_LIST : LAYOUT_EMPTY;
        List.Show<UIDialogPlayerListItem>(players, (row, player) =>
            row.Update(player, Players.IsFriend(player.Id, FriendshipTag.PENDING), OnAddClicked)
        );
    }

    void OnAddClicked(PlayerEntity player)
    {
        Players.AddFriend(player, forceFriendship, null);
        UpdateItems(ValidatePlayers(List.Players));
    }
}
