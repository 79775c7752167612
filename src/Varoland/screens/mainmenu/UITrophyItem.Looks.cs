/*
 * Builds the card of a trophy and keeps its changing parts in the item's fields, from which
 * UpdateTrophy fills them.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UITrophyItem
{
    public const float WIDTH = 200;
    public const float HEIGHT = 257;

    [Template("Prefabs/UI/UITrophyItem")]
    static SceneObject Looks()
    {
        var item = new UITrophyItem { title = Words("", 18.5f, Grape, "Black"), message = Sentence(Words("", 16.5f, Ink, "Bold")) };
        var row = Rect("Stars", 121, 37, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 1, 0, -83);
        // The number of stars follows the item's array, so it grows with the highest level; the
        // star at index 1 is a little larger.
        for (int i = 0; i < item.stars.Length; i++)
            row.Add(Icon("Star" + i, IconOf("star"), i == 1 ? 37 : 33).Out(out item.stars[i]));
        // The Button sits on the card itself, so the whole card can be pressed. The bar is 200 -
        // 31 = 169 wide, which leaves 15.5 at each side.
        return Rect("Trophy", WIDTH, HEIGHT, new Shape { Style = CardStyle }, new Button(), item)
            .Add(
                Icon("Picture", null, 91).Pin(0.5f, 1, 0, -7).Out(out item.picture),
                row,
                Rect("Title", 0, 0, item.title).Top(27, 6, 120),
                Rect("Message", 0, 0, item.message).Top(68, 10, 148),
                Bar("Bar", WIDTH - 31, 18.5f, Sun).Pin(0.5f, 0, 0, 17).Out(out item.progress),
                Icon("Check", IconOf("yes"), 30).Pin(1, 0, -7, 11.5f).Out(out item.check)
            );
    }
}
