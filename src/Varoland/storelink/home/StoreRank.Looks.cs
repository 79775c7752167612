/*
 * Builds the card of a ranked store, 74 high: medal at the left, street and town in the middle,
 * points at the right.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class StoreRank
{
    public static SceneObject Looks(string name)
    {
        // Made ahead of the tree, so that it can be aligned and then handed to its box.
        var rank = new StoreRank { points = Label("", 21, Ink) };
        rank.points.Align = TextAlign.Right | TextAlign.Middle;
        return Rect(name, 0, 74, new Shape { Style = CardStyle }, rank.button, rank, new LayoutElement { Height = 74 })
            .Add(
                Medal.Looks().Pin(0, 0.5f, 10, 1.5f).Out(out rank.medal),
                StoreEntry.Line("Street", 20, Ink).Fill(70, 10, 121, 34).Out(out rank.street),
                StoreEntry.Line("Town", 15.5f, InkSoft).Fill(70, 40, 121, 10).Out(out rank.town),
                Rect("Points", 100, 43, rank.points).Pin(1, 0.5f, -17, 1.5f)
            );
    }
}
