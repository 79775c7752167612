using Backend;
using Varoland;

namespace Journeys;

/// <summary>The store where the player likes to shop: looked for, chosen, and followed through the week.</summary>
public sealed class HomeBranchJourney
{
    [Theory]
    [InlineData(Language.EN)]
    [InlineData(Language.DE)]
    public async Task AStoreBecomesHome(Language language)
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(41, language: language, server: server.Address);
        TheLanguage.AreaCountryCode = Language.DE;
        var player = ThePlayer;
        player.CreatePlayer();
        host.Hear(() => player.IsPlayerCreated);

        host.Hand.Click("Button6");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle4");
        var tab = TheUI!.Find<UISocialMenu>()!.GetTab<UISocialMenuTabHomeBranch>(UISocialMenu.TAB_HOME_BRANCH)!;
        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.List);
        host.Hand.Wait(1);
        host.Keep($"home-{language}-1-list");

        // Several stores under one marker come into the list; a search finds others.
        var map = tab.Below<MapView>()!;
        host.Hand.Wheel(map.Object, -1);
        host.Hand.Wait(0.5);
        Assert.Equal(UISocialMenuTabHomeBranch.ONLINE_MAP_ZOOM_LEVEL_DETAIL - 1, map.Zoom);
        host.Hand.Drag(map.Object, new Vector2(80, -60));
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-2-map");
        host.Hand.Click("Search");
        host.Hand.Type("HAMBURG");
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-3-search");
        Assert.All(tab.AllBelow<StoreEntry>(), static s => Assert.Equal("Hamburg", s.AllBelow<Text>()[1].Value));

        host.Hand.Click(tab.AllBelow<StoreEntry>()[0].Get<Button>()!);
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-4-store");
        host.Hand.Click("Select");
        host.Hand.Wait(0.5);
        Assert.StartsWith("DE03", player.GetStoreID());
        host.Hand.Click("Close");

        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.Ranked);
        host.Hear(() => !string.IsNullOrEmpty(player.GetStoreTime()));
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-5-week");

        // Who has just moved in stays; leaving is possible.
        host.Hand.Click(tab.AllBelow<StoreRank>()[1].Get<Button>()!);
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Click("Select");
        host.Hear(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_NORMAL));
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-6-settled");
        Assert.True(host.Hand.Sees(LanguageManager.GetString("homebranch_errorMsg_title")));
        host.End();
    }

    /// <summary>Who moves away keeps it, and the stores of the new country don't tell where it is.</summary>
    [Fact]
    public async Task AHomeAbroadHasItsName()
    {
        await using var server = await GameServer.Start();
        var host = Playing.Begin(42, server: server.Address);
        TheLanguage.AreaCountryCode = Language.AT;
        var player = ThePlayer;
        player.CreatePlayer();
        host.Hear(() => player.IsPlayerCreated);
        player.SetStoreID("DE0101");
        var menu = TheGame.Market!.UI_ADAPTER;
        menu.SetSocialMenuVisibility(true, UISocialMenu.TAB_HOME_BRANCH, 0);
        var tab = menu.SocialMenu!.GetTab<UISocialMenuTabHomeBranch>(UISocialMenu.TAB_HOME_BRANCH)!;
        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.Ranked);
        host.Hand.Wait(0.5);
        host.Keep("home-abroad");
        Assert.True(host.Hand.Sees("Lindenstraße"));
        Assert.InRange(tab.AllBelow<StoreRank>().Count, 4, 20);
        host.End();
    }

    [Fact]
    public async Task TheGameBeginsWithTheStoresOfTheCountry()
    {
        await using var server = await GameServer.Start();
        string folder = Directory.CreateTempSubdirectory("stores").FullName;
        var host = Game.Open(
            new()
            {
                DataFolder = folder,
                Seed = 1,
                Server = server.Address,
            }
        );
        host.Hand.Wait(1);
        host.Hand.Click("Österreich");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("NoButton");
        host.Hear(() => host.SceneName == "Intro");
        // A busy machine begins without them.
        host.Hear(static () =>
            GeoLocationDownloader.GetInstance().geoLocationData != null && HomeBranchDownloader.GetInstance().homeBranchData != null
        );
        Assert.Contains(GeoLocationDownloader.GetInstance().geoLocationData!.GeoData, static s => s.City == "Wien");
        Assert.Contains(HomeBranchDownloader.GetInstance().homeBranchData!.Groups, static g => g.M!.Length > 1);
        host.Hear(static () => DownloadManager.GetInstance().GetDownloader<EanDownloader>().Payload is [EANEntity { Icon: not null }, ..]);
        host.End();
        Directory.Delete(folder, true);
    }
}
