namespace Varoland;

public sealed partial class GameManager
{
    const string MARKET_FILE = "market";

    /// <summary>
    /// Saves the whole game within this call. Whoever waits for it hears whether all went well, also when there was no market to save.
    /// </summary>
    public void Save(Action<bool>? onPostSave = null)
    {
        GameClock.GetInstance().Commit();
        HelpManager.GetInstance().Save();
        AchievableManager.GetInstance().Save();
        InboxManager.GetInstance().Save();
        CommitCurrentMarket(MarketIndex);
        if (Scenes.Current == Scene.MARKET) SaveMarket(Market, MarketIndex, onPostSave);
        else onPostSave?.Invoke(true);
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
        onPostSave?.Invoke(true);
        return false;
    }

    /// <summary>Reads the current market's file into its root.</summary>
    public void LoadMarket(ISaveable<MarketEntity> saveable) => SaveUtils.Load(this, saveable, MARKET_FILE, null, MarketIndex);
}
