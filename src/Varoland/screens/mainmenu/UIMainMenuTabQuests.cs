using System.Globalization;

namespace Varoland;

/// <summary>The quest of the day and the one that goes on until it is done or, once a day, changed for another.</summary>
public sealed class UIMainMenuTabQuests : UIMenuTab
{
    const string KeyDismissed = "aHQzBkQB";
    const float FADED = 0.3f;

    SceneObject daily = null!;
    SceneObject current = null!;
    SceneObject dismiss = null!;

    static AchievableManager Achievables => AchievableManager.GetInstance();

    public override void Init(CanvasTag canvas, bool active = true)
    {
        (daily, current, dismiss) = (Object.Find("Daily")!, Object.Find("Current")!, Object.Find("Dismiss")!);
        Wire(current.Find("Collect")!.Get<Button>()!, OnQuestRewardButtonClick);
        Wire(dismiss.Get<Button>()!, DismissQuest);
        base.Init(canvas, active);
    }

    protected internal override void OnResume()
    {
        base.OnResume();
        if (daily != null)
            SetQuests();
    }

    void SetQuests()
    {
        daily.Active = Achievables.DailyQuest != null && !Tutorial.IsActive;
        if (daily.Active)
            Show(daily, Achievables.DailyQuest!, "ui_main_menu_quests_daily_title");
        Below<Pemby>(inactive: true)!
            .SetState(daily.Active && Achievables.DailyQuest!.IsComplete ? Pemby.STATE_CHEER : Pemby.STATE_SHOWING);
        current.Active = Achievables.CurrentQuest != null;
        if (Achievables.CurrentQuest is not { } quest)
            return;
        Show(current, quest, quest.IsTutorial ? "ui_main_menu_quests_tutorial_title" : "");
        current.Find("Collect")!.Active = quest.IsComplete && !quest.IsTutorial;
        long since = Options.GetInstance().GetLong(KeyDismissed);
        dismiss.Active = quest.IsPending && !Tutorial.IsActive && new DateTime(since).Date != Time.Local.Date;
    }

    static void Show(SceneObject card, QuestEntity quest, string titleKey)
    {
        bool isDone = quest.IsComplete,
            isDaily = quest == Achievables.DailyQuest;
        card.Find("Title")!.Get<LocalizedText>()!.SetText(titleKey == "" ? quest.GetTitle() : LanguageManager.GetString(titleKey));
        card.Find("Message")!
            .Get<LocalizedText>()!
            .SetText(isDaily && isDone ? LanguageManager.GetString("ui_main_menu_quests_already_done") : quest.GetMessage());
        card.Find("Picture")!.Get<Image>()!.Picture = quest.GetIcon(true);
        card.Find("Bar")!.Below<Image>(inactive: true)!.FillAmount = quest.Progress;
        card.Find("Progress")!.Get<Text>()!.Value = string.Create(
            CultureInfo.CurrentCulture,
            $"{(int)Math.Min(quest.Value, quest.Trigger):N0} / {(int)quest.Trigger:N0}"
        );
        card.Find("Subtext")!.Get<LocalizedText>()!.Key = isDone && isDaily ? "ui_main_menu_quests_got" : "ui_main_menu_quests_reward";
        card.Find("Done")!.Active = isDone;
        card.Find("Task")!.Get<CanvasGroup>()!.Alpha = isDaily && isDone ? FADED : 1;
        card.Find("Collect")!.Active = false;
        var reward = card.Below<UIReward>(inactive: true)!;
        reward.SetReward(quest);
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
