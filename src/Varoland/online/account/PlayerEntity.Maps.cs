using System.Globalization;

namespace Varoland;

/// <summary>Amounts by kind travel as "0:1500,1:20": number of the kind, amount.</summary>
public sealed partial class PlayerEntity
{
    public static string ToCSV<T>(IReadOnlyDictionary<T, int>? map)
        where T : struct, Enum =>
        string.Join(
            ',',
            (map ?? new Dictionary<T, int>()).Select(static e =>
                string.Create(CultureInfo.InvariantCulture, $"{Convert.ToInt32(e.Key, CultureInfo.InvariantCulture)}:{e.Value}")
            )
        );

    /// <summary>Empty for a text that is damaged: half a purse would be worse than none.</summary>
    public static Dictionary<T, int> FromCSV<T>(string? text)
        where T : struct, Enum
    {
        var map = new Dictionary<T, int>();
        if (string.IsNullOrEmpty(text))
            return map;
        foreach (string piece in text.Split(','))
        {
            if (piece.Split(':') is not [var key, var amount, ..])
                return [];
            map[(T)Enum.ToObject(typeof(T), key.ToInt(0))] = amount.ToInt(0);
        }
        return map;
    }

    /// <summary>For people.</summary>
    public static string ToDString<T>(IReadOnlyDictionary<T, int>? map)
        where T : struct, Enum =>
        map is { Count: > 0 }
            ? string.Join(", ", map.Select(static e => string.Create(CultureInfo.InvariantCulture, $"[{e.Key}: {e.Value}]")))
            : "null";
}
