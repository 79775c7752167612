using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the machine is, and what it is able to do.</summary>
public static class Device
{
    /// <summary>Memory that programs may use, in MB.</summary>
    public static int Memory { get; } = (int)Math.Min(int.MaxValue, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>MHz of the processor; where the system doesn't tell, that of an ordinary one.</summary>
    public static int ProcessorSpeed { get; } = ReadSpeed() ?? 3000;

    /// <summary>Name and version of the operating system.</summary>
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>Two letters for the language that the player's system speaks.</summary>
    public static string Language => IsNamed ? CultureInfo.CurrentUICulture.TwoLetterISOLanguageName : "en";

    /// <summary>Two letters for the region that the system is set to.</summary>
    public static string Region =>
        IsNamed && !CultureInfo.CurrentUICulture.IsNeutralCulture
            ? new RegionInfo(CultureInfo.CurrentUICulture.Name).TwoLetterISORegionName
            : "GB";

    static bool IsNamed => !CultureInfo.CurrentUICulture.Equals(CultureInfo.InvariantCulture);

    static int? ReadSpeed()
    {
        // The highest speed there is, not the one at which an idle processor happens to run.
        const string highest = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";
        return
            File.Exists(highest) && int.TryParse(File.ReadAllText(highest), NumberStyles.Integer, CultureInfo.InvariantCulture, out int khz)
            ? khz / 1000
            : null;
    }
}
