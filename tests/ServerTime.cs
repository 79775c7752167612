using System.Runtime.CompilerServices;

namespace Backend;

/// <summary>Servers live on the same day as the games that ask them: by their clock is measured how long somebody was away.</summary>
sealed class ServerTime : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => Engine.Clock.Wall().ToUniversalTime();

    [ModuleInitializer]
    internal static void Begin() => GameServer.Wall = new ServerTime();
}
