using System.IO.Compression;

namespace Varoland;

public sealed partial class CloudSaveManager
{
    const string DATA = "data";
    const string BACKUP = "backup";
    const long LARGEST_GAME = 64 << 20;

    bool isWorking;

    /// <summary>The current market and what belongs to it; the rest stays on this machine.</summary>
    public static string[] GetSaveFileNames() => ["market" + (TheGame.MarketIndex + 1), "achievables", "help", "statistics"];

    string Folder => Host.Options.DataFolder ?? Path.GetTempPath();

    public string GetCloudSavePath(string name) => Path.Combine(Folder, name + ".zip");

    /// <summary>The callback gets the archive's path, or nothing if there is none.</summary>
    public void CompressSaveFiles(string name, Action<string?>? callback) => StartRoutine(Compress(name, callback));

    IEnumerator<Wait> Compress(string name, Action<string?>? callback)
    {
        while (isWorking)
            yield return Wait.Frame;
        isWorking = true;
        string path = GetCloudSavePath(name),
            copies = path + ".files";
        string[] names = GetSaveFileNames();
        bool isDone = false;
        // Without a market it would be a game that nobody can go on with.
        if (
            Host.Options.DataFolder != null
            && Host.Storage.Exists(SaveUtils.GetPath(names[0]))
            && Try(() => SaveUtils.Export(copies, names))
        )
        {
            yield return Wait.Until(StartRoutine(ZipArchiver.CreateZipFile(path, copies, callback: _ => isDone = true)));
            Try(() => Directory.Delete(copies, recursive: true));
        }
        isWorking = false;
        if (isDone)
            Host.Log.Info("CloudSaveManager - Compressed: " + path);
        callback?.Invoke(isDone ? path : null);
    }

    /// <summary>Puts the files of an archive in place of the saves, or leaves all as it is.</summary>
    public void ExtractSaveFiles(byte[] archive, Action<bool> callback) => StartRoutine(Extract(archive, callback));

    IEnumerator<Wait> Extract(byte[] archive, Action<bool> callback)
    {
        while (isWorking)
            yield return Wait.Frame;
        isWorking = true;
        // Beside the saves first: half a game would be worse than the old one.
        string beside = Path.Combine(Folder, DATA + ".new");
        bool isDone = false;
        if (Try(() => Prepare(archive, beside)))
            yield return Wait.Until(StartRoutine(ZipArchiver.ExtractZipFile(archive, beside, _ => isDone = true)));
        bool isTaken = false;
        isDone = isDone && Try(() => isTaken = SaveUtils.Import(beside)) && isTaken;
        Try(() => Directory.Delete(beside, recursive: true));
        if (isDone)
            ReadAgain();
        else
            Host.Log.Warning("CloudSaveManager - Savegame restore failed: files not found");
        isWorking = false;
        callback(isDone);
    }

    static void Prepare(byte[] archive, string folder)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        if (zip.Entries.Sum(static e => e.Length) > LARGEST_GAME)
            throw new InvalidDataException("The saved game is far too large");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Host.Log.Warning("CloudSaveManager - " + e.Message);
            return false;
        }
    }

    /// <summary>What the managers remember would be saved over the new files.</summary>
    static void ReadAgain()
    {
        TheHelp.Load(true);
        TheAchievables.Load(true);
        StatisticsManager.GetInstance().Load(true);
        TheInbox.Load(true);
    }
}
