/*
 * Tests the scrollers that come to rest on whole pages, driven by drags, wheel events and code.
 * Pager builds a grid of cells behind a window one cell in size and records the reported positions
 * in heard. Each gesture is followed by simulated time, because a page has to glide into place
 * before its position is compared. Columns count from the left, rows from the bottom.
 */
using static Engine.Building;

namespace Varoland.Tests;

public sealed class PagerTests : SmallHost
{
    /// <summary>
    /// Built on first use and then kept, so all views of a test hang on one canvas.
    /// </summary>
    SceneObject root => field ??= new SceneObject("CanvasScreen").Add<Canvas>().Object;
    readonly List<(int X, int Y)> heard = [];

    /// <summary>Rows of cells of 400 x 300, seen one at a time.</summary>
    SnappingScrollbar Pager(int columns, int rows, Func<SceneObject>? cell = null)
    {
        var content = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1);
        for (int y = 0; y < rows; y++)
        {
            var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true });
            for (int x = 0; x < columns; x++)
                row.Add(cell?.Invoke() ?? Rect("Cell", 400, 300, new Shape()));
            content.Add(row);
        }
        var pager = new SnappingScrollbar();
        pager.OnPositionChanged.Listen(host, (x, y) => heard.Add((x, y)));
        var view = new ScrollView
        {
            Content = content.Rect,
            Horizontal = columns > 1,
            Vertical = rows > 1,
        };
        root.Add(Rect("Pager", 400, 300, new Clip(), view, pager).Add(content));
        // Rows and content start at 0 x 0 and take their size from the fitters, so frames must run
        // before the pager is set up.
        host.Run(0.1);
        pager.Init();
        pager.UpdatePositions();
        host.Run(0.2);
        return pager;
    }

    /// <summary>
    /// Starts in the middle of the view; a short time makes a fling, a long one a slow drag.
    /// </summary>
    void Swipe(Vector2 way, double seconds)
    {
        host.Hand.Drag(new Vector2(640, 360), new Vector2(640, 360) + way, seconds);
        host.Hand.Wait(2);
    }

    [Fact]
    public void PagesTurnByFlingsWheelAndCode()
    {
        var pager = Pager(columns: 4, rows: 1);
        Assert.Equal([(0, 0)], heard);
        Swipe(new(-150, 0), 0.08);
        // Four columns rest at 0, 1/3, 2/3 and 1.
        Assert.Equal((1, 1 / 3f), (pager.TargetIndexX, pager.ScrollRect.HorizontalPosition));
        Swipe(new(-100, 0), 2); // Too little and too slow.
        // Falling back to the same page is reported again.
        Assert.Equal([(0, 0), (1, 0), (1, 0)], heard);
        // There is no column 9, so it stops at the last one, 3, and the listener isn't told.
        pager.SetColumn(9);
        host.Run(2);
        Assert.Equal(1, pager.ScrollRect.HorizontalPosition);
        Assert.Equal(3, heard.Count);
        host.Hand.Wheel(1);
        host.Run(2);
        Assert.Equal((2, 0), heard[^1]);
    }

    [Fact]
    public void ASwipeTurnsOnePageHoweverLongItIs()
    {
        var pager = Pager(columns: 4, rows: 1);
        host.Hand.Move(pager.Object.Rect!.World.Center);
        Swipe(-1, 90);
        Assert.Equal(1, pager.TargetIndexX);
        host.Run(0.2);
        Swipe(-1, 5);
        Assert.Equal(2, pager.TargetIndexX);
        host.Run(0.3);
        Swipe(1, 40);
        Assert.Equal(1, pager.TargetIndexX);

        // Hides the method of the same name within this test. The wheel turns by less each frame:
        // 90 frames add up to 45.5 notches and 5 frames to 3, yet each run may turn one page.
        void Swipe(float way, int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                host.Receive(new WindowEvent.WheelTurned(new(0, way * (1 - (float)i / frames))));
                host.Frame();
            }
        }
    }

    [Fact]
    public void TheTopRowHasTheHighestNumber()
    {
        var pager = Pager(columns: 2, rows: 3);
        // Three rows are numbered 2, 1, 0 from the top, at heights 1, 0.5 and 0.
        Assert.Equal((0, 2), heard[^1]);
        Assert.Equal(new(0, 1), pager.ScrollRect.NormalizedPosition);
        Swipe(new(0, 100), 0.08);
        Assert.Equal((0, 1), heard[^1]);
        Assert.Equal(new(0, 0.5f), pager.ScrollRect.NormalizedPosition);
    }

    [Fact]
    public void AReelCountsEachNotchOfTheWheel()
    {
        var pager = Pager(columns: 1, rows: 6);
        foreach (float notches in new[] { -1, -1, -0.5f, -0.5f, 1 })
            host.Hand.Wheel(pager.Object, notches);
        // From the top row, 5, the notches add up to -2, the two halves counting as one.
        Assert.Equal(3, pager.TargetIndexY);
    }

    [Fact]
    public void AListInAPageScrollsAndLetsThePageTurn()
    {
        var pager = Pager(columns: 3, rows: 1, static () =>
        {
            var content = Rect("Content", 400, 900, new Shape()).Pin(0, 1);
            var view = new ScrollView { Content = content.Rect };
            return Rect("Cell", 400, 300, new Clip(), view, new SnappingScrollbarConflict()).Add(content);
        });
        // The cells are made before the pager exists, so they can be tied to it only now.
        foreach (var conflict in pager.AllBelow<SnappingScrollbarConflict>())
            conflict.Init(pager.ScrollRect, pager);
        // The first view found is the pager's own; the next is the list in the first page.
        var list = pager.AllBelow<ScrollView>()[1];
        Swipe(new(20, 120), 0.5);
        // 900 of content in a window of 300 leaves 600 to scroll, so 120 alone moves the list from
        // 1 to 0.8; the range leaves room for it to glide on.
        Assert.InRange(list.VerticalPosition, 0.5f, 0.9f);
        Assert.Equal(0, pager.TargetIndexX);
        Swipe(new(-150, 30), 0.1);
        Assert.Equal(1, pager.TargetIndexX);
        // No view may stay disabled after the gestures.
        Assert.All(pager.AllBelow<ScrollView>(), v => Assert.True(v.Enabled));
    }

    [Fact]
    public void ColumnsOfAGridArePages()
    {
        var content = Rect("Content", 2000, 300, new Grid { Rows = 2, CellSize = new(400, 150) }).Pin(0, 1);
        for (int i = 0; i < 9; i++)
            content.Add(Rect("Trophy", 400, 150, new Shape()));
        var snap = new HorizontalScrollSnap();
        var view = new ScrollView
        {
            Content = content.Rect,
            Horizontal = true,
            Vertical = false,
        };
        root.Add(Rect("View", 400, 300, new Clip(), view, snap).Add(content));
        host.Run(0.1);
        // Nine cells in two rows need five columns of 400, hence five pages.
        Assert.Equal((5, 0), (snap.Count, snap.CurrentPosition));
        snap.SetPosition(3, false);
        host.Run(3);
        Assert.Equal(3, snap.CurrentPosition);

        // There is no page before the first one, however far that is pulled.
        snap.SetPosition(0, true);
        var pages = new List<int>();
        snap.OnPositionChangedEvent.Listen(host, pages.Add);
        // Pulls by 800, two page widths. Page 0 may be reported repeatedly, but must be reported.
        host.Hand.Drag(new Vector2(460, 360), new Vector2(1260, 360));
        Assert.Equal([0], pages.Distinct());
    }
}
