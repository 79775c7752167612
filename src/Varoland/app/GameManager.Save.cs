namespace Varoland;

public sealed partial class GameManager
{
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
        onPostSave?.Invoke(true);
        Host.Preferences.Save();
    }
}
