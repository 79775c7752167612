using System.Net;
using System.Text.RegularExpressions;

namespace Varoland.Tests;

/// <summary>The game at a server that others reach, with a program in place of the browser.</summary>
public sealed class PasswordTests : OnlineHost
{
    static readonly Calendar Calendar = new() { Now = Clock.Wall() };

    public PasswordTests()
        : base(null, ServerCalls.Open(clock: Calendar).Result) => Calendar.Now = Clock.Wall();

    /// <summary>Fills in the page, if it is there to sign in.</summary>
    void Browse(string button) =>
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller();
                string text = await browser.GetStringAsync(page);
                if (text.Contains("type=\"password\""))
                    await browser.PostAsync(
                        page,
                        new FormUrlEncodedContent(
                            new Dictionary<string, string>
                            {
                                ["name"] = "Anna",
                                ["password"] = "correct horse",
                                [button] = "",
                            }
                        )
                    );
            });
            return true;
        };

    /// <summary>Browsers press the first button of a form.</summary>
    [Theory]
    [InlineData("new", "<button name=\"new\"")]
    [InlineData("", "<button>")]
    public async Task ReturnPressesTheSameButtonAgain(string button, string expected)
    {
        string page = $"{Endpoints.Server}sign-on/authorize?client_id=varoland&redirect_uri=http://127.0.0.1:9/signed-in&code_challenge=a";
        var fields = new Dictionary<string, string>
        {
            ["name"] = "Anna",
            ["password"] = "short",
            [button] = "",
        };
        using var browser = new WebCaller();
        var answer = await browser.PostAsync(page, new FormUrlEncodedContent(fields));
        string text = await answer.Content.ReadAsStringAsync();
        Assert.StartsWith(expected, text[text.IndexOf("<button", StringComparison.Ordinal)..]);
    }

    /// <summary>The page looks like the game without bringing the font each time: strangers can ask for it as often as they like.</summary>
    [Fact]
    public async Task WhoeverKeepsToATakenNameSignsIn()
    {
        var page = new Uri(
            $"{Endpoints.Server}sign-on/authorize?client_id=varoland&redirect_uri=http://127.0.0.1:9/signed-in&code_challenge=a&ui_locales=gb"
        );
        using var browser = new WebCaller(new() { AllowAutoRedirect = false });
        Assert.NotNull((await Enter("correct horse")).Headers.Location);
        var answer = await Enter("correct horse");
        string text = await answer.Content.ReadAsStringAsync();
        Assert.Contains("Whoever runs the server gives you a new one", text);
        Assert.InRange(text.Length, 1000, 10_000);
        Assert.NotNull(
            (await Enter("correct horse", Regex.Match(text, "name=\"taken\" type=\"hidden\" value=\"(.+?)\"").Groups[1].Value))
                .Headers
                .Location
        );
        Assert.Null((await Enter("wrong horse", "Anna")).Headers.Location);
        foreach (string part in Regex.Matches(text, "(?:src=\"|url\\()(/[^\")]+)").Select(static m => m.Groups[1].Value))
            Assert.NotEmpty(await browser.GetByteArrayAsync(new Uri(page, part)));

        Task<HttpResponseMessage> Enter(string password, string taken = "") =>
            browser.PostAsync(
                page,
                new FormUrlEncodedContent(
                    new Dictionary<string, string>
                    {
                        ["name"] = "Anna",
                        ["password"] = password,
                        ["new"] = "",
                        ["taken"] = taken,
                    }
                )
            );
    }

    [Fact]
    public void AGameComesBackWithItsAccount()
    {
        Browse("new");
        Assert.Equal(AccountSession.Outcome.Stranger, Answer<AccountSession.Outcome>(AccountSession.SignIn));
        // Friends look for that name.
        Assert.Equal("Anna", ThePlayer.GetPlayerName());
        ThePlayer.CreatePlayer();
        Hear(() => ThePlayer.IsSignedIn);
        // The next start leads there by itself.
        (var server, Endpoints.Server) = (Endpoints.Server, null);
        host.State<ServerSearch.Course>().GoesOn = true;
        ServerSearch.GoOn();
        Assert.Equal(server, Endpoints.Server);
        string id = ThePlayer.GetPlayerId();
        Assert.True(Answer<bool>(done => ThePlayer.UpdatePlayer(done)));

        // The account's things are out of reach for whoever plays here next.
        string account = ThePlayer.GetPlayerSubId();
        Assert.True(Answer<bool, string>(ThePlayer.SignOut).Item1);
        ThePlayer.ForgetAccount();
        ThePlayer.ClearPlayer();
        Hear(() => !Answer<bool, PlayerEntity?>(done => ThePlayer.GetPlayerProfile(account, done)).Item1);

        Browse("");
        Assert.Equal(AccountSession.Outcome.SignedIn, Answer<AccountSession.Outcome>(AccountSession.SignIn));
        Assert.Equal(id, ThePlayer.GetPlayerId());
    }

    /// <summary>The router has handed out new numbers, or somebody else has played here meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameGoesOnWhenItsServerHasMoved(bool isAnotherGame)
    {
        Browse("new");
        Answer<AccountSession.Outcome>(AccountSession.SignIn);
        ThePlayer.CreatePlayer();
        Hear(static () => ThePlayer.IsSignedIn);
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Assert.True(Answer<bool>(static done => CloudSaveManager.GetInstance().CommitSaveGame(true, done)));
        var (player, copy) = (ThePlayer.GetPlayerId(), KnownCopies.Held.Date);
        CashManager.DoTransaction(Currency.MONEY, 77, false);
        int money = CashManager.GetValue(Currency.MONEY);

        Endpoints.Server = new($"http://localhost:{Endpoints.Server!.Port}");
        bool isStranger = false;
        ThePlayer.MoveIn(() => isStranger = true);
        Hear(() => isStranger);
        if (isAnotherGame)
            CloudSaveManager.GetInstance().BeginAnew();
        Browse("");
        var outcome = Answer<AccountSession.Outcome>(AccountSession.SignIn);
        Assert.Equal(player, ThePlayer.GetPlayerId());
        if (isAnotherGame)
            Assert.Equal(AccountSession.Outcome.Restored, outcome);
        else
            Assert.Equal(
                (AccountSession.Outcome.SignedIn, money, copy),
                (outcome, CashManager.GetValue(Currency.MONEY), KnownCopies.Held.Date)
            );
    }

    [Fact]
    public void WhoIsUnknownHearsItAlsoFromAServerThatWasOffAtFirst()
    {
        (var server, Endpoints.Server) = (Endpoints.Server, new("http://127.0.0.1:1"));
        ThePlayer.SetPlayerId("from home");
        bool isStranger = false;
        ThePlayer.MoveIn(() => isStranger = true);
        Hear(() => host.Web.Pending == 0);
        Assert.False(isStranger);
        Endpoints.Server = server;
        Hear(() => isStranger);
        Assert.False(ThePlayer.IsPlayerCreated);
    }

    /// <summary>Also after so many evenings elsewhere that no list of copies reaches back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEveningAtHomeGoesOnElsewhere(bool isLongAgo)
    {
        Uri server = SignInAndGoHome();
        if (isLongAgo)
            TheOptions.Clear(KnownCopies.KEY_KNOWN);
        TheGame.NotePlaying();
        Assert.True(TheGame.SaveMarket(market, 0, null));
        GoTo(server);
        Assert.True(ThePlayer.IsSignedIn);
        Assert.Equal(Verdict.GoOn, Answer<Verdict, SaveGameMetaEntity?>(CloudSaveManager.GetInstance().Judge).Item1);
    }

    /// <summary>The little brother plays at home and then goes to the same server.</summary>
    [Fact]
    public void WhoSharesAComputerSharesNoKey()
    {
        Uri server = SignInAndGoHome();
        GoTo(server);
        var (player, account) = (ThePlayer.GetPlayerId(), ThePlayer.GetPlayerSubId());
        GoTo(null);
        string sisters = RestingGames.Current;
        RestingGames.Change("brother's");
        GoTo(server);
        Assert.Equal((false, false), (ThePlayer.IsSignedIn, IsOpen()));
        GoTo(null);
        RestingGames.Change(sisters);
        GoTo(server);
        Assert.Equal((player, true, true), (ThePlayer.GetPlayerId(), ThePlayer.IsSignedIn, IsOpen()));

        bool IsOpen() => Answer<bool, PlayerEntity?>(done => ThePlayer.GetPlayerProfile(account, done)).Item1;
    }

    Uri SignInAndGoHome()
    {
        ThePlayer.GoToServer();
        Assert.True(TheGame.SaveMarket(market, 0, null));
        Browse("new");
        Answer<AccountSession.Outcome>(AccountSession.SignIn);
        ThePlayer.CreatePlayer();
        Hear(static () => ThePlayer.IsSignedIn);
        Assert.True(Answer<bool>(static done => CloudSaveManager.GetInstance().CommitSaveGame(true, done)));
        var server = Endpoints.Server!;
        GoTo(null);
        return server;
    }

    static void GoTo(Uri? server)
    {
        Endpoints.Server = server;
        ThePlayer.GoToServer();
    }

    [Theory]
    [InlineData(null, "Anna")]
    [InlineData("Queen of Leeks", "Queen of Leeks")]
    public void WhoHasANameByChanceGetsThatOfTheirAccount(string? own, string expected)
    {
        Assert.NotEqual("Anna", ThePlayer.GetPlayerName());
        if (own != null)
            ThePlayer.SetPlayerName(own);
        ThePlayer.CreatePlayer();
        Hear(static () => ThePlayer.IsPlayerCreated);
        Browse("new");
        Assert.Equal(AccountSession.Outcome.SignedIn, Answer<AccountSession.Outcome>(AccountSession.SignIn));
        Assert.Equal(expected, ThePlayer.GetPlayerName());
    }

    [Theory]
    [InlineData(-3)]
    [InlineData(3)]
    public void AWrongClockIsToldFromOtherTrouble(int days)
    {
        Calendar.Now = Clock.Wall().AddDays(days);
        Browse("new");
        Assert.Equal(AccountSession.Outcome.WrongClock, Answer<AccountSession.Outcome>(AccountSession.SignIn));
    }
}
