using System.Data.Common;
using System.Globalization;
using System.Text.Json;
using Microsoft.AspNetCore.Mvc;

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

static class NotificationExtensions
{
    /// <summary>Leaves a message for a player.</summary>
    public static void Notify(
        this Database data,
        string receiver,
        string sender,
        NotificationType type,
        NotificationData about,
        string? id = null,
        int handled = 0
    )
    {
        // Neighbours need no post.
        if (MadeUpPlayers.IsMadeUp(receiver))
            return;
        data.Write(
            $"""
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select coalesce(max(number), 0) + 1, {id ?? Guid.NewGuid().ToString("N")}, {receiver}, {sender}, {type}, {about.TradeId},
                {JsonSerializer.Serialize(about)}, {handled}
            from letters
            """
        );
    }

    /// <summary>The same question lies there already and wants an answer.</summary>
    public static bool HasOpenLetter(this Database data, string receiver, string sender, NotificationType type) =>
        data.Number($"select count(*) from letters where receiver = {receiver} and sender = {sender} and type = {type} and handled = 0")
        > 0;
}

/// <summary>The players' messages.</summary>
sealed class Notifications : IKeepingResource
{
    const int UNANSWERED = 0;

    internal sealed record Answer(string NotificationId, string HandledType);

    internal sealed record Rubbish(string UserId, string[] NotificationIds);

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapGet("/notifications", (string userId) => Results.Ok(
                    data.Read(
                            $"""
                            select letters.*, trades.status as trade_status from letters left join trades on trades.id = letters.trade
                            where letters.receiver = {userId} order by number
                            """,
                            static row => new
                            {
                                Id = row.Text("id"),
                                NotificationType = row.Int("type"),
                                Sender = row.Text("sender"),
                                // How the trade stands now, not how it stood when the letter was written.
                                Data = row["trade_status"] is long status ? About(row) with { TradeStatus = $"{status}" } : About(row),
                                NotificationHandledType = row.Int("handled"),
                            }
                        )
                        .ConvertAll(letter => new
                        {
                            letter.Id,
                            letter.NotificationType,
                            Sender = Players.Find(data, letter.Sender)?.ForOthers(),
                            letter.Data,
                            letter.NotificationHandledType,
                        })
                ))
            .For<string>(data, static userId => userId);

        api.MapPut("/notifications", (Answer answer) =>
            {
                if (!int.TryParse(answer.HandledType, out int handled))
                    return Results.BadRequest();
                return data.Write($"update letters set handled = {handled} where id = {answer.NotificationId}") > 0
                    ? Results.Ok()
                    : Results.NotFound();
            })
            .For<Answer>(data, answer =>
                data.Read($"select receiver from letters where id = {answer.NotificationId}", static row => row.GetString(0))
                    .FirstOrDefault()
            );

        api.MapDelete("/notifications", ([FromBody] Rubbish rubbish) =>
            {
                foreach (string id in rubbish.NotificationIds)
                {
                    var thrown = data.Read(
                        $"select * from letters where id = {id} and receiver = {rubbish.UserId} and handled = {UNANSWERED}",
                        static row => (Type: (NotificationType)row.Int("type"), About: About(row))
                    );
                    if (thrown is [var (type, about)])
                        if (Trades.BringGoods(data, type, about.TradeId))
                            continue;
                        else if (type == NotificationType.TradeOffered)
                            Trades.Decline(data, about.TradeId);
                        else if (type == NotificationType.QuizAsked)
                            Quizzes.Decline(data, int.Parse(about.QuizRequestId, CultureInfo.InvariantCulture));
                    data.Write($"delete from letters where id = {id} and receiver = {rubbish.UserId}");
                }
            })
            .For<Rubbish>(data, static rubbish => rubbish.UserId);
    }

    static NotificationData About(DbDataReader row) => JsonSerializer.Deserialize<NotificationData>(row.Text("data"))!;
}
