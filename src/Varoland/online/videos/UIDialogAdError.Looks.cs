using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogAdError
{
    public static SceneObject Looks()
    {
        var error = new UIDialogAdError { message = Words("dialog_video_error", 21, Ink) };
        return Filling("Error", error)
            .Add(
                Icon("Picture", IconOf("Textures/UI/ui_icon_dialog_pemby_sad"), 213).At(0, 78),
                Rect("Message", 540, 57, error.message).At(0, -78),
                Wide("Ok", "check", Green).With(new MainButton()).Pin(0.5f, 0, 0, 24).Out(out error.ok)
            );
    }
}
