using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Backend;

/// <summary>One part of what the server offers. Every class that implements this is found by itself.</summary>
interface IResource
{
    void Map(RouteGroupBuilder api, Store store);
}

/// <summary>
/// The game's server for play at one machine, also inside the game, and for tests. Only programs on this machine reach it. It answers one
/// request after the other, so that resources need not think of any other.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    public const int Port = 5080;
    const int LargestBody = 32 << 20;
    static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    readonly WebApplication app;
    readonly Store store;

    GameServer(WebApplication app, Store store) => (this.app, this.store) = (app, store);

    public Uri Address => new(app.Urls.First());
    public Task Ended => app.WaitForShutdownAsync();

    /// <summary>Port 0 takes a free one; without a file everything is forgotten at the end.</summary>
    public static Task<GameServer> Start(int port = 0, string? file = null) =>
        Start(file, static _ => { }, kestrel => kestrel.Listen(IPAddress.Loopback, port));

    /// <summary>Inside another program, which lets it listen at this socket and ends it.</summary>
    public static Task<GameServer> Start(Socket door, string? file) =>
        Start(
            file,
            builder =>
            {
                builder.WebHost.UseSockets(sockets => sockets.CreateBoundListenSocket = _ => door);
                builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
            },
            kestrel => kestrel.Listen(door.LocalEndPoint!)
        );

    static async Task<GameServer> Start(string? file, Action<WebApplicationBuilder> prepare, Action<KestrelServerOptions> listen)
    {
        // Empty, so that no setting of the machine can open another door.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddSimpleConsole();
        builder
            .WebHost.UseKestrelCore()
            .ConfigureKestrel(kestrel =>
            {
                kestrel.ConfigureEndpointDefaults(static door => door.Protocols = HttpProtocols.Http1);
                kestrel.Limits.MaxRequestBodySize = LargestBody;
                kestrel.AddServerHeader = false;
                listen(kestrel);
            });
        builder.Services.AddRoutingCore();
        builder.Services.ConfigureHttpJsonOptions(static json => json.SerializerOptions.PropertyNamingPolicy = null);
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = LastWords);
        prepare(builder);
        var app = builder.Build();
        var store = new Store(file);
        app.UseRouting();
        app.Use(Visitors.Check);
        app.Use(Signature.Check);
        app.Use(store.OneByOne);
        var api = app.MapGroup("/api");
        foreach (var type in Assembly.GetExecutingAssembly().GetTypes().Where(static t => t.IsClass && t.IsAssignableTo(typeof(IResource))))
            ((IResource)Activator.CreateInstance(type, nonPublic: true)!).Map(api, store);
        SignOn.Map(app, store);
        app.UseEndpoints(static _ => { });
        await app.StartAsync();
        return new(app, store);
    }

    /// <summary>Deletes a player with all that belongs to them.</summary>
    public Task Forget(string id) => store.Forget(id);

    public async ValueTask DisposeAsync()
    {
        await app.DisposeAsync();
        store.Dispose();
    }

    /// <summary>The program around it hears when it shall end, and decides.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
