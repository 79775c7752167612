namespace Varoland;

/// <summary>A list of players.</summary>
public sealed class UIPlayerList : UIRowList
{
    public IEnumerable<UIPlayerItem> Rows => Shown.Cast<UIPlayerItem>();
    public IEnumerable<PlayerEntity> Players => Rows.Select(static r => r.Player!);

    public void Show<T>(IReadOnlyList<PlayerEntity> players, Action<T, PlayerEntity> fill, float position = 1)
        where T : UIPlayerItem => Show<T, PlayerEntity>(players, fill, position);
}
