using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// A picture of what a page is about, and the words beside it.
partial class UIMainMenuTabHelp
{
    const int TopicCount = 12;
    const float Margin = 22;

    [Template("Prefabs/UI/UIMainMenuTabHelp")]
    static SceneObject Looks() => Paged(new UIMainMenuTabHelp(), [.. Enumerable.Range(1, TopicCount).Select(Topic)]);

    static SceneObject Topic(int number)
    {
        const float Left = Art.Gallery.HelpWidth + 2 * Margin + 8,
            Head = 100,
            Foot = (PageHeight - Art.Gallery.HelpHeight) / 2;
        Text title = Words($"ui_main_menu_help_{number}_title", 31, Grape, "Black"),
            text = Words($"ui_main_menu_help_{number}_text", 21, Ink, "Bold");
        title.Align = TextAlign.Left | TextAlign.Middle;
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        var content = Rect("Text", 0, 0, text, new SizeFitter { Height = true }).Top(0);
        return Rect("Topic", PageWidth, PageHeight)
            .Add(
                Picture("Picture", $"Textures/Help/Topic_{number}", Art.Gallery.HelpWidth, Art.Gallery.HelpHeight).Pin(0, 0.5f, Margin),
                Filling("Title", title).Fill(Left, Foot, Margin, PageHeight - Head),
                Filling(
                        "View",
                        new Shape { Style = new() { Fill = Color.Clear } },
                        new Clip(),
                        new ScrollView { Content = content.Rect },
                        new SnappingScrollbarConflict()
                    )
                    .Fill(Left, Head + 8, Margin, Foot)
                    .Add(content)
            );
    }
}
