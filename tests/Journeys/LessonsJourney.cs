using System.Numerics;
using Varoland;

namespace Journeys;

/// <summary>The second market teaches its lessons again, one after the other, to the last.</summary>
public sealed class LessonsJourney
{
    [Fact]
    public void WhoHasLearntEverythingIsToldSoAndGetsAPresent()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_STAFF_JOB);
        var achievables = TheAchievables;
        foreach (
            var step in new[]
            {
                AchievableTag.TUTORIAL_QUEST_STAFF_JOB,
                AchievableTag.TUTORIAL_QUEST_2_KINDS_FRUITS_AND_VEGGIES,
                AchievableTag.TUTORIAL_QUEST_SUPPLIER,
            }
        )
        {
            host.Hand.Wait(1);
            Assert.True(Tutorial.IsCurrent(step));
            // The quest is explained first, then done, then paid beside the game.
            host.Hand.Until(static () => TheDialogs.IsDialogShown(), 5, $"the lesson of {step}");
            host.Hand.Wait(0.6);
            host.Hand.Click("Collect");
            host.Keep($"lessons-{step}");
            if (Subject(step) is { } subject)
            {
                // An arrow points at the button that counts.
                Selector.GetInstance().ChangeSelection(subject, Grip.TOUCH, false);
                host.Hand.Until(static () => TheUI!.Find<UIHintArrow>() is { IsActive: true }, 5, $"the arrow of {step}");
                host.Hand.Wait(0.5);
                host.Keep($"lessons-{step}-arrow");
                UIMarketAdapter.ClearSelection();
                host.Hand.Wait(1);
                Assert.False(TheUI!.Find<UIHintArrow>()!.IsActive);
            }
            int owned = CashManager.GetValue(achievables.CurrentQuest!.Quantity.Currency);
            var reward = achievables.CurrentQuest.Quantity;
            achievables.Increment(step, 1);
            host.Hand.Wait(2.5);
            Assert.Equal(owned + reward.Amount, CashManager.GetValue(reward.Currency));
        }
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 5, "the last word");
        host.Hand.Wait(0.6);
        host.Keep("lessons-done");
        Assert.True(host.Hand.Sees("You’ve got it!"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        Assert.True(TheUI!.Find<UIDialogDailyReward>()!.IsActive);
        host.End();
    }

    [Fact]
    public void WhoeverLeavesThePrizeMachineAloneLearnsOn()
    {
        var host = Playing.Begin(5);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE);
        foreach (var past in new[] { AchievableTag.TUTORIAL_QUEST_CASH_UP, AchievableTag.TUTORIAL_QUEST_SHOPPING_LIST })
            TheAchievables.GetTutorial(past)!.Value = 1;
        TheAchievables.NextQuest();
        ThePeople.Controller.IsSpawnEnabled = false;
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 10, "the lesson");
        host.Hand.Wait(1);
        host.Hand.Click("Collect");
        host.Hand.Wait(200);
        Assert.True(Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE));
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 300, "the next lesson");
        Assert.Equal(AchievableTag.TUTORIAL_QUEST_MARKET_UPGRADE, TheUI!.Find<UIDialogQuest>()!.Quest!.Tag);
        host.Keep("lessons-declined");
        host.End();
    }

    [Fact]
    public void WhoLearnsTwoStepsAtOnceIsToldOfTheNextOnce()
    {
        var host = Playing.Begin(5);
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_CUSTOMER);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 10, "the lesson");
        host.Hand.Wait(1);
        host.Hand.Click("Collect");
        TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_CUSTOMER, 1);
        host.Hand.Until(static () => Tutorial.IsCurrent(AchievableTag.TUTORIAL_QUEST_CASH_UP), 5, "the next step");
        TheAchievables.Increment(AchievableTag.TUTORIAL_QUEST_CASH_UP, 1);
        host.Hand.Until(static () => TheDialogs.IsDialogShown(), 10, "the lesson after both");
        Assert.Equal(AchievableTag.TUTORIAL_QUEST_SLOT_MACHINE, TheUI!.Find<UIDialogQuest>()!.Quest!.Tag);
        host.Hand.Wait(1);
        host.Hand.Click("Collect");
        for (int i = 0; i < 20; i++)
        {
            host.Hand.Wait(0.5);
            Assert.False(TheDialogs.IsDialogShown());
        }
        host.End();
    }

    [Fact]
    public void WhoLearnsTheLastStepsAtOnceIsCongratulatedOnce()
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        var steps = TheAchievables.GetTutorialQuests(2).FindAll(static q => q.Tag.GetMarketLevel() == 2);
        Tutorial.Reset(steps.Min(static q => q.Tag));
        foreach (var step in steps)
        {
            host.Hand.Until(() => Tutorial.IsCurrent(step.Tag), 5, $"{step.Tag}");
            TheAchievables.Increment(step.Tag, (int)step.Trigger);
        }
        int congratulations = 0;
        for (int i = 0; i < 40; i++)
        {
            host.Hand.Wait(0.5);
            if (TheUI!.Find<UIDialogPemby>() is { IsActive: true })
                congratulations++;
            TheDialogs.CollectAll();
        }
        Assert.Equal(1, congratulations);
        host.End();
    }

    /// <summary>Else its star would hang in the air. If it has just left, it turns back.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheLorryWaitsForWhoeverIsToTapIt(bool isLeaving)
    {
        var host = Playing.Begin(5);
        host.GrowTo(2);
        var lorry = host.Find("lorry")!;
        if (isLeaving)
        {
            var place = TheFloor.Supplier!.SignPosition;
            host.Hand.Until(() => Vector3.Distance(lorry.Position, place) < 5, 150, "the lorry");
            host.Hand.Until(() => Vector3.Distance(lorry.Position, place) > 8, 150, "its way");
            host.CloseDialogs();
        }
        Tutorial.Reset(AchievableTag.TUTORIAL_QUEST_SUPPLIER);
        host.Hand.Until(static () => TheUI!.Find<UIDialogQuest>() is { IsActive: true }, 10, "the lesson");
        host.Hand.Wait(1);
        host.Hand.Click("Collect");
        host.Hand.Wait(21);
        host.Keep($"lessons-lorry-{isLeaving}");
        var parked = lorry.Position;
        for (int i = 0; i < 60; i++)
        {
            host.Hand.Wait(5);
            Assert.Equal((parked, true), (lorry.Position, TheFloor.Supplier!.IsIndicatorActive));
        }
        host.End();
    }

    static ISelectable? Subject(AchievableTag step) =>
        step switch
        {
            AchievableTag.TUTORIAL_QUEST_STAFF_JOB => ThePeople.Staff[0],
            AchievableTag.TUTORIAL_QUEST_SUPPLIER => TheFloor.Supplier,
            _ => null,
        };
}
