using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The menu's pages of quests and trophies.</summary>
static class QuestTemplates
{
    [Template("Prefabs/UI/UIMainMenuTabQuests")]
    static SceneObject Quests() => Filling("UIMainMenuTabQuests", new UIMainMenuTabQuests()).Add(Filling("Content", new CanvasGroup()).Add(
        Filling("Cards", new Column { Spacing = 26 * Px, Align = TextAlign.Center | TextAlign.Middle }).Fill(0, 10 * Px,
            230 * Px, 100 * Px).Add(Card("Daily"), Card("Current")), PembyTemplates.Pemby(330).Pin(1, 0, 0, 24 * Px),
        WordButton("Dismiss", "ui_main_menu_quests_button_dismiss", 330, 72, Sky).Pin(0.5f, 0, -115 * Px, 22 * Px)));

    static LocalizedText Left(float size, Color color, string font = "ExtraBold")
    {
        var words = Words("", size, color, font);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return words;
    }

    static SceneObject Card(string name) => Rect(name, 1090 * Px, 300 * Px, new Shape { Style = CardStyle, IsPointerTarget = false }).Add(
        Icon("Picture", null, 190).Pin(0, 0.5f, 28 * Px, 4 * Px).Add(Icon("Done", IconOf("yes"), 70).Pin(1, 0)),
        Rect("Title", 620 * Px, 54 * Px, Left(36, Grape, "Black")).Pin(0, 1, 246 * Px, -24 * Px), Rect("Message", 620 * Px, 92 * Px,
            Left(27, Ink)).Pin(0, 1, 246 * Px, -84 * Px),
        Bar("Bar", 430, 34, Green).Pin(0, 0, 246 * Px, 46 * Px), Rect("Progress", 180 * Px, 44 * Px, Label("", 26, InkSoft)).Pin(0, 0,
            690 * Px, 41 * Px),
        RewardTemplates.Cell("Reward").Pin(1, 1, -50 * Px, -30 * Px), WordButton("Collect", "ui_main_menu_quests_button_collect", 330, 72, Green).Pin(1,
            0, -24 * Px, 28 * Px));

    [Template("Prefabs/UI/UIMainMenuTabTrophies")]
    static SceneObject Trophies()
    {
        var content = Rect("Content", 0, 0, new Grid { CellSize = new(660 * Px, 176 * Px), Spacing = new(18 * Px), Columns = 2,
            Padding = new(12 * Px) }, new SizeFitter { Height = true }).Top(0);
        return Filling("UIMainMenuTabTrophies", new UIMainMenuTabTrophies()).Add(Filling("Content", new CanvasGroup()).Add(
            Filling("View", new Shape { Style = new() { Fill = Color.Clear } }, new Clip { Radius = 20 * Px },
                new ScrollView { Content = content.Rect }).Fill(6 * Px, 6 * Px, 6 * Px, 6 * Px).Add(content)));
    }

    [Template("Prefabs/UI/UITrophyItem")]
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", 130 * Px, 40 * Px, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0, 0, 10 * Px, 10 * Px);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++) stars.Add(Icon("Star" + i, IconOf("star"), 40));
        return Rect("Trophy", 0, 0, new Shape { Style = CardStyle, IsPointerTarget = false }).Add(Icon("Picture", null, 116).Pin(0, 1,
            18 * Px, -10 * Px), stars,
            Rect("Title", 400 * Px, 42 * Px, Left(26, Grape, "Black")).Pin(0, 1, 156 * Px, -12 * Px), Rect("Message", 480 * Px, 66 * Px,
                Left(22, Ink, "Bold")).Pin(0, 1, 156 * Px, -54 * Px),
            Bar("Bar", 476, 26, Sun).Pin(0, 0, 156 * Px, 20 * Px));
    }
}
