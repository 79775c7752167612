using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Varoland;

namespace Journeys;

/// <summary>What a player sees on the first evening and on every later one.</summary>
public sealed class StartJourney : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("varoland").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    Host Start() =>
        Game.Open(
            new()
            {
                DataFolder = folder,
                Seed = 1,
                Width = 640,
                Height = 360,
            }
        );

    [Fact]
    public void TheFirstStartTellsTheStoryAndTheSecondOpensTheMarket()
    {
        var host = Start();
        host.Frame();
        Assert.Equal("AssetDownloader", host.SceneName);
        host.Hand.Wait(1);
        host.Keep("start-country");
        host.Hand.Click("Österreich");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Keep("start-consent");
        Assert.True(host.Hand.Sees("Dürfen wir dazulernen?"));
        host.Hand.Click("NoButton");
        Assert.False(TrackingManager.GetInstance().CanSend);
        Assert.Equal((Language.AT, CountryCode.AT), (TheLanguage.AreaCountryCode, TheLanguage.CountryCode));
        host.Hand.Wait(2);
        host.Keep("start-splash");
        host.Hand.Until(() => host.SceneName == "Intro", 6, "the story");
        host.Hand.Wait(1);
        Assert.False(SceneLoader.GetInstance().IsActive);

        var told = new List<string>();
        for (int slide = 1; slide <= 3; slide++)
        {
            told.Add(host.Find("Text")!.Get<Text>()!.Plain);
            host.Hand.Click("Next");
            host.Hand.Wait(0.2);
        }
        Assert.Equal(3, told.Where(static t => t.Length > 40).Distinct().Count());
        host.AwaitMarket();
        var listeners = FindListeners(host);
        host.End();

        host = Start();
        var scenes = new HashSet<string>();
        host.SceneLoaded.Listen(host, () => scenes.Add(host.SceneName));
        host.AwaitMarket();
        Assert.DoesNotContain("Intro", scenes);
        listeners.SymmetricExceptWith(FindListeners(host));
        Assert.Empty(listeners);
        host.End();
    }

    /// <summary>Who hears of what, among all that is there for as long as the game runs: no other order of beginning may change that.</summary>
    static SortedSet<string> FindListeners(Host host)
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var states = (IDictionary)typeof(Host).GetField("states", any)!.GetValue(host)!;
        return
        [
            .. from lasting in states.Values.Cast<object>().Concat(host.PersistentRoot.AllBelow<Component>(true))
            from told in lasting.GetType().GetProperties(any)
            where told.PropertyType.IsSubclassOf(typeof(Event))
            from ITuple heard in (IEnumerable)told.PropertyType.GetField("listeners", any)!.GetValue(told.GetValue(lasting))!
            where heard[0] is IMortal { IsDestroyed: false }
            select $"{lasting.GetType().Name}.{told.Name}: {heard[0]!.GetType().Name}",
        ];
    }

    /// <summary>From the story a flag leads back to the list, and so does starting over.</summary>
    [Fact]
    public void WhoeverSlippedInTheFirstListChoosesAgain()
    {
        var host = Start();
        Choose("Ελλάδα");
        host.Keep("again-story-greek");
        host.Hand.Click("Country");
        Choose("Deutschland", isFirst: false);
        host.Keep("again-story-german");
        Assert.Equal((Language.DE, Language.DE), (TheLanguage.Language, TheLanguage.AreaCountryCode));
        TheGame.StartGame(skipIntro: true);
        host.Hand.Until(() => host.SceneName == "Market", 6, "the market");

        TheGame.ResetGame(skipIntro: false);
        Choose("Suomi");
        host.End();
        host = Start();
        host.Hand.Until(() => host.SceneName == "Intro", 6, "the story");
        Assert.Equal((Language.FI, CountryCode.FI), (TheLanguage.Language, TheLanguage.CountryCode));
        host.End();

        void Choose(string country, bool isFirst = true)
        {
            host.Hand.Until(() => host.Hand.Sees(country), 6, country);
            host.Hand.Wait(1);
            host.Keep("again-list-" + country);
            host.Hand.Click(country);
            host.Hand.Click("YesButton");
            host.Hand.Wait(0.5);
            // Whoever has said no isn't asked once more.
            if (isFirst)
                host.Hand.Click("NoButton");
            host.Hand.Until(() => host.SceneName == "Intro", 8, "the story");
            host.Hand.Wait(1);
        }
    }

    [Fact]
    public void AStoryThatWasLeftBeginsAgain()
    {
        var host = Start();
        // Return takes the country that is offered, but doesn't say what may be counted.
        host.Hand.Wait(1);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.5);
        host.Hand.Click("NoButton");
        host.Hand.Until(() => host.SceneName == "Intro", 6, "the story");
        host.Hand.Wait(1);
        host.Hand.Click("Next");
        host.Hand.Click("Previous");
        Assert.False(host.Find("Previous", inactive: true)!.Active);
        host.End();
        host = Start();
        host.Hand.Until(() => host.SceneName == "Intro", 6, "the story");
        host.End();
    }
}
