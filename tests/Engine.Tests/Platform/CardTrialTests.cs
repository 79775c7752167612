/*
 * Plays a host on a pretended graphics card and checks when the trial hands drawing over to the
 * processor cores. Play lets the trial watch before each frame; the trial reads the window's state
 * and drawing time, and may change the window to cores and note its verdict in the record. The
 * tests then look at the window, the log and a new record over the same folder.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class CardTrialTests : IDisposable
{
    const string CARD = "some card";

    /// <summary>A window with a graphics card that does as it is told.</summary>
    sealed class CardWindow : Screen, ICardWindow
    {
        readonly MemoryScreen inner = new(80, 60);

        public double Needs;
        public int ShownByCores;

        public override int Width => inner.Width;
        public override int Height => inner.Height;
        public override bool IsLive => true;
        public bool HasCard { get; private set; } = true;
        public bool HasLostCard { get; set; }
        public bool IsTimed { get; set; }
        /// <summary>
        /// Known only while timing is on, so the trial has to set IsTimed before it can judge the
        /// card by its speed.
        /// </summary>
        public double? DrawnIn => IsTimed ? Needs : null;

        public override SKCanvas Begin() => inner.Begin();

        public override void End() { }

        public override void Show() => ShownByCores += HasCard ? 0 : 1;

        public void ChangeToCores() => HasCard = false;

        public override byte[] ToPng() => inner.ToPng();
    }

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly CardWindow window = new();
    readonly Host host;
    readonly CardRecord record;
    readonly CardTrial trial;

    public CardTrialTests()
    {
        host = new(new() { Screen = window });
        new SceneObject("Camera").Add<Camera>();
        record = new(folder);
        // Opens the trial of this card in the record, which has to happen before CardTrial can
        // settle it.
        Assert.False(record.Refuses(CARD));
        trial = new(host, window, record);
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            trial.Watch();
            // Nothing moves in this scene, so a change is announced for each frame;
            // PlaysOnWithCores expects ten pictures from ten frames.
            host.LookChanged();
            host.Frame();
        }
    }

    /// <summary>
    /// Closes first, because a record left open would count as a crash. PlaysOnWithCores calls this
    /// twice, so closing again must do no harm.
    /// </summary>
    bool IsRefusedNextTime(string card)
    {
        record.Close();
        return new CardRecord(folder).Refuses(card);
    }

    void PlaysOnWithCores()
    {
        Assert.False(window.HasCard);
        int before = window.ShownByCores;
        Play(10);
        Assert.Equal(10, window.ShownByCores - before);
        Assert.Single(host.Log.Lines, static e => e.Text.Contains(CARD));
        Assert.True(IsRefusedNextTime(CARD));
        Assert.False(IsRefusedNextTime("another card"));
    }

    [Fact]
    public void ACardThatIsLostLeavesTheGameToTheCoresForGood()
    {
        Play(5);
        Assert.True(window.HasCard);
        window.HasLostCard = true;
        Play(2);
        PlaysOnWithCores();
    }

    [Fact]
    public void ACardThatIsSlowerThanTheCoresIsTriedForSecondsOnly()
    {
        window.Needs = 10_000;
        Play(150);
        PlaysOnWithCores();
    }

    [Fact]
    public void ACardThatIsFastEnoughGoesOnDrawing()
    {
        window.Needs = 3;
        Play(100);
        Assert.True(window.HasCard);
        Assert.False(window.IsTimed);
        Assert.False(record.IsOpen);
        Assert.False(IsRefusedNextTime(CARD));
    }
}
