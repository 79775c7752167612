using System.Net;

namespace Varoland.Tests;

/// <summary>The game at a server that others reach, with a program in place of the browser.</summary>
public sealed class PasswordTests : OnlineHost
{
    static readonly Calendar Calendar = new() { Now = DateTime.Now };

    public PasswordTests()
        : base(null, ServerCalls.Open(clock: Calendar).Result) => Calendar.Now = DateTime.Now;

    /// <summary>Fills in the page, if it is there to sign in.</summary>
    void Browse(string button) =>
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new HttpClient();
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
        Calendar.Now = DateTime.Now.AddDays(days);
        Browse("new");
        Assert.Equal(AccountSession.Outcome.WrongClock, Answer<AccountSession.Outcome>(AccountSession.SignIn));
    }
}
