namespace Varoland;

/// <summary>Remembers which help was shown. None is to be shown yet.</summary>
public sealed class HelpManager : Singleton<HelpManager>
{
    public void Load(bool forceReload) { }
    public void Save() { }
    public void Clear() { }
}
