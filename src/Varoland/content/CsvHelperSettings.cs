using System.Text;

namespace Varoland;

/// <summary>How the content tools read tables; the game itself reads none.</summary>
public sealed class CsvHelperSettings
{
    static readonly CsvHelperSettings _instance = new();

    public static CsvHelperSettings Instance => _instance;

    public string Separator { get; set; } = ";";
    public Encoding Encoding { get; set; } = Encoding.Default;
}
