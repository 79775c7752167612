using System.Net.NetworkInformation;

namespace Varoland;

public static class NetworkHelper
{
    /// <summary>
    /// Tells before it returns whether this machine has a network at all. Nothing is sent: whether somebody answers shows when they
    /// are asked.
    /// </summary>
    public static void InternetReachable(Action<bool, int>? onPingCompleted)
    {
        // A server on this machine needs no network.
        bool isReachable = Endpoints.IsHome || Endpoints.Server is { IsLoopback: true } || NetworkInterface.GetIsNetworkAvailable();
        onPingCompleted?.Invoke(isReachable, isReachable ? 0 : -1);
    }
}
