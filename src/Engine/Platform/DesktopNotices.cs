using Tmds.DBus.Protocol;

namespace Engine;

/// <summary>
/// Shows notices as the desktop does, in its corner or its list, where it has a service for that. Elsewhere the window asks for attention.
/// </summary>
public sealed class DesktopNotices(string program, Action askForAttention, string? bus)
{
    const string SERVICE = "org.freedesktop.Notifications";
    const string PLACE = "/org/freedesktop/Notifications";
    const int AS_LONG_AS_USUAL = -1;

    uint latest;

    /// <summary>Where programs of this desktop talk to each other.</summary>
    public static string? Bus
    {
        get
        {
            try
            {
                return OperatingSystem.IsLinux() ? DBusAddress.Session : null;
            }
            // If the session doesn't say it, the display is asked, for which a library may be missing.
            catch (DllNotFoundException)
            {
                return null;
            }
        }
    }

    /// <summary>A new one takes the place of the one before. The action may run on another thread.</summary>
    public async Task Show(string title, string text)
    {
        try
        {
            using var connection = new DBusConnection(bus ?? throw new NotSupportedException("This system has no such service"));
            await connection.ConnectAsync().ConfigureAwait(false);
            latest = await connection
                .CallMethodAsync(Write(connection, title, text), static (message, _) => message.GetBodyReader().ReadUInt32())
                .ConfigureAwait(false);
        }
        // Many desktops have no such service, and each fails in its own way.
        catch (Exception)
        {
            askForAttention();
        }
    }

    MessageBuffer Write(DBusConnection connection, string title, string text)
    {
        using var writer = connection.GetMessageWriter();
        writer.WriteMethodCallHeader(SERVICE, PLACE, SERVICE, "Notify", "susssasa{sv}i");
        writer.WriteString(program);
        writer.WriteUInt32(latest);
        writer.WriteString("");
        writer.WriteString(title);
        // Only here marks have a meaning.
        writer.WriteString(text.Replace("&", "&amp;").Replace("<", "&lt;"));
        writer.WriteArray(Array.Empty<string>());
        writer.WriteDictionary(Array.Empty<KeyValuePair<string, VariantValue>>());
        writer.WriteInt32(AS_LONG_AS_USUAL);
        return writer.CreateMessage();
    }
}
