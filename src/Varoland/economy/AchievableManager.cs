namespace Varoland;

/// <summary>Quests and trophies. There are none yet.</summary>
public sealed class AchievableManager : Singleton<AchievableManager>
{
    public void Load(bool forceReload) { }
    public void Save() { }
    public void Clear() { }
}
