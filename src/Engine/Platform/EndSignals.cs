using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lets the game end and save as usual when it is interrupted in its terminal or the session is closed.</summary>
sealed class EndSignals(Host host) : IDisposable
{
    readonly PosixSignalRegistration[] known =
    [
        .. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal =>
            PosixSignalRegistration.Create(signal, context =>
            {
                context.Cancel = true;
                host.Post(() => host.Quit($"the system sent {signal}"));
            })
        ),
    ];

    public void Dispose()
    {
        foreach (var signal in known)
            signal.Dispose();
    }
}
