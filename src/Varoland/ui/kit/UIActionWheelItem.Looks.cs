using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIActionWheelItem
{
    /// <summary>What an action looks like.</summary>
    public static SceneObject Action() => new UIActionWheelItem().Round(80, Sky);

    /// <summary>Something to choose, with a tag that tells more about it.</summary>
    public SceneObject Choice(SceneObject tag)
    {
        TagGroup = new CanvasGroup();
        return Round(94, Color.Parse("FFF3DE")).Add(tag.With(TagGroup));
    }

    SceneObject Round(float side, Color color)
    {
        var face = Filling("Face").Add(Icon("icon", null, side * 0.7f).At(0, 2).Out(out picture));
        var look = PressLookOf(color, side / 2, face);
        return Rect("Item", side, side, new CanvasGroup(), new Shape { Style = look.Style }, new Button(), look, this)
            .Add(face)
            .Out(out button);
    }
}
