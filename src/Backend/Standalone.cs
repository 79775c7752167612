/*
 * Turns command-line arguments into either a running game server or a single password change, and
 * the outcome into an exit code. RunAsync first takes the switches and their values out of the
 * list, so that what is left can be read by position as file and port. It then hands over to
 * GiveNewPassword, which works on the file without starting a server, or starts GameServer, opens
 * the file and waits until the server has ended. Expected exceptions from both ways meet in the
 * same catch blocks and leave through Fail, while wrong arguments leave through Refuse before
 * anything is started.
 */
using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Backend;

/// <summary>The game server as a program of its own.</summary>
public static class Standalone
{
    const string FILE = "server-data.db";
    const string TEXT = """
        [FILE [PORT]]         keep everything in this file, and listen at this port of this machine
          --address URL       be there for other computers, too: http://192.168.1.5:5080 in a home network,
                              https://game.example.org behind a proxy that speaks TLS and passes on to the port
        --new-password NAME [FILE]
                              give a player who can't sign in any more, or isn't the only one who can, a new password;
                              the server may go on meanwhile
        """;

    /// <summary>Until somebody ends it.</summary>
    /// <returns>0 when all went well, 1 if it can't listen, 2 for a wrong switch.</returns>
    public static int Run(string[] args) => RunAsync([.. args]).GetAwaiter().GetResult();

    static async Task<int> RunAsync(List<string> args)
    {
        Uri? address = null;
        int at = args.IndexOf("--address");
        if (at >= 0)
        {
            // A switch at the very end has no value: with --address alone, at + 1 is 1 and so is
            // Count, so address stays null and is refused like one that Read rejects.
            address = at + 1 < args.Count ? Read(args[at + 1]) : null;
            if (address == null)
                return Refuse("--address needs what others write to reach this server, like http://192.168.1.5:5080");
            args.RemoveRange(at, 2);
        }
        string? forgetful = null;
        // Without a name behind it this switch stays in the list, and the check for a leading '-'
        // below refuses it. The same happens to a switch given twice, as IndexOf finds just the
        // first.
        at = args.IndexOf("--new-password");
        if (at >= 0 && at + 1 < args.Count)
        {
            forgetful = args[at + 1];
            args.RemoveRange(at, 2);
        }
        int port = GameServer.PORT;
        // The port is parsed only if exactly two arguments are left: data.db alone keeps
        // GameServer.PORT, data.db 6000 sets 6000.
        if (args.Count > 2 || args.Exists(static a => a.StartsWith('-')) || args is [_, var number] && !IsPort(number, out port))
            return Refuse(TEXT);
        string file = args is [var named, ..] ? named : UsualFile;
        try
        {
            if (forgetful != null)
                return await GiveNewPassword(file, forgetful);
            await using var server = await GameServer.Start(port, file, address: address);
            // Closing the terminal ends it as properly as a signal does: else the file lacks most of what was kept.
            var closing = PosixSignalRegistration.Create(PosixSignal.SIGHUP, context =>
            {
                // Otherwise the signal's default handling would end the process as soon as this
                // handler returns, before the wait below is over and the server is disposed.
                context.Cancel = true;
                server.End();
                // Windows ends the program with the answer.
                if (OperatingSystem.IsWindows())
                    Thread.Sleep(Timeout.Infinite);
            });
            await server.OpenFile();
            Console.WriteLine($"The game server listens. Games reach it with --server {server.Address.GetLeftPart(UriPartial.Authority)}");
            if (address?.Scheme == Uri.UriSchemeHttps)
                Console.WriteLine($"It listens at port {port} of this computer only, where the proxy for that address passes on to it");
            else if (address != null && !await LeadsHere(address.Host))
                Console.WriteLine($"This computer doesn't seem to be {address.Host}: others may look for the server elsewhere");
            Console.WriteLine($"What it learns stays in {Path.GetFullPath(file)}");
            await server.Ended;
            // Never taken back: Windows would wait for the answer.
            GC.KeepAlive(closing);
            return 0;
        }
        catch (SocketException e)
        {
            // A SocketException is no IOException, so the last catch wouldn't take it.
            return Fail($"It can't listen at port {address?.Port ?? port} ({e.Message}). Others are free, as in http://192.168.1.5:5080");
        }
        catch (Exception e) when (e is SqliteException or UnauthorizedAccessException)
        {
            return Fail($"Nothing can be kept in {Path.GetFullPath(file)}: {e.Message}");
        }
        catch (IOException e)
        {
            return Fail(e.Message);
        }
    }

    static async Task<int> GiveNewPassword(string file, string name)
    {
        // The full path in the message shows which directory a relative one was looked up in.
        if (!File.Exists(file))
            return Fail($"There is no {Path.GetFullPath(file)}");
        using var data = new Database(file, TimeProvider.System, NullLogger.Instance, isCopied: false);
        if (await data.InTurn<string?>(() => new(Accounts.Renew(data, name))) is not { } password)
            return Fail($"Nobody signs in as {name}");
        Console.WriteLine($"{name} signs in with this password from now on, on all computers: {password}");
        return 0;
    }

    /// <summary>It is one of this computer's own, or a name for one.</summary>
    static async Task<bool> LeadsHere(string address)
    {
        try
        {
            // One match is enough, as a name may stand for several addresses. A number is taken as
            // it is, without asking DNS; a name that can't be resolved throws and counts as not
            // leading here, which costs only a warning.
            var own = NetworkInterface.GetAllNetworkInterfaces().SelectMany(static n => n.GetIPProperties().UnicastAddresses);
            return (await Dns.GetHostAddressesAsync(address)).Any(a => IPAddress.IsLoopback(a) || own.Any(o => o.Address.Equals(a)));
        }
        catch (SocketException)
        {
            return false;
        }
    }

    static int Fail(string why)
    {
        Console.Error.WriteLine(why);
        return 1;
    }

    static int Refuse(string why)
    {
        Console.Error.WriteLine(why);
        return 2;
    }

    static Uri? Read(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address)
        && address is { Scheme: "http" or "https", PathAndQuery: "/", UserInfo: "", Fragment: "" }
            ? address
            : null;

    /// <summary>
    /// NumberStyles.None admits digits alone, so a sign or a space fails and no number is negative.
    /// 0 and 65535 pass, 65536 doesn't.
    /// </summary>
    static bool IsPort(string text, out int port) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out port) && port <= ushort.MaxValue;

    /// <summary>Among the player's own files, as the program may lie where nobody writes.</summary>
    static string UsualFile =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify)
            is { Length: > 0 } home
            ? Path.Combine(home, "Varoland", FILE)
            : Path.Combine(AppContext.BaseDirectory, FILE);
}
