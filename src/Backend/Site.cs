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
    const int NETWORK_BITS = 64;

    readonly ConcurrentDictionary<string, Lazy<object>> drawn = [];

    public bool IsOpen => address != null;

    /// <summary>Another program stands before it, speaks TLS with everybody, and passes on what they say.</summary>
    public bool IsBehindProxy => address?.Scheme == Uri.UriSchemeHttps;

    /// <summary>The beginning of all links that lead here.</summary>
    public string Root(HttpRequest request) =>
        address == null ? $"{request.Scheme}://{request.Host}" : address.GetLeftPart(UriPartial.Authority);

    /// <summary>Pages from elsewhere come under a name of their own. Many proxies call the server by this machine's.</summary>
    public bool IsCalled(string name) =>
        string.Equals(name, address?.Host, StringComparison.OrdinalIgnoreCase)
        || (!IsOpen || IsBehindProxy) && (name == "localhost" || IPAddress.TryParse(name, out var ip) && IPAddress.IsLoopback(ip));

    /// <summary>Drawing takes long. Where many may ask for the same, it is done once.</summary>
    /// <param name="what">One of few names.</param>
    public T Once<T>(string what, Func<T> draw)
        where T : class => IsOpen ? (T)drawn.GetOrAdd(what, _ => new(draw)).Value : draw();

    /// <summary>It comes from this machine itself. Behind a proxy everything seems to.</summary>
    public bool IsFromHere(ConnectionInfo caller) =>
        !IsBehindProxy
        && Plain(caller.RemoteIpAddress) is { } from
        && (IPAddress.IsLoopback(from) || from.Equals(Plain(caller.LocalIpAddress)));

    /// <summary>There are two ways to write an old address. The end of a new one may look like one, and says nothing.</summary>
    static IPAddress? Plain(IPAddress? address) => address is { IsIPv4MappedToIPv6: true } ? address.MapToIPv4() : address;

    /// <summary>Whoever has a network of their own has all addresses in it.</summary>
    public static string PlaceOf(ConnectionInfo caller) =>
        Plain(caller.RemoteIpAddress) is not { } from ? ""
        : from.AddressFamily == AddressFamily.InterNetwork ? from.ToString()
        : Convert.ToHexString(from.GetAddressBytes()[..(NETWORK_BITS / 8)]);
}

static class SiteExtensions
{
    /// <summary>A page that is the same for all who read one language.</summary>
    public static IResult Page(this HttpContext context, string name, string? country, Func<Texts, IResult> write) =>
        context.Site().Once($"{name} {Texts.TableOf(country)}", () => write(Texts.Of(country)));

    public static Site Site(this HttpContext context) => context.RequestServices.GetRequiredService<Site>();

    /// <summary>The address of something that the server has to offer.</summary>
    public static string LinkTo(this HttpRequest request, string path) => request.HttpContext.Site().Root(request) + path;
}
