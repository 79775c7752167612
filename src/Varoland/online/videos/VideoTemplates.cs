using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Sponsored films to choose from.</summary>
static class VideoTemplates
{
    static Picture? Present => Host.Current.Pictures?.Find("Textures/UI/ui_icon_dialog_present");

    [Template("Prefabs/UI/UIDialogAD")]
    static SceneObject Films()
    {
        var panel = Panel("Panel", 900, 790, Grape, 70);
        panel
            .Find("Sheet")!
            .Add(
                Filling("Choice")
                    .Add(
                        Rect("Message", 0, 0, Words("dialog_video_message", 27, InkSoft)).Top(84 * Px, 40 * Px, 14 * Px),
                        List("Films", 14).Fill(24 * Px, 108 * Px, 14 * Px, 122 * Px),
                        WordButton("Decline", "dialog_video_button_decline", 420, 84, Coral).Pin(0.5f, 0, 0, 22 * Px)
                    ),
                Filling("Waiting").Add(Icon("Ground", Present, 300).With(new CanvasGroup { Alpha = 0.25f }), Progress()),
                Filling("Error", new UIDialogAdError())
                    .Add(
                        Icon("Picture", IconOf("Textures/UI/ui_icon_dialog_pemby_sad"), 300).At(0, 110 * Px),
                        Rect("Message", 760 * Px, 80 * Px, Words("dialog_video_error", 30, Ink)).At(0, -110 * Px),
                        DialogTemplates.Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 34 * Px)
                    )
            );
        panel.Add(Rect("Title", 0, 0, Edged("dialog_video_title", 42, Grape)).Top(62 * Px, 30 * Px, 14 * Px));
        return DialogTemplates.Dialog(new UIDialogAD(), panel);
    }

    /// <summary>The present takes on colour while the player watches.</summary>
    static SceneObject Progress() =>
        Rect(
            "Progress",
            300 * Px,
            300 * Px,
            new Image
            {
                Picture = Present,
                KeepAspect = true,
                Kind = ImageKind.Filled,
                FillMethod = FillMethod.Vertical,
                FillAmount = 0,
                IsPointerTarget = false,
            }
        );

    [Template("Prefabs/UI/UIAdVideoPanel")]
    static SceneObject Film()
    {
        const float Height = 136;
        var title = Label("", 30, Ink);
        title.Align = TextAlign.Left | TextAlign.Middle;
        var over = new ShapeStyle
        {
            Radius = CardStyle.Radius,
            Fill = Color.White,
            Lip = CardStyle.Lip,
            LipColor = Sun,
            Shadow = CardStyle.Shadow,
        };
        var thumbnail = new Image { Picture = Host.Current.Pictures?.Find("Textures/Social/video"), IsPointerTarget = false };
        return Rect(
                "Film",
                0,
                Height * Px,
                new LayoutElement { Height = Height * Px },
                new Shape { Style = CardStyle },
                new PressLook { Style = CardStyle, Over = over },
                new Button()
            )
            .Add(
                Rect("Frame", 192 * Px, 108 * Px, new Clip { Radius = 14 * Px })
                    .Pin(0, 0.5f, 14 * Px, 3 * Px)
                    .Add(Filling("Thumbnail", thumbnail)),
                Filling("Title", title).Fill(230 * Px, 10 * Px, 24 * Px, 16 * Px)
            );
    }
}
