namespace Varoland;

/// <summary>Who the player is for the server, and the way in and out. It stands on a page and in a dialog.</summary>
public sealed class UIAccount : Component
{
    public const int TYPE_LOADING = 0;
    public const int TYPE_USER_NEW = 1;
    public const int TYPE_USER_ONLINE = 2;
    public const int TYPE_USER_OFFLINE = 3;

    static PlayerManager Player => PlayerManager.GetInstance();

    /// <summary>The player wants to go on without, or must say first who they are.</summary>
    public event Action? Left;

    public event Action? Failed;
    public event Action<int>? TypeChanged;

    public int Type
    {
        get;
        private set
        {
            field = value;
            OnTypeChanged(value);
            TypeChanged?.Invoke(value);
        }
    }

    static int ValidateType() =>
        Player.IsSignedIn ? TYPE_USER_ONLINE
        : Player.IsPlayerCreated ? TYPE_USER_OFFLINE
        : TYPE_USER_NEW;

    /// <summary>While something is under way, that goes on.</summary>
    public void Show()
    {
        if (!isBusy)
            Type = ValidateType();
    }

    bool isBusy;

    protected override void Created()
    {
        foreach (
            var (name, listener) in new (string, Action)[]
            {
                ("SignIn", OnSignInClicked),
                ("SignOut", OnSignOutClicked),
                ("Statistics", OnStatisticsClicked),
                ("Skip", () => Left?.Invoke()),
            }
        )
            Object.Find(name)!.Get<Button>()!.OnTap(listener);
    }

    void OnTypeChanged(int type)
    {
        bool isKnown = type is TYPE_USER_ONLINE or TYPE_USER_OFFLINE,
            isOnline = type == TYPE_USER_ONLINE,
            isHome = Endpoints.IsHome;
        foreach (
            var (part, visible) in new[]
            {
                ("Waiting", type == TYPE_LOADING),
                ("Profile", isKnown),
                ("Logo", type == TYPE_USER_NEW),
                ("Hint", type != TYPE_LOADING),
                ("SignIn", type is TYPE_USER_NEW or TYPE_USER_OFFLINE || isHome && isOnline),
                ("SignOut", isOnline && !isHome),
                ("Status", !isHome),
                ("Indicator", !isHome),
                ("Skip", type == TYPE_USER_NEW),
                ("Statistics", isKnown),
            }
        )
            Object.Find(part, inactive: true)!.Active = visible;
        Object.Find("Hint", inactive: true)!.Get<LocalizedText>()!.Key =
            "dialog_account_hint_"
            + (
                isHome ? "home"
                : isOnline ? "online"
                : "offline"
            );
        if (isHome)
            Object.Find("SignIn", inactive: true)!.Below<LocalizedText>(inactive: true)!.Key = "dialog_account_button_change";
        if (!isKnown)
            return;
        Object.Find("Name")!.Get<Text>()!.Value = Player.GetPlayerName();
        Object.Find("Avatar")!.Get<Image>()!.Picture = Player.GetPlayerAvatar();
        Object.Find("Flag")!.Get<Image>()!.Picture = UIPlayerItem.FlagOf(LanguageManager.GetInstance().CountryCode.ToString());
        Object.Find("Id")!.Get<Text>()!.Value = LanguageManager.GetString("dialog_account_id", Player.GetPlayerId());
        if (isHome)
            return;
        Object.Find("Status")!.Get<Text>()!.Value = LanguageManager.GetString(
            "dialog_account_status_label",
            LanguageManager.GetString("dialog_account_status_" + (isOnline ? "online" : "offline"))
        );
        Object.Find("Indicator")!.Get<GrayScaleImage>()!.IsGrayscale = !isOnline;
    }

    void OnSignInClicked()
    {
        Begin();
        Action<Action<AccountSession.Outcome>> ask = Endpoints.IsHome ? AccountSession.Change : AccountSession.SignIn;
        ask(outcome =>
        {
            if (outcome == AccountSession.Outcome.Restored)
            {
                Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
                return;
            }
            if (!End())
                return;
            if (outcome == AccountSession.Outcome.Stranger)
                Left?.Invoke();
            if (outcome == AccountSession.Outcome.Failed)
                Fail("dialog_sign_in_error_messag");
        });
    }

    void OnSignOutClicked()
    {
        Begin();
        AccountSession.SignOut(isOut =>
        {
            // The game from before is on its way.
            if (!isOut && End())
                Fail("dialog_error_no_connection_message");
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

    void Fail(string message)
    {
        Host.Log.Info("Account - Failed to sign in or out");
        DialogManager
            .GetInstance()
            .CreateDualDialog(
                LanguageManager.GetString("dialog_error_title"),
                LanguageManager.GetString(message),
                UIDialogDual.MODE_NEGATIVE,
                SoundTag.FX_UI_NOTIFICATION_ERROR,
                "Textures/UI/ui_icon_dialog_exclamation",
                (_, _) => Failed?.Invoke()
            );
    }

    static void OnStatisticsClicked() => DialogManager.GetInstance().CreatePlayerDetailsDialog([Player.GetPlayer()]);
}
