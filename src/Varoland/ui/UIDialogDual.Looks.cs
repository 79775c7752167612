/*
 * Builds the tree of the dialog with two answers and, on the way, stores its parts in the dialog's
 * fields, so later code need not search for them by name. Question fills whichever UIDialogDual it
 * is given, so a derived dialog can pass itself and get the same parts. Say can then turn an
 * answer's sign into words, and FitsSheet keeps the panel's height in step with its texts.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogDual
{
    const float WIDTH = 540;

    [Template("Prefabs/UI/UIDialogDual")]
    static SceneObject Looks() => Question(new UIDialogDual());

    /// <summary>Fills the dialog's parts, of which those that ask for more have the same.</summary>
    protected static SceneObject Question(UIDialogDual dialog)
    {
        // The same text component goes into the field and into the tree below, so setting the
        // field's text changes what is shown.
        var title = dialog.title = Words("", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Teal, 0.6f));
        var message = dialog.message = Words("", 19, Ink);
        message.AutoSize = false;
        var texts = Rect(
                "Texts",
                0,
                0,
                new Column
                {
                    Stretch = true,
                    Spacing = 13,
                    Padding = new(21),
                    Align = TextAlign.Center | TextAlign.Top,
                },
                new SizeFitter { Height = true }
            )
            .Top(0)
            .Add(
                Icon("icon", IconOf("Textures/UI/ui_icon_dialog_question"), 92)
                    .Out(out dialog.icon)
                    .With(new LayoutElement { Height = 92 }),
                Rect("Message", 0, 0, message, new SizeFitter { Height = true }),
                Rect("custom", 0, 0, new LayoutElement()).Out(out dialog.customGroup),
                Rect(
                        "Answers",
                        0,
                        0,
                        new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle },
                        new LayoutElement { Height = 65 }
                    )
                    .Out(out dialog.answers)
                    .Add(
                        Answer("Yes", "check", Green).Out(out dialog.positive).Out(out dialog.yes),
                        Answer("No", "close", Coral).Out(out dialog.negative).Out(out dialog.no)
                    )
            );
        // The texts must stay the first child of the sheet, as FitsSheet measures that child.
        var panel = Panel("Panel", WIDTH, 398, Teal, 50, texts).With(new FitsSheet());
        return Dialog(dialog, panel.Add(Rect("Title", 0, 0, title).Top(44, 21, 10))).Out(out dialog.beside);
    }

    /// <summary>
    /// Returns the slot that the row lays out, not the button, which is its child.
    /// </summary>
    static SceneObject Answer(string name, string sign, Color color) =>
        Rect(name, 178, 63, new LayoutElement { Width = 178, Height = 63 }).Add(Wide(name, sign, color));

    /// <summary>In place of the sign, which would contradict its colour.</summary>
    static void Say(Button answer, string key, Color color)
    {
        answer.SetColor(color);
        // Relies on Wide having made a child named Sign; the sign is hidden, not destroyed, and
        // the words join its parent to take its place.
        var sign = answer.Object.Find("Sign")!;
        sign.Active = false;
        sign.Parent!.Add(Filling("Words", Edged(key, 24, color)).Fill(10, 0, 10, 5.5f));
    }

    /// <summary>A panel as high as what lies on its sheet.</summary>
    sealed class FitsSheet : Component
    {
        /// <summary>
        /// Checked each frame because the message or the custom part can change height while the
        /// dialog shows.
        /// </summary>
        protected override void EachFrame()
        {
            var sheet = Object.Find("Sheet")!.Rect!;
            // A sheet stretched 40 short of the panel has a SizeDelta.Y of -40, so texts of 350
            // ask for a panel of 390.
            float height = sheet.Object.Children[0].Rect!.Height - sheet.SizeDelta.Y;
            // Differences up to half a unit are ignored, so rounding in the layout does not set
            // the height anew each frame: 390.3 leaves 390 alone, 391 replaces it.
            if (MathF.Abs(Object.Rect!.Height - height) > 0.5f)
                Object.Rect.Height = height;
        }
    }
}
