namespace Varoland;

/// <summary>The player's friends, as far as they were asked for in this run. In all ties made here the player stands first.</summary>
public sealed partial class PlayerManager
{
    readonly FriendshipWebService m_FriendshipService = new();
    readonly List<FriendshipEntity> m_Friendships = [];

    /// <summary>Those of which the server is just hearing.</summary>
    readonly List<FriendshipEntity> beingTold = [];

    /// <summary>Lists of friends that the server was asked for.</summary>
    int lists;

    /// <summary>Whom the player has removed, each with the last list that may still name them.</summary>
    readonly Dictionary<string, int> removed = [];

    /// <summary>The server has told who they are, which it is asked with the post.</summary>
    public Event<Action> OnFriendsLoaded { get; } = new();

    public bool HasFriends => GetFriends(FriendshipTag.ACCEPTED).Count > 0;

    FriendshipEntity TieTo(PlayerEntity player, FriendshipTag state) =>
        new()
        {
            SenderId = GetPlayerId(),
            RecipientId = player.Id,
            State = state,
            Player = player,
        };

    public List<FriendshipEntity> GetFriendships() => m_Friendships;

    public bool AddFriendship(PlayerEntity player, FriendshipTag state) => AddFriendship(TieTo(player, state));

    public bool AddFriendship(FriendshipEntity friendship)
    {
        if (m_Friendships.Contains(friendship))
            return false;
        m_Friendships.Add(friendship);
        return true;
    }

    /// <summary>The other one has answered.</summary>
    public void SetFriendship(PlayerEntity player, FriendshipTag state)
    {
        if (m_Friendships.Find(f => f.Contains(player.Id)) is { } known)
            (known.Player, known.State) = (player, state);
        else
            AddFriendship(player, state);
    }

    public bool RemoveFriendship(FriendshipEntity friendship) => m_Friendships.Remove(friendship);

    /// <summary>Adds those who are new.</summary>
    public void UpdateFriendships(IEnumerable<PlayerEntity> players, FriendshipTag state)
    {
        foreach (var player in players)
            if (!IsFriend(player.Id))
                AddFriendship(player, state);
    }

    public List<PlayerEntity> GetFriends(FriendshipTag state) =>
        [.. m_Friendships.Where(f => f.HasPlayer && f.State == state).Select(static f => f.Player!)];

    public PlayerEntity? GetFriend(string? id) => GetFriends(FriendshipTag.ACCEPTED).Find(p => p.Id == id);

    public PlayerEntity? GetFriendOrPlayer(string? id) => id == GetPlayerId() ? GetPlayer() : GetFriend(id);

    /// <summary>In one of the states, or in any when none is named.</summary>
    public bool IsFriend(string? id, params FriendshipTag[]? states) =>
        m_Friendships.Exists(f => f.SenderId == id || f.RecipientId == id && (states is not { Length: > 0 } || states.Contains(f.State)));

    // ---- at the server ----

    public void SearchPlayers(string text, Action<List<PlayerEntity>?>? callback) =>
        m_FriendshipService.SearchFriends(text, found => callback?.Invoke(found?.Data));

    public void LoadFriends(Action<List<PlayerEntity>?>? listener) => LoadFriends(GetPlayerId(), listener);

    void LoadFriends(string id, Action<List<PlayerEntity>?>? listener)
    {
        var before = m_Friendships.FindAll(f => f.State == FriendshipTag.ACCEPTED && !beingTold.Contains(f));
        int list = ++lists;
        m_FriendshipService.GetFriends(id, found =>
        {
            if (GetPlayerId() != id)
                found = null;
            found?.Data.RemoveAll(p => list <= removed.GetValueOrDefault(p.Id ?? ""));
            var friends = found?.Data ?? [];
            // Who isn't among them has ended it. The server may not have known yet of those who have become friends since.
            if (found != null)
                m_Friendships.RemoveAll(f => before.Contains(f) && !friends.Exists(p => f.Contains(p.Id)));
            // Their ranks have changed since, and requests that were open have been accepted.
            foreach (var known in m_Friendships)
                if (friends.Find(p => p.Id == known.Player?.Id) is { } player)
                    (known.Player, known.State) = (player, FriendshipTag.ACCEPTED);
            UpdateFriendships(friends, FriendshipTag.ACCEPTED);
            if (found != null)
                OnFriendsLoaded.Tell();
            listener?.Invoke(found?.Data);
        });
    }

    // What the server refuses is taken back, unless more has become of it meanwhile.

    public void AddFriend(PlayerEntity player, bool forceFriendship, Action<bool, FriendshipEntity?>? listener)
    {
        var friendship = TieTo(player, forceFriendship ? FriendshipTag.ACCEPTED : FriendshipTag.PENDING);
        var asked = friendship.State;
        bool isNew = AddFriendship(friendship);
        beingTold.Add(friendship);
        m_FriendshipService.AddFriend(friendship, (isAdded, added) =>
        {
            beingTold.Remove(friendship);
            if (!isAdded && isNew && friendship.State == asked)
                RemoveFriendship(friendship);
            listener?.Invoke(isAdded, added);
            if (!isAdded)
                return;
            TheAchievables.Increment(AchievableTag.TROPHY_SOCIAL_FRIENDS, 1);
            // Neighbours say yes at once.
            if (Endpoints.IsHome)
                LoadFriends(null);
        });
    }

    public void UpdateFriend(PlayerEntity player, FriendshipTag state, Action<bool, FriendshipEntity?>? listener)
    {
        var friendship = m_Friendships.Find(f => f.Contains(player.Id)) ?? TieTo(player, state);
        var before = friendship.State;
        friendship.State = state;
        beingTold.Add(friendship);
        m_FriendshipService.UpdateFriend(friendship, (isSent, updated) =>
        {
            beingTold.Remove(friendship);
            if (!isSent && friendship.State == state)
                friendship.State = before;
            listener?.Invoke(isSent, updated);
        });
    }

    public void RemoveFriend(PlayerEntity player, Action<bool>? listener)
    {
        var friendship = m_Friendships.Find(f => f.Contains(player.Id)) ?? TieTo(player, FriendshipTag.ACCEPTED);
        bool wasKnown = RemoveFriendship(friendship);
        string id = GetPlayerId();
        removed[player.Id ?? ""] = int.MaxValue;
        m_FriendshipService.RemoveFriend(friendship, isRemoved =>
        {
            removed[player.Id ?? ""] = isRemoved ? lists : 0;
            if (!isRemoved && wasKnown && GetPlayerId() == id)
                AddFriendship(friendship);
            listener?.Invoke(isRemoved);
        });
    }
}
