namespace Varoland;

/// <summary>The first steps of a new player.</summary>
public static class Tutorial
{
    /// <summary>The step is still to be done. People come as soon as there is something to buy.</summary>
    public static bool IsPending(AchievableTag tag) =>
        tag == AchievableTag.TUTORIAL_QUEST_SHELF && ElementManager.GetInstance()?.GetElements<Shelf>() is not { Count: > 0 };
}
