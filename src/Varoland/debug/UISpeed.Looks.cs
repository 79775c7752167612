/*
 * Builds the bar with a pause button, two fixed speeds, a slider and the value, and stores them in
 * the fields that Init wires.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISpeed
{
    [Template("Prefabs/UI/UISpeed")]
    static SceneObject Looks()
    {
        // Starts with the words for normal speed, since Init doesn't write the value; SetSpeed
        // does so later.
        var speed = new UISpeed { value = Label("x1.0", 18.5f, Ink) };
        // Pause is taken out twice, as a button and as its text, because the caption changes to
        // Resume.
        return Filling("UISpeed", speed)
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Pill(
                                "Bar",
                                540,
                                50,
                                TextButton("Pause", "Pause", 85, 36, Sky).Pin(0, 0.5f, 8.5f).Out(out speed.pause).Out(out speed.pauseWords),
                                TextButton("One", "x1", 50, 36, Grape).Pin(0, 0.5f, 101).Out(out speed.one),
                                TextButton("Ten", "x10", 57, 36, Grape).Pin(0, 0.5f, 158).Out(out speed.ten),
                                Slider("Slider", 228).Pin(0, 0.5f, 225).Out(out speed.slider),
                                Rect("Value", 64, 36, speed.value).Pin(1, 0.5f, -10)
                            )
                            .Pin(0.5f, 1, 0, -71)
                    )
            );
    }
}
