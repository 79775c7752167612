using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UITombolaWheel
{
    public static SceneObject Looks()
    {
        var wheel = new UITombolaWheel();
        wheel.m_Animator = new()
        {
            Clips =
            [
                UITombola.PopsUp(ANIM_TRIGGER_SHOW, "Stand"),
                // The pointer is struck by every pin of the rim.
                new(ANIM_TRIGGER_SPIN, 5, static (parts, time) =>
                    parts["Pointer"].Turn = 14 * MathF.Abs(MathF.Sin(time * 18)) * Math.Min(1, 5 - time)
                ),
            ],
        };
        var circle = Picture("Circle", "Textures/Events/Tombola_wheel", 540, 540).With(wheel.circleButton = new());
        circle.Get<Image>()!.IsPointerTarget = true;
        return Filling("Wheel", wheel, wheel.m_Animator)
            .Add(
                Rect("Stand", 540, 540)
                    .Add(
                        Rect("Rim", 569, 569, new Shape { Style = ButtonStyle(Sun, 284) with { Gloss = 0 }, IsPointerTarget = false }),
                        circle,
                        Rect("Pointer", 54, 65).Pin(0.5f, 1, 0, 18.5f).Add(Icon("Sign", IconOf("pin"), 78)),
                        WordButton("Label", "ui_tombola_button_spin", 213, 71, Green)
                            .With(new MainButton())
                            .Pin(0.5f, 0, 0, -46)
                            .Out(out wheel.labelButton)
                    )
            );
    }
}
