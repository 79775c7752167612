namespace Varoland.Tests;

public sealed class HappinessGraphTests
{
    [Theory]
    [InlineData(StatisticsManager.PERIOD_WEEK, 2, "1 2 3 4 5 6 7")]
    [InlineData(StatisticsManager.PERIOD_WEEK, 40, "35 36 37 38 39 40 41")]
    [InlineData(StatisticsManager.PERIOD_MONTH, 5, "1 3 6 9 12 15 18 21 24 27 30")]
    [InlineData(StatisticsManager.PERIOD_YEAR, 40, "30 60 90 120 150 180 210 240 270 300 330 360")]
    [InlineData(StatisticsManager.PERIOD_YEAR, 31 * 13, "90 120 150 180 210 240 270 300 330 360 390 420")]
    public void ColumnsAreNamedByTheirDay(int period, int days, string labels) =>
        Assert.Equal(labels, string.Join(" ", UIStatisticsHappiness.Columns(period, days, days / 31).Labels));

    [Fact]
    public void TheFirstDayBeginsAtTheLeftEdge()
    {
        var (_, entries, filler) = UIStatisticsHappiness.Columns(StatisticsManager.PERIOD_WEEK, 2, 0);
        Assert.Equal(
            [new(0, 0.5f), new(1 / 6f, 0), new(2 / 6f, 0.7f)],
            UIStatisticsHappiness.Points([0, 0, 0, 0, 0.5f, 0, 0.7f], entries, filler)
        );
    }
}
