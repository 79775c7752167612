/*
 * Checks a folder of string tables and returns what it finds as lines of text. Run reads each
 * table, finds its language by the file name, looks for missing or needless keys, and lets a Rules
 * object for that culture check each text. Rules.Check judges the raw text first, then fills it
 * with sample numbers through TextGaps, so that CheckReading sees each wording a player could get.
 * XML that can't be parsed becomes a line in the result, and the run goes on.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Varoland;

/// <summary>Compares every string table with the English one, and every text with the rules of its language and the room on the screen.</summary>
public static partial class TextCheck
{
    const string SOURCE = "Strings_en-GB.xml";

    /// <summary>Whole numbers up to this one need all forms that a language has.</summary>
    const int EVERY_FORM = 200;

    /// <summary>The first pattern found in a key gives the most characters its text may have, in any language.</summary>
    static readonly (string Key, int Most)[] Limits =
    [
        (@"^names_|_(impress|data)_text$", 4000),
        (@"^ui_main_menu_help_\d+_text$", 480),
        (@"^ui_(hud|main_menu_tab|social_menu_tab|inventory_toggle)_", 14),
        (@"^general_button_|_(button|btn)_|_apply$|_purchase$|_market_upgrade$|_max_level_reached$", 26),
        (@"^units_", 9),
        (@"^feelingHistory_|^farewell_label$", 40),
        (@"_title(_|$)|_header$|_suffix_m\d$", 32),
        (@"^social_inbox_hint_", 90),
        (@"^(push_reminder|slideshow|help)_", 150),
        (@"_(message|hint|text|error|dialog)(_|$)|^story_|^dialog_sign_in|^homebranch_(end|newStore)|^farewell_body$", 200),
        (@"^general_error|_(welcome|done|empty|code|used|instruction)$|^ui_supplier_menu_", 100),
        ("", 36),
    ];

    /// <summary>What opens and closes a quotation.</summary>
    static readonly Dictionary<string, string> Quotes = new()
    {
        ["bg"] = "„“",
        ["cs"] = "„“",
        ["da"] = "””",
        ["de"] = "„“",
        ["de-CH"] = "«»",
        ["el"] = "«»",
        ["en"] = "“”",
        ["es"] = "«»",
        ["fi"] = "””",
        ["fr"] = "«»",
        ["hu"] = "„”",
        ["it"] = "“”",
        ["lt"] = "„“",
        ["nl"] = "“”",
        ["pt"] = "“”",
        ["ro"] = "„”",
        ["sk"] = "„“",
        ["sv"] = "””",
    };

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Placeholder { get; }

    /// <summary>
    /// Matches only this exact spacing. Each match counts as one choice in Rules.Check.
    /// </summary>
    [GeneratedRegex(@"\{\d, plural, ")]
    private static partial Regex Choice { get; }

    /// <summary>
    /// In "{0, plural, one {{0} shelf} other {{0} shelves}}" this finds "one" and "other". The "of"
    /// in "{0} of {1}" matches too, which does no harm, as Check looks up only the names in
    /// AllForms.
    /// </summary>
    [GeneratedRegex(@"(?<=(plural,|\}) )\w+(?= \{)")]
    private static partial Regex FormName { get; }

    /// <summary>
    /// The escapes a text may hold. Check removes them, and a backslash that is left over is a
    /// fault.
    /// </summary>
    [GeneratedRegex("""\\n|\\"|\\u00(27|25)""")]
    private static partial Regex Escape { get; }

    [GeneratedRegex("[„“”«»]")]
    private static partial Regex Quote { get; }

    /// <summary>
    /// Straight quotes, long dashes, three full stops in a row, or two exclamation marks on one
    /// line.
    /// </summary>
    [GeneratedRegex("""['"–—]|\.\.\.|!.*!""")]
    private static partial Regex Foreign { get; }

    /// <summary>Before high marks and inside quotation marks stands a blank at which no line ends.</summary>
    [GeneratedRegex(@"[^\u00a0\u202f!?][»:;!?]|«[^\u00a0\u202f]")]
    private static partial Regex FrenchBlankMissing { get; }

    /// <summary>No Czech or Slovak line ends with a word of one letter.</summary>
    [GeneratedRegex(@"(?<![\w’])[aikosuvz] ", RegexOptions.IgnoreCase)]
    private static partial Regex LooseLetter { get; }

    /// <summary>The faults, one a line.</summary>
    public static List<string> Run(string folder)
    {
        var faults = new List<string>();
        var source = Read(Path.Combine(folder, SOURCE), faults);
        foreach (string file in Directory.GetFiles(folder, "Strings_*.xml").Order())
        {
            string name = Path.GetFileName(file);
            // The cast to a nullable type makes FirstOrDefault give null when no name fits,
            // instead of the enum's default value, which would pass for a real language.
            var language = Enum.GetValues<Language>().Cast<Language?>().FirstOrDefault(l => name == NameOf(l!.Value));
            if (language is not { } known)
            {
                faults.Add($"{name}: belongs to no language");
                continue;
            }
            var table = name == SOURCE ? source : Read(file, faults);
            if (!known.IsRegional())
                faults.AddRange(source.Keys.Except(table.Keys).Select(key => $"{name}: {key}: missing"));
            else
            {
                var shared = Read(Path.Combine(folder, NameOf(known.GetStandIn())), faults);
                // Has to run before the shared texts are added below, or each of them would be
                // reported as needless.
                faults.AddRange(
                    table
                        .Where(t => shared.GetValueOrDefault(t.Key) == t.Value)
                        .Select(t => $"{name}: {t.Key}: needless, all speakers share it")
                );
                // What it takes over has to suit its own rules, too.
                foreach (var (key, text) in shared)
                    table.TryAdd(key, text);
            }
            var rules = new Rules(ResourceManager.CultureOf(known));
            // Distinct, because several readings of one text often show the same fault.
            foreach (var (key, text) in table)
                faults.AddRange(
                    rules.Check(key, text, source.GetValueOrDefault(key)).Distinct().Select(fault => $"{name}: {key}: {fault}")
                );
        }
        return faults;
    }

    static string NameOf(Language language) => $"Strings_{language.GetResourceCode()}.xml";

    /// <summary>
    /// The first entry of a name wins, and an entry without a name goes under "". If the XML can't
    /// be parsed the table comes back empty, so its keys then count as missing, too.
    /// </summary>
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

    /// <summary>
    /// Sorted and without repeats, so word order is free: "{1} of {0}, {1}" gives "{0} {1}".
    /// </summary>
    static string PlaceholdersOf(IEnumerable<string> texts) =>
        string.Join(" ", texts.SelectMany(static t => Placeholder.Matches(t)).Select(static m => m.Value).Distinct().Order());

    /// <summary>What one language asks of its texts.</summary>
    sealed class Rules
    {
        static readonly string[] AllForms = ["zero", "one", "two", "few", "many", "other"];

        readonly CultureInfo culture;
        readonly TextGaps gaps;

        /// <summary>The forms that go with whole numbers, each with a number that takes it.</summary>
        readonly Dictionary<string, int> forms = [];

        public Rules(CultureInfo culture)
        {
            this.culture = culture;
            // Writes each gap back as its own mark, {0} as "{0}", so that a filled text still
            // shows which placeholders it uses.
            gaps = new(culture, static (name, _, _) => $"{{{name}}}");
            // Each form's text is its own name, so filling this with a number tells which form the
            // language takes. TryAdd keeps the first number for each: in English 1 stands for
            // "one" and 2 for "other".
            string asked = $"{{0, plural, {string.Join(" ", AllForms.Select(static f => $"{f} {{{f}}}"))}}}";
            for (int number = 1; number <= EVERY_FORM; number++)
                forms.TryAdd(gaps.Fill(asked, number), number);
        }

        public IEnumerable<string> Check(string key, string text, string? source)
        {
            if (source == null)
                yield return "not in the English table";
            if (text.Contains('\n') || Escape.Replace(text, "").Contains('\\'))
                yield return @"unknown escape or a real line break (write \n)";
            int choices = Choice.Count(text);
            var found = FormName.Matches(text).CountBy(static m => m.Value).ToDictionary();
            // Each form the language needs must appear once per choice, and the others not at all.
            // With one choice in an English text, a "few" is as wrong as a missing "one".
            if (choices > 0 && AllForms.Any(f => found.GetValueOrDefault(f) != (forms.ContainsKey(f) ? choices : 0)))
                yield return $"has other forms than {string.Join(", ", forms.Keys)}";
            // One sample number per form goes into gaps {0} to {3} alike. A text without choices
            // leaves a single reading. One that Fill can't read comes back unchanged, and its
            // stray braces are caught in CheckReading.
            string[] readings = [.. forms.Values.Select(n => gaps.Fill(text, n, n, n, n)).Distinct()];
            foreach (string reading in readings)
            foreach (string fault in CheckReading(key, reading))
                yield return fault;
            if (source == null)
                yield break;
            // The placeholders of all readings count together, so a form may leave out its number,
            // as "one shelf" does, if another form has it.
            string filled = PlaceholdersOf(readings),
                wanted = PlaceholdersOf([source]);
            if (filled != wanted)
                yield return $"placeholders [{filled}] instead of [{wanted}]";
            // Texts with gaps are spared the full stop rules. The blank tests also make sure that
            // both texts have a last character for the [^1] below.
            if (source.Contains('{') || source.Trim() == "" || text.Trim() == "")
                yield break;
            if (char.IsLetterOrDigit(source[^1]) && text[^1] == '.')
                yield return "ends in a full stop, which the English text doesn’t";
            if (source[^1] == '.' && char.IsLetterOrDigit(text[^1]))
                yield return "lacks its full stop";
        }

        IEnumerable<string> CheckReading(string key, string text)
        {
            if (text.Trim() == "")
                yield return "empty";
            if (text != text.Trim() || text.Contains("  "))
                yield return "needless spaces";
            if (Placeholder.Replace(text, "").AsSpan().ContainsAny('{', '}'))
                yield return "broken placeholder";
            // The first match wins, so the order of Limits matters: a key such as
            // "general_button_x_text" gets 26, not the 200 of "_text". The empty pattern at the
            // end fits any key, so First finds one.
            int most = Limits.First(l => Regex.IsMatch(key, l.Key)).Most;
            if (text.Length > most)
                yield return $"{text.Length} characters, at most {most}";
            // The full culture name goes before the bare language: de-CH gets «», other German
            // cultures fall back to „“, and a language not listed gets “”.
            string own = Quotes.GetValueOrDefault(culture.Name) ?? Quotes.GetValueOrDefault(culture.TwoLetterISOLanguageName, "“”"),
                quoted = string.Concat(Quote.Matches(text).Select(static m => m.Value));
            // The marks are joined without the words between them, so proper pairs vanish and
            // whatever is left is wrong or unpaired.
            if (quoted.Replace(own, "") != "")
                yield return $"quotation marks {quoted} instead of {own}";
            if (Foreign.Match(text) is { Success: true } mark)
                yield return $"a mark that the game doesn’t use: {mark.Value}";
            if (culture.TwoLetterISOLanguageName == "es" && (Count('¿') != Count('?') || Count('¡') != Count('!')))
                yield return "¿ or ¡ is missing";
            if (culture.Name == "de-CH" && text.Contains('ß'))
                yield return "ß, which Switzerland writes as ss";
            // Keys that start with "names_" are exempt. An ordinary blank before "!" is a fault as
            // well, since the pattern accepts only the two kinds that don't break.
            if (
                culture.TwoLetterISOLanguageName == "fr"
                && !key.StartsWith("names_")
                && FrenchBlankMissing.Match(text) is { Success: true } place
            )
                yield return $"no firm blank at “{place.Value}”";
            if (
                culture.TwoLetterISOLanguageName is "cs" or "sk"
                && !key.StartsWith("names_")
                && LooseLetter.Match(text) is { Success: true } letter
            )
                yield return $"no firm blank after “{letter.Value.Trim()}”";

            int Count(char mark) => text.AsSpan().Count(mark);
        }
    }
}
