namespace Varoland;

public enum FriendshipTag
{
    PENDING,
    ACCEPTED,
    DECLINED,
    BLOCKED,
}

/// <summary>A tie between two players: who asked, who was asked, and what came of it.</summary>
public sealed class FriendshipEntity : IEquatable<FriendshipEntity>
{
    public string? SenderId { get; set; }
    public string? RecipientId { get; set; }
    public FriendshipTag State { get; set; }

    /// <summary>The other one, if known.</summary>
    public PlayerEntity? Player { get; set; }

    public bool HasPlayer => Player != null;

    public void Set(FriendshipEntity other) =>
        (SenderId, RecipientId, State, Player) = (other.SenderId, other.RecipientId, other.State, other.Player);

    public bool Contains(string? playerId) => SenderId == playerId || RecipientId == playerId;

    public string ToJson() => WireFormat.Write(new JsonFriendship(this));

    /// <summary>The same two players in the same direction.</summary>
    public bool Equals(FriendshipEntity? other) => other != null && SenderId == other.SenderId && RecipientId == other.RecipientId;

    public override bool Equals(object? other) => Equals(other as FriendshipEntity);

    // Mutable, so a hash code would be wrong: friendships are never keys.
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"Friendship[SenderId: {SenderId}, RecipientId: {RecipientId}, State: {State}, Player: {Player}]";
}

/// <summary>A tie on the wire.</summary>
public sealed class JsonFriendship(FriendshipEntity friendship)
{
    public string? RequesterId { get; } = friendship.SenderId;
    public string? ReceiverId { get; } = friendship.RecipientId;
    public int FriendshipStatus { get; } = (int)friendship.State;
}
