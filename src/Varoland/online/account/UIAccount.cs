namespace Varoland;

/// <summary>Who the player is for the server, and the way in and out. It stands on a page and in a dialog.</summary>
public sealed partial class UIAccount : Component
{
    public const int TYPE_LOADING = 0;
    public const int TYPE_USER_NEW = 1;
    public const int TYPE_USER_ONLINE = 2;
    public const int TYPE_USER_OFFLINE = 3;

    SceneObject waiting = null!;
    LocalizedText waitingFor = null!;
    SceneObject logo = null!;
    SceneObject profile = null!;
    Button signIn = null!;
    Button signOut = null!;
    Button skip = null!;
    Button statistics = null!;
    Button cancel = null!;
    Button change = null!;
    Button address = null!;
    Text addressWords = null!;
    Image addressSign = null!;
    LocalizedText changeWords = null!;
    LocalizedText signInWords = null!;
    LocalizedText hint = null!;
    Text label = null!;
    Text status = null!;
    Text id = null!;
    Image avatar = null!;
    Image flag = null!;
    GrayScaleImage indicator = null!;
    readonly UserWebService players = new();
    bool isBusy;
    object? latestQuestion;

    /// <summary>The server takes this game for a stranger's.</summary>
    bool isShutOut;

    /// <summary>The player wants to go on without, or must say first who they are.</summary>
    public Event<Action> Left { get; } = new();

    /// <summary>There is room to offer another server.</summary>
    public bool IsWide { get; set; }

    /// <summary>Runs instead when something else has taken the place of what showed this page.</summary>
    public Action? Over { get; set; }

    public Event<Action<int>> TypeChanged { get; } = new();

    public int Type
    {
        get;
        private set
        {
            field = value;
            OnTypeChanged(value);
            TypeChanged.Tell(value);
        }
    }

    int ValidateType() =>
        ThePlayer.IsSignedIn && !isShutOut ? TYPE_USER_ONLINE
        : ThePlayer.IsPlayerCreated ? TYPE_USER_OFFLINE
        : TYPE_USER_NEW;

    /// <summary>While something is under way, that goes on.</summary>
    public void Show()
    {
        if (isBusy)
            return;
        Type = ValidateType();
        if (!Endpoints.IsHome && ThePlayer.IsSignedIn)
            CheckAccount(ThePlayer.GetPlayerId());
    }

    /// <summary>
    /// A new password signs the account out everywhere, also where somebody plays. Answers may overtake each other: only the latest question counts.
    /// </summary>
    void CheckAccount(string player)
    {
        object mine = latestQuestion = new();
        players.GetOwnUser(player, (isAnswered, known) =>
        {
            bool isStranger = known == null;
            if (
                latestQuestion != mine
                || !isAnswered
                || isBusy
                || this.Alive() == null
                || player != ThePlayer.GetPlayerId()
                || isStranger == isShutOut
            )
                return;
            isShutOut = isStranger;
            Type = ValidateType();
        });
    }

    protected override void Created()
    {
        signIn.OnTap(OnSignInClicked);
        signOut.OnTap(OnSignOutClicked);
        statistics.OnTap(OnStatisticsClicked);
        skip.OnTap(() => Left.Tell());
        change.OnTap(ServerSearch.Change);
        cancel.OnTap(static () => ThePlayer.LeaveBrowser());
        address.OnTap(() =>
        {
            Host.Clipboard.Text = "http://" + addressWords.Value;
            addressSign.Picture = Kit.Sign("check");
        });
        Contact.Current.Changed.Listen(this, Show);
    }

    // Only the sign-on can be given up: after that, this machine and the server work on it.
    protected override void EachFrame()
    {
        bool isInBrowser = Type == TYPE_LOADING && ThePlayer.IsInBrowser;
        cancel.Object.Active = isInBrowser;
        string key = isInBrowser ? "dialog_account_hint_browser" : "general_loading";
        if (waitingFor.Key != key)
            waitingFor.Key = key;
        ShowAddress(ThePlayer.SignOnShortcut);
    }

    /// <summary>Also if a browser has opened: systems say that when there is none.</summary>
    void ShowAddress(string? shortcut)
    {
        if (Type != TYPE_LOADING || address.Object.Active == (shortcut != null))
            return;
        address.Object.Active = hint.Object.Active = shortcut != null;
        waiting.Fill(bottom: shortcut != null ? ABOVE_ADDRESS : 0);
        if (shortcut == null)
            return;
        hint.Key = "dialog_account_hint_address";
        addressWords.Value = shortcut;
        addressSign.Picture = Kit.Sign("copy");
    }

    void OnTypeChanged(int type)
    {
        bool isKnown = type is TYPE_USER_ONLINE or TYPE_USER_OFFLINE,
            isOnline = type == TYPE_USER_ONLINE,
            isHome = Endpoints.IsHome,
            isSilent = isOnline && Contact.Current.IsLost;
        waiting.Active = type == TYPE_LOADING;
        hint.Object.Active = type != TYPE_LOADING;
        profile.Active = statistics.Object.Active = isKnown;
        logo.Active = skip.Object.Active = type == TYPE_USER_NEW;
        signIn.Object.Active = type is TYPE_USER_NEW or TYPE_USER_OFFLINE || isHome && isOnline;
        signOut.Object.Active = isOnline && !isHome;
        cancel.Object.Active = address.Object.Active = false;
        change.Object.Active = IsWide && type != TYPE_LOADING && ServerSearch.CanChange;
        changeWords.Key = "dialog_account_button_" + (isHome ? "together" : "alone");
        status.Object.Active = indicator.Object.Active = id.Object.Active = !isHome;
        // Alone, the name stands in the middle.
        label.Object.Rect!.AnchoredPosition = label.Object.Rect.AnchoredPosition with { Y = isHome ? 0 : NAME_ABOVE };
        hint.Key =
            "dialog_account_hint_"
            + (
                isHome ? "home"
                : isOnline ? "online"
                : "offline"
            );
        if (isSilent)
            hint.SetText(Contact.Complaint);
        if (isHome)
            signInWords.Key = "dialog_account_button_change";
        if (!isKnown)
            return;
        label.Value = ThePlayer.GetPlayerName();
        avatar.Picture = ThePlayer.GetPlayerAvatar();
        flag.Picture = UIPlayerItem.FlagOf(TheLanguage.CountryCode.ToString());
        id.Value = LanguageManager.GetString("dialog_account_id", ThePlayer.GetPlayerId());
        if (isHome)
            return;
        status.Value = LanguageManager.GetString(
            "dialog_account_status_label",
            LanguageManager.GetString(
                "dialog_account_status_"
                    + (
                        isSilent ? "silent"
                        : isOnline ? "online"
                        : "offline"
                    )
            )
        );
        if (Endpoints.Server is { } server && !isSilent)
            status.Value += $" ({server.Authority})";
        indicator.IsGrayscale = !isOnline || isSilent;
    }

    void OnSignInClicked()
    {
        if (Endpoints.IsHome)
        {
            WhoPlays.Ask(next =>
            {
                Begin();
                WhoPlays.LetPlay(next, OnSignedIn);
            });
            return;
        }
        if (ServerSearch.HasOtherKeys)
        {
            Fail("banner_server_strange_message", Over);
            return;
        }
        Begin();
        AccountSession.SignIn(OnSignedIn);
    }

    void OnSignedIn(AccountSession.Outcome outcome)
    {
        isShutOut &= outcome != AccountSession.Outcome.SignedIn;
        if (outcome == AccountSession.Outcome.Restored)
        {
            Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
            return;
        }
        if (!End())
        {
            // A question has taken its place.
            if (outcome is AccountSession.Outcome.SignedIn or AccountSession.Outcome.Stranger)
                Over?.Invoke();
            return;
        }
        if (outcome == AccountSession.Outcome.Stranger)
            Left.Tell();
        TellWhyNot(outcome, Over);
    }

    /// <summary>Where nothing has changed, unless the player wanted it so.</summary>
    internal static void TellWhyNot(AccountSession.Outcome outcome, Action? then)
    {
        if (outcome == AccountSession.Outcome.Failed)
            Fail("dialog_sign_in_error_messag", then);
        if (outcome == AccountSession.Outcome.TooOld)
            Fail("dialog_newer_game_sign_in_message", then, "dialog_newer_game_title");
        if (outcome == AccountSession.Outcome.DiskFull)
            Fail("dialog_save_failed_message", then, "dialog_save_failed_title");
        if (outcome == AccountSession.Outcome.WrongClock)
            Fail("dialog_clock_message", then);
        if (outcome == AccountSession.Outcome.Silent)
            Fail(ServerSearch.WhySilent, then);
    }

    /// <summary>The market vanishes from this computer, which looks like a loss to whoever doesn't know.</summary>
    void OnSignOutClicked() =>
        TheDialogs
            .CreateDualDialog(
                LanguageManager.GetString("dialog_account_button_sign_out"),
                LanguageManager.GetString("dialog_account_sign_out_message"),
                UIDialogDual.MODE_DUAL,
                iconResId: "Textures/UI/ui_icon_dialog_question",
                listener: (_, id) =>
                {
                    if (id == UIDialogDual.BUTTON_POSITIVE)
                        SignOut();
                }
            )
            ?.NameAnswers("dialog_account_button_sign_out", "general_button_cancel");

    void SignOut()
    {
        Begin();
        AccountSession.SignOut(outcome =>
        {
            // The player's stored game is being fetched.
            if (outcome == AccountSession.Outcome.Restored || !End())
                return;
            if (outcome == AccountSession.Outcome.Failed)
                TheDialogs.CreateNoConnectionDialog((_, _) => Over?.Invoke());
            else
                TellWhyNot(outcome, Over);
        });
    }

    void Begin() => (isBusy, Type) = (true, TYPE_LOADING);

    /// <summary>False if this page was closed meanwhile.</summary>
    bool End()
    {
        isBusy = false;
        if (this.Alive() == null)
            return false;
        Show();
        return true;
    }

    static void Fail(string message, Action? then, string title = "dialog_error_title")
    {
        Host.Current.Log.Info("Account - Failed to sign in or out");
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString(title),
            LanguageManager.GetString(message, ThePlayer.SignOnAddress),
            UIDialogDual.MODE_NEGATIVE,
            SoundTag.FX_UI_NOTIFICATION_ERROR,
            "Textures/UI/ui_icon_dialog_exclamation",
            (_, _) => then?.Invoke()
        );
    }

    static void OnStatisticsClicked() => TheDialogs.CreatePlayerDetailsDialog([ThePlayer.GetPlayer()]);
}
