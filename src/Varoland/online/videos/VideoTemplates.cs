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
        var panel = Panel("Panel", 640, 562, Grape, 50);
        panel
            .Find("Sheet")!
            .Add(
                Filling("Choice")
                    .Add(
                        Rect("Message", 0, 0, Words("dialog_video_message", 19, InkSoft)).Top(60, 28, 10),
                        List("Films", 10).Fill(17, 77, 10, 87),
                        WordButton("Decline", "dialog_video_button_decline", 299, 60, Coral).Pin(0.5f, 0, 0, 15.5f)
                    ),
                Filling("Waiting").Add(Icon("Ground", Present, 213).With(new CanvasGroup { Alpha = 0.25f }), Progress()),
                Filling("Error", new UIDialogAdError())
                    .Add(
                        Icon("Picture", IconOf("Textures/UI/ui_icon_dialog_pemby_sad"), 213).At(0, 78),
                        Rect("Message", 540, 57, Words("dialog_video_error", 21, Ink)).At(0, -78),
                        Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 24)
                    )
            );
        panel.Add(Rect("Title", 0, 0, Edged("dialog_video_title", 30, Grape)).Top(44, 21, 10));
        return Dialog(new UIDialogAD(), panel);
    }

    /// <summary>The present takes on colour while the player watches.</summary>
    static SceneObject Progress() =>
        Rect(
            "Progress",
            213,
            213,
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
        const float Height = 97;
        var title = Label("", 21, Ink);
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
                Height,
                new LayoutElement { Height = Height },
                new Shape { Style = CardStyle },
                new PressLook { Style = CardStyle, Over = over },
                new Button()
            )
            .Add(
                Rect("Frame", 137, 77, new Clip { Radius = 10 }).Pin(0, 0.5f, 10, 2).Add(Filling("Thumbnail", thumbnail)),
                Filling("Title", title).Fill(164, 7, 17, 11.5f)
            );
    }
}
