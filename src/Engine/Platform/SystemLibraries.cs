using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What .NET takes from a Linux system. It looks for them when it first needs them, and ends the program with words for developers if they
/// are missing.
/// </summary>
static partial class SystemLibraries
{
    [LibraryImport("libSystem.Globalization.Native", EntryPoint = "GlobalizationNative_LoadICU")]
    private static partial int LoadIcu();

    /// <summary>The window and the saved games need this one or a later one.</summary>
    static readonly Version OldestGlibc = new(2, 34);

    [LibraryImport("libc", EntryPoint = "gnu_get_libc_version")]
    private static partial nint GetGlibcVersion();

    /// <summary>Best before anything else: even comparing two texts needs one of them.</summary>
    /// <exception cref="MissingLibraryException">The player must install one.</exception>
    public static void Demand()
    {
        if (!OperatingSystem.IsLinux())
            return;
        if (!HasIcu())
        {
            // So that this can be told at all.
            AppContext.SetSwitch("System.Globalization.Invariant", true);
            AppContext.SetSwitch("System.Globalization.PredefinedCulturesOnly", false);
            throw new MissingLibraryException("ICU (libicu)");
        }
        if (!HasOpenSsl())
            throw new MissingLibraryException("OpenSSL (libssl)");
        if (!HasGlibc())
            throw new MissingLibraryException($"glibc {OldestGlibc}");
    }

    /// <summary>Without these SDL opens no window on a display, though the variable tells that there is one.</summary>
    static readonly (string Variable, string[] Libraries)[] OfDisplays =
    [
        ("DISPLAY", ["libX11.so.6", "libXext.so.6"]),
        (
            "WAYLAND_DISPLAY",
            ["libwayland-client.so.0", "libwayland-cursor.so.0", "libwayland-egl.so.1", "libxkbcommon.so.0", "libEGL.so.1"]
        ),
    ];

    /// <summary>Tells why no window opened, if it is for want of a library.</summary>
    public static void DemandForWindow()
    {
        if (!OperatingSystem.IsLinux())
            return;
        foreach (var (variable, libraries) in OfDisplays)
            if (Environment.GetEnvironmentVariable(variable) is not (null or ""))
                foreach (string library in libraries)
                    if (!NativeLibrary.TryLoad(library, out _))
                        throw new MissingLibraryException(library[..library.IndexOf('.')]);
    }

    static bool HasGlibc()
    {
        try
        {
            return !Version.TryParse(Marshal.PtrToStringUTF8(GetGlibcVersion()), out var version) || version >= OldestGlibc;
        }
        // Some systems have another C library.
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            return true;
        }
    }

    static bool HasIcu()
    {
        try
        {
            return LoadIcu() != 0;
        }
        // Another version of .NET may load it otherwise.
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            return true;
        }
    }

    static bool HasOpenSsl()
    {
        foreach (string version in new[] { "3", "4", "5", "1.1", "1.0.2", "1.0.0", "10" })
            if (NativeLibrary.TryLoad("libssl.so." + version, out _))
                return true;
        return false;
    }
}

/// <summary>The system lacks something that every game needs.</summary>
public sealed class MissingLibraryException(string library)
    : FailureException($"{library} is missing. Install it with the system's package manager, then start the game again")
{
    public string Library => library;
}
