/*
 * Builds the help tab from twelve numbered topics, each a page with a picture on the left and a
 * title and scrolling text on the right. The number, counted from 1, completes both text keys and
 * the picture's path, so a new topic needs all three.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// A picture of what a page is about, and the words beside it.
partial class UIMainMenuTabHelp
{
    const int TOPIC_COUNT = 12;
    const float MARGIN = 22;

    [Template("Prefabs/UI/UIMainMenuTabHelp")]
    static SceneObject Looks() => Paged(new UIMainMenuTabHelp(), [.. Enumerable.Range(1, TOPIC_COUNT).Select(Topic)]);

    static SceneObject Topic(int number)
    {
        // The picture is centred in height, so foot is the space above and below it, and title and
        // text keep within its top and bottom edges.
        const float left = Art.Gallery.HELP_WIDTH + 2 * MARGIN + 8,
            head = 100,
            foot = (PAGE_HEIGHT - Art.Gallery.HELP_HEIGHT) / 2;
        Text title = Words($"ui_main_menu_help_{number}_title", 31, Grape, "Black"),
            text = Words($"ui_main_menu_help_{number}_text", 21, Ink, "Bold");
        title.Align = TextAlign.Left | TextAlign.Middle;
        (text.AutoSize, text.Align) = (false, TextAlign.Left | TextAlign.Top);
        var content = Rect("Text", 0, 0, text, new SizeFitter { Height = true }).Top(0);
        return Rect("Topic", PAGE_WIDTH, PAGE_HEIGHT)
            .Add(
                Picture("Picture", $"Textures/Help/Topic_{number}", Art.Gallery.HELP_WIDTH, Art.Gallery.HELP_HEIGHT).Pin(0, 0.5f, MARGIN),
                Filling("Title", title).Fill(left, foot, MARGIN, PAGE_HEIGHT - head),
                Sliding("View", content).With(new SnappingScrollbarConflict()).Fill(left, head + 8, MARGIN, foot)
            );
    }
}
