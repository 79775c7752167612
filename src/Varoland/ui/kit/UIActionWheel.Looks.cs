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
        made.Rect!.Pivot = new(isRight ? 0.5f : 1, 0.5f);
        var first = SceneObject.Of(item);
        wheel.Items.Add(first.Get<UIActionWheelItem>()!);
        return made.Add(first);
    }
}
