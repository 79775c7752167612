namespace Varoland;

/// <summary>Saves the game now and then, here and at the server, and tells of what went wrong with that.</summary>
public sealed partial class SavedGameDuty : MarketDuty
{
    const string EXCLAMATION = "Textures/UI/ui_icon_dialog_exclamation";

    double latestSaveTime;
    double latestScoreTime;
    bool knowsOfFailedSave;

    /// <summary>What can only begin when it is known which game goes on.</summary>
    readonly List<Action> waiting = [];
    int comparing;
    object? question;

    /// <summary>A computer that wakes up has no network for some seconds.</summary>
    const float PATIENCE = 10;

    const float PAUSE = 3;

    /// <summary>Since when nobody knows which game goes on.</summary>
    double? doubtful;

    /// <summary>When the server is asked again, as it hasn't answered.</summary>
    double? nextTry;

    bool IsAsking => question != null;

    /// <summary>Something waits for the server's word, or for the player's.</summary>
    public bool IsWaiting => waiting.Count > 0;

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
    /// doesn't answer for a while, this one goes on.
    /// </summary>
    public void WhenDecided(Action then)
    {
        waiting.Add(then);
        LetGoOn();
    }

    void LetGoOn()
    {
        if (comparing > 0 || IsAsking || (nextTry != null && Time.RealNow - doubtful < PATIENCE))
            return;
        var all = waiting.ToList();
        waiting.Clear();
        all.ForEach(static go => go());
    }

    protected override void EachFrame()
    {
        if (nextTry is not { } next || Time.RealNow < next || comparing > 0 || IsAsking)
            return;
        LetGoOn();
        Compare(static () => TheInbox.LoadPost());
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
        if (Cloud.IsInDoubt)
            doubtful ??= Time.RealNow;
        Cloud.Judge(
            (verdict, other) =>
            {
                comparing--;
                if (this.Alive() == null || IsAsking)
                    return;
                bool isOpen = verdict == Verdict.Unknown && Cloud.IsInDoubt;
                doubtful = isOpen ? doubtful ?? Time.RealNow : null;
                nextTry = isOpen ? Time.RealNow + PAUSE : null;
                // Whoever signs out is asked there.
                if (isLeaving && verdict != Verdict.GoOn)
                    verdict = Verdict.Unknown;
                switch (verdict)
                {
                    case Verdict.Ask:
                        Ask(() => AskWhichGame(other!));
                        return;
                    case Verdict.TooNew when !Cloud.IsLeftBehind:
                        Ask(static () => Cloud.AskToUpdate(static () => { }));
                        return;
                    case Verdict.Fetch:
                        Fetch(other!);
                        return;
                    case Verdict.GoOn:
                        goOn?.Invoke();
                        break;
                }
                LetGoOn();
            }
        );
    }

    void Ask(Func<UIDialog?> open)
    {
        object mine = question = new();
        StartRoutine(UntilAnswered());

        IEnumerator<Wait> UntilAnswered()
        {
            while (!TheDialogs.IsGoodMoment(Patience.SHORT))
                yield return Wait.Frame;
            if (question != mine)
                yield break;
            var dialog = open();
            while (dialog.Alive() is { IsActive: true })
                yield return Wait.Frame;
            if (question == mine)
                question = null;
            if (!Cloud.IsInDoubt || Cloud.IsLeftBehind)
                LetGoOn();
        }
    }

    UIDialogTwoGames? AskWhichGame(SaveGameMetaEntity other) => TheDialogs.CreateTwoGamesDialog(other, isThisOne =>
        {
            if (!isThisOne)
            {
                Fetch(other);
                return;
            }
            Cloud.Replace(other);
            // Else this would wait for its own end.
            question = null;
            Send();
        });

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

    /// <summary>Before much is played in vain, and once, until saving works again. False if there is nothing new to tell.</summary>
    public bool TellOfFailedSave()
    {
        bool isNew = SaveUtils.HasFailed && !knowsOfFailedSave;
        knowsOfFailedSave = SaveUtils.HasFailed;
        if (isNew)
            TheDialogs.WhenFree(ShowFailedSave);
        return isNew;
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
