namespace Varoland;

/// <summary>A trophy's level or a quest: a count that runs towards its target.</summary>
public class AchievableEntity : Entity
{
    /// <summary>Trophies have the levels 0 to this one.</summary>
    public const int LEVEL_MAXIMUM = 2;

    const int HAPPY_PERCENT = 90;
    const int BRANCH_RANKS = GameManager.SOCIAL_HOME_BRANCH_RANK_WIN_MAXIMUM + 1;

    public int m_ResId;
    public AchievableTag m_Tag;
    public int m_SubTag;
    public float m_Value;
    public float m_Trigger = 1;

    /// <summary>Selects texts and icon.</summary>
    public int ResId
    {
        get => m_ResId;
        set => m_ResId = value;
    }

    /// <summary>What is counted; its name is the record's ID.</summary>
    public AchievableTag Tag
    {
        get => m_Tag;
        set => (m_Tag, m_ID) = (value, value.ToString());
    }

    /// <summary>A trophy's level, or the group of products or customers that a quest is about.</summary>
    public int SubTag
    {
        get => m_SubTag;
        set => m_SubTag = value;
    }

    public float Value
    {
        get => m_Value;
        set => m_Value = value;
    }
    public float Trigger
    {
        get => m_Trigger;
        set => m_Trigger = value;
    }

    public float Remaining => m_Trigger - m_Value;
    public float Progress => Part(m_Value, m_Trigger);
    public bool IsPending => m_Value < m_Trigger;
    public bool IsComplete => !IsPending;
    public int Level => m_SubTag;
    public bool IsMaxLevel => m_SubTag >= LEVEL_MAXIMUM;

    /// <summary>The part done since the level below.</summary>
    public float GetProgress(AchievableEntity previous) => Part(m_Value - previous.m_Trigger, m_Trigger - previous.m_Trigger);

    static float Part(float done, float whole) => whole <= 0 ? 1 : Math.Clamp(done / whole, 0, 1);

    public void Clear() => m_Value = 0;

    // ---- texts and icon ----

    string TextOf(string what, params object?[] gaps) => LanguageManager.GetString($"{m_Tag.GetTypeString()}_{m_ResId}_{what}", gaps);

    string Group =>
        LanguageManager.GetString((m_Tag == AchievableTag.QUEST_SELL_PRODUCT_GROUP ? "product_group_" : "customer_group_") + m_SubTag);

    bool IsAboutGroup => m_Tag is AchievableTag.QUEST_SELL_PRODUCT_GROUP or AchievableTag.QUEST_SPECIFIC_CUSTOMER_HAPPINESS;

    public virtual string GetTitle() => IsAboutGroup ? TextOf("title", Group) : TextOf("title");

    public virtual string GetMessage()
    {
        int target = m_Tag == AchievableTag.TROPHY_HOME_BRANCH_WIN ? BRANCH_RANKS - (int)m_Trigger : (int)m_Trigger;
        return TextOf("message", target, IsAboutGroup ? Group : HAPPY_PERCENT);
    }

    /// <summary>What was achieved; nothing for presents that have a celebration of their own, and for lessons that nobody has asked for.</summary>
    public string GetPraise()
    {
        if (m_Tag == AchievableTag.NONE || (m_Tag.IsTutorial() && !Noticed))
            return "";
        string kind =
            m_Tag.IsTrophy() ? "trophy"
            : this == TheAchievables.DailyQuest ? "quest_daily"
            : "quest";
        return LanguageManager.GetString($"dialog_achievable_{kind}_message", GetTitle());
    }

    /// <summary>First steps never show what is missing.</summary>
    public virtual string GetMessageRemaining() =>
        m_Tag.IsTutorial() ? "" : TextOf("remaining", (int)Remaining, IsAboutGroup ? Group : null);

    /// <summary>A lock as long as it is pending, unless it is asked for all the same.</summary>
    public virtual Picture? GetIcon(bool forceEnabled) =>
        SpriteLoader.GetInstance().TryGetSprite($"{m_Tag.GetTypeString().ToNormal()}_{(IsPending && !forceEnabled ? 0 : m_ResId)}");

    /// <summary>The thing for the market that the first level of some trophies brings into the catalogue.</summary>
    public Picture? GetDecor() =>
        Level == 0 && TheLists.TryGetDecor(m_Tag)?.ID is { } id
            ? SpriteLoader.GetInstance().TryGetSprite("Textures/UI/ui_icon_" + id.ToLowerInvariant())
            : null;

    // ---- copies ----

    public override void CopyFrom(string? id) => m_ID = m_Tag.ToString();

    public override string ToString() =>
        $"Achievable[{RecordText.Inner(base.ToString())}, ResId: {ResId}, Tag: {Tag}, SubTag: {SubTag}, "
        + $"IsPending: {IsPending}, Value: {Value}, Trigger: {Trigger}]";
}

/// <summary>An achievable with a reward.</summary>
public sealed class QuestEntity : AchievableEntity
{
    public int m_Reward;
    public Currency m_Currency;
    public PresentTag m_PresentSize;

    public int Reward
    {
        get => m_Reward;
        set => m_Reward = value;
    }
    public Currency Currency
    {
        get => m_Currency;
        set => m_Currency = value;
    }

    /// <summary>Comes with the reward.</summary>
    public PresentTag PresentSize
    {
        get => m_PresentSize;
        set => m_PresentSize = value;
    }

    public bool IsTutorial => m_Tag.IsTutorial();
    public Quantity Quantity => new(m_Currency, m_Reward);

    public override string ToString() =>
        $"Quest[{RecordText.Inner(base.ToString())}, Reward: {Reward}, Currency: {Currency}, PresentType: {PresentSize}]";
}
