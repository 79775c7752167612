using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>A player's market in figures.</summary>
static class PlayerDetailsTemplates
{
    const float ColumnWidth = 455;
    const float Gap = 10;
    const float TrophyWidth = 67;
    const int TrophiesInRow = 6;

    [Template("Prefabs/UI/UIDialogPlayerDetails")]
    static SceneObject Details()
    {
        // One column stands in the middle, two share the width.
        var columns = Rect(
                "Columns",
                0,
                0,
                new Row { Spacing = 26, Align = TextAlign.Center | TextAlign.Top },
                new SizeFitter { Height = true }
            )
            .Add(Column(), Column());
        var panel = Panel("Panel", MenuWidth, MenuHeight, Grape, 50, List("Page", 0, columns).Fill(8.5f, 10, 7, 10));
        panel.Add(
            Rect("Title", 0, 0, Edged("dialog_player_details_title", 30, Grape)).Top(44, 64, 10),
            SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7)
        );
        return Dialog(new UIDialogPlayerDetails(), panel);
    }

    static SceneObject Column()
    {
        var column = Rect(
            "Column",
            ColumnWidth,
            0,
            new Column { Stretch = true, Spacing = Gap },
            new SizeFitter { Height = true },
            new LayoutElement { Width = ColumnWidth }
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
                    CellSize = new(TrophyWidth, 82),
                    Spacing = new(Gap),
                    Columns = TrophiesInRow,
                },
                new SizeFitter { Height = true },
                new LayoutElement()
            )
        );
    }

    static SceneObject Head(string name, string key) =>
        Rect(name, 0, 28, Words(key, 20, Grape, "Black"), new LayoutElement { Height = 28 });

    static SceneObject Boxes(params (string Name, string Icon, string Key)[] boxes)
    {
        float width = (ColumnWidth - Gap * (boxes.Length - 1)) / boxes.Length;
        var row = Rect("Boxes", 0, 107, new Row { Spacing = Gap }, new LayoutElement { Height = 107 });
        foreach (var (name, icon, key) in boxes)
            row.Add(
                Rect(
                        name,
                        width,
                        107,
                        new Shape { Style = CardStyle, IsPointerTarget = false },
                        new LayoutElement { Width = width, Height = 107 }
                    )
                    .Add(
                        Icon("Icon", IconOf(icon), 43).Pin(0.5f, 1, 0, -5.5f),
                        Rect("Value", 0, 0, Label("", 21, Ink)).Top(28, 5.5f, 48),
                        Rect("Name", 0, 0, Words(key, 14, InkSoft, "Bold")).Bottom(24, 4.5f, 7)
                    )
            );
        return row;
    }

    [Template("Prefabs/UI/UIDetailTrophy")]
    static SceneObject Trophy()
    {
        var stars = Rect("Stars", TrophyWidth, 21, new Row { Align = TextAlign.Center | TextAlign.Middle }).Pin(0.5f, 0);
        for (int i = 0; i <= AchievableEntity.LEVEL_MAXIMUM; i++)
            stars.Add(Icon("Star" + i, IconOf("star"), 20));
        return Rect("Trophy", 0, 0).Add(Icon("Icon", null, 63).Pin(0.5f, 1), stars);
    }
}
