using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Backend;

/// <summary>Marks what anybody may ask for.</summary>
sealed class Unsigned;

/// <summary>Refuses requests that the game didn't sign.</summary>
sealed record Signature(string ClientKey, string ContentPrefix, string ContentSuffix)
{
    static readonly Signature Shared = JsonSerializer.Deserialize<Signature[]>(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Signature.json")),
        new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
    )![0];

    public static async Task Check(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        bool isFree = !request.Path.StartsWithSegments("/api") || context.GetEndpoint()?.Metadata.GetMetadata<Unsigned>() != null;
        if (isFree || Matches(request.Headers.Authorization.ToString(), await SignedContent(request)))
            await next(context);
        else
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
    }

    /// <summary>The body as it came, or for a file the sum of its bytes.</summary>
    static async Task<string> SignedContent(HttpRequest request)
    {
        if (request.HasFormContentType)
        {
            var form = await request.ReadFormAsync();
            return form.Files.Count == 0 ? "" : Sum(await SaveGames.Read(form.Files[0])).ToString();
        }
        request.EnableBuffering();
        string content = await new StreamReader(request.Body, Encoding.UTF8).ReadToEndAsync();
        request.Body.Position = 0;
        return content;
    }

    static bool Matches(string header, string content)
    {
        string whole = Shared.ContentPrefix + content + Shared.ContentSuffix;
        byte[] text = [.. whole.EnumerateRunes().Select(static r => r.IsAscii ? (byte)r.Value : (byte)'?')];
        string who = Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(Shared.ClientKey)));
        string expected = $"Token {Convert.ToBase64String(Encoding.ASCII.GetBytes($"{who}:{Convert.ToHexString(MD5.HashData(text))}"))}";
        return CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(header), Encoding.UTF8.GetBytes(expected));
    }

    public static byte Sum(byte[] bytes) => (byte)bytes.Sum(static b => (long)b);
}
