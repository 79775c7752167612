namespace Varoland;

/// <summary>Messages outside the game. They do nothing before the service is there.</summary>
public sealed class CloudMessagingManager : Singleton<CloudMessagingManager>
{
    public bool Initialized => false;

    public void CancelAll() { }
    public void ScheduleLocalNotification(int id, string title, string message, float delay) { }
}
