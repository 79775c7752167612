/*
 * Builds the dialog for a price that can't be paid: a sad picture, a message, the missing amount
 * and a row of answers. All three answers are built, and Init later shows either Exchange with No,
 * or Yes alone. Texts and pictures that depend on the price start empty and are filled there too.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMissing
{
    const float ANSWER_HEIGHT = 63;

    [Template("Prefabs/UI/UIDialogMissing")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogMissing();
        dialog.message = Words("", 19, Ink);
        dialog.amount = Words("", 21, Ink);
        dialog.amount.Wrap = false;
        // Words and cost share the face of the Exchange button. The cost is pinned to the right,
        // and Init sets the right margin of the words anew so that they don't run under it.
        var face = Filling("Face")
            .Add(
                Filling("Words", Edged("ui_change_goods_header", 23, Green)).Out(out dialog.words),
                UICost.Looks(Deep(Green, 0.35f)).Pin(1, 0.5f, -11, 2).Out(out dialog.cost)
            );
        var panel = Panel(
            "Panel",
            540,
            428,
            Teal,
            50,
            Icon("Pemby", IconOf("Textures/UI/ui_icon_dialog_pemby_sad"), 92).Pin(0.5f, 1, 0, -19),
            Rect("Message", 0, 0, dialog.message).Top(72, 26, 118),
            Pill(
                    "Amount",
                    360,
                    50,
                    Icon("Icon", null, 58).Pin(0, 0.5f, -9, 1).Out(out dialog.icon),
                    Filling("Words", dialog.amount).Fill(54, 0, 22, 3)
                )
                .Pin(0.5f, 1, 0, -203),
            Rect("Answers", 0, 0, new Row { Spacing = 17, Align = TextAlign.Center | TextAlign.Middle })
                .Bottom(ANSWER_HEIGHT, 0, 24)
                .Add(
                    Pressable("Exchange", 290, ANSWER_HEIGHT, Green, face).With(Place(290), new MainButton()).Out(out dialog.exchange),
                    Wide("No", "close", Coral).With(Place(178)).Out(out dialog.no),
                    Wide("Yes", "check", Green).With(Place(178), new MainButton()).Out(out dialog.yes)
                )
        );
        return Dialog(dialog, panel.Add(Rect("Title", 0, 0, Edged("dialog_insufficient_money_title", 30, Teal)).Top(44, 21, 10)))
            .Out(out dialog.beside);

        // Gives the row a fixed size for each answer. Exchange and No together take 290 + 17 + 178
        // = 485 of the panel's 540.
        static LayoutElement Place(float width) => new() { Width = width, Height = ANSWER_HEIGHT };
    }
}
