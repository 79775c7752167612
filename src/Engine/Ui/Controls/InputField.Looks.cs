/*
 * Puts an input field's text on its label and draws the caret and the marked letters over it. Show
 * runs after each change of text, caret or focus: it fills the label, restarts the blinking and,
 * once the layout is done, slides the label so that the caret stays in view. EachFrame only
 * repeats Mark, which hands the current range and blink phase to a CaretMark on the label's
 * object.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

public sealed partial class InputField
{
    const double BLINK_SECONDS = 0.53;

    CaretMark? mark;
    double movedAt;
    Vector2? restPlace;

    string Written
    {
        get
        {
            // The unfinished word stands in for the marked letters: "abcd" with 1 to 3 marked and
            // "xy" composed reads "axyd". A password gets one dot per character, so caret indices
            // fit both strings.
            string written = IsComposing ? text[..Marked.From] + composed + text[Marked.To..] : text;
            return Content == InputContent.Password ? new('•', written.Length) : written;
        }
    }

    int ShownCaret => IsComposing ? Marked.From + composed.Length : caret;

    void Show()
    {
        if (Placeholder is { Object: not null } placeholder)
            placeholder.Object.Active = Written == "";
        if (Label is not { Object: not null } label)
            return;
        (label.Value, label.Wrap, label.AutoSize, label.Markup) = (Written, false, false, false);
        // Restarts the blink, so the caret is lit right after each keystroke or move.
        movedAt = Host.Clock.RealNow;
        if (isEditing)
            mark = mark.Alive() ?? label.Object.Add<CaretMark>();
        Mark();
        // A label that was not arranged yet knows its width only then.
        Layout.Then(this, KeepCaretInView);
    }

    void Mark()
    {
        if (mark.Alive() is not { } shown)
            return;
        shown.Enabled = isEditing;
        bool isOn = (Host.Clock.RealNow - movedAt) % (2 * BLINK_SECONDS) < BLINK_SECONDS;
        // While composing, the range covers the composed word instead of the marked letters that
        // it replaces.
        shown.Place(Marked.From, IsComposing ? ShownCaret : Marked.To, ShownCaret, isOn, IsComposing);
    }

    protected internal override void EachFrame()
    {
        base.EachFrame();
        if (isEditing)
            Mark();
    }

    /// <summary>Moves a line that is longer than its field, so that the caret can be seen.</summary>
    void KeepCaretInView()
    {
        if (Label is not { Object.Rect: { } rect } label)
            return;
        // Taken once, before the first shift; later shifts are measured from here and don't add
        // up.
        restPlace ??= rect.AnchoredPosition;
        float shift = rect.AnchoredPosition.X - restPlace.Value.X;
        // Without editing, the line shows its beginning.
        float first = label.CaretAt(0).X,
            last = label.CaretAt(Written.Length).X,
            at = isEditing ? label.CaretAt(ShownCaret).X : first;
        var (start, end) = (Math.Min(first, last), Math.Max(first, last));
        var view = rect.Local;
        if (end - start <= view.Width)
            shift = 0;
        else
        {
            // First the caret is brought into view, then gaps at either end are closed. With a
            // view from 0 to 100, text to 250 and the caret at 180, a shift of 0 becomes -82.
            shift = Math.Clamp(shift, view.X - at, view.Right - at - CaretMark.WIDTH);
            shift = Math.Clamp(shift, view.Right - end - CaretMark.WIDTH, view.X - start);
        }
        rect.AnchoredPosition = restPlace.Value + new Vector2(shift, 0);
    }
}

/// <summary>The caret and the marked letters of a text.</summary>
sealed class CaretMark : Graphic
{
    public const float WIDTH = 2;
    const float MARKED_ALPHA = 0.28f;

    (int From, int To, int Caret, bool IsOn, bool IsComposed) now;

    public CaretMark() => IsPointerTarget = false;

    /// <param name="isComposed">What is marked isn't finished: it has a line below it.</param>
    public void Place(int from, int to, int caret, bool isOn, bool isComposed)
    {
        // Called each frame while editing, it asks for a redraw only when something differs, such
        // as the blink phase.
        if (now == (from, to, caret, isOn, isComposed))
            return;
        now = (from, to, caret, isOn, isComposed);
        Host.LookChanged();
    }

    protected internal override void Draw(UiPainter painter)
    {
        if (Get<Text>() is not { } text)
            return;
        Box first = text.CaretAt(now.From),
            last = text.CaretAt(now.To),
            caret = text.CaretAt(now.Caret);
        if (now.From != now.To)
        {
            var marked = first with { X = Math.Min(first.X, last.X), Width = MathF.Abs(last.X - first.X) };
            if (now.IsComposed)
                painter.DrawBox(Object, marked with { Height = WIDTH }, text.Color);
            else
                painter.DrawBox(Object, marked, text.Color.WithAlpha(MARKED_ALPHA));
        }
        if (now.IsOn)
            painter.DrawBox(Object, caret with { Width = WIDTH }, text.Color);
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size) { }
}
