namespace Varoland;

/// <summary>How far this game has come with a trade.</summary>
public enum TradeStep
{
    /// <summary>Nothing has moved, or it has come back.</summary>
    NONE,

    /// <summary>The player's own offer is paid, and the friend thinks about it.</summary>
    PAID,

    DONE,
}

/// <summary>
/// What this game has moved for trades, so that all goods move once, however often it is told how a trade ended. It goes wherever the game goes.
/// </summary>
public sealed class TradeLedger
{
    public sealed class Entry
    {
        public TradeStep m_Step;

        /// <summary>Whose trade it is. Each server knows the player by another ID.</summary>
        public string? m_Player;

        /// <summary>What the friend thinks about.</summary>
        public TradeEntity? m_Offer;

        /// <summary>How it ended.</summary>
        public TradeTag m_Ending;
    }

    /// <summary>A server that has lost its latest hours may tell of these again.</summary>
    const int MOST_REMEMBERED = 200;

    /// <summary>What was paid for trades that the server hasn't confirmed yet, by their names.</summary>
    public Dictionary<string, Quantity> m_Paid = [];

    /// <summary>Those that a server may still tell of.</summary>
    public Dictionary<string, Entry> m_Trades = [];

    public bool Pay(string trade, Quantity? price)
    {
        if (!CashManager.DoTransaction(price, subtract: true))
            return false;
        m_Paid[trade] = price!;
        return true;
    }

    /// <summary>Without a payment another game has been loaded since, and what was paid belongs to that one.</summary>
    public void GiveBack(string trade)
    {
        if (m_Paid.Remove(trade, out var price))
            CashManager.DoTransaction(price, subtract: false);
    }

    /// <summary>The game ended before the server answered: a player who paid can decide again.</summary>
    public void GiveAllBack() => GameManager.WithoutPlaying(() => m_Paid.Keys.ToList().ForEach(GiveBack));

    /// <summary>The server has the player's offer, and may have given it another name.</summary>
    public void Confirm(string offer, TradeEntity trade)
    {
        m_Paid.Remove(offer);
        // The friend may have answered already.
        if (!trade.IsGift)
            m_Trades.TryAdd(
                trade.ID!,
                new()
                {
                    m_Step = TradeStep.PAID,
                    m_Player = trade.SenderId,
                    m_Offer = trade,
                }
            );
    }

    /// <summary>
    /// Moves what a trade that has ended still has to move in this game, which may not be the one in which it was agreed: an answer got lost,
    /// or the player went on with an earlier copy. False if they can't pay yet; then it waits.
    /// </summary>
    public bool Settle(InboxDataEntity trade)
    {
        if (trade is not { TradeId: { Length: > 0 } name, SenderTradeValue: [var given, ..], RecipientTradeValue: [var asked, ..] })
            return true;
        var step = m_Trades.GetValueOrDefault(name)?.m_Step;
        bool isOver = step == TradeStep.DONE;
        // A server that had forgotten the answer has asked the player again.
        if (isOver)
            GiveBack(name);
        if (isOver && !IsOtherwise(trade))
            return true;
        string me = ThePlayer.GetPlayerId();
        bool isOwn = trade.SenderId == me,
            isAgreed = trade.TradeStatus == TradeTag.ACCEPTED;
        var (price, goods) = isOwn ? (given, asked) : (asked, given);
        bool isPaid = isOver ? !isAgreed : m_Paid.ContainsKey(name) || step == TradeStep.PAID;
        var (owed, due) = isAgreed ? (isPaid ? null : price, goods) : (isOver ? goods : null, isPaid ? price : null);
        if (owed != null && !CashManager.DoTransaction(owed, subtract: true))
            return false;
        CashManager.DoTransaction(due, subtract: false);
        m_Paid.Remove(name);
        m_Trades[name] = new()
        {
            m_Step = TradeStep.DONE,
            m_Player = me,
            m_Ending = trade.TradeStatus,
        };
        return true;
    }

    /// <summary>A server that had forgotten how a trade has ended here has heard the opposite since. That holds for both.</summary>
    public bool IsOtherwise(InboxDataEntity trade) =>
        trade.TradeStatus is TradeTag.ACCEPTED or TradeTag.DECLINED && EndingOf(trade.TradeId) is { } ending && ending != trade.TradeStatus;

    /// <summary>How a trade has ended in this game, or nothing.</summary>
    public TradeTag? EndingOf(string? trade) =>
        m_Trades.GetValueOrDefault(trade ?? "") is { m_Step: TradeStep.DONE, m_Ending: not TradeTag.PENDING and var ending }
            ? ending
            : null;

    /// <summary>The player's offers that friends still think about.</summary>
    public IEnumerable<TradeEntity> OffersOf(string player) =>
        m_Trades.Values.Where(e => e.m_Step == TradeStep.PAID && e.m_Player == player).Select(static e => e.m_Offer).OfType<TradeEntity>();

    /// <summary>
    /// What none of a player's letters tells of any more hardly moves goods again, except for the latest. Another server's letters say nothing of
    /// that.
    /// </summary>
    public void Forget(string player, List<InboxEntity> letters)
    {
        var told = letters.Select(static l => l.Data.TradeId).ToHashSet();
        var over = m_Trades.Where(t => t.Value.m_Step == TradeStep.DONE && t.Value.m_Player == player && !told.Contains(t.Key));
        // Their names begin with the time at which they were made.
        foreach (string trade in over.Select(static t => t.Key).Order(StringComparer.Ordinal).SkipLast(MOST_REMEMBERED).ToList())
            m_Trades.Remove(trade);
    }
}
