/*
 * Builds an object without a size around a picture that blocks no pointer, so what lies beneath
 * can still be hit.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDragItem
{
    [Template("Prefabs/UI/UIDragItem")]
    static SceneObject Looks()
    {
        var item = new UIDragItem();
        return Rect("UIDragItem", 0, 0, item)
            .Add(Rect("Content", 0, 0, new CanvasGroup { BlocksPointer = false }).Add(Icon("Item", null, 114).Out(out item.image)));
    }
}
