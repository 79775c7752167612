using System.Security.Cryptography;
using System.Text;
using System.Text.Unicode;

namespace Varoland;

/// <summary>
/// The key of the saves, kept twice, each with a sum: without it none of them can be read. As long as there are saves, no new one is made.
/// </summary>
public static partial class SaveUtils
{
    const string SUM = "sum=";
    const int SUM_LENGTH = 16;
    const string KEYS = "keyfile";
    static readonly string[] KeyFiles = [KEYS + ".txt", KEYS + "-copy.txt"];

    /// <summary>The first is this game's. Where a folder is synchronised, another computer may have saved with a key of its own.</summary>
    static AesEncryption[] Ciphers => State.Ciphers ??= [.. ReadKeys().Select(static k => new AesEncryption(k))];

    /// <summary>Goes with every save: the folder may have been moved or deleted while the game runs, or another computer's key may have come.</summary>
    static void KeepKey()
    {
        foreach (string name in KeyFiles)
            Storage.Write(name, State.Key!);
    }

    static List<string> ReadKeys()
    {
        string[] places = DataFolder is { } folder && Directory.Exists(folder) ? Directory.GetFiles(folder, KEYS + "*") : [];
        // Whichever somebody doesn't let go of is missed only if no other opens the saves.
        var keys = Choose(places.Select(TryReading));
        if (keys.Count == 0)
            keys = Choose(places.Select(Storage.Open));
        if (keys.Count == 0)
            throw Host.Current.Fail(new LostKeyException(DataFolder ?? "", KeyFiles[0]));
        State.Key = Encoding.ASCII.GetBytes(keys[0]);
        KeepKey();
        return keys;
    }

    static byte[]? TryReading(string file)
    {
        try
        {
            return Files.Patiently(() => File.ReadAllBytes(file));
        }
        catch (Exception e) when (Files.IsRefusal(e))
        {
            return null;
        }
    }

    /// <summary>Those that saves were made with, first the one that opens most. Without saves any will do, or a new one.</summary>
    static List<string> Choose(IEnumerable<byte[]?> files)
    {
        var keys = files.OfType<byte[]>().Select(Encoding.ASCII.GetString).Where(IsWhole).Select(WithSum).Distinct();
        var saves = Encrypted.ToList();
        if (saves.Count == 0)
            return [keys.FirstOrDefault() ?? WithSum(AesEncryption.NewKeyFile())];
        return
        [
            .. keys.Select(k => (Key: k, Uses: saves.Count(new AesEncryption(k).Opens)))
                .Where(static k => k.Uses > 0)
                .OrderByDescending(static k => k.Uses)
                .Select(static k => k.Key),
        ];
    }

    /// <summary>The two lines of the key, and a third that tells whether they are as they were written.</summary>
    static string WithSum(string key)
    {
        string lines = string.Join('\n', key.Split('\n').Take(2)) + "\n";
        return $"{lines}{SUM}{Convert.ToHexString(SHA256.HashData(Encoding.ASCII.GetBytes(lines)))[..SUM_LENGTH]}\n";
    }

    /// <summary>Earlier keys have no sum.</summary>
    static bool IsWhole(string? key)
    {
        if (key == null || (key.Contains(SUM) && key != WithSum(key)))
            return false;
        try
        {
            _ = new AesEncryption(key);
            return true;
        }
        catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
        {
            return false;
        }
    }

    static IEnumerable<byte[]> Encrypted =>
        Storage
            .NamesIn(FOLDER)
            .Where(static n => n.EndsWith(ENDING) || n.EndsWith(ENDING + BEFORE))
            .Select(Storage.Get)
            .Where(static s => s.Length >= AesEncryption.BLOCK && !IsPlain(s));

    /// <summary>With some keys, whatever is encrypted begins like a record, but doesn't go on like one.</summary>
    internal static bool IsPlain(ReadOnlySpan<byte> data) =>
        data.StartsWith("{\""u8) && Ascii.IsValid(data[..Math.Min(data.Length, AesEncryption.BLOCK)]);

    static byte[]? Decrypt(AesEncryption cipher, byte[] data)
    {
        try
        {
            byte[] plain = cipher.Decrypt(data);
            // One wrong bit spoils a few letters, which the reader of records would take for the name of something unknown.
            return ReadsAsPlain(plain) ? plain : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    static bool ReadsAsPlain(byte[] data) => IsPlain(data) && Utf8.IsValid(data);

    static byte[] Open(byte[] data) =>
        ReadsAsPlain(data)
            ? data
            : Ciphers.Select(c => Decrypt(c, data)).FirstOrDefault(static d => d != null)
                ?? throw new InvalidDataException("It can't be decrypted");
}

/// <summary>There are saved games, but what opens them is lost.</summary>
public sealed class LostKeyException(string folder, string name)
    : UnusableFileException(folder, name, "It is damaged, missing or another game's, and without it no saved game opens");
