using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIPictureChoice
{
    public static SceneObject Looks(string name)
    {
        var choice = new UIPictureChoice
        {
            worth = Label("", 18.5f, Ink),
            picture = new() { Style = ButtonStyle(Color.Parse("FFF3DE"), 24), KeepAspect = true },
        };
        var tag = Pill(
                "Tag",
                107,
                34,
                Filling("Worth", choice.worth).Fill(33, 0, 8.5f, 3),
                Icon("image", null, 30).Pin(0, 0.5f, 4.5f, 1.5f).Out(out choice.tagIcon)
            )
            .Pin(0.5f, 0, 0, -20)
            .Out(out choice.tag);
        return Rect(name, 135, 135, new LayoutElement { Width = 135, Height = 135 }, choice)
            .Add(Rect(name + "Button", 100, 100, choice.picture, new Button()).At(0, 10).Add(tag).Out(out choice.button));
    }
}
