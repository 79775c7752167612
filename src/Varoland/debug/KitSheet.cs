using static Engine.Building;

namespace Varoland;

/// <summary>Every control of the kit on one page, to look at and to try by hand: <c>--show Debug/Kit</c>.</summary>
static class KitSheet
{
    [Template("Debug/Kit")]
    static SceneObject Build()
    {
        var rows = Enumerable.Range(1, 12).Select(static i => Kit.TextButton($"Row{i}", $"Row {i}", 300, 60, Kit.Sky)).ToArray();
        var list = Kit.List("List", 16, rows).Fill(640, 40, 40, 40);
        return Rect("Kit", 960, 560, new Shape { Style = Kit.CardStyle }).Add(
            Kit.Field("Name", "Type here", 520).At(-200, 200),
            Kit.Field("Amount", "A number", 520, InputContent.Integer, 6).At(-200, 120),
            Kit.Slider("Speed", 520).At(-200, 40),
            Kit.TextButton("Green", "Build", 240, 88, Kit.Green).At(-300, -60),
            Kit.TextButton("Coral", "Sell", 240, 88, Kit.Coral).At(-100, -60),
            Kit.SignButton("Plus", "plus", 88, Kit.Grape).At(-340, -170),
            Kit.Choice("Choice", 300).At(-160, -170), list);
    }
}
