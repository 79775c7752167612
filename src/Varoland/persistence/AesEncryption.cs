using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Varoland;

/// <summary>
/// The cipher of the save files. Its key file lies outside their folder, so that a copied save opens only where the key is.
/// </summary>
public sealed partial class AesEncryption
{
    public const int BLOCK = 16;

    readonly byte[] key;
    readonly byte[] iv;

    /// <summary>Reads two lines, key and start value, each written as name=hexadecimal digits.</summary>
    public AesEncryption(string keyFile)
    {
        string[] lines = keyFile.Split('\n');
        (key, iv) = (ValueOf(lines[0]), ValueOf(lines[1]));
        if (key.Length is not (16 or 24 or 32) || iv.Length != BLOCK)
            throw new FormatException("The key file holds no usable key");
    }

    [GeneratedRegex(@"(\w+\s*)=(\w+)")]
    private static partial Regex Line { get; }

    static byte[] ValueOf(string line) => Convert.FromHexString(Line.Match(line).Groups[2].Value);

    /// <summary>A new key, for the first start.</summary>
    public static string NewKeyFile() =>
        $"key={Convert.ToHexString(RandomNumberGenerator.GetBytes(32))}\niv={Convert.ToHexString(RandomNumberGenerator.GetBytes(16))}\n";

    public byte[] Encrypt(byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(data, iv);
    }

    public byte[] Decrypt(byte[] data)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(data, iv);
    }

    /// <summary>Whether a save was made with this key. The beginning tells, so what is damaged further on keeps no secret about it.</summary>
    public bool Opens(byte[] save)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return SaveUtils.IsPlain(aes.DecryptCbc(save.AsSpan(0, BLOCK), iv, PaddingMode.None));
    }
}
