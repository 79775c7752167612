namespace Backend;

sealed record Trade(string TradeId, string GiverId, string ReceiverId, string GoodsGiven, string GoodsReceived)
{
    public int Status { get; set; }
    public bool IsGift => GoodsGiven == "" || GoodsReceived == "";
}

/// <summary>Offers of goods. The goods themselves are moved by the two games.</summary>
sealed class Trades : IResource
{
    const int Pending = 0;
    const int Accepted = 1;
    const int Declined = 2;

    internal sealed record Answer(string TradeId, string Status);

    public void Map(RouteGroupBuilder api, Store store)
    {
        api.MapPost("/trade", (Trade offer) =>
        {
            if (store.All<Player>().Find(p => p.ID == offer.ReceiverId) is not { } receiver)
                return Results.NotFound();
            var trade = offer with { TradeId = Guid.NewGuid().ToString("N"), Status = Pending };
            store.All<Trade>().Add(trade);
            if (receiver.IsMadeUp())
                Close(trade, MadeUpPlayers.IsFair(trade) ? Accepted : Declined);
            else
                Tell(trade, trade.ReceiverId, trade.GiverId, trade.IsGift ? NotificationType.GiftSent : NotificationType.TradeOffered);
            return Results.Text(trade.TradeId);
        });

        api.MapPut("/trade", (Answer answer) =>
        {
            if (store.All<Trade>().Find(t => t.TradeId == answer.TradeId) is not { } trade)
                return Results.NotFound();
            if (!int.TryParse(answer.Status, out int status) || status is not (Accepted or Declined))
                return Results.BadRequest();
            // Goods move once. But a game that didn't hear of its answer gives it again, as long as it hasn't dealt with the letter.
            if (trade.Status == status && IsOpen(trade))
                return Results.Ok();
            if (trade.Status != Pending)
                return Results.Conflict();
            Close(trade, status);
            return Results.Ok();
        });

        bool IsOpen(Trade trade) =>
            store
                .All<Notification>()
                .Exists(n => n.ForId == trade.ReceiverId && n.Data.TradeId == trade.TradeId && n.NotificationHandledType == Pending);

        void Close(Trade trade, int status)
        {
            trade.Status = status;
            if (status == Declined && trade.IsGift)
                return;
            Tell(
                trade,
                trade.GiverId,
                trade.ReceiverId,
                status == Declined ? NotificationType.TradeDeclined
                    : trade.IsGift ? NotificationType.GiftAccepted
                    : NotificationType.TradeAccepted
            );
        }

        void Tell(Trade trade, string receiverId, string senderId, NotificationType type) =>
            store.Notify(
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
    }
}
