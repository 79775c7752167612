using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Linux keeps the memory of large pictures that are gone, hundreds of megabytes after a while, unless it is told to lend it block by block.
/// </summary>
static partial class NativeHeap
{
    const int MAP_THRESHOLD = -3;
    const int MOST_ARENAS = -8;

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int option, int value);

    /// <summary>Best before anything is drawn.</summary>
    public static void Tidy()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = Set(MAP_THRESHOLD, 1 << 17);
            _ = Set(MOST_ARENAS, 4);
        }
        // Other C libraries have no such choice.
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { }
    }
}
