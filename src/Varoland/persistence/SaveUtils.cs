namespace Varoland;

/// <summary>
/// Writes and reads the game's larger state, one file an owner. A file is written beside the old one and renamed over it, and the one
/// before is kept: if a file is damaged, the last good one is read, and the damaged one is set aside.
/// </summary>
public static class SaveUtils
{
    const string FOLDER = "data", ENDING = ".dat", KEY_FILE = "keyfile.txt", BEFORE = ".old", DAMAGED = ".damaged";

    sealed class Work
    {
        public bool Locked;
        public AesEncryption? Cipher;
        public Dictionary<string, byte[]> Memory = new(StringComparer.Ordinal);
    }

    static Work State => Host.Current.State<Work>();
    static string? DataFolder => Host.Current.Options.DataFolder;

    /// <summary>Raised with the name of a file that could not be read; what is left of it stays beside the others.</summary>
    public sealed class Losses
    {
        public List<string> Files { get; } = [];
    }

    public static string GetPath(string fileName, string? directoryName = null, int index = -1) =>
        Path.Combine(FOLDER, directoryName ?? "", fileName + (index >= 0 ? index + 1 : "") + ENDING);

    public static string GetRootDirectory() => Make(FOLDER);
    public static string GetImageDirectory() => Make(Path.Combine(FOLDER, "images"));

    static string Make(string folder)
    {
        string path = Path.Combine(DataFolder ?? Path.GetTempPath(), folder);
        Directory.CreateDirectory(path);
        return path;
    }

    // ---- saving ----

    /// <summary>
    /// Saves within this call and tells the callback whether the file was written. A save that is asked for from inside another one is
    /// skipped.
    /// </summary>
    public static bool Save<T>(Component context, ISaveable<T> saveable, string fileName, string? directoryName = null, int index = -1,
        Action<bool>? onPostSave = null, bool encryption = true) where T : class
    {
        bool saved = false;
        if (!State.Locked && saveable.GetEntity() is { } entity)
        {
            State.Locked = true;
            try
            {
                saveable.OnPreSave(entity);
                byte[] data = SaveFormat.Write(saveable.GetEntity() ?? entity);
                saved = WriteFile(GetPath(fileName, directoryName, index), encryption ? Encrypt(data) : data);
                saveable.OnPostSave(entity);
            }
            finally
            {
                State.Locked = false;
            }
        }
        onPostSave?.Invoke(saved);
        return saved;
    }

    static byte[] Encrypt(byte[] data)
    {
        try
        {
            return Cipher.Encrypt(data);
        }
        catch (Exception e)
        {
            Host.Current.Log.Warning($"Saved without encryption: {e.Message}");
            return data;
        }
    }

    static bool WriteFile(string path, byte[] data)
    {
        if (DataFolder is not { } folder)
        {
            State.Memory[path] = data;
            return true;
        }
        string file = Path.Combine(folder, path), beside = file + ".new";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using (var stream = File.Create(beside))
            {
                stream.Write(data);
                stream.Flush(flushToDisk: true);
            }
            if (File.Exists(file)) File.Move(file, file + BEFORE, overwrite: true);
            File.Move(beside, file, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Host.Current.Log.Error($"Can't save data {path}", e);
            return false;
        }
    }

    // ---- loading ----

    public static void Load<T>(Component context, ISaveable<T> saveable, string fileName, string? directoryName = null, int index = -1,
        bool decrypt = true) where T : class
    {
        bool outermost = !State.Locked;
        State.Locked = true;
        try
        {
            saveable.OnLoad(ReadRecord<T>(GetPath(fileName, directoryName, index), decrypt));
        }
        finally
        {
            if (outermost) State.Locked = false;
        }
    }

    static T? ReadRecord<T>(string path, bool decrypt) where T : class
    {
        if (DataFolder is not { } folder) return State.Memory.TryGetValue(path, out byte[]? data) ? Understand<T>(data, decrypt) : null;
        string file = Path.Combine(folder, path);
        if (TryRead<T>(file, decrypt) is { } record) return record;
        if (File.Exists(file))
        {
            File.Move(file, file + DAMAGED, overwrite: true);
            Host.Current.State<Losses>().Files.Add(Path.GetFileName(path));
            Host.Current.Log.Warning($"{path} is damaged and was set aside; the one before it is read");
        }
        // A crash between the two renames leaves only the one before.
        return TryRead<T>(file + BEFORE, decrypt);
    }

    static T? TryRead<T>(string file, bool decrypt) where T : class
    {
        try
        {
            return File.Exists(file) ? Understand<T>(File.ReadAllBytes(file), decrypt) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Host.Current.Log.Warning($"{Path.GetFileName(file)} can't be read: {e.Message}");
            return null;
        }
    }

    static T? Understand<T>(byte[] data, bool decrypt) where T : class
    {
        if (decrypt)
        {
            try
            {
                return SaveFormat.Read<T>(Cipher.Decrypt(data));
            }
            catch (Exception e)
            {
                Host.Current.Log.Info(e.Message);
            }
        }
        try
        {
            return SaveFormat.Read<T>(data);
        }
        catch (Exception)
        {
            return null;
        }
    }

    // ---- the key ----

    static AesEncryption Cipher => State.Cipher ??= new(ReadKeyFile());

    static string ReadKeyFile()
    {
        if (DataFolder is not { } folder) return AesEncryption.NewKeyFile();
        string file = Path.Combine(folder, KEY_FILE);
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(file, AesEncryption.NewKeyFile());
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        }
        return File.ReadAllText(file);
    }

    // ---- deleting ----

    public static bool Clear(string fileName, string? directoryName = null, int index = -1)
    {
        string path = GetPath(fileName, directoryName, index);
        if (DataFolder is not { } folder) return State.Memory.Remove(path);
        string file = Path.Combine(folder, path);
        File.Delete(file + BEFORE);
        if (!File.Exists(file)) return false;
        File.Delete(file);
        return true;
    }

    /// <summary>Deletes the folder with everything in it.</summary>
    public static bool ClearAll()
    {
        State.Memory.Clear();
        if (DataFolder is { } folder && Directory.Exists(Path.Combine(folder, FOLDER))) Directory.Delete(Path.Combine(folder, FOLDER), true);
        return true;
    }
}
