namespace Varoland;

/// <summary>The kinds of special events; keys, texts and reports use the numbers.</summary>
public enum SpecialEventTag
{
    PUG_HUNT = 1,
    TREASURE_HUNT,
    CLEANING_DAY,
    SCREEN_POLLUTION,
    RUSH_HOUR,
    SHOPPING_SPREE,
    TOMBOLA,
    CARNEVAL,
}

public static class SpecialEventTagExtensions
{
    const string KEY = "VV6ZvNME4f_";

    static readonly float[] ByLevel = [60, 90, 120, 135, 150];

    /// <summary>Seconds that a market of some level has for it.</summary>
    public static float GetDuration(this SpecialEventTag type, int marketLevel) =>
        type switch
        {
            SpecialEventTag.TREASURE_HUNT => 75 + 15 * marketLevel,
            SpecialEventTag.SCREEN_POLLUTION => marketLevel switch
            {
                1 => 90,
                2 => 60,
                _ => 45,
            },
            SpecialEventTag.RUSH_HOUR => 180 * marketLevel,
            SpecialEventTag.SHOPPING_SPREE => 105 * marketLevel + 105,
            SpecialEventTag.TOMBOLA => 30 * marketLevel + 179,
            SpecialEventTag.CARNEVAL => 210,
            SpecialEventTag.PUG_HUNT or SpecialEventTag.CLEANING_DAY => marketLevel is >= 1 and <= 5
                ? ByLevel[marketLevel - 1]
                : 60 * marketLevel,
        };

    public static string GetKey(this SpecialEventTag tag) => KEY + (int)tag;

    /// <summary>The player has not met this kind yet.</summary>
    public static bool IsHintAcive(this SpecialEventTag tag) => TheOptions.GetBool(tag.GetKey(), true);

    public static void SetHintActive(this SpecialEventTag tag, bool active) => TheOptions.SetBool(tag.GetKey(), active);
}
