namespace Varoland;

/// <summary>One line an age group: how happy it was on the latest days.</summary>
public sealed partial class UIStatisticsHappiness : UIStatisticsPage
{
    public const int WEEK_DAYS = 7;
    public const int MONTH_DAYS = 30;
    public const int YEAR_MONTHS = 12;
    public const int MONTH_INTERVALL = 11;

    /// <summary>A month is too long for a dot each day.</summary>
    const int MONTH_STEP = 3;

    readonly UIStatisticsPointDraw[] lines = new UIStatisticsPointDraw[AGE_COUNT];
    UIStatisticsGraphBG columns = null!;

    protected override void Show(int choice)
    {
        var clock = GameClock.GetInstance();
        // Markets open on the calendar's day 1.
        var (labels, entries, filler) = Columns(choice, Math.Max(0, clock.Days - 1), clock.Months);
        columns.SetLabels(labels);
        var happiness = StatisticsManager.GetInstance().GetHappiness(choice) ?? [];
        foreach (var (graph, values) in lines.Zip(happiness))
            graph.SetPoints(values.Any(static v => v > 0) ? Points(values, entries, filler) : [], labels.Length);
    }

    /// <summary>What stands below the columns, which entries they show, and how many entries lie before the game began.</summary>
    public static (int[] Labels, int[] Entries, int Filler) Columns(int period, int days, int months)
    {
        switch (period)
        {
            case StatisticsManager.PERIOD_WEEK:
                int filler = Math.Max(0, WEEK_DAYS - 1 - days);
                return ([.. Enumerable.Range(filler + days - 5, WEEK_DAYS)], [.. Enumerable.Range(0, WEEK_DAYS)], filler);
            case StatisticsManager.PERIOD_MONTH:
                filler = Math.Max(0, MONTH_DAYS - 1 - days);
                int first = filler + days - 28;
                int[] entries = [.. Enumerable.Range(0, MONTH_INTERVALL - 1).Select(static i => i * MONTH_STEP), MONTH_DAYS - 1];
                return ([first, .. Enumerable.Range(1, MONTH_INTERVALL - 1).Select(i => first + i * MONTH_STEP - 1)], entries, filler);
            default:
                filler = Math.Max(0, YEAR_MONTHS - 1 - months);
                return (
                    [.. Enumerable.Range(0, YEAR_MONTHS).Select(i => (filler + months - 10 + i) * MONTH_DAYS)],
                    [.. Enumerable.Range(0, YEAR_MONTHS)],
                    filler
                );
        }
    }

    /// <summary>Days before the first are left out, so the line begins at the left.</summary>
    public static Vector2[] Points(float[] values, int[] entries, int filler) =>
        [.. entries.Where(i => i >= filler || values[i] > 0).Select((i, place) => new Vector2(place / (entries.Length - 1f), values[i]))];
}
