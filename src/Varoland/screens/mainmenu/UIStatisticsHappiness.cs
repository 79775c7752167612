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
        var happiness = StatisticsManager.GetInstance().GetHappiness(choice) ?? [];
        var (labels, step, latest) = Columns(choice, GameClock.GetInstance().Days);
        columns.SetLabels(labels);
        foreach (var (graph, values) in lines.Zip(happiness))
            graph.SetPoints(Points(values, labels, step, latest), labels.Length);
    }

    /// <summary>The days that stand below the columns, how many of them a value is for, and the one of the latest value.</summary>
    public static (int[] Labels, int Step, int Latest) Columns(int period, int today)
    {
        switch (period)
        {
            case StatisticsManager.PERIOD_WEEK:
                return ([.. Enumerable.Range(Math.Max(1, today - WEEK_DAYS + 1), WEEK_DAYS)], 1, today);
            case StatisticsManager.PERIOD_MONTH:
                int first = Math.Max(1, today - MONTH_DAYS + 1);
                return ([first, .. Enumerable.Range(1, MONTH_INTERVALL - 1).Select(i => first + i * MONTH_STEP - 1)], 1, today);
            default:
                int month = today / MONTH_DAYS + 1,
                    oldest = Math.Max(1, month - YEAR_MONTHS + 1);
                return ([.. Enumerable.Range(oldest, YEAR_MONTHS).Select(static m => m * MONTH_DAYS)], MONTH_DAYS, month * MONTH_DAYS);
        }
    }

    /// <summary>One for each column that has a value, and for the latest one also between two columns.</summary>
    public static Vector2[] Points(float?[] values, int[] labels, int step, int latest)
    {
        return [.. labels.Where(day => day < latest).Append(latest).Where(day => ValueOf(day) != null).Select(PointOf)];

        float? ValueOf(int day) => values[^(1 + (latest - day) / step)];

        Vector2 PointOf(int day)
        {
            int column = Array.FindLastIndex(labels, l => l <= day);
            float beside = day == labels[column] ? 0 : (day - labels[column]) / (float)(labels[column + 1] - labels[column]);
            return new((column + beside) / (labels.Length - 1), ValueOf(day)!.Value);
        }
    }
}
