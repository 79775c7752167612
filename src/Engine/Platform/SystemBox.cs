using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A small window of the system's own, for words to the player while the game has none.</summary>
public static unsafe class SystemBox
{
    /// <summary>On Linux each line stays as long as it is, however small the screen.</summary>
    const int LONGEST_LINE = 70;

    /// <summary>SDL takes for granted that X11 has it, and would end the program without a word.</summary>
    const string NEEDED_BY_X11 = "libXrandr.so.2";

    /// <summary>Says something, and waits until it was read.</summary>
    public static void Say(string title, string text)
    {
        if (!CanOpen || !SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Break(text), null))
            Notify(title, text);
    }

    /// <summary>Asks something. Only a press on the second button is a yes.</summary>
    public static bool Ask(string title, string text, string no, string yes)
    {
        if (!CanOpen)
        {
            Notify(title, text);
            return false;
        }
        fixed (byte* head = Encoding.UTF8.GetBytes(title + '\0'))
        fixed (byte* body = Encoding.UTF8.GetBytes(Break(text) + '\0'))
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
            if (SDL_ShowMessageBox(&question, &pressed))
                return pressed == 1;
            Notify(title, text);
            return false;
        }
    }

    static bool CanOpen => !OperatingSystem.IsLinux() || CanLoad("SDL3") && CanLoad(NEEDED_BY_X11);

    /// <summary>Where no such window opens, the desktop shows the text among its notices, if it can.</summary>
    static void Notify(string title, string text) =>
        new DesktopNotices(title, static () => { }, DesktopNotices.Bus).Show(title, text).Wait();

    static bool CanLoad(string library) => NativeLibrary.TryLoad(library, typeof(SDL3).Assembly, null, out _);

    public static string Break(string text)
    {
        if (!OperatingSystem.IsLinux())
            return text;
        var broken = new StringBuilder();
        int length = 0;
        foreach (string word in text.Split(' '))
        {
            int next = word.IndexOf('\n') is var end and >= 0 ? end : word.Length;
            if (length > 0)
            {
                bool isFull = length + 1 + next > LONGEST_LINE;
                broken.Append(isFull ? '\n' : ' ');
                length = isFull ? 0 : length + 1;
            }
            broken.Append(word);
            length = next < word.Length ? word.Length - word.LastIndexOf('\n') - 1 : length + next;
        }
        return broken.ToString();
    }
}
