namespace Varoland;

/// <summary>A message to the player, and what kind of post it is about.</summary>
public sealed record ReceivedNotification(string Title, string Text, InboxTag Tag, InboxEntity? Letter = null);

/// <summary>
/// Does for a desktop what the messages of a phone do: tells players who look at other windows what is new, and reminds them of the market.
/// </summary>
public sealed class CloudMessagingManager : Singleton<CloudMessagingManager>
{
    const string KEY_WANTED = "4j06C448jI";

    (string Title, string Text, DateTime Due)? scheduled;

    public Event<Action<ReceivedNotification>> OnMessageReceived { get; } = new();

    /// <summary>The player looks at something else.</summary>
    public bool IsAway { get; private set; }

    public bool IsWanted
    {
        get => TheOptions.GetBool(KEY_WANTED, true);
        set
        {
            TheOptions.SetBool(KEY_WANTED, value);
            if (value)
                GameManager.SetupNotifications();
            else
                CancelAll();
        }
    }

    public void Receive(ReceivedNotification message)
    {
        if (!IsWanted)
            return;
        Host.Log.Info($"CloudMessagingManager - Received: {message.Tag}");
        if (IsAway)
            Host.Notices.Show(message.Title, message.Text);
        else
            OnMessageReceived.Tell(message);
    }

    /// <summary>Shown at once, for developers.</summary>
    public void CreateLocalNotification(string title, string text) => Host.Notices.Show(title, text);

    /// <summary>Shown when it is due and the player looks at something else.</summary>
    public void ScheduleLocalNotification(string title, string text, TimeSpan delay) => scheduled = (title, text, Time.Local + delay);

    public void CancelAll() => scheduled = null;

    protected override void EachFrame()
    {
        if (!IsAway || scheduled is not var (title, text, due) || Time.Local < due)
            return;
        scheduled = null;
        if (IsWanted)
            Host.Notices.Show(title, text);
    }

    protected override void AppFocused(bool focused) => SetAway(!focused);

    protected override void AppPaused(bool paused) => SetAway(paused);

    /// <summary>Time counts from the last look at the game.</summary>
    void SetAway(bool isAway)
    {
        if (isAway && !IsAway && IsWanted && TheGame.Market != null)
            GameManager.SetupNotifications();
        IsAway = isAway;
    }
}
