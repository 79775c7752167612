using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Text;

namespace Engine;

/// <summary>What is asked of a web server.</summary>
public sealed record WebRequest(string Method, Uri Address)
{
    public IReadOnlyList<(string Name, string Value)> Headers { get; init; } = [];

    /// <summary>Sent as it is, with every method.</summary>
    public ReadOnlyMemory<byte> Body { get; init; }

    /// <summary>Told also when there is no body.</summary>
    public string? ContentType { get; init; }

    /// <summary>Sent in this order in place of a body, as browsers send a form. Its content type is told for the caller.</summary>
    public IReadOnlyList<FormPart> Form { get; init; } = [];

    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(60);
}

/// <summary>A field of a form: a text, or a file if it has a file's name.</summary>
public sealed record FormPart(string Name, ReadOnlyMemory<byte> Content, string? FileName = null)
{
    public FormPart(string name, string text)
        : this(name, Encoding.UTF8.GetBytes(text)) { }
}

/// <summary>What a server answered, whatever its status.</summary>
public sealed record WebAnswer(int Status, string Reason, IReadOnlyDictionary<string, string> Headers, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>Talks to web servers. Any number of requests may be on their way; answers come in any order.</summary>
public sealed class Web(Host host) : IDisposable
{
    /// <summary>For reaching a server at all, which may be all of a request's patience.</summary>
    public const int CONNECT_SECONDS = 20;

    const int LARGEST_ANSWER = 64 << 20;
    static readonly TimeSpan LastWords = TimeSpan.FromSeconds(1);

    readonly List<Task> telling = [];
    readonly Dictionary<string, bool> distrusted = [];

    readonly WebCaller client = new(
        new SocketsHttpHandler
        {
            ConnectTimeout = TimeSpan.FromSeconds(CONNECT_SECONDS),
            AutomaticDecompression = DecompressionMethods.All,
            UseCookies = false,
            // Servers move: their addresses are looked up again now and then.
            PooledConnectionLifetime = TimeSpan.FromMinutes(5),
            SslOptions = new()
            {
                RemoteCertificateValidationCallback = static (_, _, _, faults) =>
                    faults == SslPolicyErrors.None ? true : throw new DistrustException($"its certificate isn't right: {faults}"),
            },
        }
    )
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = LARGEST_ANSWER,
    };

    /// <summary>
    /// Brings the answer to the host's thread, exactly once, also while the game stands still; nothing when none came.
    /// </summary>
    public void Send(WebRequest request, Action<WebAnswer?> answered)
    {
        Pending++;
        _ = Send(request).ContinueWith(asking => host.Post(() => Answer(asking.Result)), TaskScheduler.Default);

        void Answer(WebAnswer? answer)
        {
            Pending--;
            answered(answer);
        }
    }

    /// <summary>So many who asked haven't got their answer yet.</summary>
    public int Pending { get; private set; }

    /// <summary>The same for routines: <c>yield return Wait.Until(task)</c>. The task never fails.</summary>
    public Task<WebAnswer?> Send(WebRequest request)
    {
        var asking = Task.Run(() => Ask(request));
        if (request.Method == "GET")
            return asking;
        telling.RemoveAll(static t => t.IsCompleted);
        telling.Add(asking);
        return asking;
    }

    async Task<WebAnswer?> Ask(WebRequest request)
    {
        try
        {
            using var ending = new CancellationTokenSource(request.Patience);
            using var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Address);
            message.Content = Pack(request);
            foreach (var (name, value) in request.Headers)
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    message.Content?.Headers.TryAddWithoutValidation(name, value);
            using var response = await client.SendAsync(message, ending.Token).ConfigureAwait(false);
            byte[] body = await response.Content.ReadAsByteArrayAsync(ending.Token).ConfigureAwait(false);
            var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            foreach (var (name, values) in response.Headers.Concat(response.Content.Headers))
                headers[name] = string.Join(", ", values);
            return new((int)response.StatusCode, response.ReasonPhrase ?? "", headers, body);
        }
        // Whatever goes wrong, such as an answer that is packed otherwise than it says: whoever asked waits.
        catch (Exception e)
        {
            // Addresses may carry secrets in their queries: only the server is named.
            string server = request.Address.GetLeftPart(UriPartial.Authority);
            bool isDistrusted = e.InnerException is DistrustException;
            host.Post(() =>
            {
                distrusted[server] = isDistrusted;
                host.Log.Warning($"{server} did not answer: {(isDistrusted ? e.InnerException : e)!.Message}");
            });
            return null;
        }
    }

    /// <summary>When it was silent last, it was there, but this computer didn't trust its certificate.</summary>
    public bool IsDistrusted(Uri server) => distrusted.GetValueOrDefault(server.GetLeftPart(UriPartial.Authority));

    sealed class DistrustException(string message) : Exception(message);

    static HttpContent? Pack(WebRequest request)
    {
        if (request.Form.Count > 0)
        {
            var form = new MultipartFormDataContent();
            foreach (var part in request.Form)
            {
                var content = new ReadOnlyMemoryContent(part.Content);
                if (part.FileName != null)
                    content.Headers.ContentType = new("application/octet-stream");
                // Some servers miss names that stand there without quotes.
                content.Headers.ContentDisposition = new("form-data")
                {
                    Name = $"\"{part.Name}\"",
                    FileName = part.FileName is { } file ? $"\"{file}\"" : null,
                };
                form.Add(content);
            }
            return form;
        }
        if (request.Body.Length == 0 && request.ContentType == null)
            return null;
        var body = new ReadOnlyMemoryContent(request.Body);
        if (request.ContentType is { } type)
            body.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        return body;
    }

    /// <summary>What is being told at the end of the game still gets a moment to arrive.</summary>
    public void Dispose()
    {
        Task.WaitAll([.. telling], LastWords);
        client.Dispose();
    }
}
