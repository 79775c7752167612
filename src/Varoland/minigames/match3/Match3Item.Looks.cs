using static Engine.Building;

namespace Varoland;

partial class Match3Item
{
    /// <summary>Of a cell, in canvas units.</summary>
    public const float SIDE = 88;

    [Template("Prefabs/UI/Match3Item")]
    static SceneObject Looks()
    {
        var item = new Match3Item();
        // What stands out of the cell belongs to its ground; the goods move.
        item.ContentGroup = Rect("Content", SIDE, SIDE)
            .Add(
                Filling("Double", item.bigMark = Part("double")),
                Filling("Icon", item.icon = new() { KeepAspect = true, IsPointerTarget = false }).Fill(-7, -10, -7, -4)
            );
        return Rect("Item", SIDE, SIDE, item, new Image { Style = new() { Fill = Color.Clear } })
            .Add(item.ContentGroup, Filling("Selector", item.selector = Part("selector")).Fill(-3, -3, -3, -3));

        static Image Part(string name) => new() { Picture = Kit.IconOf("Textures/Games/Match3_" + name), IsPointerTarget = false };
    }
}
