/*
 * Builds a dialog whose pages lie side by side in a row that scrolls behind a window of one page's
 * size. Looks puts in the first page and a single dot, and hands pager, buttons and dot row to the
 * dialog's fields.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogSlideShow
{
    [Template("Prefabs/UI/UIDialogSlideShow")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogSlideShow { pager = new() };
        var row = Rect("Row", 0, 0, new Row(), new SizeFitter { Width = true, Height = true })
            .Add(SceneObject.Of(UISlideShowPage.Looks).Out(out dialog.first));
        // Row and content grow with what they hold. Pinned at the upper left, the content gets
        // longer to the right as pages are added.
        var content = Rect("Content", 0, 0, new Column(), new SizeFitter { Width = true, Height = true }).Pin(0, 1).Add(row);
        var view = new ScrollView
        {
            Content = content.Rect,
            Horizontal = true,
            Vertical = false,
        };
        var clear = new Shape { Style = new() { Fill = Color.Clear } };
        // Next and Positive are pinned to the same spot, so only one of them should be shown at a
        // time. The Clip on the pager hides the neighbouring pages.
        var panel = Panel(
            "Panel",
            697,
            569,
            Grape,
            8.5f,
            Rect("Pager", UISlideShowPage.WIDTH, UISlideShowPage.HEIGHT, clear, new Clip(), view, dialog.pager)
                .Pin(0.5f, 1, 0, -14)
                .Add(content),
            SignButton("Previous", "left", 63, Sky).Pin(0, 0, 17, 18.5f).Out(out dialog.previous),
            SignButton("Next", "right", 63, Sky).With(new MainButton()).Pin(1, 0, -17, 18.5f).Out(out dialog.next),
            Wide("Positive", "check", Green).With(new MainButton()).Pin(1, 0, -17, 18.5f).Out(out dialog.positive),
            Rect("Dots", 171, 21, dialog.pageIndicator = new())
                .Pin(0.5f, 0, 0, 38)
                .Add(
                    Filling("Content", new CanvasGroup(), new Row { Spacing = 10, Align = TextAlign.Center | TextAlign.Middle })
                        .Add(SceneObject.Of(Dot))
                )
        );
        return Dialog(dialog, panel).Out(out dialog.beside);
    }

    /// <summary>
    /// A radius of 7 on 14 units makes a circle. With gaps of 10, seven dots take 158 of the row's
    /// 171 units; eight would need 182.
    /// </summary>
    static SceneObject Dot() =>
        Rect(
            "Dot",
            14,
            14,
            new Image
            {
                Style = new() { Radius = 7, Fill = Color.White },
                IsPointerTarget = false,
            }
        );
}
