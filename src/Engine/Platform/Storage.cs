using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's files. What is written or deleted waits in memory until it is saved, and then reaches the disk together, with the
/// preferences: all of it or nothing, whenever the power goes. Until then, and while the disk takes nothing, reading gives what waits.
/// Each file keeps the one before it: if one is damaged, the last good one is read.
/// </summary>
public sealed class Storage(Host host)
{
    const string BEFORE = ".old";

    /// <summary>Tells which files belong together, from the moment when all of them lie on the disk until the last has its place.</summary>
    const string LIST_NAME = "saving.json";

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);
    static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    readonly Dictionary<string, byte[]?> waiting = new(StringComparer.Ordinal);
    readonly Dictionary<string, byte[]> known = new(StringComparer.Ordinal);
    readonly List<DamagedFile> damaged = [];
    bool isReady;
    bool hasFailed;
    (Dictionary<string, byte[]?> Batch, Task Work)? aside;

    /// <summary>A file that could not be read, the name under which it was kept, and whether the one before it could be read.</summary>
    public readonly record struct DamagedFile(string Name, string KeptAs, bool IsRecovered);

    sealed record Saving(string[] Written, string[] Deleted);

    /// <summary>What was found damaged in this run, for the game to tell the player.</summary>
    public IReadOnlyList<DamagedFile> Damaged => damaged;

    /// <summary>The disk refused the latest save.</summary>
    public bool HasFailed
    {
        get
        {
            if (aside is { Work.IsCompleted: true })
                EndAside();
            return hasFailed;
        }
    }

    /// <summary>The player knows.</summary>
    public void ForgetDamaged() => damaged.Clear();

    string? Folder
    {
        get
        {
            if (host.Options.DataFolder is { } folder && !isReady)
            {
                isReady = true;
                try
                {
                    Finish(folder);
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    host.Log.Warning($"An interrupted save can't be finished: {e.Message}");
                }
            }
            return host.Options.DataFolder;
        }
    }

    // ---- reading ----

    public bool Exists(string name) =>
        waiting.TryGetValue(name, out byte[]? content)
            ? content != null
            : Folder is { } folder && (File.Exists(Path.Combine(folder, name)) || File.Exists(Path.Combine(folder, name + BEFORE)));

    /// <summary>
    /// Gives the newest content that can be used, or nothing. What the function can't take is set aside, and the one before it is tried.
    /// </summary>
    /// <param name="use">Fails for content that makes no sense.</param>
    /// <exception cref="FailureException">A file can't be opened. It may be whole, so the program ends and touches nothing.</exception>
    public T? Read<T>(string name, Func<byte[], T> use)
        where T : class
    {
        EndAside();
        if (waiting.TryGetValue(name, out byte[]? content))
        {
            if (content == null)
                return null;
            if (Try(name, content, use) is { } newest)
                return newest;
            waiting.Remove(name);
        }
        if (Folder is not { } folder)
            return null;
        T? read = null;
        string? keptAs = null;
        // A crash may leave only the one before.
        foreach (string file in new[] { name, name + BEFORE }.Select(n => Path.Combine(folder, n)).Where(File.Exists))
        {
            read = Try(Path.GetFileName(file), Open(file), use);
            if (read != null)
                break;
            string aside = SetAside(file);
            keptAs ??= aside;
        }
        if (keptAs != null)
            damaged.Add(new(Path.GetFileName(name), keptAs, read != null));
        return read;
    }

    T? Try<T>(string name, byte[] content, Func<byte[], T> use)
        where T : class
    {
        try
        {
            return use(content);
        }
        // What is wrong with the game itself is no fault of the file.
        catch (Exception e) when (e is not FailureException)
        {
            host.Log.Warning($"{name} can't be used: {e.Message}");
            return null;
        }
    }

    /// <summary>The content as it is, right or wrong.</summary>
    public byte[] Get(string name) => waiting.GetValueOrDefault(name) ?? Open(Path.Combine(Folder!, name));

    /// <summary>Reads a whole file. Others may hold it for a moment, such as a program that makes backups.</summary>
    /// <exception cref="UnreadableFileException">It is there, but can't be opened. The program ends.</exception>
    public byte[] Open(string file)
    {
        for (var left = Patience; ; left -= Pause)
        {
            try
            {
                return File.ReadAllBytes(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (left <= TimeSpan.Zero)
                    throw host.Fail(new UnreadableFileException(file, e));
            }
            Thread.Sleep(Pause);
        }
    }

    // The next save would take the place of what is left.
    string SetAside(string file)
    {
        string name = Path.GetFileName(file);
        known.Clear();
        try
        {
            string aside = Path.GetFileName(Files.SetAside(file));
            host.Log.Warning($"{name} was set aside as {aside}");
            return aside;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            host.Log.Warning($"{name} can't be set aside: {e.Message}");
            return name;
        }
    }

    // ---- writing ----

    public void Write(string name, byte[] content) => waiting[name] = content;

    public void Delete(string name) => waiting[name] = null;

    /// <summary>Everything that is there, below a folder of the data folder.</summary>
    public IEnumerable<string> NamesIn(string part)
    {
        var names = waiting.Where(w => w.Value != null && Path.GetDirectoryName(w.Key) == part).Select(static w => w.Key);
        if (Folder is { } folder && Path.Combine(folder, part) is var there && Directory.Exists(there))
            names = names.Concat(
                Directory.GetFiles(there).Select(f => Path.Combine(part, Path.GetFileName(f))).Where(n => !waiting.ContainsKey(n))
            );
        return [.. names];
    }

    /// <summary>Brings everything that waits to the disk. False when it refused: then nothing there has changed, and all goes on waiting.</summary>
    public bool Save()
    {
        host.Preferences.Store();
        return Save([.. waiting.Keys], isAside: false);
    }

    /// <summary>The same on another thread, so that no frame waits for a slow disk.</summary>
    public void SaveAside()
    {
        host.Preferences.Store();
        Save([.. waiting.Keys], isAside: true);
    }

    /// <summary>Brings one file to the disk that has nothing to do with the others.</summary>
    public bool Save(string name) => Save([name], isAside: false);

    bool Save(List<string> names, bool isAside)
    {
        EndAside();
        if (host.Failure != null)
            return false;
        if (Folder is not { } folder)
            return true;
        names.RemoveAll(n => IsKnown(folder, n));
        var batch = names.ToDictionary(static n => n, n => waiting[n]);
        if (!isAside)
            return Conclude(batch, () => Commit(folder, batch));
        aside = (batch, Task.Run(() => Commit(folder, batch)));
        return true;
    }

    void EndAside()
    {
        if (aside is not var (batch, work))
            return;
        aside = null;
        Conclude(batch, work.GetAwaiter().GetResult);
    }

    /// <summary>What has reached the disk waits no more, unless it was changed meanwhile.</summary>
    bool Conclude(Dictionary<string, byte[]?> batch, Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            hasFailed = true;
            host.Log.Warning($"Can't save: {e.Message}");
            return false;
        }
        foreach (var (name, content) in batch)
        {
            if (content != null)
                known[name] = SHA256.HashData(content);
            if (waiting.TryGetValue(name, out byte[]? now) && now == content)
                waiting.Remove(name);
        }
        hasFailed &= waiting.Count > 0;
        return true;
    }

    // Most of what a game saves is what it saved before.
    bool IsKnown(string folder, string name)
    {
        if (!waiting.TryGetValue(name, out byte[]? content))
            return true;
        if (content == null || !known.TryGetValue(name, out byte[]? sum) || !File.Exists(Path.Combine(folder, name)))
            return false;
        bool isSame = sum.AsSpan().SequenceEqual(SHA256.HashData(content));
        if (isSame)
            waiting.Remove(name);
        return isSame;
    }

    static void Commit(string folder, Dictionary<string, byte[]?> batch)
    {
        if (batch.Count == 1 && batch.First() is { Key: var only, Value: { } content })
        {
            Files.Write(Path.Combine(folder, only), content, secret: true, previous: Path.Combine(folder, only + BEFORE));
            return;
        }
        if (batch.Count == 0)
            return;
        // Whatever an earlier one left undone comes first.
        Finish(folder);
        var saving = new Saving([.. batch.Keys.Where(n => batch[n] != null)], [.. batch.Keys.Where(n => batch[n] == null)]);
        try
        {
            foreach (string name in saving.Written)
                Files.WriteBeside(Path.Combine(folder, name), batch[name], secret: true);
            FlushFolders(folder, saving.Written);
            Files.Write(Path.Combine(folder, LIST_NAME), JsonSerializer.SerializeToUtf8Bytes(saving));
        }
        catch
        {
            foreach (string name in saving.Written)
                Files.ForgetBeside(Path.Combine(folder, name));
            throw;
        }
        // From here on the next start would finish what this one doesn't.
        Finish(folder);
    }

    static void FlushFolders(string folder, IEnumerable<string> names)
    {
        foreach (string part in names.Select(static n => Path.GetDirectoryName(n)!).Distinct())
            Files.FlushFolder(Path.Combine(folder, part));
    }

    static void Finish(string folder)
    {
        string list = Path.Combine(folder, LIST_NAME);
        if (!File.Exists(list))
            return;
        if (Understand(File.ReadAllBytes(list)) is { } saving)
        {
            foreach (string name in saving.Written)
                Files.Take(Path.Combine(folder, name), previous: Path.Combine(folder, name + BEFORE));
            foreach (
                string file in saving
                    .Deleted.Select(n => Path.Combine(folder, n))
                    .Where(static f => Directory.Exists(Path.GetDirectoryName(f)))
            )
            {
                File.Delete(file);
                File.Delete(file + BEFORE);
            }
            FlushFolders(folder, saving.Written.Concat(saving.Deleted));
        }
        // Gone for good before anything new is written: else it would take that for its own.
        File.Delete(list);
        Files.FlushFolder(folder);
    }

    static Saving? Understand(byte[] list)
    {
        try
        {
            return JsonSerializer.Deserialize<Saving>(list);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <summary>Nothing can go on: the program ends with this message, and nothing is saved any more.</summary>
public class FailureException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>A file is there, but can't be opened.</summary>
public sealed class UnreadableFileException(string file, Exception cause)
    : FailureException($"{file} can't be opened: {cause.Message}", cause)
{
    public string File => file;
}
