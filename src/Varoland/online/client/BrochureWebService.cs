/*
 * Asks with a single GET for the brochure near a place and hands the text of the answer on as the
 * link. The country code goes out in lower case. The coordinates have up to seven significant
 * digits and are written in the invariant culture, so that no decimal comma of the player's
 * language gets into the query. The callback gets null whenever Report doesn't return true.
 */
using System.Globalization;

namespace Varoland;

/// <summary>The chain's brochure of the week.</summary>
public sealed class BrochureWebService : VaroWebService
{
    public const string API_PATH_BROCHURE = "brochure";

    /// <summary>Its link, for the stores around a place.</summary>
    public void LoadLatestBrochure(CountryCode countryCode, float latitude, float longitude, Action<string?>? callback) =>
        Send(
            "GET",
            API_PATH_BROCHURE,
            [
                QUERY_PARAMETER_COUNTRY_CODE + countryCode.ToString().ToLowerInvariant(),
                QUERY_PARAMETER_LATITUDE + latitude.ToString("G7", CultureInfo.InvariantCulture),
                QUERY_PARAMETER_LONGITUDE + longitude.ToString("G7", CultureInfo.InvariantCulture),
            ],
            null,
            (code, _, answer, _) =>
                callback?.Invoke(
                    Report(
                        code,
                        "New Brochure: " + answer?.Text,
                        "No brochure found for: " + countryCode,
                        "Failed to get brochure: " + countryCode
                    )
                        ? answer!.Text
                        : null
                ),
            isJson: false
        );
}
