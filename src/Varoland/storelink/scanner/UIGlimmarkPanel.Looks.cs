/*
 * Builds the panel in which a number is typed: the field, a hint, the keypad and the close sign.
 * The panel is kept in m_ContentPanel, so that it can be hidden by itself.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIGlimmarkPanel
{
    /// <summary>
    /// Each number from CODE_RANGE_MIN to CODE_RANGE_MAX has seven digits; a wider range would need
    /// another limit here.
    /// </summary>
    const int DIGITS = 7;

    [Template("Prefabs/UI/UIGlimmarkPanel")]
    static SceneObject Looks()
    {
        var view = new UIGlimmarkPanel();
        var panel = Panel(
                "Panel",
                398,
                555,
                Rose,
                50,
                Field("Code", "", 327, InputContent.Integer, DIGITS).Pin(0.5f, 1, 0, -21).Out(out view.m_InputField),
                Rect("Hint", 0, 0, Words("help_glimmark", 18, InkSoft)).Top(78, 28, 77),
                Keypad("Keys").Pin(0.5f, 0, 0, 24).Out(out view.keyboard)
            )
            .Add(SignButton("Close", "close", 51, Close).Pin(1, 1, -11.5f, -8.5f).Out(out view.close))
            .Out(out view.m_ContentPanel);
        return Filling("UIGlimmarkPanel", view)
            .Add(Filling("Content", new CanvasGroup(), new Magnified { Panel = panel.Rect }).Add(Dusk(0.4f), panel));
    }
}
