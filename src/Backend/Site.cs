using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Backend;

/// <summary>
/// Where the server is found. With an address, other computers reach it, and it trusts nobody who has no key; without one it is there for
/// this machine alone.
/// </summary>
sealed class Site(Uri? address)
{
    /// <summary>Of a new address: the first ones name a network, and still fewer all those that one customer may have.</summary>
    const int NETWORK_BITS = 64,
        HOME_BITS = 48;

    const int MOST_NEIGHBOURS = 1000;

    const int MOST_WARNINGS = 20;

    /// <summary>In the letters of its language, as requests are read, however it was given.</summary>
    readonly string? own = address == null ? null : HostString.FromUriComponent(address).Host;
    readonly ConcurrentDictionary<string, Lazy<Task<IResult>>> drawn = [];
    readonly ConcurrentDictionary<string, bool> warnings = [];

    public bool IsOpen => address != null;

    /// <summary>Another program stands before it, speaks TLS with everybody, and passes on what they say.</summary>
    public bool IsBehindProxy => address?.Scheme == Uri.UriSchemeHttps;

    /// <summary>The one that it was given; without one, where it was found.</summary>
    public string Address(HttpRequest request) => address?.GetLeftPart(UriPartial.Authority) ?? Root(request);

    /// <summary>
    /// The beginning of all links that lead here: the address under which somebody has found it, as they may know no other. What a proxy
    /// writes there, nobody else can use.
    /// </summary>
    public string Root(HttpRequest request) =>
        IsBehindProxy ? address!.GetLeftPart(UriPartial.Authority) : $"{request.Scheme}://{request.Host}";

    /// <summary>The same as browsers write it, who know no letters with an umlaut.</summary>
    public string Origin(HttpRequest request) =>
        IsBehindProxy ? new UriBuilder(address!) { Host = address!.IdnHost }.Uri.GetLeftPart(UriPartial.Authority) : Root(request);

    /// <summary>
    /// Pages from elsewhere come under a name of their own, which may lead here, but never under a number or a name that only this machine
    /// has. A proxy calls the server by its address or by this machine's.
    /// </summary>
    public bool IsCalled(string name)
    {
        bool isDirect = IsOpen && !IsBehindProxy;
        if (IPAddress.TryParse(name, out var number))
            return isDirect || IPAddress.IsLoopback(number) || name == own;
        return IsOneOf(["localhost", own], name) || isDirect && IsOneOf(Names.Value, name);
    }

    static bool IsOneOf(IEnumerable<string?> names, string name) => names.Contains(name, StringComparer.OrdinalIgnoreCase);

    /// <summary>Networks at home find computers by their bare name, or with an end that nobody in the world can have.</summary>
    static readonly Lazy<string[]> Names = new(static () =>
        [.. new[] { "", ".local", ".lan", ".home", ".home.arpa", ".internal" }.Select(static end => Dns.GetHostName() + end)]
    );

    /// <summary>Drawing takes long. Where many may ask for the same, it is done once, and they wait without keeping a thread from others.</summary>
    /// <param name="what">One of few names.</param>
    public async Task<IResult> Once(string what, Func<IResult> draw) =>
        IsOpen ? await drawn.GetOrAdd(what, _ => new(() => Task.Run(draw))).Value : draw();

    /// <summary>Tells whoever runs the server, once. Strangers could bring about thousands of these.</summary>
    public void Warn(HttpContext caller, string what)
    {
        if (IsOpen && warnings.Count < MOST_WARNINGS && warnings.TryAdd(what, true))
            caller.RequestServices.GetRequiredService<ILogger<Site>>().LogWarning("{Warning}", what);
    }

    /// <summary>It comes from this machine itself. Behind a proxy everything seems to.</summary>
    public bool IsFromHere(ConnectionInfo caller) =>
        !IsBehindProxy
        && Plain(caller.RemoteIpAddress) is { } from
        && (IPAddress.IsLoopback(from) || from.Equals(Plain(caller.LocalIpAddress)));

    /// <summary>There are two ways to write an old address. The end of a new one may look like one, and says nothing.</summary>
    static IPAddress? Plain(IPAddress? address) => address is { IsIPv4MappedToIPv6: true } ? address.MapToIPv4() : address;

    /// <summary>Whoever has networks of their own has all addresses in them.</summary>
    public static string PlaceOf(ConnectionInfo caller) => PlaceOf(caller.RemoteIpAddress, HOME_BITS);

    static string PlaceOf(IPAddress? address, int bits) =>
        Plain(address) is not { } from ? ""
        : from.AddressFamily == AddressFamily.InterNetwork ? from.ToString()
        : Convert.ToHexString(from.GetAddressBytes()[..(bits / 8)]);

    public static string ComputerOf(ConnectionInfo caller) => ComputerOf(caller.RemoteIpAddress, caller.LocalIpAddress);

    /// <summary>
    /// Those in the server's own network are told apart, so that none of them shuts out the others. One may have any number of addresses there,
    /// so all together count as so many computers at most.
    /// </summary>
    /// <param name="here">Where the server was found.</param>
    public static string ComputerOf(IPAddress? address, IPAddress? here)
    {
        string network = PlaceOf(address, NETWORK_BITS);
        return
            address is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } && network == PlaceOf(here, NETWORK_BITS)
            ? $"{network} {(uint)address.GetHashCode() % MOST_NEIGHBOURS}"
            : PlaceOf(address, HOME_BITS);
    }
}

/// <summary>Games that find the server under several addresses learn that it is one.</summary>
sealed class Addresses : IResource
{
    public void Map(RouteGroupBuilder api) =>
        api.MapGet("/address", (HttpRequest request) => Results.Text(request.HttpContext.Site().Address(request)))
            .WithMetadata(new Unsigned());
}

static class SiteExtensions
{
    /// <summary>A page that is the same for all who read one language.</summary>
    public static Task<IResult> Page(this HttpContext context, string name, string? country, Func<Texts, IResult> write) =>
        context.Site().Once($"{name} {Texts.TableOf(country)}", () => write(Texts.Of(country)));

    public static Site Site(this HttpContext context) => context.RequestServices.GetRequiredService<Site>();

    /// <summary>The address of something that the server has to offer.</summary>
    public static string LinkTo(this HttpRequest request, string path) => request.HttpContext.Site().Root(request) + path;
}
