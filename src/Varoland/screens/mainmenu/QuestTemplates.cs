using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The menu's pages of quests and trophies.</summary>
static class QuestTemplates
{
    [Template("Prefabs/UI/UIMainMenuTabQuests")]
    static SceneObject Quests() =>
        Filling("UIMainMenuTabQuests", new UIMainMenuTabQuests())
            .Add(
                Filling("Content", new CanvasGroup())
                    .Add(
                        Filling("Cards", new Column { Spacing = 26 * Px, Align = TextAlign.Center | TextAlign.Middle })
                            .Fill(0, 10 * Px, 230 * Px, 100 * Px)
                            .Add(Card("Daily"), Card("Current")),
                        PembyTemplates.Pemby(330).Pin(1, 0, 0, 24 * Px),
                        WordButton("Dismiss", "ui_main_menu_quests_button_dismiss", 330, 72, Sky).Pin(0.5f, 0, -115 * Px, 22 * Px)
                    )
            );

    static LocalizedText Left(float size, Color color, string font = "ExtraBold")
    {
        var words = Words("", size, color, font);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return words;
    }

    static SceneObject Card(string name) =>
        Rect(name, 1090 * Px, 300 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Filling("Task", new CanvasGroup())
                    .Add(
                        Icon("Picture", null, 190).Pin(0, 0.5f, 28 * Px, 4 * Px),
                        Bar("Bar", 430, 34, Green).Pin(0, 0, 246 * Px, 46 * Px),
                        Rect("Progress", 180 * Px, 44 * Px, Label("", 26, InkSoft)).Pin(0, 0, 690 * Px, 41 * Px),
                        RewardTemplates.Cell("Reward").Pin(1, 1, -50 * Px, -22 * Px)
                    ),
                Rect("Subtext", 200 * Px, 28 * Px, Words("", 20, InkSoft)).Pin(1, 1, -16 * Px, -168 * Px),
                Icon("Done", IconOf("yes"), 70).Pin(0, 0.5f, 148 * Px, -56 * Px),
                Rect("Title", 620 * Px, 54 * Px, Left(36, Grape, "Black")).Pin(0, 1, 246 * Px, -24 * Px),
                Rect("Message", 620 * Px, 92 * Px, Left(27, Ink)).Pin(0, 1, 246 * Px, -84 * Px),
                WordButton("Collect", "ui_main_menu_quests_button_collect", 330, 72, Green).Pin(1, 0, -24 * Px, 28 * Px)
            );

    const float TrophyWidth = 292;
    const float TrophyHeight = 362;
    const float TrophyGap = 14;
    const float Aside = 74;

    [Template("Prefabs/UI/UIMainMenuTabTrophies")]
    static SceneObject Trophies()
    {
        var content = Rect(
                "Trophies",
                0,
                0,
                new Grid
                {
                    CellSize = new(TrophyWidth * Px, TrophyHeight * Px),
                    Spacing = new(TrophyGap * Px),
                    Rows = 2,
                    Padding = new(8 * Px),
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
                                new Clip { Radius = 20 * Px },
                                new ScrollView
                                {
                                    Content = content.Rect,
                                    Horizontal = true,
                                    Vertical = false,
                                },
                                new HorizontalScrollSnap()
                            )
                            .Fill(Aside * Px, 6 * Px, Aside * Px, 4 * Px)
                            .Add(content),
                        SignButton("Earlier", "left", 66, Sky).Pin(0, 0.5f, 4 * Px),
                        SignButton("Later", "right", 66, Sky).Pin(1, 0.5f, -4 * Px)
                    )
            );
    }

    [Template("Prefabs/UI/UITrophyItem")]
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", 170 * Px, 52 * Px, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 1, 0, -132 * Px);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star" + i, IconOf("star"), i == 1 ? 52 : 46));
        return Rect("Trophy", TrophyWidth * Px, TrophyHeight * Px, new Shape { Style = CardStyle }, new Button(), new UITrophyItem())
            .Add(
                Icon("Picture", null, 142).Pin(0.5f, 1, 0, -12 * Px),
                stars,
                Rect("Title", 0, 0, Words("", 26, Grape, "Black")).Top(38 * Px, 14 * Px, 188 * Px),
                Rect("Message", 0, 0, Words("", 21, Ink, "Bold")).Top(78 * Px, 18 * Px, 226 * Px),
                Bar("Bar", TrophyWidth - 44, 26, Sun).Pin(0.5f, 0, 0, 24 * Px),
                Icon("Check", IconOf("yes"), 42).Pin(1, 0, -10 * Px, 16 * Px)
            );
    }
}
