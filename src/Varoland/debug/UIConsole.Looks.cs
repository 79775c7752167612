/*
 * Builds the console's object tree and stores its one text field in input, which Init and Text
 * depend on.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIConsole
{
    [Template("Prefabs/UI/UIConsole")]
    static SceneObject Looks()
    {
        var console = new UIConsole();
        return Filling("UIConsole", console)
            .Add(Filling("Content", new CanvasGroup()).Add(Field("Line", "Command", 640).Pin(0.5f, 0, 0, 14).Out(out console.input)));
    }
}
