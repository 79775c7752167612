namespace Varoland;

/// <summary>A message on the wire.</summary>
public sealed class JsonInbox
{
    public string? Id { get; set; }
    public int NotificationType { get; set; }
    public JsonPlayer? Sender { get; set; }
    public JsonInboxData? Data { get; set; }
    public int NotificationHandledType { get; set; }

    /// <summary>The player doesn't want to see it any more.</summary>
    public bool IsThrown { get; set; }

    /// <summary>There are more letters after this one: where to go on.</summary>
    public long? Next { get; set; }
}

public sealed class JsonInboxList
{
    public List<JsonInbox>? Data { get; set; }
}

/// <summary>All of it is text, also the numbers.</summary>
public sealed class JsonInboxData
{
    public string? RequesterId { get; set; }
    public string? ReceiverId { get; set; }
    public string? GoodsGiven { get; set; }
    public string? GoodsReceived { get; set; }
    public string? TradeId { get; set; }
    public string? TradeStatus { get; set; }
    public string? QuizId { get; set; }
    public string? QuizRequestId { get; set; }
    public string? QuizRequestStatus { get; set; }
    public string? UserId { get; set; }
    public string? OpponentId { get; set; }
    public string? UserPoints { get; set; }
    public string? OpponentPoints { get; set; }
    public string? Standing { get; set; }
}
