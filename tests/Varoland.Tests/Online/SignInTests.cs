using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Varoland.Tests;

/// <summary>Signs in at the server's own sign-on service, with a program in place of the browser.</summary>
public sealed class SignInTests : OnlineHost
{
    Task<string> browsing = Task.FromResult("");

    void Browse(string person) =>
        host.Links.Opener = page =>
        {
            Enter(page, person);
            return true;
        };

    void Enter(Uri page, string person) =>
        browsing = Task.Run(async () =>
        {
            using var browser = new WebCaller();
            using var answer = await browser.GetAsync(page);
            string text = await answer.Content.ReadAsStringAsync();
            var link = Regex.Match(text, $"href=\"([^\"]+)\"><img[^>]+>{person}<");
            return !link.Success
                ? text
                : await browser.GetStringAsync(
                    new Uri(answer.RequestMessage!.RequestUri!, System.Net.WebUtility.HtmlDecode(link.Groups[1].Value))
                );
        });

    [Fact]
    public async Task ThePlayerSignsInAndOut()
    {
        var ben = Join("Ben");
        Browse("Ben");
        Assert.Equal((true, ben.SubId), Answer<bool, string>(ThePlayer.SignIn));
        // Else the test would go on in another thread, which knows no host.
        SpinWait.SpinUntil(() => browsing.IsCompleted, TimeSpan.FromSeconds(10));
        Assert.Contains("close this page", await browsing);
        string token = host.Preferences.Get("MRL4ZDuQi8")!;
        Assert.DoesNotContain(host.Log.Lines, l => l.Text.Contains(token));
        Assert.Equal((true, ""), Answer<bool, string>(ThePlayer.SignOut));
        ThePlayer.ForgetAccount();
        Assert.Equal("", host.Preferences.Get("MRL4ZDuQi8"));
    }

    /// <summary>Some close the page as soon as they are led back, and some systems end a browser that has nothing else to show.</summary>
    [Fact]
    public void ABrowserThatHangsUpBeforeTheLastPageHasSignedIn()
    {
        var ben = Join("Ben");
        host.Links.Opener = page =>
        {
            Task.Run(async () =>
            {
                using var browser = new WebCaller(new() { AllowAutoRedirect = false });
                using var answer = await browser.GetAsync(page + "&account=" + ben.SubId);
                var back = answer.Headers.Location!;
                using var connection = new TcpClient { LingerState = new(true, 0) };
                await connection.ConnectAsync(back.Host, back.Port);
                await connection
                    .GetStream()
                    .WriteAsync(Encoding.ASCII.GetBytes($"GET {back.PathAndQuery} HTTP/1.1\r\nHost: {back.Authority}\r\n\r\n"));
            });
            return true;
        };
        Assert.Equal((true, ben.SubId), Answer<bool, string>(ThePlayer.SignIn));
    }

    [Fact]
    public void AnotherPageCannotEndTheSignIn()
    {
        var ben = Join("Ben");
        Browse("Ben");
        var honest = host.Links.Opener!;
        var answers = new List<System.Net.HttpStatusCode>();
        host.Links.Opener = page =>
        {
            string back = System.Web.HttpUtility.ParseQueryString(page.Query)["redirect_uri"]!;
            using var stranger = new WebCaller();
            foreach (string call in new[] { "", "?error=access_denied", "?code=1&state=guessed" })
                answers.Add(stranger.GetAsync(back + call).Result.StatusCode);
            return honest(page);
        };
        Assert.Equal((true, ben.SubId), Answer<bool, string>(ThePlayer.SignIn));
        Assert.All(answers, static a => Assert.Equal(System.Net.HttpStatusCode.NotFound, a));
        Assert.Equal(3, answers.Count);
    }

    [Fact]
    public void WhoeverComesBackHasAllTheTimeToFinishOrGiveUp()
    {
        host.Links.Opener = static _ => true;
        bool isOver = false;
        var answer = Answer<AccountSession.Outcome>(done =>
        {
            AccountSession.SignIn(outcome =>
            {
                isOver = true;
                done(outcome);
            });
            host.Receive(new WindowEvent.FocusChanged(false));
            host.Run(10);
            host.Receive(new WindowEvent.FocusChanged(true));
            host.Run(10);
            Assert.False(isOver);
            Assert.True(ThePlayer.LeaveBrowser());
        });
        Assert.Equal((AccountSession.Outcome.Canceled, false), (answer, ThePlayer.LeaveBrowser()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverSignsOutNeedNotWaitForTheBrowser(bool isCanceled)
    {
        bool isOpen = false;
        host.Links.Opener = _ => isOpen = true;
        Assert.True(
            Answer<bool, string>(done =>
            {
                ThePlayer.SignOut(done);
                Hear(() => isOpen);
                if (isCanceled)
                    ThePlayer.LeaveBrowser();
                else
                {
                    host.Receive(new WindowEvent.FocusChanged(false));
                    host.Run(10);
                    host.Receive(new WindowEvent.FocusChanged(true));
                    host.Run(6);
                }
            }).Item1
        );
        Assert.False(ThePlayer.HasLeftBrowser);
    }

    [Fact]
    public void WhereTheSystemKnowsNoBrowserThePlayerOpensOne()
    {
        var ben = Join("Ben");
        host.Links.Opener = null;
        Assert.Equal(
            (true, ben.SubId),
            Answer<bool, string>(done =>
            {
                ThePlayer.SignIn(done);
                Hear(static () => ThePlayer.SignOnShortcut != null);
                Enter(new($"http://{ThePlayer.SignOnShortcut}"), "Ben");
            })
        );
        // Nobody need open one to sign out.
        Answer<bool, string>(ThePlayer.SignOut);
        Assert.False(ThePlayer.HasLeftBrowser);
    }
}
