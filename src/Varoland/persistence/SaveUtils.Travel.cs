namespace Varoland;

/// <summary>Saves that leave this machine, and those that come to it. They travel without its key.</summary>
public static partial class SaveUtils
{
    const string BEFORE = ".old";

    /// <summary>The files of these names that there are, so that they can be read elsewhere.</summary>
    public static Dictionary<string, byte[]> Export(IEnumerable<string> names)
    {
        var plain = new Dictionary<string, byte[]>();
        foreach (string name in names)
            if (Storage.Read(GetPath(name), Open) is { } content)
                plain[name] = content;
        return plain;
    }

    /// <summary>
    /// Takes the files of a folder in place of the saves of the same names; on the disk with the next save, together with the purse. Tells
    /// which market is among them; without one all stays as it is.
    /// </summary>
    public static MarketEntity? Import(string folder)
    {
        var saves = Directory.GetFiles(folder, "*" + ENDING).ToDictionary(static f => Path.GetFileName(f), File.ReadAllBytes);
        var market = saves
            .Where(static s => s.Key.StartsWith("market", StringComparison.Ordinal))
            .Select(static s => ReadMarket(s.Value))
            .FirstOrDefault(static m => m != null);
        if (market == null)
            return null;
        // All of them or none: what was written would reach the disk with the next save, whatever becomes of the rest.
        var opened = saves.Select(static s => (Path: Path.Combine(FOLDER, s.Key), Data: Encrypt(Open(s.Value)))).ToList();
        KeepBeside();
        opened.ForEach(static s => Storage.Write(s.Path, s.Data));
        return market;
    }

    /// <summary>Nothing if it is damaged.</summary>
    internal static MarketEntity? ReadMarket(byte[] data)
    {
        try
        {
            return Understand<MarketEntity>(data, decrypt: true);
        }
        catch (Exception e) when (e is not FailureException)
        {
            return null;
        }
    }

    /// <summary>Begins without saves. The game that was played has its backup, or lies at the server.</summary>
    public static void PutAway()
    {
        Try(KeepBeside);
        ClearAll();
    }

    /// <summary>A folder that isn't there yet, for a game that can't go on.</summary>
    public static string FindPlaceBeside(string dataFolder)
    {
        string beside = Path.Combine(dataFolder, "before");
        for (int i = 2; Directory.Exists(beside); i++)
            beside = Path.Combine(dataFolder, $"before{i}");
        return beside;
    }

    /// <summary>Moves all that a game consists of. Put back, it can be played again. No host may be open there.</summary>
    public static void Move(string dataFolder, string to)
    {
        Directory.CreateDirectory(to);
        string[] parts = [FOLDER, Preferences.FILE_NAME, Storage.LIST_NAME, KEYS];
        foreach (string part in parts)
        foreach (string path in Directory.GetFileSystemEntries(dataFolder, part + "*"))
            Directory.Move(path, Path.Combine(to, Path.GetFileName(path)));
    }

    /// <summary>Copies all saves, with their key, to a folder where nothing takes their place. False if the disk refused.</summary>
    public static bool KeepFor(string place)
    {
        if (DataFolder is not { } folder)
            return true;
        if (!Storage.Settle())
            return false;
        try
        {
            foreach (string file in Directory.GetFiles(GetRootDirectory()).Concat(Directory.GetFiles(folder, KEYS + "*")))
                Files.Write(Path.Combine(place, Path.GetRelativePath(folder, file)), File.ReadAllBytes(file), secret: true);
            return true;
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            Host.Current.Log.Warning($"Can't keep the saves in {place}: {e.Message}");
            return false;
        }
    }

    /// <summary>Copies all saves before others take their place: they may be the only ones there are.</summary>
    static void KeepBeside()
    {
        if (DataFolder is not { } folder)
            return;
        Storage.Settle();
        string beside = Path.Combine(folder, FOLDER + BEFORE);
        if (Directory.Exists(beside))
            Directory.Delete(beside, recursive: true);
        Directory.CreateDirectory(beside);
        foreach (string file in Directory.GetFiles(GetRootDirectory()))
            File.Copy(file, Path.Combine(beside, Path.GetFileName(file)));
    }
}
