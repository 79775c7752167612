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
    const string OTHER = ".other";

    /// <summary>Tells which files belong together, from the moment when all of them lie on the disk until the last has its place.</summary>
    public const string LIST_NAME = "saving.json";

    readonly Dictionary<string, byte[]?> waiting = new(StringComparer.Ordinal);

    /// <summary>The sum of what this game last read or wrote, or none where no file was. Whatever else lies there, others have brought.</summary>
    readonly Dictionary<string, string?> known = new(StringComparer.Ordinal);
    readonly HashSet<string> kept = new(StringComparer.Ordinal);
    readonly List<DamagedFile> damaged = [];
    bool isReady;
    bool hasFailed;
    (Dictionary<string, byte[]?> Batch, Task<bool> Work)? background;

    /// <summary>A file that could not be read, the name under which it was kept, and whether the one before it could be read.</summary>
    public readonly record struct DamagedFile(string Name, string KeptAs, bool IsRecovered);

    sealed record Saving(string[] Written, string[] Deleted)
    {
        public bool IsWhole =>
            Written != null && Deleted != null && Written.Concat(Deleted).All(static n => !string.IsNullOrEmpty(n) && !n.Contains('\0'));
    }

    /// <summary>What was found damaged in this run, for the game to tell the player.</summary>
    public IReadOnlyList<DamagedFile> Damaged => damaged;

    /// <summary>The disk refused the latest save.</summary>
    public bool HasFailed
    {
        get
        {
            if (background is { Work.IsCompleted: true })
                AwaitBackground();
            return hasFailed;
        }
    }

    /// <summary>Another thread is still writing: the next save would wait for it.</summary>
    public bool IsBusy => background is { Work.IsCompleted: false };

    /// <summary>The player knows.</summary>
    public void ForgetDamaged() => damaged.Clear();

    string? Folder
    {
        get
        {
            if (host.Options.DataFolder is { } folder && !isReady)
            {
                isReady = true;
                // Half a save is none: market and purse would not belong together.
                Insist(Path.Combine(folder, LIST_NAME), () => Finish(folder));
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
    /// Gives the newest content that can be used, or nothing. What can't be understood is set aside, and the one before it is tried.
    /// </summary>
    /// <param name="understand">Fails for content that makes no sense.</param>
    /// <param name="take">
    /// Works with what was understood. If it fails, the one before is tried as well, but the file may be whole and the game at fault: it is
    /// set aside only when the one before has taken its place.
    /// </param>
    /// <exception cref="UnusableFileException">Nothing of what was understood could be taken. It stays where it is.</exception>
    /// <exception cref="FailureException">A file can't be opened. It may be whole, so the program ends and touches nothing.</exception>
    public T? Read<T>(string name, Func<byte[], T> understand, Action<T>? take = null)
        where T : class
    {
        AwaitBackground();
        if (waiting.TryGetValue(name, out byte[]? newest) && newest == null)
            return null;
        T? read = null;
        string? keptAs = null;
        var refused = new List<string>();
        Exception? fault = null;
        foreach (var (file, content) in CopiesOf(name))
        {
            if (Try(file, () => understand(content), out _) is not { } understood)
                PutAway(file);
            else if ((read = Try(file, () => Take(understood), out fault)) != null)
                break;
            else
                refused.Add(file);
        }
        if (read == null && refused.Count > 0)
            throw new UnusableFileException(host.Options.DataFolder ?? "", name, fault!.Message, fault);
        refused.ForEach(PutAway);
        if (keptAs != null)
            damaged.Add(new(Path.GetFileName(name), keptAs, read != null));
        return read;

        T Take(T understood)
        {
            take?.Invoke(understood);
            return understood;
        }

        void PutAway(string file)
        {
            string? aside = file == name ? null : SetAside(file);
            waiting.Remove(file);
            keptAs ??= aside;
        }
    }

    /// <summary>What waits, then the file, then the one before it. A crash may leave only the last.</summary>
    IEnumerable<(string File, byte[] Content)> CopiesOf(string name)
    {
        if (waiting.GetValueOrDefault(name) is { } newest)
            yield return (name, newest);
        if (Folder is not { } folder)
            yield break;
        string path = Path.Combine(folder, name);
        if (!File.Exists(path))
            known[name] = null;
        foreach (string file in new[] { path, path + BEFORE }.Where(File.Exists))
        {
            byte[] content = Open(file);
            if (file == path)
                known[name] = SumOf(content);
            yield return (file, content);
        }
    }

    static string SumOf(byte[] content) => Convert.ToHexString(SHA256.HashData(content));

    T? Try<T>(string file, Func<T> use, out Exception? fault)
        where T : class
    {
        try
        {
            fault = null;
            return use();
        }
        // What ends the program is no fault of the file.
        catch (Exception e) when (e is not FailureException)
        {
            host.Log.Warning($"{Path.GetFileName(file)} can't be used: {e.Message}");
            fault = e;
            return null;
        }
    }

    /// <summary>The content as it is, right or wrong.</summary>
    public byte[] Get(string name) => waiting.GetValueOrDefault(name) ?? Open(Path.Combine(Folder!, name));

    /// <summary>Reads a whole file. Others may hold it for a moment, such as a program that makes backups.</summary>
    /// <exception cref="UnreadableFileException">It is there, but can't be opened. The program ends.</exception>
    public byte[] Open(string file) => Insist(file, () => File.ReadAllBytes(file));

    T Insist<T>(string file, Func<T> work)
    {
        try
        {
            return Files.Patiently(work);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            throw host.Fail(new UnreadableFileException(file, e));
        }
    }

    // The next save would take the place of what is left.
    string SetAside(string file)
    {
        string name = Path.GetFileName(file);
        try
        {
            string aside = Path.GetFileName(Files.SetAside(file));
            host.Log.Warning($"{name} was set aside as {aside}");
            return aside;
        }
        catch (Exception e) when (Files.IsRefusal(e))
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
        return Save(waiting.Keys, inBackground: false);
    }

    /// <summary>The same on another thread, so that no frame waits for a slow disk.</summary>
    public void SaveInBackground()
    {
        host.Preferences.Store();
        Save(waiting.Keys, inBackground: true);
    }

    /// <summary>Brings files to the disk that have nothing to do with the others.</summary>
    public bool Save(IEnumerable<string> names) => Save(names, inBackground: false);

    bool Save(IEnumerable<string> names, bool inBackground)
    {
        AwaitBackground();
        if (host.Failure != null)
            return false;
        if (Folder is not { } folder)
            return true;
        var batch = names.Where(waiting.ContainsKey).ToDictionary(static n => n, n => waiting[n]);
        if (!inBackground)
            return Conclude(batch, () => Commit(folder, batch));
        background = (batch, Task.Run(() => Commit(folder, batch)));
        return true;
    }

    void AwaitBackground()
    {
        if (background is not var (batch, work))
            return;
        background = null;
        Conclude(batch, work.GetAwaiter().GetResult);
    }

    /// <summary>What has its place on the disk waits no more, unless it was changed meanwhile.</summary>
    bool Conclude(Dictionary<string, byte[]?> batch, Func<bool> work)
    {
        try
        {
            if (work())
                foreach (var (name, content) in batch)
                    if (waiting.TryGetValue(name, out byte[]? now) && now == content)
                        waiting.Remove(name);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            hasFailed = true;
            host.Log.Warning($"Can't save: {e.Message}");
            return false;
        }
        hasFailed &= waiting.Keys.Except(batch.Keys).Any();
        return true;
    }

    /// <summary>
    /// What lies on the disk with a list of it is saved. Somebody may still hold a file whose place it takes, such as a backup: nobody waits for
    /// that, as the next save does the rest, or the next start. Tells whether nothing is left to do.
    /// </summary>
    bool Commit(string folder, Dictionary<string, byte[]?> batch)
    {
        // Whatever an earlier one left undone comes first.
        Files.Patiently(() => Finish(folder));
        var written = new List<string>();
        foreach (var (name, content) in batch.Where(static b => b.Value != null))
        {
            byte[]? there = Look(Path.Combine(folder, name));
            // Most of what a game saves is what it saved before.
            if (there != null && there.AsSpan().SequenceEqual(content))
                continue;
            if (there != null)
                KeepFromElsewhere(folder, name, there);
            written.Add(name);
        }
        var saving = new Saving([.. written], [.. batch.Where(static b => b.Value == null).Select(static b => b.Key)]);
        if (saving is { Written: [], Deleted: [] })
            return true;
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
        foreach (string name in saving.Written)
            known[name] = SumOf(batch[name]!);
        try
        {
            return Finish(folder);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            return false;
        }
    }

    /// <summary>Most often there is none yet.</summary>
    static byte[]? Look(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            return null;
        }
    }

    /// <summary>
    /// A folder may be synchronised, or come back from a backup: what others have brought there is kept beside before a save takes its place,
    /// once a run, as it may be an evening at another computer.
    /// </summary>
    void KeepFromElsewhere(string folder, string name, byte[] there)
    {
        if (!known.TryGetValue(name, out string? sum) || sum == SumOf(there) || kept.Contains(name))
            return;
        string beside = Files.FindNameBeside(Path.Combine(folder, name), OTHER);
        Files.Write(beside, there, secret: true);
        kept.Add(name);
        host.Post(() => host.Log.Warning($"{name} had come from elsewhere, and was kept as {Path.GetFileName(beside)}"));
    }

    /// <summary>Waits until all that was saved has its place, for those who look into the folder themselves. False if somebody holds a file.</summary>
    public bool Settle()
    {
        AwaitBackground();
        try
        {
            if (host.Options.DataFolder is { } folder)
                Files.Patiently(() => Finish(folder));
            return true;
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            host.Log.Warning($"The next start does the rest: {e.Message}");
            return false;
        }
    }

    static void FlushFolders(string folder, IEnumerable<string> names)
    {
        foreach (string part in names.Select(static n => Path.GetDirectoryName(n)!).Distinct())
            Files.FlushFolder(Path.Combine(folder, part));
    }

    /// <summary>Does the rest of a save that was interrupted, and tells whether there was one.</summary>
    static bool Finish(string folder)
    {
        string list = Path.Combine(folder, LIST_NAME);
        if (!File.Exists(list))
            return false;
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
        return true;
    }

    static Saving? Understand(byte[] list)
    {
        try
        {
            return JsonSerializer.Deserialize<Saving>(list) is { IsWhole: true } saving ? saving : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <summary>Nothing can go on: the program ends with this message, and nothing is saved any more.</summary>
public class FailureException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>A file can be read, but the game fails on what it says: the next version may not.</summary>
public class UnusableFileException(string folder, string name, string why, Exception? cause = null)
    : FailureException($"{Path.Combine(folder, name)} can't be used: {why}", cause)
{
    /// <summary>The data folder in which it lies.</summary>
    public string Folder => folder;

    public string File => Path.Combine(folder, name);
}

/// <summary>A file is there, but can't be opened.</summary>
public sealed class UnreadableFileException(string file, Exception cause)
    : FailureException($"{file} can't be opened: {cause.Message}", cause)
{
    public string File => file;
}
