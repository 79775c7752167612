/*
 * Builds a pill with a picture, empty at first, and a text, and hands both to the panel, whose
 * setters need them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UICurrencyPanel
{
    public static SceneObject Packages()
    {
        var panel = new UICurrencyPanel { text = Label("", 20, Ink) };
        return Pill(
                "Packages",
                121,
                40,
                Icon("Image", null, 44).Pin(0, 0.5f, -5.5f, 1.5f).Out(out panel.image),
                Filling("Text", panel.text).Fill(40, 0, 11.5f, 3)
            )
            .With(new CanvasGroup(), panel);
    }
}
