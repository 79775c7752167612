using Backend;
using Varoland;

namespace Journeys;

/// <summary>A market that is played with a game server.</summary>
public sealed class OnlineJourney
{
    const string FILM = "Breakfast goes for a walk";

    [Fact]
    public async Task AFilmIsWatchedForAPresent()
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(11, server: server.Address);
        var opened = new List<Uri>();
        host.Links.Opener = page =>
        {
            opened.Add(page);
            return true;
        };
        var observer = TheGame.Market!.Observer;

        // Whoever lets the offer pass has given it up.
        TrackingManager.GetInstance().CanSend = true;
        observer.OnAdVideoEvent(null);
        host.Hear(() => host.Hand.Sees("Watch a video?"));
        host.Hand.Wait(UIBanner.NEWS_SECONDS + 1);
        Assert.False(host.Hand.Sees("Watch a video?"));
        string counted = "";
        host.Hear(() =>
        {
            host.Web.Send(new("GET", new(server.Address, "/api/reports")), answer => counted = answer?.Text ?? "");
            return counted.Contains("VIDEOCOMMERCIAL ABORT");
        });

        observer.OnAdVideoEvent(null);
        host.Hear(() => host.Hand.Sees("Watch a video?"));
        host.Hand.Click("Watch a video?");
        host.Hear(() => host.Hand.Sees(FILM));
        host.Hand.Wait(0.5);
        host.Keep("online-1-films");
        host.Hand.Click(FILM);
        host.Hand.Wait(1);
        Assert.EndsWith("film-2", Assert.Single(opened).AbsolutePath);

        var later = host.Clock.LocalTime();
        host.Clock.LocalTime = () => later;
        later += TimeSpan.FromSeconds(14);
        host.Hand.Wait(0.3);
        host.Keep("online-2-watching");
        Assert.False(host.Hand.Sees("Collect"));
        Assert.True(TheSounds.GetMute(SoundGroup.MUSIC));
        later += TimeSpan.FromSeconds(20);
        host.Hand.Wait(1.5);
        host.Keep("online-3-present");
        Assert.False(TheSounds.GetMute(SoundGroup.MUSIC));
        Assert.Equal(1, TheAchievables.GetTrophy(AchievableTag.TROPHY_COMMERCIALS, 0)!.Value);
        host.Unwrap();
        Assert.False(observer.CommercialController.IsDialogOpen);
        host.End();
    }

    [Fact]
    public async Task AFilmThatCantOpenIsNoFilm()
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(14, server: server.Address);
        host.Links.Opener = static _ => false;
        UIDialogAD.ClosedType? closed = null;
        var observer = TheGame.Market!.Observer;
        observer.OnAdVideoEvent(type => closed = type);
        host.Hear(() => host.Hand.Sees("From field to larder"));
        host.Hand.Click("From field to larder");
        host.Hand.Wait(0.5);
        host.Keep("online-0-no-film");
        Assert.False(host.Hand.Sees("No, thanks"));
        host.Hand.Click("OkButton");
        Assert.Equal((UIDialogAD.ClosedType.Error, false), (closed, observer.CommercialController.IsDialogOpen));
        observer.CommercialController.EnableCommercialVideos(0);
        Assert.False(observer.CommercialController.IsDue, "the next one wouldn't open, either");
        host.End();
    }

    [Fact]
    public async Task AMarketGoesOnAtAnotherMachine()
    {
        await using var server = await GameServer.Start();
        using var folders = new Folders();
        var first = Playing.Begin(12, server: server.Address, folder: folders.New());
        Playing.PutUp(ProductGroup.FRUITS_AND_VEGETABLES, 1, 5);
        TheGame.Market!.Name = "Corner";
        CashManager.DoTransaction(Currency.WOOD, 7, false);
        var player = ThePlayer;
        player.SetPlayerName("Anna");
        player.SetPlayerSubId("account-anna");
        player.CreatePlayer();
        first.Hear(static () => TheOptions.GetLong(Option.CLOUD_SAVE_TIMESTAMP) > 0);
        string id = player.GetPlayerId();
        first.End();

        var second = Playing.Begin(13, server: server.Address, folder: folders.New());
        player = ThePlayer;
        player.SetPlayerId(id);
        player.SetPlayerSubId("account-anna");
        // What a new player is asked at the start was answered.
        TheOptions.SetBool(UIDialogLanguageSelectIcons.CONFIRMED, true);
        TheOptions.SetBool(Option.TRACKING_NOTICED, true);
        TheLanguage.AreaCountryCode = Language.EN;
        // Whatever is open meanwhile goes with the old game.
        second.Hand.Click("Button3");
        TheGame.Market!.Observer.ValidateSaveGameVersion();
        second.Hear(() => second.Hand.Sees("Two games found"));
        second.Hand.Wait(0.8);
        second.Keep("online-4-two-games");
        Assert.True(TheGame.Market!.UI_ADAPTER.InventoryMenu!.IsActive);
        second.Hand.Click("FirstButton");
        second.Hear(() => Scenes.Current == Varoland.Scene.LOADER);
        second.Arrive(1);
        var market = TheGame.Market!;
        Assert.Equal(
            ("Corner", 1, 7, "Anna"),
            (market.Name, TheFloor.GetElements<Shelf>().Count, CashManager.GetValue(Currency.WOOD), player.GetPlayerName())
        );
        second.Keep("online-5-at-home");
        second.End();
    }
}
