using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabQuests
{
    [Template("Prefabs/UI/UIMainMenuTabQuests")]
    static SceneObject Looks()
    {
        var tab = new UIMainMenuTabQuests();
        return Filling("UIMainMenuTabQuests", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Cards", new Column { Spacing = 18.5f, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 7, 164, 71)
                            .Add(UIQuestPanel.Looks("Daily").Out(out tab.daily), UIQuestPanel.Looks("Current").Out(out tab.current)),
                        Pemby.Standing(235).Pin(1, 0, 0, 17).Out(out tab.pemby),
                        WordButton("Dismiss", "ui_main_menu_quests_button_dismiss", 235, 51, Sky)
                            .Pin(0.5f, 0, -82, 15.5f)
                            .Out(out tab.dismiss)
                    )
            );
    }
}
