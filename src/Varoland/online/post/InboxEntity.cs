using System.Globalization;

namespace Varoland;

/// <summary>What a message is about, by its number on the wire.</summary>
public enum InboxTag
{
    NONE = 0,
    QUIZ_REQUEST = 20,
    QUIZ_DECLINE = 21,
    QUIZ_FINISH = 22,
    FRIEND_REQUEST = 30,
    FRIEND_ACCEPT = 31,
    FRIEND_DECLINE = 32,
    TRADE_REQUEST = 40,
    TRADE_ACCEPT = 41,
    TRADE_DECLINE = 42,
    GIFT_REQUEST = 43,
    GIFT_ACCEPT = 44,
    HOME_BRANCH_WIN = 50,
}

/// <summary>What the player answered.</summary>
public enum InboxOptionTag
{
    PENDING,
    ACCEPTED,
    DECLINED,
}

/// <summary>One message.</summary>
public sealed class InboxEntity : Entity
{
    public const string NAME_NOTIFICATION_TYPE = "NotificationType";

    public long m_Timestamp;
    public InboxTag m_Tag;
    public InboxOptionTag m_Option;
    public PlayerEntity? m_Player;
    public InboxDataEntity m_Data = new();

    /// <summary>Thrown away, perhaps in another of the player's games. Only its goods still count.</summary>
    [NotSaved]
    public bool m_IsThrown;

    public InboxEntity() { }

    public InboxEntity(JsonInbox json)
    {
        (ID, Tag, Option) = (json.Id, (InboxTag)json.NotificationType, (InboxOptionTag)json.NotificationHandledType);
        m_IsThrown = json.IsThrown;
        Player = json.Sender is { } sender ? new(sender) : null;
        Data = new(json.Data ?? new());
    }

    /// <summary>When this machine first got it, in ticks of local time; 0 before.</summary>
    public long Timestamp
    {
        get => m_Timestamp;
        set => m_Timestamp = value;
    }

    public InboxTag Tag
    {
        get => m_Tag;
        set => m_Tag = value;
    }
    public InboxOptionTag Option
    {
        get => m_Option;
        set => m_Option = value;
    }

    /// <summary>The other one: who sent it, or who gets the player's own offer.</summary>
    public PlayerEntity? Player
    {
        get => m_Player;
        set => m_Player = value;
    }

    public InboxDataEntity Data
    {
        get => m_Data;
        set => m_Data = value;
    }
    public bool HasPlayer => !string.IsNullOrEmpty(Player?.Id);

    public override string ToString() =>
        $"Inbox[{RecordText.Inner(base.ToString())}, "
        + $"Timestamp: {new DateTime(Timestamp).ToString("HH:mm dd.MM.yyyy", CultureInfo.InvariantCulture)}, Tag: {Tag}, Option: {Option}, "
        + $"Player: {Player}, Data: {Data}]";
}
