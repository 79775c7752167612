using System.Globalization;
using System.Text.RegularExpressions;

namespace Varoland;

/// <summary>
/// Says in another language what code has put together from texts, names and numbers, so that whatever is open follows a change of the
/// language, whoever wrote it. It remembers which keys the texts came from.
/// </summary>
sealed partial class Retelling
{
    readonly Dictionary<string, string> keys = [];
    readonly Dictionary<string, string> retold = [];
    List<(Regex Pattern, string Key)>? forms;
    CultureInfo before = CultureInfo.InvariantCulture;
    CultureInfo now = CultureInfo.InvariantCulture;

    public void Remember(string text, string key)
    {
        if (text.Any(char.IsLetter))
            keys[text] = key;
    }

    /// <summary>Goes through all that can be read, also where a view is hidden just now.</summary>
    public void Tell(Language old, Language language)
    {
        (before, now) = (ResourceManager.CultureOf(old), ResourceManager.CultureOf(language));
        foreach (var text in Host.Current.FindAll<Text>(inactive: true))
            // What a player typed in stays as it is.
            if (text is not LocalizedText { Key.Length: > 0 } && text.Value.Length > 0 && text.Above<InputField>()?.Label != text)
                text.Value = Tell(text.Value);
        foreach (var view in Host.Current.FindAll<UIComponent>())
            view.NotifyDataSetChanged();
    }

    string Tell(string text)
    {
        if (retold.TryGetValue(text, out string? known))
            return known;
        return retold[text] = Find(text);
    }

    string Find(string text)
    {
        if (keys.TryGetValue(text, out string? key))
            return LanguageManager.GetString(key);
        forms ??= [.. keys.Where(static k => k.Key.Contains("{0}")).Select(static k => (PatternOf(k.Key), k.Value))];
        foreach (var (pattern, formKey) in forms)
            if (pattern.Match(text) is { Success: true } match)
                return Gap().Replace(LanguageManager.GetString(formKey), gap => Tell(match.Groups["g" + gap.Groups[1].Value].Value));
        // Two texts, or one with a number before or behind it.
        for (int i = 1; i < text.Length; i++)
        {
            if (char.IsLetterOrDigit(text[i]))
                continue;
            int next = i;
            while (next < text.Length && !char.IsLetterOrDigit(text[next]))
                next++;
            string first = text[..i],
                second = text[next..];
            if (keys.ContainsKey(first) ? keys.ContainsKey(second) || IsNumber(second) : IsNumber(first) && keys.ContainsKey(second))
                return Tell(first) + text[i..next] + Tell(second);
        }
        return Number()
            .Replace(text, number =>
                decimal.TryParse(number.Value, NumberStyles.Number, before, out decimal value)
                    ? value.ToString(number.Value.Contains(before.NumberFormat.NumberDecimalSeparator) ? "N1" : "N0", now)
                    : number.Value
            );
    }

    static bool IsNumber(string text) => text.Any(char.IsDigit) && !text.Any(char.IsLetter);

    static Regex PatternOf(string form)
    {
        var seen = new HashSet<string>();
        string pattern = Gap()
            .Replace(Regex.Escape(form).Replace(@"\{", "{"), gap =>
                seen.Add(gap.Groups[1].Value) ? $"(?<g{gap.Groups[1].Value}>.*?)" : $@"\k<g{gap.Groups[1].Value}>"
            );
        return new Regex($"^{pattern}$", RegexOptions.Singleline | RegexOptions.CultureInvariant);
    }

    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex Gap();

    [GeneratedRegex(@"\d+([.,\s]\d+)+")]
    private static partial Regex Number();
}
