/*
 * Builds the earnings dialog as a single panel pinned to the right edge, with a sentence, one
 * reward cell and a button. Panel, cell and button go into fields, because the dialog slides the
 * panel, fills the cell and wires the button later.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogEarnings
{
    [Template("Prefabs/UI/UIDialogEarnings")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogEarnings();
        var title = Words("dialog_earnings_title", 24, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(Green, 0.6f));
        dialog.panel = Panel(
                "Panel",
                334,
                337,
                Green,
                47,
                Rect("Section", 0, 0, Sentence(Words("dialog_earnings_message", 17, Ink))).Top(43, 17, 15.5f),
                UIReward.Cell("Earned").At(0, 4.5f).Out(out dialog.earned),
                Pressable("Ok", 171, 54, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 38).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0, 0, 13)
                    .Out(out dialog.ok)
            )
            .Pin(1, 0.5f)
            .Add(Rect("Title", 0, 0, title).Top(40, 17, 10));
        // The panel must exist by now, since Magnified takes its Rect and the same panel is added
        // below it. There is no button beside the panel, so Ok is the only one built here.
        return Filling(nameof(UIDialogEarnings), dialog)
            .Add(Filling("Content", new CanvasGroup(), new Magnified { Panel = dialog.panel.Rect }).Add(dialog.panel));
    }
}
