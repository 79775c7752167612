/*
 * Tests a list that shows 1000 items with a handful of reused rows. The test scrolls by wheel and
 * by position, and after each move the local Check compares the rows' data, order and place.
 * Frames must run after a scroll, as the rows are refilled then.
 */
using static Engine.Building;

namespace Varoland.Tests;

public sealed class PooledScrollRectTests : SmallHost
{
    sealed class NumberList : PooledScrollRect<int, NumberRow>;

    sealed class NumberRow : PooledScrollRectElement<int>
    {
        /// <summary>
        /// Remembers the item last given to this row, so that Check can tell what it shows.
        /// </summary>
        public int Shown { get; private set; }

        public override void Setup(PooledScrollRectElementArgs<int> elementArgs) => Shown = elementArgs.data;
    }

    [Fact]
    public void FewRowsShowManyItems()
    {
        var root = new SceneObject("CanvasScreen").Add<Canvas>().Object;
        var content = Rect("Content", 0, 0, new Column { Stretch = true }).Top(0);
        var list = new NumberList { ElementSize = 50 };
        root.Add(Rect("List", 300, 200, new Shape(), new Clip(), new ScrollView { Content = content.Rect }, list).Add(content));
        var template = SceneObject.Of(static () => Rect("Row", 0, 50, new Shape(), new NumberRow()));
        template.Active = false;
        list.InitScrollView([.. Enumerable.Range(0, 1000)], template.Get<NumberRow>(), true);
        host.Run(0.1);
        Check(0);
        var rows = list.ActiveElements.ToHashSet();

        // Child 0 of the content is no row, so the first row is child 1.
        host.Hand.Wheel(content.Children[1], -1);
        host.Run(1);
        Check(2);
        list.ScrollRect.VerticalPosition = 0.5f;
        host.Run(0.1);
        // Rows of 50 in a window of 200 need five at most. Halfway is (50000 - 200) / 2 = 24900,
        // which is row 498.
        Check(498);
        list.ScrollRect.VerticalPosition = 0;
        host.Run(0.1);
        // The end lies at 49800, row 996, but five rows must fit, so they begin at 995.
        Check(995);
        list.ScrollRect.VerticalPosition = 1;
        host.Run(0.1);
        Check(0);
        // After all the scrolling the very same row objects are in use.
        Assert.True(rows.SetEquals(list.ActiveElements));

        list.ChangeData([7, 8]);
        host.Run(0.1);
        Assert.Equal([7, 8], list.ActiveElements.Select(r => r.Shown));
        // An empty list clears the rows at once, without a frame.
        list.ChangeData([]);
        Assert.Empty(list.ActiveElements);

        // The rows show the items in order, each where it would be if all had a row.
        void Check(int first)
        {
            Assert.Equal(Enumerable.Range(first, 5), list.ActiveElements.Select(r => r.Shown));
            Assert.Equal(list.ActiveElements.Select(r => r.Object), content.Children.Skip(1));
            // A row's position is its centre, 25 below its top edge, so item 498 has its top at
            // 24900.
            Assert.All(list.ActiveElements, r => Assert.Equal(r.Shown * 50, content.Rect!.Local.Top - r.Object.LocalPosition.Y - 25, 1f));
        }
    }
}
