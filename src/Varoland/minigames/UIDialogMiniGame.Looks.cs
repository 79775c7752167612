using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMiniGame
{
    const float Width = 612;

    /// <summary>Fills the dialog's parts, of which all games have the same; some have a clock, too.</summary>
    protected static SceneObject Notice(UIDialogMiniGame dialog, Color frame, bool isTimed = false, params ReadOnlySpan<SceneObject> more)
    {
        var title = dialog.Header = Words("", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(frame, 0.6f));
        var message = dialog.Message = Words("", 20, Ink);
        message.AutoSize = false;
        dialog.body = new() { Stretch = true, Align = TextAlign.Center | TextAlign.Middle };
        dialog.panel = Panel("Panel", Width, 500, frame, 50)
            .Add(
                Rect("Title", 0, 0, title).Top(44, 60, 10),
                Rect("Body", 0, 0, dialog.body)
                    .Fill(31, 74, 31)
                    .Add(
                        Icon("icon", null, 88).With(new LayoutElement { GrowHeight = 1 }).Out(out dialog.headerIcon),
                        Rect("message", 0, 0, message, new SizeFitter { Height = true }),
                        dialog.Box(isTimed)
                    ),
                Pressable("Play", 213, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0)
                    .Out(out dialog.play),
                SignButton("Close", "close", 47, Close).Pin(1, 1, -11.5f, -8.5f).Out(out dialog.close)
            )
            .Add(more);
        return Dialog(dialog, dialog.panel).Out(out dialog.beside);
    }

    /// <summary>What is at stake, or what was won.</summary>
    SceneObject Box(bool isTimed)
    {
        var row = Filling("Row", new Row { Spacing = 14, Align = TextAlign.Center | TextAlign.Middle })
            .Add(Stage(), UIReward.Cell("Reward").Out(out reward));
        if (isTimed)
        {
            clock = Clockwork("Clock", out var timer).With(new LayoutElement { Width = 121, Height = 43 });
            countdown = timer;
            row.Add(clock);
        }
        return box = Rect("Box", 0, 0, new LayoutElement { Height = 117 }).Add(row);
    }

    SceneObject Stage()
    {
        var ground = new Shape
        {
            Style = new() { Radius = 23, Fill = Color.Parse("FFE3B0") },
            IsPointerTarget = false,
        };
        return stage = Rect("Stage", 105, 105, new LayoutElement { Width = 105, Height = 105 }, ground)
            .Add(Icon("preview", null, 91).Out(out previewIcon));
    }
}
