/*
 * Builds the cancel view's tree and stores the button in its cancel field, which Init relies on.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UICancel
{
    [Template("Prefabs/UI/UICancel")]
    static SceneObject Looks()
    {
        var view = new UICancel();
        return Filling("UICancel", view)
            .Add(
                Filling("Content", new CanvasGroup()).Add(SignButton("Cancel", "close", 65, Close).Pin(1, 0, -20, 28).Out(out view.cancel))
            );
    }
}
