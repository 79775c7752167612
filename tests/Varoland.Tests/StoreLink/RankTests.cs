/*
 * Checks the pure calculations behind the store ranking: when a week ends, which text a finished
 * week earns, and how places map to points. No host is needed. A week runs from Sunday noon to
 * Sunday noon, and at noon exactly the next one has begun, which leaves seven full days.
 */
namespace Varoland.Tests;

public sealed class RankTests
{
    static DateTime On(int day, int hour) => new(2026, 3, day, hour, 0, 0);

    // The first of March was a Sunday.
    [Theory]
    [InlineData(1, 11, 0, 1)]
    [InlineData(1, 12, 7, 0)]
    [InlineData(4, 12, 4, 0)]
    [InlineData(7, 20, 0, 16)]
    public void TheWeekEndsOnSundayAtNoon(int day, int hour, int daysLeft, int hoursLeft) =>
        Assert.Equal(new TimeSpan(daysLeft, hoursLeft, 0, 0), RankView.EndOfWeek(On(day, hour)) - On(day, hour));

    [Theory]
    [InlineData(4, 1, "homebranch_newStore")]
    [InlineData(1, 1, "homebranch_end_Reward")]
    [InlineData(1, 3, "homebranch_end_BestOfThree")]
    [InlineData(1, 4, "homebranch_end_NoReward")]
    public void APresentNeedsAWholeWeek(int chosenOn, int rank, string expected) =>
        Assert.Equal(expected, RankView.KeyOfWeek(On(8, 12), On(chosenOn, 9), rank));

    [Theory]
    [InlineData(13.4, 52.5)]
    [InlineData(-179, -60)]
    public void AMapLeadsBackToThePlace(double longitude, double latitude)
    {
        var place = MapPoint.At(longitude, latitude);
        // Rounding to six places absorbs the floating-point error of projecting there and back.
        Assert.Equal((longitude, latitude), (Math.Round(place.Longitude, 6), Math.Round(place.Latitude, 6)));
        // Y grows southwards, as on a screen.
        Assert.True(MapPoint.At(0, 10).Y < MapPoint.At(0, 9).Y);
    }
}
