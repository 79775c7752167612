namespace Varoland.Tests;

public sealed class GameClockTests : SmallHost
{
    const string KEY_TIME = "Uc2WZWPdT2";
    const string KEY_DAY = "FF4psJ4HXF";

    void Store(float time, float day)
    {
        TheOptions.SetFloat(KEY_TIME, time);
        TheOptions.SetFloat(KEY_DAY, day);
    }

    [Theory]
    [InlineData(30_000, 5, 111_600)] // A new day begins at seven of the next game day.
    [InlineData(86_400, 5, 198_000)]
    [InlineData(100_000, 300, 186_400 + 11_600)] // The year turned.
    [InlineData(100_000, 61, 100_000)] // The same day goes on.
    public void ANewDayOfThePlayerIsANewMorningInTheGame(float stored, float day, float expected)
    {
        now = new(2026, 3, 2, 15, 4, 5);
        Store(stored, day);
        Assert.Equal(expected, GameClock.GetInstance().Time);
    }

    [Fact]
    public void ANewGameBeginsAtSevenOfDayOne()
    {
        var clock = GameClock.GetInstance();
        Assert.Equal((111_600f, 25_200f, 7, 1, 0), (clock.Time, clock.Daytime, clock.HourOfDay, clock.Days, clock.Months));
    }

    [Fact]
    public void TheSameDayOfTheNextYearIsAnother()
    {
        var clock = GameClock.GetInstance();
        clock.Commit();
        now = now.AddDays(365);
        clock.Restore();
        Assert.Equal(2, clock.Days);
        Assert.False(clock.TurnDay());
    }

    [Fact]
    public void ItStandsStillWithTheGame()
    {
        var clock = GameClock.GetInstance();
        host.Run(2);
        float before = clock.Time;
        Assert.Equal(111_602, before, 0.05f);
        Time.Scale = 0;
        host.Run(5);
        Assert.Equal(before, clock.Time);
    }

    [Fact]
    public void ServerTimeGoesOnBetweenAnswersAlsoWhileTheGameStands()
    {
        var clock = GameClock.GetInstance();
        host.Run(1);
        Assert.Equal(0, clock.ServerTimestamp);
        clock.ServerTimestamp = now.Ticks;
        Time.Scale = 0;
        host.Run(60);
        Assert.Equal(60, (clock.ServerTimestamp - now.Ticks) / (double)TimeSpan.TicksPerSecond, 0.1);
    }

    [Fact]
    public void ServerTimeGoesOnWhileTheComputerSleeps()
    {
        var clock = GameClock.GetInstance();
        clock.ServerTimestamp = now.Ticks;
        long before = now.Ticks;
        now = now.AddHours(8);
        Assert.Equal(8, (clock.ServerTimestamp - before) / (double)TimeSpan.TicksPerHour, 0.1);
        now = now.AddHours(-20);
        Assert.Equal(0, (clock.ServerTimestamp - before) / (double)TimeSpan.TicksPerHour, 0.1);
    }

    [Fact]
    public void AfterAResetTheOldTimeDoesNotComeBack()
    {
        Store(5_000_000, 61);
        var clock = GameClock.GetInstance();
        TheOptions.Clear();
        clock.Restore();
        clock.Commit();
        Assert.Equal(111_600, TheOptions.GetFLoat(KEY_TIME));
    }
}
