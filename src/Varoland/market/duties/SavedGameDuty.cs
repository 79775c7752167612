namespace Varoland;

/// <summary>Saves the game now and then, here and at the server, and tells of what went wrong with that.</summary>
public sealed class SavedGameDuty : MarketDuty
{
    const int CLOUD_DOWNLOAD = 10;
    const int CLOUD_UPLOAD = 11;
    const string EXCLAMATION = "Textures/UI/ui_icon_dialog_exclamation";

    double latestSaveTime;
    double latestScoreTime;
    bool knowsOfFailedSave;

    /// <summary>When a game was left at the server that the player doesn't want.</summary>
    DateTime declined;
    Routine? asking;

    bool IsAsking => asking is { IsDone: false };

    protected override void Started()
    {
        latestSaveTime = latestScoreTime = Time.Now;
        ThePlayer.OnPlayerCreatedEvent.Listen(this, OnPlayerCreatedEvent);
    }

    static void OnPlayerCreatedEvent(PlayerEntity player)
    {
        // In their first minute nothing was saved yet.
        if (ThePlayer.IsSignedIn)
            TheGame.Save(static _ => CloudSaveManager.GetInstance().CommitSaveGame());
    }

    public void Update()
    {
        var game = TheGame;
        TellOfFailedSave();
        if (Time.Now - latestSaveTime > game.AutoSaveInterval)
        {
            latestSaveTime = Time.Now;
            game.Save(isSaved =>
            {
                if (isSaved)
                    Compare(static () => CloudSaveManager.GetInstance().CommitSaveGame());
            });
            Host.Log.Info("MarketObserver: Auto save game");
        }
        if (Time.Now - latestScoreTime <= GameManager.USER_SCORE_INTERVAL)
            return;
        latestScoreTime = Time.Now;
        ThePlayer.UpdatePlayerScore(null);
    }

    // ---- a newer game at the server ----

    /// <summary>
    /// Asks which game shall go on if another machine left a newer one at the server; at home there is none. If it is this one, the callback
    /// may send it there, or take the goods that come with the post.
    /// </summary>
    public void Compare(Action? goOn = null)
    {
        if (IsAsking || !ThePlayer.IsSignedIn)
            return;
        if (Endpoints.IsHome)
        {
            goOn?.Invoke();
            return;
        }
        var cloud = CloudSaveManager.GetInstance();
        cloud.LoadMetaData(meta =>
        {
            if (this.Alive() == null || meta == null || IsAsking || !ThePlayer.IsSignedIn)
                return;
            bool isOther = CloudSaveManager.IsFromElsewhere(meta) && meta.Date != declined;
            Host.Log.Info($"Check Version: {Game.Version} >= {meta.Version} ? (another game of {meta.Date:s} ? {isOther})");
            if (!isOther)
                goOn?.Invoke();
            // What a later version has saved can't go on here, and must not be lost.
            else if (CloudSaveManager.CanRead(meta))
                asking = StartRoutine(AskWhichGame(meta));
        });
    }

    IEnumerator<Wait> AskWhichGame(SaveGameMetaEntity meta)
    {
        var dialogs = TheDialogs;
        while (!dialogs.IsGoodMoment(Patience.SHORT))
            yield return Wait.Frame;
        var dialog = dialogs.CreateMultiChoiceDialog(
            LanguageManager.GetString("dialog_cloud_save_sync_title"),
            LanguageManager.GetString("dialog_cloud_save_sync_message"),
            [CLOUD_DOWNLOAD, CLOUD_UPLOAD],
            ["Textures/UI/ui_btn_cloud_save_download", "Textures/UI/ui_btn_cloud_save_upload"],
            EXCLAMATION,
            (_, id) => OnGameChosen(id, meta),
            showCancel: false,
            cancelable: false,
            usePassiveMode: true
        );
        while (dialog.Alive() is { IsActive: true })
            yield return Wait.Frame;
    }

    void OnGameChosen(int id, SaveGameMetaEntity meta)
    {
        var cloud = CloudSaveManager.GetInstance();
        if (id == CLOUD_UPLOAD)
        {
            declined = meta.Date;
            cloud.CommitSaveGame();
        }
        if (id != CLOUD_DOWNLOAD)
            return;
        Scenes.ShowLoader();
        cloud.TryRestoreSaveGame(ThePlayer.GetPlayerSubId(), meta, static isRestored =>
        {
            if (isRestored)
            {
                Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
                return;
            }
            Scenes.HideLoader(0);
            TheDialogs.TellOfNoConnection();
        });
    }

    // ---- files ----

    /// <summary>A player who finds less than was left is told why, before anything else.</summary>
    public static void TellOfDamagedSaves(Action then)
    {
        if (SaveUtils.Damaged is not [var file, ..])
        {
            then();
            return;
        }
        string kind = file.IsRecovered ? "damaged" : "lost";
        SaveUtils.ForgetDamaged();
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString($"dialog_save_{kind}_title"),
            LanguageManager.GetString($"dialog_save_{kind}_message", file.KeptAs),
            UIDialogDual.MODE_POSTIVE,
            iconResId: EXCLAMATION,
            listener: (_, _) => then()
        );
    }

    /// <summary>Before much is played in vain, and once, until saving works again.</summary>
    void TellOfFailedSave()
    {
        bool isNew = SaveUtils.HasFailed && !knowsOfFailedSave;
        knowsOfFailedSave = SaveUtils.HasFailed;
        if (isNew)
            TheDialogs.WhenFree(ShowFailedSave);
    }

    static void ShowFailedSave()
    {
        // It may have been a matter of seconds.
        if (SaveUtils.HasFailed)
            TheDialogs.CreateDualDialog(
                LanguageManager.GetString("dialog_save_failed_title"),
                LanguageManager.GetString("dialog_save_failed_message"),
                UIDialogDual.MODE_POSTIVE,
                iconResId: EXCLAMATION
            );
    }
}
