using System.Globalization;

namespace Varoland;

/// <summary>Everything that comes with the game: templates, texts, names and colours.</summary>
public sealed class ResourceManager
{
    public const string FONT_REGULAR = "Bold";
    public const string FONT_BOLD = "ExtraBold";
    public const string FONT_ITALIC = "Black";

    sealed class PaletteColor : Entity
    {
        public SColor Color { get; set; }
    }

    readonly Dictionary<Language, StringTable?> tables = [];
    readonly Dictionary<string, string[]> names = [];
    Dictionary<string, Color>? colors;
    List<SlideShow>? slideShows;

    public static ResourceManager GetInstance() => Host.Current.State<ResourceManager>();

    /// <summary>Builds an object template below a parent; nothing when there is no such template.</summary>
    public static Func<SceneObject, SceneObject>? GetPrefab(string path) =>
        Host.Current.Templates.Has(path) ? parent => Host.Current.Templates.Build(path, parent)! : null;

    /// <summary>The one record of a content file; nothing when there is no such file.</summary>
    public static T? GetScriptable<T>(string path)
        where T : class, new()
    {
        if (File.Exists(Path.Combine(ContentReader.Folder, path + ".json")))
            return ContentReader.Read<T>(path)[0];
        Host.Current.Log.Once($"There is no {path}");
        return null;
    }

    // ---- colours ----

    /// <summary>A colour of the palette by its name; magenta when it has none.</summary>
    public static Color GetColor(string name)
    {
        var resources = GetInstance();
        resources.colors ??= ContentReader.Read<PaletteColor>("Scriptables/Colors").ToDictionary(c => c.ID!, c => (Color)c.Color);
        if (resources.colors.TryGetValue(name, out var color))
            return color;
        Host.Current.Log.Once($"There is no colour {name}");
        return Color.Magenta;
    }

    public static SlideShow? GetSlideShow(SlideShowTag type)
    {
        var resources = GetInstance();
        resources.slideShows ??= ContentReader.Read<SlideShow>("Scriptables/SlideShows");
        return resources.slideShows.Find(s => s.Type == type);
    }

    // ---- texts ----

    public string GetString(string key, Language language)
    {
        int count = Enum.GetValues<Language>().Length;
        // A language whose table is damaged begins with the first of all.
        int first = GetTextAsset(language) == null ? 0 : (int)language;
        if (GetTextAsset((Language)first)?.Find(key) is { } text)
            return text;
        // A regional table lacks what it shares, and some languages have none: both read a familiar one, not the next in line.
        if (
            (language.IsRegional() || GetTextAsset(language) is { Texts.Count: 0 })
            && GetTextAsset(language.GetStandIn())?.Find(key) is { } familiar
        )
            return familiar;
        for (int i = 1; i <= count; i++)
            if (GetTextAsset((Language)(((int)language + i) % count))?.Find(key) is { } other)
                return other;
        Host.Current.Log.Once($"String resource with key \"{key}\" could not found!");
        return "";
    }

    public StringTable? GetTextAsset(Language language)
    {
        if (tables.TryGetValue(language, out var known))
            return known;
        return tables[language] = Read(language);
    }

    static StringTable? Read(Language language)
    {
        string code = language.GetResourceCode()!;
        string built = Path.Combine(ContentReader.Folder, "Strings", $"Strings_{code}.xml");
        if (OverrideOf(language) is { } given && File.Exists(given))
        {
            if (StringTable.TryParse(File.ReadAllText(given)) is { } table)
                return table;
            if (!File.Exists(built))
                return null;
        }
        return File.Exists(built) ? StringTable.TryParse(File.ReadAllText(built)) : new StringTable();
    }

    /// <summary>Texts that take the place of a language's own.</summary>
    static string? OverrideOf(Language language) =>
        Host.Current.Options.DataFolder is { } folder ? Path.Combine(folder, "translations", language.GetResourceCode() + ".xml") : null;

    /// <summary>They hold for one run.</summary>
    public static void DeleteOverride(Language language)
    {
        if (OverrideOf(language) is { } path && File.Exists(path))
            File.Delete(path);
    }

    public static CultureInfo CultureOf(Language language) => CultureInfo.GetCultureInfo(language.GetResourceCode()!);

    // ---- names of people ----

    public static string[] GetNames(CustomerGroup type, bool isMale) => GetInstance().NamesOf($"names_customer_t{(int)type}_{Sex(isMale)}");

    public static string[] GetStaffNames(bool isMale) => GetInstance().NamesOf($"names_staff_{Sex(isMale)}");

    static string Sex(bool isMale) => isMale ? "male" : "female";

    string[] NamesOf(string key)
    {
        if (names.TryGetValue(key, out string[]? known))
            return known;
        return names[key] = LanguageManager.GetString(key).Split(';', StringSplitOptions.RemoveEmptyEntries);
    }
}
