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

        // Whoever got lost on it finds their way when they come again.
        host.Hand.Click("Toggle3");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle4");
        host.Hand.Wait(1);
        Assert.Equal(UISocialMenuTabHomeBranch.ONLINE_MAP_ZOOM_LEVEL_DETAIL, map.Zoom);
        Assert.Equal(UISocialMenuTabHomeBranch.ONLINE_MAP_LOCATION_DEFAULT_LATITUDE, map.Center.Latitude, 3);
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
        // Whoever comes back two days later finds the week further on.
        var later = host.Clock.LocalTime().AddDays(2);
        host.Clock.LocalTime = () => later;
        host.Hand.Click("Toggle3");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle4");
        var left = RankView.EndOfWeek(later) - later;
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_remainingTime", left.Days, left.Hours)));
        host.Hand.Wait(0.5);

        // Who has just moved in stays; leaving is possible.
        host.Hand.Click(tab.AllBelow<StoreRank>()[1].Get<Button>()!);
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Click("Select");
        host.Hear(static () => TheDialogs.IsDialogShown(DialogManager.DIALOG_TYPE_NORMAL));
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-6-settled");
        Assert.True(host.Hand.Sees(LanguageManager.GetString("homebranch_errorMsg_title")));
        host.Hand.Click("NoButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("Close");

        // The next one is found by its address as the list writes it, and its week begins with the best.
        var ranks = tab.Below<StoreRankView>()!;
        host.Hand.Wheel(ranks.Object, -3);
        host.Hand.Wait(0.5);
        Assert.True(ranks.ScrollRect.VerticalPosition < 1);
        host.Hand.Click("MyStore");
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Click("Deselect");
        host.Hand.Wait(0.5);
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("Close");
        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.List);
        host.Hand.Wait(0.5);
        string address = tab.AllBelow<StoreEntry>()[0].AllBelow<Text>()[0].Value;
        Assert.Matches(@"\d", address);
        host.Hand.Click("Search");
        host.Hand.Press(Key.A, Key.LeftControl);
        host.Hand.Type(address);
        host.Hand.Wait(0.5);
        host.Hand.Click(tab.AllBelow<StoreEntry>()[0].Get<Button>()!);
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Click("Select");
        host.Hand.Wait(0.5);
        host.Hand.Click("Close");
        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.Ranked);
        host.Hand.Wait(0.5);
        host.Keep($"home-{language}-7-next");
        Assert.Equal(1, ranks.ScrollRect.VerticalPosition);
        host.End();
    }

    /// <summary>What the player achieves moves their branch up, and a week that it wins brings a present.</summary>
    [Fact]
    public async Task ABranchWinsItsWeek()
    {
        var calendar = new Calendar();
        await using var server = await GameServer.Start(clock: calendar);
        var host = Playing.Begin(43, server: server.Address);
        ThePlayer.CreatePlayer();
        host.Hear(static () => ThePlayer.IsPlayerCreated);
        // Only now, or the game would report by itself as well.
        ThePlayer.SetPlayerSubId("account-anna");
        Report("DE0101");
        calendar.Now += TimeSpan.FromDays(14);
        CashManager.DoTransaction(Currency.SCORE, 5000, false);
        Report("DE0101");
        calendar.Now += TimeSpan.FromDays(7);

        host.Hand.Click("Button6");
        host.Hand.Wait(0.6);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("Your home branch finished the week at number 1!"));
        host.Hand.Wait(0.5);
        host.Keep("home-win");
        host.Hand.Click("Btn_Open");
        host.Hear(static () => TheUI!.Find<UIDialogPresent>() != null);
        host.Unwrap("home-win-present");
        Assert.All(TheAchievables.GetTrophies(AchievableTag.TROPHY_HOME_BRANCH_WIN), static t => Assert.True(t.IsComplete));
        host.End();

        void Report(string branch)
        {
            bool isSent = false;
            ThePlayer.SetStoreID(branch);
            ThePlayer.UpdatePlayer(_ => isSent = true);
            host.Hear(() => isSent);
        }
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
