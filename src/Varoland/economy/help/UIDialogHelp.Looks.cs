/*
 * Builds the object tree of the help dialog and hands its parts to the fields that the dialog's
 * other methods use later. Looks creates the dialog first, because Line and the Out calls fill its
 * fields while the tree is being put together. Line adds an entry to lines on each call, and Write
 * fills those entries by index when a help is shown. BubbleTip draws the tip, which Point then
 * moves, turns and mirrors.
 */
using SkiaSharp;
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogHelp
{
    /// <summary>
    /// Write runs over the lines made here, so a fifth text key or picture of a help would not be
    /// shown.
    /// </summary>
    const int LINES = 4;
    static readonly Color Bubble = Color.Parse("FFFDF8");
    static readonly Color BubbleEdge = Color.Parse("7ED3CF");

    [Template("Prefabs/UI/UIDialogHelp")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogHelp();
        // BubbleTip repeats this fill, border colour and border width of 3.5 in its own painting,
        // so change them together or the join will show.
        var style = new ShapeStyle
        {
            Radius = 24,
            Fill = Bubble,
            Border = 3.5f,
            BorderColor = BubbleEdge,
            Shadow = new(Ink.WithAlpha(0.4f), 10, 13),
        };
        var bubble = Rect("Panel", 398, 142, new Shape { Style = style }, dialog.anywhere = new())
            .Add(
                Rect("Pointer", 31, 28, new BubbleTip()).Out(out dialog.pointer),
                Filling("Lines").Add([.. Enumerable.Range(0, LINES).Select(_ => dialog.Line())]),
                SignButton("Close", "check", 54, Green).With(new MainButton()).Pin(1, 0, 10, -15.5f).Out(out dialog.close)
            )
            .Out(out dialog.panel);
        // The pivot is the middle of the tip's root, so when Point turns or mirrors the tip, the
        // root stays at the bubble's edge.
        dialog.pointer.Pivot = new(0, 0.5f);
        var pemby = Pemby.Standing(270, Pemby.STATE_HINT).Pin(0.5f, 0).Out(out dialog.pemby);
        return Filling("UIDialogHelp", dialog)
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp(), new Magnified { Most = 1.25f })
                    .Add(Rect("Avatar", 0, 0).Pin(0.5f, 0).Add(pemby).Out(out dialog.avatar), bubble)
            );
    }

    SceneObject Line()
    {
        var text = Words("", 19, Ink, "Bold");
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Middle);
        var line = Rect("Line", 0, 0).Top(0).Add(Icon("Picture", null, PICTURE).Pin(0, 0.5f).Out(out Image picture), Filling("Text", text));
        lines.Add((line, picture, text));
        return line;
    }

    /// <summary>The curved tip of a bubble, to the right.</summary>
    sealed class BubbleTip : Graphic
    {
        /// <summary>
        /// A press on the tip is not caught by it; only the bubble and its button are wired.
        /// </summary>
        public BubbleTip() => IsPointerTarget = false;

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            using var tip = new SKPathBuilder();
            // The path stays open at the root: filling closes it, but a stroke draws no line
            // there. At 31 by 28 the point lies at (28, 2.8), near one edge, which is why Point
            // mirrors it according to the place along the side.
            tip.MoveTo(0, 0);
            tip.QuadTo(size.X * 0.45f, size.Y * 0.1f, size.X - 3, size.Y * 0.1f);
            tip.QuadTo(size.X * 0.6f, size.Y * 0.45f, 0, size.Y);
            using var path = tip.Detach();
            using var paint = new SKPaint { Color = Skia(Bubble), IsAntialias = true };
            canvas.DrawPath(path, paint);
            (paint.Style, paint.Color, paint.StrokeWidth, paint.StrokeJoin) = (
                SKPaintStyle.Stroke,
                Skia(BubbleEdge),
                3.5f,
                SKStrokeJoin.Round
            );
            // The pointer's outline continues the bubble's and hides it where they meet.
            canvas.Save();
            // The outline starts at 8, one unit before the bubble's edge at 9, so the two lines
            // overlap without a gap.
            canvas.ClipRect(new(POINTER_OFFSET - 1, -3, size.X + 3, size.Y + 3));
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }

        static SKColor Skia(Color color) => SKColor.Parse(color.ToDigits());
    }
}
