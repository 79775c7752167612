/*
 * Tests drawing and pointer hits on canvases by reading single pixels of the rendered picture. The
 * window is 200 by 100 pixels, and the parts sit around its middle at (100, 50). Paint makes a
 * coloured shape named after its colour, and Pixel runs a frame before it reads, so changes made
 * just before are included. Most tests first lay a large backdrop, to give hidden or clipped
 * places a known colour.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class DrawingTests : IDisposable
{
    readonly Host host = new(new() { Width = 200, Height = 100 });
    readonly Canvas canvas = new SceneObject("CanvasScreen").Add<Canvas>();

    /// <summary>
    /// Equal to the window's height, so that one canvas unit is one pixel and the places in the
    /// tests can be worked out directly.
    /// </summary>
    public DrawingTests() => canvas.ReferenceHeight = 100;

    public void Dispose() => host.Dispose();

    SceneObject Paint(string color, SceneObject? parent = null, float width = 50, float height = 50, Vector2 at = default)
    {
        var made = SampleScreen.Part(color, parent ?? canvas.Object, width, height);
        made.Rect!.AnchoredPosition = at;
        made.Add(new Shape { Style = new() { Fill = Color.Parse(color) } });
        return made;
    }

    /// <summary>The colour at a window pixel, y upwards.</summary>
    string Pixel(int x, int y)
    {
        host.Frame();
        using var bitmap = SKBitmap.Decode(host.Screen.ToPng());
        // Bitmap rows count downwards from 0 to 99, so y = 50 is row 49.
        var c = bitmap.GetPixel(x, 99 - y);
        return $"{c.Red:X2}{c.Green:X2}{c.Blue:X2}";
    }

    [Fact]
    public void LaterAndDeeperObjectsLieOnTopAndAreHitFirst()
    {
        var red = Paint("FF0000");
        var green = Paint("00FF00");
        Assert.Equal("00FF00", Pixel(100, 50));
        Assert.Same(green, host.Canvases.At(new(100, 50))!.Object);
        // Blue lies deeper, but inside red, which comes before green. Green still covers both
        // until it moves to the back.
        var blue = Paint("0000FF", red);
        Assert.Equal("00FF00", Pixel(100, 50));
        green.MoveToBack();
        Assert.Equal("0000FF", Pixel(100, 50));
        Assert.Same(blue, host.Canvases.At(new(100, 50))!.Object);
        // Hides blue too, as it is red's child, and green shows again.
        red.Active = false;
        Assert.Equal("00FF00", Pixel(100, 50));

        var over = new SceneObject("Over").Add<Canvas>();
        // The order of the canvases goes before anything inside them: the large yellow shape lies
        // under everything at -1 and over everything at 1.
        over.Order = -1;
        Paint("FFFF00", over.Object, 900, 900);
        Assert.Equal("00FF00", Pixel(100, 50));
        over.Order = 1;
        Assert.Equal("FFFF00", Pixel(100, 50));
    }

    [Fact]
    public void AClippedPartIsNeitherSeenNorHit()
    {
        Paint("FFFFFF", null, 900, 900);
        // The window reaches from x = 80 to 120, the red part inside it from 50 to 150. At 130 red
        // would be there without the clip.
        var window = SampleScreen.Part("window", canvas.Object, 40, 40);
        window.Add<Clip>();
        var inside = Paint("FF0000", window, 100, 20);
        Assert.Equal("FF0000", Pixel(100, 50));
        Assert.Equal("FFFFFF", Pixel(130, 50));
        Assert.Same(inside, host.Canvases.At(new(100, 50))!.Object);
        Assert.NotSame(inside, host.Canvases.At(new(130, 50))!.Object);
    }

    [Fact]
    public void GroupsFadeEverythingBelowTogether()
    {
        Paint("000000", null, 900, 900);
        var outer = SampleScreen.Part("outer", canvas.Object);
        var inner = SampleScreen.Part("inner", outer);
        var group = outer.Add<CanvasGroup>();
        inner.Add<CanvasGroup>().Alpha = 0.5f;
        Paint("FFFFFF", inner);
        // Half white over black is 80 in hex. With the outer group also at a half, a quarter
        // remains, which is 40.
        Assert.Equal("808080", Pixel(100, 50));
        group.Alpha = 0.5f;
        Assert.Equal("404040", Pixel(100, 50));
        // Set on the outer group, this also lets the pointer through the shape two levels below,
        // so the backdrop is hit.
        group.BlocksPointer = false;
        Assert.Equal("000000", host.Canvases.At(new(100, 50))!.Name);
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, true, "80 50", "120 50")]
    [InlineData(FillMethod.Vertical, true, "100 30", "100 70")]
    [InlineData(FillMethod.Radial, true, "120 70", "80 70")]
    [InlineData(FillMethod.Radial, false, "80 70", "120 70")]
    public void AFilledImageShowsItsPart(FillMethod method, bool clockwise, string shown, string hidden)
    {
        Paint("FFFFFF", null, 900, 900);
        var made = SampleScreen.Part("image", canvas.Object, 60, 60);
        made.Add(
            new Image
            {
                Picture = Plain(),
                Color = Color.Parse("FF0000"),
                FillMethod = method,
                FillClockwise = clockwise,
                FillAmount = 0.5f,
            }
        );
        // The image covers 70 to 130 across and 20 to 80 upwards. Half of it is the left side, the
        // lower side or, turning from the top, the right side when clockwise and the left when
        // not.
        Assert.Equal("FF0000", At(shown));
        Assert.Equal("FFFFFF", At(hidden));

        string At(string place) => Pixel(int.Parse(place.Split(' ')[0]), int.Parse(place.Split(' ')[1]));
    }

    [Fact]
    public void APressedButtonSinksWithItsLabelAndRisesToTheSamePlace()
    {
        var button = SampleScreen.Part("button", canvas.Object, 100, 50);
        var label = SampleScreen.Part("label", button, 50, 20);
        label.Rect!.AnchoredPosition = new(3, 4);
        var box = (Shape)button.Add(new Shape());
        button.Add<Button>();
        var white = new ShapeStyle { Lip = 7 };
        button.Add(
            new PressLook
            {
                Style = white,
                Over = white with { Fill = Color.Magenta },
                Face = label.Rect,
            }
        );
        host.Hand.Move(new(100, 50));
        Assert.Equal(Color.Magenta, box.Style!.Fill);
        host.Hand.Down();
        host.Run(0.1);
        // The lip of 7 is shared out: the box goes down by 5 and 2 remain. The label goes along,
        // from 4 to -1.
        Assert.Equal((5, 2), (MathF.Round(box.Style!.Down, 3), MathF.Round(box.Style.Lip, 3)));
        Assert.Equal(-1, label.Rect.AnchoredPosition.Y, 3);
        host.Hand.Up();
        host.Run(0.2);
        // Compared without rounding, so that no small remainder adds up over many presses.
        Assert.Equal((0, 7), (box.Style.Down, box.Style.Lip));
        Assert.Equal(new(3, 4), label.Rect.AnchoredPosition);
    }

    [Fact]
    public void ABarThatFillsKeepsItsRoundEnds()
    {
        Paint("FFFFFF", null, 900, 900);
        var bar = (Image)
            SampleScreen
                .Part("bar", canvas.Object, 100, 20)
                .Add(
                    new Image
                    {
                        Style = new() { Radius = 99 },
                        Color = Color.Parse("FF0000"),
                        FillAmount = 0.5f,
                    }
                );
        // Half of the bar from 50 to 150 ends at 100. The radius can't be more than half the
        // height, 10, so the end's circle is centred at x = 90. (98, 50) lies inside it, but (98,
        // 58) is about 11.3 away and stays white.
        Assert.Equal(("FF0000", "FFFFFF", "FFFFFF"), (Pixel(98, 50), Pixel(98, 58), Pixel(102, 50)));
        bar.FillAmount = 0.01f; // Never less than a dot.
        // One percent would be a sliver of 1 pixel. The dot is as wide as the bar is high, from 50
        // to 70, so 60 is red and 72 isn't.
        Assert.Equal(("FF0000", "FFFFFF"), (Pixel(60, 50), Pixel(72, 50)));
        bar.FillAmount = 0;
        Assert.Equal("FFFFFF", Pixel(60, 50));
    }

    /// <summary>
    /// Makes a white square of 10 by 10 units around its origin. The image is drawn for the density
    /// asked for, with its side rounded up to whole pixels and the origin in its middle.
    /// </summary>
    static Picture Plain() => new("plain", new(-5, -5, 10, 10), density =>
        {
            int side = (int)MathF.Ceiling(10 * density);
            using var surface = SKSurface.Create(new SKImageInfo(side, side));
            surface.Canvas.Clear(SKColors.White);
            return new(surface.Snapshot(), new(side / 2f, side / 2f));
        });

    [Fact]
    public void NothingIsDrawnAgainWhileNothingChanges()
    {
        ((MemoryScreen)host.Screen).DrawsEachFrame = true;
        var box = Paint("FF0000");
        box.Add<CanvasGroup>();
        // Lets the first drawing settle, so that the version read next belongs to a picture at
        // rest.
        host.Run(0.2);
        int before = host.LookVersion;
        host.Run(0.2);
        Assert.Equal(before, host.LookVersion);

        // The changes build on one another, and the destruction has to come last. Each must raise
        // the version at once, before a frame runs. The short run afterwards brings the picture to
        // rest for the next one.
        foreach (
            var change in new Action[]
            {
                () => box.Rect!.AnchoredPosition = new(1, 0),
                () => box.Get<Shape>()!.Color = Color.Black,
                () => box.Get<CanvasGroup>()!.Alpha = 0.5f,
                () => box.Get<Shape>()!.Enabled = false,
                () => box.Active = false,
                () => box.Destroy(),
            }
        )
        {
            before = host.LookVersion;
            change();
            Assert.NotEqual(before, host.LookVersion);
            host.Run(0.1);
        }
    }

    [Fact]
    public void ACanvasInTheWorldStandsWhereItsCameraSeesIt()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        // Five units lie above the middle and five below, so the 100 pixels of height show 10
        // units.
        camera.Size = 5; // 10 pixels a unit.
        camera.Object.LocalAngles = new(35, 45, 0);
        var sign = new SceneObject("Sign").Add<Canvas>();
        sign.InWorld = true;
        sign.Object.Rect!.Size = new(2, 2);
        sign.Object.Add(new Shape { Style = new() { Fill = Color.Parse("FF0000") } });
        // Three units right and two up from the camera's middle land at (130, 70), whichever way
        // the camera is turned. The sign is 2 units wide and covers 120 to 140 across and 60 to 80
        // upwards.
        sign.Object.Position = camera.Object.ToWorld(new(3, 2, 10));
        Assert.Equal("FF0000", Pixel(130, 70));
        Assert.Equal("FFFFFF", Pixel(142, 70));
        // Close to the corner, this is hit only if the sign faces the camera squarely; it was
        // given no angles of its own, and a slanted one would look narrower.
        Assert.Same(sign.Object, host.Canvases.At(new(138, 62))!.Object);
    }
}
