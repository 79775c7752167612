using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small texts by key. They stay in memory until the host saves, together with all that waits in its <see cref="Storage"/>: after a pause,
/// when the focus goes, at the end, and whenever the game asks.
/// </summary>
public sealed class Preferences(Host host)
{
    public const string FILE_NAME = "preferences.json";
    const string SUM_KEY = "#sum";

    Dictionary<string, string>? values;
    bool changed;

    Dictionary<string, string> Values => values ??= host.Storage.Read(FILE_NAME, Understand) ?? [];

    public IEnumerable<string> Keys => Values.Keys;

    public bool Has(string key) => Values.ContainsKey(key);

    public string? Get(string key, string? missing = null) => Values.GetValueOrDefault(key) ?? missing;

    public void Set(string key, string? value)
    {
        if (value == null)
        {
            Delete(key);
            return;
        }
        if (Get(key) == value)
            return;
        Values[key] = value;
        changed = true;
    }

    public void SetInt(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= Values.Remove(key);

    public void Clear()
    {
        changed |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>False when the disk refused: the values stay in memory for the next try.</summary>
    public bool Save() => host.Storage.Save();

    /// <summary>Hands them over for the disk, also unchanged: somebody may have taken the file away, or brought an older one.</summary>
    internal void Store()
    {
        if (!changed && values is not { Count: > 0 })
            return;
        host.Storage.Write(
            FILE_NAME,
            JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, string>(Values) { [SUM_KEY] = SumOf(Values) })
        );
        changed = false;
    }

    static Dictionary<string, string> Understand(byte[] file)
    {
        var read = JsonSerializer.Deserialize<Dictionary<string, string>>(file) ?? throw new JsonException("There is nothing in them");
        // Earlier files have none.
        if (read.Remove(SUM_KEY, out string? sum) && sum != SumOf(read))
            throw new JsonException("They are not as they were written");
        return read;
    }

    /// <summary>One wrong bit makes another balance of a number, and nobody could tell.</summary>
    static string SumOf(Dictionary<string, string> values)
    {
        var lines = values.OrderBy(static v => v.Key, StringComparer.Ordinal).Select(static v => $"{v.Key}\0{v.Value}\0");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(lines))).AsSpan(0, 8));
    }
}
