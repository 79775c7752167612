/*
 * Builds the column in which a player's figures stand: the owner's row, two rows of boxes and the
 * trophies. A box made for a currency puts its text into purse, from where Show fills it; the
 * level is no currency and gets a field of its own. The grid of trophies begins empty and gets its
 * children from ShowTrophies.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIPlayerFigures
{
    /// <summary>
    /// Shared by the column and the boxes, whose own width is worked out from it.
    /// </summary>
    const float WIDTH = 455;
    const float GAP = 10;
    const int TROPHIES_IN_ROW = 6;

    public static SceneObject Looks()
    {
        var figures = new UIPlayerFigures();
        var grid = new Grid
        {
            CellSize = new(UIDetailTrophy.WIDTH, 82),
            Spacing = new(GAP),
            Columns = TROPHIES_IN_ROW,
        };
        // The column lays its children out in the order given here, so moving an entry moves it on
        // the screen.
        return Rect(
                "Column",
                WIDTH,
                0,
                new Column { Stretch = true, Spacing = GAP },
                new SizeFitter { Height = true },
                new LayoutElement { Width = WIDTH },
                figures
            )
            .Add(
                UILeaderboardItem.Owner().Out(out figures.owner),
                Boxes(
                    figures.Box(Currency.SCORE, "star", "dialog_player_details_score"),
                    Box("MarketLevel", "crown", "dialog_player_details_level", out figures.level),
                    figures.Box(Currency.MONEY, "money", "general_currency_0"),
                    figures.Box(Currency.VARO_POINTS, "points", "general_currency_1")
                ),
                Head("GameHead", "dialog_player_details_games"),
                Boxes(
                    figures.Box(Currency.SCORE_MINI_GAME_1, "bake", "dialog_player_details_baking"),
                    figures.Box(Currency.SCORE_MINI_GAME_3, "puzzle", "dialog_player_details_match3"),
                    figures.Box(Currency.SCORE_MINI_GAME_2, "bin", "dialog_player_details_block"),
                    figures.Box(Currency.SCORE_MINI_GAME_4, "quiz", "dialog_player_details_quiz")
                ),
                Head("TrophyHead", "dialog_player_details_trophies").Out(out figures.trophyHead),
                Rect("Trophies", 0, 0, grid, new SizeFitter { Height = true }, new LayoutElement()).Out(out figures.trophies)
            );
    }

    static SceneObject Head(string name, string key) =>
        Rect(name, 0, 28, Words(key, 20, Grape, "Black"), new LayoutElement { Height = 28 });

    static SceneObject Boxes(params SceneObject[] boxes) =>
        Rect("Boxes", 0, 118, new Row { Spacing = GAP }, new LayoutElement { Height = 118 }).Add(boxes);

    /// <summary>
    /// Needs a currency of its own for each box: a second one for the same currency would replace
    /// the text in purse, and the first would no longer be filled.
    /// </summary>
    SceneObject Box(Currency currency, string icon, string key)
    {
        var box = Box($"{currency}", icon, key, out var value);
        purse[currency] = value;
        return box;
    }

    /// <summary>
    /// Hands the text out and stores nothing, so the caller decides who fills it.
    /// </summary>
    static SceneObject Box(string name, string icon, string key, out Text value)
    {
        const int inRow = 4;
        // Four boxes and the three gaps between them fill the width: (455 - 10 * 3) / 4 = 106.25.
        // Another number of boxes in a row needs another inRow.
        const float boxWidth = (WIDTH - GAP * (inRow - 1)) / inRow;
        value = Label("", 21, Ink);
        return Rect(
                name,
                boxWidth,
                118,
                new Shape { Style = CardStyle, IsPointerTarget = false },
                new LayoutElement { Width = boxWidth, Height = 118 }
            )
            .Add(
                Icon("Icon", IconOf(icon), 43).Pin(0.5f, 1, 0, -5.5f),
                Rect("Value", 0, 0, value).Top(28, 5.5f, 47),
                Rect("Name", 0, 0, Words(key, 16, InkSoft, "Bold")).Bottom(38, 4.5f, 6)
            );
    }
}
