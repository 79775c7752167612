using SkiaSharp;
using Varoland;

namespace Journeys;

/// <summary>A screen that waits for its reader costs next to nothing: only what moves on it is drawn again.</summary>
public sealed class StillJourney
{
    /// <summary>A window that counts how much of it is drawn.</summary>
    internal sealed class Counting : Screen
    {
        readonly MemoryScreen inner = new(960, 540);

        /// <summary>In windows.</summary>
        public double Drawn;

        public override int Width => inner.Width;
        public override int Height => inner.Height;
        public override bool IsLive => true;
        public override bool IsDamaged => false;
        public override bool KeepsPicture => true;

        public override SKCanvas Begin() => inner.Begin();

        public override void End() { }

        public override void Show() => Drawn += Part is { } part ? (double)part.Width * part.Height / (Width * Height) : 1;

        public override byte[] ToPng() => inner.ToPng();
    }

    static readonly string[] Waiting = ["MainMenu", "Social", "PlayerDetails", "DualDialog"];

    [Fact]
    public void OnlyWhatMovesIsDrawnAgain()
    {
        const int length = 30;
        var screen = new Counting();
        var host = Playing.Begin(4, screen: screen);
        host.GrowTo(3);
        Screens.Prepare(host);
        var restless = new List<string>();
        foreach (var (name, open) in Screens.All.Where(static s => Waiting.Any(s.Name.StartsWith)))
        {
            open();
            Play(150);
            screen.Drawn = 0;
            Play(length);
            if (screen.Drawn > length * 0.6)
                restless.Add($"{name}: {screen.Drawn / length:P0} of the window in each frame");
            if (Playing.Pictures is { } to)
                File.WriteAllBytes(Path.Combine(to, $"still-{name}.png"), screen.ToPng());
            Screens.Close();
            host.CloseDialogs();
        }
        Assert.Empty(restless);
        host.End();

        void Play(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                host.Frame();
                host.Rasters.Settle();
            }
        }
    }
}
