/*
 * Turns questions about stores into GET requests and hands the parsed answers to callbacks. The
 * public methods of the two sealed classes choose a path and a query and go through Get, which
 * sets the headers and sends. The answer comes back to a lambda that checks the status, parses the
 * text and calls the caller's callback. Null stands alike for a failure, for nothing new and for
 * text that can't be read, so the value alone doesn't tell them apart. GetGeoLocationByCountry is
 * the one that can call back twice for one question.
 */
using System.Globalization;

namespace Varoland;

/// <summary>Asks the server about the chain's stores. Every question is signed, and answered also when its asker is out of sight.</summary>
public abstract class StoreWebService() : WebService(GameManager.DEBUG_BUILD ? VaroWebService.ENDPOINT_TEST : VaroWebService.ENDPOINT_LIVE)
{
    protected static string Of(CountryCode code) => VaroWebService.QUERY_PARAMETER_COUNTRY_CODE + code.ToString().ToLowerInvariant();

    /// <summary>
    /// A null query sends no parameters, and a null lastModified leaves the question unconditional.
    /// The answer itself may be null, so each lambda passed in has to check for that first.
    /// </summary>
    protected void Get(string path, string? query, DateTimeOffset? lastModified, Action<WebAnswer?> answered)
    {
        var request = new HttpRequest(GetUri(path, query is null ? [] : [query]), "GET", null, (_, answer) => answered(answer)).AddHeader(
            HEADER_FIELD_AUTHORIZATION,
            Security.GetAuthHeader("")
        );
        // The R format writes the moment in GMT, as HTTP dates need: 14:00 at +02:00 goes out as
        // 12:00 GMT.
        if (lastModified is { } date)
            request.AddHeader(HEADER_FIELD_IF_MODIFIED_SINCE, date.ToString("R", CultureInfo.InvariantCulture));
        request.Send();
    }

    /// <summary>Lists come bare; nothing for what is none.</summary>
    protected static T? Read<T>(WebAnswer answer, bool isList)
        where T : class
    {
        var read = WireFormat.TryRead<T>(isList ? WireFormat.Wrap(answer.Text) : answer.Text);
        if (read == null)
            Log($"This is no {typeof(T).Name}: {answer.Text}");
        return read;
    }

    /// <summary>
    /// A missing header gives TryParse a null, which fails like an unreadable date, so both end as
    /// null.
    /// </summary>
    protected static DateTimeOffset? LastModified(WebAnswer answer) =>
        DateTimeOffset.TryParse(answer.Headers.GetValueOrDefault("Last-Modified"), CultureInfo.InvariantCulture, out var date)
            ? date
            : null;

    /// <summary>
    /// No answer at all counts as failed, though only a status from 400 up is logged. Once this
    /// returns false the answer can't be null, which is what the callers' "answer!" relies on.
    /// </summary>
    protected static bool HasFailed(WebAnswer? answer)
    {
        if (answer is { Status: >= 400 })
            Log($"{answer.Reason} ({answer.Status})");
        return answer is not { Status: < 400 };
    }
}

/// <summary>Where the stores of a country are.</summary>
public sealed class LocationWebService : StoreWebService
{
    static string ApiPathGeoLocationList => "geolocation/list";

    /// <summary>Nothing at once, so that what is known can be used, and then what is new.</summary>
    public void GetGeoLocationByCountry(
        CountryCode code,
        DateTimeOffset? lastModified,
        Action<GeoLocationDownloader.GeoLocationData?> callback
    ) => Get(ApiPathGeoLocationList, Of(code), lastModified, answer =>
        {
            if (HasFailed(answer))
            {
                callback(null);
                return;
            }
            // The first of two calls: a 200 with a body gives null here and the stores later
            // through Post. After a 204 or 304 without a body this null is the only call.
            if (answer!.Status is 200 or 204 or 304)
                callback(null);
            // Parsing is put off with Post, so it isn't part of the call above. This second
            // callback can bring null too, when the text or the date can't be read.
            if (answer.Body.Length > 0)
                Host.Current.Post(() => callback(Read(answer, code)));
        });

    static GeoLocationDownloader.GeoLocationData? Read(WebAnswer answer, CountryCode code)
    {
        if (Read<GeoLocationDownloader.JsonGeoLocationList>(answer, isList: true)?.Data is not { } stores)
            return null;
        // Without a date the next request couldn't ask for what is newer.
        if (LastModified(answer) is not { } date)
            return null;
        return new()
        {
            CountryCode = code,
            LastModified = date,
            GeoData = [.. stores.Select(static s => s.ToLocation())],
        };
    }
}

/// <summary>The stores as homes of players: how they stand together, how they rank, and all about one of them.</summary>
public sealed class HomeBranchWebService : StoreWebService
{
    static string ApiPathHomeBranchGroup => "geolocation/groups";
    static string ApiPathStoreHighScore => "varobranches/highscore";
    static string ApiPathStoreInfo => "varobranches";

    public sealed class JsonHomeBranch
    {
        public List<HomeBranchDownloader.Groups>? Data { get; set; }
    }

    sealed class JsonHighScores
    {
        public List<StoreHighScore>? Data { get; set; }
    }

    public void GetHomeBranchGroupsByCountry(
        CountryCode code,
        DateTimeOffset? lastModified,
        Action<HomeBranchDownloader.HomeBranchData?> callback
    )
    {
        Log("Get Homebranch data");
        Get(ApiPathHomeBranchGroup, Of(code), lastModified, answer =>
        {
            if (answer != null)
            {
                Log($"Success: {answer.Status < 400}");
                Log($"response: {answer.Status} {answer.Reason}");
            }
            // Stricter than HasFailed: a 304 or an empty body also ends as null. An empty list in
            // the answer is still data and is passed on with a count of 0.
            var groups = answer is { Status: 200, Body.Length: > 0 } ? Read<JsonHomeBranch>(answer, isList: true)?.Data : null;
            if (groups != null)
                Log($"data: {groups.Count}");
            callback(
                groups == null
                    ? null
                    : new()
                    {
                        CountryCode = code,
                        LastModified = LastModified(answer!),
                        Groups = groups,
                    }
            );
        });
    }

    /// <summary>The week's points of the stores around one.</summary>
    public void GetStoreHighscore(string storeId, Action<List<StoreHighScore>?> callback) =>
        Get(ApiPathStoreHighScore, "varoBranchCode=" + storeId, null, answer =>
            callback(HasContent(answer, "Get Highscore Json: ") ? Read<JsonHighScores>(answer!, isList: true)?.Data : null)
        );

    public void GetStoreInfo(string storeId, Action<Store?> callback)
    {
        string path = $"{ApiPathStoreInfo}/{storeId}";
        Log($"request: {GetUri(path)}");
        Get(path, null, null, answer => callback(HasContent(answer, "") ? Read<Store>(answer!, isList: false) : null));
    }

    /// <summary>
    /// HasFailed must come first, as it rules out the null that the next line would trip over. True
    /// promises a body, not that it can be parsed.
    /// </summary>
    static bool HasContent(WebAnswer? answer, string what)
    {
        if (HasFailed(answer))
            return false;
        Log(what + answer!.Text);
        return answer.Status is not (204 or 304) && answer.Body.Length > 0;
    }
}
