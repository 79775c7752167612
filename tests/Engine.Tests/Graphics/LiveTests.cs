/*
 * Runs scenes on screens that call themselves live and checks what reaches the pixels and how much
 * of the picture each frame redraws. Both screens paint into a 400 by 300 MemoryScreen; Kept also
 * records the part handed over at each Show. Floor tests share the host field and the camera built
 * in the constructor, while menu tests make their own Host around a Kept before they build a
 * canvas. Most follow one pattern: run until things settle, clear the recorded parts, move
 * something, then compare parts and pixels. Pictures are drawn apart from the frames, so events or
 * Settle fix when they arrive.
 */
using SkiaSharp;

namespace Engine.Tests;

/// <summary>What only a window does, because somebody watches.</summary>
public sealed class LiveTests : IDisposable
{
    sealed class Watched : Screen
    {
        /// <summary>
        /// Its size must agree with Width and Height below, as the host asks those but paints here.
        /// </summary>
        readonly MemoryScreen inner = new(400, 300);

        public override int Width => 400;
        public override int Height => 300;
        public override bool IsLive => true;

        public override SKCanvas Begin() => inner.Begin();

        /// <summary>
        /// Nothing has to be handed over: the pixels stay in inner, where ToPng reads them.
        /// </summary>
        public override void End() { }

        public override byte[] ToPng() => inner.ToPng();
    }

    /// <summary>Remembers which parts were drawn, and keeps what was drawn before.</summary>
    sealed class Kept : Screen
    {
        readonly MemoryScreen inner = new(400, 300);
        /// <summary>
        /// Keeps IsDamaged true until the first Show, as there is no earlier picture to build on
        /// before that.
        /// </summary>
        bool wasShown;

        /// <summary>
        /// One entry for each Show, so a frame that redraws two separate places adds two. An entry
        /// may be null; the size patterns in the tests fail on null, so it can't pass for a small
        /// part.
        /// </summary>
        public readonly List<SKRectI?> Parts = [];

        public override int Width => 400;
        public override int Height => 300;
        public override bool IsLive => true;
        public override bool KeepsPicture => true;
        public override bool IsDamaged => !wasShown;

        public override SKCanvas Begin() => inner.Begin();

        public override void End() { }

        public override void Show()
        {
            wasShown = true;
            Parts.Add(Part);
        }

        public override byte[] ToPng() => inner.ToPng();
    }

    /// <summary>Changes its colour in each frame.</summary>
    sealed class Blinker : Graphic
    {
        public Color Now;

        protected override void EachFrame()
        {
            Now = Now == Color.Black ? Color.White : Color.Black;
            // A screen that keeps its picture shows the former colour until this graphic is
            // reported as changed, and the test compares the pixel with Now after each frame.
            Host.LookChanged(this);
        }

        protected override void Draw(UiPainter painter) => painter.DrawBox(Object, Object.Rect!.Local, Now);

        /// <summary>
        /// Draw above does all the painting.
        /// </summary>
        protected override void Paint(SKCanvas canvas, Vector2 size) { }
    }

    /// <summary>Walks in steps, and sees where it is drawn.</summary>
    sealed class Walker : FloorRenderer
    {
        /// <summary>
        /// One entry per drawing, so the count also tells how often the floor was drawn.
        /// </summary>
        public readonly List<float> Seen = [];

        protected override void EachStep() => Object.LocalPosition += new Vector3(0.04f, 0, 0);

        /// <summary>
        /// M31 is the horizontal shift of the matrix, so differences between entries are the ways
        /// walked on the screen.
        /// </summary>
        protected override void Draw(FloorPainter painter) => Seen.Add(painter.FacingAt(Object).M31);
    }

    /// <summary>
    /// Shows the given picture upright to the camera at the place of its object.
    /// </summary>
    sealed class Standing(Picture picture) : FloorRenderer
    {
        protected override void Draw(FloorPainter painter) => painter.Draw(picture, painter.FacingAt(Object), Color.White);
    }

    readonly Host host = new(new() { Screen = new Watched() });

    /// <summary>
    /// Turns the camera first and then sets it back 20 units along its own line of sight, so the
    /// world's origin lies in the middle of the view. Size is half the height seen: 3 gives 6 units
    /// over 300 pixels, or 50 pixels per unit, and 4 units to each side.
    /// </summary>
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
        // The ways between neighbouring frames, without the first eight, in which the movement may
        // still be starting.
        var ways = walker.Seen.Zip(walker.Seen.Skip(1), static (a, b) => b - a).Skip(8).ToList();
        // The longest and shortest way may differ by 5 % of the average. Were the walker drawn
        // only where its last step put it, frames without a step would give a way of 0 and break
        // this.
        Assert.InRange(ways.Max() - ways.Min(), 0, ways.Average() * 0.05f);
        // A walker that stands still has a spread of 0 and an average of 0, which the range above
        // would accept.
        Assert.True(ways.Min() > 0);
    }

    [Fact]
    public void BehindAMenuTheFloorStandsStill()
    {
        var walker = (Walker)new SceneObject("walker").Add(new Walker());
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var veil = Menu(canvas.Object);
        // The floor may still be drawn while the veil arrives; the count has to stand still only
        // from here on.
        host.Run(0.2);
        int seen = walker.Seen.Count;
        host.Run(0.5);
        Assert.Equal(seen, walker.Seen.Count);
        // Shows that the walker had only been held back, and is drawn again without being made
        // anew.
        veil.Active = false;
        host.Run(0.2);
        Assert.True(walker.Seen.Count > seen);
    }

    /// <summary>
    /// Lays a half clear black sheet over the canvas, far larger than the screen so that no edge
    /// shows. The floor stays visible through it, and what a test adds to the returned object lies
    /// on top.
    /// </summary>
    static SceneObject Menu(SceneObject canvas)
    {
        var veil = new SceneObject("Veil", canvas);
        veil.Add<RectTransform>().Size = new(2000, 2000);
        veil.Add(new Shape { Style = new() { Fill = Color.Black.WithAlpha(0.5f) } });
        return veil;
    }

    [Fact]
    public void WhatMovesInAMenuCostsItsOwnPlace()
    {
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var veil = Menu(new SceneObject("Canvas").Add<Canvas>().Object);
        var place = new SceneObject("Blinker", veil);
        place.Add<RectTransform>().Size = new(90, 90);
        var blinker = (Blinker)place.Add(new Blinker());
        // Lets the first, whole drawing pass, so that only parts caused by the blinker are counted
        // after the clearing.
        menu.Run(0.5);
        screen.Parts.Clear();
        for (int i = 0; i < 5; i++)
        {
            menu.Run(1 / 60.0);
            using var seen = SKBitmap.Decode(screen.ToPng());
            Assert.Equal(blinker.Now == Color.White ? SKColors.White : SKColors.Black, seen.GetPixel(200, 150));
            // Half black over a white ground gives about 127. If a frame painted the veil a second
            // time over its own result, this would fall to about 64.
            Assert.InRange(seen.GetPixel(20, 20).Red, 120, 135);
        }
        // The check of all parts below would also pass on an empty list.
        Assert.NotEmpty(screen.Parts);
        // The blinker is 90 canvas units wide and has to fit into 32 pixels, so the canvas is
        // scaled down to about a third on this screen.
        Assert.All(screen.Parts, static part => Assert.True(part is { Width: <= 32, Height: <= 32 }));
    }

    [Fact]
    public void SparklesOverAMenuCostTheirPlaceAndLeaveNothingBehind()
    {
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var sky = new SceneObject("Sky", Menu(new SceneObject("Canvas").Add<Canvas>().Object));
        sky.Add<RectTransform>();
        // The box reaches from -1 to 0.5 across and from -0.2 to 0.2 up. The last argument of the
        // raster is the origin in pixels from the top left corner, so at density 10 it is 15 by 4
        // pixels with the origin at (10, 2).
        var spark = new Picture("spark", new(-1, -0.2f, 1.5f, 0.4f), static density =>
        {
            var (width, height) = ((int)(1.5f * density), (int)(0.4f * density));
            return new([.. Enumerable.Repeat(~0u, width * height)], width, height, new(density, 0.2f * density));
        });
        var sparkles = new UIParticleSystem();
        sparkles.Particles.Loop = true;
        sparkles.Particles.Style = new()
        {
            Pictures = [spark],
            Colors = [Color.White, Color.Parse("D02040")],
            Burst = 3,
            Rate = 8,
            Life = (0.1f, 0.8f),
            Speed = (0, 250),
            Size = (20, 60),
            Spin = (-400, 400),
            Sway = 15,
        };
        sky.Add(sparkles);
        menu.Run(0.5);
        // A spark that arrives between two paintings would make them differ, so the drawings asked
        // for so far are finished first.
        menu.Rasters.Settle();
        for (int moment = 0; moment < 12; moment++)
        {
            // The first is whole, as a picture was taken.
            menu.Run(1 / 60.0);
            screen.Parts.Clear();
            menu.Run(0.25);
            Assert.True(screen.Parts.Count > 10);
            Assert.All(screen.Parts, static part => Assert.True(part is { Width: < 350, Height: < 280 }));
            // Taken before the host paints into the other screen, so both show the same moment.
            byte[] shown = screen.ToPng();
            using var whole = new MemoryScreen(400, 300);
            // The picture put together from parts has to equal one painted at once on an empty
            // screen. Sparks left behind, or cut off at the edge of a part, would show as
            // differing pixels. Decoded pixels are compared, not the files.
            Assert.Equal(Pixels.Decode(menu.ToPng(whole))!.Bytes.ToArray(), Pixels.Decode(shown)!.Bytes.ToArray());
        }
        sparkles.Particles.Stop(clear: true);
        menu.Run(0.1);
        using var after = SKBitmap.Decode(screen.ToPng());
        // With the sparks gone there is only the veil over an even ground, so a single colour is
        // left; a forgotten spark would add a second.
        Assert.Single(after.Pixels.Distinct());
    }

    [Fact]
    public void WhatSwaysOverAMenuCostsItsPlaceAndLeavesNothingBehind()
    {
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var veil = Menu(new SceneObject("Canvas").Add<Canvas>().Object);
        var box = new SceneObject("Box", veil);
        box.Add<RectTransform>();
        var lid = new SceneObject("Lid", box);
        lid.Add<RectTransform>().Size = new(120, 60);
        // The shadow reaches beyond the lid's own 120 by 60, so the redrawn part has to be larger
        // than the rectangle.
        lid.Add(
            new Shape
            {
                Style = new() { Fill = Color.White, Shadow = new(Color.Black, 12, 9) },
            }
        );
        menu.Run(0.5);
        screen.Parts.Clear();
        for (int i = 1; i <= 20; i++)
        {
            // Only the box is named as moving, yet the lid below it turns along, and its old and
            // new places must both be redrawn. The angle goes from 8 to 103 degrees and the place
            // swings up and down by up to 40.
            menu.MoveAlone(box, () =>
            {
                box.LocalAngles = new(0, 0, 3 + 5 * i);
                box.LocalPosition = new(4 * i, 40 * MathF.Sin(i), 0);
            });
            menu.Frame();
        }
        // One part per frame: the old and the new place lie close together and are redrawn as one.
        Assert.Equal(20, screen.Parts.Count);
        Assert.All(screen.Parts, static part => Assert.True(part is { Width: < 200, Height: < 200 }));
        byte[] shown = screen.ToPng();
        using var whole = new MemoryScreen(400, 300);
        Assert.Equal(Pixels.Decode(menu.ToPng(whole))!.Bytes.ToArray(), Pixels.Decode(shown)!.Bytes.ToArray());
    }

    [Fact]
    public void BelowAMenuSnowStandsStill()
    {
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var canvas = new SceneObject("Canvas").Add<Canvas>().Object;
        var sky = new SceneObject("Sky", canvas);
        sky.Add<RectTransform>();
        var snow = new UIParticleSystem();
        // Its pixels are all clear, so the test counts redrawn parts and not visible flakes.
        var flake = new Picture("flake", new(0, 0, 1, 1), static _ => new(new uint[100], 10, 10, default));
        snow.Particles.Style = new() { Pictures = [flake], Rate = 50 };
        snow.Particles.Loop = true;
        sky.Add(snow);
        menu.Run(0.5);
        // Added after the sky to the same canvas, so it lies over the snow.
        var veil = Menu(canvas);
        menu.Run(0.5);
        screen.Parts.Clear();
        menu.Run(0.5);
        // Not even an empty part may be shown while the snow rests.
        Assert.Empty(screen.Parts);
        veil.Active = false;
        menu.Run(0.5);
        Assert.True(screen.Parts.Count > 20);
    }

    [Fact]
    public void WhatMovesFarFromEachOtherLeavesAloneWhatLiesBetween()
    {
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var veil = Menu(new SceneObject("Canvas").Add<Canvas>().Object);
        // Two small lights in opposite corners, at (-400, -300) and (400, 300). A single rectangle
        // around both would cover most of the screen.
        var lights = new[] { -1, 1 }
            .Select(side =>
            {
                var light = new SceneObject("Light", veil);
                light.Add<RectTransform>().Size = new(30, 30);
                light.Add(new Shape { Style = new() { Fill = Color.White } });
                light.LocalPosition = new(400 * side, 300 * side, 0);
                return light;
            })
            .ToArray();
        menu.Run(0.5);
        screen.Parts.Clear();
        for (int i = 1; i <= 20; i++)
        {
            foreach (var light in lights)
                menu.MoveAlone(light, () => light.LocalPosition += new Vector3(2, 0, 0));
            menu.Frame();
        }
        // Two parts in each of 20 frames, one for each light.
        Assert.Equal(40, screen.Parts.Count);
        Assert.All(screen.Parts, static part => Assert.True(part is { Width: < 40, Height: < 40 }));
        byte[] shown = screen.ToPng();
        using var whole = new MemoryScreen(400, 300);
        Assert.Equal(Pixels.Decode(menu.ToPng(whole))!.Bytes.ToArray(), Pixels.Decode(shown)!.Bytes.ToArray());
    }

    [Fact]
    public void PicturesGoSomeTimeAfterTheyWereShown()
    {
        var picture = new Picture("thing", new(0, 0, 1, 1), static _ => new(new uint[100], 10, 10, default));
        host.Rasters.Get(picture, 16);
        host.Rasters.Settle();
        // No object shows the picture, so only the time since it was asked for counts: it is still
        // there after 5 seconds and gone after 55.
        host.Run(5);
        Assert.True(host.Rasters.Bytes > 0);
        host.Run(50);
        Assert.Equal(0, host.Rasters.Bytes);
    }

    [Fact]
    public void NothingIsBlankWhenTheViewWidens()
    {
        // The picture is 2 units wide, so density 64 gives 128 pixels a side, with the origin in
        // the middle at 64.
        static Raster Black(float density)
        {
            int size = (int)(2 * density);
            var pixels = new uint[size * size];
            Array.Fill(pixels, 0xFF000000);
            return new(pixels, size, size, new(size / 2f, size / 2f));
        }
        var camera = host.Floor.Camera!;
        // Six units to the right of the middle, so the thing reaches from 5 to 7 while the view
        // ends at 4.
        var thing = new SceneObject("thing") { Position = Vector3.Transform(new(6, 0, 0), camera.Object.Rotation) };
        thing.Add(new Standing(new("thing", new(-1, -1, 2, 2), Black)));
        // Waits until the thing has been drawn though it is still out of view. The loop ends after
        // 20 seconds in any case; the pixel below then decides.
        for (var end = DateTime.UtcNow.AddSeconds(20); host.Rasters.Bytes == 0 && DateTime.UtcNow < end; host.Frame())
            Thread.Sleep(1);
        // Now 12 units fit to each side, so the thing's middle lies at 200 + 6 / 12 * 200 = 300
        // pixels.
        camera.Size = 9;
        // A single frame without Settle: what is seen must have been ready before.
        host.Frame();
        using var seen = SKBitmap.Decode(host.ToPng());
        Assert.Equal(SKColors.Black, seen.GetPixel(300, 150));
    }

    [Fact]
    public void ASmallPictureOfTheViewIsDrawnForItsOwnSize()
    {
        // Pictures may be drawn on other threads, so the list has to bear that.
        var drawnFor = new System.Collections.Concurrent.ConcurrentQueue<float>();
        var thing = new SceneObject("thing") { Rotation = host.Floor.Camera!.Object.Rotation };
        thing.Add<SpriteRenderer>().Picture = new("thing", new(-1, -1, 2, 2), density =>
        {
            drawnFor.Enqueue(density);
            return new(new uint[100], 10, 10, default);
        });
        host.Run(0.2);
        host.Rasters.Settle();
        // The view has 50 pixels per unit, and the picture is drawn for 64, the next power of two.
        Assert.Equal([64], drawnFor);
        host.Floor.TakePicture(0.5f);
        // Half the size has 25 pixels per unit, which goes up to 32. Nothing is awaited here, so
        // the drawing must be done when TakePicture returns.
        Assert.Equal([64, 32], drawnFor);
    }

    /// <summary>Something else comes just while the frame waits for the icon, and is told of in the next one.</summary>
    [Fact]
    public void ALateIconComesAlsoIfNothingMoves()
    {
        using var begun = new ManualResetEventSlim();
        using var goesOn = new ManualResetEventSlim();
        var late = Black("late", () =>
        {
            begun.Set();
            goesOn.Wait(PATIENCE);
        });
        // Ends only once the icon's drawing has begun, so its arrival falls into the time in which
        // the icon is awaited.
        var other = Black("other", () => begun.Wait(PATIENCE));
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var veil = Menu(new SceneObject("Canvas").Add<Canvas>().Object);
        menu.Run(0.1);
        menu.Rasters.Prepare(other, 1);
        var icon = new SceneObject("Icon", veil);
        icon.Add<RectTransform>().Size = new(100, 100);
        icon.Add(new Image { Picture = late });
        menu.Run(0.2);
        // The icon may be finished only now. Nothing in the scene moves, so its arrival alone must
        // bring about a new drawing.
        goesOn.Set();
        menu.Rasters.Settle();
        menu.Run(0.2);
        using var seen = SKBitmap.Decode(screen.ToPng());
        Assert.Equal(SKColors.Black, seen.GetPixel(200, 150));
    }

    /// <summary>
    /// Ends the waiting if the expected order doesn't come about, so a drawing thread isn't held
    /// for ever.
    /// </summary>
    static readonly TimeSpan PATIENCE = TimeSpan.FromSeconds(10);

    /// <summary>
    /// A black square of 100 units whose drawing first runs the given action, which lets a test
    /// hold it back. The origin is the bottom left corner, so it lies at the full height in pixels:
    /// at density 0.5 the side is 50 and the origin (0, 50).
    /// </summary>
    static Picture Black(string name, Action first) => new(name, new(0, 0, 100, 100), density =>
        {
            first();
            int side = (int)(100 * density);
            return new([.. Enumerable.Repeat(0xFF000000, side * side)], side, side, new(0, side));
        });

    [Fact]
    public void AnIconIsNeverBlankWhileItIsDrawnForALargerWindow()
    {
        using var goesOn = new ManualResetEventSlim();
        var picture = Black("icon", goesOn.Wait);
        var screen = new Kept();
        using var menu = new Host(new() { Screen = screen });
        var veil = Menu(new SceneObject("Canvas").Add<Canvas>().Object);
        menu.Run(0.1);
        var icon = new SceneObject("Icon", veil);
        icon.Add<RectTransform>().Size = new(100, 100);
        icon.Add(new Image { Picture = picture });
        menu.Run(0.2);
        // The drawing is still held, so only the veil is seen here.
        Assert.NotEqual(SKColors.Black, Middle());
        // It is shown as soon as it is there, also if somebody else was waiting, too.
        goesOn.Set();
        menu.Rasters.Settle();
        menu.Run(0.2);
        Assert.Equal(SKColors.Black, Middle());
        // Long after it was drawn, only what shows it still remembers it.
        menu.Run(60);
        // The next drawing, for the larger size, is held again, so the frames that follow have
        // only the old one to show.
        goesOn.Reset();
        icon.LocalScale = new(1.5f, 1.5f, 1);
        menu.Run(0.5);
        using var seen = SKBitmap.Decode(screen.ToPng());
        // Let go before the checks, so a failed one leaves no drawing waiting.
        goesOn.Set();
        Assert.Equal(SKColors.Black, seen.GetPixel(200, 150));
        // 21 pixels left of the middle. The icon's 100 units first take less than 36 pixels, so
        // this place is black only if the old drawing is stretched to the new size.
        Assert.Equal(SKColors.Black, seen.GetPixel(179, 150));

        SKColor Middle()
        {
            using var now = SKBitmap.Decode(screen.ToPng());
            return now.GetPixel(200, 150);
        }
    }
}
