using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIMainMenuTabHelp
{
    const int TopicCount = 12;

    [Template("Prefabs/UI/UIMainMenuTabHelp")]
    static SceneObject Looks() => Paged(new UIMainMenuTabHelp(), [.. Enumerable.Range(1, TopicCount).Select(Topic)]);

    static SceneObject Topic(int number)
    {
        var text = Words($"ui_main_menu_help_{number}_text", 21, Ink, "Bold");
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        var content = Rect("Text", 0, 0, text, new SizeFitter { Height = true }).Top(0);
        return Page(
            "Topic",
            $"ui_main_menu_help_{number}_title",
            Filling(
                    "View",
                    new Shape { Style = new() { Fill = Color.Clear } },
                    new Clip(),
                    new ScrollView { Content = content.Rect },
                    new SnappingScrollbarConflict()
                )
                .Fill(28, 78, 28, 14)
                .Add(content)
        );
    }
}
