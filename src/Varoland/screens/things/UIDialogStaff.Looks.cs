/*
 * Builds the hiring dialog: a title, a message, a stage for the candidate, a row of costs and the
 * buttons to shuffle and to hire. Looks stores the controls in the component's fields, where Init
 * wires them and ShowPrice fills the cost cells.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogStaff
{
    [Template("Prefabs/UI/UIDialogStaff")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogStaff();
        var panel = Panel("Panel", 540, 626, Teal, 50);
        // There must be as many cells as the costs array has places, which is three. ShowPrice
        // turns off the ones a price does not need, and the row centres the rest: a price of two
        // parts leaves Cost2 off.
        var costs = Rect("Costs", 0, 107, new Row { Spacing = 13, Align = TextAlign.Center | TextAlign.Middle })
            .Pin(0.5f, 0, 0, 161)
            .Add(
                UIReward.Cell("Cost0").Out(out dialog.costs[0]),
                UIReward.Cell("Cost1").Out(out dialog.costs[1]),
                UIReward.Cell("Cost2").Out(out dialog.costs[2])
            );
        // The row was made with a width of 0 and needs a real one to centre its cells in. On a
        // panel of 540 this leaves 42.5 at either side.
        costs.Rect!.Size = new(455, 107);
        // The lower parts are stacked by hand from the bottom: Hire reaches from 17 to 77, Shuffle
        // from 87 to 147, and the costs begin at 161. Whoever changes one height has to move those
        // above it.
        panel
            .Find("Sheet")!
            .Add(
                Rect("Message", 0, 0, Words("dialog_staff_hire_message", 20, InkSoft)).Top(31, 28, 11.5f),
                Rect(
                        "Stage",
                        299,
                        213,
                        new Shape
                        {
                            Style = new() { Radius = 24, Fill = Color.Parse("DFF3F4") },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 1, 0, -51)
                    .Add(
                        Rect("Candidate", 284, 320, new StaffPreview { IsPointerTarget = false })
                            .Pin(0.5f, 0, 0, -17)
                            .Out(out dialog.preview)
                    ),
                costs,
                WordButton("Shuffle", "dialog_staff_hire_button_shuffle", 441, 60, Sky).Pin(0.5f, 0, 0, 87).Out(out dialog.shuffle),
                WordButton("Hire", "dialog_staff_hire_button_ok", 441, 60, Green)
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 17)
                    .Out(out dialog.hire)
            );
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_staff_hire_title", 30, Teal)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
        );
        return Dialog(dialog, panel).Out(out dialog.beside);
    }
}
