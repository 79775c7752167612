/*
 * Checks that the log file tells how the last game ended, and that a failing terminal stops no
 * logging. Play runs one short game after another in the same folder, and the lines pile up in one
 * file, so the order of the calls decides which line is where.
 */
namespace Engine.Tests;

public sealed class LogFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("log").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string[] Lines => File.ReadAllLines(Path.Combine(folder, LogFile.NAME));

    /// <param name="end">What happens to the game; nothing if it is killed.</param>
    void Play(Action<LogFile>? end)
    {
        using var claim = File.Open(Path.Combine(folder, "playing"), FileMode.OpenOrCreate, FileAccess.ReadWrite);
        using var host = new Host(new() { Width = 64, Height = 64 });
        var log = new LogFile(folder, claim);
        log.Begin(host);
        log.GoOn(host);
        // Leaves the log without Dispose, so no ending is written, as if the game had been killed.
        // The host and the claim are still let go, or the next Play could not open them.
        if (end == null)
            return;
        end(log);
        log.Dispose();
    }

    [Fact]
    public void TheNextStartTellsOfAGameThatWasKilledAndOfNoOther()
    {
        Play(static log => log.Why = "the window was closed");
        Assert.EndsWith("Ended: the window was closed", Lines[^1]);
        Play(null);
        // Start and end of the first game, and only the start of the second. The third game
        // therefore reports the killed one in Lines[3].
        Assert.Equal(3, Lines.Length);
        Play(static log => log.Passes(new InvalidOperationException("too much")));
        Assert.Contains("It was last alive at", Lines[3]);
        Assert.Contains(Lines, static l => l.Contains("too much"));
        int known = Lines.Length;
        Play(null);
        // The game before ended with an exception, which is an ending too, so only the new start
        // is added.
        Assert.Equal(known + 1, Lines.Length);
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(object? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void ATerminalThatTakesNothingMoreEndsNoGame()
    {
        var before = Console.Error;
        try
        {
            Console.SetError(new FullDisk());
            var log = new Log { Echo = LogLevel.Warning };
            log.Warning("Can't save");
            log.Error("A frame failed", new IOException());
            Assert.Equal(1, log.ErrorCount);
        }
        finally
        {
            // Console.Error belongs to the whole process, so other tests would write to the full
            // disk without this.
            Console.SetError(before);
        }
    }
}
