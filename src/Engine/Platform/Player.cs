using System.Diagnostics;

namespace Engine;

/// <summary>
/// Runs a game as a program: reads the switches, opens the window, and runs frame after frame until somebody ends it.
/// </summary>
public sealed class Player(string title, Func<HostOptions, Host> open)
{
    const int FRAMES_PER_SECOND = 60;
    const double LEFT_ALONE_AFTER = 600;

    static readonly TimeSpan LastWords = TimeSpan.FromSeconds(5);

    /// <summary>Held open while a program plays in a folder: two of them would save over each other.</summary>
    const string LOCK_NAME = "playing";

    /// <summary>What a save takes.</summary>
    const int ROOM = 256 * 1024;

    const string ICON_PATH = "Textures/Icon";
    const int ICON_SIZE = 128;

    /// <summary>Says in the player's language why the game ends.</summary>
    public Func<FailureException, string> Explain { get; init; } = static e => e.Message;

    /// <summary>What the player can choose instead of just leaving; nothing for most failures.</summary>
    public Func<FailureException, WayOut?> Offer { get; init; } = static _ => null;

    /// <summary>A font file with the letters of every language in which that may be. Without a window nobody needs it.</summary>
    public string Letters { get; init; } = "";

    /// <summary>What the program can do instead of playing.</summary>
    public IReadOnlyList<Command> Commands { get; init; } = [];

    /// <returns>What the program gives back: 0 when all went well, 1 for a failure, 2 for a wrong switch.</returns>
    public int Run(string[] args)
    {
        bool inWindow = false;
        try
        {
            var command = args.Length == 0 ? null : Commands.FirstOrDefault(c => c.Name == args[0]);
            if (args.Length > 0)
                Terminal.Join(needed: command != null);
            inWindow = command == null && !args.Contains("--headless") && !args.Contains("--check");
            SystemLibraries.Demand(forWindow: inWindow);
            if (command != null)
                return command.Run(args[1..]);
            if (Commands.FirstOrDefault(c => args.Contains(c.Name)) is { } late)
                throw new SwitchException($"{late.Name} must come first");
            // Not asked whether it exists: the first start makes it.
            string home = Environment.GetFolderPath(
                Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.DoNotVerify
            );
            var switches = Switches.Read(args, home == "" ? "" : Path.Combine(home, title));
            if (switches.Help)
            {
                Console.WriteLine(string.Join(Environment.NewLine, [title, Switches.TEXT, .. Commands.Select(static c => c.Help)]));
                return 0;
            }
            if (args.Contains("--data"))
                Demand("--data", switches.Options.DataFolder!);
            if (switches.Picture is { } picture)
            {
                if (Directory.Exists(picture))
                    throw new SwitchException($"--picture needs a file, not the folder {picture}");
                Demand("--picture", Path.GetDirectoryName(picture)!);
            }
            if (switches.Sound is { } file)
                return SaveSound(switches, file);
            return switches.Check ? Check(switches) : Play(switches);
        }
        catch (SwitchException e)
        {
            Terminal.Say(e.Message);
            return 2;
        }
        catch (NoDisplayException e)
        {
            Terminal.Say($"{e.Message}. --headless plays without one.");
            return 1;
        }
        catch (FailureException e)
        {
            return Tell(e, inWindow) ? Run(args) : 1;
        }
        catch (Exception e) when (IsDamage(e))
        {
            return Tell(new DamagedProgramException(e.GetBaseException()), inWindow) ? Run(args) : 1;
        }
        // Caught, so that the host is closed on the way and saves.
        catch (Exception e)
        {
            Terminal.Say(e);
            return 1;
        }
    }

    /// <summary>Not all of the program is there: perhaps not all was unpacked, or a virus scanner took something away.</summary>
    internal static bool IsDamage(Exception e) => e.GetBaseException() is DllNotFoundException or BadImageFormatException;

    /// <summary>Better said at once than after an hour of playing.</summary>
    static void Demand(string name, string folder)
    {
        try
        {
            TryWriting(folder);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            throw new SwitchException($"{name} needs a folder that can be written to: {e.Message}");
        }
    }

    static void TryWriting(string folder)
    {
        Directory.CreateDirectory(folder);
        using var file = File.Create(Path.Combine(folder, ".writable"), 0, FileOptions.DeleteOnClose);
        // A full disk still takes empty files.
        file.Write(new byte[ROOM]);
    }

    static FileStream Claim(string folder)
    {
        try
        {
            if (folder == "")
                throw new IOException("This account has no folder for it");
            TryWriting(folder);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            throw new NoFolderException(folder, e);
        }
        for (long begun = Stopwatch.GetTimestamp(); ; Thread.Sleep(50))
            try
            {
                // Nothing is kept back, which a disk that has become full would refuse again at the end.
                return new(Path.Combine(folder, LOCK_NAME), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
            }
            // Another user has played here, such as the administrator.
            catch (UnauthorizedAccessException e)
            {
                throw new NoFolderException(folder, e);
            }
            catch (IOException e)
            {
                // One whose window has just gone may still have something to tell.
                if (Stopwatch.GetElapsedTime(begun) > LastWords)
                    throw new PlayedElsewhereException(e);
            }
    }

    int Play(Switches switches)
    {
        using var claim = Claim(switches.Options.DataFolder!);
        using var log = new LogFile(switches.Options.DataFolder!, claim);
        try
        {
            return Play(switches, log);
        }
        catch (Exception e) when (log.Passes(e))
        {
            throw;
        }
    }

    int Play(Switches switches, LogFile log)
    {
        NativeHeap.Tidy();
        var record = new CardRecord(switches.Options.DataFolder);
        XErrors.Writer = log.Write;
        var window = switches.Headless
            ? null
            : new Window(title, switches.Options.Width, switches.Options.Height, switches.DrawnBy, record.Refuses, !switches.HasSize);
        using var host = open(switches.Options with { Screen = window, Silent = window == null, LeftAloneAfter = LEFT_ALONE_AFTER });
        log.Begin(host);
        host.Log.Echo = switches.Options.Developer ? LogLevel.Info : LogLevel.Warning;
        if (window != null)
        {
            if (!switches.Options.Developer && switches.Measure == null)
                Terminal.Leave();
            host.Links.Opener = Window.Open;
            var notices = new DesktopNotices(title, () => host.Post(window.AskForAttention), DesktopNotices.Bus);
            host.Notices.Teller = (head, text) => Task.Run(() => notices.Show(head, text));
            host.OpenWebcam = Webcam.Open;
            if (host.Pictures?.Find(ICON_PATH) is { } icon)
                window.SetIcon(Pixels.Of(icon.Draw(ICON_SIZE / icon.Size.Y).Image));
        }
        if (switches.Show is { } template)
            Showcase.Open(host, template);
        using var input = window?.InputFor(host);
        using var signals = new EndSignals(host);
        var measures = switches.Measure is { } ? new Measures() : null;
        if (measures != null && host.Screen is MemoryScreen memory)
            memory.DrawsEachFrame = true;
        double end = switches.After ?? double.PositiveInfinity;
        var pace = window == null ? null : new Pace(host, window);
        var trial = window == null || switches.DrawnBy != DrawnBy.Fastest ? null : new CardTrial(host, window, record);
        long begun = Stopwatch.GetTimestamp();
        int failures = 0;
        do
        {
            // Without a window no time is lost between frames.
            double passed = pace?.Await(input!) ?? 1.0 / FRAMES_PER_SECOND;
            try
            {
                trial?.Watch();
                host.Frame(passed);
                failures = 0;
            }
            // One that fails is no reason to take the game away from the player; if nothing works any more, it ends and saves.
            catch (Exception e) when (window != null && failures++ < FRAMES_PER_SECOND)
            {
                host.Log.Error("A frame failed", e);
            }
            log.GoOn(host);
            if (window is { IsTakenAway: true })
                host.Quit("its window was taken away");
            input?.Follow();
            measures?.Add(host);
            if (Stopwatch.GetElapsedTime(begun).TotalSeconds >= switches.Measure)
                break;
        } while (!host.IsQuitting && host.Clock.Now < end);
        log.Why = host.WhyQuit ?? "its time was over";
        if (host.Failure is { } failure)
            throw failure;
        if (switches.Picture is { } file)
            File.WriteAllBytes(file, host.ToPng());
        measures?.Print(host);
        record.Close();
        window?.Hide();
        return 0;
    }

    /// <summary>Most players have no terminal. Tells whether they want to play on.</summary>
    bool Tell(FailureException failure, bool inWindow)
    {
        string why = failure.Message;
        WayOut? wayOut = null;
        try
        {
            // The player's language is known to the game only.
            var silent = open(new() { Silent = true });
            (why, wayOut) = (Explain(failure), Offer(failure));
            // To close it may need what is missing.
            if (failure is not (MissingLibraryException or DamagedProgramException))
                silent.Dispose();
        }
        // Where not even that works, plain words must do.
        catch (Exception e) when (e is FailureException || IsDamage(e)) { }
        Terminal.Say(why);
        if (!inWindow)
            return false;
        if (wayOut == null)
        {
            SystemBox.Say(title, why, Letters);
            return false;
        }
        if (!SystemBox.Ask(title, $"{why}\n\n{wayOut.Explanation}", wayOut.Leave, wayOut.Take, Letters))
            return false;
        wayOut.Go();
        return true;
    }

    int SaveSound(Switches switches, string file)
    {
        using var host = open(switches.Options with { DataFolder = null, Silent = true });
        string name = Path.GetFileNameWithoutExtension(file);
        if (host.Clips?.Find("Sounds/" + name) is not { } clip)
            throw new SwitchException($"There is no sound {name}");
        Demand("--sound", Path.GetDirectoryName(file)!);
        WaveFile.Save(clip, file);
        return 0;
    }

    int Check(Switches switches)
    {
        using var host = open(switches.Options with { DataFolder = null });
        var faults = Checks.Run(host);
        foreach (string fault in faults)
            Terminal.Say(fault);
        Console.WriteLine(faults.Count == 0 ? "Everything is there" : $"Faults: {faults.Count}");
        return faults.Count == 0 ? 0 : 1;
    }
}

/// <summary>Something that the program does when its name is the first word: it gets the others.</summary>
/// <param name="Help">Its lines in the list of switches.</param>
public sealed record Command(string Name, string Help, Func<string[], int> Run);

/// <summary>How the player can go on after a failure: what that means, the words on both buttons, and what happens before the next start.</summary>
public sealed record WayOut(string Explanation, string Leave, string Take, Action Go);

/// <summary>Another window of the game plays in the same folder.</summary>
public sealed class PlayedElsewhereException(Exception cause) : FailureException("The game is running already", cause);

/// <summary>Nothing that is played could be saved.</summary>
public sealed class NoFolderException(string folder, Exception cause)
    : FailureException($"Nothing can be saved in {folder}: {cause.Message}", cause)
{
    public string Folder => folder;
}

/// <summary>A part of the program itself is missing, or isn't what it was.</summary>
public sealed class DamagedProgramException(Exception cause) : FailureException($"Part of the program is missing: {cause.Message}", cause);
