namespace Varoland;

// Offers to friends.
public sealed partial class PlayerManager
{
    readonly TradeWebService m_TradeService = new();

    /// <summary>Offers one good for another. Without goods on both sides it is a gift, which moves none.</summary>
    public void CreateTrade(PlayerEntity recipient, Quantity? senderValue, Quantity? recipientValue, Action<bool, TradeEntity?>? listener)
    {
        bool isTrade = senderValue != null && recipientValue != null;
        var offer = new TradeEntity(GetPlayerId(), recipient.Id, isTrade ? [senderValue!] : null, isTrade ? [recipientValue!] : null);
        m_TradeService.CreateTrade(offer, trade =>
        {
            if (trade != null)
            {
                TheInbox.Add(trade.ToInboxEntity(Time.Local.Ticks, recipient));
                if (trade.IsGift)
                    TheAchievables.Increment(AchievableTag.TROPHY_SOCIAL_GIFTS, 1);
            }
            listener?.Invoke(trade != null, trade);
            // What was offered must not be in the purse again after a crash.
            if (trade != null)
                TheGame.Save();
        });
    }

    public void CreateGift(PlayerEntity recipient, Action<bool, TradeEntity?>? listener) => CreateTrade(recipient, null, null, listener);

    /// <summary>The listener hears whether the server has taken the answer, and if not, whether it knows another one.</summary>
    public void UpdateTrade(TradeEntity trade, TradeTag state, Action<bool, bool>? listener) =>
        m_TradeService.UpdateTrade(trade.ID, state, isSent => listener?.Invoke(isSent, !isSent && m_TradeService.WasAnsweredOtherwise));
}
