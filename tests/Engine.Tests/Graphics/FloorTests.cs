/*
 * Draws small scenes with a tilted camera and compares single pixels or whole pictures with what
 * must be seen there. Block paints a plain card, Stand puts it on the ground facing the camera,
 * and Above reads the pixel at a height over a point of the ground. Laid bypasses sprites and lays
 * raw pixels by a matrix, for the tests that compare whole pictures. Many expected values rest on
 * the window of 400 by 300 and the camera's size of 3, which together give 50 pixels per unit, so
 * these numbers must change together.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class FloorTests : IDisposable
{
    readonly Host host = new(new() { Width = 400, Height = 300 });
    readonly Camera camera;

    public FloorTests()
    {
        var eye = new SceneObject("Camera") { LocalRotation = Angles.ToRotation(new(35, 45, 0)) };
        camera = eye.Add<Camera>();
        (camera.Size, camera.Background) = (3, Color.Parse("A5D870"));
        // Moves the camera back along its own view, so that it looks at the origin, which lies in
        // the middle of the picture at (200, 150).
        eye.Position = Vector3.Transform(new(0, 0, -20), eye.Rotation);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The card's origin is the middle of its lower edge. The image has one clear pixel more on
    /// each side, which is why the origin within it is moved by 1.
    /// </summary>
    static Picture Block(string name, Color color, float width = 1, float height = 1) =>
        new(name, new(-width / 2, 0, width, height), density =>
        {
            int w = (int)MathF.Round(width * density),
                h = (int)MathF.Round(height * density);
            using var surface = SKSurface.Create(new SKImageInfo(w + 2, h + 2, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            using var paint = new SKPaint { Color = SKColor.Parse(color.ToDigits()) };
            surface.Canvas.DrawRect(1, 1, w, h, paint);
            return new(surface.Snapshot(), new(1 + w / 2f, 1 + h));
        });

    /// <summary>
    /// Turned like the camera, the card is parallel to the screen, so its height is seen without
    /// foreshortening.
    /// </summary>
    SpriteRenderer Stand(Picture picture, float x, float z, SceneObject? parent = null)
    {
        var card = new SceneObject(picture.Name, parent) { LocalRotation = camera.Object.Rotation, LocalPosition = new(x, 0, z) };
        var sprite = card.Add<SpriteRenderer>();
        sprite.Picture = picture;
        return sprite;
    }

    /// <summary>
    /// Some tests read right after a change without calling host.Frame, so the screen's PNG has to
    /// show the scene as it is now.
    /// </summary>
    SKColor At(float x, float y)
    {
        using var image = SKBitmap.Decode(host.Screen.ToPng());
        return image.GetPixel((int)x, (int)y);
    }

    /// <summary>
    /// ToScreen counts y from below and the image from above, hence 300 - y. One unit of height on
    /// a card is 50 pixels: 300 pixels for twice the camera's size of 3.
    /// </summary>
    SKColor Above(Vector3 world, float up = 0.5f)
    {
        var seen = camera.ToScreen(world);
        return At(seen.X, 300 - seen.Y - up * 50);
    }

    /// <summary>
    /// Must be the same colour as the camera's Background, or tests take bare ground for a thing.
    /// </summary>
    static readonly SKColor Ground = SKColor.Parse("A5D870");

    [Fact]
    public void NearThingsCoverFarOnesWhateverTheirOrderInTheTree()
    {
        Stand(Block("near", Color.Parse("FF0000")), 0, 0);
        // Added last, it would cover the other one if the tree decided. Its foot is seen about 0.4
        // units higher: 0.71 further back, times the sine of 35 degrees.
        Stand(Block("far", Color.Parse("0000FF")), 0.5f, 0.5f);
        host.Frame();
        Assert.Equal(SKColors.Red, Above(Vector3.Zero, 0.7f));
        // 0.9 above the far foot is about 1.3 above the near one, where the near card has ended.
        Assert.Equal(SKColors.Blue, Above(new(0.5f, 0, 0.5f), 0.9f));
        Assert.Equal(Ground, At(5, 5));
    }

    [Fact]
    public void OrderCountsMoreThanDepthAndAGroupKeepsTogether()
    {
        var near = Stand(Block("near", Color.Parse("FF0000")), 0, 0);
        var far = Stand(Block("far", Color.Parse("0000FF")), 0.5f, 0.5f);
        far.Order = 1;
        // 0.1 above the far foot is about 0.5 above the near one, so both cards cover this point
        // and only the order decides.
        Assert.Equal(SKColors.Blue, Above(new(0.5f, 0, 0.5f), 0.1f));

        // In a group the order counts only among its own: all of it lies behind the near one.
        far.Object.Add<DepthGroup>();
        Assert.Equal(SKColors.Red, Above(new(0.5f, 0, 0.5f), 0.1f));
        // With the near card gone the blue one shows again, so before it was hidden and not
        // missing.
        near.Object.Destroy();
        host.Frame();
        Assert.Equal(SKColors.Blue, Above(new(0.5f, 0, 0.5f), 0.1f));
    }

    [Fact]
    public void AGroupShinesThroughAsAWhole()
    {
        var group = new SceneObject("Group").Add<DepthGroup>();
        Stand(Block("back", Color.Parse("0000FF")), 0, 0, group.Object);
        var front = Stand(Block("front", Color.Parse("FF0000")), 0, 0, group.Object);
        front.Order = 1;
        Assert.Equal(SKColors.Red, Above(Vector3.Zero));
        group.Opacity = 0.5f;
        host.Frame();
        var seen = Above(Vector3.Zero);
        // Red and ground are mixed half and half: (255 + 165) / 2 = 210. If each card faded by
        // itself, the blue one would shine through the red, giving about 169 here and 92 instead
        // of 56 for blue.
        Assert.InRange(seen.Red, (255 + Ground.Red) / 2 - 2, (255 + Ground.Red) / 2 + 2);
        Assert.InRange(seen.Blue, Ground.Blue / 2 - 2, Ground.Blue / 2 + 2);
        // Where only a part changes, all of it is laid again.
        front.Picture = Block("other", Color.Parse("00FF00"), 0.5f);
        host.Frame();
        Assert.InRange(Above(Vector3.Zero).Blue, Ground.Blue / 2 - 2, Ground.Blue / 2 + 2);
        group.Opacity = 0;
        host.Frame();
        Assert.Equal(Ground, Above(Vector3.Zero));
    }

    [Fact]
    public void WhoStandsAtTheNearEndOfALongWallIsSeenAndWhoStandsBehindItIsNot()
    {
        var paint = new Pixels(6, 4);
        paint.Fill(Color.Parse("808080"));
        var wall = Stand(paint.ToPicture("wall", 1, new(0.5f)), 0, 2);
        // At ground level, x + z tells how far away a point is. The wall's middle has 2, the one
        // before it 3.8 and the one behind it 0.9, so sorting by middles would get both wrong.
        wall.Object.Add(new DepthGroup { Anchor = new(-3, 0, 0), Size = new(6, 0.2f) });
        // Its middle is further away than the wall's, yet he stands before it.
        Stand(Block("before", Color.Parse("FF0000"), 0.3f, 0.3f), 2, 1.8f);
        Stand(Block("behind", Color.Parse("0000FF"), 0.3f, 0.3f), -1.5f, 2.4f);
        Assert.Equal(SKColors.Red, Above(new(2, 0, 1.8f), 0.15f));
        Assert.Equal(SKColor.Parse("808080"), Above(new(-1.5f, 0, 2.4f), 0.15f));
    }

    [Fact]
    public void NeighboursKeepTheirOrderWhenOnlyOneOfThemStandsBeforeAWall()
    {
        var wall = Stand(Block("wall", Color.Parse("808080"), 0.5f), 0, 2.2f);
        wall.Object.Add(new DepthGroup { Size = new(1.2f, 0.2f) });
        Stand(Block("far", Color.Parse("0000FF"), 1.6f), 0.5f, 1.5f);
        Stand(Block("near", Color.Parse("FF0000"), 1.6f), 0.5f, 0.5f);
        // Both cards cover this point. The near one has x + z = 1 and the far one 2, and the wall
        // in the scene must not turn them round.
        Assert.Equal(SKColors.Red, Above(new(0.3f, 0, 0.7f), 0.7f));
    }

    [Fact]
    public void CardsCanLieOnTheGroundBeMirroredAndTinted()
    {
        // Two units wide and one high, red on the left and blue on the right, standing on the
        // middle of its lower edge.
        var halves = new Pixels(2, 1) { [0, 0] = Color.Parse("FF0000"), [1, 0] = Color.Parse("0000FF") }.ToPicture(
            "halves",
            perUnit: 1,
            new(0.5f, 0),
            sharp: true
        );
        var sprite = Stand(halves, 0, 0);
        SKColor Left() => Above(Vector3.Transform(new(-0.5f, 0, 0), camera.Object.Rotation));
        Assert.Equal(SKColors.Red, Left());
        sprite.Mirrored = true;
        Assert.Equal(SKColors.Blue, Left());
        sprite.Tint = new(1, 1, 0.5f);
        // The mirrored left half is blue, and half of 255 is 127.5.
        Assert.InRange(Left().Blue, 126, 129);

        (sprite.Tint, sprite.Mirrored) = (Color.White, false);
        sprite.Object.LocalAngles = new(90, 0, 0);
        // Lying down, its right half covers the ground from (0, 0) to (1, 1).
        Assert.Equal(SKColors.Blue, Above(new(0.5f, 0, 0.5f), 0));
        Assert.Equal(SKColors.Red, Above(new(-0.5f, 0, 0.5f), 0));
        // In front of the card's lower edge at z = 0 the ground is bare.
        Assert.Equal(Ground, Above(new(0.5f, 0, -0.3f), 0));
    }

    /// <summary>
    /// Each step moves the camera by 0.007 * 50 = 0.35 pixels. Drawn at fractions of pixels, the
    /// card's edges would change their shades from step to step.
    /// </summary>
    [Fact]
    public void WhatRestsKeepsItsPixelsWhileTheCameraCreeps()
    {
        Stand(Block("thing", Color.Parse("FF0000"), 0.51f), 0.33f, 0.21f);
        // Joins the colours of row 120 that aren't ground. Where the card lies in the row doesn't
        // count, so it may move by whole pixels.
        string Shape()
        {
            using var image = SKBitmap.Decode(host.Screen.ToPng());
            var row = Enumerable.Range(0, image.Width).Select(x => image.GetPixel(x, 120)).ToList();
            return string.Join(' ', row.Where(static c => c != Ground));
        }
        string first = Shape();
        // An empty text would make all later comparisons succeed without a card in the row.
        Assert.NotEqual("", first);
        for (int i = 0; i < 10; i++)
        {
            camera.Object.Position += Vector3.Transform(new(0.007f, 0, 0), camera.Object.Rotation);
            Assert.Equal(first, Shape());
        }
    }

    [Fact]
    public void APictureThatFailsIsMagentaAndSaysSoOnce()
    {
        Stand(new("broken", new(-0.5f, 0, 1, 1), static _ => throw new InvalidOperationException("No paint left")), 0, 0);
        // The failure must not be logged again with each look. Unlike the animation tests, Dispose
        // here doesn't ask for an empty log.
        for (int i = 0; i < 3; i++)
            Assert.Equal(SKColors.Magenta, Above(Vector3.Zero));
        Assert.Equal("The picture broken could not be drawn", Assert.Single(host.Log.Errors).Text);
    }

    [Fact]
    public void ACameraTakesPicturesInAnySize()
    {
        Stand(Block("thing", Color.Parse("FF0000")), 0, 0);
        // At a height of 60 a unit is 10 pixels: the card covers the rows from 20 to 30 above the
        // middle, so (40, 26) lies on it.
        var taken = camera.TakePicture(80, 60);
        Assert.Equal((80, 60), (taken.Width, taken.Height));
        Assert.Equal(Color.Parse("FF0000"), taken[40, 26]);
        Assert.Equal(taken[40, 26], Pixels.Decode(taken.ToPng())![40, 26]);
        // Bytes that are no picture give null instead of an exception, and so does a picture of
        // 8192 by 2049, which takes just over 2^26 bytes at four a pixel.
        Assert.Null(Pixels.Decode("no picture"u8));
        // A small file that wants 67 MB.
        Assert.Null(Pixels.Decode(new Pixels(1 << 13, (1 << 11) + 1).ToPng()));
    }

    [Fact]
    public void TheWholeWindowCanBeTakenInAnotherSizeWithoutAnyTrace()
    {
        Stand(Block("thing", Color.Parse("FF0000")), 0, 0);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var box = new SceneObject("Box", canvas.Object);
        box.Add<RectTransform>().Size = new(100, 100);
        box.Add(new Shape { Style = new() { Fill = Color.Parse("0000FF") } });
        var before = Pixels.Decode(host.ToPng())!;
        var twice = Pixels.Decode(host.ToPng(2))!;
        Assert.Equal((800, 600), (twice.Width, twice.Height));
        // The box in the middle is 33 pixels wide, and then 67.
        foreach (var (picture, scale) in new[] { (before, 1), (twice, 2), (Pixels.Decode(host.ToPng())!, 1) })
        {
            // The box reaches 16.5 pixels from the middle, up to 216.5: 215 is inside and 219
            // outside, and likewise 430 and 438 at twice the size. The third picture shows that
            // the larger one changed nothing.
            Assert.Equal(Color.Parse("0000FF"), picture[200 * scale, 150 * scale]);
            Assert.Equal(Color.Parse("0000FF"), picture[215 * scale, 150 * scale]);
            Assert.NotEqual(Color.Parse("0000FF"), picture[219 * scale, 150 * scale]);
        }
    }

    /// <summary>
    /// Place works in pixels of the picture. Order, Enabled and Tint come from the base.
    /// </summary>
    sealed class Laid : FloorRenderer
    {
        public required Raster What { get; init; }
        public Matrix3x2 Place { get; set; }

        protected override void Draw(FloorPainter painter) => painter.Lay(What, Place, Tint);
    }

    /// <summary>Pixels are drawn two at a time, and the last of a row alone: where the rows are cut must not be seen.</summary>
    [Fact]
    public void ATurnedPictureLooksTheSameOnePixelFurther()
    {
        var random = new Random(2 + HostOptions.Luck);
        // A third of the pixels are half transparent. Their channels are masked to at most 127, so
        // that none exceeds the alpha of 128, as colours multiplied by their alpha require.
        uint[] pixels =
        [
            .. Enumerable
                .Range(0, 90 * 60)
                .Select(_ =>
                    random.Next(3) == 0 ? 0x80000000 | (uint)random.Next(1 << 24) & 0x7F7F7F : 0xFF000000 | (uint)random.Next(1 << 24)
                ),
        ];
        var thing = (Laid)new SceneObject("thing").Add(new Laid { What = new(pixels, 90, 60, default) });
        var first = At(100);
        var second = At(101);
        // Makes sure that the raster is seen at all: (130, 130) lies within it, at about (47, 34)
        // of its own pixels.
        Assert.NotEqual(first[0, 0], first[130, 130]);
        // Stops at 398, as each pixel is compared with its right neighbour in the second picture.
        for (int y = 0; y < 300; y++)
        for (int x = 0; x < 399; x++)
        {
            var (a, b) = (first[x, y], second[x + 1, y]);
            // The three differences together may come to about 12 steps of 255, which leaves room
            // for rounding.
            Assert.True(MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) < 0.05f, $"{x}, {y}: {a} and {b}");
        }

        Pixels At(int x)
        {
            thing.Place = Matrix3x2.CreateRotation(0.4f) * Matrix3x2.CreateTranslation(x, 80);
            return camera.TakePicture(400, 300);
        }
    }

    /// <summary>Whatever moves, comes or goes: what is kept from earlier pictures must never show.</summary>
    [Fact]
    public void APictureThatGrewLooksLikeOneThatIsDrawnAtOnce()
    {
        ((MemoryScreen)host.Screen).DrawsEachFrame = true;
        var random = new Random(5 + HostOptions.Luck);
        var things = Enumerable
            .Range(0, 60)
            .Select(i =>
            {
                uint[] pixels = new uint[40 * 30];
                // Half of them let shine through what lies below.
                Array.Fill(
                    pixels,
                    i % 2 == 0 ? 0xFF000000 | (uint)random.Next(1 << 24) : 0x80000000 | (uint)random.Next(1 << 24) & 0x7F7F7F
                );
                var thing = (Laid)new SceneObject("thing" + i).Add(new Laid { What = new(pixels, 40, 30, default) });
                Move(thing);
                return thing;
            })
            .ToList();
        for (int frame = 0; frame < 60; frame++)
        {
            // Between none and three changes, so frames in which nothing happens are tried too.
            for (int i = random.Next(4); i > 0; i--)
            {
                var thing = things[random.Next(things.Count)];
                switch (random.Next(4))
                {
                    case 0:
                        thing.Enabled = !thing.Enabled;
                        break;
                    case 1:
                        thing.Order = random.Next(3);
                        break;
                    default:
                        Move(thing);
                        break;
                }
            }
            // Frames 10, 30 and 50 change the background, which touches the whole picture at once.
            if (frame % 20 == 10)
                camera.Background = new(random.NextSingle(), 0, 0);
            host.Frame();
            var grown = Pixels.Decode(host.ToPng())!;
            // Compares byte for byte the window, which grew over the frames, with a picture the
            // camera takes anew. The frame number and TEST_LUCK are enough to find a failure
            // again.
            Assert.True(grown.Bytes.SequenceEqual(camera.TakePicture(400, 300).Bytes), $"frame {frame}");
        }

        // Turns by 0, 0.4 or 0.8 radians. Some places reach over the edges of the picture, so
        // cut-off rasters are covered too.
        void Move(Laid thing) =>
            thing.Place =
                Matrix3x2.CreateRotation(random.Next(3) * 0.4f) * Matrix3x2.CreateTranslation(random.Next(-20, 400), random.Next(-20, 300));
    }
}
