namespace Varoland;

/// <summary>One save for everything that the player owns, and the way back to an empty game.</summary>
public sealed partial class GameManager
{
    const string MARKET_FILE = "market";

    bool isResetting;

    /// <summary>
    /// Saves the whole game within this call. Whoever waits for it hears whether the market's file was written; in other scenes, where
    /// there is none, whether the rest was saved.
    /// </summary>
    public void Save(Action<bool>? onPostSave = null)
    {
        if (isResetting || Host.IsSceneChanging)
        {
            // What is being deleted or replaced must not come back.
            onPostSave?.Invoke(false);
            return;
        }
        GameClock.GetInstance().Commit();
        CashManager.GetInstance().Commit();
        HelpManager.GetInstance().Save();
        AchievableManager.GetInstance().Save();
        StatisticsManager.GetInstance().Save();
        InboxManager.GetInstance().Save();
        CommitCurrentMarket(MarketIndex);
        if (Scenes.Current == Scene.MARKET)
            SaveMarket(Market, MarketIndex, onPostSave);
        else
            onPostSave?.Invoke(true);
        Host.Preferences.Save();
    }

    /// <summary>Saves a market unless something is wrong with it; then the last good one stays.</summary>
    public bool SaveMarket(Market? saveable, int index, Action<bool>? onPostSave)
    {
        if (saveable is { IsLoaded: true })
        {
            saveable.OnPreSave(saveable.Entity);
            if (saveable.Entity.IsValid())
            {
                SaveUtils.Save(this, saveable, MARKET_FILE, null, index, onPostSave);
                return true;
            }
        }
        onPostSave?.Invoke(false);
        return false;
    }

    /// <summary>Reads the current market's file into its root.</summary>
    public void LoadMarket(ISaveable<MarketEntity> saveable) => SaveUtils.Load(this, saveable, MARKET_FILE, null, MarketIndex);

    // ---- reset ----

    /// <summary>Deletes all that the player has and starts the game as if for the first time.</summary>
    public void ResetGame(bool skipIntro, bool clearTranslations = false)
    {
        if (!isResetting)
            StartRoutine(Reset(skipIntro));
    }

    IEnumerator<Wait> Reset(bool skipIntro)
    {
        isResetting = true;
        SceneLoader.GetInstance().Show();
        Action[] steps =
        [
            Options.GetInstance().Clear,
            HelpManager.GetInstance().Clear,
            CashManager.GetInstance().Clear,
            AchievableManager.GetInstance().Clear,
            StatisticsManager.GetInstance().Clear,
            InboxManager.GetInstance().Clear,
            static () => SaveUtils.ClearAll(),
            // The clock in memory would write the old time back.
            GameClock.GetInstance().Restore,
            RestoreCurrentMarket,
        ];
        foreach (var step in steps)
        {
            Host.Guard(this, step);
            yield return Wait.Step;
        }
        StartGame(skipIntro);
        isResetting = false;
    }
}
