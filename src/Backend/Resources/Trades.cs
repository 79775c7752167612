/*
 * Stores offers between two players as rows of the table trades and tells the players of each step
 * by letters. POST /trade checks an offer and keeps it as PENDING; then the receiver gets a letter
 * or, if made up, answers at once. PUT /trade and Decline both end in Close, which writes the new
 * status and then tells the giver. Rows and letters are tied by the trade's id, so Tidy spares the
 * rows that a letter still names.
 */
using System.Data.Common;
using System.Globalization;

namespace Backend;

sealed record Trade(string TradeId, string GiverId, string ReceiverId, string GoodsGiven, string GoodsReceived)
{
    /// <summary>
    /// Counts in the record's equality, so whoever compares two trades by their goods has to level
    /// it first. Close sets it before the letter is written, because Tell copies it from here.
    /// </summary>
    public int Status { get; set; }
    /// <summary>
    /// One empty side is enough here, while IsHonest accepts a gift only if both sides are empty.
    /// </summary>
    public bool IsGift => GoodsGiven == "" || GoodsReceived == "";
}

/// <summary>Offers of goods. The goods themselves are moved by the two games.</summary>
sealed class Trades : IKeepingResource
{
    /// <summary>
    /// These numbers are stored in the status column, and games send them as text. IsOpen also
    /// compares the handled column of letters with PENDING.
    /// </summary>
    const int PENDING = 0;
    const int ACCEPTED = 1;
    const int DECLINED = 2;

    const int MOST_TRADED = 999_999;

    /// <summary>Of one player's offers, besides those that letters tell of.</summary>
    const int MOST_KEPT = 200;

    internal sealed record Answer(string TradeId, string Status);

    public void Map(RouteGroupBuilder api, Database data)
    {
        api.MapPost("/trade", (Trade offer, HttpContext caller) =>
            {
                if (Players.Find(data, offer.ReceiverId) is not { } receiver)
                    return Results.NotFound();
                // The game names its offers, so that one which got no answer can be sent again.
                if (offer.TradeId != "" && !(offer.TradeId.Length == NewId.Length && Guid.TryParseExact(offer.TradeId, "N", out _)))
                    return Results.BadRequest();
                // The status is levelled, so only players and goods are compared. The same offer
                // again gets its id back, without a second row or letter, even if it has been
                // answered meanwhile. Other content under a known id is a conflict.
                if (Find(data, offer.TradeId) is { } known)
                    return known with { Status = offer.Status } == offer ? Results.Text(known.TradeId) : Results.Conflict();
                // Asked only after the check for repeats, so a gift sent again can't be refused
                // here. The key joins both ids in order: gifts from A to B and from B to A count
                // apart.
                if (offer.IsGift && caller.Site().IsOpen && !caller.Limits().Gifts.Allows(offer.GiverId + offer.ReceiverId))
                    return Limits.Reached;
                // Whatever status the sender wrote, an offer starts as PENDING.
                var trade = offer with { TradeId = offer.TradeId == "" ? NewId : offer.TradeId, Status = PENDING };
                Tidy(data, trade.GiverId);
                // Must come before Offer and Close: Close only updates, and without the row it
                // would change nothing.
                Keep(data, trade);
                if (!MadeUpPlayers.IsMadeUp(receiver.ID))
                    Offer(data, trade);
                else if (MadeUpPlayers.IsFair(trade))
                    Close(data, trade, ACCEPTED);
                else
                {
                    Close(data, trade, DECLINED);
                    if (MadeUpPlayers.Better(trade) is { } better)
                    {
                        // The two change places, and so do the goods, as Better still speaks from
                        // the first giver's side. If it says given "a" and received "b", the
                        // made-up player now gives "b" and wants "a".
                        var other = new Trade(NewId, trade.ReceiverId, trade.GiverId, better.GoodsReceived, better.GoodsGiven);
                        Keep(data, other);
                        Offer(data, other);
                    }
                }
                // The id comes back even if a made-up player has just declined; the giver learns
                // of that by letter.
                return Results.Text(trade.TradeId);
            })
            .For<Trade>(
                data,
                static offer => offer.GiverId,
                offer => Find(data, offer.TradeId) != null || IsHonest(data, offer),
                static offer => offer.ReceiverId
            );

        api.MapPut("/trade", (Answer answer) =>
            {
                if (Find(data, answer.TradeId) is not { } trade)
                    return Results.NotFound();
                if (!int.TryParse(answer.Status, out int status) || status is not (ACCEPTED or DECLINED))
                    return Results.BadRequest();
                // Goods move once. But a game that didn't hear of its answer gives it again, as long as it hasn't dealt with the letter.
                if (trade.Status == status && IsOpen(data, trade))
                    return Results.Ok();
                // With ACCEPTED stored, "1" is OK while the receiver's letter is open and a
                // conflict afterwards; "2" is a conflict either way.
                if (trade.Status != PENDING)
                    return Results.Conflict();
                Close(data, trade, status);
                return Results.Ok();
            })
            .For<Answer>(data, answer => Find(data, answer.TradeId)?.ReceiverId);
    }

    /// <summary>Friends give each other what the game lets them choose. A gift has no goods: the game chooses the present.</summary>
    static bool IsHonest(Database data, Trade offer) =>
        Friendships.AreFriends(data, offer.GiverId, offer.ReceiverId)
        && (offer is { GoodsGiven: "", GoodsReceived: "" } || IsTraded(offer.GoodsGiven) && IsTraded(offer.GoodsReceived));

    /// <summary>
    /// Wants one good and its amount, as "number:amount". If 12 is among the numbers, "12:5"
    /// passes; "12:05" fails as 5 is written back as "5", "12:+5" fails as no signs are allowed,
    /// and "" fails as it has no second part.
    /// </summary>
    static bool IsTraded(string goods) =>
        goods.Split(':') is [var good, var amount]
        && TradedGoods.Numbers.Any(n => good == n.ToString(CultureInfo.InvariantCulture))
        && int.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out int count)
        && count is > 0 and <= MOST_TRADED
        // No zeros before it.
        && amount == count.ToString(CultureInfo.InvariantCulture);

    static bool IsOpen(Database data, Trade trade) =>
        data.Number($"select count(*) from letters where receiver = {trade.ReceiverId} and trade = {trade.TradeId} and handled = {PENDING}")
        > 0;

    /// <summary>
    /// Doesn't look at the old status, so callers must make sure that the trade is still PENDING. A
    /// declined gift is written down, but the giver gets no letter about it.
    /// </summary>
    static void Close(Database data, Trade trade, int status)
    {
        trade.Status = status;
        data.Write($"update trades set status = {status} where id = {trade.TradeId}");
        if (status == DECLINED && trade.IsGift)
            return;
        Tell(
            data,
            trade,
            trade.GiverId,
            trade.ReceiverId,
            status == DECLINED ? NotificationType.TradeDeclined
                : trade.IsGift ? NotificationType.GiftAccepted
                : NotificationType.TradeAccepted
        );
    }

    static void Offer(Database data, Trade trade) =>
        Tell(data, trade, trade.ReceiverId, trade.GiverId, trade.IsGift ? NotificationType.GiftSent : NotificationType.TradeOffered);

    /// <summary>
    /// The receiverId here is who gets the letter. In an answer that is the trade's giver, while
    /// the ReceiverId inside the letter stays the one of the trade.
    /// </summary>
    static void Tell(Database data, Trade trade, string receiverId, string senderId, NotificationType type) =>
        data.Notify(
            receiverId,
            senderId,
            type,
            new()
            {
                TradeId = trade.TradeId,
                TradeStatus = trade.Status.ToString(),
                RequesterId = trade.GiverId,
                ReceiverId = trade.ReceiverId,
                GoodsGiven = trade.GoodsGiven,
                GoodsReceived = trade.GoodsReceived,
            }
        );

    /// <summary>Who throws an offer away wants none of it, and the other gets their goods back.</summary>
    public static void Decline(Database data, string id)
    {
        if (Find(data, id) is { Status: PENDING } trade)
            Close(data, trade, DECLINED);
    }

    /// <summary>Both have agreed, and the receiver of this letter still has to pay or to get something.</summary>
    public static bool BringGoods(Database data, NotificationType letter, string id) =>
        letter is NotificationType.TradeOffered or NotificationType.TradeAccepted or NotificationType.GiftSent
        && Find(data, id) is { Status: ACCEPTED };

    /// <summary>Nobody asks any more for what was over long ago.</summary>
    static void Tidy(Database data, string giver) =>
        data.Write(
            $"""
            delete from trades where giver = {giver} and status <> {PENDING} and id not in (select trade from letters where trade = trades.id)
                and rowid not in (select rowid from trades where giver = {giver} order by rowid desc limit {MOST_KEPT})
            """
        );

    /// <summary>
    /// Makes another id at each reading, so a value that is needed twice has to be kept. Its 32
    /// digits without hyphens are the form that POST /trade demands of ids from games.
    /// </summary>
    static string NewId => Guid.NewGuid().ToString("N");

    /// <summary>
    /// Only inserts. Tidy takes the order of the rowids for the age of the trades.
    /// </summary>
    public static void Keep(Database data, Trade trade) =>
        data.Write(
            $"""
            insert into trades (id, giver, receiver, given, received, status)
            values ({trade.TradeId}, {trade.GiverId}, {trade.ReceiverId}, {trade.GoodsGiven}, {trade.GoodsReceived}, {trade.Status})
            """
        );

    static Trade? Find(Database data, string id) => data.Read($"select * from trades where id = {id}", Read).FirstOrDefault();

    static Trade Read(DbDataReader row) =>
        new(row.Text("id"), row.Text("giver"), row.Text("receiver"), row.Text("given"), row.Text("received"))
        {
            Status = row.Int("status"),
        };
}
