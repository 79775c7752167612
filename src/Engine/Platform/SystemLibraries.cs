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

    /// <summary>Tells why no window opened: without these SDL knows no display, even if there is one.</summary>
    public static void DemandForWindow()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            return;
        foreach (string library in new[] { "libX11", "libXext" })
            if (!NativeLibrary.TryLoad(library + ".so.6", out _))
                throw new MissingLibraryException(library);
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
