namespace Varoland;

/// <summary>Reports how the game is used, if the player agreed. No service is connected: reports end here.</summary>
public sealed class TrackingManager : Singleton<TrackingManager>
{
    const string KeyCanSend = "15f3X0gO90";

    public bool CanSend
    {
        get => Options.GetInstance().GetBool(KeyCanSend, true);
        set => Options.GetInstance().SetBool(KeyCanSend, value);
    }

    public void LogEvent(TrackingCategory category, TrackingAction action) { }
    public void LogEvent(TrackingCategory category, TrackingAction action, TrackingLabel label) { }
    public void LogEvent(TrackingCategory category, TrackingAction action, TrackingLabel label, int value) { }

    public void LogEvent(TrackingCategory category, TrackingAction action, TrackingLabel label, CustomDimension dimension,
        string dimensionValue) { }

    /// <summary>How long something took, in milliseconds.</summary>
    public void LogTiming(TimingCategoy category, TimingName timingName, long time) { }

    public void LogScreen(ScreenName screenName) { }
}
