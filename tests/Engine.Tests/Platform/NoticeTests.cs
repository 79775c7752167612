/*
 * Checks that notices go to the desktop over D-Bus, and that the window asks for attention where
 * no desktop takes them. The test starts a private bus, shows one notice while nobody answers
 * there, then registers Desktop as the notification service and shows two more. The counter asked
 * tells how often the window had to step in.
 */
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Engine.Tests;

/// <summary>On a bus of their own, which only Linux has.</summary>
public sealed class NoticeTests
{
    const string DAEMON = "/usr/bin/dbus-daemon";

    sealed class BusFactAttribute : FactAttribute
    {
        public BusFactAttribute() => Skip = File.Exists(DAEMON) ? null : "There is no " + DAEMON;
    }

    /// <summary>Does what desktops do with notices, except for showing them.</summary>
    sealed class Desktop : IPathMethodHandler
    {
        public List<(uint Replaced, string Title, string Text)> Shown { get; } = [];
        public string Path => "/org/freedesktop/Notifications";
        public bool HandlesChildPaths => false;

        /// <summary>
        /// Values must be read in the order they were sent: a string, the number of the notice to
        /// replace, another string, then title and text. What follows is left unread.
        /// </summary>
        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var reader = context.Request.GetBodyReader();
            reader.ReadString();
            uint replaced = reader.ReadUInt32();
            reader.ReadString();
            Shown.Add((replaced, reader.ReadString(), reader.ReadString()));
            using var writer = context.CreateReplyWriter("u");
            // The number given to the notice. The next one must bring it back as Replaced, so that
            // it takes the place of the last instead of piling up; the first brings 0.
            writer.WriteUInt32(7);
            context.Reply(writer.CreateMessage());
            return default;
        }
    }

    [BusFact]
    public async Task TheDesktopShowsTheLatestOrTheWindowAsks()
    {
        int asked = 0;
        using var bus = Process.Start(
            new ProcessStartInfo(DAEMON, ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true }
        )!;
        try
        {
            // The daemon prints its address as its first line, and nobody can connect before that.
            string address = (await bus.StandardOutput.ReadLineAsync())!;
            var notices = new DesktopNotices("Game", () => asked++, address);
            await notices.Show("Nobody", "is there");
            Assert.Equal(1, asked);

            var desktop = new Desktop();
            using var connection = new DBusConnection(address);
            await connection.ConnectAsync();
            // Comes before the name is requested, so that a call to the name finds its handler.
            connection.AddMethodHandler(desktop);
            await connection.RequestNameAsync("org.freedesktop.Notifications");
            await notices.Show("Anna", "gives <3 & more");
            await notices.Show("Ben", "is now your friend.");
            // The text may hold markup, so its special characters have to arrive escaped.
            Assert.Equal([(0u, "Anna", "gives &lt;3 &amp; more"), (7u, "Ben", "is now your friend.")], desktop.Shown);
            Assert.Equal(1, asked);
        }
        finally
        {
            bus.Kill();
        }
        await new DesktopNotices("Game", () => asked++, null).Show("Elsewhere", "the window asks");
        Assert.Equal(2, asked);
    }
}
