using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogEditText
{
    [Template("Prefabs/UI/UIDialogEditText")]
    static SceneObject Looks() => Question(new UIDialogEditText());

    [Template("Prefabs/UI/UIDialogComponentEditText")]
    static SceneObject TextField() => Rect("EditText", 0, 0).Top(53).Add(Field("Field", "", 441, limit: 24));
}
