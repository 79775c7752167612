namespace Varoland;

/// <summary>One save for everything that the player owns, and the way back to an empty game.</summary>
public sealed partial class GameManager
{
    const string MARKET_FILE = "market";
    const string KEY_SAVE_NUMBER = "n7RqLw3ZcD";
    const string KEY_PLAYED_ON = "PLAYED_ON";
    internal const string KEY_LATEST_PLAY = "PLAYED_AT";
    const float SAVE_INTERVAL = 45;
    const float QUIET_SECONDS = 1;
    const float LONGEST_WAIT = 10;

    bool isResetting;

    /// <summary>What happens now is not the player's doing.</summary>
    internal bool IsByItself { get; private set; }

    /// <summary>The market has earned or paid something by itself since it was last saved.</summary>
    bool hasEarned;
    double latestSaveTime;
    double latestDealTime;

    /// <summary>Of those that aren't saved yet.</summary>
    double? firstDealTime;

    /// <summary>Somebody has done something since the market was last saved.</summary>
    static bool HasPlayedOn
    {
        get => TheOptions.GetBool(KEY_PLAYED_ON);
        set
        {
            if (HasPlayedOn != value)
                TheOptions.SetBool(KEY_PLAYED_ON, value);
        }
    }

    /// <summary>What the player had at the latest save.</summary>
    public Belongings SavedBelongings
    {
        get => field ??= Belongings.Collect();
        private set;
    }

    /// <summary>
    /// Saves the whole game within this call, all of it or nothing. The callback hears whether the disk has it.
    /// </summary>
    public void Save(Action<bool>? onPostSave = null)
    {
        // During a reset or a change of scene a save would bring back what is being deleted.
        bool isSaved = !isResetting && !Host.IsSceneChanging && SaveAll(inBackground: false);
        onPostSave?.Invoke(isSaved);
    }

    bool SaveAll(bool inBackground)
    {
        (latestSaveTime, firstDealTime) = (Time.Now, null);
        bool isInMarket = Scenes.Current == Scene.MARKET;
        // If the market can't be saved, its purse must not be either: money for things sold since would come on top of the things.
        if (isInMarket && !Prepare(Market))
            return false;
        bool isMarketSaved = true;
        bool isWritten = SaveUtils.SaveTogether(
            () =>
            {
                GameClock.GetInstance().Commit();
                TheHelp.Save();
                TheAchievables.Save();
                StatisticsManager.GetInstance().Save();
                TheInbox.Save();
                CommitCurrentMarket(MarketIndex);
                if (isInMarket)
                    isMarketSaved = WriteMarket(Market!, MarketIndex);
                CashManager.GetInstance().Commit();
                SavedBelongings = Belongings.Collect();
            },
            inBackground
        );
        return isWritten && isMarketSaved;
    }

    /// <summary>Brings the record up to date, and tells whether it is that of a whole market.</summary>
    bool Prepare(Market? saveable)
    {
        if (saveable is not { IsLoaded: true })
            return false;
        saveable.OnPreSave(saveable.Entity);
        if (saveable.Entity.IsValid())
            return true;
        // No number: the purse of the market's last good save counts if that is loaded again.
        SaveNumber = 0;
        return false;
    }

    /// <summary>Saves a market unless something is wrong with it; then the last good one stays.</summary>
    public bool SaveMarket(Market? saveable, int index, Action<bool>? onPostSave)
    {
        bool isWhole = Prepare(saveable);
        bool isSaved = isWhole && WriteMarket(saveable!, index);
        onPostSave?.Invoke(isSaved);
        return isWhole;
    }

    bool WriteMarket(Market saveable, int index)
    {
        var record = saveable.Entity;
        record.m_SaveNumber = Progress.NextNumber;
        record.m_Purse = CashManager.GetInstance().GetQuantities();
        if (HasPlayedOn)
            LatestPlay = Time.Local;
        (SaveNumber, HasPlayedOn, hasEarned) = (record.m_SaveNumber, false, false);
        return SaveUtils.Save(saveable, MARKET_FILE, null, index);
    }

    /// <summary>All markets of a player share the purse, and each has saves of its own.</summary>
    static string SaveNumberKey => TheGame.MarketIndex is var index and > 0 ? $"{KEY_SAVE_NUMBER}_{index}" : KEY_SAVE_NUMBER;

    /// <summary>Of the latest save.</summary>
    public long SaveNumber
    {
        get => TheOptions.GetLong(SaveNumberKey);
        private set => TheOptions.SetLong(SaveNumberKey, value);
    }

    /// <summary>When somebody last did something in this game, here or elsewhere.</summary>
    public DateTime LatestPlay
    {
        get => !HasPlayedOn && TheOptions.GetLong(KEY_LATEST_PLAY) is > 0 and var date ? new(date) : Time.Local;
        internal set => TheOptions.SetLong(KEY_LATEST_PLAY, value.Ticks);
    }

    internal Progress Progress => new(SaveNumber, HasPlayedOn, hasEarned);

    /// <summary>The player has changed something, paid or not. What is paid tells it itself.</summary>
    public void NotePlaying() => OnDeal(!IsByItself);

    /// <summary>What the market earns and pays by itself, and what follows from an earlier evening, is kept, but nobody has played.</summary>
    public static void WithoutPlaying(Action work)
    {
        var game = TheGame;
        bool before = game.IsByItself;
        game.IsByItself = true;
        try
        {
            work();
        }
        finally
        {
            game.IsByItself = before;
        }
    }

    /// <summary>A game has come from elsewhere, and what its player has takes the place of what is here.</summary>
    internal void GoOnWith(MarketEntity game, Belongings belongings)
    {
        Market?.Observer.Absence.GiveWay();
        // Its player knows the story.
        TheOptions.SetBool(KEY_INTRO_PENDING, false);
        belongings.Unpack();
        (SaveNumber, HasPlayedOn, hasEarned, firstDealTime) = (game.m_SaveNumber, false, false, null);
        SavedBelongings = Belongings.Collect();
    }

    /// <summary>A new game is no later state of the one before, and gets a number of its own.</summary>
    internal void ForgetNumber() => (SaveNumber, HasPlayedOn, hasEarned, firstDealTime) = (0, false, false, null);

    /// <summary>
    /// A market and the purse in the preferences belong together as long as both know the same save. If one of them is older, or comes from
    /// elsewhere, the purse counts that was saved with the market.
    /// </summary>
    internal static void TakePurse(MarketEntity? market)
    {
        if (market == null)
        {
            // The server may still have the one that was lost here, and must not get a new one in its place.
            KnownCopies.Forget();
            TheGame.ForgetNumber();
            CloudSaveManager.GetInstance().Doubt();
            // Whoever lost a market must be able to begin another one.
            int missing = Currency.MONEY.GetDefaultValue() - CashManager.GetValue(Currency.MONEY);
            if (missing > 0)
                WithoutPlaying(() => CashManager.DoTransaction(Currency.MONEY, missing, false));
            return;
        }
        if (market.m_Purse is not { } purse || market.m_SaveNumber == TheGame.SaveNumber)
            return;
        Host.Current.Log.Info("The purse that was saved with the market counts");
        CashManager.GetInstance().Take(purse);
        TheGame.SaveNumber = market.m_SaveNumber;
    }

    void OnDeal(bool isPlaying)
    {
        latestDealTime = Time.Now;
        firstDealTime ??= latestDealTime;
        if (isPlaying)
            HasPlayedOn = true;
        else
            hasEarned = true;
    }

    /// <summary>What the player did is saved as soon as there is a pause, and before long if there is none.</summary>
    bool IsSaveDue =>
        firstDealTime is { } first
            ? Time.Now - latestDealTime >= QUIET_SECONDS || Time.Now - first >= LONGEST_WAIT
            : Time.Now - latestSaveTime >= SAVE_INTERVAL;

    // A program can be ended from outside at any time.
    protected override void EachStep()
    {
        if (
            IsSaveDue
            && Scenes.Current is Scene.MARKET or Scene.BARCODEGAME
            && !SceneLoader.GetInstance().IsActive
            && !isResetting
            && !Host.IsSceneChanging
            && !Host.Storage.IsBusy
        )
            SaveAll(inBackground: true);
    }

    /// <summary>Reads the current market's file into its root.</summary>
    public void LoadMarket(ISaveable<MarketEntity> saveable) => SaveUtils.Load(saveable, MARKET_FILE, null, MarketIndex);

    // ---- reset ----

    /// <summary>Deletes all that the player has and starts the game as if for the first time.</summary>
    public void ResetGame(bool skipIntro)
    {
        if (!isResetting)
            StartRoutine(Reset(skipIntro));
    }

    IEnumerator<Wait> Reset(bool skipIntro)
    {
        isResetting = true;
        SceneLoader.GetInstance().Show();
        yield return Wait.Step;
        Action[] steps =
        [
            // Rewards and dialogs that are still to come belong to the old game.
            () => Market?.Observer.Quests.ShowDueRewards(),
            TheDialogs.Forget,
            // The old market would answer what follows, and its customers pay into the new purse.
            Host.SceneRoot.Destroy,
            static () => Endpoints.Home?.Forget(ThePlayer.GetPlayerId()),
            CloudSaveManager.GetInstance().ForgetBackup,
            static () => RestingGames.Keep(TheOptions.Clear),
            TheLanguage.AskAgain,
            TheHelp.Clear,
            CashManager.GetInstance().Clear,
            TheAchievables.Clear,
            StatisticsManager.GetInstance().Clear,
            TheInbox.Clear,
            static () => SaveUtils.ClearAll(),
            // Else the clock would save the old game's time again.
            GameClock.GetInstance().Restore,
            RestoreCurrentMarket,
            TheDialogs.Forget,
            // To the disk at once, so that a crash can't leave the old game's money in the new one.
            static () => Host.Current.Storage.Save(),
        ];
        foreach (var step in steps)
            Host.Guard(this, step);
        if (skipIntro)
            StartGame(skipIntro);
        else
            Scenes.Load(Scene.LOADER, autoHide: true, noSave: true);
        isResetting = false;
    }
}
