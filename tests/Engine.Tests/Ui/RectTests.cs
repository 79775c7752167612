/*
 * Checks how anchors, pivots, sizes and the canvas scale turn into boxes in the window, measured
 * from its lower left corner. Most of the work is in reading Rect.World, which has to be right
 * straight after a change, without a frame in between; only the resize test needs the host to run.
 * Open gives a canvas whose units are pixels, while the canvas tests leave the reference height
 * alone to see which one is chosen.
 */
namespace Engine.Tests;

public class RectTests
{
    static readonly Box Window = new(0, 0, 1280, 720);

    /// <summary>
    /// The caller has to dispose the host. Scale is window height over reference height, so equal
    /// heights make it 1.
    /// </summary>
    static (Host Host, SceneObject Root) Open(int width = 1280, int height = 720)
    {
        var host = new Host(new() { Width = width, Height = height });
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        canvas.ReferenceHeight = height; // One unit is one pixel: easy to read.
        return (host, canvas.Object);
    }

    /// <summary>
    /// Two decimals, as scaling and turning leave small float errors.
    /// </summary>
    static void Same(Box expected, Box found)
    {
        Assert.Equal(expected.X, found.X, 2);
        Assert.Equal(expected.Y, found.Y, 2);
        Assert.Equal(expected.Width, found.Width, 2);
        Assert.Equal(expected.Height, found.Height, 2);
    }

    /// <summary>
    /// Numbers before the marker are set, the four after it expected. Second case: both anchors and
    /// the pivot lie in the upper right corner, so left is 1280 - 10 - 200 = 1070 and bottom 720 -
    /// 20 - 100 = 600. Last case: the anchors span 320 to 960, SizeDelta adds 0 to these 640, and
    /// the left edge is 320 + 5.
    /// </summary>
    [Theory]
    // Anchors and pivot in one point: hangs there.
    [InlineData(
        0,
        0,
        0,
        0,
        0,
        0,
        10,
        20,
        200,
        100, /* */
        10,
        20,
        200,
        100
    )]
    [InlineData(
        1,
        1,
        1,
        1,
        1,
        1,
        -10,
        -20,
        200,
        100, /* */
        1070,
        600,
        200,
        100
    )]
    [InlineData(
        0.5f,
        0,
        0.5f,
        0,
        0.5f,
        1,
        0,
        0,
        200,
        100, /* */
        540,
        -100,
        200,
        100
    )]
    // Stretched: the size is what is added to the span of the anchors.
    [InlineData(
        0,
        0,
        1,
        1,
        0.5f,
        0.5f,
        0,
        0,
        -40,
        -20, /* */
        20,
        10,
        1240,
        700
    )]
    [InlineData(
        0.25f,
        0,
        0.75f,
        0,
        0,
        0,
        5,
        7,
        0,
        30, /* */
        325,
        7,
        640,
        30
    )]
    public void AnchorsPivotAndSizeGiveTheBoxInTheWindow(
        float minX,
        float minY,
        float maxX,
        float maxY,
        float pivotX,
        float pivotY,
        float x,
        float y,
        float width,
        float height,
        float left,
        float bottom,
        float boxWidth,
        float boxHeight
    )
    {
        var (host, root) = Open();
        using var _ = host;
        var rect = SampleScreen.Part("it", root).Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(minX, minY), new(maxX, maxY), new(pivotX, pivotY));
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(width, height));
        Same(new(left, bottom, boxWidth, boxHeight), rect.World);
        // Nothing done to a child may move the canvas.
        Same(Window, root.Rect!.World);
    }

    [Fact]
    public void ChangesAboveReachWhatWasAlreadyRead()
    {
        var (host, root) = Open();
        using var _ = host;
        var outer = SampleScreen.Part("outer", root, 400, 300);
        var inner = SampleScreen.Part("inner", outer);
        inner.Rect!.Fill(10, 10, 10, 10);
        // Outer is centred, so it begins at 640 - 200 and 360 - 150; the margin of 10 gives 450
        // and 220. Reading here matters: a box remembered now would be wrong after each change
        // below.
        Same(new(450, 220, 380, 280), inner.Rect.World);
        outer.Rect!.Size = new(200, 100);
        Assert.Equal(new(180, 80), inner.Rect.Size);
        outer.Rect.Pivot = new(0, 0);
        outer.Position = new(0, 0, 0);
        Same(new(10, 10, 180, 80), inner.Rect.World);
        outer.LocalScale = new(2, 2, 1);
        Same(new(20, 20, 360, 160), inner.Rect.World);
        // A quarter turn about the lower left corner takes (x, y) to (-y, x): the box from 20 to
        // 180 in height now reaches from -180 to -20 in width.
        outer.LocalAngles = new(0, 0, 90);
        Same(new(-180, 20, 160, 360), inner.Rect.World);
    }

    /// <summary>
    /// The narrower windows, up to 1200 by 800, get 900 units of height and the wide ones 768, so
    /// their contents come out smaller. For 1280 by 720 the scale is 720 / 768 = 0.9375.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 768)]
    [InlineData(2560, 1080, 768)]
    [InlineData(1024, 768, 900)]
    [InlineData(1200, 800, 900)]
    public void TheCanvasMeasuresTheWindowByItsHeight(int width, int height, float reference)
    {
        using var host = new Host(new() { Width = width, Height = height });
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        Assert.Equal(height / reference, canvas.ScaleFactor, 4);
        Assert.Equal(reference, canvas.Object.Rect!.Height, 2);
        Same(new(0, 0, width, height), canvas.Object.Rect.World);
    }

    [Fact]
    public void AResizedWindowIsHeardOnceAndMovesEverything()
    {
        using var host = new Host(new() { Width = 1280, Height = 720 });
        var canvas = new SceneObject("CanvasScreen").Add<Canvas>();
        int heard = 0;
        // Listening starts before the first frame, so a call for merely opening the window would
        // be counted too.
        canvas.Resized.Listen(host, () => heard++);
        var corner = SampleScreen.Part("corner", canvas.Object, 76.8f, 76.8f);
        corner.Rect!.Pin(1, 1);
        host.Frame();
        // 76.8 units at 0.9375 are 72 pixels; after the resize the scale is 1080 / 768 = 1.40625
        // and they are 108, still in the upper right corner.
        Same(new(1208, 648, 72, 72), corner.Rect.World);
        ((MemoryScreen)host.Screen).Resize(1920, 1080);
        host.Run(0.1);
        Assert.Equal(1, heard);
        Same(new(1812, 972, 108, 108), corner.Rect.World);
    }
}
