namespace Backend;

public enum NotificationType
{
    QuizAsked = 20,
    QuizDeclined = 21,
    QuizFinished = 22,
    FriendAsked = 30,
    FriendAccepted = 31,
    FriendDeclined = 32,
    TradeOffered = 40,
    TradeAccepted = 41,
    TradeDeclined = 42,
    GiftSent = 43,
    GiftAccepted = 44,
    HomeStoreWon = 50,
}

/// <summary>What a message tells of; all of it is text.</summary>
public sealed record NotificationData
{
    public string RequesterId { get; init; } = "";
    public string ReceiverId { get; init; } = "";
    public string GoodsGiven { get; init; } = "";
    public string GoodsReceived { get; init; } = "";
    public string TradeId { get; init; } = "";
    public string TradeStatus { get; init; } = "";
    public string QuizId { get; init; } = "";
    public string QuizRequestId { get; init; } = "";
    public string QuizRequestStatus { get; init; } = "";
    public string UserId { get; init; } = "";
    public string OpponentId { get; init; } = "";
    public string UserPoints { get; init; } = "";
    public string OpponentPoints { get; init; } = "";
    public string Standing { get; init; } = "";
}

sealed record Notification(string Id, string ForId, string SenderId, NotificationType NotificationType, NotificationData Data)
{
    public int NotificationHandledType { get; set; }
}

static class NotificationExtensions
{
    /// <summary>Leaves a message for a player.</summary>
    public static void Notify(this Store store, string receiverId, string senderId, NotificationType type, NotificationData data) =>
        store.All<Notification>().Add(new(Guid.NewGuid().ToString("N"), receiverId, senderId, type, data));
}

/// <summary>The players' messages.</summary>
sealed class Notifications : IResource
{
    internal sealed record Answer(string NotificationId, string HandledType);

    public void Map(RouteGroupBuilder api, Store store)
    {
        var all = store.All<Notification>();

        api.MapGet("/notifications", (string userId) => Results.Ok(
                all.Where(n => n.ForId == userId)
                    .Select(n => new
                    {
                        n.Id,
                        n.NotificationType,
                        Sender = store.All<Player>().Find(p => p.ID == n.SenderId)?.ForOthers(),
                        n.Data,
                        n.NotificationHandledType,
                    })
            ));

        api.MapPut("/notifications", (Answer answer) =>
        {
            if (all.Find(n => n.Id == answer.NotificationId) is not { } found)
                return Results.NotFound();
            if (!int.TryParse(answer.HandledType, out int handled))
                return Results.BadRequest();
            found.NotificationHandledType = handled;
            return Results.Ok();
        });
    }
}
