namespace Varoland;

/// <summary>Counts what the player does, towards trophies, first steps and quests. Everything is reported through <see cref="Increment"/>.</summary>
public sealed partial class AchievableManager : SavedSingleton<AchievableManager, AchievableManager.ContentEntity>
{
    public const int QUEST_TYPE_CURRENT = 0;
    public const int QUEST_TYPE_DAILY = 1;
    public const int QUEST_TYPE_TUTORIAL = 2;

    public delegate void OnTrophyAchievedListener(AchievableEntity trophy);
    public delegate void OnQuestAchievedListener(QuestEntity? quest, int type);

    /// <summary>What is saved. A first step that is current is the one of the list.</summary>
    public sealed class ContentEntity : Entity
    {
        public List<AchievableEntity> m_Trophies = Definitions;
        public List<QuestEntity> m_Tutorial = Steps;
        public QuestEntity? m_CurrentQuest;

        /// <summary>Whoever has just done or dismissed it doesn't get it again.</summary>
        public AchievableTag m_BeforeCurrent;
        public QuestEntity? m_DailyQuest;
        public long m_LatestDailyDay = -1;

        /// <summary>
        /// Quests that are done, trophies with their last star, and presents of special events and owls, which have no tag, while what they
        /// bring is still on its way into the wallet.
        /// </summary>
        public List<QuestEntity> m_Owed = [];

        static List<AchievableEntity> Definitions => ContentReader.Read<AchievableEntity>("Scriptables/Trophies");
        static List<QuestEntity> Steps => ContentReader.Read<QuestEntity>("Scriptables/TutorialQuests");

        /// <summary>Brings what was saved in line with the trophies and steps that there are now; progress stays.</summary>
        public void Validate()
        {
            var trophies = Definitions;
            bool isChanged = !trophies.Select(TargetOf).SequenceEqual(m_Trophies.Select(TargetOf));
            foreach (var trophy in trophies)
                if (m_Trophies.Find(t => t.Tag == trophy.Tag && t.SubTag == trophy.SubTag) is { } known)
                    (trophy.Value, trophy.Noticed) = (known.Value, known.Noticed);
            // If the list has changed, trophies whose count is above their level reach the next one now, not with the next deed.
            if (isChanged)
            {
                LevelOut(trophies);
                Host.Current.Log.Info("Trophies updated!");
            }
            var steps = Steps;
            foreach (var step in steps)
                if (m_Tutorial.Find(q => q.Tag == step.Tag) is { } known)
                    (step.Value, step.Noticed) = (known.Value, known.Noticed);
            if (steps.Count != m_Tutorial.Count)
                Host.Current.Log.Info("Tutorials updated!");
            (m_Trophies, m_Tutorial) = (trophies, steps);
            m_CurrentQuest = Renew(m_CurrentQuest);
            m_Owed = [.. m_Owed.Select(Renew).OfType<QuestEntity>()];
            // Games of earlier versions could lose the reward of a first step and then never got the next step. Growing the market has no reward.
            if (
                m_CurrentQuest is { IsTutorial: true, IsComplete: true, Tag: not AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE } stuck
                && !m_Owed.Contains(stuck)
            )
                m_Owed.Add(stuck);

            QuestEntity? Renew(QuestEntity? quest) => quest is { IsTutorial: true } ? steps.Find(q => q.Tag == quest.Tag) : quest;
        }

        public override string ToString() =>
            $"Content[Trophies: {m_Trophies.ToCString()}, Tutorial: {m_Tutorial.ToCString()}, CurrentQuest: {m_CurrentQuest?.ToString() ?? "null"}, "
            + $"DailyQuest: {m_DailyQuest?.ToString() ?? "null"}, LatestDailyDay: {m_LatestDailyDay}]";

        static (AchievableTag, int, float) TargetOf(AchievableEntity trophy) => (trophy.Tag, trophy.SubTag, trophy.Trigger);

        static void LevelOut(List<AchievableEntity> trophies)
        {
            foreach (var levels in trophies.GroupBy(static t => t.Tag))
            {
                float most = 0;
                foreach (var level in levels.OrderBy(static t => t.Level))
                    most = level.Value = Math.Max(level.Value, most);
            }
        }
    }

    public Event<OnTrophyAchievedListener> OnTrophyAchievedEvent { get; } = new();
    public Event<OnQuestAchievedListener> OnQuestStartedEvent { get; } = new();
    public Event<OnQuestAchievedListener> OnQuestAchievedEvent { get; } = new();

    public List<AchievableEntity> Trophies => m_Entity?.m_Trophies ?? [];
    public List<QuestEntity> TutorialQuests => m_Entity?.m_Tutorial ?? [];
    public QuestEntity? CurrentQuest => m_Entity?.m_CurrentQuest;

    /// <summary>The main menu has a reward for the player.</summary>
    public bool IsQuestDone => !Tutorial.IsActive && CurrentQuest is { IsComplete: true };

    /// <summary>Each belongs to its day: between two of them there is none.</summary>
    public QuestEntity? DailyQuest => m_Entity is { } saved && saved.m_LatestDailyDay == Today ? saved.m_DailyQuest : null;

    /// <summary>What the wallet waits for. It is saved: a market that opens gives what the last one could not.</summary>
    public List<QuestEntity> Owed => m_Entity?.m_Owed ?? [];

    static int Today => GameClock.GetInstance().Days;
    static int MarketLevel => TheGame.Market?.Level ?? 1;

    public override string ToString() => m_Entity?.ToString() ?? base.ToString();

    // ---- keeping them ----

    protected override string FileName => "achievables";

    protected override void Take(ContentEntity? saved)
    {
        m_Entity = saved ?? new();
        if (saved == null)
            NextQuest(QUEST_TYPE_TUTORIAL);
        else
            saved.Validate();
    }

    // ---- progress ----

    /// <summary>Counts a step, or sets the value; tells whether something was achieved by it.</summary>
    public bool Increment(AchievableTag tag, float stepSize, bool useAsValue = false, int subTag = 0)
    {
        if (m_Entity == null)
            return false;
        if (tag.IsTutorial())
            return IsPendingTutorial && GetTutorial(tag) is { } step && Advance(step) && Tell(step, QUEST_TYPE_TUTORIAL);
        if (tag.IsTrophy())
            return IncrementTrophy();
        return IsMeant(DailyQuest) && Advance(DailyQuest!)
            ? Tell(DailyQuest!, QUEST_TYPE_DAILY)
            : IsMeant(CurrentQuest) && Advance(CurrentQuest!) && Tell(CurrentQuest!, QUEST_TYPE_CURRENT);

        bool IsMeant(QuestEntity? quest) => quest != null && quest.Tag == tag && quest.SubTag == subTag;

        bool Advance(AchievableEntity record)
        {
            if (!record.IsPending)
                return false;
            record.Value = useAsValue ? stepSize : record.Value + stepSize;
            return record.IsComplete;
        }

        bool Tell(QuestEntity quest, int type)
        {
            // Others are collected in their menu.
            if (type != QUEST_TYPE_CURRENT)
                Owe(quest);
            Announce(() => OnQuestAchievedEvent.Tell(l => l(quest, type)));
            return true;
        }

        // Several levels at once are one success: the highest.
        bool IncrementTrophy()
        {
            AchievableEntity? highest = null;
            foreach (var level in GetTrophies(tag).Reverse())
            {
                if (!Advance(level))
                    continue;
                level.Noticed = false;
                highest ??= level;
            }
            if (highest is { IsMaxLevel: true })
                OwePresent(highest);
            if (highest != null)
                Announce(() => OnTrophyAchievedEvent.Tell(l => l(highest)));
            return highest != null;
        }
    }

    // ---- what would spoil a surprise counts at once, and is told afterwards ----

    readonly Queue<Action> untold = [];
    Component? keeper;

    /// <summary>Until <see cref="EndSecret"/>, or until the keeper is gone.</summary>
    public void KeepSecret(Component keeper) => this.keeper = keeper;

    public void EndSecret()
    {
        keeper = null;
        while (untold.TryDequeue(out var tell))
            tell();
    }

    void Announce(Action tell)
    {
        untold.Enqueue(tell);
        if (keeper.Alive() == null)
            EndSecret();
    }

    /// <summary>Something was paid or earned: that counts in every scene, as coins mostly come from the scanner.</summary>
    public void CountPurse(Currency currency, int gain)
    {
        if (currency == Currency.MONEY)
            Increment(AchievableTag.TROPHY_TOTAL_CREDIT, CashManager.GetValue(currency), true);
        else if (currency == Currency.COINS && gain > 0)
            Increment(AchievableTag.QUEST_COLLECT_COINS, gain);
        else if (currency.IsPackage() && gain > 0)
            Increment(AchievableTag.TROPHY_BACK_OFF, gain);
    }

    // ---- trophies ----

    public static IEnumerable<AchievableTag> TrophyTags => Enum.GetValues<AchievableTag>().Where(static t => t.IsTrophy()).Order();

    public AchievableEntity? GetTrophy(AchievableTag tag, int level) => Trophies.Find(t => t.Tag == tag && t.Level == level);

    /// <summary>All levels of a trophy, the first one first.</summary>
    public AchievableEntity[] GetTrophies(AchievableTag tag) => [.. Trophies.Where(t => t.Tag == tag).OrderBy(static t => t.Level)];

    /// <summary>Brings trophies to a level; below 0 they begin anew. Only a single one is celebrated.</summary>
    public void TriggerAchievables(int level, params AchievableTag[] tags)
    {
        foreach (var trophy in Trophies.Where(t => tags.Contains(t.Tag)))
            (trophy.Value, trophy.Noticed) = (trophy.Level <= level ? trophy.Trigger : 0, trophy.Noticed && trophy.Level <= level);
        if (tags is not [var tag] || GetTrophy(tag, level) is not { } reached)
            return;
        foreach (var trophy in GetTrophies(tag)[level..])
            trophy.Value = reached.Trigger - 1;
        Increment(tag, 1);
    }

    /// <summary>For each trophy of which a level was reached, the highest one.</summary>
    public Dictionary<AchievableTag, int> GetAchievedTrophyTags() =>
        Trophies
            .Where(static t => t.IsComplete)
            .GroupBy(static t => t.Tag)
            .OrderBy(static t => t.Key)
            .ToDictionary(static t => t.Key, static t => t.Max(static level => level.Level));

    /// <summary>What asks for a trophy that doesn't exist asks for nothing.</summary>
    public bool IsTrophyAchieved(AchievableTag tag) => tag == AchievableTag.NONE || GetTrophy(tag, 0) is not { IsPending: true };
}
