/*
 * Checks which day labels the happiness graph puts under its columns for a period and a current
 * day. On day 40 a month reaches back to 11 and steps by 3; on day 400 a year ends at 420, the
 * next multiple of 30.
 */
namespace Varoland.Tests;

public sealed class HappinessGraphTests
{
    [Theory]
    [InlineData(StatisticsManager.PERIOD_WEEK, 3, "1 2 3 4 5 6 7")]
    [InlineData(StatisticsManager.PERIOD_WEEK, 41, "35 36 37 38 39 40 41")]
    [InlineData(StatisticsManager.PERIOD_MONTH, 6, "1 3 6 9 12 15 18 21 24 27 30")]
    [InlineData(StatisticsManager.PERIOD_MONTH, 40, "11 13 16 19 22 25 28 31 34 37 40")]
    [InlineData(StatisticsManager.PERIOD_YEAR, 40, "30 60 90 120 150 180 210 240 270 300 330 360")]
    [InlineData(StatisticsManager.PERIOD_YEAR, 400, "90 120 150 180 210 240 270 300 330 360 390 420")]
    public void ColumnsAreNamedByTheirDay(int period, int today, string labels) =>
        Assert.Equal(labels, string.Join(" ", UIStatisticsHappiness.Columns(period, today).Labels));
}
