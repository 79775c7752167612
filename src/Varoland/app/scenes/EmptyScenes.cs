using static Engine.Building;

namespace Varoland;

/// <summary>Scenes with little in them.</summary>
static class EmptyScenes
{
    /// <summary>Three markets for developers to choose from.</summary>
    [Scene("Home")]
    static void Home()
    {
        var buttons = Rect("Buttons", 840, 180, new Row { Spacing = 40, Padding = new(20) });
        for (int i = 1; i <= 3; i++)
            buttons.Add(
                Rect("Market" + i, 240, 140, new Shape { Style = Kit.ButtonStyle(Kit.Green, 30) }, new Button())
                    .Add(Filling("Label", Kit.Title(i.ToString(), 63, Kit.Deep(Kit.Green, 0.6f))))
            );
        new SceneObject("UI").Add(Kit.Screen(Kit.Ground("Ground", Kit.Cream, Color.Parse("FFE9CB")), buttons));
        new SceneObject("Home").Add<Home>();
    }
}
