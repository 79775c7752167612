using System.Globalization;

namespace Engine;

/// <summary>What the machine is able to do.</summary>
public static class Device
{
    /// <summary>Memory that programs may use, in MB.</summary>
    public static int Memory { get; } = (int)Math.Min(int.MaxValue, GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>MHz of the processor; where the system doesn't tell, that of an ordinary one.</summary>
    public static int ProcessorSpeed { get; } = ReadSpeed() ?? 3000;

    static int? ReadSpeed()
    {
        // The highest speed there is, not the one at which an idle processor happens to run.
        const string Highest = "/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq";
        return File.Exists(Highest) && int.TryParse(File.ReadAllText(Highest), NumberStyles.Integer, CultureInfo.InvariantCulture, out int khz) ? khz / 1000 : null;
    }
}
