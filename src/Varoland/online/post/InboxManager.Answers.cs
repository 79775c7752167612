namespace Varoland;

/// <summary>What came of an answer.</summary>
public enum AnswerResult
{
    Done,
    Failed,
    CantPay,
}

// Trades and gifts, from the first try to the end, whatever becomes of the page on which the player gave them. What they move stands in the ledger.
public sealed partial class InboxManager
{
    readonly TradeWebService m_TradeService = new();
    readonly HashSet<string?> answering = [];

    /// <summary>The player's offers of which the server has yet to say whether it has them.</summary>
    readonly List<InboxEntity> onTheirWay = [];

    TradeLedger Ledger => m_Entity!.m_Ledger;

    /// <summary>Can't be answered again before the server has said something.</summary>
    public bool IsAnswering(InboxEntity item) => answering.Contains(item.ID);

    /// <summary>False if an answer was given, or is under way.</summary>
    public bool BeginAnswer(InboxEntity item) => item.Option == InboxOptionTag.PENDING && answering.Add(item.ID);

    public void EndAnswer(InboxEntity item) => answering.Remove(item.ID);

    // ---- offers ----

    /// <summary>Offers a friend goods for others. They are the friend's to take from now on, unless the offer can't be made.</summary>
    public void Offer(PlayerEntity friend, Quantity send, Quantity receive)
    {
        var offer = new TradeEntity(ThePlayer.GetPlayerId(), friend.Id, [send], [receive]);
        if (send.Amount <= 0 || !Ledger.Pay(offer.ID!, send))
        {
            UIMarketAdapter.ShowInsufficientResourcesDialog(send);
            return;
        }
        // Else whoever ends the game now has the goods again, and the friend as well.
        TheGame.Save(isSaved =>
        {
            if (!isSaved)
                Ledger.GiveBack(offer.ID!);
            else
                Send(offer, friend, (isSent, _) =>
                {
                    if (isSent)
                        return;
                    Ledger.GiveBack(offer.ID!);
                    TheDialogs.TellOfNoConnection();
                });
        });
    }

    /// <summary>Makes an offer that the caller has paid for. Without goods on both sides it is a gift, which moves none.</summary>
    public void Send(TradeEntity offer, PlayerEntity recipient, Action<bool, TradeEntity?>? listener)
    {
        var (name, game, letter) = (offer.ID!, m_Entity, offer.ToInboxEntity(Time.Local.Ticks, recipient));
        onTheirWay.Add(letter);
        OnInboxUpdated.Tell(Items);
        m_TradeService.CreateTrade(offer, trade =>
        {
            onTheirWay.Remove(letter);
            // Another game has been loaded since, which has paid nothing.
            if (trade != null && m_Entity == game)
            {
                if (trade.IsGift)
                    TheAchievables.Increment(AchievableTag.TROPHY_SOCIAL_GIFTS, 1);
                Ledger.Confirm(name, trade);
                var sent = trade.ToInboxEntity(Time.Local.Ticks, recipient);
                // Quick friends have answered already, and their letter may be here.
                FindAnswer(sent);
                Add(sent);
            }
            else
                OnInboxUpdated.Tell(Items);
            listener?.Invoke(trade != null, trade);
            // What was offered must not be in the purse again, neither after a crash nor at another machine.
            if (trade != null)
                TheGame.Market?.Observer.SavedGames.Send();
        });
    }

    /// <summary>What a friend says to an offer or a gift, if the letter is about one.</summary>
    static InboxOptionTag? AnswerIn(InboxEntity letter) =>
        letter.Tag switch
        {
            InboxTag.TRADE_ACCEPT or InboxTag.GIFT_ACCEPT => InboxOptionTag.ACCEPTED,
            InboxTag.TRADE_DECLINE => InboxOptionTag.DECLINED,
            _ => null,
        };

    void FindAnswer(InboxEntity sent) =>
        sent.Option = Items.FindAll(i => i.Data.TradeId == sent.Data.TradeId).Select(AnswerIn).FirstOrDefault(static a => a != null)
            ?? sent.Option;

    // ---- answers ----

    /// <summary>Agrees or declines. A trade is paid for first; what was paid comes back if nothing comes of it.</summary>
    public void Answer(InboxEntity item, bool isAccepted, Action<AnswerResult> listener)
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
        if (isTrade && !Ledger.Pay(trade.ID!, trade.RecipientTradeValue?[0]))
        {
            listener(AnswerResult.CantPay);
            return;
        }
        BeginAnswer(item);
        var (answer, game) = (isAccepted ? TradeTag.ACCEPTED : TradeTag.DECLINED, m_Entity);
        SendAnswer(trade, answer, isSent =>
        {
            EndAnswer(item);
            // Another game has been loaded since, perhaps another player's. Theirs hears of it with the post.
            if (m_Entity != game)
            {
                listener(AnswerResult.Failed);
                return;
            }
            // An earlier answer had arrived, although the player was told that it had not. What the friend was told holds.
            bool isOther = !isSent && m_TradeService.WasAnsweredOtherwise;
            if (!isSent)
                Ledger.GiveBack(trade.ID!);
            if (isSent || isOther)
                item.Data.TradeStatus =
                    isSent ? answer
                    : isAccepted ? TradeTag.DECLINED
                    : TradeTag.ACCEPTED;
            if (isSent && isAccepted && item.Tag == InboxTag.GIFT_REQUEST)
                TheDialogs.ShowPresentDialog(GameManager.SOCIAL_GIFT_PRESENT_SIZE);
            listener(
                !isSent && !isOther ? AnswerResult.Failed
                : Conclude(item) ? AnswerResult.Done
                : AnswerResult.CantPay
            );
        });
    }

    public void SendAnswer(TradeEntity trade, TradeTag answer, Action<bool>? listener) =>
        m_TradeService.UpdateTrade(trade.ID, answer, listener);

    /// <summary>The friend knows how a trade or a gift ended. False if the player can't pay for it yet.</summary>
    bool Conclude(InboxEntity item)
    {
        if (!Ledger.Settle(item.Data))
            return false;
        UpdateInboxItem(item, item.Data.TradeStatus == TradeTag.ACCEPTED ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED);
        return true;
    }

    // ---- a server that goes on with an earlier copy ----

    /// <summary>It has forgotten the player's answers to these, and the friends wait for their goods.</summary>
    void Remind(List<InboxEntity> letters)
    {
        foreach (var letter in letters)
            if (
                letter is { Tag: InboxTag.TRADE_REQUEST, Data.TradeStatus: TradeTag.PENDING }
                && !IsAnswering(letter)
                && Ledger.EndingOf(letter.Data.TradeId) is { } ending
            )
            {
                letter.Data.TradeStatus = ending;
                SendAnswer(new(letter), ending, null);
            }
    }

    /// <summary>The day on which the player's offers were told last in this run of the game.</summary>
    int remindedOn;

    /// <summary>It may have forgotten the player's offers, which are paid. They have the same names as before, and stay the same.</summary>
    void Remind(string player)
    {
        int today = MathExtensions.GetTotalDays(Time.Local);
        if (remindedOn == today)
            return;
        remindedOn = today;
        foreach (var offer in Ledger.OffersOf(player).ToList())
            m_TradeService.CreateTrade(offer, null);
    }

    /// <summary>The home store did well this week: there is a present for that.</summary>
    public void CollectWin(InboxEntity item)
    {
        if (item.Option != InboxOptionTag.PENDING)
            return;
        TheDialogs.ShowPresentDialog(
            item.Data.Rank == 1 ? GameManager.SOCIAL_HOME_BRANCH_RANK_1_PRESENT_SIZE : GameManager.SOCIAL_HOME_BRANCH_DEFAULT_PRESENT_SIZE
        );
        UpdateInboxItem(item, InboxOptionTag.ACCEPTED);
    }

    // ---- goods ----

    /// <summary>The server says that the trade of a message has ended: so do the goods and the question. False if they have to wait.</summary>
    bool SettleOnce(InboxEntity letter)
    {
        var data = letter.Data;
        if (letter.Tag is InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE)
            data.TradeStatus = letter.Tag == InboxTag.TRADE_ACCEPT ? TradeTag.ACCEPTED : TradeTag.DECLINED;
        else if (letter.Tag != InboxTag.TRADE_REQUEST || data.TradeStatus is not (TradeTag.ACCEPTED or TradeTag.DECLINED))
            return true;
        // Every copy of the game does it by itself: nobody shall have to choose between two that have.
        bool isSettled = false;
        GameManager.WithoutPlaying(() => isSettled = Ledger.Settle(data));
        if (!isSettled)
            return false;
        var answer = data.TradeStatus == TradeTag.ACCEPTED ? InboxOptionTag.ACCEPTED : InboxOptionTag.DECLINED;
        if (letter.Tag == InboxTag.TRADE_REQUEST && letter.Option != answer)
            m_Entity!.m_Unsent[letter.ID!] = letter.Option = answer;
        return true;
    }
}
