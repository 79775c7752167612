using System.Net;
using System.Text;
using System.Text.Json;

namespace Varoland.Tests;

/// <summary>Talks to game servers as games do, and as others can.</summary>
public abstract class ServerCalls : IDisposable
{
    protected readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varoland-");
    readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(20) };

    protected string Database => Path.Combine(folder.FullName, "server.db");

    /// <summary>Whose requests these are.</summary>
    protected string? Key { get; set; }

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

    protected async Task<string> Join(Uri server, string name)
    {
        var answer = await Ask(server, "POST", "highscore/user", new { NN = name, SU = "account-" + name });
        return JsonDocument.Parse(await answer.Content.ReadAsStringAsync()).RootElement.GetProperty("ID").GetString()!;
    }

    protected async Task<HttpStatusCode> Upload(Uri server, string player, byte[] game, string name = "5", string? after = null)
    {
        var form = new MultipartFormDataContent
        {
            { new ByteArrayContent(game), "savegame", "data.zip" },
            { new StringContent("1.0"), "appVersion" },
            { new StringContent(name), "saveGameDate" },
            { new StringContent("Corner Shop"), "market" },
        };
        var request = new HttpRequestMessage(HttpMethod.Post, new Uri(server, "/api/savegame?userId=" + player)) { Content = form };
        if (after != null)
            request.Headers.Add("If-Match", after);
        return (await Send(request, Security.Checksum(game).ToString())).StatusCode;
    }

    Task<HttpResponseMessage> Send(HttpRequestMessage request, string signed)
    {
        request.Headers.TryAddWithoutValidation("Authorization", Security.GetAuthHeader(signed));
        if (Key != null)
            request.Headers.Add("Player-Key", Key);
        return client.SendAsync(request);
    }

    protected Task<byte[]> Download(Uri server, string player) =>
        Ask(server, "GET", "savegame?userId=" + player).Result.Content.ReadAsByteArrayAsync();
}
