/*
 * Shows thousands of numbers in a scrolling list and checks that rows exist only near the visible
 * part. Each row is a component holding its number, so a test can tell which entry a row stands
 * for and where it ought to lie. The list is scrolled by wheel and by position, then given longer
 * and shorter data, with the host run in between so that the rows can follow.
 */
using static Engine.Building;

namespace Varoland.Tests;

public sealed class RowListTests : SmallHost
{
    sealed class Numbered : Component
    {
        public int Number { get; set; }
    }

    [Fact]
    public void ALongListHasRowsOnlyAroundItsView()
    {
        host.Templates.Add("Prefabs/UI/Numbered", static () => Rect("Numbered", 0, 50, new Shape(), new Numbered()));
        var list = new UIRowList();
        new SceneObject("CanvasScreen").Add<Canvas>().Object.Add(Rect("Frame", 300, 200).Add(UIRowList.Looks("List", list)));
        var view = list.Below<ScrollView>()!;
        list.Show<Numbered, int>([.. Enumerable.Range(0, 3000)], static (row, number) => row.Number = number);
        Check(0);
        host.Hand.Wheel(view.Object, -300);
        host.Run(1);
        var rows = Rows();
        Assert.True(rows[0].Number > 0);
        foreach (float position in new[] { 0.5f, 0.51f, 0, 0.002f, 1 })
        {
            view.VerticalPosition = position;
            host.Run(0.1);
            // Position 1 is the top and 0 the bottom, so 0.5 expects entry 1499 among the rows, 0
            // expects 2999 and 1 expects 0.
            Check((int)((1 - position) * 2999));
        }
        // Three come on top while the player reads further down, and the hand doesn't press another one.
        view.VerticalPosition = 0.4f;
        host.Run(0.1);
        var read = Rows()[20];
        var (number, at) = (read.Number, read.Object.Rect!.World.Min.Y);
        // Entries -3 to 2999 push each old number three places down. The row is therefore found
        // again by its number, not its index, and must stand within one unit of its former height.
        list.Show<Numbered, int>([.. Enumerable.Range(-3, 3003)], static (row, number) => row.Number = number, null);
        host.Run(0.1);
        Assert.Equal(at, Rows().Single(r => r.Number == number).Object.Rect!.World.Min.Y, 1f);
        list.Show<Numbered, int>([7, 8], static (row, number) => row.Number = number);
        host.Run(0.1);
        Assert.Equal([7, 8], Rows().Select(static r => r.Number));

        // Inactive children are left out, so a row that is switched off doesn't count as shown.
        List<Numbered> Rows() => [.. view.Content!.Object.Children.Where(static c => c.Active).Select(static c => c.Get<Numbered>()!)];

        // They are few, in order, each where it would be if all had one, and the view is full of them.
        void Check(int seen)
        {
            var rows = Rows();
            Assert.True(rows.Count <= 40);
            Assert.Equal(Enumerable.Range(rows[0].Number, rows.Count), rows.Select(static r => r.Number));
            Assert.InRange(seen, rows[0].Number, rows[^1].Number);
            // Rows are 50 high and 60 apart, after a margin of 5.5; 25 reaches the middle of a
            // row. Number 2 is thus centred 150.5 below the top.
            Assert.All(rows, r => Assert.Equal(5.5f + r.Number * 60 + 25, view.Content!.Local.Top - r.Object.LocalPosition.Y, 1f));
            var window = view.Viewport.World;
            // The tolerance of 10 is the gap between two rows, since an edge of the view may fall
            // into one.
            Assert.True(rows[0].Object.Rect!.World.Max.Y >= window.Max.Y - 10 && rows[^1].Object.Rect!.World.Min.Y <= window.Min.Y + 10);
        }
    }
}
