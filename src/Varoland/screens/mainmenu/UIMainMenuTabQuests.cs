/*
 * Shows the daily and the current quest, and lets the player collect the current one's reward or
 * swap it for another. SetQuests alone brings the view in line with TheAchievables; it runs on
 * resume, after a dialog has closed and after a quest was collected or dismissed.
 */
namespace Varoland;

/// <summary>The quest of the day and the one that goes on until it is done or, once a day, changed for another.</summary>
public sealed partial class UIMainMenuTabQuests : UIMenuTab
{
    /// <summary>
    /// Under this key TheOptions keeps the local time of the last dismissal, in ticks.
    /// </summary>
    internal const string KEY_DISMISSED = "aHQzBkQB";

    UIQuestPanel daily = null!;
    UIQuestPanel current = null!;
    Pemby pemby = null!;
    Button dismiss = null!;
    bool isInitialized;

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(current.Collect, OnQuestRewardButtonClick);
        Wire(dismiss, DismissQuest);
        // What a quest brings may be taken over the open menu.
        TheDialogs.OnDialogVisbilityChangedEvent.Listen(this, (_, isVisible) =>
        {
            if (!isVisible && IsActive)
                Delay(0, SetQuests);
        });
        // Set before base.Init, so that a resume coming from in there would already show the
        // quests.
        isInitialized = true;
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (isInitialized)
            SetQuests();
    }

    /// <summary>
    /// Without a current quest this returns early, after its card was hidden; the dismiss button is
    /// then left as it was.
    /// </summary>
    void SetQuests()
    {
        bool hasDaily = TheAchievables.DailyQuest != null && !Tutorial.IsActive;
        daily.Object.Active = hasDaily;
        if (hasDaily)
            daily.Show(TheAchievables.DailyQuest!, true);
        pemby.SetState(hasDaily && TheAchievables.DailyQuest!.IsComplete ? Pemby.STATE_CHEER : Pemby.STATE_SHOWING);
        // The tab's star goes once everything was collected.
        LinkedToogle?.IsNew = TheAchievables.IsQuestDone;
        current.Object.Active = TheAchievables.CurrentQuest != null;
        if (TheAchievables.CurrentQuest is not { } quest)
            return;
        current.Show(quest, false);
        // Dates are compared, not spans of time: after a dismissal at 23:50 the button may be back
        // ten minutes later.
        long since = TheOptions.GetLong(KEY_DISMISSED);
        dismiss.Object.Active = quest.IsPending && !Tutorial.IsActive && new DateTime(since).Date != Time.Local.Date;
    }

    void OnQuestRewardButtonClick()
    {
        // The finished quest is held here because NextQuest replaces it, and the reward dialog
        // still needs it.
        if (TheAchievables.CurrentQuest is not { IsComplete: true } quest || TheGame.Market is not { } market)
            return;
        TheAchievables.NextQuest();
        SetQuests();
        market.Observer.ShowQuestRewardDialog(quest);
    }

    void DismissQuest()
    {
        // Stored before SetQuests runs, which then hides the button for the rest of the day.
        TheOptions.SetLong(KEY_DISMISSED, Time.Local.Ticks);
        if (TheAchievables.CurrentQuest is { } quest)
            TrackingManager.GetInstance().LogQuest(quest, TrackingAction.DELETE);
        TheAchievables.NextQuest();
        TheGame.NotePlaying();
        SetQuests();
        TheHelp.Validate(this, HelpTag.MAIN_MENU_QUEST_2, delay: 1);
    }
}
