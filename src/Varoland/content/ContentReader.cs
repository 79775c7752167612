/*
 * Turns JSON lists into typed records by matching each key against the properties that the
 * serializer knows of the record's class. Read fetches the text from the content folder and gives
 * it to Parse, which checks that it holds a list and passes each element to ReadRecord. There the
 * ID is taken first and the other fields after it, their values converted through the shared
 * Options. Parse reports what doesn't fit as a ContentException; Read hands that, or a failed file
 * access, to the host. A palette given by name is looked up in TheLists, so reading one list can
 * depend on another.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Varoland;

/// <summary>A content file says something that the game can't take.</summary>
public sealed class ContentException(string message) : FailureException(message);

/// <summary>
/// Reads the lists of records that people write. A record keeps only what differs from the ordinary, and what its ID says is not said
/// again. A wrong field is named with its file and record.
/// </summary>
public static class ContentReader
{
    /// <summary>
    /// Serves both the look-up of a record's properties and the conversion of their values, so both
    /// follow the same rules. Refusing unmapped members covers objects nested inside a field; the
    /// record's own keys are checked in ReadRecord. Enums must be written by name, since numbers
    /// are refused.
    /// </summary>
    static readonly JsonSerializerOptions Options = new()
    {
        PropertyNameCaseInsensitive = false,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        // Set explicitly, since records are inspected before the first one is read, which would set it.
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
        Converters =
        {
            new JsonStringEnumConverter(allowIntegerValues: false),
            new PairConverter(),
            new ColorConverter(),
            new PaletteConverter(),
            new ProductConverter(),
        },
    };

    /// <summary>Content lies beside the program.</summary>
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Ends the game when the list can't be read: without it, what players have would look damaged.</summary>
    public static List<T> Read<T>(string path)
        where T : new()
    {
        try
        {
            return Parse<T>(File.ReadAllText(Path.Combine(Folder, path + ".json")), path);
        }
        catch (Exception e) when (e is ContentException or IOException or UnauthorizedAccessException)
        {
            // A ContentException already names its place and goes on as it is; a file error gets
            // the path put in front. Throwing what Fail returns means that no caller goes on
            // without a list.
            throw Host.Current.Fail(e as ContentException ?? new ContentException($"{path}: {e.Message}"));
        }
    }

    /// <summary>
    /// Works on text alone, with path used only for messages, and throws to its caller instead of
    /// ending the game. An empty list is fine, but one bad record loses the whole list.
    /// </summary>
    public static List<T> Parse<T>(string json, string path)
        where T : new()
    {
        JsonNode? root;
        try
        {
            root = JsonNode.Parse(json, documentOptions: new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        }
        catch (JsonException e)
        {
            throw new ContentException($"{path}: not readable: {e.Message}");
        }
        // The JSON text null parses to a null node and is refused here too, as is a single object.
        if (root is not JsonArray list)
            throw new ContentException($"{path}: a list is expected");
        return
        [
            .. list.Select(
                (node, i) =>
                    node is JsonObject record
                        ? ReadRecord<T>(record, path, i)
                        : throw new ContentException($"{path}, record {i + 1}: not a record")
            ),
        ];
    }

    static T ReadRecord<T>(JsonObject node, string path, int index)
        where T : new()
    {
        var record = new T();
        string name = $"{path}, {node["ID"]?.ToString() ?? $"record {index + 1}"}";
        // Must come before the loop: what the ID encodes is filled in first, so that a field
        // written in the record can override it.
        if (record is Entity entity)
            entity.CopyFrom(node["ID"]?.ToString());
        var fields = Options.GetTypeInfo(typeof(T)).Properties.Where(static f => f.Set != null).ToList();
        foreach (var (key, value) in node)
        {
            // Already taken above, and a record class without an ID property would otherwise
            // refuse the key.
            if (key == "ID")
                continue;
            var field = fields.Find(f => f.Name == key)
                ?? throw new ContentException(
                    $"{name}: there is no field {key}. Allowed: {string.Join(", ", fields.Select(static f => f.Name))}"
                );
            try
            {
                field.Set!(record, value.Deserialize(field.PropertyType, Options));
            }
            catch (JsonException e)
            {
                // A JSON null is a null node here, so the word is put in by hand.
                string found = value?.ToJsonString() ?? "null";
                throw new ContentException($"{name}, {key}: {found} does not fit. {Allowed(field.PropertyType)}{e.Message}");
            }
        }
        return record;
    }

    static string Allowed(Type type)
    {
        // Looks inside a wrapper, so that an optional enum or a list of enums still gets its names
        // listed. Other types add nothing to the message.
        if (type.IsGenericType)
            type = type.GetGenericArguments()[0];
        return type.IsEnum ? $"Allowed: {string.Join(", ", Enum.GetNames(type))}. " : "";
    }

    // ---- how small things are written ----

    abstract class Reader<T> : JsonConverter<T>
    {
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    sealed class PairConverter : Reader<SVector2>
    {
        /// <summary>
        /// The pattern wants exactly two numbers: [1.5, 2] becomes x 1.5 and y 2, while [1] or [1,
        /// 2, 3] is refused.
        /// </summary>
        public override SVector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<float[]>(ref reader, options) is [float x, float y]
                ? new(x, y)
                : throw new JsonException("two numbers are expected");
    }

    sealed class ColorConverter : Reader<SColor>
    {
        public override SColor Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Color.TryParse(reader.GetString(), out var color) ? color : throw new JsonException("a colour such as #FF8000 is expected");
    }

    /// <summary>The colours of one part of a figure are a plain list, or the name of one that many share.</summary>
    sealed class PaletteConverter : Reader<ActorColor>
    {
        public override ActorColor Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.String)
                return new() { Values = JsonSerializer.Deserialize<SColor[]>(ref reader, options)! };
            string? name = reader.GetString();
            // The first palette with that ID counts. Its Colors are handed on without a copy made
            // here, so records that name the same palette shouldn't change them in place.
            return TheLists.Palettes.Find(p => p.ID == name)?.Colors ?? throw new JsonException($"Palettes.json has no {name}");
        }
    }

    sealed class ProductConverter : Reader<Product>
    {
        public override Product Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            string? id = reader.GetString();
            int group = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_GROUP);
            int index = IDFactory.GetAttributeAsInt(id, IDFactory.ATTRIBUTE_SUFFIX);
            // Product_g1_2 gives group 1 and index 2. Both must be above zero, so an ID that
            // yields 0 for either is refused. This is the form that IDFactory.GetProductId writes.
            return group > 0 && index > 0
                ? new((ProductGroup)group, index)
                : throw new JsonException("a product such as Product_g1_2 is expected");
        }
    }
}
