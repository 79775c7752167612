namespace Varoland;

/// <summary>Counts what the player does towards trophies, whoever reports it. There are no quests yet.</summary>
public sealed class AchievableManager : Singleton<AchievableManager>, ISaveable<AchievableManager.ContentEntity>
{
    public delegate void OnTrophyAchievedListener(AchievableEntity trophy);

    const string FILE = "achievables";

    ContentEntity? entity;
    bool pendingLoad;

    public event OnTrophyAchievedListener? OnTrophyAchievedEvent;

    public sealed class ContentEntity : Entity
    {
        public List<AchievableEntity> m_Trophies = [];
    }

    public IReadOnlyList<AchievableEntity> Trophies => entity?.m_Trophies ?? [];

    public AchievableEntity? GetTrophy(AchievableTag tag, int level) => entity?.m_Trophies.Find(t => t.Tag == tag && t.Level == level);

    /// <summary>The first level is reached; what asks for no trophy, or for one that can't be had, is open to all.</summary>
    public bool IsTrophyAchieved(AchievableTag tag) => tag == AchievableTag.NONE
        || (entity != null && GetTrophy(tag, 0) is null or { IsComplete: true });

    /// <summary>Counts a step, or sets the value; tells whether something was achieved by it.</summary>
    public bool Increment(AchievableTag tag, float stepSize, bool useAsValue = false, int subTag = 0)
    {
        if (entity == null || !tag.IsTrophy()) return false;
        AchievableEntity? highest = null;
        foreach (var trophy in entity.m_Trophies)
        {
            if (trophy.Tag != tag || trophy.IsComplete) continue;
            trophy.Value = useAsValue ? stepSize : trophy.Value + stepSize;
            if (trophy.IsComplete && trophy.Level >= (highest?.Level ?? 0)) highest = trophy;
        }
        // Who leaps over a level celebrates once.
        if (highest != null) OnTrophyAchievedEvent?.Invoke(highest);
        return highest != null;
    }

    // ---- keeping them ----

    public ContentEntity? GetEntity() => pendingLoad ? null : entity;
    public void OnPreSave(ContentEntity saved) { }
    public void OnPostSave(ContentEntity saved) { }

    /// <summary>The list of trophies may have changed since the game was saved: what was counted goes over to those of today.</summary>
    public void OnLoad(ContentEntity? loaded)
    {
        pendingLoad = false;
        entity = new() { m_Trophies = ContentReader.Read<AchievableEntity>("Scriptables/Trophies") };
        foreach (var trophy in entity.m_Trophies)
            trophy.Value = loaded?.m_Trophies.Find(t => t.Tag == trophy.Tag && t.Level == trophy.Level)?.Value ?? 0;
    }

    public void Save() => SaveUtils.Save(this, this, FILE, null, -1, null, true);

    public void Load(bool forceReload)
    {
        if (!forceReload && (entity != null || pendingLoad)) return;
        entity = null;
        pendingLoad = true;
        SaveUtils.Load(this, this, FILE, null, -1, true);
    }

    public void Clear()
    {
        SaveUtils.Clear(FILE, null, -1);
        OnLoad(null);
    }
}
