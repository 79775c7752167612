namespace Varoland;

/// <summary>Runs the commands of developers, and nothing in a game that players get. It knows none yet.</summary>
public sealed class CheatManager : Singleton<CheatManager>
{
    public void RegisterConsole() { }

    public void OnCheat(Cheat cheat, params string[] args)
    {
        if (GameManager.DEBUG_CONSOLE) Host.Log.Info($"OnCheat: {cheat}{(args.Length > 0 ? $"[{string.Join(", ", args)}]" : "")}");
    }
}
