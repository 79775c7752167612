namespace Varoland;

/// <summary>A line with a dot on each of its points.</summary>
public sealed partial class UIStatisticsPointDraw : Component
{
    /// <summary>Of a column's width.</summary>
    const float FIRST_LINE = 0.4f;

    readonly SceneObject[] dots = new SceneObject[UIStatisticsGraphBG.MOST_COLUMNS];
    Polyline line = null!;

    /// <summary>From the middle of the first column to that of the last.</summary>
    public void SetPoints(Vector2[] points, int columns)
    {
        var rect = Object.Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = 0.5f / columns }, rect.AnchorMax with { X = 1 - 0.5f / columns });
        // On the first day, too, there is a line to see.
        line.Points = points is [var only]
            ? [only, only with { X = only.X + (only.X < 0.5f ? FIRST_LINE : -FIRST_LINE) / (columns - 1) }]
            : points;
        foreach (var (i, dot) in dots.Index())
        {
            dot.Active = i < points.Length;
            if (dot.Active)
                dot.Rect!.AnchorMin = dot.Rect.AnchorMax = points[i];
        }
    }
}
