using System.Text;

namespace Varoland;

/// <summary>How tools that bring tables into the content lists read them. Only they use it: the running game reads no tables.</summary>
public sealed class CsvHelperSettings
{
    static readonly CsvHelperSettings _instance = new();

    public static CsvHelperSettings Instance => _instance;

    public string Separator { get; set; } = ";";
    public Encoding Encoding { get; set; } = Encoding.Default;
}
