namespace Journeys;

/// <summary>How long a market takes to grow when somebody plays it at a person's pace.</summary>
public sealed class PaceJourney
{
    /// <summary>With JOURNEY_PACE=DIR whole careers are played, a few minutes each, and their diaries left there.</summary>
    [Theory, InlineData(1, false), InlineData(2, true), InlineData(3, false)]
    public void TheSecondMarketOpensOnTheFirstEvening(int seed, bool rests)
    {
        string? folder = System.Environment.GetEnvironmentVariable("JOURNEY_PACE");
        using var player = new PacedPlayer(seed, rests);
        player.Play(folder == null ? 2 : 5, 1200);
        if (folder != null)
            File.WriteAllText(Path.Combine(folder, $"pace-{seed}.csv"), player.Diary);
        Assert.InRange(player.Reached[2], 12, 19);
    }
}
