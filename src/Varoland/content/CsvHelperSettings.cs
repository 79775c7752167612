using System.Text;

namespace Varoland;

/// <summary>How tables look that come from spreadsheets into the content lists.</summary>
public sealed class CsvHelperSettings
{
    static readonly CsvHelperSettings _instance = new();

    public static CsvHelperSettings Instance => _instance;

    public string Separator { get; set; } = ";";
    public Encoding Encoding { get; set; } = Encoding.Default;
}
