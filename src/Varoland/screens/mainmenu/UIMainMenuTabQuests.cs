namespace Varoland;

/// <summary>The quest of the day and the one that goes on until it is done or, once a day, changed for another.</summary>
public sealed partial class UIMainMenuTabQuests : UIMenuTab
{
    const string KeyDismissed = "aHQzBkQB";

    UIQuestPanel daily = null!;
    UIQuestPanel current = null!;
    Pemby pemby = null!;
    Button dismiss = null!;
    bool isInitialized;

    static AchievableManager Achievables => AchievableManager.GetInstance();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        Wire(current.Collect, OnQuestRewardButtonClick);
        Wire(dismiss, DismissQuest);
        isInitialized = true;
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (isInitialized)
            SetQuests();
    }

    void SetQuests()
    {
        bool hasDaily = Achievables.DailyQuest != null && !Tutorial.IsActive;
        daily.Object.Active = hasDaily;
        if (hasDaily)
            daily.Show(Achievables.DailyQuest!, true);
        pemby.SetState(hasDaily && Achievables.DailyQuest!.IsComplete ? Pemby.STATE_CHEER : Pemby.STATE_SHOWING);
        // What was collected is no news any more.
        LinkedToogle?.IsNew = Achievables.IsQuestDone;
        current.Object.Active = Achievables.CurrentQuest != null;
        if (Achievables.CurrentQuest is not { } quest)
            return;
        current.Show(quest, false);
        long since = Options.GetInstance().GetLong(KeyDismissed);
        dismiss.Object.Active = quest.IsPending && !Tutorial.IsActive && new DateTime(since).Date != Time.Local.Date;
    }

    void OnQuestRewardButtonClick()
    {
        if (Achievables.CurrentQuest is not { IsComplete: true } quest || GameManager.GetInstance().Market is not { } market)
            return;
        Achievables.NextQuest();
        SetQuests();
        market.Observer.ShowQuestRewardDialog(quest);
    }

    void DismissQuest()
    {
        Options.GetInstance().SetLong(KeyDismissed, Time.Local.Ticks);
        if (Achievables.CurrentQuest is { } quest)
            TrackingManager.GetInstance().LogQuest(quest, TrackingAction.DELETE);
        Achievables.NextQuest();
        SetQuests();
        HelpManager.GetInstance().Validate(this, HelpTag.MAIN_MENU_QUEST_2, null, UIMainMenu.HELP_DELAY);
    }
}
