/*
 * Builds the object tree of the settings tab: a scene with mascot, hearts and like button, a
 * column of three switches beside it, and a foot with the reset button and the version text. Looks
 * creates the tab first and hands the built pieces to its fields through Out, so that Init finds
 * them set when it wires them. Heart and Setting make the pieces that occur several times.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabMore
{
    /// <summary>
    /// Switches and foot are inset by this width plus 52, which makes 412, so a wider scene pushes
    /// them along. The like button stays 40 narrower than the scene, at 320.
    /// </summary>
    const float SCENE_WIDTH = 360;

    [Template("Prefabs/UI/UIMainMenuTabMore")]
    static SceneObject Looks()
    {
        // The tab has to exist before the tree, as the Out calls write into its fields while the
        // tree is being built.
        var tab = new UIMainMenuTabMore();
        return Filling("UIMainMenuTabMore", tab)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        // The figures stand above the text.
                        Stage(
                            SCENE_WIDTH,
                            24,
                            Color.Parse("E9DEF8"),
                            96,
                            Heart(56, -104, 150, 12).Out(out tab.hearts[0]),
                            Heart(38, -64, 188, -10).Out(out tab.hearts[1]),
                            Heart(46, 112, 172, -14).Out(out tab.hearts[2]),
                            Pemby.Standing(470).Pin(0.5f, 0, 0, 62).Out(out tab.pemby),
                            WordButton("Like", "ui_main_menu_more_button_like", SCENE_WIDTH - 40, 58, Rose)
                                .Pin(0.5f, 0, 0, 20)
                                .Out(out tab.like)
                        ),
                        Filling("Switches", new Column { Spacing = 20, Stretch = true })
                            .Fill(SCENE_WIDTH + 52, 26, 32, 0)
                            .Add(
                                Setting("music", "ui_main_menu_more_music").Out(out tab.music),
                                Setting("sound", "ui_main_menu_more_sound").Out(out tab.sound),
                                Setting("mail", "ui_main_menu_more_push").Out(out tab.push)
                            ),
                        Rect("Foot", 0, 0)
                            .Bottom(110)
                            .Fill(SCENE_WIDTH + 52, 360, 32, 20)
                            .Add(
                                WordButton("Reset", "ui_main_menu_more_button_reset", 370, 58, Coral)
                                    .Pin(0.5f, 0, 0, 36)
                                    .Out(out tab.reset),
                                Rect("Version", 0, 0, new UIVersionPanel()).Bottom(24).Add(Filling("Text", Label("", 16, InkSoft, "Bold")))
                            )
                    )
            );
    }

    /// <summary>
    /// The sign of turned sets the way a heart leans: 12 and -10 tilt the first two against each
    /// other.
    /// </summary>
    static SceneObject Heart(float side, float x, float y, float turned)
    {
        var heart = Icon("Heart", IconOf("heart"), side).At(x, y);
        heart.LocalAngles = new(0, 0, turned);
        return heart;
    }

    /// <summary>
    /// The icon's name serves twice, for the row object and for the picture. The switch sits in a
    /// child, yet the caller takes it with Out from the returned row, so a row should hold just one
    /// UISwitch.
    /// </summary>
    static SceneObject Setting(string icon, string key)
    {
        var words = Words(key, 24, Ink);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Rect(icon, 0, 96, new LayoutElement { Height = 96 }, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Icon", IconOf(icon), 58).Pin(0, 0.5f, 18.5f, 2),
                Filling("Words", words).Fill(96, 0, 135, 4.5f),
                UISwitch.Looks().Pin(1, 0.5f, -22, 2)
            );
    }
}
