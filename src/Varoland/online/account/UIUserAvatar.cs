namespace Varoland;

/// <summary>The player's picture, the way to all others. It shows as soon as the server knows the player.</summary>
public sealed class UIUserAvatar : Component
{
    public void Invalidate()
    {
        var player = PlayerManager.GetInstance();
        Object.Active = player.IsPlayerCreated;
        if (!player.IsPlayerCreated)
            return;
        Object.Find("Name")!.Get<Text>()!.Value = player.GetPlayerName();
        Object.Find("Avatar")!.Get<Image>()!.Picture = player.GetPlayerAvatar();
        int unread = InboxManager.GetInstance().GetNewInboxCount();
        var badge = Object.Find("Badge")!;
        badge.Active = unread > 0;
        badge.Below<Text>(inactive: true)!.Value = $"{unread}";
    }
}
