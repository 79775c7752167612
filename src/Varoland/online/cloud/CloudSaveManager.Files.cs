using System.Text.Json;

namespace Varoland;

public sealed partial class CloudSaveManager
{
    const string DATA = "data";
    const long LARGEST_GAME = 64 << 20;

    internal const string BELONGINGS = "belongings";

    bool isWorking;

    /// <summary>The latest game that was fetched has come, but couldn't be written here.</summary>
    public bool HasDiskRefused { get; private set; }

    /// <summary>The current market and what belongs to it, post and debts included; the rest stays on this machine.</summary>
    public static string[] GetSaveFileNames() => ["market" + (TheGame.MarketIndex + 1), "achievables", "help", "statistics", "inbox"];

    string Folder => Host.Options.DataFolder ?? Path.GetTempPath();

    public string GetCloudSavePath(string name) => Path.Combine(Folder, name + ".zip");

    /// <summary>The game as it was saved last, in one archive; nothing if there is none.</summary>
    static byte[]? Pack()
    {
        string[] names = GetSaveFileNames();
        var files = SaveUtils.Export(names);
        // Without a market it would be a game that nobody can go on with.
        if (!files.ContainsKey(names[0]))
            return null;
        files[BELONGINGS] = SaveFormat.Write(TheGame.SavedBelongings);
        return ZipArchiver.Pack(files.Select(static f => KeyValuePair.Create(f.Key + SaveUtils.ENDING, f.Value)));
    }

    /// <summary>The callback gets the archive's path, or nothing if there is none.</summary>
    public void CompressSaveFiles(string name, Action<string?>? callback)
    {
        bool isDone = Host.Options.DataFolder != null && Pack() is { } archive && Keep(name, archive);
        callback?.Invoke(isDone ? GetCloudSavePath(name) : null);
    }

    bool Keep(string name, byte[] archive)
    {
        string path = GetCloudSavePath(name);
        bool isDone = Try(() => Engine.Files.Write(path, archive, secret: true));
        if (isDone)
            Host.Log.Info("CloudSaveManager - Compressed: " + path);
        return isDone;
    }

    /// <summary>
    /// Puts the files of an archive in place of the saves, or leaves all as it is. Then the caller takes over the player, and
    /// <see cref="Unpack"/> what they have.
    /// </summary>
    public void ExtractSaveFiles(byte[] archive, Action<bool> callback) => StartRoutine(Extract(archive, callback));

    IEnumerator<Wait> Extract(byte[] archive, Action<bool> callback)
    {
        while (isWorking)
            yield return Wait.Frame;
        isWorking = true;
        // Beside the saves first: half a game would be worse than the old one.
        string beside = Path.Combine(Folder, DATA + ".new");
        bool isDone = false;
        bool isWhole = Try(() => Prepare(archive, beside));
        using var extraction = ZipArchiver.ExtractZipFile(archive, beside, _ => isDone = true);
        for (bool goesOn = isWhole; goesOn && Try(() => goesOn = extraction.MoveNext()) && goesOn; )
            yield return extraction.Current;
        isDone = isDone && Try(() => taken = Take(beside)) && taken != null;
        Try(() => Directory.Delete(beside, recursive: true));
        if (!isDone)
            Host.Log.Warning("CloudSaveManager - Savegame restore failed: files not found");
        (isWorking, HasDiskRefused) = (false, isWhole && !isDone);
        callback(isDone);
    }

    sealed record Taken(MarketEntity Market, Belongings Belongings, bool HasPost);

    /// <summary>The game that has just come. Its purse has yet to take the place of the old one.</summary>
    Taken? taken;

    static Taken? Take(string folder)
    {
        string file = Path.Combine(folder, BELONGINGS + SaveUtils.ENDING);
        var belongings = SaveFormat.Read<Belongings>(File.ReadAllBytes(file));
        File.Delete(file);
        bool hasPost = File.Exists(Path.Combine(folder, "inbox" + SaveUtils.ENDING));
        return SaveUtils.Import(folder) is { } market ? new(market, belongings, hasPost) : null;
    }

    /// <summary>Lets the managers know the game that has come: what they remember would be saved over it.</summary>
    void Unpack(bool isOtherPlayer)
    {
        if (taken is not var (market, belongings, hasPost))
            return;
        taken = null;
        var (known, results) = (TheOptions.GetString(KnownCopies.KEY_KNOWN), QuizManager.Results);
        if (isOtherPlayer)
            KnownCopies.Forget();
        TheGame.GoOnWith(market, belongings);
        if (!isOtherPlayer)
        {
            KnownCopies.AddEarlier(known);
            QuizManager.AddEarlier(results);
        }
        ReadAgain();
        // Post belongs to its player.
        if (isOtherPlayer && !hasPost)
            TheInbox.Clear();
    }

    static void Prepare(byte[] archive, string folder)
    {
        ZipArchiver.Verify(archive, LARGEST_GAME);
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>When the game in an archive began. Nothing if that can't be read.</summary>
    string? OpeningOf(byte[] archive)
    {
        string? opening = null;
        Try(() =>
        {
            ZipArchiver.Verify(archive, LARGEST_GAME);
            if (ZipArchiver.Read(archive, BELONGINGS + SaveUtils.ENDING) is [var belongings])
                opening = SaveFormat.Read<Belongings>(belongings).Opening;
        });
        return opening;
    }

    bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or JsonException)
        {
            Host.Log.Warning("CloudSaveManager - " + e.Message);
            return false;
        }
    }

    static void ReadAgain()
    {
        TheHelp.Load(true);
        TheAchievables.Load(true);
        StatisticsManager.GetInstance().Load(true);
        TheInbox.Load(true);
    }
}
