using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Net.Http.Headers;

namespace Backend;

/// <summary>What a game writes into a request is one line, and never a long one. Whatever else comes is refused before anybody looks at it.</summary>
static class Fields
{
    /// <summary>For lists, such as what a player owns, and the addresses of devices.</summary>
    const int LONGEST = 1000;

    /// <summary>For names, in letters as players count them: no field of the game takes more.</summary>
    const int LONGEST_NAME = 40;

    /// <summary>A letter may be written with several signs, but no name is full of such.</summary>
    const int MOST_SIGNS = 5 * LONGEST_NAME;

    const int MOST = 20;

    public static bool IsWritten(string? text) => text is { Length: <= LONGEST } && IsLine(text);

    /// <summary>All of it are letters. The last two numbers belong to none, and can't be compared.</summary>
    static bool IsLine(string text) => !text.Any(static c => char.IsControl(c) || c >= '\ufffe');

    public static bool IsName(string text) =>
        text.Length <= LONGEST_NAME || text.Length <= MOST_SIGNS && new StringInfo(text).LengthInTextElements <= LONGEST_NAME;

    /// <summary>Looks at what stands in the address. Whoever left something out is refused already, but would still have a turn.</summary>
    public static ValueTask<object?> Check(EndpointFilterInvocationContext context, EndpointFilterDelegate next) =>
        context.HttpContext.Response.StatusCode != StatusCodes.Status400BadRequest && context.Arguments.OfType<string>().All(IsWritten)
            ? next(context)
            : new(Results.BadRequest());

    /// <summary>An address may carry a long proof, but it is one line, too. And all speak UTF-8, whether they say so or not.</summary>
    public static bool AreReadable(HttpRequest request) =>
        request.Query.All(static field => IsLine(field.Value.ToString()))
        && !(
            MediaTypeHeaderValue.TryParse(request.ContentType, out var type)
            && type.Charset is { HasValue: true } letters
            && !HeaderUtilities.RemoveQuotes(letters).Equals("utf-8", StringComparison.OrdinalIgnoreCase)
        );

    /// <summary>The usual saved game needs no file on the way.</summary>
    const int MOST_IN_MEMORY = 1 << 18;

    /// <summary>Reads a form, which may bring files.</summary>
    public static async Task<IFormCollection> ReadFields(this HttpRequest request)
    {
        if (!request.HasFormContentType)
            throw new BadHttpRequestException("There is no form.");
        try
        {
            var form = await request.ReadFormAsync(
                new FormOptions
                {
                    MemoryBufferThreshold = MOST_IN_MEMORY,
                    ValueCountLimit = MOST,
                    ValueLengthLimit = LONGEST,
                    KeyLengthLimit = LONGEST,
                }
            );
            return form.All(static field => IsWritten(field.Value.ToString()))
                ? form
                : throw new InvalidDataException("A field is no line.");
        }
        catch (Exception e) when (e is InvalidDataException || e is IOException and not BadHttpRequestException)
        {
            throw new BadHttpRequestException("The form is damaged.", e);
        }
    }

    /// <summary>The same for what comes as JSON.</summary>
    public sealed class Reader : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String && reader.GetString() is { } text && IsWritten(text)
                ? text
                : throw new JsonException("It is no line of a game.");

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}
