namespace Varoland;

/// <summary>Runs the commands of developers, and nothing in a game that players get.</summary>
public sealed partial class CheatManager : Singleton<CheatManager>
{
    const float DEMO_PAUSE = 0.25f;
    const string TEST_ACCOUNT = "V2D7XHqhXP";

    const float LINE_DELAY = 0.1f;

    readonly Queue<(string Text, double At)> pendingLines = new();
    UIConsole? console;

    /// <summary>Takes over the console of a market that has just been loaded.</summary>
    public void RegisterConsole()
    {
        console = TheUI?.Hide<UIConsole>(CanvasTag.SCREEN);
        console?.OnInputEndEvent.Listen(this, OnInputEndEvent);
    }

    // Run a moment later, when the console has closed, one line after the other.
    void OnInputEndEvent(string text) => pendingLines.Enqueue((text, Time.RealNow + LINE_DELAY));

    /// <summary>Frames go on when the game's own time stands still.</summary>
    protected override void EachFrame()
    {
        while (pendingLines.TryPeek(out var line) && line.At <= Time.RealNow)
        {
            pendingLines.Dequeue();
            HandleInputText(line.Text);
        }
    }

    public void HandleInputText(string text)
    {
        string[] words = text.Split(' ');
        if (!Enum.TryParse<Cheat>(words[0], ignoreCase: true, out var cheat))
        {
            if (text.Length > 0)
                Host.Log.Info("Cheat not found: " + words[0]);
        }
        else if (cheat != Cheat.NONE)
            OnCheat(cheat, words[1..]);
    }

    public void OnCheat(Cheat cheat, params string[] args)
    {
        if (!GameManager.DEBUG_CONSOLE)
            return;
        Host.Log.Info($"OnCheat: {cheat}{(args.Length > 0 ? args.ToCString() : "")}");
        if (Commands.TryGetValue(cheat, out var run))
            run(new(args));
    }

    /// <summary>Furnishes the market anew by the plan of its level.</summary>
    public void CreateDemoMarkt() => StartRoutine(CreateDemoMarketRoutine());

    IEnumerator<Wait> CreateDemoMarketRoutine()
    {
        foreach (var element in TheFloor.GetElements<Element>())
            TheFloor.TryDeleteElement(element);
        yield return Wait.Seconds(DEMO_PAUSE);
        if (TheGame.Market is not { } market)
            yield break;
        foreach (var record in DemoMarket.GetElements(market.Entity))
            TheFloor.CreateElement(record);
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            shelf.FillUp(null, false);
    }

    /// <summary>The words behind a command. What is missing or no number falls back to a default.</summary>
    sealed class Words(string[] args)
    {
        public int Count => args.Length;
        public string this[int index] => index < args.Length ? args[index].ToLowerInvariant() : "";
        public string Joined => string.Join('_', args);

        public string Plain(int index) => args.ElementAtOrDefault(index) ?? "";

        public int Number(int index, int missing = 0) =>
            index >= args.Length ? missing
            : int.TryParse(args[index], out int number) ? number
            : 0;

        public float Decimal(int index, float missing) =>
            index >= args.Length ? missing
            : float.TryParse(args[index], System.Globalization.CultureInfo.InvariantCulture, out float number) ? number
            : 0;

        /// <summary>A part of something: 1 where nothing is said.</summary>
        public float Amount(int index) =>
            this[index] switch
            {
                "" or "high" => 1,
                "low" => 0,
                "normal" or "medium" or "half" => 0.5f,
                _ => Number(index) * 0.01f,
            };
    }
}
