using System.Security.Cryptography;
using System.Text;

namespace Varoland;

/// <summary>Signs requests, so that the server knows the game's own.</summary>
public static class Security
{
    /// <summary>Three texts that game and server share.</summary>
    sealed class Signature
    {
        public string ClientKey { get; set; } = "";
        public string ContentPrefix { get; set; } = "";
        public string ContentSuffix { get; set; } = "";
    }

    static readonly Lazy<Signature> Shared = new(static () => ContentReader.Read<Signature>("Scriptables/Endpoints/Signature")[0]);

    /// <summary>The "Authorization" of a request: of its body as it is sent, or of the empty text.</summary>
    public static string GetAuthHeader(string content)
    {
        var shared = Shared.Value;
        return "Token " + Base64Encode($"{Hash(shared.ClientKey)}:{EncodeMD5(shared.ContentPrefix + content + shared.ContentSuffix)}");
    }

    /// <summary>The sum of all bytes, as far as it fits into one.</summary>
    public static byte Checksum(ReadOnlySpan<byte> bytes)
    {
        byte sum = 0;
        foreach (byte b in bytes)
            sum += b;
        return sum;
    }

    public static string Hash(string input) => Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(input)));

    /// <summary>Takes every letter outside ASCII for a question mark, as the server does.</summary>
    public static string EncodeMD5(string input) =>
        Convert.ToHexString(MD5.HashData([.. input.EnumerateRunes().Select(static r => r.IsAscii ? (byte)r.Value : (byte)'?')]));

    public static string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    public static string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));
}
