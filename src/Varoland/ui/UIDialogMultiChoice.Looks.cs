using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogMultiChoice
{
    [Template("Prefabs/UI/UIDialogMultiChoice")]
    static SceneObject Looks() => Question(new UIDialogMultiChoice());

    [Template("Prefabs/UI/UIDialogComponentMultiChoice")]
    static SceneObject Choices() =>
        Rect("MultiChoice", 0, 0)
            .Top(135)
            .Add(
                Rect("Choices", 398, 135, new Row { Spacing = 28, Align = TextAlign.Center | TextAlign.Middle }, new EqualLetters())
                    .Add(UIPictureChoice.Looks("First"), UIPictureChoice.Looks("Second"))
            );
}
