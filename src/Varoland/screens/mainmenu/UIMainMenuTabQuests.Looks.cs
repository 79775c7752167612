/*
 * Builds the object tree of the quest tab: a column with the daily and the current quest card, the
 * mascot to the right and the dismiss button below. Out fills the tab's fields along the way.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabQuests
{
    /// <summary>The mascot is as much of the picture as the cards: together they stand in the middle.</summary>
    const float PEMBY_ROOM = 212;

    /// <summary>
    /// The dismiss button is moved by (20 - 212) / 2 = -96, which centres it under the cards, as
    /// they are inset by 20 on one side and 212 on the other.
    /// </summary>
    [Template("Prefabs/UI/UIMainMenuTabQuests")]
    static SceneObject Looks()
    {
        var tab = new UIMainMenuTabQuests();
        return Filling("UIMainMenuTabQuests", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Cards", new Column { Spacing = 18.5f, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(20, 7, PEMBY_ROOM, 71)
                            .Add(UIQuestPanel.Looks("Daily").Out(out tab.daily), UIQuestPanel.Looks("Current").Out(out tab.current)),
                        Pemby.Standing(330).Pin(1, 0.5f, 36, 24).Out(out tab.pemby),
                        WordButton("Dismiss", "ui_main_menu_quests_button_dismiss", 235, 51, Sky)
                            .Pin(0.5f, 0, (20 - PEMBY_ROOM) / 2, 15.5f)
                            .Out(out tab.dismiss)
                    )
            );
    }
}
