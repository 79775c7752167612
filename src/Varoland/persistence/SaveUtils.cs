namespace Varoland;

/// <summary>
/// Writes and reads the game's larger state, one file an owner. What belongs together reaches the disk together, in <see cref="Storage"/>,
/// which also keeps the file before each and sets damaged ones aside.
/// </summary>
public static partial class SaveUtils
{
    const string FOLDER = "data";
    internal const string ENDING = ".dat";

    sealed class Work
    {
        public bool Locked;
        public bool Together;
        public bool Failed;
        public AesEncryption[]? Ciphers;
        public byte[]? Key;
    }

    static Work State => Host.Current.State<Work>();
    static string? DataFolder => Host.Current.Options.DataFolder;
    static Storage Storage => Host.Current.Storage;

    /// <summary>The latest save could not be written.</summary>
    public static bool HasFailed => State.Failed || Storage.HasFailed;

    /// <summary>What the player will miss: a market, or the settings, which are then one save older. The rest is repaired quietly.</summary>
    public static IReadOnlyList<Storage.DamagedFile> Damaged =>
        [
            .. Storage
                .Damaged.Where(static f => f.Name.StartsWith("market", StringComparison.Ordinal) || f.Name == Preferences.FILE_NAME)
                .Select(static f => f with { IsRecovered = f.IsRecovered || f.Name == Preferences.FILE_NAME }),
        ];

    /// <summary>The player knows.</summary>
    public static void ForgetDamaged() => Storage.ForgetDamaged();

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
                Storage.Write(path, encryption ? Encrypt(data) : data);
                State.Failed &= State.Together;
                saved = State.Together || Storage.Save([path, .. KeyFiles]);
                saveable.OnPostSave(entity);
            }
            catch (Exception e) when (e is not FailureException)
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

    /// <summary>
    /// Lets everything that is saved meanwhile reach the disk at once, with the preferences: all of it or nothing. False when the disk
    /// refused.
    /// </summary>
    /// <param name="inBackground">Nobody waits for the disk, and nobody hears of it.</param>
    public static bool SaveTogether(Action saves, bool inBackground = false)
    {
        (State.Together, State.Failed) = (true, false);
        try
        {
            saves();
        }
        finally
        {
            State.Together = false;
        }
        if (!inBackground)
            return Storage.Save();
        Storage.SaveInBackground();
        return true;
    }

    static byte[] Encrypt(byte[] data)
    {
        try
        {
            byte[] encrypted = Ciphers[0].Encrypt(data);
            KeepKey();
            return encrypted;
        }
        catch (Exception e) when (e is not FailureException)
        {
            Host.Current.Log.Warning($"Saved without encryption: {e.Message}");
            return data;
        }
    }

    // ---- loading ----

    /// <summary>
    /// Gives the owner the newest record that it can take, or nothing. Where it fails on all that can be understood, the files are not to
    /// blame: the program ends and leaves them alone, unless the owner can do without.
    /// </summary>
    public static void Load<T>(ISaveable<T> saveable, string fileName, string? directoryName = null, int index = -1, bool decrypt = true)
        where T : class
    {
        bool outermost = !State.Locked;
        State.Locked = true;
        try
        {
            if (Storage.Read(GetPath(fileName, directoryName, index), data => Understand<T>(data, decrypt), saveable.OnLoad) == null)
                saveable.OnLoad(null);
        }
        catch (UnusableFileException e)
        {
            if (!saveable.CanDoWithout)
                throw Host.Current.Fail(e);
            saveable.OnLoad(null);
        }
        finally
        {
            if (outermost)
                State.Locked = false;
        }
    }

    /// <summary>Fails for what is no whole record of this class, encrypted or plain.</summary>
    static T Understand<T>(byte[] data, bool decrypt)
        where T : class
    {
        var record = SaveFormat.Read<T>(decrypt ? Open(data) : data);
        return record is not MarketEntity market || market.IsValid() ? record : throw new InvalidDataException("This is no market");
    }

    // ---- deleting ----

    /// <summary>Takes effect on the disk with the next save. Tells whether there was one.</summary>
    public static bool Clear(string fileName, string? directoryName = null, int index = -1)
    {
        string path = GetPath(fileName, directoryName, index);
        bool existed = Storage.Exists(path);
        Storage.Delete(path);
        return existed;
    }

    /// <summary>Deletes all saves; on the disk, too, with the next save.</summary>
    public static bool ClearAll()
    {
        foreach (string name in Storage.NamesIn(FOLDER))
            Storage.Delete(name);
        if (DataFolder != null)
            Try(static () => Directory.Delete(GetImageDirectory(), recursive: true));
        return true;
    }

    /// <summary>For what the game can do without, and must not break off for when the disk refuses.</summary>
    static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            Host.Current.Log.Warning($"The disk refused: {e.Message}");
        }
    }
}
