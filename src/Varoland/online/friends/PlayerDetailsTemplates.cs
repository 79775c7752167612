using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>A player's market in figures.</summary>
static class PlayerDetailsTemplates
{
    const float ColumnWidth = 640;
    const float Gap = 14;
    const float TrophyWidth = 94;
    const int TrophiesInRow = 6;

    [Template("Prefabs/UI/UIDialogPlayerDetails")]
    static SceneObject Details()
    {
        // One column stands in the middle, two share the width.
        var columns = Rect(
                "Columns",
                0,
                0,
                new Row { Spacing = 36 * Px, Align = TextAlign.Center | TextAlign.Top },
                new SizeFitter { Height = true }
            )
            .Add(Column(), Column());
        var panel = Panel("Panel", MenuWidth, MenuHeight, Grape, 70, List("Page", 0, columns).Fill(12 * Px, 14 * Px, 10 * Px, 14 * Px));
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_player_details_title", 42, Grape)).Top(62 * Px, 90 * Px, 14 * Px),
            SignButton("Cancel", "close", 68, Close).Pin(1, 1, -16 * Px, -10 * Px)
        );
        return DialogTemplates.Dialog(new UIDialogPlayerDetails(), panel);
    }

    static SceneObject Column()
    {
        var column = Rect(
            "Column",
            ColumnWidth * Px,
            0,
            new Column { Stretch = true, Spacing = Gap * Px },
            new SizeFitter { Height = true },
            new LayoutElement { Width = ColumnWidth * Px }
        );
        return column.Add(
            PlayerTemplates.Owner(),
            Boxes(
                (nameof(Currency.SCORE), "star", "dialog_player_details_score"),
                ("MarketLevel", "crown", "dialog_player_details_level"),
                (nameof(Currency.MONEY), "money", "general_currency_0"),
                (nameof(Currency.VARO_POINTS), "points", "general_currency_1")
            ),
            Head("GameHead", "dialog_player_details_games"),
            Boxes(
                (nameof(Currency.SCORE_MINI_GAME_1), "bake", "dialog_player_details_baking"),
                (nameof(Currency.SCORE_MINI_GAME_3), "puzzle", "dialog_player_details_match3"),
                (nameof(Currency.SCORE_MINI_GAME_2), "bin", "dialog_player_details_block"),
                (nameof(Currency.SCORE_MINI_GAME_4), "quiz", "dialog_player_details_quiz")
            ),
            Head("TrophyHead", "dialog_player_details_trophies"),
            Rect(
                "Trophies",
                0,
                0,
                new Grid
                {
                    CellSize = new(TrophyWidth * Px, 116 * Px),
                    Spacing = new(Gap * Px),
                    Columns = TrophiesInRow,
                },
                new SizeFitter { Height = true },
                new LayoutElement()
            )
        );
    }

    static SceneObject Head(string name, string key) =>
        Rect(name, 0, 40 * Px, Words(key, 28, Grape, "Black"), new LayoutElement { Height = 40 * Px });

    static SceneObject Boxes(params (string Name, string Icon, string Key)[] boxes)
    {
        float width = (ColumnWidth - Gap * (boxes.Length - 1)) / boxes.Length;
        var row = Rect("Boxes", 0, 150 * Px, new Row { Spacing = Gap * Px }, new LayoutElement { Height = 150 * Px });
        foreach (var (name, icon, key) in boxes)
            row.Add(
                Rect(
                        name,
                        width * Px,
                        150 * Px,
                        new Shape { Style = CardStyle, IsPointerTarget = false },
                        new LayoutElement { Width = width * Px, Height = 150 * Px }
                    )
                    .Add(
                        Icon("Icon", IconOf(icon), 60).Pin(0.5f, 1, 0, -8 * Px),
                        Rect("Value", 0, 0, Label("", 30, Ink)).Top(40 * Px, 8 * Px, 68 * Px),
                        Rect("Name", 0, 0, Words(key, 20, InkSoft, "Bold")).Bottom(34 * Px, 6 * Px, 10 * Px)
                    )
            );
        return row;
    }

    [Template("Prefabs/UI/UIDetailTrophy")]
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", TrophyWidth * Px, 30 * Px, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star" + i, IconOf("star"), 28));
        return Rect("Trophy", 0, 0).Add(Icon("Icon", null, 88).Pin(0.5f, 1), stars);
    }
}
