using System.Net;
using System.Net.Sockets;
using Backend;

namespace Varoland;

/// <summary>
/// The server for a game that was packed without services. It runs inside the game, for this machine alone, from the moment when the
/// first request wants to go out.
/// </summary>
public sealed class HomeServer : IDisposable
{
    const string FILE = "server.db";

    /// <summary>Taken if it is free, so that links from the last start still lead somewhere.</summary>
    const int USUAL_PORT = GameServer.PORT + 1;

    static readonly Task<GameServer?> None = Task.FromResult<GameServer?>(null);
    Task<GameServer?>? running;

    public Uri? Address { get; private set; }

    /// <summary>
    /// Opens a port and tells its address. The server starts after the next frame, on another thread; requests that come sooner wait. If it
    /// can't start, the port closes, and requests stay without an answer.
    /// </summary>
    internal Uri Open(Host host)
    {
        if (Address != null)
            return Address;
        var door = Bind(USUAL_PORT) ?? Bind(0)!;
        string? file = host.Options.DataFolder is { } folder ? Path.Combine(folder, FILE) : null;
        host.Post(() => running = Task.Run(() => Start(host, door, file)));
        return Address = new($"http://{door.LocalEndPoint}");
    }

    static Socket? Bind(int port)
    {
        var door = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            door.Bind(new IPEndPoint(IPAddress.Loopback, port));
            door.Listen();
            return door;
        }
        catch (SocketException) when (port != 0)
        {
            door.Dispose();
            return null;
        }
    }

    static async Task<GameServer?> Start(Host host, Socket door, string? file)
    {
        try
        {
            return await GameServer.Start(door, file);
        }
        catch (Exception e)
        {
            door.Dispose();
            host.Post(() => host.Log.Warning($"The game plays without its server: {e.Message}"));
            return null;
        }
    }

    /// <summary>Deletes a player who begins all over, with all that belongs to them.</summary>
    internal void Forget(string player) => Task.Run(async () => await ((await (running ?? None))?.Forget(player) ?? Task.CompletedTask));

    /// <summary>After the game, which may have something to tell until its end.</summary>
    public void Dispose() => running?.Result?.DisposeAsync().AsTask().Wait();
}
