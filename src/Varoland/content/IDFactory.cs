/*
 * Puts IDs together and takes them apart as plain strings. The methods that build change the one
 * ID the object holds and return the same object, so calls chain and their order becomes the order
 * of the parts: the name first, a bare suffix last. The readers split the ID anew at each call,
 * and those without an ID argument pass on the object's own. GetType goes from the name part to a
 * class through a fixed table.
 */
using System.Globalization;

namespace Varoland;

/// <summary>
/// Builds and reads the IDs that name records, pictures and templates: a name, then parts of a letter and a value, then perhaps a bare
/// suffix, joined by underscores.
/// </summary>
public sealed partial class IDFactory(string id = "")
{
    /// <summary>
    /// A name or value that holds this character would be read back as two parts.
    /// </summary>
    public const char DIVIDER = '_';
    /// <summary>
    /// This and "suffix" tell a place, the first and the last part. Neither word is written into
    /// the ID, unlike the letters below.
    /// </summary>
    public const string ATTRIBUTE_NAME = "name";
    public const string ATTRIBUTE_SUFFIX = "suffix";
    public const string ATTRIBUTE_PART = "p";
    public const string ATTRIBUTE_MARKET_LEVEL = "m";
    public const string ATTRIBUTE_LEVEL = "l";
    public const string ATTRIBUTE_TYPE = "t";
    public const string ATTRIBUTE_GROUP = "g";
    public const string ATTRIBUTE_SATURATION = "x";
    public const string ATTRIBUTE_STATUS = "s";
    public const string ATTRIBUTE_ORIENTATION = "o";
    public const string ATTRIBUTE_VARIATION = "v";
    public const string ATTRIBUTE_INDEX = "i";
    public const string SUFFIX_MALE = "male";
    public const string SUFFIX_FEMALE = "female";

    public string ID { get; private set; } = id;

    // ---- building ----

    public IDFactory Clear() => SetId("");

    public IDFactory SetId(string value)
    {
        ID = value;
        return this;
    }

    /// <summary>
    /// Appends without looking at what is there, so a second call for the same letter adds a second
    /// part. The name "Shelf", then "g" with 8 and "m" with 2, give "Shelf_g8_m2".
    /// </summary>
    public IDFactory SetAttribute(string attribute, string value)
    {
        ID += attribute switch
        {
            ATTRIBUTE_NAME => value,
            ATTRIBUTE_SUFFIX => DIVIDER + value,
            _ => DIVIDER + attribute + value,
        };
        return this;
    }

    public IDFactory SetAttribute(string attribute, int value) => SetAttribute(attribute, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Changes an attribute that the ID has; none is added.</summary>
    public IDFactory ReplaceAttribute(string attribute, string value)
    {
        // Name and suffix go by place: the first or last part is overwritten, whatever it holds.
        // Other parts need a whole number after their letter, which keeps "male" from being taken
        // for an "m": "Shelf_m2_male" with "m" and 3 becomes "Shelf_m3_male".
        string[] parts = ID.Split(DIVIDER);
        if (attribute == ATTRIBUTE_NAME)
            parts[0] = value;
        else if (attribute == ATTRIBUTE_SUFFIX)
            parts[^1] = value;
        else
            for (int i = 1; i < parts.Length; i++)
                if (parts[i].StartsWith(attribute, StringComparison.Ordinal) && int.TryParse(parts[i].AsSpan(1), out _))
                    parts[i] = attribute + value;
        return SetId(string.Join(DIVIDER, parts));
    }

    public IDFactory ReplaceAttribute(string attribute, int value) =>
        ReplaceAttribute(attribute, value.ToString(CultureInfo.InvariantCulture));

    public string Build() => ID;

    /// <summary>What all steps of a thing have in common, in every market.</summary>
    public static string WithoutLevels(string id) =>
        string.Join(
            DIVIDER,
            id.Split(DIVIDER).Where(static (part, i) => i == 0 || part is not ['m' or 'l', .. var number] || !int.TryParse(number, out _))
        );

    // ---- reading ----

    public static string? GetAttributeAsString(string? id, string attribute)
    {
        if (id == null)
            return null;
        string[] parts = id.Split(DIVIDER);
        if (attribute == ATTRIBUTE_NAME)
            return parts[0];
        // The last part counts as the suffix even if it is a lettered one, or the name of an ID
        // with a single part.
        if (attribute == ATTRIBUTE_SUFFIX)
            return parts[^1];
        // The first match wins and case counts, so the S of "Shelf" is no "s". A letter with
        // nothing behind it gives null, as a missing one does.
        string? part = Array.Find(parts, p => p.StartsWith(attribute, StringComparison.Ordinal));
        return part?.Length > attribute.Length ? part[attribute.Length..] : null;
    }

    public string? GetAttributeAsString(string attribute) => GetAttributeAsString(ID, attribute);

    /// <summary>0 where there is no number.</summary>
    public static int GetAttributeAsInt(string? id, string attribute) =>
        int.TryParse(GetAttributeAsString(id, attribute), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    public int GetAttributeAsInt(string attribute) => GetAttributeAsInt(ID, attribute);

    // The IDs of these records don't contain the name of their class.
    static readonly Type[] Untold = [typeof(QuizSignEntity), typeof(BillboardEntity), typeof(RubbishEntity)];

    /// <summary>
    /// Must stay below Untold: static fields are set in the order in which they are written, and
    /// this one reads it.
    /// </summary>
    static readonly (string Name, Type Record)[] Records =
    [
        .. ElementKinds.All.Select(static k => (k.Name, k.Record)).Where(static r => !Untold.Contains(r.Record)),
        ("Product", typeof(ProductEntity)),
        ("Customer", typeof(ActorEntity)),
        ("Staff", typeof(ActorEntity)),
    ];

    /// <summary>The class of the record that an ID names.</summary>
    public static Type GetType(string id)
    {
        // A name without an entry makes Find return an empty pair, whose null Record leads to
        // ElementEntity.
        string? name = GetAttributeAsString(id, ATTRIBUTE_NAME);
        return Array.Find(Records, r => r.Name == name).Record ?? typeof(ElementEntity);
    }
}
