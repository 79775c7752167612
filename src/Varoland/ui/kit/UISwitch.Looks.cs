/*
 * Builds the switch with both states in place: cross and left knob for off, a green track with a
 * right knob for on. The fields filled here are what Invalidate shows and hides.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UISwitch
{
    public static SceneObject Looks()
    {
        var made = new UISwitch();
        // The radius of 22 is half the height of 44, which makes the ends round. Knobs of 37 leave
        // (44 - 37) / 2 = 3.5 at the edge. Images above the button are no pointer targets, so
        // presses reach it.
        return Rect("Switch", 92, 44, new CanvasGroup(), new Image { Style = Track(Color.Parse("D8C8D6")) }, new Button(), made)
            .Out(out made.button)
            .Add(
                Icon("Cross", IconOf("no"), 24).Pin(1, 0.5f, -10).Out(out made.cross),
                Knob("Off").Pin(0, 0.5f, 3.5f).Out(out made.off),
                Filling("On", new Image { Style = Track(Green), IsPointerTarget = false })
                    .Add(Knob("Knob").Pin(1, 0.5f, -3.5f))
                    .Out(out made.on)
            );

        static ShapeStyle Track(Color color) => new() { Radius = 22, Fill = color };
    }

    static SceneObject Knob(string name)
    {
        var style = new ShapeStyle
        {
            Radius = 18.5f,
            Fill = Color.White,
            Lip = 2,
            LipColor = PillLip,
        };
        return Rect(name, 37, 37, new Image { Style = style, IsPointerTarget = false });
    }
}
