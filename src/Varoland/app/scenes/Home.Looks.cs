using static Engine.Building;

namespace Varoland;

partial class Home
{
    [Scene("Home")]
    static void Build()
    {
        var home = new Home();
        var row = Rect("Buttons", 840, 180, new Row { Spacing = 40, Padding = new(20) });
        for (int i = 1; i <= MARKETS; i++)
        {
            var market = Rect("Market" + i, 240, 140, new Shape { Style = Kit.ButtonStyle(Kit.Green, 30) }, new Button())
                .Add(Filling("Label", Kit.Title(i.ToString(), 63, Kit.Deep(Kit.Green, 0.6f))))
                .Out(out Button button);
            home.buttons.Add(button);
            row.Add(market);
        }
        new SceneObject("UI").Add(Kit.Screen(Kit.Ground("Ground", Kit.Cream, Color.Parse("FFE9CB")), row));
        new SceneObject("Home").With(home);
    }
}
