/*
 * Checks that EvenTimes turns uneven gaps between frames into even steps for the game, without
 * drifting away from real time.
 */
namespace Engine.Tests;

public sealed class EvenTimesTests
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
            // The division i / 50 drops the fraction, so from i = 49 to 50 the time jumps from 49
            // to 51 pictures, and the step must be two.
            Assert.Equal(i % 50 == 0 ? 2 : 1, next / length, 6);
            Assert.InRange(now - covered, -length / 2, length / 2);
        }
    }

    [Fact]
    public void ALongWaitCountsAsLongAsItWas()
    {
        var times = new EvenTimes();
        // This is about 7.4 pictures and stays as it is, while 0.018 is 1.08 pictures and becomes
        // one.
        Assert.Equal(0.1234, times.Next(0.1234, 1 / 60.0), 9);
        Assert.Equal(1 / 60.0, times.Next(0.018, 1 / 60.0), 9);
    }
}
