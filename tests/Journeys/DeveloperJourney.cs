using Varoland;

namespace Journeys;

/// <summary>The tools of those who build the game, and that players don't get them.</summary>
public sealed class DeveloperJourney
{
    static Host Open(bool developer)
    {
        var host = Playing.Open(
            new()
            {
                Seed = 4,
                Width = 1280,
                Height = 720,
                Developer = developer,
            }
        );
        Arrive(host);
        return host;
    }

    static void Arrive(Host host)
    {
        host.AwaitMarket();
        host.Hand.Wait(0.5);
        TheDialogs.Cancel();
        host.Hand.Wait(0.5);
    }

    static void Say(Host host, string line)
    {
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.1);
        host.Hand.Type(line);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.5);
    }

    [Fact]
    public void CommandsRunOnReturnAndAreCompleted()
    {
        var host = Open(developer: true);
        int money = CashManager.GetValue(Currency.MONEY);
        Say(host, "cash 500");
        Say(host, "cash 1 50");
        Assert.Equal((money + 500, 50), (CashManager.GetValue(Currency.MONEY), CashManager.GetValue(Currency.VARO_POINTS)));
        Say(host, "demo market");
        host.Hand.Wait(1);
        TheDialogs.Cancel();
        Assert.Equal(8, TheFloor.GetElements<Shelf>().Count(static s => s.IsFull));
        Say(host, "shelf clear all");
        Assert.All(TheFloor.GetElements<Shelf>(), static s => Assert.True(s.IsEmpty));
        Say(host, "xyz");
        Assert.Contains(host.Log.Lines, static l => l.Text == "Cheat not found: xyz");

        host.Hand.Press(Key.Return);
        host.Hand.Type("ca");
        host.Hand.Press(Key.Tab);
        var console = TheUI!.Find<UIConsole>()!;
        Assert.Equal("cash ", console.Text);
        host.Hand.Press(Key.Tab);
        Assert.Equal("campaign ", console.Text);
        TheUI!.Find<UIDebug>()!.Open(true);
        host.Hand.Wait(0.3);
        if (Playing.Pictures is { } to)
            File.WriteAllBytes(Path.Combine(to, "developer.png"), host.ToPng());
        host.End();
    }

    [Fact]
    public void ToolsWorkInAnyState()
    {
        var host = Open(developer: true);
        Say(host, "speed 0");
        double stoodAt = Time.Now;
        host.Hand.Wait(0.5);
        Assert.Equal(stoodAt, Time.Now);
        Say(host, "speed 1");
        host.Hand.Wait(0.5);
        Assert.True(Time.Now > stoodAt);
        Say(host, "0");
        Assert.DoesNotContain(host.Log.Lines, static l => l.Text.StartsWith("Cheat not found"));

        // The catalogue was never opened.
        Say(host, "cash 10000");
        Say(host, "upgrade shelves");
        TheDialogs.Cancel();
        Assert.All(TheGame.Market!.GetUpgradeInfo(typeof(ShelfEntity)).Select(TheLists.TryGetShelf), static shelf =>
            Assert.True(shelf!.MarketLevel > 1 || shelf.Level > 1)
        );

        // Return is the answer that the dialog shows.
        int answer = -1;
        host.Hand.Wait(0.5);
        TheDialogs.Cancel();
        TheDialogs.CreateDualDialog("?", "!", UIDialogDual.MODE_DUAL, listener: (_, id) => answer = id);
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.3);
        Assert.Equal((UIDialogDual.BUTTON_POSITIVE, false), (answer, TheUI!.Find<UIConsole>()!.IsActive));

        var till = TheFloor.Checkouts[0];
        TheUI!.Find<UIDebug>()!.OnInfoValueChanged(true);
        host.Hand.Wait(0.3);
        host.Keep("developer-info");
        Assert.Contains(till.AllBelow<Text>(), static t => t.Value != "");
        host.End();
    }

    [Fact]
    public void ADayAwayIsPaidOnceAfterThePresent()
    {
        var host = Open(developer: true);
        Say(host, "demo market");
        // A customer who gives reason for one would be explained first.
        Say(host, "help off");
        Tutorial.Skip();
        host.Hand.Wait(1);
        int money = CashManager.GetValue(Currency.MONEY);
        CheatManager.GetInstance().OnCheat(Cheat.ABSCENCE, "10");
        host.Hand.Until(() => SceneLoader.GetInstance().IsActive, 5, "the way out");
        TheOptions.SetBool(Option.DAILY_REWARD_CLAIMED, true);
        TheOptions.SetLong(Option.DAILY_REWARD_LAST_CLAIM_DATE, MathExtensions.GetTotalDays(Time.Local));
        host.Hand.Until(() => TheDialogs.GetDialog<UIDialogEarnings>(DialogManager.DIALOG_TYPE_NORMAL) != null, 20, "the earnings");
        // 10 hours at 10 an hour.
        Assert.Equal(money + 100, CashManager.GetValue(Currency.MONEY));
        host.End();
    }

    [Fact]
    public void TheMarketOpensAnewInAnotherLanguage()
    {
        var host = Open(developer: true);
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.AreaCountryCode = Language.EN;
        Assert.True(host.Hand.Sees("Build"));
        Say(host, "language fi");
        host.Hand.Until(() => host.SceneName == "AssetDownloader", 5, "the loader");
        Arrive(host);
        Assert.Equal((true, false), (host.Hand.Sees("Rakenna"), host.Hand.Sees("Build")));
        host.End();
    }

    [Fact]
    public void TheMarketGoesOnAlsoWhenItsFloorWasReplacedBelowAMenu()
    {
        var host = Open(developer: true);
        Selector.GetInstance().ChangeSelection(TheFloor.Checkouts[0], Grip.TOUCH, false);
        host.Hand.Wait(0.5);
        Assert.True(TheGame.PassiveMode);
        CheatManager.GetInstance().OnCheat(Cheat.DEMO, "market");
        host.Hand.Wait(1);
        host.Hand.Press(Key.Escape);
        host.Hand.Wait(0.5);
        Assert.False(TheGame.PassiveMode);
        host.End();
    }

    /// <summary>Whatever the console offers behind a command can be sent, in this order, without a fault.</summary>
    [Fact]
    public void EverySuggestionRuns()
    {
        var host = Open(developer: true);
        Say(host, "demo market 4");
        host.Hand.Until(() => TheGame.Market is { Level: 4, IsLoaded: true }, 120, "the fourth market");
        host.Hand.Wait(5);
        var cheats = CheatManager.GetInstance();
        // The new game that RELOAD begins would ask for the language first.
        foreach (var cheat in Enum.GetValues<Cheat>().Except([Cheat.NONE, Cheat.SCREENSHOT, Cheat.LANGUAGE]))
        foreach (string words in cheat.GetKeywords().Prepend(""))
        {
            cheats.HandleInputText($"{cheat} {words}".TrimEnd());
            host.Hand.Wait(0.3);
            if (SceneLoader.GetInstance().IsActive || Scenes.Current != Scene.MARKET)
            {
                host.Hand.Until(() => !SceneLoader.GetInstance().IsActive, 30, $"the end of {cheat} {words}");
                if (Scenes.Current != Scene.MARKET)
                    Scenes.Load(Scene.MARKET, true, false);
                Arrive(host);
            }
            TheDialogs.Cancel();
            Assert.Empty(host.Log.Errors);
        }
        host.End();
    }

    [Fact]
    public void PlayersHaveNoConsole()
    {
        var host = Open(developer: false);
        int money = CashManager.GetValue(Currency.MONEY);
        CheatManager.GetInstance().OnCheat(Cheat.CASH, "500");
        Assert.Equal(money, CashManager.GetValue(Currency.MONEY));
        Assert.Null(TheUI!.Find<UIConsole>());
        host.End();
    }
}
