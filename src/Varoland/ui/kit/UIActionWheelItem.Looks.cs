/*
 * Builds the round button of a wheel item. Action and Job go through Named, which adds a word as
 * the tag; Choice takes a tag from its caller. All of them end in Tagged and Round, which fill the
 * fields that the other half of the class uses unchecked.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIActionWheelItem
{
    static readonly Color Cream = Color.Parse("FFF3DE");

    /// <summary>What an action looks like.</summary>
    public static SceneObject Action() => new UIActionWheelItem().Named(80, Sky);

    public static SceneObject Job() => new UIActionWheelItem().Named(94, Cream);

    SceneObject Named(float side, Color color)
    {
        // Show writes to this text, so it works only for items made here, not for those of Choice.
        name = Words("", 17, Ink);
        return Tagged(side, color, Pill("Tag", 135, 31, Filling("Name", name).Fill(10, 0, 10, 3)).Pin(0.5f, 0, 0, -23));
    }

    /// <summary>Something to choose, with a tag that tells more about it.</summary>
    public SceneObject Choice(SceneObject tag) => Tagged(94, Cream, tag);

    SceneObject Tagged(float side, Color color, SceneObject tag)
    {
        // A group of its own lets HasTag hide the tag while the button stays visible.
        TagGroup = new CanvasGroup();
        return Round(side, color).Add(tag.With(TagGroup));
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
