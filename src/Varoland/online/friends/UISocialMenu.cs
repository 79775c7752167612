namespace Varoland;

/// <summary>The large menu of all that has to do with other players.</summary>
public sealed partial class UISocialMenu : UITabMenu
{
    public const int TAB_INBOX = 0;
    public const int TAB_FRIENDS = 1;
    public const int TAB_TRADE = 2;
    public const int TAB_LEADERBOARD = 3;
    public const int TAB_HOME_BRANCH = 4;
    public const int TAB_ACCOUNT = 5;

    protected internal override IReadOnlyList<MenuPage> Pages { get; } =
    [
        MenuPage.Of<UISocialMenuTabInbox>("ui_social_menu_tab_inbox", "mail"),
        MenuPage.Of<UISocialMenuTabFriends>("ui_social_menu_tab_friends", "friends"),
        MenuPage.Of<UISocialMenuTabTrade>("ui_social_menu_tab_trade", "Textures/Social/trade"),
        MenuPage.Of<UISocialMenuTabLeaderboard>("ui_main_menu_tab_7", "trophy"),
        MenuPage.Of<UISocialMenuTabHomeBranch>("ui_social_menu_tab_home_branch", "pin"),
        MenuPage.Of<UISocialMenuTabAccount>("ui_social_menu_tab_account", "Textures/Social/account"),
    ];

    SceneObject silence = null!;
    Text complaint = null!;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        base.Init(canvas, active);
        Contact.Current.Changed.Listen(this, ShowSilence);
        TheInbox.OnInboxUpdated.Listen(this, OnInboxUpdated);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        ValidateInboxTag();
        TheHelp.Skip(HelpTag.SOCIAL_1);
        ShowSilence();
        // Most pages begin with what is known, and only who is asked can be silent.
        if (!Endpoints.IsHome && ThePlayer.IsSignedIn)
            ThePlayer.LoadFriends(null);
    }

    /// <summary>What the pages show may be old then. That of the account says so itself.</summary>
    void ShowSilence()
    {
        silence.Active = Contact.Current.IsLost && GetCurrentTab() != TAB_ACCOUNT;
        if (silence.Active)
            complaint.Value = Contact.Complaint;
    }

    /// <summary>Opens a dialog in place of the menu, which then comes back with the same page.</summary>
    public static void GiveWayTo(Action<DialogManager.OnDialogClickListener> open)
    {
        var screens = TheGame.Market?.UI_ADAPTER;
        screens?.SetSocialMenuVisibility(false, -1, 0);
        open((_, _) => screens?.SetSocialMenuVisibility(true, -1, 0));
    }

    // Also on another page: the menu hides the banner that tells of new letters.
    void OnInboxUpdated(List<InboxEntity> items) => ValidateInboxTag();

    void ValidateInboxTag()
    {
        if (Count == 0)
            return;
        int unread = TheInbox.GetNewInboxCount();
        Toggles[TAB_INBOX].SetTag(Kit.Count(unread));
        ShowInboxTag(unread > 0);
    }

    void ShowInboxTag(bool visible)
    {
        Toggles[TAB_INBOX].IsNew = visible;
        Toggles[TAB_INBOX].SetTagVisibility(visible);
    }

    protected override void OnTabChanged(int oldTab, int newTab)
    {
        if (oldTab == TAB_INBOX)
            ShowInboxTag(false);
        ShowSilence();
    }
}
