namespace Varoland;

public enum SeasonTag
{
    SUMMER,
    WINTER,
    SPRING,
    FALL,
}

/// <summary>The season outside the market is the player's own.</summary>
public sealed class SeasonManager : Component
{
    public static SeasonTag GetCurrentSeason() => (SeasonTag)Options.GetInstance().GetInt(Option.CURRENT_SEASON);

    public static void SetCurrentSeason() => SetCurrentSeason(GetCurrentSeasonByDate());

    public static void SetCurrentSeason(SeasonTag season) => Options.GetInstance().SetInt(Option.CURRENT_SEASON, (int)season);

    static SeasonTag GetCurrentSeasonByDate() => (Time.Local.Month * 100 + Time.Local.Day) switch
    {
        >= 1221 or < 320 => SeasonTag.WINTER,
        >= 923 => SeasonTag.FALL,
        >= 621 => SeasonTag.SUMMER,
        _ => SeasonTag.SPRING,
    };
}
