/*
 * Builds the object trees for the quests page, the trophies page and a single trophy card. Quests
 * calls Card twice, for the daily and the current quest, and Card places its parts by fixed
 * offsets from its own edges. Trophies prepares a scrolling grid but puts no cards in it, while
 * Trophy builds a card of exactly the size of that grid's cells. The shared width and height
 * constants keep the two in step.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The menu's pages of quests and trophies.</summary>
static class QuestTemplates
{
    /// <summary>
    /// The cards leave 164 free on the right and 71 at the bottom, for Pemby and the button. The
    /// button's shift of -82 is half of 164, which centres it under the cards and not under the
    /// whole page.
    /// </summary>
    [Template("Prefabs/UI/UIMainMenuTabQuests")]
    static SceneObject Quests() =>
        Filling("UIMainMenuTabQuests", new UIMainMenuTabQuests())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Cards", new Column { Spacing = 18.5f, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 7, 164, 71)
                            .Add(Card("Daily"), Card("Current")),
                        PembyTemplates.Pemby(235).Pin(1, 0, 0, 17),
                        WordButton("Dismiss", "ui_main_menu_quests_button_dismiss", 235, 51, Sky).Pin(0.5f, 0, -82, 15.5f)
                    )
            );

    static LocalizedText Left(float size, Color color, string font = "ExtraBold")
    {
        // Words gets no alignment here, so it is set on the result before that is handed on.
        var words = Words("", size, color, font);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return words;
    }

    /// <summary>
    /// Both cards share this layout and differ in the object name. The picture spans x 20 to 155,
    /// so the text starts at 175, and the tick (105 + 50) ends flush with the picture's right edge.
    /// The bar ends at 175 + 306 = 481, ten short of the progress text. Whatever lies under Task
    /// shares one CanvasGroup; the subtext, tick, title, message and button are outside it, so a
    /// change to that group leaves them as they are.
    /// </summary>
    static SceneObject Card(string name) =>
        Rect(name, 775, 213, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling("Task", new CanvasGroup())
                    .Add(
                        Icon("Picture", null, 135).Pin(0, 0.5f, 20, 3),
                        Bar("Bar", 306, 24, Green).Pin(0, 0, 175, 33),
                        Rect("Progress", 128, 31, Label("", 18.5f, InkSoft)).Pin(0, 0, 491, 29),
                        UIReward.Cell("Reward").Pin(1, 1, -36, -15.5f)
                    ),
                Rect("Subtext", 142, 20, Words("", 14, InkSoft)).Pin(1, 1, -11.5f, -119),
                Icon("Done", IconOf("yes"), 50).Pin(0, 0.5f, 105, -40),
                Rect("Title", 441, 38, Left(26, Grape, "Black")).Pin(0, 1, 175, -17),
                Rect("Message", 441, 65, Left(19, Ink)).Pin(0, 1, 175, -60),
                WordButton("Collect", "ui_main_menu_quests_button_collect", 235, 51, Green).Pin(1, 0, -17, 20)
            );

    const float TrophyWidth = 208;
    /// <summary>
    /// Two rows need 2 * 257 + 10 + 2 * 5.5 = 535 of height.
    /// </summary>
    const float TrophyHeight = 257;
    const float TrophyGap = 10;
    /// <summary>
    /// Room beside the view for an arrow button: an offset of 3 and a side of 47 make 50, which
    /// leaves 3 before the view.
    /// </summary>
    const float Aside = 53;

    [Template("Prefabs/UI/UIMainMenuTabTrophies")]
    static SceneObject Trophies()
    {
        // Made ahead of the view because the ScrollView takes its Rect, and added below that view
        // afterwards. It is pinned by the top left corner, so the size fitter makes it grow to the
        // right as columns are added.
        var content = Rect(
                "Trophies",
                0,
                0,
                new Grid
                {
                    CellSize = new(TrophyWidth, TrophyHeight),
                    Spacing = new(TrophyGap),
                    Rows = 2,
                    Padding = new(5.5f),
                },
                new SizeFitter { Width = true, Height = true }
            )
            .Pin(0, 1);
        return Filling("UIMainMenuTabTrophies", new UIMainMenuTabTrophies())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling(
                                "View",
                                new Shape { Style = new() { Fill = Color.Clear } },
                                new Clip { Radius = 14 },
                                new ScrollView
                                {
                                    Content = content.Rect,
                                    Horizontal = true,
                                    Vertical = false,
                                },
                                new HorizontalScrollSnap()
                            )
                            .Fill(Aside, 4.5f, Aside, 3)
                            .Add(content),
                        SignButton("Earlier", "left", 47, Sky).Pin(0, 0.5f, 3),
                        SignButton("Later", "right", 47, Sky).Pin(1, 0.5f, -3)
                    )
            );
    }

    [Template("Prefabs/UI/UITrophyItem")]
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", 121, 37, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 1, 0, -94);
        // The bound is inclusive, so there is one star more than LEVEL_MAXIMUM, named from Star0
        // up. With a maximum of 2 the larger Star1 stands in the middle, and 33 + 37 + 33 = 103
        // fits the width of 121.
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star" + i, IconOf("star"), i == 1 ? 37 : 33));
        // Title and message touch: 134 + 27 = 161. The bar is 208 - 31 = 177 wide, which leaves
        // 15.5 on either side.
        return Rect("Trophy", TrophyWidth, TrophyHeight, new Shape { Style = CardStyle }, new Button(), new UITrophyItem())
            .Add(
                Icon("Picture", null, 101).Pin(0.5f, 1, 0, -8.5f),
                stars,
                Rect("Title", 0, 0, Words("", 18.5f, Grape, "Black")).Top(27, 10, 134),
                Rect("Message", 0, 0, Words("", 15, Ink, "Bold")).Top(55, 13, 161),
                Bar("Bar", TrophyWidth - 31, 18.5f, Sun).Pin(0.5f, 0, 0, 17),
                Icon("Check", IconOf("yes"), 30).Pin(1, 0, -7, 11.5f)
            );
    }
}
