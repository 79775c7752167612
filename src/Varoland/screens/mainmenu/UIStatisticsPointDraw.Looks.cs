/*
 * Builds a line and, as its children, a dot for each possible column, so that SetPoints can place
 * both by the same relative points.
 */
using static Engine.Building;

namespace Varoland;

partial class UIStatisticsPointDraw
{
    public static SceneObject Looks(Color color)
    {
        var line = new Polyline
        {
            Color = color,
            Thickness = 5,
            Relative = true,
            IsPointerTarget = false,
        };
        var draw = new UIStatisticsPointDraw { line = line };
        var made = Filling("Line", line, draw).Fill(0, 18.5f, 0, 50);
        for (int i = 0; i < draw.dots.Length; i++)
            made.Add(UIStatisticsPage.Dot(color, 15.5f).Out(out draw.dots[i]));
        return made;
    }
}
