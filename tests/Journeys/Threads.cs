using System.Runtime.CompilerServices;

namespace Journeys;

static class Threads
{
    /// <summary>Many games and their servers run side by side here: on a busy machine requests would wait for a thread until they are given up.</summary>
    [ModuleInitializer]
    internal static void Provide() => ThreadPool.SetMinThreads(64, 64);
}
