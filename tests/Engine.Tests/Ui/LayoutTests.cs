/*
 * Lays out rows, columns, grids and size fitters in a running host and compares where the children
 * end up. xUnit makes a new instance for every test, so each has a host and canvas of its own,
 * closed by Dispose. A test hangs rectangles below the canvas with Rect, gives the parent a
 * layout, lets host.Frame or Layout.Rebuild place the children, and reads them through At as four
 * numbers in one string.
 */
namespace Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly Host host = SampleScreen.Open(1280, 720);
    /// <summary>
    /// Must stay below host: field initializers run in this order, and the object joins the open
    /// host without being handed it.
    /// </summary>
    readonly SceneObject root = new SceneObject("CanvasScreen").Add<Canvas>().Object;

    public void Dispose() => host.Dispose();

    SceneObject Rect(SceneObject parent, float width, float height) => SampleScreen.Part("part", parent, width, height);

    /// <summary>Left, top and size of an object, seen from its parent's upper left corner.</summary>
    static string At(SceneObject what)
    {
        // LocalPosition is where the pivot lies, so the box's own left and top are added to reach
        // the corner. Y runs upwards, hence parent top minus corner below. Rounding hides
        // fractions: 236.67 reads 237.
        var (rect, parent) = (what.Rect!, what.Parent!.Rect!);
        var corner = new Vector2(what.LocalPosition.X, what.LocalPosition.Y) + new Vector2(rect.Local.X, rect.Local.Top);
        return FormattableString.Invariant($"{corner.X - parent.Local.X:0} {parent.Local.Top - corner.Y:0} {rect.Width:0} {rect.Height:0}");
    }

    /// <summary>
    /// Each child starts at the end of the one before plus the spacing: 10, then 10 + 100 - 10 =
    /// 100, then 100 + 50 - 10 = 140. In the middle of the 90 units between the paddings, a stands
    /// at 5 + (90 - 40) / 2 = 30.
    /// </summary>
    [Fact]
    public void ARowFollowsItsChildren()
    {
        var row = Rect(root, 500, 100);
        row.Add(
            new Row
            {
                Padding = new(10, 5, 10, 5),
                Spacing = -10,
                Align = TextAlign.Middle,
            }
        );
        var (a, b, c) = (Rect(row, 100, 40), Rect(row, 50, 90), Rect(row, 60, 60));
        // A pivot in another corner must not shift the box, only the position that is stored for
        // it.
        b.Rect!.Pivot = new(1, 0);
        host.Frame();
        Assert.Equal(["10 30 100 40", "100 5 50 90", "140 20 60 60"], new[] { a, b, c }.Select(At));

        // A hidden child gives up its place and its spacing, and the order of the children decides
        // who comes first.
        a.Active = false;
        c.MoveToBack();
        host.Frame();
        Assert.Equal(["10 20 60 60", "60 5 50 90"], new[] { c, b }.Select(At));

        b.Rect.Width = 70;
        c.Rect!.Height = 10;
        host.Frame();
        Assert.Equal(["10 45 60 10", "60 5 70 90"], new[] { c, b }.Select(At));

        c.Destroy();
        // Rebuild places the children at once, without a frame.
        Layout.Rebuild(row);
        Assert.Equal("10 5 70 90", At(b));
    }

    /// <summary>
    /// The rest is 400 - 50 - 80 - 2 * 10 = 250, shared 1 to 0.5: name gets 166.67, price 80 +
    /// 83.33. The 999 counts for nothing, as a growing element without a Width starts from 0.
    /// </summary>
    [Fact]
    public void WhatGrowsSharesTheRestAndKeepsDoingSo()
    {
        var row = Rect(root, 400, 50);
        row.Add(new Row { Spacing = 10, Stretch = true });
        var (icon, name, price) = (Rect(row, 50, 20), Rect(row, 999, 20), Rect(row, 5, 5));
        name.Add(new LayoutElement { GrowWidth = 1 });
        price.Add(new LayoutElement { Width = 80, GrowWidth = 0.5f });
        Layout.Rebuild(row);
        Assert.Equal(["0 0 50 50", "60 0 167 50", "237 0 163 50"], row.Children.Select(At));
        // Now the rest is 100. The shares must come from the wishes again, not from the widths set
        // by the first pass.
        row.Rect!.Width = 250;
        host.Frame();
        Assert.Equal(["0 0 50 50", "60 0 67 50", "137 0 113 50"], row.Children.Select(At));
    }

    [Fact]
    public void AColumnAsHighAsItsTextsGrowsWithThem()
    {
        var column = Rect(root, 300, 10);
        column.Add(
            new Column
            {
                Padding = new(20),
                Spacing = 8,
                Stretch = true,
            }
        );
        column.Add(new SizeFitter { Height = true });
        var text = (Text)Rect(column, 10, 10).Add(new Text { Value = "Kurz", FontSize = 20 });
        text.Add<SizeFitter>().Height = true;
        Rect(column, 10, 30);
        host.Frame();
        Assert.Equal(1, text.LineCount);
        // Padding, one line of 25, spacing, the fixed child, padding. The text's height has to be
        // known before the column's.
        Assert.Equal(20 + 25 + 8 + 30 + 20, column.Rect!.Height);

        text.Value = "Ein Satz, der in diese schmale Spalte nur auf mehreren Zeilen passt.";
        host.Frame();
        Assert.InRange(text.LineCount, 3, 4);
        Assert.Equal(20 + 25 * text.LineCount + 8 + 30 + 20, column.Rect.Height);
        Assert.Equal(260, text.Object.Rect!.Width);
    }

    [Fact]
    public void ATextAsHighAsItsLinesFollowsTheWidthAbove()
    {
        var panel = Rect(root, 600, 300);
        var text = (Text)Rect(panel, 0, 0).Add(new Text { Value = "Regale, Kühlung und Kassen", FontSize = 20 });
        text.Object.Top(height: 0, margin: 10);
        text.Add<SizeFitter>().Height = true;
        host.Frame();
        Assert.Equal(25, text.Object.Rect!.Height);
        panel.Rect!.Width = 200;
        host.Frame();
        Assert.Equal(50, text.Object.Rect.Height);
    }

    /// <summary>
    /// Without Stretch the fitted column is as wide as its widest child and as high as all
    /// together: 90 and 30 + 30.
    /// </summary>
    [Fact]
    public void AHiddenViewCanBeMeasuredBeforeItIsShown()
    {
        var view = Rect(root, 300, 10);
        view.Active = false;
        view.Add(new Column());
        view.Add(new SizeFitter { Width = true, Height = true });
        Rect(view, 70, 30);
        Layout.Rebuild(view);
        Assert.Equal(new(70, 30), view.Rect!.Size);
        Rect(view, 90, 30);
        view.Active = true;
        host.Frame();
        Assert.Equal(new(90, 60), view.Rect.Size);
    }

    /// <summary>
    /// Five cards in two rows need 5 / 2, rounded up, so three columns. With neither number given,
    /// the width decides: 4 * 50 + 3 * 10 fills the 230 exactly. The cards' own 7 by 7 is ignored.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "0 0 50 40|60 0 50 40|120 0 50 40|0 50 50 40|60 50 50 40")] // Card n/2 + i stands below card i.
    [InlineData(2, 0, "0 0 50 40|60 0 50 40|0 50 50 40|60 50 50 40|0 100 50 40")]
    [InlineData(0, 0, "0 0 50 40|60 0 50 40|120 0 50 40|180 0 50 40|0 50 50 40")]
    public void AGridFillsRowByRow(int columns, int rows, string expected)
    {
        var grid = Rect(root, 230, 200);
        grid.Add(
            new Grid
            {
                Columns = columns,
                Rows = rows,
                CellSize = new(50, 40),
                Spacing = new(10),
            }
        );
        for (int i = 0; i < 5; i++)
            Rect(grid, 7, 7);
        host.Frame();
        Assert.Equal(expected, string.Join("|", grid.Children.Select(At)));
    }

    [Fact]
    public void StepsSeeWhatChangedBeforeThem()
    {
        var row = Rect(root, 500, 100);
        row.Add(new Row());
        var seen = new List<string>();
        var probe = row.Add<Probe>();
        probe.StartRoutine(Build());
        host.Run(0.1);
        Assert.Equal(["100 0 30 30"], seen);

        IEnumerator<Wait> Build()
        {
            Rect(row, 100, 30);
            var second = Rect(row, 30, 30);
            // When the routine goes on, the row must already have placed what was added before the
            // wait: second stands at 100, behind its neighbour.
            yield return Wait.Step;
            seen.Add(At(second));
        }
    }

    sealed class Probe : Component;
}
