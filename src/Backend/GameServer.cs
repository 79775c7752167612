using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Backend;

/// <summary>One part of what the server offers. Every class that implements this or the next is found by itself.</summary>
interface IResource
{
    void Map(RouteGroupBuilder api);
}

/// <summary>One that keeps something. Its requests are answered one after the other, so that it need not think of any other.</summary>
interface IKeepingResource
{
    void Map(RouteGroupBuilder api, Database data);
}

/// <summary>
/// The game's server for play at one machine, also inside the game, and for tests. Other machines reach it only under an address.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    public const int PORT = 5080;

    /// <summary>So many copies of a saved game are known by name here after another has taken their place: those of some weeks.</summary>
    public const int MOST_EARLIER_COPIES = 200;

    /// <summary>Letters. Their senders hear of it, and everybody else waits meanwhile.</summary>
    public const int MOST_THROWN_AT_ONCE = 50;

    /// <summary>Only saved games may be larger.</summary>
    internal const int LARGEST_BODY = 1 << 20;

    /// <summary>The longest that a game has to say to others are the names of a thousand letters.</summary>
    const int LARGEST_BODY_FROM_OTHERS = 1 << 16;

    /// <summary>The clock of servers that get none of their own.</summary>
    public static TimeProvider Wall { get; set; } = TimeProvider.System;

    static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    readonly WebApplication app;
    readonly Database data;
    readonly Uri? address;

    GameServer(WebApplication app, Database data, Uri? address)
    {
        (this.app, this.data) = (app, data);
        this.address = address;
    }

    /// <summary>What others write to reach it.</summary>
    public Uri Address => address ?? new(app.Urls.First());

    /// <summary>All that can be asked of it.</summary>
    internal IReadOnlyList<Endpoint> Requests => app.Services.GetRequiredService<EndpointDataSource>().Endpoints;

    public Task Ended => app.WaitForShutdownAsync();

    internal void End() => app.Lifetime.StopApplication();

    /// <summary>Port 0 takes a free one; without a file everything is forgotten at the end.</summary>
    /// <param name="address">What others write to reach it. With "https", a proxy on this machine leads them to the port.</param>
    public static Task<GameServer> Start(int port = 0, string? file = null, TimeProvider? clock = null, Uri? address = null) =>
        Start(
            file,
            clock,
            address,
            static _ => { },
            kestrel =>
            {
                if (address is null or { Scheme: "https" })
                    kestrel.Listen(IPAddress.Loopback, port);
                else if (address.IsLoopback)
                    kestrel.Listen(IPAddress.Loopback, address.Port);
                else
                    kestrel.ListenAnyIP(address.Port);
            }
        );

    /// <summary>Inside another program, which lets it listen at this socket and ends it.</summary>
    public static Task<GameServer> Start(Socket door, string? file) =>
        Start(
            file,
            null,
            null,
            builder =>
            {
                builder.WebHost.UseSockets(sockets => sockets.CreateBoundListenSocket = _ => door);
                builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
            },
            kestrel => kestrel.Listen(door.LocalEndPoint!)
        );

    internal static async Task<GameServer> Start(
        string? file,
        TimeProvider? clock,
        Uri? address,
        Action<WebApplicationBuilder> prepare,
        Action<KestrelServerOptions> listen
    )
    {
        // Empty, so that no setting of the machine can open another door.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        // A start that fails is told by whoever wanted it.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.Extensions.Hosting", LogLevel.None).AddSimpleConsole();
        // Whoever hangs up in the middle of a word could fill it.
        builder.Logging.AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Error);
        builder
            .WebHost.UseKestrelCore()
            .ConfigureKestrel(kestrel =>
            {
                kestrel.ConfigureEndpointDefaults(door =>
                {
                    door.Protocols = HttpProtocols.Http1;
                    // A proxy knows better who comes.
                    if (address?.Scheme == Uri.UriSchemeHttp)
                        door.Use(door.ApplicationServices.GetRequiredService<Limits>().Admit);
                });
                kestrel.Limits.MaxRequestBodySize = address == null ? LARGEST_BODY : LARGEST_BODY_FROM_OTHERS;
                kestrel.AddServerHeader = false;
                listen(kestrel);
            });
        // Whoever asks on and on and reads no answer fills it, on each connection.
        builder.WebHost.UseSockets(static sockets => sockets.MaxReadBufferSize = LARGEST_BODY_FROM_OTHERS);
        builder.Services.AddRoutingCore();
        var site = new Site(address);
        builder.Services.AddSingleton(site).AddSingleton<Limits>();
        builder.Services.ConfigureHttpJsonOptions(static json =>
        {
            json.SerializerOptions.PropertyNamingPolicy = null;
            // Who sends nothing where something must stand is refused.
            json.SerializerOptions.RespectNullableAnnotations = true;
            json.SerializerOptions.RespectRequiredConstructorParameters = true;
            json.SerializerOptions.Converters.Add(new Fields.Reader());
        });
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = LastWords);
        prepare(builder);
        var app = builder.Build();
        clock ??= Wall;
        var data = new Database(file, clock, app.Services.GetRequiredService<ILogger<Database>>());
        if (site.IsBehindProxy)
            app.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        // Games measure by the date of answers how long their player was away.
        if (clock != TimeProvider.System)
            app.Use(
                (caller, next) =>
                {
                    caller.Response.Headers.Date = $"{clock.GetUtcNow():r}";
                    return next();
                }
            );
        // Whoever sends hundreds of requests without waiting for an answer goes to the end of the line with each.
        if (site.IsOpen)
            app.Use(
                async (HttpContext caller, RequestDelegate next) =>
                {
                    await Task.Yield();
                    await next(caller);
                }
            );
        app.UseRouting();
        app.Use(Visitors.Check);
        app.Use((HttpContext caller, RequestDelegate next) => SaveGames.Admit(data, caller, next));
        app.Use(Signature.Check);
        app.Use(Limits.Answer);
        var api = app.MapGroup("/api").AddEndpointFilter(Fields.Check);
        var keeping = api.MapGroup("").AddEndpointFilter(data.Serve);
        ((IEndpointConventionBuilder)keeping).Finally(Keys.CheckAccess);
        foreach (var resource in All<IResource>())
            resource.Map(api);
        foreach (var resource in All<IKeepingResource>())
            resource.Map(keeping, data);
        SignOn.Map(app, data);
        app.UseEndpoints(static _ => { });
        var server = new GameServer(app, data, address);
        // Built now, as the first who asks needs them anyway: a fault in one ends the start.
        _ = server.Requests;
        await app.StartAsync();
        return server;
    }

    static IEnumerable<T> All<T>() =>
        Assembly
            .GetExecutingAssembly()
            .GetTypes()
            .Where(static t => t.IsClass && t.IsAssignableTo(typeof(T)))
            .Select(static t => (T)Activator.CreateInstance(t, nonPublic: true)!);

    /// <summary>Else the file is opened when somebody first needs it. Fails if nothing can be kept there.</summary>
    internal Task OpenFile() => data.InTurn<int>(static () => new(0));

    /// <summary>Deletes a player with all that belongs to them.</summary>
    public Task Forget(string id) =>
        data.InTurn<int>(() =>
        {
            data.Forget(id);
            return new(0);
        });

    public async ValueTask DisposeAsync()
    {
        // What is being answered still needs the services that go next.
        await app.StopAsync();
        await app.DisposeAsync();
        data.Dispose();
    }

    /// <summary>The program around it hears when it shall end, and decides.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
