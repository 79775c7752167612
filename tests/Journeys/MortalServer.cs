using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Journeys;

/// <summary>The server as a program of its own, which can die at any moment and comes back with what it has kept.</summary>
sealed class MortalServer : IDisposable
{
    public const string ROLE = "serve";

    readonly Folders folders = new();
    readonly int port;
    Process? process;

    public MortalServer()
    {
        File = Path.Combine(folders.New(), "server.db");
        port = FreePort();
    }

    public static int FreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }

    public string File { get; }
    public Uri Address => new($"http://127.0.0.1:{port}");

    public void Start()
    {
        // Started by the tests' own program, it lives on the same day.
        var program = new ProcessStartInfo("dotnet", [typeof(MortalServer).Assembly.Location, ROLE, File, $"{port}"]);
        program.Environment["TEST_DATE"] = $"{Clock.Wall():s}";
        program.RedirectStandardOutput = true;
        process = Process.Start(program)!;
        Assert.Contains("listens", process.StandardOutput.ReadLine());
    }

    public void Kill()
    {
        process?.Kill();
        process?.WaitForExit();
    }

    /// <summary>Dies a few milliseconds from now, in the middle of what the game has just asked.</summary>
    public void KillSoon(Host host, Random random)
    {
        var dying = Stopwatch.StartNew();
        for (int life = random.Next(40); dying.ElapsedMilliseconds < life; host.Frame())
            Thread.Sleep(1);
        Kill();
    }

    public void Dispose()
    {
        Kill();
        folders.Dispose();
    }
}
