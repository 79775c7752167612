using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A small window of the system's own, for words to the player while the game has none.</summary>
public static unsafe partial class SystemBox
{
    const uint OF_ERRORS = 0x10;
    const uint IN_FRONT = 0x10000;

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowBox(nint owner, string text, string title, uint how);

    /// <summary>Says something, and waits until it was read.</summary>
    /// <param name="letters">A font file with the letters of the player's language.</param>
    public static void Say(string title, string text, string letters)
    {
        if (OperatingSystem.IsLinux())
            ShowWindow(title, text, letters, "OK");
        // It also tells that SDL is missing.
        else if (OperatingSystem.IsWindows())
            _ = ShowBox(0, text, title, OF_ERRORS | IN_FRONT);
        else
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }

    /// <summary>Asks something. Only a press on the second button is a yes.</summary>
    public static bool Ask(string title, string text, string no, string yes, string letters)
    {
        if (OperatingSystem.IsLinux())
            return ShowWindow(title, text, letters, no, yes) == 1;
        fixed (byte* head = Encoding.UTF8.GetBytes(title + '\0'))
        fixed (byte* body = Encoding.UTF8.GetBytes(text + '\0'))
        fixed (byte* first = Encoding.UTF8.GetBytes(no + '\0'))
        fixed (byte* second = Encoding.UTF8.GetBytes(yes + '\0'))
        {
            const SDL_MessageBoxButtonFlags usual =
                SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT
                | SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;
            var buttons = stackalloc SDL_MessageBoxButtonData[]
            {
                new()
                {
                    flags = usual,
                    buttonID = 0,
                    text = first,
                },
                new() { buttonID = 1, text = second },
            };
            var question = new SDL_MessageBoxData
            {
                flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR,
                title = head,
                message = body,
                numbuttons = 2,
                buttons = buttons,
            };
            int pressed = 0;
            return SDL_ShowMessageBox(&question, &pressed) && pressed == 1;
        }
    }

    static int ShowWindow(string title, string text, string letters, params IReadOnlyList<string> answers)
    {
        try
        {
            return MessageWindow.Show(title, text, letters, answers);
        }
        // Where no window opens, the desktop shows the text among its notices, if it can.
        catch (Exception e) when (e is NoDisplayException or FailureException || Player.IsDamage(e))
        {
            new DesktopNotices(title, static () => { }, DesktopNotices.Bus).Show(title, text).Wait();
            return 0;
        }
    }
}
