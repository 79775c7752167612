using Backend;

namespace Varoland.Tests;

/// <summary>An open market with a game server of its own.</summary>
public abstract class OnlineHost : OpenMarket
{
    readonly GameServer server;

    // Tests that draw keep all threads busy, and the server wants some of its own.
    static OnlineHost() => ThreadPool.SetMinThreads(64, 64);

    protected OnlineHost(string? dataFolder = null)
        : this(dataFolder, GameServer.Start().Result) { }

    protected OnlineHost(string? dataFolder, GameServer server)
        : base(dataFolder, server.Address) => this.server = server;

    /// <summary>Asks, and runs frames until the answer came: exactly once.</summary>
    protected T Answer<T>(Action<Action<T>> ask)
    {
        var answers = new List<T>();
        ask(answers.Add);
        Hear(() => answers.Count > 0);
        return Assert.Single(answers);
    }

    protected (A, B) Answer<A, B>(Action<Action<A, B>> ask) => Answer<(A, B)>(done => ask((a, b) => done((a, b))));

    protected PlayerEntity Join(string name, string country = "DE", long score = 0) =>
        Answer<PlayerEntity?>(done =>
            new UserWebService().CreateUser(
                new()
                {
                    Name = name,
                    CountryCode = country,
                    Score = score,
                    MarketLevel = 2,
                    SubId = "sub-" + name,
                },
                done
            )
        )!;

    public override void Dispose()
    {
        base.Dispose();
        server.DisposeAsync().AsTask().Wait();
    }
}
