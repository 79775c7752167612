using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Keeps in the data folder when each game began, what failed in it and why it ended. While a game goes on, its lock file says until when it
/// was alive and how much memory it had: one that was killed can't write any more, so the next start tells of it.
/// </summary>
/// <param name="claim">The lock file, which is empty after a good end.</param>
public sealed class LogFile(string folder, FileStream claim) : IDisposable
{
    public const string NAME = "log";
    const int MOST_BYTES = 200_000;
    const int MOST_ERRORS = 50;
    const double SECONDS_BETWEEN_SIGNS = 30;

    readonly string path = Path.Combine(folder, NAME);
    readonly Lock writing = new();
    long lastSign;
    int errors;

    /// <summary>Why the game ends; written when it has saved.</summary>
    public string? Why { get; set; }

    public void Begin(Host host)
    {
        string left = new StreamReader(claim, leaveOpen: true).ReadToEnd().Trim();
        if (left != "")
            Write($"The game before was ended by something else, without a chance to say so. It was last alive at {left}.");
        var version = Assembly.GetEntryAssembly()?.GetName().Version;
        Write($"Begun: version {version}, process {Environment.ProcessId}, {RuntimeInformation.OSDescription}, .NET {Environment.Version}");
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
        host.Log.Written.Listen(host.PersistentRoot, line =>
        {
            if (line.Level == LogLevel.Error && errors++ < MOST_ERRORS)
                Write(line.ToString());
        });
        Sign(host);
    }

    /// <summary>To be called again and again.</summary>
    public void GoOn(Host host)
    {
        if (Stopwatch.GetElapsedTime(lastSign).TotalSeconds > SECONDS_BETWEEN_SIGNS)
            Sign(host);
    }

    void Sign(Host host)
    {
        lastSign = Stopwatch.GetTimestamp();
        Leave($"{Now}, with {Environment.WorkingSet >> 20} MB, in {host.SceneName}");
    }

    /// <summary>Notes a failure that ends the game, and lets it go on its way.</summary>
    public bool Passes(Exception failure)
    {
        Why = failure is FailureException ? failure.Message : failure.ToString();
        return false;
    }

    // The program ends at once, without being closed.
    void OnUnhandled(object sender, UnhandledExceptionEventArgs e)
    {
        Why = $"{e.ExceptionObject}";
        End();
    }

    void End()
    {
        if (Why == null)
            return;
        Write($"Ended: {Why}");
        Leave("");
    }

    static string Now => DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>From any thread.</summary>
    public void Write(string text)
    {
        lock (writing)
            try
            {
                if (new FileInfo(path) is { Exists: true, Length: > MOST_BYTES })
                    File.Move(path, path + ".old", overwrite: true);
                File.AppendAllText(path, $"{Now}  {text}{Environment.NewLine}");
            }
            // It only helps to find faults.
            catch (Exception e) when (Files.IsRefusal(e)) { }
    }

    void Leave(string sign)
    {
        lock (writing)
            try
            {
                claim.SetLength(0);
                claim.Write(Encoding.UTF8.GetBytes(sign));
                claim.Flush();
            }
            catch (Exception e) when (e is IOException or ObjectDisposedException) { }
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
        End();
    }
}
