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
                Rect("Choices", 398, 135, new Row { Spacing = 28, Align = TextAlign.Center | TextAlign.Middle })
                    .Add(Choice("First"), Choice("Second"))
            );

    static SceneObject Choice(string name)
    {
        var worth = Label("", 18.5f, Ink);
        var tag = Pill("Tag", 107, 34, Filling("Worth", worth).Fill(33, 0, 8.5f, 3), Icon("image", null, 30).Pin(0, 0.5f, 4.5f, 1.5f))
            .Pin(0.5f, 0, 0, -20);
        var style = ButtonStyle(Color.Parse("FFF3DE"), 24);
        var picture = new Image { Style = style, KeepAspect = true };
        return Rect(name, 135, 135, new LayoutElement { Width = 135, Height = 135 })
            .Add(Rect(name + "Button", 100, 100, picture, new Button()).At(0, 10).Add(tag));
    }
}
