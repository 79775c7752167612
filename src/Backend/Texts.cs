using System.Collections.Concurrent;
using System.Xml.Linq;

namespace Backend;

/// <summary>The game's own texts, for pages that its players see.</summary>
sealed class Texts
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "Strings");
    static readonly string[] Tables = Directory.GetFiles(Folder, "Strings_*.xml");

    /// <summary>Reading them takes long, and anybody can ask for a page again and again.</summary>
    static readonly ConcurrentDictionary<string, Texts> Known = [];

    readonly Dictionary<string, string> texts = [];

    Texts(string table)
    {
        Language = table[..2];
        // Regional tables hold only what differs; the largest one of the language has it all.
        foreach (
            var file in new DirectoryInfo(Folder)
                .GetFiles($"Strings_{Language}-*.xml")
                .OrderByDescending(f => f.Name.Contains(table))
                .ThenByDescending(static f => f.Length)
        )
        foreach (var text in XDocument.Load(file.FullName).Descendants("string"))
            texts.TryAdd((string)text.Attribute("name")!, text.Value);
    }

    /// <summary>In two letters.</summary>
    public string Language { get; }

    public string this[string key] => texts.GetValueOrDefault(key) ?? key;

    /// <summary>Those that are read in a country, given by its two letters.</summary>
    public static Texts Of(string? country) => Known.GetOrAdd(TableOf(country), static table => new(table));

    /// <summary>Whatever is asked for, it is one of few.</summary>
    public static string TableOf(string? country)
    {
        bool isCountry = country is { Length: 2 } && country.All(char.IsAsciiLetter);
        string? file = isCountry
            ? Array.Find(Tables, t => t.EndsWith($"-{country!.ToUpperInvariant()}.xml", StringComparison.Ordinal))
            : null;
        return file == null ? "en-GB" : Path.GetFileNameWithoutExtension(file)["Strings_".Length..];
    }
}
