using Varoland;

namespace Journeys;

/// <summary>Says whose game goes on, by hand.</summary>
public sealed class WhoPlaysJourney
{
    static readonly LocalGame[] Class =
    [
        .. Enumerable.Range(1, 20).Select(static i => new LocalGame($"{i}", $"Child {i}", i % 15, new($"Shop {i}", 2, 100 * i), null)),
    ];

    /// <summary>Over the splash picture, to somebody who only wanted to start the game.</summary>
    [Fact]
    public void BeforeTheMarketOpensNothingButAChoiceClosesIt()
    {
        var host = Game.Open(new() { Seed = 1 });
        host.Frame();
        Playing.AnswerFirstQuestions();
        var chosen = new List<LocalGame?>();
        host.Hand.Until(static () => !TheDialogs.IsDialogShown() && Host.Current.Find("Name") != null, 3, "the splash picture");
        TheDialogs.CreateWhoPlaysDialog(Class, chosen.Add, cancelable: false);

        // This press was meant for the picture, and a card has come under it.
        host.Hand.Click(new Vector2(host.Screen.Width * 0.56f, host.Screen.Height * 0.4f));
        host.Hand.Wait(0.5);
        host.Keep("who-1-start");
        host.Hand.Click(new Vector2(5));
        host.Hand.Press(Key.Escape);
        host.Hand.Press(Key.Return);
        host.Hand.Wait(0.1);
        Assert.Equal((0, true, "AssetDownloader"), (chosen.Count, TheDialogs.IsDialogShown(), host.SceneName));

        host.Hand.Click("Child 18");
        Assert.Equal([Class[17]], chosen);
        Assert.False(TheDialogs.IsDialogShown());
        host.End();
    }

    [Fact]
    public void OverTheMarketItCanBeLeftAndSomebodyNewCanCome()
    {
        var host = Playing.Begin(1);
        var chosen = new List<LocalGame?>();
        foreach (var leave in new[] { () => host.Hand.Click("Cancel"), () => host.Hand.Press(Key.Escape) })
        {
            Ask();
            leave();
            host.Hand.Wait(0.2);
            Assert.Equal((0, false), (chosen.Count, TheDialogs.IsDialogShown()));
        }
        Ask();
        host.Hand.Click("Somebody new");
        Assert.Equal([null], chosen);
        host.End();

        void Ask()
        {
            TheDialogs.CreateWhoPlaysDialog(Class[..2], chosen.Add, cancelable: true);
            host.Hand.Wait(0.5);
        }
    }

    [Fact]
    public void AMarketThatWasPlayedBeforeGoesWithANewAccountOrStays()
    {
        var host = Playing.Begin(1);
        var isOwn = new List<bool>();
        foreach (string answer in new[] { "It’s mine", "Begin my own" })
        {
            TheDialogs.CreateWhoseMarketDialog(isOwn.Add);
            host.Hand.Wait(0.5);
            // Neither answer is one to give in haste.
            host.Hand.Press(Key.Escape);
            host.Hand.Press(Key.Return);
            Assert.True(TheDialogs.IsDialogShown());
            host.Hand.Click(answer);
            host.Hand.Wait(0.2);
        }
        Assert.Equal([true, false], isOwn);
        host.End();
    }
}
