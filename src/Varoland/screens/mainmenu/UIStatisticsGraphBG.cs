/*
 * Spreads as many of the ready-made columns as there are labels evenly over the width, and hides
 * the others.
 */
namespace Varoland;

/// <summary>The columns behind the lines, each with its day.</summary>
public sealed partial class UIStatisticsGraphBG : Component
{
    public const int MOST_COLUMNS = 12;

    readonly SceneObject[] columns = new SceneObject[MOST_COLUMNS];
    readonly Text[] days = new Text[MOST_COLUMNS];

    public void SetLabels(int[] labels)
    {
        foreach (var (i, column) in columns.Index())
        {
            column.Active = i < labels.Length;
            // Keeps labels[i] within the array and, with no labels at all, avoids dividing by
            // zero. With 7 labels, column 2 reaches from 2/7 to 3/7.
            if (!column.Active)
                continue;
            (column.Rect!.AnchorMin, column.Rect.AnchorMax) = (new((float)i / labels.Length, 0), new((i + 1f) / labels.Length, 1));
            days[i].Value = labels[i].ToString(System.Globalization.CultureInfo.CurrentCulture);
        }
    }
}
