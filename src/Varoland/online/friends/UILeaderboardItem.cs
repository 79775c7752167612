using System.Globalization;

namespace Varoland;

/// <summary>What can be done with a player among the ranks.</summary>
public interface ILeaderboardOptionHandler
{
    void OnItemSelected(PlayerEntity player);
    void OnFriendOptionSelected(PlayerEntity player);
}

/// <summary>A player among the ranks.</summary>
public sealed class UILeaderboardItem : UIPlayerItem
{
    public const int FRIEND_STATE_NONE = 0;
    public const int FRIEND_STATE_ADD = 1;
    public const int FRIEND_STATE_ACCEPTED = 2;

    /// <summary>Above the player's own figures, where nothing can be done.</summary>
    public void Update(PlayerEntity player)
    {
        Object.Get<Button>()!.Interactable = false;
        Show(player);
    }

    public void Update(string playerId, PlayerEntity player, int friendState, ILeaderboardOptionHandler handler)
    {
        Wire("", handler.OnItemSelected);
        Wire("Btn_Add", handler.OnFriendOptionSelected);
        Show(player);
        Object.Find("Score")!.Get<Text>()!.Value = player.Score.ToString("N0", CultureInfo.CurrentCulture);
        Object.Find("Edge")!.Active = player.Id == playerId;
        Object.Find("Btn_Add")!.Active = friendState == FRIEND_STATE_ADD;
        Object.Find("Icon_Friend")!.Active = friendState == FRIEND_STATE_ACCEPTED;
    }
}
