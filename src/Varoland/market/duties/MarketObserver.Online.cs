namespace Varoland;

// What the market answers to the services on the web.
public sealed partial class MarketObserver
{
    const float CLOUD_CHECK_DELAY = 2.5f;
    const float FIRST_QUEST_DELAY = 1.5f;
    const int CLOUD_DOWNLOAD = 10;
    const int CLOUD_UPLOAD = 11;
    const string SAD = "Textures/UI/ui_icon_dialog_pemby_sad";

    bool m_IsPendingBrochureCheck;

    void ListenToServices(bool listen)
    {
        var player = PlayerManager.GetInstance();
        player.OnPlayerCreatedEvent -= OnPlayerCreatedEvent;
        player.OnPlayerDetailsEvent -= OnPlayerDetailsEvent;
        player.OnPlayerSignedInEvent -= LoadPost;
        if (!listen)
            return;
        player.OnPlayerCreatedEvent += OnPlayerCreatedEvent;
        player.OnPlayerDetailsEvent += OnPlayerDetailsEvent;
        player.OnPlayerSignedInEvent += LoadPost;
    }

    /// <summary>Friends first: some post tells of them.</summary>
    static void LoadPost(PlayerEntity? player = null) =>
        PlayerManager.GetInstance().LoadFriends(static _ => InboxManager.GetInstance().DoUpdate());

    static void OnPlayerCreatedEvent(PlayerEntity player)
    {
        if (PlayerManager.GetInstance().IsSignedIn)
            CloudSaveManager.GetInstance().CommitSaveGame();
    }

    /// <summary>Others are compared with the player.</summary>
    static void OnPlayerDetailsEvent(PlayerEntity player)
    {
        var self = PlayerManager.GetInstance().GetPlayer();
        DialogManager.GetInstance().CreatePlayerDetailsDialog(player.Id == self.Id ? [self] : [self, player]);
    }

    // ---- who the player is ----

    /// <summary>Asks for an account, then for a name. Without a server there are no accounts.</summary>
    void ShowAccountDialog(bool isFirstStart)
    {
        if (Endpoints.IsMissing)
            ShowProfileDialog(isFirstStart);
        else
            DialogManager.GetInstance().CreateAccountDialog((_, _) => AskForProfile(), AskForProfile);

        void AskForProfile()
        {
            if (!PlayerManager.GetInstance().IsPlayerCreated)
                ShowProfileDialog(isFirstStart);
            else if (isFirstStart)
                BeginLessons();
        }
    }

    public void ShowProfileDialog(bool isFirstStart) =>
        DialogManager
            .GetInstance()
            .CreateProfileDialog(
                (_, _) =>
                {
                    if (isFirstStart)
                        BeginLessons();
                }
            );

    /// <summary>A look at the market's new name, then the work begins.</summary>
    void BeginLessons()
    {
        var camera = UI.GetInstance()?.CameraController;
        var before = camera?.CameraTarget.Position ?? default;
        camera?.FocusObject(Context.Environment?.Sign);
        Delay(FIRST_QUEST_DELAY, () =>
        {
            camera?.PopZoom();
            camera?.CenterCamera(before, pushZoom: false);
            ValidateNewQuestDialog();
        });
    }

    // ---- the saved game ----

    /// <summary>Asks which game shall go on if another machine left a newer one at the server.</summary>
    public void ValidateSaveGameVersion()
    {
        if (!PlayerManager.GetInstance().IsSignedIn)
            return;
        CloudSaveManager
            .GetInstance()
            .LoadMetaData(meta =>
            {
                long known = Options.GetInstance().GetLong(Option.CLOUD_SAVE_TIMESTAMP);
                if (this.Alive() != null && CloudSaveManager.CanRead(meta) && meta!.Date.Ticks > known && m_Asking is not { IsDone: false })
                    m_Asking = StartRoutine(AskWhichGame(meta));
            });
    }

    Routine? m_Asking;

    IEnumerator<Wait> AskWhichGame(SaveGameMetaEntity meta)
    {
        var dialogs = DialogManager.GetInstance();
        while (dialogs.IsDialogShown())
            yield return Wait.Frame;
        var dialog = dialogs.CreateMultiChoiceDialog(
            LanguageManager.GetString("dialog_cloud_save_sync_title"),
            LanguageManager.GetString("dialog_cloud_save_sync_message"),
            [CLOUD_DOWNLOAD, CLOUD_UPLOAD],
            ["Textures/UI/ui_btn_cloud_save_download", "Textures/UI/ui_btn_cloud_save_upload"],
            "Textures/UI/ui_icon_dialog_exclamation",
            (_, id) => OnGameChosen(id, meta),
            showCancel: false,
            cancelable: false,
            usePassiveMode: true
        );
        while (dialog.Alive() is { IsActive: true })
            yield return Wait.Frame;
    }

    static void OnGameChosen(int id, SaveGameMetaEntity meta)
    {
        var cloud = CloudSaveManager.GetInstance();
        if (id == CLOUD_UPLOAD)
            cloud.CommitSaveGame();
        if (id != CLOUD_DOWNLOAD)
            return;
        Scenes.ShowLoader();
        cloud.TryRestoreSaveGame(PlayerManager.GetInstance().GetPlayerSubId(), meta, static isRestored =>
            Scenes.Load(isRestored ? Scene.LOADER : Scene.MARKET, autoHide: true, noSave: true)
        );
    }

    /// <summary>Opens the chain's brochure in the browser.</summary>
    public void OnBillboardClicked() =>
        NetworkHelper.InternetReachable(
            (isReachable, _) =>
            {
                if (isReachable)
                    PlayerManager.GetInstance().LoadBrochure(OnBrochureLoaded);
                else
                    DialogManager.GetInstance().CreateNoConnectionDialog();
            }
        );

    void OnBrochureLoaded(string? link)
    {
        if (this.Alive() == null)
            return;
        if (string.IsNullOrEmpty(link))
            DialogManager
                .GetInstance()
                .CreateDualDialog(
                    LanguageManager.GetString("dialog_brochure_no_data_error_title"),
                    LanguageManager.GetString("dialog_brochure_no_data_error_message"),
                    UIDialogDual.MODE_POSTIVE,
                    iconResId: SAD
                );
        else
            m_IsPendingBrochureCheck = Host.Links.Open(link);
    }

    /// <summary>Whoever comes back has read it.</summary>
    void CountBrochure()
    {
        if (!m_IsPendingBrochureCheck)
            return;
        m_IsPendingBrochureCheck = false;
        AchievableManager.GetInstance().Increment(AchievableTag.TROPHY_BROCHURE, 1);
    }
}
