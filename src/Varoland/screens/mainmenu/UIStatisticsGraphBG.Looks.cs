/*
 * Builds the twelve columns once, each a stripe with a day label at its foot, and keeps them in
 * the graph's arrays, where SetLabels later spreads out the ones it needs and hides the rest.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsGraphBG
{
    public static SceneObject Looks()
    {
        var graph = new UIStatisticsGraphBG();
        var made = Filling("Days", graph);
        for (int i = 0; i < MOST_COLUMNS; i++)
        {
            var stripe = new Shape
            {
                Style = new() { Radius = 8.5f, Fill = Color.Parse("F3E9EE") },
                IsPointerTarget = false,
            };
            graph.days[i] = Label("", 17, InkSoft);
            made.Add(
                Filling("Column")
                    .Add(Filling("Stripe", stripe).Fill(3, 0, 3, 31), Rect("Day", 57, 26, graph.days[i]).Pin(0.5f, 0))
                    .Out(out graph.columns[i])
            );
        }
        return made;
    }
}
