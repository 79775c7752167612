namespace Varoland;

/// <summary>The first steps of a new player, and whether one of them is being taught.</summary>
public static class Tutorial
{
    const float NEW_QUEST_DELAY = 1.5f;

    /// <summary>There is still something to learn at this level of the market.</summary>
    public static bool IsActive => TheAchievables.IsPendingTutorial;

    public static bool IsCurrent(AchievableTag tag) => IsActive && TheAchievables.CurrentQuest?.Tag == tag;

    public static bool IsPending(AchievableTag tag) => TheAchievables.GetTutorial(tag) is { IsPending: true };

    public static void Skip()
    {
        foreach (var step in TheAchievables.TutorialQuests)
            step.Value = step.Trigger;
        Restore(withCustomers: true);
        if (TheGame.Market?.Level > 1)
            TheAchievables.ValidateDaily();
        TheAchievables.NextQuest();
    }

    /// <summary>Teaches a step and all later ones once more.</summary>
    public static void Reset(AchievableTag tag)
    {
        int level = TheGame.Market?.Level ?? 0;
        foreach (var step in TheAchievables.TutorialQuests)
            (step.Value, step.Noticed) = step.Tag < tag ? (step.Trigger, step.Noticed) : (0, false);
        Restore(withCustomers: tag > AchievableTag.TUTORIAL_QUEST_SHELF || level > 1);
        if (level == 2)
            UndoSecondMarket();
        TheAchievables.NextQuest();
        ThePeople.UpdateHintStates();
        if (TheGame.Market?.Observer is { } observer)
            observer.Delay(NEW_QUEST_DELAY, observer.ValidateNewQuestDialog);
    }

    /// <summary>Takes back what pointed at a step, so that arrows and marks can be given again.</summary>
    static void Restore(bool withCustomers)
    {
        var actors = ThePeople;
        actors.Controller.Alive()?.IsSpawnEnabled = withCustomers;
        foreach (
            var marked in TheFloor.Map.GetElements().Concat<Indicatable?>(actors.Staff).Concat(actors.Customers).Append(TheFloor.Supplier)
        )
            marked?.HideIndicator(IndicatorTag.NEW);
        if (TheUI?.Find<UIHintArrow>() is { } arrow)
        {
            arrow.ResetAll();
            arrow.IsActive = false;
        }
        HintTag.CUSTOMER_SPAWN.SetState(withCustomers ? UIHintArrow.STATE_DONE : UIHintArrow.STATE_PENDING);
    }

    /// <summary>The second market teaches jobs, a second kind of fruit and the supplier's yard.</summary>
    static void UndoSecondMarket()
    {
        foreach (var staff in ThePeople.Staff)
        {
            if (staff.JobConstraint == Intent.CASH_UP)
                staff.JobConstraint = Intent.CLEAN_UP;
            staff.Entity.m_IsTold = false;
        }
        foreach (var shelf in TheFloor.GetElements<Shelf>())
            if (shelf.Type == ProductGroup.FRUITS_AND_VEGETABLES)
                shelf.ChangeProduct(1, true, true);
        TheFloor.Supplier?.Level = 1;
    }
}
