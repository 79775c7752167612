namespace Varoland;

/// <summary>The first steps of a new player: so far a shelf with goods, as people come for something to buy.</summary>
public static class Tutorial
{
    public static bool IsPending(AchievableTag tag) =>
        tag == AchievableTag.TUTORIAL_QUEST_SHELF && ElementManager.GetInstance()?.GetElements<Shelf>().Exists(static s => !s.IsBlank) != true;

    /// <summary>The next step to do.</summary>
    public static bool IsCurrent(AchievableTag tag) => IsPending(tag);
}
