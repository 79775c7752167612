using System.Globalization;

namespace Varoland;

/// <summary>
/// Reports how the game is used, if the player agreed. A report names no player. Whether it arrives is nobody's concern here.
/// </summary>
public sealed class TrackingManager : Singleton<TrackingManager>
{
    const string KEY_CAN_SEND = "15f3X0gO90";

    readonly ReportWebService service = new();
    bool isStartKnown;

    public bool CanSend
    {
        get => TheOptions.GetBool(KEY_CAN_SEND);
        set => TheOptions.SetBool(KEY_CAN_SEND, value);
    }

    /// <summary>Hears of each start.</summary>
    public AttributionWebService Attribution { get; set; } = new();

    /// <summary>What the player agrees to leaves this computer.</summary>
    public bool HasListener => service.IsListening || Attribution.IsListening;

    /// <summary>Once a run, as soon as it is known whether the player agrees.</summary>
    public void LogStart()
    {
        if (!isStartKnown && CanSend)
            Attribution.ReportStart();
        isStartKnown = true;
    }

    public void LogEvent(TrackingCategory category, TrackingAction action) => Send(new(category, action));

    public void LogEvent(TrackingCategory category, TrackingAction action, TrackingLabel label) =>
        Send(new(category, action) { Label = label.ToString() });

    public void LogEvent(TrackingCategory category, TrackingAction action, TrackingLabel label, int value) =>
        Send(new(category, action) { Label = label.ToString(), Value = value });

    public void LogEvent(
        TrackingCategory category,
        TrackingAction action,
        TrackingLabel label,
        CustomDimension dimension,
        string dimensionValue
    ) =>
        Send(
            new(category, action)
            {
                Label = label.ToString(),
                Dimension = (int)dimension,
                DimensionValue = dimensionValue,
            }
        );

    public void LogQuest(QuestEntity quest, TrackingAction action, bool isDaily = false) =>
        LogEvent(
            TrackingCategory.QUEST,
            action,
            isDaily ? TrackingLabel.DAILYID : TrackingLabel.QUESTID,
            isDaily ? CustomDimension.DAILYID : CustomDimension.QUESTID,
            quest.ResId.ToString(CultureInfo.InvariantCulture)
        );

    public void LogScreen(ScreenName screenName) => Send(new() { Screen = screenName.ToString() });

    /// <summary>How long something took, in milliseconds.</summary>
    public void LogTiming(TimingCategoy category, TimingName timingName, long time) =>
        Send(
            new()
            {
                Category = category.ToString(),
                Timing = timingName.ToString(),
                Value = time,
            }
        );

    /// <summary>What became of an offer of films; of the one that was seen its short name and how many were before it.</summary>
    public void LogVideoCommercial(
        UIDialogAD.ClosedType closed,
        IEnumerable<string> links,
        string? usedLink = null,
        int? numberOf = null
    ) =>
        Send(
            new(
                TrackingCategory.VIDEOCOMMERCIAL,
                !string.IsNullOrEmpty(usedLink) ? TrackingAction.SUCCESS
                    : closed == UIDialogAD.ClosedType.Declined ? TrackingAction.DECLINED
                    : TrackingAction.ABORT
            )
            {
                Label = usedLink,
                Value = numberOf,
                Dimension = (int)CustomDimension.COMMERCIALVIDEOLIST,
                DimensionValue = string.Join(',', links),
            }
        );

    void Send(JsonReport report)
    {
        if (CanSend)
            service.Send(report);
    }
}
