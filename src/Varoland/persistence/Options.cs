using System.Globalization;

namespace Varoland;

/// <summary>
/// Every small setting, flag and counter of the game, as text in the preference store. What was read or written once is answered from
/// memory: the first reader of a missing key settles its value for this run.
/// </summary>
public sealed class Options
{
    public delegate void OnChangedListener(Option option, string? prevValue, string? value);

    static readonly CultureInfo Plain = CultureInfo.InvariantCulture;

    readonly Dictionary<string, string?> known = [];

    public Event<OnChangedListener> OnChangedEvent { get; } = new();

    public static Options GetInstance() => Host.Current.State<Options>();

    static Preferences Store => Host.Current.Preferences;

    public static string GetKey(Option option) => "OPTION_" + (int)option;

    /// <summary>Whether the key was read or written in this run.</summary>
    public bool HasOption(string key) => known.ContainsKey(key);

    string? GetValue(string key, string? defaultValue)
    {
        if (known.TryGetValue(key, out string? value))
            return value;
        return known[key] = Store.Get(key, defaultValue);
    }

    bool SetValue(string key, string? value, Option option = Option.NONE)
    {
        string? previous = known.GetValueOrDefault(key);
        // No value is none: the next read gives the default again.
        if (value == null)
            known.Remove(key);
        else
            known[key] = value;
        Store.Set(key, value);
        if (option != Option.NONE)
            OnChangedEvent.Tell(l => l(option, previous, value));
        return true;
    }

    // ---- by option ----

    public string? GetString(Option option, string? defaultValue = null) => GetString(GetKey(option), defaultValue);

    public int GetInt(Option option, int defaultValue = 0) => GetInt(GetKey(option), defaultValue);

    public long GetLong(Option option, long defaultValue = 0) => GetLong(GetKey(option), defaultValue);

    public float GetFloat(Option option, float defaultValue = 0) => GetFLoat(GetKey(option), defaultValue);

    public bool GetBool(Option option, bool defaultValue = false) => GetBool(GetKey(option), defaultValue);

    public bool SetString(Option option, string? value) => SetString(GetKey(option), value);

    public bool SetInt(Option option, int value) => SetInt(GetKey(option), value);

    public bool SetLong(Option option, long value) => SetLong(GetKey(option), value);

    public bool SetFloat(Option option, float value) => SetFloat(GetKey(option), value);

    public bool SetBool(Option option, bool value) => SetBool(GetKey(option), value);

    // ---- by key ----

    public string? GetString(string key, string? defaultValue = null) => GetValue(key, defaultValue);

    public int GetInt(string key, int defaultValue = 0) =>
        int.TryParse(GetValue(key, Text(defaultValue)), NumberStyles.Integer, Plain, out int value) ? value : defaultValue;

    public long GetLong(string key, long defaultValue = 0) =>
        long.TryParse(GetValue(key, Text(defaultValue)), NumberStyles.Integer, Plain, out long value) ? value : defaultValue;

    public float GetFLoat(string key, float defaultValue = 0) =>
        float.TryParse(GetValue(key, Text(defaultValue)), NumberStyles.Float, Plain, out float value) ? value : defaultValue;

    public bool GetBool(string key, bool defaultValue = false) =>
        int.TryParse(GetValue(key, Text(defaultValue)), NumberStyles.Integer, Plain, out int value) ? value == 1 : defaultValue;

    public bool SetString(string key, string? value, Option option = Option.NONE) => SetValue(key, value);

    public bool SetInt(string key, int value, Option option = Option.NONE) => SetValue(key, Text(value), option);

    public bool SetLong(string key, long value, Option option = Option.NONE) => SetValue(key, Text(value), option);

    public bool SetFloat(string key, float value, Option option = Option.NONE) => SetValue(key, Text(value), option);

    public bool SetBool(string key, bool value, Option option = Option.NONE) => SetValue(key, Text(value), option);

    static string Text(long value) => value.ToString(Plain);

    static string Text(bool value) => value ? "1" : "0";

    // Seven digits tell stored numbers from each other and leave out what rounding left behind.
    static string Text(float value) => value.ToString("G7", Plain);

    // ---- several at once ----

    /// <summary>What they say, without those that say nothing.</summary>
    public Dictionary<string, string> Collect(IEnumerable<string> keys) =>
        keys.Where(k => GetString(k) != null).ToDictionary(static k => k, k => GetString(k)!);

    /// <summary>Lets them say that, and nothing where there is no value.</summary>
    public void Put(IEnumerable<string> keys, IReadOnlyDictionary<string, string> values)
    {
        foreach (string key in keys)
            if (values.TryGetValue(key, out string? value))
                SetString(key, value);
            else
                Clear(key);
    }

    // ---- forgetting ----

    public void Clear(Option option) => Clear(GetKey(option));

    public void Clear(string key)
    {
        known.Remove(key);
        Store.Delete(key);
    }

    /// <summary>Forgets every setting of every class.</summary>
    public void Clear()
    {
        known.Clear();
        Store.Clear();
    }

    // ---- promotion codes ----

    public void SetCode(string code) => Store.Set(code, "void");

    public bool HasCode(string code) => Store.Has(code);
}
