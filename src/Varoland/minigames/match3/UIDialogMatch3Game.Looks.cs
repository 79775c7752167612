using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMatch3Game
{
    [Template("Prefabs/UI/UIDialogMatch3Game")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogMatch3Game();
        var looks = Notice(dialog, Grape);
        dialog.points = Label("", 17, Ink);
        var bar = Bar("Bar", 270, 26, Sun)
            .Add(Rect("Points", 200, 26, dialog.points).At(10, 0), Icon("Star", IconOf("star"), 43).Pin(0, 0.5f, -14, 1));
        dialog.reached = bar.Child(0)!.Get<Image>()!;
        dialog.Body.Add(Rect("Result", 0, 46).Add(bar).Out(out dialog.result));
        return looks;
    }
}
