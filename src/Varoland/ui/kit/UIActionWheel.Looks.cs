/*
 * Builds a wheel with a single item and a sign button at either end of its arc. Init later copies
 * that item until there are enough, and SetCurrentItem shows or hides the signs.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIActionWheel
{
    /// <summary>Turns round things past one place; it makes as many of them as it needs.</summary>
    public static SceneObject Wheel(string name, bool isRight, Func<SceneObject> item)
    {
        var wheel = new UIActionWheel();
        var made = Filling(name, new CanvasGroup(), wheel);
        // Init reads the side from this pivot: an X of exactly 1 means left, anything else right.
        made.Rect!.Pivot = new(isRight ? 0.5f : 1, 0.5f);
        var first = SceneObject.Of(item);
        wheel.Items.Add(first.Get<UIActionWheelItem>()!);
        if (isRight)
            made.Add(Rect("Chosen", first.Rect!.Width, first.Rect.Height).Out(out wheel.chosen));
        return made.Add(first, wheel.More("up", 0, isRight), wheel.More("down", 1, isRight));
    }

    SceneObject More(string sign, int end, bool isRight)
    {
        var button = SignButton("More", sign, 36, Sky).At(isRight ? 34 : -34, 0).Out(out more[end]);
        // With a RADIUS of 0.4 the signs sit at 0.872 and 0.128 of the height.
        button.Rect!.AnchorMin = button.Rect.AnchorMax = new(0.5f, 0.5f + RADIUS * (end == 0 ? 0.93f : -0.93f));
        button.Get<Button>()!.OnTap(() => Turn(end == 0 ? -1 : 1));
        button.Active = false;
        return button;
    }
}
