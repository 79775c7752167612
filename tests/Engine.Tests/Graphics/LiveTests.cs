using SkiaSharp;

namespace Engine.Tests;

/// <summary>What only a window does, because somebody watches.</summary>
public sealed class LiveTests : IDisposable
{
    sealed class Watched : Screen
    {
        readonly MemoryScreen inner = new(400, 300);

        public override int Width => 400;
        public override int Height => 300;
        public override bool IsLive => true;

        public override SKCanvas Begin() => inner.Begin();

        public override void End() { }

        public override byte[] ToPng() => inner.ToPng();
    }

    /// <summary>Walks in steps, and sees where it is drawn.</summary>
    sealed class Walker : FloorRenderer
    {
        public readonly List<float> Seen = [];

        protected override void EachStep() => Object.LocalPosition += new Vector3(0.04f, 0, 0);

        protected override void Draw(FloorPainter painter) => Seen.Add(painter.FacingAt(Object).M31);
    }

    readonly Host host = new(new() { Screen = new Watched() });

    public LiveTests()
    {
        var eye = new SceneObject("Camera") { LocalRotation = Angles.ToRotation(new(35, 45, 0)) };
        eye.Add<Camera>().Size = 3;
        eye.Position = Vector3.Transform(new(0, 0, -20), eye.Rotation);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void WhatMovesInStepsGlides(int perSecond)
    {
        var walker = (Walker)new SceneObject("walker").Add(new Walker());
        host.Run(1, 1.0 / perSecond);
        var ways = walker.Seen.Zip(walker.Seen.Skip(1), static (a, b) => b - a).Skip(8).ToList();
        Assert.InRange(ways.Max() - ways.Min(), 0, ways.Average() * 0.05f);
        Assert.True(ways.Min() > 0);
    }

    [Fact]
    public void BehindAMenuTheFloorStandsStill()
    {
        var walker = (Walker)new SceneObject("walker").Add(new Walker());
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var veil = new SceneObject("Veil", canvas.Object);
        veil.Add<RectTransform>().Size = new(2000, 2000);
        veil.Add(new Shape { Style = new() { Fill = Color.Black.WithAlpha(0.5f) } });
        host.Run(0.2);
        int seen = walker.Seen.Count;
        host.Run(0.5);
        Assert.Equal(seen, walker.Seen.Count);
        veil.Active = false;
        host.Run(0.2);
        Assert.True(walker.Seen.Count > seen);
    }

    [Fact]
    public void PicturesGoSomeTimeAfterTheyWereShown()
    {
        var picture = new Picture("thing", new(0, 0, 1, 1), static _ => new(new uint[100], 10, 10, default));
        host.Rasters.Get(picture, 16);
        host.Rasters.Settle();
        host.Run(5);
        Assert.Equal(400, host.Rasters.Bytes);
        host.Run(50);
        Assert.Equal(0, host.Rasters.Bytes);
    }
}
