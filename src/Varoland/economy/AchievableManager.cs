namespace Varoland;

/// <summary>Quests and trophies. There are none yet.</summary>
public sealed class AchievableManager : Singleton<AchievableManager>
{
    public void Load(bool forceReload) { }
    public void Save() { }
    public void Clear() { }

    /// <summary>Counts a step, or sets the value; tells whether something was achieved by it.</summary>
    public bool Increment(AchievableTag tag, int stepSize, bool useAsValue = false, int subTag = 0) => false;

    public bool IsTrophyAchieved(AchievableTag tag) => tag == AchievableTag.NONE;

    public AchievableEntity? GetTrophy(AchievableTag tag, int level) => null;
}
