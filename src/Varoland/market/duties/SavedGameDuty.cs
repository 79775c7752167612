namespace Varoland;

/// <summary>
/// Saves the game now and then, here and at the server. Before that takes it, and before anything new begins, it is asked whether it holds a
/// game that goes on in place of this one. Where both have been played the player decides, and what went wrong they are told.
/// </summary>
public sealed class SavedGameDuty : MarketDuty
{
    internal const string EXCLAMATION = "Textures/UI/ui_icon_dialog_exclamation";

    double latestSaveTime;
    double latestScoreTime;
    bool knowsOfFailedSave;

    /// <summary>What can only begin when it is known which game goes on.</summary>
    readonly List<Action> waiting = [];

    /// <summary>So many questions to the server have no answer yet.</summary>
    int comparing;

    /// <summary>The latest one to the player, until they have answered.</summary>
    object? question;
    bool IsAsking => question != null;

    /// <summary>The server hasn't said which game goes on, and is asked again.</summary>
    sealed record Doubt(double Since, double NextTry);

    Doubt? doubt;

    /// <summary>A computer that wakes up has no network for some seconds.</summary>
    const float PATIENCE = 10;

    const float PAUSE = 3;

    /// <summary>Lasts while the player signs out, who is asked nothing else meanwhile.</summary>
    public Leaving? Leaving
    {
        get;
        set
        {
            field = value;
            if (value != null)
                question = null;
        }
    }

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
    /// doesn't answer for a while, this one goes on. What waits already waits once.
    /// </summary>
    public void WhenDecided(Action then)
    {
        if (!waiting.Contains(then))
            waiting.Add(then);
        LetGoOn();
    }

    void LetGoOn()
    {
        if (comparing > 0 || IsAsking || Time.RealNow - doubt?.Since < PATIENCE)
            return;
        var all = waiting.ToList();
        waiting.Clear();
        all.ForEach(static go => go());
    }

    protected override void EachFrame()
    {
        if (doubt == null || Time.RealNow < doubt.NextTry || comparing > 0 || IsAsking)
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
        double begun = Time.RealNow;
        Cloud.Judge(
            (verdict, other) =>
            {
                comparing--;
                if (this.Alive() == null || IsAsking)
                    return;
                bool isOpen = verdict == Verdict.Unknown && Cloud.IsInDoubt;
                doubt = isOpen ? new(doubt?.Since ?? begun, Time.RealNow + PAUSE) : null;
                // Whoever signs out is asked there.
                if (Leaving != null && verdict != Verdict.GoOn)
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
                TheGame.Save(_ => Fetch(other, setsAside: true));
                return;
            }
            // Nobody is asked again meanwhile.
            question = new();
            Cloud.Replace(other, isReplaced =>
            {
                question = null;
                if (isReplaced)
                    Send();
                else if (this.Alive() != null)
                    TellWhyNot();
            });
        });

    void Fetch(SaveGameMetaEntity other, bool setsAside = false)
    {
        Scenes.ShowLoader();
        Cloud.TryRestoreSaveGame(
            ThePlayer.GetPlayerSubId(),
            other,
            isRestored =>
            {
                if (isRestored)
                {
                    Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
                    return;
                }
                Scenes.HideLoader(0);
                TellWhyNot();
            },
            setsAside
        );
    }

    void TellWhyNot()
    {
        if (Cloud.HasDiskRefused)
            TheDialogs.WhenFree(TellOfFullDisk);
        else
            TheDialogs.TellOfNoConnection();
        LetGoOn();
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
            TellOfFullDisk();
    }

    static void TellOfFullDisk() =>
        TheDialogs.CreateDualDialog(
            LanguageManager.GetString("dialog_save_failed_title"),
            LanguageManager.GetString("dialog_save_failed_message"),
            UIDialogDual.MODE_POSTIVE,
            iconResId: EXCLAMATION
        );
}
