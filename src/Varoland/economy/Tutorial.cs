namespace Varoland;

/// <summary>The first steps of a new player, and whether one of them is being taught.</summary>
public static class Tutorial
{
    static AchievableManager? Achievables => AchievableManager.GetInstance();

    /// <summary>There is still something to learn at this level of the market.</summary>
    public static bool IsActive => Achievables?.IsPendingTutorial ?? false;

    public static bool IsCurrent(AchievableTag tag) => IsActive && Achievables!.CurrentQuest?.Tag == tag;
    public static bool IsPending(AchievableTag tag) => Achievables?.TutorialQuests.Find(q => q.Tag == tag) is { IsPending: true };

    public static void Skip()
    {
        foreach (var step in Achievables!.TutorialQuests) step.Value = step.Trigger;
        ActorManager.GetInstance().Controller.Alive()?.IsSpawnEnabled = true;
        if (GameManager.GetInstance().Market?.Level > 1) Achievables.ValidateDaily();
        Achievables.NextQuest();
    }

    /// <summary>Teaches a step and all later ones once more.</summary>
    public static void Reset(AchievableTag tag)
    {
        foreach (var step in Achievables!.TutorialQuests) step.Value = step.Tag < tag ? step.Trigger : 0;
        ActorManager.GetInstance().Controller.Alive()?.IsSpawnEnabled = tag > AchievableTag.TUTORIAL_QUEST_SHELF
            || GameManager.GetInstance().Market?.Level > 1;
        Achievables.NextQuest();
        GameManager.GetInstance().Market?.Observer.ValidateNewQuestDialog();
    }
}
