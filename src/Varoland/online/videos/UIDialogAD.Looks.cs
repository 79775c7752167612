using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogAD
{
    [Template("Prefabs/UI/UIDialogAD")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogAD();
        var present = IconOf("Textures/UI/ui_icon_dialog_present");
        // The present takes on colour while the player watches.
        dialog.progress = new()
        {
            Picture = present,
            KeepAspect = true,
            FillMethod = FillMethod.Vertical,
            FillAmount = 0,
            IsPointerTarget = false,
        };
        var panel = Panel(
                "Panel",
                640,
                562,
                Grape,
                50,
                Filling("Choice")
                    .Add(
                        Rect("Message", 0, 0, Sentence(Words("dialog_video_message", 19, InkSoft))).Top(60, 28, 10),
                        Kit.List("Films", 10).Fill(17, 77, 10, 87).Out(out ScrollView films)
                    )
                    .Out(out dialog.choice),
                Filling("Waiting")
                    .Add(
                        Rect("Message", 0, 0, Sentence(Words("dialog_video_playing_message", 19, InkSoft))).Top(60, 28, 10),
                        Icon("Ground", present, 213).With(new CanvasGroup { Alpha = 0.25f }),
                        Rect("Progress", 213, 213, dialog.progress)
                    )
                    .Out(out dialog.waiting),
                WordButton("Decline", "dialog_video_button_decline", 299, 60, Coral).Pin(0.5f, 0, 0, 15.5f).Out(out dialog.decline),
                UIDialogAdError.Looks().Out(out dialog.error)
            )
            .Add(Rect("Title", 0, 0, Edged("dialog_video_title", 30, Grape)).Top(44, 21, 10));
        dialog.rows = films.Content!.Object;
        return Dialog(dialog, panel);
    }
}
