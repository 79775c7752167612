using System.Buffers.Text;
using System.Security.Cryptography;

namespace Varoland;

/// <summary>
/// Opens what belongs to the player at a server that others reach, too. Each server gets a key of its own, so that none can use it at
/// another.
/// </summary>
static class PlayerKey
{
    const int LENGTH = 32;

    /// <summary>Made for the first request. At home nobody asks for one.</summary>
    /// <param name="server">Its host, and its port if that isn't the usual one.</param>
    public static string? Of(string server)
    {
        if (Endpoints.IsHome)
            return null;
        if (GamePlayer.Current.At(server).Key is { Length: > 0 } known)
            return known;
        string made = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(LENGTH));
        GamePlayer.Change(p => p.At(server).Key = made);
        // Whatever the server ties to it would be lost with it.
        Host.Current.Storage.SaveInBackground();
        return made;
    }
}
