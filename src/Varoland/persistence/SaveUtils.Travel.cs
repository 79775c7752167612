using System.Security.Cryptography;

namespace Varoland;

/// <summary>Saves that leave this machine, and those that come to it. They travel without its key.</summary>
public static partial class SaveUtils
{
    /// <summary>Copies files so that they can be read elsewhere.</summary>
    public static void Export(string folder, IEnumerable<string> names)
    {
        Directory.CreateDirectory(folder);
        foreach (string name in names.Select(static n => n + ENDING))
            if (Path.Combine(GetRootDirectory(), name) is var file && File.Exists(file))
                File.WriteAllBytes(Path.Combine(folder, name), Open(File.ReadAllBytes(file)));
    }

    static byte[] Open(byte[] data)
    {
        try
        {
            return Cipher.Decrypt(data);
        }
        catch (CryptographicException)
        {
            return data;
        }
    }

    /// <summary>
    /// Takes the files of a folder in place of all saves. What holds no market is refused, and the saves before it are kept beside.
    /// </summary>
    public static bool Import(string folder)
    {
        bool hasMarket = Directory
            .EnumerateFiles(folder, "market*" + ENDING)
            .Any(static file => Understand<MarketEntity>(File.ReadAllBytes(file), decrypt: true) is { } market && market.IsValid());
        if (!hasMarket)
            return false;
        PutAway();
        Directory.Move(folder, Path.Combine(DataFolder!, FOLDER));
        return true;
    }

    /// <summary>Begins without saves. The last ones stay beside: they may be the only ones there are.</summary>
    public static void PutAway()
    {
        State.Memory.Clear();
        if (DataFolder == null)
            return;
        string root = GetRootDirectory(),
            before = root + BEFORE;
        if (Directory.Exists(before))
            Directory.Delete(before, recursive: true);
        Directory.Move(root, before);
    }
}
