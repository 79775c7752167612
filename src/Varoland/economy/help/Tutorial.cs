namespace Varoland;

/// <summary>The first steps of a new player, and whether one of them is being taught.</summary>
public static class Tutorial
{
    const float NEW_QUEST_DELAY = 1.5f;

    static AchievableManager Achievables => AchievableManager.GetInstance();

    /// <summary>There is still something to learn at this level of the market.</summary>
    public static bool IsActive => Achievables.IsPendingTutorial;

    public static bool IsCurrent(AchievableTag tag) => IsActive && Achievables.CurrentQuest?.Tag == tag;

    public static bool IsPending(AchievableTag tag) => Achievables.TutorialQuests.Find(q => q.Tag == tag) is { IsPending: true };

    public static void Skip()
    {
        foreach (var step in Achievables.TutorialQuests)
            step.Value = step.Trigger;
        Restore(withCustomers: true);
        if (GameManager.GetInstance().Market?.Level > 1)
            Achievables.ValidateDaily();
        Achievables.NextQuest();
    }

    /// <summary>Teaches a step and all later ones once more.</summary>
    public static void Reset(AchievableTag tag)
    {
        int level = GameManager.GetInstance().Market?.Level ?? 0;
        foreach (var step in Achievables.TutorialQuests)
            step.Value = step.Tag < tag ? step.Trigger : 0;
        Restore(withCustomers: tag > AchievableTag.TUTORIAL_QUEST_SHELF || level > 1);
        if (level == 2)
            UndoSecondMarket();
        Achievables.NextQuest();
        ActorManager.GetInstance().UpdateHintStates();
        if (GameManager.GetInstance().Market?.Observer is { } observer)
            observer.Delay(NEW_QUEST_DELAY, observer.ValidateNewQuestDialog);
    }

    /// <summary>Takes back what pointed at a step, so that arrows and marks can be given again.</summary>
    static void Restore(bool withCustomers)
    {
        var actors = ActorManager.GetInstance();
        actors.Controller.Alive()?.IsSpawnEnabled = withCustomers;
        foreach (
            var marked in ElementManager
                .GetInstance()
                .Map.GetElements()
                .Concat<Indicatable?>(actors.Staff)
                .Concat(actors.Customers)
                .Append(ElementManager.GetInstance().Supplier)
        )
            marked?.HideIndicator(IndicatorTag.NEW);
        if (UI.GetInstance()?.Find<UIHintArrow>() is { } arrow)
        {
            arrow.ResetAll();
            arrow.IsActive = false;
        }
        HintTag.CUSTOMER_SPAWN.SetState(withCustomers ? UIHintArrow.STATE_DONE : UIHintArrow.STATE_PENDING);
    }

    /// <summary>The second market teaches jobs, a second kind of fruit and the supplier's yard.</summary>
    static void UndoSecondMarket()
    {
        foreach (var staff in ActorManager.GetInstance().Staff)
            if (staff.JobConstraint == Intent.CASH_UP)
                staff.JobConstraint = Intent.CLEAN_UP;
        foreach (var shelf in ElementManager.GetInstance().GetElements<Shelf>())
            if (shelf.Type == ProductGroup.FRUITS_AND_VEGETABLES)
                shelf.ChangeProduct(1, true, true);
        ElementManager.GetInstance().Supplier?.Level = 1;
    }
}
