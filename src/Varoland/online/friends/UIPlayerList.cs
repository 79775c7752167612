namespace Varoland;

/// <summary>A list of players.</summary>
public sealed class UIPlayerList : UIRowList
{
    public IEnumerable<UIPlayerItem> Rows => Shown.Cast<UIPlayerItem>();

    /// <summary>All of them, also those who have no row now.</summary>
    public IReadOnlyList<PlayerEntity> Players { get; private set; } = [];

    public void Show<T>(IReadOnlyList<PlayerEntity> players, Action<T, PlayerEntity> fill, float position = 1)
        where T : UIPlayerItem
    {
        Players = players;
        Show<T, PlayerEntity>(players, fill, position);
    }
}
