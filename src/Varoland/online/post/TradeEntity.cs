using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace Varoland;

public enum TradeTag
{
    PENDING,
    ACCEPTED,
    DECLINED,
    CLAIM,
}

/// <summary>Goods that one player offers another for goods in return. Without goods on one of the sides it is a gift.</summary>
public sealed class TradeEntity : Entity
{
    public TradeEntity() { }

    /// <summary>An offer has its name before the first try, so that it is the same one whatever becomes of the answer.</summary>
    public TradeEntity(string? senderId, string? recipientId, Quantity[]? senderValues, Quantity[]? recipientValues)
    {
        (ID, SenderId, RecipientId) = (Guid.CreateVersion7().ToString("N"), senderId, recipientId);
        (SenderTradeCSV, RecipientTradeCSV) = (ToCSV(senderValues), ToCSV(recipientValues));
    }

    /// <summary>The trade that a message tells of, to answer it.</summary>
    public TradeEntity(InboxEntity item)
    {
        var data = item.Data;
        (ID, SenderId, RecipientId) = (data.TradeId, data.SenderId, data.RecipientId);
        (SenderTradeCSV, RecipientTradeCSV) = (data.SenderTradeCSV, data.RecipientTradeCSV);
    }

    /// <summary>Each friend gets one a day: it has the same name at each try, also at another computer.</summary>
    public static TradeEntity GiftOfToday(string senderId, string? recipientId)
    {
        string what = $"{senderId} {recipientId} {MathExtensions.GetTotalDays(Time.Local)}";
        string name = new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(what)).AsSpan(0, 16)).ToString("N");
        return new(senderId, recipientId, null, null) { ID = name };
    }

    public string? SenderId { get; set; }
    public string? RecipientId { get; set; }

    /// <summary>What the sender gives.</summary>
    public string? SenderTradeCSV { get; set; }

    /// <summary>What the sender asks for.</summary>
    public string? RecipientTradeCSV { get; set; }

    public Quantity[]? SenderTradeValue => FromCSV(SenderTradeCSV);
    public Quantity[]? RecipientTradeValue => FromCSV(RecipientTradeCSV);

    /// <summary>Says what is given for what. A game that was changed may offer what can't be traded.</summary>
    public bool IsReadable => SenderTradeValue != null && RecipientTradeValue != null;

    public bool IsGift => string.IsNullOrEmpty(SenderTradeCSV) || string.IsNullOrEmpty(RecipientTradeCSV);

    /// <summary>What others write can't be a debt or a good that nobody trades.</summary>
    internal static Quantity[]? FromCSV(string? goods)
    {
        var map = PlayerEntity.FromCSV<Currency>(goods);
        return map.Count > 0 && map.All(static g => g.Value > 0 && UIDialogTrade.RESOURCE_CURRENCIES.Contains(g.Key))
            ? [.. map.Select(static g => new Quantity(g.Key, g.Value))]
            : null;
    }

    static string ToCSV(Quantity[]? goods) => PlayerEntity.ToCSV(goods?.ToDictionary(static g => g.Currency, static g => g.Amount));

    /// <summary>What the sender keeps of it among the messages.</summary>
    public InboxEntity ToInboxEntity(long timestamp, PlayerEntity player) =>
        new()
        {
            Timestamp = timestamp,
            Noticed = true,
            Player = player,
            Tag = IsGift ? InboxTag.GIFT_REQUEST : InboxTag.TRADE_REQUEST,
            Data = new()
            {
                TradeId = ID,
                SenderId = SenderId,
                RecipientId = RecipientId,
                SenderTradeCSV = SenderTradeCSV,
                RecipientTradeCSV = RecipientTradeCSV,
            },
        };

    public string ToJson() => WireFormat.Write(new JsonTrade(this));

    /// <summary>Between the same players.</summary>
    public override bool Equals(object? other) =>
        other is TradeEntity trade && SenderId == trade.SenderId && RecipientId == trade.RecipientId;

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() =>
        $"Trade[ID: {ID}, SenderId: {SenderId}, RecipientId: {RecipientId}, "
        + $"SenderTradeCSV: {SenderTradeCSV}, RecipientTradeCSV: {RecipientTradeCSV}]";
}

/// <summary>A trade on the wire.</summary>
public sealed class JsonTrade(TradeEntity trade)
{
    public string? TradeId { get; } = trade.ID;
    public string? GiverId { get; } = trade.SenderId;
    public string? ReceiverId { get; } = trade.RecipientId;
    public string? GoodsGiven { get; } = trade.SenderTradeCSV;
    public string? GoodsReceived { get; } = trade.RecipientTradeCSV;
}
