using System.Net;
using Backend;

namespace Varoland.Tests;

/// <summary>The player and their key stay where they are known, by whatever name the game is sent there.</summary>
public sealed class ServerSearchTests : SmallHost
{
    readonly int port = ServerCalls.FreePort();

    public ServerSearchTests() => TheInbox.Load(true);

    Uri ByNumber => new($"http://127.0.0.1:{port}");
    Uri ByName => new($"http://localhost:{port}");

    /// <summary>As whenever the game begins. Tells with whom it plays, and as whom.</summary>
    (Uri? Server, string Player) Begin(Uri server)
    {
        host.Enter();
        Endpoints.Server = server;
        var search = ServerSearch.Begin()!;
        search.Answers.Wait();
        search.End();
        ThePlayer.GoToServer();
        return (Endpoints.Server, ThePlayer.GetPlayerId());
    }

    [Fact]
    public async Task OneServerKnowsThePlayerByAllItsNames()
    {
        await using (await GameServer.Start(address: ByNumber))
        {
            Assert.Equal(ByNumber, Begin(ByName).Server);
            ThePlayer.SetPlayerId("Anna");
            Assert.Equal((ByNumber, "Anna"), Begin(ByNumber));
            Assert.Equal((ByNumber, "Anna"), Begin(ByName));
        }
        // Also while it is silent.
        Assert.Equal((ByNumber, "Anna"), Begin(ByName));
        Assert.True(ServerSearch.IsSilent);
        // It may get another address of its own.
        await using (await GameServer.Start(address: ByName))
            Assert.Equal((ByNumber, "Anna"), Begin(ByName));
        host.Enter();
        Assert.False(ServerSearch.IsSilent);
    }

    /// <summary>A whole class may begin at once, and a server takes only so many.</summary>
    [Fact]
    public void WhoWasRefusedAsksAgain()
    {
        var busy = new Uri($"http://127.0.0.1:{port}");
        using var door = new HttpListener { Prefixes = { busy.ToString() } };
        door.Start();
        int asked = 0;
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var call = await door.GetContextAsync();
                call.Response.StatusCode = asked++ == 0 ? 429 : 200;
                call.Response.Close("""{"ID":"me"}"""u8.ToArray(), willBlock: true);
            }
        });
        Endpoints.Server = busy;
        ThePlayer.CreatePlayer();
        Hear(() => host.Web.Pending == 0);
        Assert.False(ThePlayer.IsPlayerCreated);
        host.Run(PlayerManager.TRY_AGAIN_SECONDS + 1);
        Hear(static () => ThePlayer.IsPlayerCreated);
        Assert.Equal(("me", 2), (ThePlayer.GetPlayerId(), asked));
    }

    /// <summary>A proxy has passed on a name that the server doesn't know as its own.</summary>
    [Fact]
    public void AServerThatRefusesItsNameIsNotTakenForASilentOne()
    {
        using var door = new HttpListener { Prefixes = { ByNumber.ToString() } };
        door.Start();
        _ = Task.Run(async () =>
        {
            var call = await door.GetContextAsync();
            call.Response.StatusCode = 403;
            call.Response.Close();
        });
        Begin(ByNumber);
        host.Enter();
        Assert.Equal("dialog_sign_in_name_message", ServerSearch.WhySilent);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task NobodyGetsTheKeyOfTheServerThatTheyClaimToBe(bool isItsOwnAddress)
    {
        await using var server = await GameServer.Start(address: ByNumber);
        Begin(ByNumber);
        ThePlayer.SetPlayerId("Anna");
        string? key = PlayerKey.Of(ByNumber.Authority);
        var lying = new Uri($"http://127.0.0.1:{ServerCalls.FreePort()}");
        using var liar = new HttpListener { Prefixes = { lying.ToString() } };
        liar.Start();
        var answering = Task.Run(async () =>
        {
            var call = await liar.GetContextAsync();
            call.Response.Close(System.Text.Encoding.UTF8.GetBytes((isItsOwnAddress ? ByNumber : ByName).ToString()), willBlock: true);
            return call.Request.Headers["Player-Key"];
        });
        var (found, _) = Begin(lying);
        Assert.Null(await answering);
        host.Enter();
        // At most it sends the game where the key belongs.
        Assert.Equal(isItsOwnAddress ? ByNumber : lying, found);
        Assert.Equal(isItsOwnAddress, PlayerKey.Of(found!.Authority) == key);
    }
}
