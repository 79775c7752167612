using System.Buffers.Text;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;
using Backend;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.IdentityModel.JsonWebTokens;

namespace Varoland.Tests;

/// <summary>Talks to game servers as games do, and as others can.</summary>
public abstract class ServerCalls : IDisposable
{
    protected readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varoland-");
    readonly WebCaller client = new(
        new SocketsHttpHandler { AllowAutoRedirect = false, RequestHeaderEncodingSelector = static (_, _) => Encoding.UTF8 }
    )
    {
        Timeout = TimeSpan.FromMinutes(3),
    };

    protected string Database => Path.Combine(folder.FullName, "server.db");

    /// <summary>Whose requests these are.</summary>
    protected string? Key { get; set; }

    /// <summary>Where they seem to come from.</summary>
    protected string From
    {
        set
        {
            foreach (string header in new[] { FROM, "X-Forwarded-For" })
            {
                client.DefaultRequestHeaders.Remove(header);
                client.DefaultRequestHeaders.TryAddWithoutValidation(header, value);
            }
        }
    }

    public virtual void Dispose()
    {
        client.Dispose();
        folder.Delete(recursive: true);
    }

    protected async Task<HttpResponseMessage> Ask(Uri server, string method, string path, object? body = null)
    {
        string text = body == null ? "" : body as string ?? JsonSerializer.Serialize(body);
        var request = new HttpRequestMessage(new(method), new Uri(server, "/api/" + path));
        if (body != null)
            request.Content = new StringContent(text, Encoding.UTF8, "application/json");
        return await Send(request, text);
    }

    protected async Task<JsonElement> Hear(Uri server, string path) =>
        JsonDocument.Parse(await (await Ask(server, "GET", path)).Content.ReadAsStringAsync()).RootElement;

    /// <summary>All letters of a player, one piece after the other.</summary>
    protected async Task<List<JsonElement>> ReadPost(Uri server, string player)
    {
        var letters = new List<JsonElement>();
        for (long? next = 0; next != null; )
        {
            var piece = (await Hear(server, $"notifications?userId={player}&after={next}")).EnumerateArray().ToList();
            letters.AddRange(piece);
            next = piece is [.., var last] ? last.GetProperty("Next").Deserialize<long?>() : null;
        }
        return letters;
    }

    protected async Task<string> Join(Uri server, string name, string? account = null)
    {
        var answer = await Ask(server, "POST", "highscore/user", new { NN = name, SU = account ?? "account-" + name });
        return JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement.GetProperty("ID").GetString()!;
    }

    /// <summary>Changes the server's file beside it.</summary>
    protected void Write(string sql)
    {
        using var beside = new SqliteConnection($"Data Source={Database};Pooling=false");
        beside.Open();
        using var command = beside.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>A server as others reach it, though they all sit at this machine.</summary>
    internal static Task<GameServer> Open(string? file = null, TimeProvider? clock = null) =>
        GameServer.Start(file: file, clock: clock, address: new($"http://127.0.0.1:{FreePort()}"));

    /// <summary>The same, and each request can say from which address it comes. Behind a proxy it says so as proxies do.</summary>
    internal static Task<GameServer> OpenToAll(string? file = null, string site = "http://127.0.0.1", int newcomers = 500)
    {
        var address = new Uri($"{site}:{FreePort()}");
        return GameServer.Start(
            file,
            null,
            address,
            builder =>
            {
                builder.Services.AddSingleton(_ => new Limits(newcomers));
                if (address.Scheme == "http")
                    builder.Services.AddSingleton<IStartupFilter, Travel>();
            },
            kestrel => kestrel.Listen(IPAddress.Loopback, address.Port)
        );
    }

    const string FROM = "Test-From";

    sealed class Travel : IStartupFilter
    {
        public Action<IApplicationBuilder> Configure(Action<IApplicationBuilder> next) =>
            app =>
            {
                app.Use(
                    (HttpContext caller, RequestDelegate go) =>
                    {
                        if (caller.Request.Headers[FROM].ToString() is { Length: > 0 } from)
                            caller.Connection.RemoteIpAddress = IPAddress.TryParse(from, out var known) ? known : new(0x0100000a);
                        return go(caller);
                    }
                );
                next(app);
            };
    }

    internal static int FreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }

    protected async Task<string> Read(Uri server, string path)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, new Uri(server, path));
        return await (await Send(request, "")).Content.ReadAsStringAsync();
    }

    protected static string NewKey() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));

    /// <summary>What the browser has shown last.</summary>
    protected string SignInPage { get; private set; } = "";

    /// <summary>Through the page in the browser, and then beside it. Nothing if the page comes back.</summary>
    /// <param name="meanwhile">What happens between the two.</param>
    protected async Task<(string Account, string Token)?> SignIn(
        Uri server,
        string name,
        string password,
        bool isNew = false,
        string? from = null,
        Func<Task>? meanwhile = null
    )
    {
        string back = "http://127.0.0.1:9/signed-in",
            proof = NewKey(),
            challenge = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(proof)));
        string page = $"/sign-on/authorize?client_id=varoland&redirect_uri={back}&code_challenge={challenge}&ui_locales=gb";
        Assert.DoesNotContain("Anna", await client.GetStringAsync(new Uri(server, page)));
        var fields = new Dictionary<string, string> { ["name"] = name, ["password"] = password };
        if (isNew)
            fields["new"] = "";
        var form = new HttpRequestMessage(HttpMethod.Post, new Uri(server, page)) { Content = new FormUrlEncodedContent(fields) };
        form.Headers.Add("Origin", from ?? server.GetLeftPart(UriPartial.Authority));
        var answer = await client.SendAsync(form);
        SignInPage = await answer.Content.ReadAsStringAsync();
        if (answer.Headers.Location is not { } leads)
            return null;
        if (meanwhile != null)
            await meanwhile();
        var told = await client.PostAsync(
            new Uri(server, "/sign-on/token"),
            new FormUrlEncodedContent(
                new Dictionary<string, string>
                {
                    ["code"] = HttpUtility.ParseQueryString(leads.Query)["code"]!,
                    ["code_verifier"] = proof,
                    ["redirect_uri"] = back,
                    ["player_key"] = Key!,
                }
            )
        );
        if (told.StatusCode != HttpStatusCode.OK)
            return null;
        string token = JsonDocument.Parse(await told.Content.ReadAsStringAsync()).RootElement.GetProperty("id_token").GetString()!;
        return (new JsonWebToken(token).Subject, token);
    }

    protected async Task<HttpStatusCode> SignOut(Uri server, string token) =>
        (await client.GetAsync(new Uri(server, "/sign-on/end?id_token_hint=" + token))).StatusCode;

    protected async Task<HttpStatusCode> Upload(Uri server, string player, byte[] game, string name = "5", string? after = null)
    {
        var form = new MultipartFormDataContent
        {
            { new ByteArrayContent(game), "savegame", "data.zip" },
            { new StringContent("1.2.0"), "appVersion" },
            { new StringContent(name), "saveGameDate" },
            { new StringContent("Corner Shop"), "market" },
        };
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, "/api/savegame?userId=" + player)) { Content = form };
        if (after != null)
            request.Headers.Add("If-Match", after);
        return (await Send(request, Security.Checksum(game).ToString())).StatusCode;
    }

    protected Task<HttpResponseMessage> Send(
        HttpRequestMessage request,
        string signed,
        HttpCompletionOption until = HttpCompletionOption.ResponseContentRead
    )
    {
        request.Headers.TryAddWithoutValidation("Authorization", Security.GetAuthHeader(signed));
        if (Key != null)
            request.Headers.Add("Player-Key", Key);
        return client.SendAsync(request, until);
    }

    protected Task<byte[]> Download(Uri server, string player) =>
        Ask(server, "GET", "savegame?userId=" + player).Result.Content.ReadAsByteArrayAsync();
}
