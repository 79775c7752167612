using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Microsoft.Win32;

namespace Engine;

/// <summary>Lets the game end and save as usual when it is interrupted in its terminal or the session is closed.</summary>
sealed class EndSignals : IDisposable
{
    readonly Host host;
    readonly PosixSignalRegistration[] known;
    volatile bool isAnswering;

    /// <summary>The program ends: once, however many games it had.</summary>
    static readonly ManualResetEventSlim Over = new();

    static EndSignals() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Over.Set();

    public EndSignals(Host host)
    {
        this.host = host;
        known =
        [
            .. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal =>
                PosixSignalRegistration.Create(signal, context =>
                {
                    context.Cancel = true;
                    End($"the system sent {signal}");
                })
            ),
        ];
        // On a thread of their own: this one has to save meanwhile.
        if (OperatingSystem.IsWindows())
            Task.Run(Listen).Wait();
    }

    void End(string why)
    {
        // Windows ends the program with the answer.
        isAnswering = OperatingSystem.IsWindows();
        host.Post(() => host.Quit(why));
        if (isAnswering)
            Over.Wait();
    }

    [SupportedOSPlatform("windows")]
    void Listen() => SystemEvents.SessionEnded += OnSessionEnded;

    [SupportedOSPlatform("windows")]
    void OnSessionEnded(object sender, SessionEndedEventArgs e) => End("the session ended");

    public void Dispose()
    {
        // Windows would wait here until the answer is given, which waits for the end.
        if (!isAnswering)
            foreach (var signal in known)
                signal.Dispose();
        // A static event would keep this game for as long as the program runs.
        if (OperatingSystem.IsWindows())
            SystemEvents.SessionEnded -= OnSessionEnded;
    }
}
