/*
 * Builds a podium with a framed picture, a rank and a number on each step. The picture and the
 * number are kept together as a Place, which OnResume fills. The index in Steps is the rank less
 * one and also the index in places, so the order of Steps decides which product stands where.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsTopProductGroups
{
    /// <summary>The winner in the middle, the second at the left.</summary>
    static readonly (float Height, float Aside, Color Color)[] Steps =
    [
        (306, 0, Sun),
        (249, -235, Color.Parse("C9D3E0")),
        (206, 235, Color.Parse("E8A778")),
    ];

    public static SceneObject Looks()
    {
        var page = new UIStatisticsTopProductGroups();
        var podium = Filling("Places").Fill(0, 78, 0, 14);
        foreach (var (i, (height, aside, color)) in Steps.Index())
        {
            var sold = Label("", 26, Ink);
            // The steps share one bottom line and differ in height. The frame rises 43 above its
            // step's upper edge.
            podium.Add(
                Rect("Place", 213, height, new Shape { Style = ButtonStyle(color, 24), IsPointerTarget = false })
                    .Pin(0.5f, 0, aside)
                    .Add(
                        Rect("Frame", 135, 135, new Shape { Style = CardStyle, IsPointerTarget = false })
                            .Pin(0.5f, 1, 0, 43)
                            .Add(Icon("ProductGroupIcon", null, 114).Out(out Image icon)),
                        Rect("Rank", 185, 50, Title($"{i + 1}", 41, Deep(color, 0.6f))).Pin(0.5f, 0, 0, 53),
                        Rect("Sold", 185, 36, sold).Pin(0.5f, 0, 0, 15.5f)
                    )
            );
            page.places[i] = new(icon, sold);
        }
        return UIStatisticsPage.Sheet("top", page, podium);
    }
}
