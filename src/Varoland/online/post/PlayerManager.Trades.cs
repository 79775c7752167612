namespace Varoland;

// Offers to friends. The inbox keeps what becomes of them.
public sealed partial class PlayerManager
{
    /// <summary>Offers one good for another, which the caller has paid for. Without goods on both sides it is a gift, which moves none.</summary>
    public void CreateTrade(PlayerEntity recipient, Quantity? senderValue, Quantity? recipientValue, Action<bool, TradeEntity?>? listener)
    {
        var offer =
            senderValue != null && recipientValue != null
                ? new TradeEntity(GetPlayerId(), recipient.Id, [senderValue], [recipientValue])
                : TradeEntity.GiftOfToday(GetPlayerId(), recipient.Id);
        TheInbox.Send(offer, recipient, listener);
    }

    public void CreateGift(PlayerEntity recipient, Action<bool, TradeEntity?>? listener) => CreateTrade(recipient, null, null, listener);

    public void UpdateTrade(TradeEntity trade, TradeTag state, Action<bool>? listener) => TheInbox.SendAnswer(trade, state, listener);
}
