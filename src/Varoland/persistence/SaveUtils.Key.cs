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
    static readonly string[] KeyFiles = ["keyfile.txt", "keyfile-copy.txt"];

    static AesEncryption Cipher => State.Cipher ??= new(State.Key = ReadKey());

    /// <summary>The folder may have been moved or deleted while the game runs, and nothing that is saved from now on would open without it.</summary>
    static void KeepKey()
    {
        if (DataFolder is { } folder && State.Key is { } key)
            foreach (string place in KeyFiles.Select(name => Path.Combine(folder, name)).Where(static p => !File.Exists(p)))
                Engine.Files.Write(place, Encoding.ASCII.GetBytes(key), secret: true);
    }

    static string ReadKey()
    {
        if (DataFolder is not { } folder)
            return AesEncryption.NewKeyFile();
        string[] places = [.. KeyFiles.Select(name => Path.Combine(folder, name))];
        string?[] found = [.. places.Select(static p => File.Exists(p) ? Encoding.ASCII.GetString(Files.Open(p)) : null)];
        string key = Choose([.. found.Where(IsWhole).Select(static k => WithSum(k!)).Distinct()])
            ?? throw Host.Current.Fail(new LostKeyException(folder, KeyFiles[0]));
        for (int i = 0; i < places.Length; i++)
        {
            if (found[i] == key)
                continue;
            // It may open what lies elsewhere.
            if (IsWhole(found[i]) && WithSum(found[i]!) != key)
                Engine.Files.SetAside(places[i]);
            Engine.Files.Write(places[i], Encoding.ASCII.GetBytes(key), secret: true);
        }
        return key;
    }

    /// <summary>The key that the saves were made with: one from another folder may lie beside them. Without saves any will do.</summary>
    static string? Choose(List<string> keys)
    {
        if (!Encrypted.Any())
            return keys.FirstOrDefault() ?? WithSum(AesEncryption.NewKeyFile());
        if (keys is [var only])
            return Encrypted.Any(new AesEncryption(only).Opens) ? only : null;
        var saves = Encrypted.ToList();
        return keys.Where(k => saves.Exists(new AesEncryption(k).Opens)).MaxBy(k => saves.Count(new AesEncryption(k).Opens));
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
        Files
            .NamesIn(FOLDER)
            .Where(static n => n.EndsWith(ENDING) || n.EndsWith(ENDING + BEFORE))
            .Select(Files.Get)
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
        ReadsAsPlain(data) ? data : Decrypt(Cipher, data) ?? throw new InvalidDataException("It can't be decrypted");
}

/// <summary>There are saved games, but what opens them is lost.</summary>
public sealed class LostKeyException(string folder, string name)
    : UnusableFileException(folder, name, "It is damaged, missing or another game's, and without it no saved game opens");
