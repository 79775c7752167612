using Backend;

namespace Varoland.Tests;

/// <summary>A host that plays with a game server of its own.</summary>
public abstract class OnlineHost : SmallHost
{
    readonly GameServer server;

    protected OnlineHost() : this(GameServer.Start().Result) { }

    OnlineHost(GameServer server) : base(server: server.Address) => this.server = server;

    /// <summary>Asks, and runs frames until the answer came: exactly once.</summary>
    protected T Answer<T>(Action<Action<T>> ask)
    {
        var answers = new List<T>();
        ask(answers.Add);
        for (int i = 0; i < 2000 && answers.Count == 0; i++)
        {
            Thread.Sleep(2);
            host.Frame();
        }
        return Assert.Single(answers);
    }

    protected (A, B) Answer<A, B>(Action<Action<A, B>> ask) => Answer<(A, B)>(done => ask((a, b) => done((a, b))));

    protected PlayerEntity Join(string name, string country = "DE", long score = 0) => Answer<PlayerEntity?>(done =>
        new UserWebService().CreateUser(
            new() { Name = name, CountryCode = country, Score = score, MarketLevel = 2, SubId = "sub-" + name }, done))!;

    public override void Dispose()
    {
        base.Dispose();
        server.DisposeAsync().AsTask().Wait();
    }
}
