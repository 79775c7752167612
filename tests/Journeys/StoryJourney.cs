using Varoland;

namespace Journeys;

public sealed class StoryJourney
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 1040)]
    public void EachPageShowsWhomItTellsOfForAsLongAsItIsRead(int width, int height)
    {
        using var host = Game.Open(
            new()
            {
                Seed = 1,
                Width = width,
                Height = height,
            }
        );
        host.Frame();
        TheGame.StartGame(skipIntro: false);
        foreach (string who in new[] { "Banana", "Owner", "Pemby" })
        {
            host.Hand.Until(() => host.Find(who)?.IsActiveInHierarchy == true, 15, who);
            for (int second = 1; second < 20; second++)
            {
                host.Run(1);
                Assert.InRange(host.Canvases.ToPixel(host.Find(who)!, default).X, 0.15f * width, 0.85f * width);
            }
            host.Hand.Click("Next");
        }
    }
}
