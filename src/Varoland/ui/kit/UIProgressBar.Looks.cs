using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIProgressBar
{
    /// <summary>
    /// A bar that glides to its value, with icons beside it of which one shows at a time. With an edge it is a button, larger than the bar
    /// by that much.
    /// </summary>
    public static SceneObject Gliding(string name, float width, float height, SceneObject[] icons, Edges? touch = null)
    {
        var bar = new UIProgressBar();
        var made = Bar(name, width, height, Color.White).With(bar).Out(out Image progress);
        bar.images = [progress, .. icons.Select(static i => i.Get<Image>()!)];
        made.Add(icons);
        if (touch is not { } edge)
            return made;
        bar.background = new Button();
        return made.Add(
            Filling("Background", new Image { Color = Color.Clear }, bar.background).Fill(-edge.Left, -edge.Top, -edge.Right, -edge.Bottom)
        );
    }
}
