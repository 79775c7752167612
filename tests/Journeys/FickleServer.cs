using System.Collections.Concurrent;
using System.Net;
using System.Text;
using Backend;

namespace Journeys;

/// <summary>Stands between a game and its server, and lets through what it likes.</summary>
sealed class FickleServer : IAsyncDisposable
{
    public enum Mood
    {
        Honest,

        /// <summary>Says that it has failed, and the server hears of nothing.</summary>
        Refusing,

        /// <summary>Says nothing before it hangs up or is in another mood, and then that it was too late.</summary>
        Silent,

        /// <summary>Does what is asked, and answers only when it would hang up.</summary>
        Slow,

        /// <summary>Does what is asked, and then says that it has failed.</summary>
        Forgetful,

        /// <summary>The same, but answers questions.</summary>
        Distracted,

        /// <summary>Answers something that can't be read.</summary>
        Confused,

        /// <summary>Says that a later version has saved the game.</summary>
        Ahead,
    }

    readonly HttpListener door = new();
    readonly WebCaller inside = new(new() { AllowAutoRedirect = false });
    readonly Folders folders = new();
    readonly TimeProvider clock;
    GameServer server;
    readonly Task answering;
    readonly ConcurrentDictionary<HttpListenerContext, string> waiting = [];
    volatile int hungUp;

    FickleServer(TimeProvider clock, int port)
    {
        this.clock = clock;
        Always = new($"http://127.0.0.1:{port + 1}");
        door.Prefixes.Add(Always.ToString());
        Address = new($"http://127.0.0.1:{port}");
        door.Prefixes.Add(Address.ToString());
        door.Start();
        File = Path.Combine(folders.New(), "server.db");
        server = GameServer.Start(file: File).Result;
        answering = Listen();
    }

    /// <summary>What the server keeps.</summary>
    public string File { get; }

    public Uri Address { get; }

    /// <summary>For those to whom it is always honest.</summary>
    public Uri Always { get; }

    /// <summary>The server itself, for those who aren't lied to.</summary>
    public Uri Behind => server.Address;

    public Mood Is { get; set; }

    /// <summary>Every game that starts has their pictures drawn, which takes longer than all else.</summary>
    public bool HasProducts { get; set; } = true;

    /// <summary>So many wait for it to say something.</summary>
    public int Waiting => waiting.Count;

    public bool KeepsQuestion(string words) => waiting.Values.Any(call => call.Contains(words));

    /// <summary>Something is waiting that was told here, not only asked.</summary>
    public bool KeepsWord(string resource) =>
        waiting.Values.Any(call => !call.StartsWith("GET", StringComparison.Ordinal) && call.Contains("/api/" + resource));

    /// <summary>Whoever waits has no more patience.</summary>
    public void HangUp() => hungUp++;

    public static Task<FickleServer> Start(TimeProvider? clock = null)
    {
        for (int tries = 0; ; tries++)
            try
            {
                return Task.FromResult(new FickleServer(clock ?? GameServer.Wall, Random.Shared.Next(20000, 30000)));
            }
            catch (HttpListenerException) when (tries < 20)
            {
                // Somebody listens there.
            }
    }

    // ---- its file ----

    string Copy => File + ".kept";

    /// <summary>As it does every hour.</summary>
    public void KeepCopy()
    {
        System.IO.File.Delete(Copy);
        using var data = Memory.Open(File);
        using var keep = data.CreateCommand();
        keep.CommandText = "vacuum into @copy";
        keep.Parameters.AddWithValue("@copy", Copy);
        keep.ExecuteNonQuery();
    }

    public bool HasCopy => System.IO.File.Exists(Copy);

    /// <summary>The disk has lost the file, and the server goes on with its copy.</summary>
    public void GoBack()
    {
        server.DisposeAsync().AsTask().Wait();
        foreach (string end in new[] { "-wal", "-shm" })
            System.IO.File.Delete(File + end);
        System.IO.File.Copy(Copy, File, overwrite: true);
        server = GameServer.Start(file: File).Result;
    }

    async Task Listen()
    {
        while (door.IsListening)
            try
            {
                _ = Answer(await door.GetContextAsync());
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
    }

    async Task Answer(HttpListenerContext call)
    {
        var response = call.Response;
        response.Headers["Date"] = clock.GetUtcNow().ToString("r");
        var mood = call.Request.Url!.Port == Always.Port ? Mood.Honest : Is;
        if (!HasProducts && call.Request.RawUrl!.StartsWith("/api/ean", StringComparison.Ordinal))
            mood = Mood.Refusing;
        switch (mood)
        {
            case Mood.Refusing:
                response.StatusCode = 500;
                response.Close();
                return;
            case Mood.Silent:
                await KeepWaiting(call, () => Is == Mood.Silent);
                response.StatusCode = 504;
                response.Close();
                return;
            case Mood.Confused:
                response.Headers["Content-Encoding"] = "gzip";
                response.Close("[null]"u8.ToArray(), willBlock: false);
                return;
        }
        bool isForgetful = mood == Mood.Forgetful || mood == Mood.Distracted && call.Request.HttpMethod != "GET";
        using var request = new HttpRequestMessage(new(call.Request.HttpMethod), new Uri(Behind, call.Request.RawUrl));
        // The server's links lead here.
        request.Headers.Host = call.Request.UserHostName;
        var body = new MemoryStream();
        await call.Request.InputStream.CopyToAsync(body);
        bool isFromUpdated = IsVisitorUpdated && call.Request.Url.Port != Always.Port;
        request.Content = new ByteArrayContent(
            isFromUpdated ? Replace(body.ToArray(), VERSION_FIELD + Now, VERSION_FIELD + LATER) : body.ToArray()
        );
        foreach (string? name in call.Request.Headers)
            if (name is not ("Host" or "Content-Length" or "Connection" or "Accept-Encoding"))
                if (!request.Headers.TryAddWithoutValidation(name!, call.Request.Headers[name]))
                    request.Content.Headers.TryAddWithoutValidation(name!, call.Request.Headers[name]);
        using var answer = await inside.SendAsync(request);
        response.StatusCode = isForgetful ? 504 : (int)answer.StatusCode;
        foreach (string name in new[] { "Checksum", "Last-Modified", "lmd", "Location", "Content-Type" })
            if (answer.Headers.TryGetValues(name, out var values) || answer.Content.Headers.TryGetValues(name, out values))
                response.Headers[name] = values.First();
        byte[] said = await answer.Content.ReadAsByteArrayAsync();
        if (mood == Mood.Ahead && call.Request.RawUrl!.Contains("savegame/metadata"))
            said = Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(said).Replace(Varoland.Game.Version, "99.0"));
        if (isFromUpdated && call.Request.RawUrl!.Contains("savegame/metadata"))
            said = Replace(said, LATER, Now);
        if (mood == Mood.Slow)
            await KeepWaiting(call, static () => true);
        response.Close(said, willBlock: false);
    }

    async Task KeepWaiting(HttpListenerContext call, Func<bool> isSo)
    {
        waiting[call] = $"{call.Request.HttpMethod} {call.Request.RawUrl}";
        for (int before = hungUp; isSo() && before == hungUp && door.IsListening; )
            await Task.Delay(5);
        waiting.TryRemove(call, out _);
    }

    // ---- later versions ----

    const string LATER = "99.0.0";
    const string VERSION_FIELD = "\"appVersion\"\r\n\r\n";

    static string Now => Varoland.Game.Version;

    /// <summary>Whoever asks now has a later version of the game.</summary>
    public bool IsVisitorUpdated { get; set; }

    static byte[] Replace(byte[] content, string old, string now) =>
        Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(content).Replace(old, now));

    public async ValueTask DisposeAsync()
    {
        door.Close();
        await answering;
        inside.Dispose();
        await server.DisposeAsync();
        folders.Dispose();
    }
}
