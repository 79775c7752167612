using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Linux' sound library fills the terminal with errors at each try to reach a card that isn't there. The game says it once, in its own words.
/// </summary>
static unsafe partial class AlsaErrors
{
    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    public static void Silence()
    {
        if (SDL.SDL3.SDL_GetCurrentAudioDriver() == "alsa")
            SetHandler(&Ignore);
    }

    // What would fill the gaps of the last text follows, and needs no reading.
    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* text) { }
}
