namespace Varoland;

/// <summary>The player's picture, the way to all others. It shows as soon as they have said who they are.</summary>
public sealed partial class UIUserAvatar : Component
{
    Text nameText = null!;
    Image picture = null!;
    SceneObject badge = null!;
    Text unread = null!;

    public void Invalidate()
    {
        var player = ThePlayer;
        // Who isn't known to the server yet signs in there.
        Object.Active = player.IsPlayerCreated || !Endpoints.IsHome && player.HasPlayerAvatar();
        if (!Object.Active)
            return;
        nameText.Value = player.GetPlayerName();
        picture.Picture = player.GetPlayerAvatar();
        int news = TheInbox.GetNewInboxCount();
        badge.Active = news > 0;
        unread.Value = Kit.Count(news);
    }
}
