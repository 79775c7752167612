namespace Varoland;

/// <summary>The player's messages. Without an account there are none.</summary>
public sealed class InboxManager : Singleton<InboxManager>
{
    /// <summary>The messages are others than before.</summary>
    public event Action<List<InboxEntity>>? OnInboxUpdated;

    public List<InboxEntity> Items { get; } = [];

    public bool HasNew => GetNewInboxCount() > 0;
    public int GetNewInboxCount() => Items.Count(static i => !i.Noticed);

    public void Add(params ReadOnlySpan<InboxEntity> entities)
    {
        Items.AddRange(entities);
        OnInboxUpdated?.Invoke(Items);
    }

    /// <summary>Friends who can still get a present today.</summary>
    public List<PlayerEntity> GetGiftableFriends() => PlayerManager.GetInstance().GetFriends(FriendshipTag.ACCEPTED);

    public void Load() { }
    public void Save() { }

    public void Clear()
    {
        Items.Clear();
        OnInboxUpdated?.Invoke(Items);
    }
}
