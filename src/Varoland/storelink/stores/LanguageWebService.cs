using System.Globalization;

namespace Varoland;

/// <summary>The products that can be scanned. Anybody may ask for them, so nothing is signed.</summary>
public sealed class LanguageWebService() : WebService(VaroWebService.ENDPOINT_LIVE)
{
    public const string API_PATH_EAN = "ean";

    /// <summary>The products of a country, if they changed since the stamp.</summary>
    public void GetEanList(CountryCode countryCode, int lastModDate, OnResponseListener listener) =>
        CreateRequest(GetUri(API_PATH_EAN, VaroWebService.QUERY_PARAMETER_COUNTRY_CODE + countryCode), (request, answer) =>
                HandleResponse(request, answer, listener, lastModDate)
            )
            .AddHeader(HEADER_FIELD_LAST_MOD_DATE, lastModDate.ToString(CultureInfo.InvariantCulture))
            .Send();

    public void GetEanIcon(EANEntity ean, OnResponseListener listener) =>
        CreateRequest(new Uri(ean.IconUrl, UriKind.Absolute), (request, answer) => HandleResponse(request, answer, listener)).Send();
}
