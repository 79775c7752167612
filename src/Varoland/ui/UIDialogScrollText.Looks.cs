using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogScrollText
{
    [Template("Prefabs/UI/UIDialogScrollText")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogScrollText();
        var text = dialog.text = Words("", 17, Ink, "Bold");
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        var panel = Panel(
            "Panel",
            782,
            612,
            Teal,
            21,
            List("Page", 0, Rect("Text", 0, 0, text, new SizeFitter { Height = true })).Fill(28, 21, 15.5f, 92).Out(out dialog.page),
            Wide("Accept", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 15.5f).Out(out dialog.accept)
        );
        // No way to close it but its one button: the text must be read.
        return Filling(nameof(UIDialogScrollText), dialog)
            .Add(
                Filling(
                        "Content",
                        new CanvasGroup(),
                        new Shape { Style = new() { Fill = Night.WithAlpha(0.62f) } },
                        new Magnified { Panel = panel.Rect }
                    )
                    .Add(panel)
            );
    }
}
