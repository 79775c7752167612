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
    /// <exception cref="MissingLibraryException">The player must install some, and hears of all of them at once.</exception>
    public static void Demand(bool forWindow)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var missing = new List<string>();
        if (!HasIcu())
        {
            // So that this can be told at all.
            AppContext.SetSwitch("System.Globalization.Invariant", true);
            AppContext.SetSwitch("System.Globalization.PredefinedCulturesOnly", false);
            missing.Add(IsDebian ? "libicu-dev" : "libicu");
        }
        if (!HasOpenSsl())
            missing.Add("openssl");
        if (!HasGlibc())
            missing.Add($"glibc {OldestGlibc}");
        if (missing.Count > 0)
            throw new MissingLibraryException([.. missing, .. forWindow ? MissingForWindow : []]);
    }

    /// <summary>A library, and its package in Debian and what is made from it. Elsewhere most packages are named like the library.</summary>
    readonly record struct Needed(string Library, string Package)
    {
        public bool IsMissing => !NativeLibrary.TryLoad(Library, out _);

        public string Name => IsDebian ? Package : Library[..Library.IndexOf('.')];
    }

    static bool IsDebian => File.Exists("/etc/debian_version");

    /// <summary>Without these SDL opens no window on a display, though the variable tells that there is one.</summary>
    static readonly (string Variable, Needed[] Libraries)[] OfDisplays =
    [
        ("DISPLAY", [new("libX11.so.6", "libx11-6"), new("libXext.so.6", "libxext6")]),
        (
            "WAYLAND_DISPLAY",
            [
                new("libwayland-client.so.0", "libwayland-client0"),
                new("libwayland-cursor.so.0", "libwayland-cursor0"),
                new("libwayland-egl.so.1", "libwayland-egl1"),
                new("libxkbcommon.so.0", "libxkbcommon0"),
                new("libEGL.so.1", "libegl1"),
            ]
        ),
    ];

    /// <summary>Any of them will do.</summary>
    static readonly Needed[] OfSound =
    [
        new("libpulse.so.0", "libpulse0"),
        new("libasound.so.2", "libasound2"),
        new("libpipewire-0.3.so.0", "libpipewire-0.3-0"),
    ];

    /// <summary>Where there are two displays, one is enough: that which lacks least.</summary>
    static IReadOnlyList<string> MissingForWindow =>
        OfDisplays
            .Where(static d => Environment.GetEnvironmentVariable(d.Variable) is not (null or ""))
            .Select(static d => d.Libraries.Where(static l => l.IsMissing).Select(static l => l.Name).ToList())
            .MinBy(static missing => missing.Count)
        ?? [];

    /// <summary>Tells why no window opened, if it is for want of a library.</summary>
    public static void DemandForWindow()
    {
        if (OperatingSystem.IsLinux() && MissingForWindow is { Count: > 0 } missing)
            throw new MissingLibraryException(missing);
    }

    /// <summary>What would bring sound, if it is for want of a library that there is none.</summary>
    public static string? MissingForSound => OperatingSystem.IsLinux() && OfSound.All(static l => l.IsMissing) ? OfSound[0].Name : null;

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
public sealed class MissingLibraryException(IReadOnlyList<string> packages)
    : FailureException($"Missing: {string.Join(", ", packages)}. Install that with the system's package manager, then start the game again")
{
    public string Packages => string.Join(", ", packages);
}
