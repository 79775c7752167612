using System.Text;

namespace Varoland;

/// <summary>
/// Writes and reads the game's larger state, one file an owner. A file is written beside the old one and renamed over it, and the one
/// before is kept: if a file is damaged, the last good one is read, and the damaged one is set aside.
/// </summary>
public static partial class SaveUtils
{
    const string FOLDER = "data";
    const string ENDING = ".dat";
    const string KEY_FILE = "keyfile.txt";
    const string BEFORE = ".old";

    sealed class Work
    {
        public bool Locked;
        public bool Failed;
        public AesEncryption? Cipher;
        public readonly Dictionary<string, byte[]> Memory = new(StringComparer.Ordinal);
        public readonly List<DamagedFile> Damaged = [];
    }

    static Work State => Host.Current.State<Work>();
    static string? DataFolder => Host.Current.Options.DataFolder;

    /// <summary>A file that could not be read, the name under which it was kept, and whether the one before it could be read.</summary>
    public readonly record struct DamagedFile(string Name, string KeptAs, bool IsRecovered);

    /// <summary>What went wrong in this run, for whoever tells the player.</summary>
    public static IReadOnlyList<DamagedFile> Damaged => State.Damaged;

    /// <summary>The latest save could not be written.</summary>
    public static bool HasFailed => State.Failed;

    /// <summary>The player knows.</summary>
    public static void ForgetDamaged() => State.Damaged.Clear();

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
    public static bool Save<T>(
        Component context,
        ISaveable<T> saveable,
        string fileName,
        string? directoryName = null,
        int index = -1,
        Action<bool>? onPostSave = null,
        bool encryption = true
    )
        where T : class
    {
        bool saved = false;
        if (!State.Locked && saveable.GetEntity() is { } entity)
        {
            string path = GetPath(fileName, directoryName, index);
            State.Locked = true;
            try
            {
                saveable.OnPreSave(entity);
                byte[] data = SaveFormat.Write(saveable.GetEntity() ?? entity);
                WriteFile(path, encryption ? Encrypt(data) : data);
                saved = true;
                State.Failed = false;
                saveable.OnPostSave(entity);
            }
            catch (Exception e)
            {
                // One owner in trouble must not keep the others from saving.
                State.Failed = true;
                Host.Current.Log.Warning($"Can't save data {path}: {e.Message}");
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

    static void WriteFile(string path, byte[] data)
    {
        if (DataFolder is not { } folder)
            State.Memory[path] = data;
        else
            Files.Write(Path.Combine(folder, path), data, previous: Path.Combine(folder, path + BEFORE));
    }

    // ---- loading ----

    public static void Load<T>(
        Component context,
        ISaveable<T> saveable,
        string fileName,
        string? directoryName = null,
        int index = -1,
        bool decrypt = true
    )
        where T : class
    {
        bool outermost = !State.Locked;
        State.Locked = true;
        try
        {
            saveable.OnLoad(ReadRecord<T>(GetPath(fileName, directoryName, index), decrypt));
        }
        finally
        {
            if (outermost)
                State.Locked = false;
        }
    }

    static T? ReadRecord<T>(string path, bool decrypt)
        where T : class
    {
        if (DataFolder is not { } folder)
            return State.Memory.TryGetValue(path, out byte[]? data) ? Understand<T>(data, decrypt) : null;
        T? record = null;
        string? keptAs = null;
        // A crash while saving may leave only the one before.
        foreach (string file in new[] { path, path + BEFORE }.Select(p => Path.Combine(folder, p)).Where(File.Exists))
        {
            record = ReadFile<T>(file, decrypt);
            if (record != null)
                break;
            string kept = SetAside(file);
            keptAs ??= kept;
        }
        if (keptAs != null)
            State.Damaged.Add(new(Path.GetFileName(path), keptAs, record != null));
        return record;
    }

    static T? ReadFile<T>(string file, bool decrypt)
        where T : class
    {
        try
        {
            return Understand<T>(File.ReadAllBytes(file), decrypt);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Host.Current.Log.Warning($"{Path.GetFileName(file)} can't be opened: {e.Message}");
            return null;
        }
    }

    // The next save would take the place of what is left.
    static string SetAside(string file)
    {
        string name = Path.GetFileName(file);
        try
        {
            string aside = Path.GetFileName(Files.SetAside(file));
            Host.Current.Log.Warning($"{name} can't be read and was set aside as {aside}");
            return aside;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Host.Current.Log.Warning($"{name} can't be read, and not be set aside either: {e.Message}");
            return name;
        }
    }

    static T? Understand<T>(byte[] data, bool decrypt)
        where T : class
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
        if (DataFolder is not { } folder)
            return AesEncryption.NewKeyFile();
        string file = Path.Combine(folder, KEY_FILE);
        if (!File.Exists(file))
            Files.Write(file, Encoding.ASCII.GetBytes(AesEncryption.NewKeyFile()), secret: true);
        return File.ReadAllText(file);
    }

    // ---- deleting ----

    public static bool Clear(string fileName, string? directoryName = null, int index = -1)
    {
        string path = GetPath(fileName, directoryName, index);
        if (DataFolder is not { } folder)
            return State.Memory.Remove(path);
        string file = Path.Combine(folder, path);
        File.Delete(file + BEFORE);
        if (!File.Exists(file))
            return false;
        File.Delete(file);
        return true;
    }

    /// <summary>Deletes the folder with everything in it.</summary>
    public static bool ClearAll()
    {
        State.Memory.Clear();
        if (DataFolder is { } folder && Path.Combine(folder, FOLDER) is var root && Directory.Exists(root))
            Directory.Delete(root, true);
        return true;
    }
}
