using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Varoland;

namespace Journeys;

/// <summary>The first evening with nothing but the game: it brings its own server, and everything works.</summary>
public sealed class HomeJourney : IDisposable
{
    readonly Folders folders = new();
    readonly HomeServer home = new();
    readonly Dictionary<string, string> opened = [];
    int pages;
    static UISocialMenu Menu => TheUI!.Find<UISocialMenu>()!;

    public void Dispose()
    {
        home.Dispose();
        folders.Dispose();
    }

    Host Start(string folder, HomeServer? server = null)
    {
        var host = Game.Open(
            new()
            {
                Seed = 3,
                Width = 1280,
                Height = 720,
                DataFolder = folder,
            },
            home: server ?? home
        );
        // In place of the browser, which shows the page and does nothing.
        host.Links.Opener = page =>
        {
            using var browser = new WebCaller();
            opened[page.AbsolutePath] = browser.GetStringAsync(page).Result;
            pages++;
            return true;
        };
        return host;
    }

    /// <summary>The country, the consent, the story, a name and a picture: nothing else is asked.</summary>
    static void BeSomebody(Host host, string name)
    {
        host.Hand.Until(() => host.Hand.Sees("Welcome"), 30, "the greeting");
        host.Hand.Wait(1);
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        TheUI!.Find<UIDialogProfile>()!.PlayerName = "";
        host.Hand.Click("Player");
        host.Hand.Type(name);
        host.Keep("first-3-name");
        host.Hand.Press(Key.Return);
        host.Hear(static () => ThePlayer.IsSignedIn);
        host.Hand.Wait(3);
        host.SkipLessons();
        host.CloseDialogs();
        SpecialEventManager.GetInstance().IntervalSeconds = float.PositiveInfinity;
    }

    static void Visit(Host host, int tab)
    {
        // First trades and friends are celebrated.
        host.CloseDialogs();
        if (TheUI!.Find<UISocialMenu>() is not { IsActive: true })
            host.Hand.Click("Button6");
        host.Hand.Wait(0.6);
        // The neighbours are introduced the first time.
        host.CloseDialogs();
        host.Hand.Click("Toggle" + tab);
        host.Hand.Wait(0.5);
    }

    [Fact]
    public void WhoeverLeavesBeforeTheFirstShelfIsGreetedAgainAndAskedWhoTheyAreUntilTheySayIt()
    {
        string folder = folders.New();
        foreach (string visit in new[] { "leaves during the question", "answers", "is known" })
        {
            var host = Start(folder);
            if (visit == "leaves during the question")
            {
                host.Frame();
                Playing.AnswerFirstQuestions(Language.DE);
                TheGame.StartGame(skipIntro: true);
            }
            host.Hand.Until(() => host.Hand.Sees("Welcome"), 30, "the greeting");
            host.Hand.Wait(1);
            host.Hand.Click("YesButton");
            host.Hand.Wait(1);
            Assert.Equal(visit != "is known", TheUI!.Find<UIDialogProfile>() is { IsActive: true });
            if (visit == "answers")
                host.Hand.Press(Key.Return);
            if (visit != "leaves during the question")
                host.Hand.Until(() => host.Hand.Sees("Your first shelf"), 10, "the first lesson");
            host.End();
        }
    }

    [Fact]
    public async Task APlayerMovesToAnotherServerAndBack()
    {
        string folder = folders.New();
        var host = Start(folder);
        host.Frame();
        Playing.AnswerFirstQuestions(Language.DE);
        TheGame.StartGame(skipIntro: true);
        BeSomebody(host, "Jo");
        string atHome = ThePlayer.GetPlayerId();
        host.End();

        await using var other = await Backend.GameServer.Start();
        string there = "";
        foreach (string visit in new[] { "only looks in", "signs in", "is known" })
        {
            host = Game.Open(
                new()
                {
                    Seed = 4,
                    Width = 1280,
                    Height = 720,
                    DataFolder = folder,
                    Server = other.Address,
                }
            );
            host.Arrive(1);
            if (visit != "is known")
            {
                // Nobody knows them here, which takes nothing away from their game.
                host.Hear(static () => !ThePlayer.IsPlayerCreated);
                Assert.Equal(("Jo", false), (ThePlayer.GetPlayerName(), ThePlayer.IsSignedIn));
            }
            if (visit == "signs in")
            {
                ThePlayer.SetPlayerSubId("account-jo");
                ThePlayer.CreatePlayer();
                host.Hear(static () => TheOptions.GetLong(Option.CLOUD_SAVE_TIMESTAMP) > 0);
                there = ThePlayer.GetPlayerId();
            }
            host.Hand.Wait(4);
            Assert.Equal((there, there != "", false), (ThePlayer.GetPlayerId(), ThePlayer.IsSignedIn, host.Hand.Sees("Two games found")));
            host.End();

            host = Start(folder);
            host.AwaitMarket();
            Assert.True(TheUI!.Find<UIMarketMain>()!.Object.Find("Button6")!.Active, "the way to others is missing");
            host.Arrive(1);
            host.Hand.Wait(4);
            Assert.Equal((atHome, true), (ThePlayer.GetPlayerId(), ThePlayer.IsSignedIn));
            host.End();
        }
    }

    [Fact]
    public void EverythingWorksOnTheFirstEvening()
    {
        string folder = folders.New();
        var host = Start(folder);
        host.Frame();
        Assert.Null(home.Address);
        TheLanguage.SetLanguage(Language.EN);
        host.Hand.Wait(1);
        host.Hand.Click("Deutschland");
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        TheLanguage.SetLanguage(Language.EN);
        host.Keep("first-1-consent");
        host.Hand.Click("YesButton");
        host.Hear(() => host.SceneName == "Intro");
        for (int slide = 1; slide <= 3; slide++)
        {
            host.Hand.Wait(1);
            host.Hand.Click("Next");
        }
        host.Hand.Until(() => host.Hand.Sees("Welcome"), 30, "the greeting");
        Assert.NotNull(home.Address);
        Assert.False(File.Exists(Path.Combine(folder, "server.db")), "Nobody is anybody yet: there is nothing to keep");
        BeSomebody(host, "Jo");
        var start = host.Clock.LocalTime();
        host.Clock.LocalTime = () => start.AddSeconds(Time.Now);

        // The neighbours are introduced honestly, and nobody needs to guess their names.
        host.Hand.Click("Button6");
        host.Hand.Wait(0.6);
        host.Keep("first-4-neighbours");
        Assert.True(host.Hand.Sees("they aren’t real people"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(0.5);
        host.Hand.Click("Toggle2");
        host.Hand.Wait(0.5);
        host.Hand.Click("NewTrade");
        host.Hand.Wait(0.6);
        host.Keep("first-4-trade-with-nobody");
        Assert.False(TheUI!.Find<UIDialogTrade>()!.Object.Find("Apply")!.Get<Button>()!.Interactable);
        host.Hand.Click("AddFriends");
        host.Hear(() => host.Hand.Sees("Aoife"));
        host.Hand.Wait(0.5);
        host.Keep("first-4-strangers");
        host.Hand.Click("Btn_Add");
        host.Hear(static () => ThePlayer.GetFriends(FriendshipTag.ACCEPTED).Count == 1);
        host.Hand.Wait(0.5);
        host.Hand.Press(Key.Escape);
        host.ReadOn();

        // A trade, which she answers.
        CashManager.DoTransaction(Currency.VARO_POINTS, 10, false);
        int points = CashManager.GetValue(Currency.VARO_POINTS);
        TheDialogs.CreateTradeDialog(UIDialogTrade.TYPE_TRADE, ThePlayer.GetFriends(FriendshipTag.ACCEPTED)[0]);
        host.Hand.Wait(0.5);
        host.Hand.Click("Apply");
        host.Hear(static () => TheInbox.Items.Exists(static i => i.Tag == InboxTag.TRADE_REQUEST));
        host.CloseDialogs();
        Visit(host, UISocialMenu.TAB_TRADE);
        host.Hand.Click("Sent");
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("Done"));
        host.Keep("first-5-trade");
        Assert.Equal(points - 1, CashManager.GetValue(Currency.VARO_POINTS));

        // An offer that asks too much, and hers.
        bool isSent = false;
        ThePlayer.CreateTrade(ThePlayer.GetFriends(FriendshipTag.ACCEPTED)[0], new(Currency.WOOD, 4), new(Currency.ICE, 5), (_, _) =>
            isSent = true
        );
        host.Hear(() => isSent);
        Visit(host, UISocialMenu.TAB_INBOX);
        host.Hand.Click("Refresh");
        host.Hear(() => host.Hand.Sees("gives 5 ice and wants 5 wood"));
        host.Hand.Wait(0.5);
        host.Keep("first-5-refused");

        // A place in the ranking.
        Visit(host, UISocialMenu.TAB_LEADERBOARD);
        host.Hear(static () => Menu.AllBelow<UILeaderboardItem>().Exists(static i => i.Player?.Id == ThePlayer.GetPlayerId()));
        host.Hand.Wait(0.5);
        host.Keep("first-6-ranking");

        // A home branch on the map.
        Visit(host, UISocialMenu.TAB_HOME_BRANCH);
        var tab = Menu.GetTab<UISocialMenuTabHomeBranch>(UISocialMenu.TAB_HOME_BRANCH)!;
        host.Hear(() => tab.ActiveView == UISocialMenuTabHomeBranch.HomeBranchViews.List);
        host.Hand.Wait(0.5);
        host.Hand.Click(tab.AllBelow<StoreEntry>()[0].Get<Button>()!);
        host.Hear(() => host.Hand.Sees(LanguageManager.GetString("homebranch_opening")));
        host.Hand.Click("Select");
        host.Hand.Wait(0.5);
        host.Keep("first-7-branch");
        Assert.StartsWith("DE", ThePlayer.GetStoreID());
        host.Hand.Press(Key.Escape);
        host.Hand.Press(Key.Escape);
        host.CloseDialogs();

        // A film, and its present.
        TheGame.Market!.Observer.OnAdVideoEvent(static _ => { });
        host.Hear(() => host.Hand.Sees("Das Frühstück geht spazieren"));
        host.Hand.Wait(0.5);
        host.Hand.Click("Das Frühstück geht spazieren");
        Assert.Contains(" geht spazieren</h1>", opened["/api/pages/film-2"]);
        host.Hand.Wait(32);
        host.Unwrap("first-8-film");

        // A quiz, won.
        host.GrowTo(3);
        host.Hear(static () => QuizManager.GetInstance().HasQuiz(QuizManager.TYPE_SINGLE));
        SlideShowTag.VARO_GENIUS.SetActive(false);
        QuizManager.GetInstance().Start(null);
        Assert.Equal(1000, QuizJourney.Play(host, "first-9"));
        host.Hand.Wait(1);
        host.Hand.Click("Play");
        host.Hear(static () => TheUI!.Find<UIDialogPresent>() != null);
        host.Unwrap();

        Scan(host);
        host.End();
    }

    /// <summary>A product of the sheet, whose barcode is saved from the browser and dropped onto the window.</summary>
    void Scan(Host host)
    {
        Scenes.Load(Varoland.Scene.BARCODEGAME, autoHide: false, noSave: false);
        host.Hear(static () => TheUI?.Find<UIProductPager>() is { Pages.Count: UIScanController.PRODUCT_COUNT });
        host.Hand.Wait(1);
        var pager = TheUI!.Find<UIProductPager>()!;
        int coins = CashManager.GetValue(Currency.COINS);
        host.Hand.Click(pager.Item(0)!.Button);
        host.Hand.Wait(0.5);
        host.Keep("first-10-scanner");
        // One page for two clicks, in the language of the products, also under another flag.
        TheLanguage.SetCountryCode(CountryCode.FR);
        pages = 0;
        host.Hand.DoubleClick("Sheet");
        Assert.Equal(1, pages);
        string name = Regex.Escape(WebUtility.HtmlEncode(pager.Item(0)!.Entity.Name));
        var code = Regex.Match(opened["/api/ean/codes"], $"href=\"data:image/png;base64,([^\"]+)\" download=\"{name}.png\"");
        string picture = Path.Combine(folders.New(), "dropped.png");

        File.WriteAllBytes(picture, new Pixels(300, 200).ToPng());
        host.Receive(new WindowEvent.FileDropped(picture));
        host.Hear(() => host.Hand.Sees("There’s no barcode"));
        host.Hand.Wait(0.5);
        host.Hand.Click("YesButton");

        File.WriteAllBytes(picture, Convert.FromBase64String(code.Groups[1].Value));
        host.Receive(new WindowEvent.FileDropped(picture));
        host.Hear(() => pager.Item(0)!.Disabled);
        Assert.Equal(coins + 1, CashManager.GetValue(Currency.COINS));
        host.Hand.Press(Key.Escape);
        host.Hear(static () => Scenes.Current == Varoland.Scene.MARKET);
    }

    [Fact]
    public void EverybodyOfTheComputerHasAMarketOfTheirOwn()
    {
        string folder = folders.New();
        var host = Start(folder);
        host.Frame();
        Playing.AnswerFirstQuestions(Language.DE);
        TheGame.StartGame(skipIntro: true);
        BeSomebody(host, "Jo");
        TheGame.Market!.Name = "Jo's";
        string jo = ThePlayer.GetPlayerId();
        TheInbox.QuizMatchPlayerIDs = ["somebody whom Jo has challenged"];

        Change("Somebody new");
        BeSomebody(host, "Kim");
        Assert.Empty(TheInbox.QuizMatchPlayerIDs!);
        Assert.NotEqual("Jo's", TheGame.Market!.Name);
        Assert.NotEqual(jo, ThePlayer.GetPlayerId());

        Change("Jo");
        host.Arrive(1);
        Assert.Equal(("Jo's", "Jo", jo), (TheGame.Market!.Name, ThePlayer.GetPlayerName(), ThePlayer.GetPlayerId()));
        host.End();

        // The next evening Jo is still known, although another server comes.
        home.Dispose();
        using var next = new HomeServer();
        host = Start(folder, next);
        host.Hand.Until(static () => TheGame.Market is { IsLoaded: true }, 30, "the market");
        bool isKnown = false;
        ThePlayer.GetPlayerDetails((_, record) => isKnown = record?.Name == "Jo");
        host.Hear(() => isKnown);
        host.End();

        void Change(string who)
        {
            Visit(host, UISocialMenu.TAB_ACCOUNT);
            host.Keep("account-home-" + who[..2]);
            host.Hand.Click("SignIn");
            host.LetPlay(who);
            host.Hear(static () => Scenes.Current == Varoland.Scene.LOADER);
        }
    }

    /// <summary>With a server that can't come, it is the game that it was without.</summary>
    [Fact]
    public void WithoutItsServerTheGameIsStillPlayed()
    {
        string folder = folders.New();
        Directory.CreateDirectory(Path.Combine(folder, "server.db"));
        var host = Start(folder);
        host.Frame();
        Playing.AnswerFirstQuestions(Language.DE);
        TheGame.StartGame();
        host.Hear(() => host.SceneName == "Intro");
        TheGame.StartGame(skipIntro: true);
        host.Arrive(1);
        Assert.False(ThePlayer.IsPlayerCreated);
        host.End();
    }
}
