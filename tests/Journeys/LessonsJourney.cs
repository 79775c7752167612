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
        var achievables = AchievableManager.GetInstance();
        foreach (var step in new[] { AchievableTag.TUTORIAL_QUEST_STAFF_JOB, AchievableTag.TUTORIAL_QUEST_2_KINDS_FRUITS_AND_VEGGIES,
            AchievableTag.TUTORIAL_QUEST_SUPPLIER })
        {
            host.Hand.Wait(1);
            Assert.True(Tutorial.IsCurrent(step));
            // The quest is explained first, then done, then paid.
            host.Hand.Wait(1);
            host.Hand.Click("Collect");
            host.Keep($"lessons-{step}");
            achievables.Increment(step, 1);
            host.Hand.Wait(1);
            host.Hand.Click("Collect");
        }
        host.Hand.Wait(0.6);
        host.Keep("lessons-done");
        Assert.True(host.Hand.Sees("You’ve got it!"));
        host.Hand.Click("YesButton");
        host.Hand.Wait(1);
        Assert.True(UI.GetInstance()!.Find<UIDialogDailyReward>()!.IsActive);
        host.End();
    }
}
