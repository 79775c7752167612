/*
 * Builds the tombola's window, a dark ground with the wheel on it, and offers the pop-up animation
 * that UITombolaTicket uses for its card.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UITombola
{
    const float POP_SECONDS = 0.3f;

    [Template("Prefabs/UI/UITombola")]
    static SceneObject Looks()
    {
        var tombola = new UITombola();
        return Filling("UITombola", tombola)
            .Add(
                Filling("Content", new CanvasGroup(), new Magnified())
                    .Add(Dusk(0.45f).Out(out tombola.dusk), UITombolaWheel.Looks().Out(out tombola.m_Wheel))
            );
    }

    /// <summary>The named part comes up.</summary>
    internal static AnimationClip PopsUp(string trigger, string part) => new(trigger, POP_SECONDS, (parts, time) =>
        {
            // The share of the clip that has passed, held at 1: 0.15 seconds give 0.5.
            float size = Art.Motion.Pop(Math.Min(1, time / POP_SECONDS));
            parts[part].Scale = new(size, size);
        });
}
