namespace Varoland;

/// <summary>Runs the commands of developers, and nothing in a game that players get.</summary>
public sealed class CheatManager : Singleton<CheatManager>
{
    public void RegisterConsole() { }

    public void OnCheat(Cheat cheat, params string[] args)
    {
        if (!GameManager.DEBUG_CONSOLE) return;
        Host.Log.Info($"OnCheat: {cheat}{(args.Length > 0 ? $"[{string.Join(", ", args)}]" : "")}");
        if (cheat == Cheat.DEMO && args is [var what] && what.Equals("market", StringComparison.OrdinalIgnoreCase)) CreateDemoMarkt();
        if (cheat == Cheat.OWL) GameManager.GetInstance().Market?.Environment?.Owl?.Spawn();
    }

    /// <summary>Furnishes the market anew by the plan of its level.</summary>
    public void CreateDemoMarkt() => StartRoutine(CreateDemoMarktRoutine());

    IEnumerator<Wait> CreateDemoMarktRoutine()
    {
        var floor = ElementManager.GetInstance();
        foreach (var element in floor.GetElements<Element>()) floor.TryDeleteElement(element);
        yield return Wait.Seconds(0.25);
        if (GameManager.GetInstance().Market is not { } market) yield break;
        foreach (var record in DemoMarket.GetElements(market.Entity)) floor.CreateElement(record);
        foreach (var shelf in floor.GetElements<Shelf>()) shelf.FillUp(null, false);
    }
}
