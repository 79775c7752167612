namespace Varoland;

/// <summary>Where a service is found.</summary>
public class Endpoint
{
    public Endpoint() { }

    public Endpoint(string name, string host, string path, bool useHTTPS) => (Name, Host, Path, UseHTTPS) = (name, host, path, useHTTPS);

    public string Name { get; set; } = "";

    /// <summary>Without scheme. Names that end in ".invalid" stand for no service at all.</summary>
    public string Host { get; set; } = "";

    /// <summary>Empty or ending with "/".</summary>
    public string Path { get; set; } = "";

    public bool UseHTTPS { get; set; }

    public override string ToString() => $"Endpoint[Name={Name}, Host={Host}, Path={Path}, UseHTTPS={UseHTTPS}]";
}

/// <summary>Where players sign in, and as whom the game introduces itself there.</summary>
public sealed class OAuthEndpoint : Endpoint
{
    public string ClientID { get; set; } = "";
    public string ClientSecret { get; set; } = "";
    public string RedirectUri { get; set; } = "";
    public string[] Scope { get; set; } = [];

    /// <summary>Leaves the secret out.</summary>
    public override string ToString() =>
        $"OAuthEndpoint[Name={Name}, Host={Host}, Path={Path}, UseHTTPS={UseHTTPS}, "
        + $"ClientID={ClientID}, RedirectUri={RedirectUri}, Scope={Scope.ToCString()}]";
}

public sealed class EndpointScriptable
{
    public Endpoint Endpoint { get; set; } = new();

    /// <summary>What the game is called there, where services know many apps.</summary>
    public string AppToken { get; set; } = "";
}

public sealed class OAuthEndpointScriptable
{
    public OAuthEndpoint Endpoint { get; set; } = new();
}

/// <summary>
/// The services by their names. A server that the player has chosen takes the place of all; if none was packed, the game brings one.
/// </summary>
static class Endpoints
{
    const string PATH = "Scriptables/Endpoints/";
    const string NOWHERE = "missing.invalid";

    /// <summary>What the server that the game brings has to offer.</summary>
    static readonly string[] AtHome =
    [
        VaroWebService.ENDPOINT_LIVE,
        VaroWebService.ENDPOINT_TEST,
        OAuthService.ENDPOINT_LIVE,
        OAuthService.ENDPOINT_TEST,
    ];

    public static Endpoint Get(string name) =>
        Current.Once(name, () => Find(name, ResourceManager.GetScriptable<EndpointScriptable>(PATH + name)?.Endpoint));

    public static OAuthEndpoint GetOAuth(string name) =>
        Current.Once(name, () => Find(name, ResourceManager.GetScriptable<OAuthEndpointScriptable>(PATH + name)?.Endpoint));

    public static string GetAppToken(string name) => ResourceManager.GetScriptable<EndpointScriptable>(PATH + name)?.AppToken ?? "";

    /// <summary>What those who pack the game wrote wrongly.</summary>
    public static IEnumerable<string> Check()
    {
        Endpoint?[] all =
        [
            .. new[]
            {
                VaroWebService.ENDPOINT_LIVE,
                VaroWebService.ENDPOINT_TEST,
                ReportWebService.ENDPOINT,
                AttributionWebService.ENDPOINT,
            }.Select(static n => ResourceManager.GetScriptable<EndpointScriptable>(PATH + n)?.Endpoint),
            .. new[] { OAuthService.ENDPOINT_LIVE, OAuthService.ENDPOINT_TEST }.Select(static n =>
                ResourceManager.GetScriptable<OAuthEndpointScriptable>(PATH + n)?.Endpoint
            ),
        ];
        return all.Where(static e =>
                e == null || Uri.CheckHostName(e.Host.Split(':')[0]) == UriHostNameType.Unknown || e.Path != "" && !e.Path.EndsWith('/')
            )
            .Select(static e => $"{e?.ToString() ?? PATH}: names no service");
    }

    static Reach Current => Host.Current.State<Reach>();

    /// <summary>The game was packed without services, and the player has chosen no server: whatever it sends stays on this machine.</summary>
    public static bool IsHome => Server == null && Current.IsNowhere;

    /// <summary>There is no other service, so that the player can go home.</summary>
    public static bool HasHome => Current.IsNowhere;

    /// <summary>The server that the game brings for that. Tests mostly leave it away.</summary>
    public static HomeServer? Home => IsHome ? Current.Home : null;

    /// <summary>The one that the player has chosen.</summary>
    public static Uri? Server
    {
        get => Current.Server;
        set => Current.Server = value;
    }

    /// <summary>Asked many times.</summary>
    internal sealed class Reach
    {
        readonly Dictionary<string, Endpoint> known = [];
        readonly Lazy<bool> isNowhere = new(static () =>
            IsMissing(ResourceManager.GetScriptable<EndpointScriptable>(PATH + VaroWebService.ENDPOINT_LIVE)?.Endpoint)
        );

        public bool IsNowhere => isNowhere.Value;
        public HomeServer? Home { get; set; }

        public Uri? Server
        {
            get;
            set
            {
                field = value;
                known.Clear();
            }
        } = Host.Current.Options.Server;

        public T Once<T>(string name, Func<T> find)
            where T : Endpoint
        {
            if (!known.TryGetValue(name, out var endpoint))
                known[name] = endpoint = find();
            return (T)endpoint;
        }
    }

    static bool IsMissing(Endpoint? endpoint) => endpoint == null || endpoint.Host.Split(':')[0].EndsWith(".invalid");

    static T Find<T>(string name, T? endpoint)
        where T : Endpoint, new()
    {
        endpoint ??= new() { Name = name, Host = NOWHERE };
        if (Server is { } server)
            (endpoint.Host, endpoint.UseHTTPS) = (server.Authority, server.Scheme == Uri.UriSchemeHttps);
        else if (IsMissing(endpoint) && AtHome.Contains(name) && Home is { } home)
            (endpoint.Host, endpoint.UseHTTPS) = (home.Open(Host.Current).Authority, false);
        return endpoint;
    }
}
