using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Varoland;

/// <summary>Compares every string table with the English one, and every text with the room it has on the screen.</summary>
public static partial class TextCheck
{
    const string Source = "Strings_en-GB.xml";

    /// <summary>The first pattern found in a key gives the most characters its text may have, in any language.</summary>
    static readonly (string Key, int Most)[] Limits =
    [
        (@"^names_|_(impress|data)_text$|^farewell_body$", 4000),
        (@"^ui_main_menu_help_\d+_text$", 480),
        (@"^ui_(hud|main_menu_tab|social_menu_tab|inventory_toggle)_", 14),
        (@"^general_button_|_(button|btn)_|_apply$|_purchase$|_market_upgrade$|_max_level_reached$", 26),
        (@"^units_", 9),
        (@"^feelingHistory_|^farewell_label$", 40),
        (@"_title(_|$)|_header$|_suffix_m\d$", 32),
        (@"^social_inbox_hint_", 90),
        (@"^(push_reminder|slideshow|help)_", 150),
        (@"_(message|hint|text|error|dialog)(_|$)|^story_|^dialog_sign_in|^homebranch_(end|newStore)", 200),
        (@"^general_error|_(welcome|done|empty|code|used|instruction)$|^ui_supplier_menu_", 100),
        ("", 36),
    ];

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Placeholder { get; }

    [GeneratedRegex("""\\n|\\"|\\u00(27|25)""")]
    private static partial Regex Escape { get; }

    /// <summary>The faults, one a line.</summary>
    public static List<string> Run(string folder)
    {
        var faults = new List<string>();
        var source = Read(Path.Combine(folder, Source), faults);
        foreach (string file in Directory.GetFiles(folder, "Strings_*.xml").Order())
        {
            var table = Path.GetFileName(file) == Source ? source : Read(file, faults);
            string name = Path.GetFileName(file);
            bool isRegional = Enum.GetValues<Language>().Any(l => l.IsRegional() && name == $"Strings_{l.GetResourceCode()}.xml");
            if (!isRegional)
                faults.AddRange(source.Keys.Except(table.Keys).Select(key => $"{name}: {key}: missing"));
            foreach (var (key, text) in table)
                faults.AddRange(Check(key, text, source.GetValueOrDefault(key)).Select(fault => $"{name}: {key}: {fault}"));
        }
        return faults;
    }

    static Dictionary<string, string> Read(string file, List<string> faults)
    {
        var texts = new Dictionary<string, string>();
        try
        {
            foreach (var entry in XDocument.Load(file, LoadOptions.PreserveWhitespace).Descendants("string"))
                if (!texts.TryAdd((string?)entry.Attribute("name") ?? "", entry.Value))
                    faults.Add($"{Path.GetFileName(file)}: {(string?)entry.Attribute("name")} appears twice");
        }
        catch (XmlException e)
        {
            faults.Add($"{Path.GetFileName(file)}: not valid XML: {e.Message}");
        }
        return texts;
    }

    static IEnumerable<string> Check(string key, string text, string? source)
    {
        if (source == null)
            yield return "not in the English table";
        if (text.Trim() == "")
            yield return "empty";
        if (text != text.Trim() || text.Contains("  "))
            yield return "needless spaces";
        if (text.Contains('\n') || Escape.Replace(text, "").Contains('\\'))
            yield return @"unknown escape or a real line break (write \n)";
        if (Placeholder.Replace(text, "").AsSpan().ContainsAny('{', '}'))
            yield return "broken placeholder";
        if (source != null && PlaceholdersOf(text) is var found && found != PlaceholdersOf(source))
            yield return $"placeholders [{found}] instead of [{PlaceholdersOf(source)}]";
        int most = Limits.First(l => Regex.IsMatch(key, l.Key)).Most;
        if (text.Length > most)
            yield return $"{text.Length} characters, at most {most}";
    }

    static string PlaceholdersOf(string text) => string.Join(" ", Placeholder.Matches(text).Select(m => m.Value).Distinct().Order());
}
