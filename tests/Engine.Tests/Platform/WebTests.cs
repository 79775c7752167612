/*
 * Tests web requests, the choice between proxy and direct connection, and the opening of links.
 * Requests go to a listener on the loopback interface: Serve starts it, accepts one caller in a
 * background task, waits until IsWhole finds the request complete, then writes a prepared answer.
 * A callback given to Send is reached by running frames on the host, while the overload without
 * one is awaited. Listener and host belong to the test instance and are disposed after each test.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Tests;

public sealed class WebTests : IDisposable
{
    readonly Host host = new();
    /// <summary>
    /// Port 0 lets the system pick a free port, so the real number can be read only after Start.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public void Dispose()
    {
        server.Dispose();
        host.Dispose();
    }

    /// <summary>Answers one request with a text as it is, and tells what was asked.</summary>
    (Uri Address, Task<string> Asked) Serve(string answer)
    {
        server.Start();
        // The address is ready at once, while the task goes on serving. Awaiting Asked gives the
        // request text after the answer has been written.
        return (
            new($"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/shop"),
            Task.Run(async () =>
            {
                using var caller = await server.AcceptTcpClientAsync();
                var stream = caller.GetStream();
                byte[] read = new byte[4096];
                string asked = "";
                // A request may arrive in several pieces, so the text grows until head and body
                // are both there. Answering earlier could cut the sender off.
                while (!IsWhole(asked))
                    asked += Encoding.UTF8.GetString(read, 0, await stream.ReadAsync(read));
                await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
                return asked;
            })
        );
    }

    static bool IsWhole(string request)
    {
        // Without the blank line IndexOf gives -1 and head becomes 3, so head >= 4 means the head
        // is complete. With a body of "milk" the length is 4, and four more characters must
        // follow. A request without Content-Length is whole when its head is. Characters are
        // counted against a length in bytes, so requests must stay plain ASCII.
        int head = request.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4;
        var length = Regex.Match(request, @"Content-Length: (\d+)");
        return head >= 4 && request.Length >= head + (length.Success ? int.Parse(length.Groups[1].Value) : 0);
    }

    [Fact]
    public async Task AnAnswerComesOnceOnTheHostsThreadAlsoWhileTheGameStandsStill()
    {
        var (address, asked) = Serve("HTTP/1.1 404 Sold out\r\nlmd: today\r\nContent-Length: 6\r\n\r\nno one");
        // Game time stands still from here on, so an answer that waited for the scaled clock would
        // not come.
        host.Clock.Scale = 0;
        var answers = new List<WebAnswer?>();
        int thread = 0;
        host.Web.Send(
            new("DELETE", address)
            {
                Body = "milk"u8.ToArray(),
                ContentType = "application/json",
                Headers = [("Key", "7")],
            },
            answer =>
            {
                thread = Environment.CurrentManagedThreadId;
                answers.Add(answer);
            }
        );
        string request = await asked;
        Assert.StartsWith("DELETE /shop HTTP/1.1", request);
        Assert.Contains("Key: 7", request);
        Assert.Contains("Content-Type: application/json", request);
        // The await above may continue on another thread. No await follows, so entering the host,
        // running the frames and comparing thread numbers all happen on one thread.
        host.Enter();
        // Gives the answer at least 2.5 seconds, 500 rounds of 5 ms, and stops as soon as one has
        // come.
        for (int i = 0; i < 500 && answers.Count == 0; i++)
        {
            Thread.Sleep(5);
            host.Frame();
        }
        var got = Assert.Single(answers)!;
        // The header was sent as "lmd" and is read as "LMD", so lookup must ignore case. A 404 is
        // an answer like others and not null.
        Assert.Equal((404, "Sold out", "no one", "today"), (got.Status, got.Reason, got.Text, got.Headers["LMD"]));
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Fact]
    public async Task AFormGoesOutPartByPart()
    {
        var (address, asked) = Serve("HTTP/1.1 204 Thanks\r\n\r\n");
        // The task is kept and awaited only after the server has seen the request. Bytes with a
        // file name and plain text make the two kinds of part.
        var sent = host.Web.Send(new("POST", address) { Form = [new("shop", new byte[] { 65, 0, 66 }, "shop.zip"), new("sold", "milk")] });
        string request = await asked;
        Assert.Equal(204, (await sent)!.Status);
        // The group catches the boundary from the header, and \1 demands the same one before each
        // part. (?s) lets the dot run across lines, and \0 is the zero byte in the middle of the
        // file. Line endings are evened out first because HTTP sends CR LF.
        Assert.Matches(
            """
            (?s)Content-Type: multipart/form-data; boundary="(.+?)".*--\1
            Content-Type: application/octet-stream
            Content-Disposition: form-data; name="shop"; filename="shop.zip"

            A\0B
            --\1
            Content-Disposition: form-data; name="sold"

            milk
            """,
            request.ReplaceLineEndings("\n")
        );
    }

    [Fact]
    public async Task NoAnswerIsNothing()
    {
        var (address, _) = Serve("");
        // The address was taken while the listener ran. Now nothing listens at that port, so the
        // connection fails and Send gives null instead of throwing.
        server.Stop();
        Assert.Null(await host.Web.Send(new("GET", address) { Patience = TimeSpan.FromSeconds(5) }));
    }

    [Theory]
    [InlineData("http://localhost:5080", true)]
    [InlineData("http://192.168.1.5:5080", true)]
    [InlineData("http://172.32.1.5:5080", false)]
    [InlineData("http://[fe80::5]:5080", true)]
    [InlineData("http://[fd00::5]:5080", true)]
    [InlineData("http://[2001:db8::5]:5080", false)]
    // Nobody can look it up, but the proxy may know it.
    [InlineData("https://club.invalid", false)]
    public void AServerInTheHouseIsAskedWithoutTheProxy(string server, bool isDirect)
    {
        var usual = new WebProxy("http://127.0.0.1:1");
        Assert.Equal(isDirect, new DistantProxy(usual).IsBypassed(new(server)));
        // A WebProxy without an address bypasses itself for every target, so here even the distant
        // servers are reached directly.
        Assert.True(new DistantProxy(new WebProxy()).IsBypassed(new(server)));
    }

    [Theory]
    [InlineData("https://example.org/a?b=c d", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calculator", false)]
    [InlineData("javascript:alert(1)", false)]
    public void OnlyWebPagesAreOpened(string link, bool isOpened)
    {
        var opened = new List<Uri>();
        // Takes the place of the real opener, so no browser starts during the test. Its true is
        // what Open passes on for a web page; for the other links it must not be called at all.
        host.Links.Opener = page =>
        {
            opened.Add(page);
            return true;
        };
        Assert.Equal(isOpened, host.Links.Open(link));
        Assert.Equal(isOpened ? 1 : 0, opened.Count);
    }

    /// <summary>It has expired, or whoever serves has made it themselves. "Isn't answering" would send everybody the wrong way.</summary>
    [Fact]
    public async Task ACertificateThatNobodyKnowsIsToldFromSilence()
    {
        // The certificate is signed by its own key and ran out a day ago, so the client has two
        // reasons to refuse it.
        using var key = RSA.Create(2048);
        using var made = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1).CreateSelfSigned(
            DateTimeOffset.UtcNow.AddDays(-2),
            DateTimeOffset.UtcNow.AddDays(-1)
        );
        // Windows wants it from a file.
        using var certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
        server.Start();
        var address = new Uri($"https://localhost:{((IPEndPoint)server.LocalEndpoint).Port}/shop");
        var serving = Task.Run(async () =>
        {
            using var caller = await server.AcceptTcpClientAsync();
            await using var safe = new SslStream(caller.GetStream());
            // The client breaks off either during the handshake or just after it. The read of one
            // byte makes the second case fail here too, so the serving task ends cleanly both
            // ways.
            await Assert.ThrowsAnyAsync<Exception>(async () =>
            {
                await safe.AuthenticateAsServerAsync(certificate);
                await safe.ReadExactlyAsync(new byte[1]);
            });
        });
        Assert.Null(await host.Web.Send(new("GET", address)));
        await serving;
        // A frame runs before the question, as the distrust is looked up on the host after the
        // request has ended.
        host.Frame();
        Assert.True(host.Web.IsDistrusted(address));
        // The same address now falls silent. Send gives null as before, but the earlier distrust
        // must be gone, or a server that is merely off would be blamed for its certificate.
        server.Stop();
        Assert.Null(await host.Web.Send(new("GET", address)));
        host.Frame();
        Assert.False(host.Web.IsDistrusted(address));
    }
}
