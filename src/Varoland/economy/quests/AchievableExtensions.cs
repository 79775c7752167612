namespace Varoland;

public static class AchievableExtensions
{
    /// <summary>The first word of the tag's name, which texts and icons begin with.</summary>
    public static string GetTypeString(this AchievableTag tag) => tag.ToString().Split('_')[0].ToLowerInvariant();

    public static bool IsTutorial(this AchievableTag tag) => tag.GetTypeString() == "tutorial";

    public static bool IsTrophy(this AchievableTag tag) => tag.GetTypeString() == "trophy";

    public static bool IsQuest(this AchievableTag tag) => tag.GetTypeString() is "tutorial" or "quest";

    /// <summary>The market level at which a first step is taught; -1 for everything else.</summary>
    public static int GetMarketLevel(this AchievableTag tag) =>
        tag switch
        {
            >= AchievableTag.TUTORIAL_QUEST_SHELF and <= AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE => 1,
            AchievableTag.TUTORIAL_QUEST_STAFF_JOB or AchievableTag.TUTORIAL_QUEST_2_KINDS_FRUITS_AND_VEGGIES => 2,
            // Markets from before there were suppliers learn about them one level later.
            AchievableTag.TUTORIAL_QUEST_SUPPLIER => GameManager.LEGACY_SUPPLIER is >= 2 and <= 3 ? GameManager.LEGACY_SUPPLIER + 1 : 2,
            AchievableTag.TUTORIAL_QUEST_BAKING_STATION or AchievableTag.TUTORIAL_QUEST_BAKING_FILL_UP => 4,
            _ => -1,
        };
}
