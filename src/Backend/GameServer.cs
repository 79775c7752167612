using System.Net;
using System.Reflection;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Backend;

/// <summary>One part of what the server offers. Every class that implements this is found by itself.</summary>
interface IResource
{
    void Map(RouteGroupBuilder api, Store store);
}

/// <summary>
/// The game's server for development, tests and play among friends. Only programs on this machine reach it. It answers one request
/// after the other, so that resources need not think of any other.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    public const int Port = 5080;
    const int LargestBody = 32 << 20;

    readonly WebApplication app;

    GameServer(WebApplication app) => this.app = app;

    public Uri Address => new(app.Urls.First());
    public Task Ended => app.WaitForShutdownAsync();

    /// <summary>Port 0 takes a free one; without a file everything is forgotten at the end.</summary>
    public static async Task<GameServer> Start(int port = 0, string? file = null)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, port, static listen => listen.Protocols = HttpProtocols.Http1);
            kestrel.Limits.MaxRequestBodySize = LargestBody;
        });
        builder.Services.ConfigureHttpJsonOptions(static json => json.SerializerOptions.PropertyNamingPolicy = null);
        var app = builder.Build();
        var store = new Store(file);
        app.UseRouting();
        app.Use(Signature.Check);
        app.Use(store.OneByOne);
        var api = app.MapGroup("/api");
        foreach (var type in Assembly.GetExecutingAssembly().GetTypes().Where(static t => t.IsClass && t.IsAssignableTo(typeof(IResource))))
            ((IResource)Activator.CreateInstance(type, nonPublic: true)!).Map(api, store);
        SignOn.Map(app);
        await app.StartAsync();
        return new(app);
    }

    public ValueTask DisposeAsync() => app.DisposeAsync();
}
