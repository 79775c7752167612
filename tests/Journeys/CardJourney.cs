using SDL;
using Varoland;

namespace Journeys;

/// <summary>Whether the graphics card draws or the cores, the game looks the same.</summary>
[Collection("Window")]
public sealed class CardJourney
{
    static Window Open(int width, int height)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        return new("Card", width, height, DrawnBy.Card);
    }

    [CardFact]
    public void TheCardShowsWhatTheCoresShow()
    {
        using var window = Open(960, 540);
        for (int level = 1; level <= 5; level++)
        {
            using var host = Game.Open(
                new()
                {
                    Seed = level,
                    Width = 960,
                    Height = 540,
                }
            );
            string market = $"Demo/Market_{level}";
            host.Templates.AddScene(market, () => host.Templates.Build(market));
            host.LoadScene(market);
            host.Run(6);
            Compare(host, window, $"market {level}");
            foreach (var group in host.FindAll<DepthGroup>())
                group.Opacity = 0.4f;
            Compare(host, window, $"market {level}, translucent");
        }
    }

    [CardFact]
    public void MenusGamesAndOtherSizesLookTheSameToo()
    {
        // Without a display the room to draw in never grows.
        using var window = Open(960, 620);
        window.Resize(960, 540);
        var host = Playing.Begin(4, 960, 540);
        host.GrowTo(2);
        Screens.Prepare(host);
        foreach (string name in new[] { "MarketMain", "MainMenuQuests", "Match3Game" })
        {
            Screens.All.First(s => s.Name == name).Open();
            host.Hand.Wait(1);
            Compare(host, window, name);
            Screens.Close();
            host.CloseDialogs();
        }
        ((MemoryScreen)host.Screen).Resize(700, 620);
        window.Resize(700, 620);
        host.Hand.Wait(0.2);
        Compare(host, window, "resized");

        // The card was taken away.
        window.ChangeToCores();
        Compare(host, window, "changed");
        host.End();
    }

    [CardFact]
    public void AFullMarketTakesFewDrawsAndNoPictureTwice()
    {
        var window = Open(640, 400);
        using var host = Game.Open(new() { Seed = 1, Screen = window });
        const string market = "Debug/BusyFloor";
        const int framesPerSecond = 20;
        host.Templates.AddScene(market, () => host.Templates.Build(market));
        host.LoadScene(market);
        var begun = Play(seconds: 3);
        var steady = Play(seconds: 2);
        Assert.InRange(steady.Draws, 1, 100 * framesPerSecond * 2);
        // Only what people show for the first time.
        Assert.InRange(steady.Uploaded, 0, begun.Uploaded / 5);

        (long Draws, long Uploaded) Play(int seconds)
        {
            var before = window.CardUse!.Value;
            for (int i = 0; i < seconds; i++)
            {
                host.Run(1, 1.0 / framesPerSecond);
                host.Rasters.Settle();
            }
            var now = window.CardUse!.Value;
            return (now.Draws - before.Draws, now.Uploaded - before.Uploaded);
        }
    }

    /// <summary>Only edges may differ a little, as the card finds places between pixels more exactly.</summary>
    static void Compare(Host host, Window window, string name)
    {
        byte[] byCores = host.ToPng(),
            byCard = host.ToPng(window);
        if (Playing.Pictures is { } to)
        {
            File.WriteAllBytes(Path.Combine(to, $"card-{name}-cores.png"), byCores);
            File.WriteAllBytes(Path.Combine(to, $"card-{name}-card.png"), byCard);
        }
        var (a, b) = (Pixels.Decode(byCores)!, Pixels.Decode(byCard)!);
        Assert.Equal((a.Width, a.Height), (b.Width, b.Height));
        Span<byte> one = a.Bytes,
            other = b.Bytes;
        int slight = 0,
            strong = 0;
        for (int i = 0; i < one.Length; i++)
        {
            int apart = Math.Abs(one[i] - other[i]);
            slight += apart > 12 ? 1 : 0;
            strong += apart > 60 ? 1 : 0;
        }
        Assert.True(slight < one.Length / 500 && strong < one.Length / 10_000, $"{name}: {slight} and {strong} of {one.Length} differ");
    }
}
