namespace Varoland;

/// <summary>Talks to the game's own server. Every request is signed.</summary>
public abstract class VaroWebService(string endpointName = VaroWebService.ENDPOINT_LIVE) : WebService(endpointName)
{
    /// <summary>Others, such as the one that counts reports, needn't know whose request it is.</summary>
    readonly bool isGameServer = endpointName is ENDPOINT_LIVE or ENDPOINT_TEST;

    public const string ENDPOINT_TEST = "VARO_DEV";
    public const string ENDPOINT_LIVE = "VARO_LIVE";

    public const string API_PATH_POINTS = "points";
    public const string API_PATH_DATA = "data";
    public const string API_PATH_LEADERBOARD = "highscore";
    public const string API_PATH_LEADERBOARD_USER = "highscore/user";
    public const string API_PATH_LEADERBOARD_USER_DATA = "highscore/user/data";

    public const string HEADER_FIELD_CHECKSUM = "Checksum";
    const string HEADER_FIELD_KEY = "Player-Key";

    public const string QUERY_PARAMETER_ID = "id=";
    public const string QUERY_PARAMETER_USER_ID = "userId=";
    public const string QUERY_PARAMETER_SUB_ID = "subId=";
    public const string QUERY_PARAMETER_RANDOM = "isRandom=";
    public const string QUERY_PARAMETER_COUNTRY_CODE = "countryCode=";
    public const string QUERY_PARAMETER_LANGUAGE_CODE = "languageCode=";
    public const string QUERY_PARAMETER_MARKET_LEVEL = "marketStage=";
    public const string QUERY_PARAMETER_ALL_COUNTRIES = "allCountries=";
    public const string QUERY_PARAMETER_SEARCH_QUERY = "searchQuery=";
    public const string QUERY_PARAMETER_LATITUDE = "latitude=";
    public const string QUERY_PARAMETER_LONGITUDE = "longitude=";

    public const string FORM_DATA_SAVE_GAME = "savegame";
    public const string FORM_DATA_APP_VERSION = "appVersion";
    public const string FORM_DATA_TIMESTAMP = "saveGameDate";

    /// <summary>The status of an answer to what comes too late.</summary>
    protected const int CONFLICT = 409;

    /// <summary>
    /// Asks the server and hands its answer on. What has a body, and most of what has none, speaks of JSON. A secret body stays out of
    /// the log.
    /// </summary>
    protected void Send(
        string method,
        string path,
        string[]? query,
        string? body,
        OnResponseListener listener,
        bool isJson = true,
        bool isSecret = false
    )
    {
        var request = CreateRequest(
            GetUri(path, query),
            method,
            body,
            (request, answer) => HandleResponse(request, answer, listener),
            isSecret
        );
        if (isJson)
            request.AddHeader(HEADER_FIELD_CONTENT_TYPE, CONTENT_TYPE_APPLICATION_JSON);
        request.AddHeader(HEADER_FIELD_AUTHORIZATION, Security.GetAuthHeader(body ?? "")).Send();
    }

    protected override void Introduce(HttpRequest request)
    {
        if (isGameServer && PlayerKey.Of(request.Uri.Authority) is { } key)
            request.AddHeader(HEADER_FIELD_KEY, key);
    }

    protected override void OnHeard(HttpRequest request, bool hasAnswered)
    {
        // The player may have gone to another one meanwhile.
        if (isGameServer && request.Uri.Authority == Endpoint.Host)
            Contact.Current.Note(hasAnswered);
    }

    protected override void OnStranger() => ServerSearch.TellOfOtherKeys();

    protected static bool IsSuccess(ResponseCode code) => code is ResponseCode.SUCCESS or ResponseCode.NOT_MODIFIED;

    /// <summary>Says in the log how it went; true for a success.</summary>
    protected static bool Report(ResponseCode code, string success, string notFound, string failed)
    {
        Log(
            "Varo Service - "
                + (
                    IsSuccess(code) ? success
                    : code == ResponseCode.NOT_FOUND ? notFound
                    : failed
                )
        );
        return IsSuccess(code);
    }
}
