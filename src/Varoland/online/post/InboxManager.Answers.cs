namespace Varoland;

/// <summary>What came of an answer.</summary>
public enum AnswerResult
{
    Done,
    Failed,
    CantPay,
}

// Trades and gifts. What they move is moved here, whatever becomes of the page on which the player gave them.
public sealed partial class InboxManager
{
    readonly HashSet<string?> answering = [];

    /// <summary>Can't be answered again before the server has said something.</summary>
    public bool IsAnswering(InboxEntity item) => answering.Contains(item.ID);

    /// <summary>False if an answer was given, or is under way.</summary>
    public bool BeginAnswer(InboxEntity item) => item.Option == InboxOptionTag.PENDING && answering.Add(item.ID);

    public void EndAnswer(InboxEntity item) => answering.Remove(item.ID);

    /// <summary>Agrees or declines. A trade is paid for first; what was paid comes back if nothing comes of it.</summary>
    public void Answer(InboxEntity item, bool isAccepted, Action<AnswerResult> listener) =>
        Answer(item, isAccepted, listener, isKnown: false);

    /// <param name="isKnown">The server says that this was the answer.</param>
    void Answer(InboxEntity item, bool isAccepted, Action<AnswerResult> listener, bool isKnown)
    {
        if (item.Option != InboxOptionTag.PENDING || IsAnswering(item))
        {
            listener(AnswerResult.Done);
            return;
        }
        var trade = new TradeEntity(item);
        bool isTrade = isAccepted && item.Tag == InboxTag.TRADE_REQUEST;
        if (isTrade && !trade.IsReadable)
        {
            listener(AnswerResult.Failed);
            return;
        }
        if (isTrade && !Pay(item.ID!, trade.RecipientTradeValue?[0]))
        {
            listener(AnswerResult.CantPay);
            return;
        }
        BeginAnswer(item);
        ThePlayer.UpdateTrade(trade, isAccepted ? TradeTag.ACCEPTED : TradeTag.DECLINED, (isSent, isOther) =>
        {
            EndAnswer(item);
            if (isTrade)
                Settle(item.ID!, isSent ? trade.SenderTradeValue?[0] : null);
            // It had arrived, although the player was told that it had not. What the friend was told holds.
            if (isOther && !isKnown)
            {
                Answer(item, !isAccepted, result => listener(TakeOver(item, result)), isKnown: true);
                return;
            }
            if (isSent && isAccepted && item.Tag == InboxTag.GIFT_REQUEST)
                TheDialogs.ShowPresentDialog(PresentTag.MEDIUM);
            if (isSent)
                UpdateInboxItem(item, isAccepted ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED);
            listener(isSent ? AnswerResult.Done : AnswerResult.Failed);
        });
    }

    /// <summary>Who can't pay any more for what they had agreed to gets nothing for it either.</summary>
    AnswerResult TakeOver(InboxEntity item, AnswerResult result)
    {
        if (result != AnswerResult.CantPay)
            return result;
        UpdateInboxItem(item, InboxOptionTag.DECLINED);
        return AnswerResult.Done;
    }

    /// <summary>The home store did well this week: there is a present for that.</summary>
    public void CollectWin(InboxEntity item)
    {
        if (item.Option != InboxOptionTag.PENDING)
            return;
        TheDialogs.ShowPresentDialog(item.Data.Rank == 1 ? PresentTag.LARGE : PresentTag.MEDIUM);
        UpdateInboxItem(item, InboxOptionTag.ACCEPTED);
    }

    /// <summary>Offers a friend goods for others. They are the friend's to take from now on, unless the offer can't be made.</summary>
    public void Offer(PlayerEntity friend, Quantity send, Quantity receive)
    {
        string key = Guid.NewGuid().ToString();
        if (send.Amount <= 0 || !Pay(key, send))
        {
            UIMarketAdapter.ShowInsufficientResourcesDialog();
            return;
        }
        // Else whoever ends the game now has the goods again, and the friend as well.
        TheGame.Save();
        ThePlayer.CreateTrade(friend, send, receive, (isSent, _) =>
        {
            if (isSent)
            {
                m_Entity!.m_Paid.Remove(key);
                return;
            }
            m_Entity!.m_Returned.Add(send);
            Settle(key, null);
            TheDialogs.TellOfNoConnection();
        });
    }

    bool Pay(string key, Quantity? price)
    {
        if (!CashManager.DoTransaction(price, subtract: true))
            return false;
        m_Entity!.m_Paid[key] = price!;
        return true;
    }

    /// <summary>Gives the player the goods, or the money back where there are none.</summary>
    void Settle(string key, Quantity? goods)
    {
        // Without a payment another game has been loaded since, and what was paid belongs to that one.
        if (m_Entity!.m_Paid.Remove(key, out var price) && !CashManager.DoTransaction(goods, subtract: false))
            CashManager.DoTransaction(price, subtract: false);
    }

    /// <summary>The game ended before the server answered: a player who paid can decide again.</summary>
    void TakeBackPayments()
    {
        foreach (var (key, price) in m_Entity!.m_Paid)
        {
            CashManager.DoTransaction(price, subtract: false);
            if (!Items.Exists(i => i.ID == key))
                m_Entity.m_Returned.Add(price);
        }
        m_Entity.m_Paid.Clear();
    }

    /// <summary>
    /// A friend has answered. If no answer came to the offer itself, the player has got its goods back already, though it stood: they are
    /// taken again, as far as they are still there.
    /// </summary>
    void SettleOffer(InboxDataEntity offer, Quantity? goods)
    {
        CashManager.DoTransaction(goods, subtract: false);
        bool isKnown = Items.Exists(i => i.ID == null && i.Data.TradeId == offer.TradeId);
        if (isKnown || offer.SenderTradeValue is not [var given, ..])
            return;
        int returned = m_Entity!.m_Returned.FindIndex(r => (r.Currency, r.Amount) == (given.Currency, given.Amount));
        if (returned < 0)
            return;
        m_Entity.m_Returned.RemoveAt(returned);
        CashManager.DoTransaction(given.Currency, Math.Min(given.Amount, CashManager.GetValue(given.Currency)), subtract: true);
    }
}
