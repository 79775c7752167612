/*
 * Checks the two halves of an even pace: EvenTimes, which says how far the game moves in a frame,
 * and Timetable, which says when the next frame begins. The latter is tried against a simulated
 * display instead of a real clock.
 */
namespace Engine.Tests;

public sealed class PaceTests
{
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void FramesThatBeginUnevenlyMoveTheGameEvenly(int perSecond)
    {
        var random = new Random(perSecond);
        var times = new EvenTimes();
        double length = 1.0 / perSecond,
            last = 0,
            covered = 0;
        for (int i = 1; i <= 2000; i++)
        {
            // Each begins a little too late for its picture, and now and then one picture is left out.
            double now = (i + i / 50 + random.NextDouble() * 0.35) * length,
                next = times.Next(now - last, length);
            last = now;
            covered += next;
            // At multiples of 50 one picture is left out, so the step covers two.
            Assert.Equal(i % 50 == 0 ? 2 : 1, next / length, 6);
            Assert.InRange(now - covered, -length / 2, length / 2);
        }
    }

    [Fact]
    public void ALongWaitCountsAsLongAsItWas()
    {
        var times = new EvenTimes();
        Assert.Equal(0.1234, times.Next(0.1234, 1 / 60.0), 9);
        Assert.Equal(1 / 60.0, times.Next(0.018, 1 / 60.0), 9);
    }

    [Theory]
    [InlineData(59.94, 59.94, true, 59.94)]
    [InlineData(144, 144, true, 144)]
    [InlineData(144, 144, false, 144)] // Not waiting for it.
    [InlineData(60, 144, true, 60)] // It tells less than it can.
    public void AsManyFramesBeginAsTheDisplayShows(double told, double shows, bool waits, double expected)
    {
        const double drawing = 0.0015,
            showing = 0.001,
            seconds = 20;
        var timetable = new Timetable();
        double last = 100,
            shown = last,
            first = 0;
        int count = 0;
        // The first two seconds are for settling in and are not counted.
        while (last < 102 + seconds)
        {
            // No frame begins before the last picture is out, even if the timetable would allow
            // it.
            last = Math.Max(shown, timetable.Next(last, shown, 1 / told, hasWaited: true));
            shown = last + drawing + showing;
            // Rounds up to the display's next picture: at 144 a second, 100.0025 becomes 14401 /
            // 144, about 100.0069.
            if (waits)
                shown = Math.Ceiling(shown * shows) / shows;
            if (last > 102 && count++ == 0)
                first = last;
        }
        // So many frames have one interval fewer between them, hence count - 1.
        Assert.InRange((count - 1) / (last - first) / expected, 0.99, 1.01);
    }
}
