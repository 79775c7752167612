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
    const int MOST_READ = 1000;

    /// <summary>From one friend: more than a present each day for half a year.</summary>
    const int MOST_OPEN = 200;

    /// <summary>From all friends together. Made-up ones could fill the disk.</summary>
    const int MOST_WAITING = 10_000;

    /// <summary>From one friend when half of that is taken, so that some of them don't keep out the others.</summary>
    const int FAIR_SHARE = MOST_WAITING / 2 / Friendships.MOST_FRIENDS;

    /// <summary>From people who aren't friends yet. Whoever comes later finds room: an earlier one has to ask again.</summary>
    const int MOST_QUESTIONS = 200;

    /// <summary>Leaves a message for a player.</summary>
    public static void Notify(this Database data, string receiver, string sender, NotificationType type, NotificationData about)
    {
        // Neighbours need no post.
        if (MadeUpPlayers.IsMadeUp(receiver))
            return;
        data.Write(
            $"""
            insert into letters (number, id, receiver, sender, type, trade, data, handled)
            select coalesce(max(number), 0) + 1, {Guid.NewGuid().ToString("N")}, {receiver}, {sender}, {type}, {about.TradeId},
                {JsonSerializer.Serialize(about)}, 0
            from letters
            """
        );
        // Old news, and what was answered long ago, is thrown away for those who never do it. With the plus, the letters themselves aren't read.
        data.Write(
            $"""
            delete from letters where number in
            (
                select number from letters where receiver = {receiver} and (handled <> 0 or type not in
                    ({NotificationType.QuizAsked}, {NotificationType.FriendAsked}, {NotificationType.TradeOffered}, {NotificationType.GiftSent}))
                order by +number desc limit -1 offset {MOST_READ}
            )
            """
        );
        if (type == NotificationType.FriendAsked)
            data.Write(
                $"""
                delete from letters where number in
                (
                    select number from letters where receiver = {receiver} and type = {type} and handled = 0
                    order by +number desc limit -1 offset {MOST_QUESTIONS}
                )
                """
            );
    }

    /// <summary>So many questions to a player wait for an answer that more would only take room.</summary>
    public static bool HasManyOpenLetters(this Database data, string receiver, string sender) =>
        data.Number(
            $"""
            select total(sender = {sender}) >= iif(count(*) < {MOST_WAITING / 2}, {MOST_OPEN}, {FAIR_SHARE}) or count(*) >= {MOST_WAITING}
            from letters where receiver = {receiver} and handled = 0 and type in
                ({NotificationType.QuizAsked}, {NotificationType.FriendAsked}, {NotificationType.TradeOffered}, {NotificationType.GiftSent})
            """
        ) > 0;

    /// <summary>The same question lies there already and wants an answer.</summary>
    public static bool HasOpenLetter(this Database data, string receiver, string sender, NotificationType type) =>
        data.Number($"select count(*) from letters where receiver = {receiver} and sender = {sender} and type = {type} and handled = 0")
        > 0;
}

/// <summary>The players' messages.</summary>
sealed class Notifications : IKeepingResource
{
    const int UNANSWERED = 0;

    /// <summary>Of those about trades. A player who goes on with another of their games must still hear what became of these.</summary>
    const int MOST_REMEMBERED = 50;

    /// <summary>So many letters are read in one turn. The game could take in far more.</summary>
    const int PIECE = 100;

    /// <summary>No game writes as much. Some that were changed once did.</summary>
    const int LONGEST = 10_000;

    sealed record Letter(string Id, NotificationType Type, string Sender, NotificationData About, int Handled, bool IsThrown);

    internal sealed record Answer(string NotificationId, string HandledType);

    internal sealed record Rubbish(string UserId, string[] NotificationIds);

    public void Map(RouteGroupBuilder api, Database data)
    {
        // Who isn't known here has no empty post, but none: the game would take it for that of another server.
        api.MapGet("/notifications", (string userId, bool? withThrown, long? after) =>
                Players.Find(data, userId) == null ? Results.NotFound() : Results.Ok(Find(data, userId, withThrown == true, after ?? 0))
            )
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
                        $"select *, null as trade_status from letters where id = {id} and receiver = {rubbish.UserId} and handled = {UNANSWERED}",
                        row => Understand(data, row)
                    );
                    if (thrown is [{ } letter])
                        if (Trades.BringGoods(data, letter.Type, letter.About.TradeId))
                            continue;
                        else if (letter.Type == NotificationType.TradeOffered)
                            Trades.Decline(data, letter.About.TradeId);
                        else if (letter.Type == NotificationType.QuizAsked)
                            Quizzes.Decline(data, int.Parse(letter.About.QuizRequestId, CultureInfo.InvariantCulture));
                    data.Write($"update letters set thrown = 'yes' where id = {id} and receiver = {rubbish.UserId}");
                }
                data.Write(
                    $"""
                    delete from letters where receiver = {rubbish.UserId} and thrown <> '' and id not in
                    (
                        select id from letters
                        where receiver = {rubbish.UserId} and thrown <> ''
                            and type in ({NotificationType.TradeOffered}, {NotificationType.TradeAccepted}, {NotificationType.TradeDeclined})
                        order by number desc limit {MOST_REMEMBERED}
                    )
                    """
                );
            })
            .For<Rubbish>(
                data,
                static rubbish => rubbish.UserId,
                static rubbish => rubbish.NotificationIds.Length <= GameServer.MOST_THROWN_AT_ONCE
            );
    }

    /// <summary>The oldest of those after a number. The last one says where to go on.</summary>
    static List<object> Find(Database data, string receiver, bool withThrown, long after)
    {
        var rows = data.Read(
            $"""
            select letters.*, trades.status as trade_status from letters left join trades on trades.id = letters.trade
            where letters.receiver = {receiver} and (thrown = '' or {withThrown}) and number > {after} order by number limit {PIECE}
            """,
            row => (Number: row.Long("number"), Letter: Understand(data, row))
        );
        long? next = rows.Count == PIECE ? rows[^1].Number : null;
        var letters = rows.ConvertAll(static r => r.Letter).OfType<Letter>().ToList();
        // Nobody can go on from a piece in which all are damaged.
        if (letters.Count == 0 && next is { } last)
            return Find(data, receiver, withThrown, last);
        var senders = letters.Select(static l => l.Sender).Distinct().ToDictionary(static id => id, id => Players.Find(data, id));
        var ranks = Players.RanksOf(data, letters.FindAll(ShowsRank).ConvertAll(static l => l.Sender));
        return letters.ConvertAll<object>(letter => new
        {
            letter.Id,
            NotificationType = letter.Type,
            Sender = senders[letter.Sender]?.ForOthers(ShowsRank(letter) ? ranks[letter.Sender] : 0),
            Data = letter.About,
            NotificationHandledType = letter.Handled,
            letter.IsThrown,
            Next = letter == letters[^1] ? next : null,
        });
    }

    /// <summary>Nothing for one that is damaged: it must not keep the others from its player.</summary>
    static Letter? Understand(Database database, DbDataReader row)
    {
        try
        {
            string data = row.Text("data");
            if (data.Length > LONGEST)
                throw new JsonException("It is far too long");
            var about = JsonSerializer.Deserialize<NotificationData>(data) ?? throw new JsonException("It is empty");
            // How the trade stands now, not how it stood when the letter was written.
            if (row["trade_status"] is long status)
                about = about with { TradeStatus = $"{status}" };
            return new(
                row.Text("id"),
                (NotificationType)row.Int("type"),
                row.Text("sender"),
                about,
                row.Int("handled"),
                row.Text("thrown") != ""
            );
        }
        catch (JsonException e)
        {
            database.Log.LogError("Letter {Id} is damaged and left out: {Reason}", row["id"], e.Message);
            return null;
        }
    }

    /// <summary>Whoever becomes a friend stands among them at once, with their place.</summary>
    static bool ShowsRank(Letter letter) =>
        letter is { Handled: UNANSWERED, Type: NotificationType.FriendAsked or NotificationType.FriendAccepted };
}
