namespace Varoland;

/// <summary>
/// Keeps the player's post. Answers to the player's own offers bring goods: those are taken when the answer is first seen, once.
/// </summary>
public sealed partial class InboxManager : SavedSingleton<InboxManager, InboxManager.ContentEntity>
{
    /// <summary>The letters of one server, and what it has yet to hear of them.</summary>
    public class PostEntity : Entity
    {
        public List<InboxEntity> m_Items = [];

        /// <summary>What became of messages, as long as the server hasn't heard of it.</summary>
        public Dictionary<string, InboxOptionTag> m_Unsent = [];

        /// <summary>Messages that the player threw away, as long as the server may still have them.</summary>
        public List<string> m_Thrown = [];

        /// <summary>Goes on with the letters of another post, which keeps them, too.</summary>
        public void Take(PostEntity other) =>
            (m_Items, m_Unsent, m_Thrown) = ([.. other.m_Items], other.m_Unsent.ToDictionary(), [.. other.m_Thrown]);
    }

    /// <summary>The post of the server at which the player is, and what they have kept of others.</summary>
    public sealed class ContentEntity : PostEntity
    {
        public TradeLedger m_Ledger = new();

        /// <summary>The post of other servers, until the player is back there.</summary>
        public Dictionary<string, PostEntity> m_Others = [];
    }

    readonly InboxWebService m_Service = new();

    /// <summary>The messages are others than before.</summary>
    public Event<Action<List<InboxEntity>>> OnInboxUpdated { get; } = new();

    public List<InboxEntity> Items => m_Entity?.m_Items ?? [];

    /// <summary>What the player reads: an own offer from the first moment, and until the answer to it has come, which says the same.</summary>
    public IEnumerable<InboxEntity> Letters =>
        Items.Where(static i => i.ID != null || i.Option == InboxOptionTag.PENDING).Concat(onTheirWay);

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
        m_Entity.m_Ledger.GiveAllBack();
        remindedOn = 0;
        OnInboxUpdated.Tell(Items);
    }

    /// <summary>Throws the messages away, here and at the server. What is owed stays owed, and who got a gift today got it.</summary>
    public void Empty()
    {
        // What is just being answered stays until it is, and the result of a quiz until it was shown: a present comes with it.
        var thrown = Items.FindAll(i => !IsAnswering(i) && !IsNewResult(i));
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
    /// Each server has its own post. One that doesn't know the player yet may be the same at another address; the game's own never is.
    /// </summary>
    public void Move(string from, string to, bool isKnownThere)
    {
        var post = m_Entity!;
        var known = post.m_Others.GetValueOrDefault(to);
        (post.m_Others[from] = new()).Take(post);
        if (!isKnownThere && !Endpoints.IsHome)
            return;
        post.m_Others.Remove(to);
        post.Take(known ?? new());
        OnInboxUpdated.Tell(Items);
    }

    /// <summary>The server doesn't know the player, and has no post for them.</summary>
    public void Leave()
    {
        Items.Clear();
        OnInboxUpdated.Tell(Items);
    }

    /// <summary>What became of messages, as the latest save has it.</summary>
    Dictionary<string, InboxOptionTag> saved = [];

    public override void OnPostSave(ContentEntity entity) => saved = entity.m_Unsent.ToDictionary();

    // ---- at the server ----

    /// <summary>How often the server was asked for its list, and which of these has brought the latest.</summary>
    int asked,
        latest;

    /// <summary>Friends first: some post tells of them.</summary>
    public void LoadPost(Action<List<InboxEntity>?>? listener = null) => ThePlayer.LoadFriends(_ => DoUpdate(listener));

    /// <summary>Fetches the post. The listener gets all of it, or nothing when there was no answer.</summary>
    public void DoUpdate(Action<List<InboxEntity>?>? onInboxEventListener = null)
    {
        var player = ThePlayer;
        if (!player.IsSignedIn || CloudSaveManager.GetInstance().IsInDoubt)
        {
            onInboxEventListener?.Invoke(null);
            return;
        }
        var (id, game) = (player.GetPlayerId(), m_Entity!);
        var reported = game.m_Unsent.ToDictionary();
        string[] thrown = [.. game.m_Thrown];
        int question = ++asked;
        m_Service.GetInboxList(id, withThrown: true, callback: items =>
        {
            // Another player who signed in meanwhile doesn't get the goods of the one before.
            if (!player.IsSignedIn || player.GetPlayerId() != id || m_Entity != game)
                items = null;
            // The list may be older than the server's knowledge of what became of these, which must not bring their goods again.
            foreach (var item in items ?? [])
                if (reported.TryGetValue(item.ID ?? "", out var option))
                    item.Option = option;
            // One that arrives after a newer one has letters that are gone by now.
            if (items != null && question > latest)
            {
                // Those that come after a lost piece aren't gone.
                bool hasAll = m_Service.HasAll;
                if (hasAll)
                {
                    latest = question;
                    game.m_Ledger.Forget(id, items);
                }
                TakeThrown(items);
                if (hasAll)
                    Forget(reported.Keys.Concat(thrown), items);
                LeaveOut(items);
                Remind(items);
                Receive(items);
                if (hasAll)
                    Remind(id);
            }
            onInboxEventListener?.Invoke(items);
        });
    }

    internal void Receive(List<InboxEntity> items)
    {
        // Without an ID it can't be told whether it was seen before.
        HashSet<string?> known = [null];
        // The server tells the oldest first.
        long now = Time.Local.Ticks;
        var news = new List<InboxEntity>();
        foreach (var item in items.Where(i => known.Add(i.ID)))
            if (Items.Find(i => i.ID == item.ID) is { } old)
                TakeUp(old, item);
            else if (Open(item))
            {
                item.Timestamp = now++;
                news.Add(item);
            }
        var read = Items.Concat(news).Where(static i => !i.Noticed && IsAnswered(i)).ToList();
        read.ForEach(static i => i.Noticed = true);
        if (news.Count + read.Count > 0)
            Add([.. news]);
        DoNotify();
        Report();
    }

    /// <summary>By the player, who has read it then, if perhaps at another machine. Other letters are done with when they arrive.</summary>
    static bool IsAnswered(InboxEntity item) =>
        item.Option != InboxOptionTag.PENDING
        && item.Tag
            is InboxTag.QUIZ_REQUEST
                or InboxTag.FRIEND_REQUEST
                or InboxTag.TRADE_REQUEST
                or InboxTag.GIFT_REQUEST
                or InboxTag.HOME_BRANCH_WIN;

    /// <summary>Takes what a message brings when it is first seen. False if it must come again, since the player can't pay for it yet.</summary>
    bool Open(InboxEntity item)
    {
        var unsent = m_Entity!.m_Unsent;
        if (unsent.TryGetValue(item.ID!, out var option))
        {
            item.Option = option;
            return true;
        }
        if (!SettleOnce(item))
            return false;
        // Also if the player has read it in another game than the one that goes on.
        if (item.Tag is InboxTag.QUIZ_DECLINE or InboxTag.QUIZ_FINISH)
            RemoveQuizMatchPlayer(GetOpponentPlayerId(item.Data.QuizMatch));
        if (item.Option == InboxOptionTag.PENDING && OnNewInboxItem(item))
            unsent[item.ID!] = InboxOptionTag.ACCEPTED;
        return true;
    }

    /// <summary>What was answered at another machine can't be answered here again. Results of a quiz want to be seen here, too.</summary>
    void TakeUp(InboxEntity known, InboxEntity now)
    {
        if (IsAnswering(known) || known.Option != InboxOptionTag.PENDING && !Ledger.IsOtherwise(now.Data))
            return;
        known.Data.TradeStatus = now.Data.TradeStatus;
        if (SettleOnce(known) && known.Option == InboxOptionTag.PENDING && now.Tag != InboxTag.QUIZ_FINISH)
            known.Option = now.Option;
    }

    /// <summary>The server has forgotten what its list, asked for later, lacks.</summary>
    void Forget(IEnumerable<string> told, List<InboxEntity> items)
    {
        foreach (string id in told.Where(id => !items.Exists(i => i.ID == id)))
        {
            m_Entity!.m_Thrown.Remove(id);
            m_Entity.m_Unsent.Remove(id);
        }
    }

    /// <summary>A player who has gone on with another of their games than the one in which they read these has yet to get their goods.</summary>
    void TakeThrown(List<InboxEntity> items)
    {
        foreach (var item in items.FindAll(static i => i.m_IsThrown))
            if (Items.Find(i => i.ID == item.ID) is { } old)
                TakeUp(old, item);
            else
                SettleOnce(item);
        items.RemoveAll(static i => i.m_IsThrown);
    }

    /// <summary>What the player threw away doesn't come back. But the friend may know that they had agreed.</summary>
    void LeaveOut(List<InboxEntity> items)
    {
        var thrown = items.FindAll(i => m_Entity!.m_Thrown.Contains(i.ID!));
        if (thrown.Count == 0)
            return;
        items.RemoveAll(thrown.Contains);
        thrown.ForEach(i => SettleOnce(i));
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

    /// <summary>
    /// Tells the server what became of messages. It may forget them as soon as the game holds what they brought: the one on this disk at home,
    /// else the copy that all the player's machines go on with.
    /// </summary>
    void Report()
    {
        if (m_Entity!.m_Unsent.Count > 0)
            TheGame.Save(isSaved =>
            {
                if (isSaved && Endpoints.IsHome)
                    Report(saved);
                else if (isSaved)
                    CloudSaveManager.GetInstance().CommitSaveGame(updatePlayer: false);
            });
    }

    /// <summary>What a copy says that is being sent now.</summary>
    internal Dictionary<string, InboxOptionTag> GetSettled() => saved;

    internal void Report(Dictionary<string, InboxOptionTag> settled)
    {
        var post = m_Entity!;
        foreach (var (id, option) in settled.Where(s => post.m_Unsent.ContainsKey(s.Key)))
            m_Service.UpdateInboxItem(new() { ID = id }, option, isSent =>
            {
                if (isSent)
                    post.m_Unsent.Remove(id);
            });
    }

    /// <summary>Keeps the player's answer and tells the server.</summary>
    public void UpdateInboxItem(InboxEntity entity, InboxOptionTag option)
    {
        (entity.Option, entity.Noticed) = (option, true);
        m_Entity!.m_Unsent[entity.ID!] = option;
        OnInboxUpdated.Tell(Items);
        Report();
    }

    // ---- what a message brings ----

    /// <summary>Tells whether that was all there is to do with it.</summary>
    bool OnNewInboxItem(InboxEntity item)
    {
        var data = item.Data;
        if (AnswerIn(item) is { } answer)
            Items.Find(i => i.ID == null && i.Data.TradeId == data.TradeId)?.Option = answer;
        switch (item.Tag)
        {
            case InboxTag.TRADE_ACCEPT:
                TheAchievables.Increment(AchievableTag.TROPHY_SOCIAL_TRADES, 1);
                return true;
            case InboxTag.QUIZ_DECLINE or InboxTag.QUIZ_FINISH or InboxTag.TRADE_DECLINE:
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
