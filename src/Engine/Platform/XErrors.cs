using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The library of Linux' usual displays ends the program when one of its requests is refused, even if that was only about a window that
/// has just gone. The game writes such errors down and goes on.
/// </summary>
static unsafe partial class XErrors
{
    [StructLayout(LayoutKind.Sequential)]
    struct XError
    {
        public int Type;
        public nint Display;
        public nuint Resource;
        public nuint Serial;
        public byte Code;
        public byte Request;
        public byte Minor;
    }

    const byte BAD_WINDOW = 3;
    const byte BAD_DRAWABLE = 9;
    const int MOST_WRITTEN = 20;

    // The library knows one such function for the whole program.
    static Window? watched;
    static int count;

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, XError*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial void XSetIOErrorExitHandler(nint display, delegate* unmanaged[Cdecl]<nint, nint, void> handler, nint data);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowAttributes(nint display, nint window, byte* attributes);

    /// <summary>Where they are written down.</summary>
    public static Action<string>? Writer { get; set; }

    /// <summary>Best when the window is open: others may have had their own way until then.</summary>
    public static void Watch(Window window)
    {
        watched = window;
        if (SDL.SDL3.SDL_GetCurrentVideoDriver() != "x11")
            return;
        XSetErrorHandler(&OnError);
        XSetIOErrorHandler(&OnLost);
        try
        {
            XSetIOErrorExitHandler(window.XDisplay, &GoOn, 0);
        }
        // Those before 1.7 always end the program.
        catch (EntryPointNotFoundException) { }
    }

    /// <summary>Whether another program destroyed the window, or the display is gone. Closing it would then wait for ever.</summary>
    public static bool HasLost(Window window)
    {
        if (window.IsTakenAway || watched != window || window.XNumber == 0)
            return window.IsTakenAway;
        // They take half as much.
        byte* attributes = stackalloc byte[256];
        XGetWindowAttributes(window.XDisplay, (nint)window.XNumber, attributes);
        return window.IsTakenAway;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnError(nint display, XError* error)
    {
        if (count++ < MOST_WRITTEN)
            Writer?.Invoke($"The display refused request {error->Request}.{error->Minor} for {error->Resource:x}: error {error->Code}");
        if (error->Code is BAD_WINDOW or BAD_DRAWABLE && watched?.XNumber == (long)error->Resource)
            watched.IsTakenAway = true;
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnLost(nint display)
    {
        Writer?.Invoke("The display is gone");
        watched?.IsTakenAway = true;
        return 0;
    }

    /// <summary>In place of ending the program at once: the game saves first.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GoOn(nint display, nint data) { }
}
