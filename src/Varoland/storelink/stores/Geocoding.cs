using System.Text.RegularExpressions;

namespace Varoland;

/// <summary>Asks a public service in which country a place lies.</summary>
static partial class Geocoding
{
    /// <summary>The game's start waits for it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Two letters, or nothing when it is unknown.</summary>
    public static void FindCountry(float latitude, float longitude, Action<string?> found)
    {
        var service = Endpoints.Get("GEOCODING");
        string query = FormattableString.Invariant($"reverse?format=jsonv2&lat={latitude:G7}&lon={longitude:G7}");
        var uri = new Uri($"{(service.UseHTTPS ? "https" : "http")}://{service.Host}/{service.Path}{query}");
        new HttpRequest(uri, "GET", null, (_, answer) => found(answer is { Status: 200 } ? Read(answer.Text) : null))
        {
            Timeout = Patience,
        }.Send();
    }

    static string? Read(string answer) => Country.Match(answer) is { Success: true } match ? match.Groups[1].Value : null;

    [GeneratedRegex("country_code\":\"+([a-z]{2})")]
    private static partial Regex Country { get; }
}
