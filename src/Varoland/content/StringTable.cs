using System.Xml;

namespace Varoland;

/// <summary>The texts of one language.</summary>
public sealed class StringTable
{
    readonly Dictionary<string, string> texts = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, string> Texts => texts;

    public string? Find(string key) => texts.GetValueOrDefault(key);

    /// <summary>Nothing when the text is no valid table.</summary>
    public static StringTable? TryParse(string xmlText)
    {
        var document = new XmlDocument { XmlResolver = null };
        try
        {
            using var reader = XmlReader.Create(new StringReader(xmlText), new() { DtdProcessing = DtdProcessing.Prohibit });
            document.Load(reader);
        }
        catch (XmlException)
        {
            Host.Current.Log.Warning("ResourceManager.TryParseXml: String does not contain valid XML");
            return null;
        }
        var table = new StringTable();
        foreach (XmlElement entry in document.SelectNodes("resources/string")!)
            table.texts.TryAdd(entry.GetAttribute("name"), Decode(entry.InnerXml));
        return table;
    }

    // In this order: what an escape gives may be the start of the next.
    static string Decode(string text) =>
        text.Replace("\\n", "\n")
            .Replace("\\\"", "\"")
            .Replace("&amp;", "&")
            .Replace("&lt;", "<")
            .Replace("&gt;", ">")
            .Replace("\\u0027", "'")
            .Replace("\\u0025", "%");
}
