/*
 * Stacks the happiness graph from the day columns at the back and one line for each age group,
 * with a legend above in the same colours. The lines are stored by their index in Ages. Show pairs
 * them with the happiness values by that position.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIStatisticsHappiness
{
    public static SceneObject Looks()
    {
        var page = new UIStatisticsHappiness();
        var graph = Filling("Graph").Fill(36, 100, 36, 107).Add(UIStatisticsGraphBG.Looks().Out(out page.columns));
        var legend = Rect("Legend", 640, 28, new Row { Spacing = 31, Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 1, 0, -65);
        foreach (var (i, (name, color)) in Ages.Index())
        {
            graph.Add(UIStatisticsPointDraw.Looks(color).Out(out page.lines[i]));
            legend.Add(
                Rect("Age", 178, 28, new LayoutElement { Width = 178, Height = 28 })
                    .Add(Dot(color, 18.5f).Pin(0, 0.5f), Filling("Name", Left(Words(KEY + name, 18.5f, Ink))).Fill(27))
            );
        }
        return Sheet("happiness", page, legend, graph, page.Views("week", "month", "year"));
    }
}
