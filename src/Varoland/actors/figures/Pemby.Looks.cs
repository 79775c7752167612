/*
 * Builds the mascot as a screen object of the given height, which then shows the given state.
 */
using static Engine.Building;

namespace Varoland;

partial class Pemby
{
    public static SceneObject Standing(float height, string state = STATE_WELCOME)
    {
        var pemby = new Pemby { IsPointerTarget = false };
        var built = Rect("Pemby", height * 0.8f, height, pemby);
        pemby.SetState(state);
        return built;
    }
}
