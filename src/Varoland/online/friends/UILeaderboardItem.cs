using System.Globalization;

namespace Varoland;

/// <summary>What can be done with a player among the ranks.</summary>
public interface ILeaderboardOptionHandler
{
    void OnItemSelected(PlayerEntity player);
    void OnFriendOptionSelected(PlayerEntity player);
}

/// <summary>A player among the ranks.</summary>
public sealed partial class UILeaderboardItem : UIPlayerItem
{
    public const int FRIEND_STATE_NONE = 0;
    public const int FRIEND_STATE_ADD = 1;
    public const int FRIEND_STATE_ACCEPTED = 2;

    Text score = null!;
    SceneObject edge = null!;
    SceneObject friend = null!;
    Button add = null!;

    /// <summary>Above the player's own figures, where nothing can be done.</summary>
    public void Update(PlayerEntity player) => Show(player);

    public void Update(string playerId, PlayerEntity player, int friendState, ILeaderboardOptionHandler handler)
    {
        Show(player, handler.OnItemSelected);
        add.OnTap(() => handler.OnFriendOptionSelected(player));
        score.Value = player.Score.ToString("N0", CultureInfo.CurrentCulture);
        edge.Active = player.Id == playerId;
        add.Object.Active = friendState == FRIEND_STATE_ADD;
        friend.Active = friendState == FRIEND_STATE_ACCEPTED;
    }
}
