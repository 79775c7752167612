using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Varoland.Tests;

public sealed class WebImageTests : OnlineHost
{
    /// <summary>Answers the first who asks.</summary>
    static string Serve(byte[] content)
    {
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Task.Run(async () =>
        {
            using var caller = await server.AcceptTcpClientAsync();
            _ = await caller.GetStream().ReadAsync(new byte[4096]);
            await caller.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {content.Length}\r\n\r\n"));
            await caller.GetStream().WriteAsync(content);
            server.Stop();
        });
        return $"http://{server.LocalEndpoint}/picture.png";
    }

    [Fact]
    public void APictureAppearsInEveryPlace()
    {
        Image[] places = [new(), new()];
        Make("Places", places);
        var pixels = new Pixels(40, 20);
        pixels.Fill(Color.White);
        Assert.True(Answer<bool>(done => WebImageLoader.LoadInto(places[0], places, Serve(pixels.ToPng()), done)));
        Assert.Equal(new Vector2(40, 20), places[0].Picture!.Size);
        Assert.Same(places[0].Picture, places[1].Picture);

        // What is no picture, or none on the web, takes no picture's place.
        Assert.False(Answer<bool>(done => WebImageLoader.LoadInto(places[0], places, Serve("no picture"u8.ToArray()), done)));
        Assert.False(Answer<bool>(done => WebImageLoader.LoadInto(places[0], places, "file:///etc/hostname", done)));
        Assert.False(Answer<bool>(done => WebImageLoader.LoadInto(places[0], places, null, done)));
        Assert.Equal(new Vector2(40, 20), places[0].Picture!.Size);
    }
}
