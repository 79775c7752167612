using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// All tests live on the same day and with the same luck, whenever they run. TEST_DATE="2026-07-14 16:00" and TEST_LUCK=3 play them again on
/// another day and with other luck, and LC_ALL=de_DE.UTF-8 on a computer that writes numbers in another way.
/// </summary>
static class Circumstances
{
    static readonly Stopwatch Watch = Stopwatch.StartNew();

    /// <summary>An afternoon in the middle of a week: weeks end on Sundays, and quests at midnight.</summary>
    public static readonly DateTime Start = DateTime.Parse(
        System.Environment.GetEnvironmentVariable("TEST_DATE") ?? "2026-06-03 15:00",
        CultureInfo.InvariantCulture,
        DateTimeStyles.AssumeLocal
    );

    [ModuleInitializer]
    internal static void Begin()
    {
        // New games speak English, as tests read what they say.
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        Clock.Wall = static () => Start + Watch.Elapsed;
        HostOptions.Luck = int.Parse(System.Environment.GetEnvironmentVariable("TEST_LUCK") ?? "0", CultureInfo.InvariantCulture);
    }
}
