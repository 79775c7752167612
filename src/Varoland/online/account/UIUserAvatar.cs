namespace Varoland;

/// <summary>The player's picture, the way to all others. It shows as soon as the server knows the player.</summary>
public sealed partial class UIUserAvatar : Component
{
    Text nameText = null!;
    Image picture = null!;
    SceneObject badge = null!;
    Text unread = null!;

    public void Invalidate()
    {
        var player = ThePlayer;
        Object.Active = player.IsPlayerCreated;
        if (!player.IsPlayerCreated)
            return;
        nameText.Value = player.GetPlayerName();
        picture.Picture = player.GetPlayerAvatar();
        int news = TheInbox.GetNewInboxCount();
        badge.Active = news > 0;
        unread.Value = $"{news}";
    }
}
