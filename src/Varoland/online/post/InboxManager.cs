namespace Varoland;

/// <summary>
/// Keeps the player's post. Answers to the player's own offers bring goods: those are taken when the answer is first seen, once.
/// </summary>
public sealed partial class InboxManager : SavedSingleton<InboxManager, InboxManager.ContentEntity>
{
    public sealed class ContentEntity : Entity
    {
        public List<InboxEntity> m_Items = [];

        /// <summary>What became of messages, as long as the server hasn't heard of it.</summary>
        public Dictionary<string, InboxOptionTag> m_Unsent = [];

        /// <summary>Messages that the player threw away, as long as the server may still have them.</summary>
        public List<string> m_Thrown = [];

        /// <summary>What was paid or offered in trades that the server hasn't confirmed yet.</summary>
        public Dictionary<string, Quantity> m_Paid = [];

        /// <summary>What came back from offers since no answer came. The friends may have got them all the same.</summary>
        public List<Quantity> m_Returned = [];
    }

    readonly InboxWebService m_Service = new();

    /// <summary>The messages are others than before.</summary>
    public Event<Action<List<InboxEntity>>> OnInboxUpdated { get; } = new();

    public List<InboxEntity> Items => m_Entity?.m_Items ?? [];

    /// <summary>What the player reads: an own offer only until the answer to it has come, which says the same.</summary>
    public IEnumerable<InboxEntity> Letters => Items.Where(static i => i.ID != null || i.Option == InboxOptionTag.PENDING);

    public int Count => Items.Count;
    public bool IsEmpty => Count == 0;
    public bool HasNew => GetNewInboxCount() > 0;

    public int GetNewInboxCount() => Items.Count(static i => !i.Noticed);

    public void Add(params ReadOnlySpan<InboxEntity> entities)
    {
        Items.AddRange(entities);
        OnInboxUpdated.Tell(Items);
    }

    // ---- keeping it ----

    protected override string FileName => "inbox";

    protected override void Take(ContentEntity? saved)
    {
        m_Entity = saved ?? new();
        if (saved != null)
            TakeBackPayments();
        OnInboxUpdated.Tell(Items);
    }

    /// <summary>Throws the messages away, here and at the server. What is owed stays owed, and who got a gift today got it.</summary>
    public void Empty()
    {
        // What is just being answered stays until it is.
        var thrown = Items.FindAll(i => !IsAnswering(i));
        m_Entity!.m_Thrown.AddRange(thrown.Select(static i => i.ID).OfType<string>());
        Items.RemoveAll(thrown.Contains);
        OnInboxUpdated.Tell(Items);
        ThrowAway();
    }

    /// <summary>Another player begins, who has given and asked nobody anything.</summary>
    public override void Clear()
    {
        GiftedPlayerIDs = QuizMatchPlayerIDs = null;
        base.Clear();
    }

    /// <summary>
    /// The player goes to another server, which has other post. Whoever comes back still knows which goods this one has brought, and what
    /// is owed for offers here.
    /// </summary>
    public void Leave()
    {
        Items.Clear();
        OnInboxUpdated.Tell(Items);
    }

    // ---- at the server ----

    /// <summary>Friends first: some post tells of them.</summary>
    public void LoadPost(Action? then = null) => ThePlayer.LoadFriends(_ => DoUpdate(_ => then?.Invoke()));

    /// <summary>Fetches the post. The listener gets all of it, or nothing when there was no answer.</summary>
    public void DoUpdate(Action<List<InboxEntity>?>? onInboxEventListener = null)
    {
        var player = ThePlayer;
        if (!player.IsSignedIn)
        {
            onInboxEventListener?.Invoke(null);
            return;
        }
        string id = player.GetPlayerId();
        var reported = m_Entity!.m_Unsent.ToDictionary();
        string[] thrown = [.. m_Entity.m_Thrown];
        m_Service.GetInboxList(id, items =>
        {
            // Another player who signed in meanwhile doesn't get the goods of the one before.
            if (!player.IsSignedIn || player.GetPlayerId() != id)
                items = null;
            // The list may be older than the server's knowledge of what became of these, which must not bring their goods again.
            foreach (var item in items ?? [])
                if (reported.TryGetValue(item.ID ?? "", out var option))
                    item.Option = option;
            if (items != null)
            {
                LeaveOut(thrown, items);
                Receive(items);
            }
            onInboxEventListener?.Invoke(items);
        });
    }

    internal void Receive(List<InboxEntity> items)
    {
        // Without an ID it can't be told whether it was seen before.
        HashSet<string?> known = [null, .. Items.Select(static i => i.ID)];
        var (news, unsent) = (items.FindAll(i => known.Add(i.ID)), m_Entity!.m_Unsent);
        // The server tells the oldest first.
        long now = Time.Local.Ticks;
        foreach (var item in news)
        {
            item.Timestamp = now++;
            if (unsent.TryGetValue(item.ID!, out var option))
                item.Option = option;
            else if (item.Option == InboxOptionTag.PENDING && OnNewInboxItem(item))
                unsent[item.ID!] = InboxOptionTag.ACCEPTED;
        }
        // What was answered at another machine can't be answered here again. Results of a quiz want to be seen here, too.
        foreach (var item in items.FindAll(static i => i.Option != InboxOptionTag.PENDING && i.Tag != InboxTag.QUIZ_FINISH))
            if (Items.Find(i => i.ID == item.ID) is { Option: InboxOptionTag.PENDING } open)
                open.Option = item.Option;
        if (news.Count > 0)
            Add([.. news]);
        DoNotify();
        Report(items.FindAll(i => i.ID != null && unsent.ContainsKey(i.ID)));
    }

    /// <summary>What the player threw away doesn't come back. The server has forgotten it when its list, asked for later, lacks it.</summary>
    void LeaveOut(string[] thrownBefore, List<InboxEntity> items)
    {
        var (thrown, unsent) = (m_Entity!.m_Thrown, m_Entity.m_Unsent);
        foreach (string id in thrownBefore.Where(id => !items.Exists(i => i.ID == id)))
        {
            thrown.Remove(id);
            unsent.Remove(id);
        }
        if (items.RemoveAll(i => thrown.Contains(i.ID!)) > 0)
            ThrowAway();
    }

    /// <summary>The server may forget messages when the game holds what they brought.</summary>
    void ThrowAway()
    {
        string player = ThePlayer.GetPlayerId();
        string[] thrown = [.. m_Entity!.m_Thrown];
        if (thrown.Length > 0)
            TheGame.Save(isSaved =>
            {
                if (isSaved)
                    m_Service.RemoveInboxItems(player, thrown);
            });
    }

    /// <summary>Tells the server what became of messages. It may forget them as soon as the game holds what they brought.</summary>
    void Report(List<InboxEntity> items)
    {
        if (items.Count > 0)
            TheGame.Save(isSaved =>
            {
                var unsent = m_Entity!.m_Unsent;
                if (isSaved)
                    items.ForEach(i => m_Service.UpdateInboxItem(i, unsent[i.ID!], isSent =>
                        {
                            if (isSent)
                                unsent.Remove(i.ID!);
                        }));
            });
    }

    /// <summary>Keeps the player's answer and tells the server.</summary>
    public void UpdateInboxItem(InboxEntity entity, InboxOptionTag option)
    {
        entity.Option = option;
        m_Entity!.m_Unsent[entity.ID!] = option;
        Report([entity]);
    }

    // ---- what a message brings ----

    /// <summary>Tells whether that was all there is to do with it.</summary>
    bool OnNewInboxItem(InboxEntity item)
    {
        var data = item.Data;
        if (item.Tag is InboxTag.TRADE_ACCEPT or InboxTag.TRADE_DECLINE or InboxTag.GIFT_ACCEPT)
            Items
                .Find(i => i.ID == null && i.Data.TradeId == data.TradeId)
                ?.Option = item.Tag == InboxTag.TRADE_DECLINE ? InboxOptionTag.DECLINED : InboxOptionTag.ACCEPTED;
        switch (item.Tag)
        {
            case InboxTag.QUIZ_DECLINE or InboxTag.QUIZ_FINISH:
                RemoveQuizMatchPlayer(GetOpponentPlayerId(data.QuizMatch));
                return true;
            case InboxTag.TRADE_ACCEPT:
                SettleOffer(data, data.RecipientTradeValue?[0]);
                TheAchievables.Increment(AchievableTag.TROPHY_SOCIAL_TRADES, 1);
                return true;
            case InboxTag.TRADE_DECLINE:
                SettleOffer(data, data.SenderTradeValue?[0]);
                return true;
            case InboxTag.FRIEND_ACCEPT or InboxTag.FRIEND_DECLINE when item.HasPlayer:
                ThePlayer.SetFriendship(item.Player!, item.Tag == InboxTag.FRIEND_ACCEPT ? FriendshipTag.ACCEPTED : FriendshipTag.DECLINED);
                return true;
            case InboxTag.HOME_BRANCH_WIN:
                OnHomeBranchWin(data.Rank);
                return false;
            default:
                return false;
        }
    }

    /// <summary>Only a better place than ever before counts: the third is level 0, the first level 2.</summary>
    static void OnHomeBranchWin(int rank)
    {
        int level = AchievableEntity.LEVEL_MAXIMUM + 1 - rank;
        var achievables = TheAchievables;
        int best = achievables
            .GetTrophies(AchievableTag.TROPHY_HOME_BRANCH_WIN)
            .Where(static t => t.IsComplete)
            .Max(static t => (int?)t.Level)
            ?? -1;
        if (rank > 0 && level > best)
            achievables.Increment(AchievableTag.TROPHY_HOME_BRANCH_WIN, level + 1, useAsValue: true);
    }
}
