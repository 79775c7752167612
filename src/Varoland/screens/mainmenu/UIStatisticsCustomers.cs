/*
 * Fills the customers page for the chosen view with the number of visitors, the opening date and
 * the share of each age group, reading the statistics anew whenever the base page calls Show.
 */
using System.Globalization;

namespace Varoland;

/// <summary>How many came, since the first day or just now, and how old they are.</summary>
public sealed partial class UIStatisticsCustomers : UIStatisticsPage
{
    public const int WHOLE = 0;
    public const int CURRENT = 1;

    readonly Image[] shares = new Image[AGE_COUNT];
    Text count = null!;
    LocalizedText subtitle = null!;
    Text date = null!;

    protected override void Show(int choice)
    {
        var statistics = StatisticsManager.GetInstance();
        bool isWhole = choice == WHOLE;
        // Without statistics three zeros take their place, so the count reads 0 and the bars are
        // empty.
        int[] counts = (isWhole ? statistics.GetTotalCustomerNumber() : statistics.GetCurrentCustomerNumber()) ?? new int[3];
        int sum = counts.Sum();
        count.Value = sum.ToString("N0", CultureInfo.CurrentCulture);
        subtitle.Key = "ui_main_menu_statistics_number_of_customers_" + (isWhole ? "total" : "current");
        // The option holds the date as ticks, with the present local time as the fallback.
        date.Value = new DateTime(TheOptions.GetLong(Option.OPENING_DATE, Time.Local.Ticks)).ToString("d", CultureInfo.CurrentCulture);
        foreach (var (share, visitors) in shares.Zip(counts))
            share.FillAmount = sum == 0 ? 0 : (float)visitors / sum;
    }
}
