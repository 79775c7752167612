/*
 * Checks how scroll views answer drags, flings, the wheel, bars, the Tab key and positions set by
 * code. Most tests build a list with List, move it through host.Hand, let time pass with Wait, and
 * then read its position or the rows that were clicked. VerticalPosition is 1 at the top and 0 at
 * the bottom. Multiplied by the content's height less the view's 300 it gives a distance, so 20
 * rows of 50 have 700 to scroll.
 */
using static Engine.Building;

namespace Engine.Tests;

public sealed class ScrollTests : IDisposable
{
    readonly Host host = SampleScreen.Open(1280, 768);
    readonly SceneObject root = new SceneObject("CanvasScreen").Add<Canvas>().Object;
    readonly List<string> clicked = [];

    public void Dispose()
    {
        Assert.Equal("", string.Join("\n", host.Log.Errors));
        host.Dispose();
    }

    /// <summary>A view of 400 x 300 over rows of 50, each a button.</summary>
    ScrollView List(int rows, float width = 400)
    {
        // The fitter makes the content as high as its rows, so rows added or destroyed later
        // change how far the list can scroll.
        var content = Rect("Content", 0, 0, new Column { Stretch = true }, new SizeFitter { Height = true }).Top(0);
        for (int i = 0; i < rows; i++)
            Row(content, i);
        var view = Rect("List", width, 300, new Shape(), new Clip(), new ScrollView { Content = content.Rect }).Add(content);
        root.Add(view);
        // One frame lays everything out, so callers can read positions at once.
        host.Frame();
        return view.Get<ScrollView>()!;
    }

    /// <summary>
    /// The index is a parameter, so each handler keeps its own number even when rows are added in a
    /// loop.
    /// </summary>
    void Row(SceneObject content, int index)
    {
        var button = new Button();
        button.Clicked += () => clicked.Add("row " + index);
        content.Add(Rect("row " + index, 0, 50, new Shape(), button));
    }

    [Fact]
    public void ADragScrollsAndNeverClicksTheRow()
    {
        var list = List(20);
        Assert.Equal(1, list.VerticalPosition);
        host.Hand.Drag(list.Object, new Vector2(0, 100));
        Assert.Empty(clicked);
        // A drag of 100 out of 700 alone would lead to about 0.86. The range leaves room for the
        // glide after it.
        Assert.InRange(list.VerticalPosition, 0.5f, 0.9f);
        // The glide must be over first, because a press that stops one does not click.
        host.Hand.Wait(2);
        host.Hand.Click(list.Object);
        Assert.Single(clicked);
    }

    [Fact]
    public void AFlingGlidesOnAndARestingHandDoesNotFling()
    {
        var list = List(100);
        host.Hand.Drag(list.Object, new Vector2(0, 100), 0.1);
        // 100 pixels in 0.1 seconds are about 1000 per second.
        Assert.InRange(list.Velocity.Y, 600, 1400);
        float at = list.VerticalPosition;
        host.Hand.Wait(3);
        // Turns the change in position back into a distance: 100 rows of 50 less the view's 300
        // leave 4700 to scroll.
        Assert.InRange((at - list.VerticalPosition) * (100 * 50 - 300), 300, 700);
        Assert.Equal(Vector2.Zero, list.Velocity);

        host.Hand.Move(host.Hand.PointOn(list.Object));
        host.Hand.Down();
        host.Hand.Move(host.Hand.Position + new Vector2(0, 100), 0.1);
        // Holding still before the release uses up the speed of the move, so the list must stay
        // where it was let go.
        host.Hand.Wait(0.2);
        at = list.VerticalPosition;
        host.Hand.Up();
        host.Hand.Wait(1);
        Assert.Equal(at, list.VerticalPosition, 0.0001f);
    }

    [Fact]
    public void ItGivesWayAtItsEndsAndSpringsBack()
    {
        var list = List(20);
        float top = list.Content!.Object.LocalPosition.Y;
        host.Hand.Move(host.Hand.PointOn(list.Object));
        host.Hand.Down();
        host.Hand.Move(host.Hand.Position - new Vector2(0, 110), 0.2);
        // The hand pulls 110 past the top, but the content follows only part of the way.
        Assert.InRange(top - list.Content.Object.LocalPosition.Y, 20, 70);
        host.Hand.Up();
        host.Hand.Wait(1);
        Assert.Equal(top, list.Content.Object.LocalPosition.Y, 0.01f);
        Assert.Equal(1, list.VerticalPosition);
    }

    [Fact]
    public void ThePressThatStopsAGlideClicksNothing()
    {
        var list = List(200);
        host.Hand.Drag(list.Object, new Vector2(0, 140), 0.08);
        // Short enough that the list is still gliding when the click comes.
        host.Hand.Wait(0.05);
        host.Hand.Click(list.Object);
        Assert.Empty(clicked);
        Assert.Equal(Vector2.Zero, list.Velocity);
        host.Hand.Click(list.Object);
        Assert.Single(clicked);
    }

    [Fact]
    public void TheWheelScrollsSmoothlyAndOnlyAsFarAsThereIsContent()
    {
        var list = List(20);
        var seen = new List<Vector2>();
        list.Changed += seen.Add;
        host.Hand.Wheel(list.Object, -1);
        host.Hand.Wait(0.5);
        // More than five changes show that the turn was spread over several frames.
        Assert.True(seen.Count > 5);
        Assert.Equal(112, (1 - list.VerticalPosition) * 700, 1f);
        // Fifty notches of 112 would be 5600 where at most 700 can be scrolled. The excess must be
        // forgotten, so that one notch back moves the full 112 at once.
        host.Hand.Wheel(-50);
        host.Hand.Wait(0.5);
        Assert.Equal(0, list.VerticalPosition);
        host.Hand.Wheel(1);
        host.Hand.Wait(0.5);
        Assert.Equal(112, list.VerticalPosition * 700, 1f);
    }

    [Fact]
    public void ADragGoesToTheViewThatCanMoveAlongIt()
    {
        // A pager whose pages are lists, as in the main menu.
        var pages = Rect("Pages", 0, 300, new Row(), new SizeFitter { Width = true }).Pin(0, 0.5f);
        var lists = new List<ScrollView>();
        for (int i = 0; i < 3; i++)
        {
            var list = List(20);
            lists.Add(list);
            // List has already put the view on the canvas and laid it out there; adding it here
            // moves it into the row of pages.
            pages.Add(list.Object);
        }
        var pager = new ScrollView
        {
            Content = pages.Rect,
            Horizontal = true,
            Vertical = false,
            Inertia = false,
        };
        root.Add(Rect("Pager", 400, 300, new Shape(), new Clip(), pager).Add(pages));
        host.Frame();

        // Mostly sideways, so the pager takes it. Three pages of 400 in a view of 400 leave 800 to
        // scroll, and 150 of that is about 0.19.
        host.Hand.Drag(pager.Object, new Vector2(-150, 20));
        Assert.Equal(150 / 800f, pager.HorizontalPosition, 0.02f);
        Assert.All(lists, l => Assert.Equal(1, l.VerticalPosition));
        // Mostly upwards, so the list under the hand takes the drag and the pager keeps its place.
        host.Hand.Drag(pager.Object, new Vector2(30, 120));
        Assert.Equal(150 / 800f, pager.HorizontalPosition, 0.02f);
        Assert.Contains(lists, l => l.VerticalPosition < 1);
        Assert.Empty(clicked);

        float at = lists.Min(l => l.VerticalPosition);
        host.Hand.Wait(2);
        // The pager cannot scroll vertically, so the wheel reaches the list inside it.
        host.Hand.Wheel(pager.Object, -2);
        host.Hand.Wait(1);
        Assert.Equal(150 / 800f, pager.HorizontalPosition, 0.02f);
        Assert.True(lists.Min(l => l.VerticalPosition) < at);
    }

    [Fact]
    public void APositionSetBeforeTheLayoutHoldsAfterIt()
    {
        var list = List(3);
        for (int i = 3; i < 40; i++)
            Row(list.Content!.Object, i);
        // The new rows have not been laid out yet, and the three old ones do not even fill the
        // view. The value must be kept until the frame knows the real height.
        list.VerticalPosition = 0.25f;
        host.Frame();
        Assert.Equal(0.25f, list.VerticalPosition, 0.001f);
        // 40 rows leave 1700 to scroll, and a position of 0.25 lies three quarters down, at 1275.
        Assert.Equal(0.75f * (40 * 50 - 300), list.Content!.Object.LocalPosition.Y - list.Viewport.Local.Top, 0.5f);

        // More rows appear below; what is seen stays.
        float place = list.Content.Object.LocalPosition.Y;
        for (int i = 40; i < 60; i++)
            Row(list.Content.Object, i);
        host.Run(0.1);
        // The distance from the top is kept and the position changes instead: 1275 of the new 2700
        // is about 0.53.
        Assert.Equal(place, list.Content.Object.LocalPosition.Y, 0.5f);

        // Not a number must not stick. The two rows that remain are 100 high, less than the view,
        // so the content has to return to the top.
        list.NormalizedPosition = new(float.NaN, 0);
        foreach (var row in list.Content.Object.Children.Skip(2))
            row.Destroy();
        host.Run(0.1);
        Assert.Equal(list.Viewport.Local.Top, list.Content.Object.LocalPosition.Y, 0.5f);
    }

    [Fact]
    public void DragsCanBeHandedIn()
    {
        var list = List(40);
        // Calls the handlers directly with one event object that is changed between the calls. No
        // starting limit applies, so the full 120 count.
        var e = new PointerEvent { Position = new(640, 384), PressPosition = new(640, 384) };
        list.OnBeginDrag(e);
        e.Position += new Vector2(0, 120);
        list.OnDrag(e);
        list.OnEndDrag(e);
        Assert.Equal(120, (1 - list.VerticalPosition) * (40 * 50 - 300), 1f);
    }

    [Fact]
    public void ABarShowsAndMovesTheView()
    {
        var list = List(20);
        var bar = new ScrollBar();
        var handle = Filling("Handle", new Shape());
        root.Add(Rect("Bar", 20, 300, new Shape(), bar).At(300, 0).Add(handle));
        bar.Handle = handle.Rect;
        list.VerticalBar = bar;
        host.Frame();
        // The view shows 300 of 1000, hence 0.3.
        Assert.Equal(0.3f, bar.Size, 0.001f);
        Assert.Equal(1, bar.Value);
        // The handle is 0.3 of the bar's 300, so 90, and has 210 to travel. A pull of 105 is half
        // of that.
        host.Hand.Drag(handle, new Vector2(0, -105));
        Assert.Equal(0.5f, list.VerticalPosition, 0.01f);
        foreach (var row in list.Content!.Object.Children.Skip(2))
            row.Destroy();
        host.Run(0.1);
        // Two rows fit into the view, so there is nothing to scroll and the bar hides itself.
        Assert.False(bar.Object.Active);
    }

    [Fact]
    public void TheTabKeyScrollsToTheNextField()
    {
        var list = List(20);
        foreach (int row in new[] { 1, 15 })
            list.Content!.Object.Children[row].Add(new InputField());
        host.Hand.Press(Key.Tab);
        // Row 1 is already in view, so selecting it must not scroll.
        Assert.Equal(("row 1", 1f), (host.Pointer.Selected?.Name, list.VerticalPosition));
        host.Hand.Press(Key.Tab);
        Assert.Equal("row 15", host.Pointer.Selected?.Name);
        // Row 15 starts at 750, far below the first 300, so it can be pressed only if the list has
        // scrolled to it.
        Assert.True(host.Hand.CanPress(host.Pointer.Selected!));
    }

    /// <summary>Glides to whole pages by setting the position each frame; a fling goes one page further.</summary>
    sealed class Pager : Component, IBeginDrag, IDrag, IEndDrag
    {
        public int Page { get; private set; }
        bool isDragging;

        /// <summary>
        /// Needs a ScrollView on the same object.
        /// </summary>
        ScrollView View => Get<ScrollView>()!;

        public void OnBeginDrag(PointerEvent e) => isDragging = true;

        public void OnDrag(PointerEvent e) { }

        /// <summary>
        /// Rounds to the nearest page and adds one for a fling faster than 250. Moving -150 in 0.08
        /// seconds is about -1875 per second: the position 0.125 times 3 rounds to 0, plus one
        /// gives page 1. The clamp holds a fling beyond the first or last page.
        /// </summary>
        public void OnEndDrag(PointerEvent e)
        {
            isDragging = false;
            int further =
                View.Velocity.X > 250 ? -1
                : View.Velocity.X < -250 ? 1
                : 0;
            Page = Math.Clamp((int)MathF.Round(View.HorizontalPosition * 3) + further, 0, 3);
        }

        /// <summary>
        /// Pauses during a drag, or it would pull the content against the hand. Otherwise it sets
        /// the position each frame, a sixth of the remaining way at 60 frames per second.
        /// </summary>
        protected override void EachFrame()
        {
            if (!isDragging)
                View.HorizontalPosition = float.Lerp(View.HorizontalPosition, Page / 3f, 10 * Host.Clock.RealDelta);
        }
    }

    [Theory]
    [InlineData(-150, 0.08, 1)] // A short fling turns the page.
    [InlineData(-150, 1.5, 0)] // The same way slowly does not.
    [InlineData(-260, 1.5, 1)]
    [InlineData(150, 0.08, 0)]
    public void PagesComeToRestByCode(int way, double seconds, int expected)
    {
        // Four pages of 400 in a view of 400 leave 1200 to scroll, so page n rests at n / 3.
        var pages = Rect("Pages", 1600, 300, new Shape()).Pin(0, 0.5f);
        var view = new ScrollView
        {
            Content = pages.Rect,
            Horizontal = true,
            Vertical = false,
        };
        var pager = new Pager();
        root.Add(Rect("Pager", 400, 300, new Clip(), view, pager).Add(pages));
        host.Frame();
        host.Hand.Move(new(640, 384));
        host.Hand.Down();
        host.Hand.Move(new(640 + way, 384), seconds);
        host.Hand.Up();
        host.Hand.Wait(2);
        Assert.Equal(expected, pager.Page);
        Assert.Equal(expected / 3f, view.HorizontalPosition, 0.001f);
    }
}
