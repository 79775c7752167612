using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabMore
{
    [Template("Prefabs/UI/UIMainMenuTabMore")]
    static SceneObject Looks()
    {
        var tab = new UIMainMenuTabMore();
        return Filling("UIMainMenuTabMore", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Switches", new Column { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 28, 0, 114)
                            .Add(
                                Setting("music", "ui_main_menu_more_music").Out(out tab.music),
                                Setting("sound", "ui_main_menu_more_sound").Out(out tab.sound),
                                Setting("mail", "ui_main_menu_more_push").Out(out tab.push)
                            ),
                        WordButton("Reset", "ui_main_menu_more_button_reset", 398, 61, Coral).Pin(0.5f, 0, -213, 40).Out(out tab.reset),
                        WordButton("Like", "ui_main_menu_more_button_like", 398, 61, Rose).Pin(0.5f, 0, 213, 40),
                        Rect("Version", 853, 24, new UIVersionPanel())
                            .Pin(0.5f, 0, 0, 5.5f)
                            .Add(Filling("Text", Label("", 16, InkSoft, "Bold")))
                    )
            );
    }

    static SceneObject Setting(string icon, string key)
    {
        var words = Words(key, 24, Ink);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(icon, 455, 68, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Icon", IconOf(icon), 50).Pin(0, 0.5f, 14),
                Filling("Words", words).Fill(80, 0, 135, 3),
                UISwitch.Looks().Pin(1, 0.5f, -18.5f, 1.5f)
            );
    }
}
