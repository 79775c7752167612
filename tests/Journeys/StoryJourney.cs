using Varoland;

namespace Journeys;

public sealed class StoryJourney
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(640, 1040)]
    [InlineData(2560, 720)]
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
                var at = host.Canvases.ToPixel(host.Find(who)!, default);
                Assert.InRange(at.X, 0.15f * width, 0.85f * width);
                Assert.InRange(at.Y, 0.15f * height, 0.85f * height);
            }
            host.Hand.Click("Next");
        }
    }

    [Fact]
    public void APageStaysUntilTheNextIsDrawn()
    {
        using var host = Game.Open(new() { Seed = 1, Screen = new StillJourney.Counting() });
        host.Frame();
        TheGame.StartGame(skipIntro: false);
        host.Hand.Until(() => host.Find("Next")?.IsActiveInHierarchy == true, 15, "the story");
        for (int page = 2; page <= 3; page++)
        {
            host.Find<Intro>()!.NextSlide();
            var slide = host.Find("Slide" + page, inactive: true)!;
            while (!slide.Active)
            {
                Thread.Sleep(20);
                host.Frame();
            }
            Assert.NotNull(host.Rasters.Get(slide.Find("Place")!.Get<Image>()!.Picture!, 1));
        }
    }
}
