namespace Varoland;

/// <summary>Saves the game now and then, here and at the server, and tells of what went wrong with that.</summary>
public sealed class SavedGameDuty : MarketDuty
{
    const string EXCLAMATION = "Textures/UI/ui_icon_dialog_exclamation";

    double latestSaveTime;
    double latestScoreTime;
    bool knowsOfFailedSave;

    /// <summary>What can only begin when it is known which game goes on.</summary>
    readonly List<Action> waiting = [];
    int comparing;
    Routine? asking;

    bool IsAsking => asking is { IsDone: false };

    static CloudSaveManager Cloud => CloudSaveManager.GetInstance();

    protected override void Started()
    {
        latestSaveTime = latestScoreTime = Time.Now;
        ThePlayer.OnPlayerCreatedEvent.Listen(this, OnPlayerCreatedEvent);
    }

    static void OnPlayerCreatedEvent(PlayerEntity player)
    {
        // In their first minute nothing was saved yet.
        if (ThePlayer.IsSignedIn)
            TheGame.Save(static _ => Cloud.CommitSaveGame());
    }

    public void Update()
    {
        var game = TheGame;
        TellOfFailedSave();
        if (Time.Now - latestSaveTime > game.AutoSaveInterval)
        {
            latestSaveTime = Time.Now;
            Send();
            Host.Log.Info("MarketObserver: Auto save game");
        }
        if (Time.Now - latestScoreTime <= GameManager.USER_SCORE_INTERVAL)
            return;
        latestScoreTime = Time.Now;
        ThePlayer.UpdatePlayerScore(null);
    }

    // ---- another game at the server ----

    /// <summary>
    /// Presents and money for the time away come into the game that goes on, so they wait while the server is asked for another one. If it
    /// doesn't answer, this one goes on.
    /// </summary>
    public void WhenDecided(Action then)
    {
        if (comparing > 0 || IsAsking)
            waiting.Add(then);
        else
            then();
    }

    void LetGoOn()
    {
        var all = waiting.ToList();
        waiting.Clear();
        all.ForEach(static go => go());
    }

    /// <summary>
    /// Goes on with what was played at another machine since, or asks the player if this one has been played, too. If this game goes on, the
    /// callback may send it, or take the goods that come with the post; at home there is no other.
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
        comparing++;
        Cloud.Judge(
            (verdict, other) =>
            {
                comparing--;
                if (this.Alive() == null || IsAsking)
                    return;
                switch (verdict)
                {
                    case Verdict.Ask:
                        asking = StartRoutine(AskWhichGame(other!));
                        return;
                    case Verdict.Fetch:
                        Fetch(other!);
                        return;
                    case Verdict.GoOn:
                        goOn?.Invoke();
                        break;
                }
                // What a later version has saved can't go on here, and must not be lost.
                if (comparing == 0)
                    LetGoOn();
            }
        );
    }

    IEnumerator<Wait> AskWhichGame(SaveGameMetaEntity other)
    {
        while (!TheDialogs.IsGoodMoment(Patience.SHORT))
            yield return Wait.Frame;
        var dialog = TheDialogs.CreateTwoGamesDialog(other, isThisOne =>
        {
            if (!isThisOne)
            {
                Fetch(other);
                return;
            }
            Cloud.Replace(other);
            // Else this would wait for its own end.
            asking = null;
            Send();
        });
        while (dialog.Alive() is { IsActive: true })
            yield return Wait.Frame;
        if (!Cloud.IsInDoubt)
            LetGoOn();
    }

    void Fetch(SaveGameMetaEntity other)
    {
        Scenes.ShowLoader();
        Cloud.TryRestoreSaveGame(ThePlayer.GetPlayerSubId(), other, isRestored =>
        {
            if (isRestored)
            {
                Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
                return;
            }
            Scenes.HideLoader(0);
            TheDialogs.TellOfNoConnection();
            LetGoOn();
        });
    }

    /// <summary>Saves the game and brings it to the server, unless that holds another one.</summary>
    public void Send() =>
        TheGame.Save(isSaved =>
        {
            if (isSaved)
                Compare(static () => Cloud.CommitSaveGame());
        });

    /// <summary>Sends what was saved since the last copy.</summary>
    public void SendNews()
    {
        if (!Endpoints.IsHome && ThePlayer.IsSignedIn && KnownCopies.IsOutdated)
            Compare(static () => Cloud.CommitSaveGame());
    }

    /// <summary>
    /// The player signs out, and this may be the only copy of what they did. The listener hears whether the server holds the game that goes
    /// on.
    /// </summary>
    public void Deliver(Action<bool> listener) =>
        TheGame.Save(isSaved =>
        {
            if (!isSaved || !KnownCopies.IsOutdated)
                listener(isSaved);
            else
                Cloud.Judge(
                    (verdict, other) =>
                    {
                        switch (verdict)
                        {
                            case Verdict.GoOn:
                                Cloud.CommitSaveGame(true, listener);
                                break;
                            case Verdict.Ask:
                                AskBeforeLeaving(other!, listener);
                                break;
                            default:
                                listener(verdict == Verdict.Fetch);
                                break;
                        }
                    }
                );
        });

    static void AskBeforeLeaving(SaveGameMetaEntity other, Action<bool> listener) => TheDialogs.CreateTwoGamesDialog(other, isThisOne =>
        {
            if (isThisOne)
            {
                Cloud.Replace(other);
                Cloud.CommitSaveGame(true, listener);
            }
            else
                listener(true);
        });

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
