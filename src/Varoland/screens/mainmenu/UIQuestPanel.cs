namespace Varoland;

/// <summary>A quest as a card: what there is to do, how much of it is left, and what it earns.</summary>
public sealed partial class UIQuestPanel : Component
{
    const float FADED = 0.3f;

    CanvasGroup task = null!;
    Image picture = null!;
    LocalizedText title = null!;
    LocalizedText message = null!;
    LocalizedText subtext = null!;
    SceneObject bar = null!;
    Image progress = null!;
    Text remaining = null!;
    SceneObject done = null!;
    UIReward reward = null!;
    Button collect = null!;

    public Button Collect => collect;

    public void Show(QuestEntity quest, bool isDaily)
    {
        // What it brings may still wait for a good moment.
        bool isDone = quest.IsComplete && !TheAchievables.Owed.Contains(quest);
        title.SetText(
            quest.IsTutorial ? LanguageManager.GetString("ui_main_menu_quests_tutorial_title")
            : isDaily ? LanguageManager.GetString("ui_main_menu_quests_daily_title")
            : quest.GetTitle()
        );
        message.SetText(isDaily && isDone ? LanguageManager.GetString("ui_main_menu_quests_already_done") : quest.GetMessage());
        picture.Picture = quest.GetIcon(true);
        // First steps have no progress to show.
        bar.Active = !quest.IsTutorial;
        progress.FillAmount = quest.Progress;
        remaining.Value = quest.IsPending ? quest.GetMessageRemaining() : "";
        subtext.Key = isDone && isDaily ? "ui_main_menu_quests_got" : "ui_main_menu_quests_reward";
        done.Active = isDone;
        task.Alpha = isDaily && isDone ? FADED : 1;
        collect.Object.Active = isDone && !isDaily && !quest.IsTutorial;
        reward.SetReward(quest);
    }
}
