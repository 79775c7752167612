using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http.Metadata;

namespace Backend;

/// <summary>Marks what anybody may ask for.</summary>
sealed class Unsigned;

/// <summary>Marks what takes a file. It may be large, and the sum of its bytes is signed in place of the body.</summary>
sealed class SignedFile : IRequestSizeLimitMetadata
{
    public long? MaxRequestBodySize => 32 << 20;
}

/// <summary>Refuses requests that the game didn't sign.</summary>
sealed record Signature(string ClientKey, string ContentPrefix, string ContentSuffix)
{
    static readonly Signature Shared = JsonSerializer.Deserialize<Signature[]>(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Signature.json")),
        new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip }
    )![0];

    public static async Task Check(HttpContext context, RequestDelegate next)
    {
        var (request, known) = (context.Request, context.GetEndpoint()?.Metadata);
        bool isFree = !request.Path.StartsWithSegments("/api") || known?.GetMetadata<Unsigned>() != null;
        if (isFree || await (known?.GetMetadata<SignedFile>() != null ? HasSignedFile(request) : HasSignedBody(request)))
            await next(context);
        else
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
    }

    static async Task<bool> HasSignedBody(HttpRequest request)
    {
        // Most are short. ASP.NET's own buffer would take room for the largest at once, or a file.
        var body = new MemoryStream();
        await request.Body.CopyToAsync(body);
        body.Position = 0;
        request.Body = body;
        string content = await new StreamReader(body, Encoding.UTF8).ReadToEndAsync();
        body.Position = 0;
        return IsOf(content, request);
    }

    /// <summary>There are few sums: whoever comes with the signature of none of them isn't listened to any further.</summary>
    static async Task<bool> HasSignedFile(HttpRequest request)
    {
        int signed = Enumerable.Range(0, byte.MaxValue + 1).FirstOrDefault(sum => IsOf(sum.ToString(), request), -1);
        if (signed < 0 || !request.HasFormContentType)
            return false;
        var form = await request.ReadFields();
        if (form.Files is not [var file])
            return false;
        using var content = file.OpenReadStream();
        byte[] part = new byte[1 << 16];
        byte sum = 0;
        for (int read; (read = await content.ReadAsync(part)) > 0; )
            sum += Sum(part.AsSpan(0, read));
        return sum == signed;
    }

    static bool IsOf(string content, HttpRequest request)
    {
        string whole = Shared.ContentPrefix + content + Shared.ContentSuffix;
        byte[] text = [.. whole.EnumerateRunes().Select(static r => r.IsAscii ? (byte)r.Value : (byte)'?')];
        string who = Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(Shared.ClientKey)));
        string expected = $"Token {Convert.ToBase64String(Encoding.ASCII.GetBytes($"{who}:{Convert.ToHexString(MD5.HashData(text))}"))}";
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(request.Headers.Authorization.ToString()),
            Encoding.UTF8.GetBytes(expected)
        );
    }

    public static byte Sum(ReadOnlySpan<byte> bytes)
    {
        byte sum = 0;
        foreach (byte b in bytes)
            sum += b;
        return sum;
    }
}
