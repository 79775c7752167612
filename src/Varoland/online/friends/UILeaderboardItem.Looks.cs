/*
 * Builds two kinds of rows on the Row of UIPlayerItem: the template for the ranks, with score,
 * edge and friend options, and the plain one of Owner. Owner leaves those extra fields null, so
 * its row can only take the Update that has a player alone.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UILeaderboardItem
{
    /// <summary>Whose figures stand below.</summary>
    public static SceneObject Owner() => new UILeaderboardItem().Row(hasPlace: true, 14);

    [Template("Prefabs/UI/UILeaderboardItem")]
    static SceneObject Looks()
    {
        var item = new UILeaderboardItem { score = Label("", 21, Ink) };
        item.score.Align = TextAlign.Right | TextAlign.Middle;
        var edge = new Shape
        {
            Style = new()
            {
                Radius = 17,
                Fill = Color.Clear,
                Border = 3.5f,
                BorderColor = Sun,
            },
            IsPointerTarget = false,
        };
        // The friend sign and the add button share one place, as Update shows at most one of them.
        return item.Row(hasPlace: true, 249)
            .Add(
                Filling("Edge", edge).Out(out item.edge),
                Rect("Score", 128, 31, item.score).Pin(1, 0.5f, -FIRST_OPTION - 98, 2),
                Icon("Star", IconOf("star"), 28).Pin(1, 0.5f, -FIRST_OPTION - 65, 2),
                Icon("Icon_Friend", IconOf("Textures/Social/friend"), 43).Pin(1, 0.5f, -FIRST_OPTION - 5.5f, 2).Out(out item.friend),
                Option("Btn_Add", "Textures/Social/add_friend", Green).Pin(1, 0.5f, -FIRST_OPTION, 2).Out(out item.add)
            );
    }
}
