namespace Varoland;

/// <summary>Remembers which help was shown. None is to be shown yet.</summary>
public sealed class HelpManager : Singleton<HelpManager>
{
    public void Load(bool forceReload) { }
    public void Save() { }
    public void Clear() { }

    /// <summary>The help was not shown yet.</summary>
    public bool IsActive(HelpTag tag) => false;

    /// <summary>Shows a help that was not shown yet, after some seconds; tells whether it will.</summary>
    public bool Validate(Component context, HelpTag tag, Action? listener, float delay) => false;
}
