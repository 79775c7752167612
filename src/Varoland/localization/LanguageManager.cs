using System.Globalization;
using System.Xml.Linq;

namespace Varoland;

/// <summary>The game's texts in the player's language.</summary>
public sealed class LanguageManager
{
    readonly Dictionary<string, string> texts = [];

    public LanguageManager()
    {
        string code = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "de" ? "de-DE" : "en-GB";
        string file = Path.Combine(AppContext.BaseDirectory, "content", "Strings", $"Strings_{code}.xml");
        foreach (var text in XDocument.Load(file).Root!.Elements("string"))
            texts[(string)text.Attribute("name")!] = string.Concat(text.Nodes()).Replace("\\n", "\n");
    }

    public static LanguageManager GetInstance() => Host.Current.State<LanguageManager>();

    /// <summary>The text of a key; empty when there is none.</summary>
    public static string GetString(string key)
    {
        if (GetInstance().texts.TryGetValue(key, out string? text)) return text;
        Host.Current.Log.Once($"String resource with key \"{key}\" could not found!");
        return "";
    }
}
