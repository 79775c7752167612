namespace Varoland;

/// <summary>An event, a screen that was opened, or how long something took.</summary>
public sealed class JsonReport
{
    public JsonReport() { }

    public JsonReport(TrackingCategory category, TrackingAction action) => (Category, Action) = (category.ToString(), action.ToString());

    public string Version { get; } = Game.Version;
    public string? Category { get; init; }
    public string? Action { get; init; }
    public string? Label { get; init; }
    public string? Screen { get; init; }
    public string? Timing { get; init; }
    public long? Value { get; init; }

    /// <summary>The number of the dimension by which the report is sorted.</summary>
    public int? Dimension { get; init; }

    public string? DimensionValue { get; init; }
}

/// <summary>Takes reports to a service of their own, which counts them. As long as none is named, they go nowhere.</summary>
public sealed class ReportWebService() : VaroWebService(ENDPOINT)
{
    public const string ENDPOINT = "ANALYTICS";
    const string PATH = "reports";

    /// <summary>Somebody counts.</summary>
    public bool IsListening => !IsNowhere(GetUri(PATH));

    public void Send(JsonReport report) => Send("POST", PATH, null, WireFormat.Write(report), static (_, _, _, _) => { });
}
