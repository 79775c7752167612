namespace Varoland;

/// <summary>The player's messages. Without an account there are none.</summary>
public sealed class InboxManager : Singleton<InboxManager>
{
    public bool HasNew => false;

    public void Load() { }
    public void Save() { }
    public void Clear() { }
}
