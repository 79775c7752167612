/*
 * Runs a small web server on the loopback address that lists 500 products and answers each picture
 * request with the same very large image. The test starts the product download against it and then
 * gives the host another job, which must finish while most pictures are still to come. The server
 * is started before the base class is constructed, because the base needs its address, and stopped
 * after the base is disposed.
 */
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Varoland.Tests;

/// <summary>A server that has a huge picture for each of many products.</summary>
public sealed class LyingServerTests : OpenMarket
{
    const int PRODUCTS = 500;

    readonly WebApplication server;

    /// <summary>
    /// The detour through the private constructor lets one server both supply the base's address
    /// and be kept in the field for Dispose.
    /// </summary>
    public LyingServerTests()
        : this(Lie()) { }

    LyingServerTests(WebApplication server)
        : base(Directory.CreateTempSubdirectory("lies").FullName, new(server.Urls.First())) => this.server = server;

    static WebApplication Lie()
    {
        var address = new Uri($"http://127.0.0.1:{ServerCalls.FreePort()}");
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, address.Port));
        var app = builder.Build();
        // Encoded once and shared by all answers. Each copy costs the receiver 4096 x 4096, almost
        // 17 million pixels, to decode.
        byte[] picture = new Pixels(4096, 4096).ToPng();
        var products = Enumerable
            .Range(1, PRODUCTS)
            .Select(i => new
            {
                ID = i,
                EC = $"{i}",
                PT = "",
                PI = $"{address}{i}.png",
                F = false,
            });
        // Any path that ends in .png gets the picture and any other gets the product list, so the
        // download finds its list whatever path it asks for.
        app.Run(caller =>
            caller.Request.Path.Value!.EndsWith(".png")
                ? caller.Response.Body.WriteAsync(picture).AsTask()
                : caller.Response.WriteAsync(WireFormat.Write(new { Eans = products }))
        );
        // Waits until the server listens, because its address is read and used right afterwards.
        app.StartAsync().Wait();
        return app;
    }

    [Fact]
    public void ItHoldsUpNothingElse()
    {
        TheLanguage.AreaCountryCode = Language.DE;
        float progress = 0;
        DownloadManager.GetInstance().StartDownload<EanDownloader>((_, _, _) => { }, (_, p) => progress = p);
        Hear(() => progress > 0);
        // One picture of 500 is a step of 0.002, so progress seen for the first time should still
        // be far below one half.
        Assert.InRange(progress, 0.001f, 0.5f);
        bool isDone = false;
        host.Aside(static () => true, done => isDone = done);
        Hear(() => isDone);
        // Other tests may keep this machine busy, but it mustn't wait for the pictures.
        Assert.True(progress < 0.5f, $"Done with {progress:P0} of the pictures there");
    }

    public override void Dispose()
    {
        string folder = host.Options.DataFolder!;
        base.Dispose();
        server.StopAsync().Wait();
        Directory.Delete(folder, true);
    }
}
