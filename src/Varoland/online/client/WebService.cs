using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Varoland;

public enum ResponseCode
{
    SUCCESS,
    FAILED,
    NOT_MODIFIED,
    NO_DATA,
    NOT_FOUND,
}

/// <summary>A question to a server. Headers can be added until it is sent; the answer comes exactly once, or nothing does.</summary>
public sealed class HttpRequest(Uri uri, string method, string? content, Action<HttpRequest, WebAnswer?>? listener)
{
    readonly List<(string, string)> headers = [];
    string? contentType;

    public Uri Uri => uri;
    public string Method => method;

    /// <summary>In place of content.</summary>
    public IReadOnlyList<FormPart> Form { get; set; } = [];

    public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(WebService.TIMOUT_SECONDS);

    public HttpRequest AddHeader(string name, string value)
    {
        if (name == WebService.HEADER_FIELD_CONTENT_TYPE)
            contentType = value;
        else
            headers.Add((name, value));
        return this;
    }

    public void Send()
    {
        var host = Host.Current;
        if (WebService.IsNowhere(uri))
            host.Post(() => listener?.Invoke(this, null));
        else
            host.Web.Send(ToRequest(), answer => listener?.Invoke(this, answer));
    }

    /// <summary>Holds the game up until the answer has come: only for what must be told before it ends.</summary>
    public void SendAtOnce(TimeSpan patience)
    {
        Timeout = patience;
        listener?.Invoke(this, WebService.IsNowhere(uri) ? null : Host.Current.Web.Send(ToRequest()).GetAwaiter().GetResult());
    }

    WebRequest ToRequest() =>
        new(method, uri)
        {
            Headers = headers,
            Body = Encoding.UTF8.GetBytes(content ?? ""),
            ContentType = contentType,
            Form = Form,
            Patience = Timeout,
        };
}

/// <summary>Talks to one service: builds addresses and requests, and turns every answer into one of a few results.</summary>
public abstract partial class WebService
{
    public const int TIMOUT_SECONDS = 60;
    public const int CONNECTION_TIMOUT_SECONDS = Web.CONNECT_SECONDS;

    public const string HEADER_FIELD_AUTHORIZATION = "Authorization";
    public const string HEADER_FIELD_CONTENT_TYPE = "Content-Type";
    public const string HEADER_FIELD_CONTENT_LENGTH = "Content-Length";
    public const string HEADER_FIELD_ACCEPT = "Accept";
    public const string HEADER_FIELD_LAST_MOD_DATE = "lmd";
    public const string HEADER_FIELD_IF_MODIFIED_SINCE = "If-Modified-Since";
    public const string HEADER_FIELD_TIMESTAMP = "Date";
    public const string CONTENT_TYPE_APPLICATION_JSON = "application/json";
    public const string CONTENT_TYPE_MULTI_PART_FORM_DATA = "multipart/form-data";

    const int UNKNOWN_SIGNATURE = 401;

    // A proxy says so of a server that is silent.
    const int BAD_GATEWAY = 502;
    const int GATEWAY_TIMEOUT = 504;

    public delegate void OnResponseListener(ResponseCode code, HttpRequest request, WebAnswer? response, int lastModDate);

    readonly string name = "";

    protected WebService(string endpointName) => name = endpointName;

    protected WebService(Endpoint endpoint) => Endpoint = endpoint;

    /// <summary>Looked up when a request wants to go out: only then does the game's own server come, and the player may change to another.</summary>
    public Endpoint Endpoint
    {
        get => field ?? Endpoints.Get(name);
        set;
    }

    /// <summary>The status of the latest answer; 404 if none came.</summary>
    public int LatestStatusCode { get; private set; }

    public bool HasRefused => LatestStatusCode is > 400 and < 500 and not 404;

    /// <summary>Whether there is no such service, so that requests can be left out.</summary>
    internal static bool IsNowhere(Uri uri) => uri.Host.EndsWith(".invalid", StringComparison.Ordinal);

    /// <summary>Query elements are a key with its "=" and then the value as it is.</summary>
    public Uri GetUri(string? path, params string[]? query)
    {
        string whole = (Endpoint.Path + path).TrimStart('/');
        string asked = query is { Length: > 0 } ? "?" + string.Join('&', query.Select(EscapeValue)) : "";
        return new($"{(Endpoint.UseHTTPS ? "https" : "http")}://{Endpoint.Host}/{NotInPaths.Replace(whole, Escape)}{asked}");

        static string EscapeValue(string element)
        {
            int at = element.IndexOf('=') + 1;
            return element[..at] + Uri.EscapeDataString(element[at..]);
        }

        static string Escape(Match found) => Uri.EscapeDataString(found.Value);
    }

    [GeneratedRegex(@"[^\w\-.~!$&'()*+,;=:@/]+", RegexOptions.ECMAScript)]
    private static partial Regex NotInPaths { get; }

    public HttpRequest CreateRequest(Uri uri, Action<HttpRequest, WebAnswer?>? listener) => CreateRequest(uri, "GET", listener);

    public HttpRequest CreateRequest(Uri uri, string method, Action<HttpRequest, WebAnswer?>? listener) =>
        CreateRequest(uri, method, null, listener);

    public HttpRequest CreateRequest(
        Uri uri,
        string method,
        string? content,
        Action<HttpRequest, WebAnswer?>? listener,
        bool isSecret = false
    )
    {
        if (!IsNowhere(uri))
            Log("Web Request: " + WithoutSecrets(uri.ToString()));
        if (!string.IsNullOrEmpty(content) && !isSecret && !IsNowhere(uri))
            Log("Web Content: " + WithoutSecrets(content));
        var request = new HttpRequest(uri, method, content, listener);
        Introduce(request);
        return request;
    }

    /// <summary>Adds what tells the service whose request it is.</summary>
    protected virtual void Introduce(HttpRequest request) { }

    /// <summary>An answer has come, or none will.</summary>
    protected virtual void OnHeard(HttpRequest request, bool hasAnswered) { }

    /// <summary>The service doesn't know the game's signature.</summary>
    protected virtual void OnStranger() { }

    /// <summary>Tells the listener once what an answer means. The stamp is that of the copy which the client keeps, or 0.</summary>
    public void HandleResponse(HttpRequest request, WebAnswer? response, OnResponseListener onResponseListener, int lastModDate = 0)
    {
        LatestStatusCode = response?.Status ?? 404;
        OnHeard(request, response is { Status: not (BAD_GATEWAY or GATEWAY_TIMEOUT) });
        if (response == null)
        {
            onResponseListener(ResponseCode.FAILED, request, null, 0);
            return;
        }
        if (response.Status is 200 or 204 or 304)
        {
            string? time = response.Headers.GetValueOrDefault(HEADER_FIELD_TIMESTAMP);
            if (DateTimeOffset.TryParse(time, CultureInfo.InvariantCulture, out var date))
                GameClock.GetInstance().ServerTimestamp = date.LocalDateTime.Ticks;
            bool isText = !response.Body.Contains((byte)0);
            Log($"Web Response ({response.Status}): {(isText ? WithoutSecrets(response.Text) : $"{response.Body.Length} bytes")}");
        }
        else
            Log($"Web Error: {response.Reason} ({response.Status})");
        if (response.Status == UNKNOWN_SIGNATURE)
            OnStranger();
        var code = response.Status switch
        {
            200 => ResponseCode.SUCCESS,
            204 => lastModDate == 0 ? ResponseCode.NO_DATA : ResponseCode.NOT_MODIFIED,
            304 => ResponseCode.NOT_MODIFIED,
            404 => ResponseCode.NOT_FOUND,
            _ => ResponseCode.FAILED,
        };
        onResponseListener(code, request, response, GetLastModDate(response));
    }

    public static int GetLastModDate(WebAnswer? response) =>
        response?.Headers.GetValueOrDefault(HEADER_FIELD_LAST_MOD_DATE)?.Split(',')[0].ToInt(0) ?? 0;

    /// <summary>With a push ID, messages can be sent to a player's device; the other one belongs to their account.</summary>
    protected static string WithoutSecrets(string text) => Secrets.Replace(text, "$1$2");

    [GeneratedRegex("""("(?:RT|SU)"\s*:\s*")(?:[^"\\]|\\.)+|(?<=[?&])(subId=)[^&]+""")]
    private static partial Regex Secrets { get; }

    protected static void Log(string text) => Host.Current.Log.Info(text);
}
