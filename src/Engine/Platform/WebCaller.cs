using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;

namespace Engine;

/// <summary>Talks to web servers as everything here does: through the system's proxy, but not to what a proxy can't reach.</summary>
public sealed class WebCaller(SocketsHttpHandler? handler = null) : HttpClient(GoPastProxy(handler ?? new()))
{
    static SocketsHttpHandler GoPastProxy(SocketsHttpHandler handler)
    {
        handler.Proxy = new DistantProxy(DefaultProxy);
        return handler;
    }
}

/// <summary>A proxy that mostly stands elsewhere: servers on this machine, in the same house or at work are asked without it.</summary>
public sealed class DistantProxy(IWebProxy usual) : IWebProxy
{
    const int LOOKUP_SECONDS = 2;
    const int REMEMBERED_SECONDS = 60;

    /// <summary>The last ones of IPv4 are those of a single cable, and of networks that friends make with each other.</summary>
    static readonly IPNetwork[] Private =
    [
        .. new[] { "10.0.0.0/8", "172.16.0.0/12", "192.168.0.0/16", "169.254.0.0/16", "100.64.0.0/10", "fc00::/7", "fe80::/10" }.Select(
            static n => IPNetwork.Parse(n)
        ),
    ];

    readonly ConcurrentDictionary<string, (bool IsNear, long At)> known = [];

    public ICredentials? Credentials
    {
        get => usual.Credentials;
        set => usual.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => usual.GetProxy(destination);

    public bool IsBypassed(Uri host) => usual.IsBypassed(host) || GetProxy(host) == null || host.IsLoopback || IsNear(host.IdnHost);

    /// <summary>Not for long: a computer that is carried home, or a server that has just been switched on, changes the answer.</summary>
    bool IsNear(string name)
    {
        if (!known.TryGetValue(name, out var last) || Stopwatch.GetElapsedTime(last.At).TotalSeconds > REMEMBERED_SECONDS)
            known[name] = last = (Find(name).Any(IsNear), Stopwatch.GetTimestamp());
        return last.IsNear;
    }

    /// <summary>Nothing for a name that only the proxy may know.</summary>
    static IPAddress[] Find(string name)
    {
        try
        {
            var finding = Dns.GetHostAddressesAsync(name);
            return finding.Wait(TimeSpan.FromSeconds(LOOKUP_SECONDS)) ? finding.Result : [];
        }
        catch (AggregateException)
        {
            return [];
        }
    }

    static bool IsNear(IPAddress address) =>
        IPAddress.IsLoopback(address)
        || Private.Any(n => n.Contains(address))
        || NetworkInterface
            .GetAllNetworkInterfaces()
            .SelectMany(static n => n.GetIPProperties().UnicastAddresses)
            // Some tunnels claim the whole world, or tell nothing.
            .Any(own => own.PrefixLength is > 0 and <= 128 && new IPNetwork(own.Address, own.PrefixLength).Contains(address));
}
