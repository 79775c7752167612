using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small texts by key. They stay in memory until the host saves them, beside the old file and renamed over it: after a pause, when
/// the focus goes, at the end, and whenever the game asks.
/// </summary>
public sealed class Preferences(Host host)
{
    const string FileName = "preferences.json";
    const string Before = ".old";

    Dictionary<string, string>? values;
    bool changed;

    string? Path => host.Options.DataFolder is { } folder ? System.IO.Path.Combine(folder, FileName) : null;

    Dictionary<string, string> Values => values ??= Read();

    public bool Has(string key) => Values.ContainsKey(key);

    public string? Get(string key, string? missing = null) => Values.GetValueOrDefault(key) ?? missing;

    public int GetInt(string key, int missing = 0) =>
        int.TryParse(Get(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : missing;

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

    /// <summary>Writes what changed. False when the disk refused: the values stay in memory for the next try.</summary>
    public bool Save()
    {
        if (!changed || Path is not { } path)
            return true;
        try
        {
            Files.Write(path, JsonSerializer.SerializeToUtf8Bytes(Values), secret: true, previous: path + Before);
            changed = false;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            host.Log.Error("The preferences could not be saved", e);
            return false;
        }
    }

    Dictionary<string, string> Read() =>
        Path == null ? [] : new[] { Path, Path + Before }.Where(File.Exists).Select(Read).FirstOrDefault(static v => v != null) ?? [];

    Dictionary<string, string>? Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(path))
                ?? throw new JsonException("There is nothing in them");
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            host.Log.Warning($"The preferences can't be read and were set aside: {e.Message}");
            Files.SetAside(path);
            return null;
        }
    }
}
