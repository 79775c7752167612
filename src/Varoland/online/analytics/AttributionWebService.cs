namespace Varoland;

/// <summary>A start of the game. Nothing tells who plays.</summary>
public sealed class JsonStart
{
    public string AppToken { get; init; } = "";
    public string Environment { get; } = "production";
    public string Version { get; } = Game.Version;
    public bool IsFirst { get; init; }
}

/// <summary>
/// Tells a service of its own of each start, so that whoever advertises the game learns how many came. As long as no service is named, or no
/// token of the app, it tells nobody.
/// </summary>
public sealed class AttributionWebService() : VaroWebService(ENDPOINT)
{
    public const string ENDPOINT = "ATTRIBUTION";
    const string PATH = "starts";
    const string KEY_KNOWN = "Attribution_Known";

    public string AppToken { get; init; } = Endpoints.GetAppToken(ENDPOINT);

    /// <summary>Somebody hears of starts.</summary>
    public bool IsListening => AppToken != "" && !IsNowhere(GetUri(PATH));

    public void ReportStart()
    {
        if (!IsListening)
            return;
        var start = new JsonStart { AppToken = AppToken, IsFirst = !TheOptions.GetBool(KEY_KNOWN) };
        // What nobody heard of is still the first.
        Send(
            "POST",
            PATH,
            null,
            WireFormat.Write(start),
            static (code, _, _, _) =>
            {
                if (IsSuccess(code))
                    TheOptions.SetBool(KEY_KNOWN, true);
            },
            isSecret: true
        );
    }
}
