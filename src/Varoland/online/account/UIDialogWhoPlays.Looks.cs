using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIDialogWhoPlays
{
    const int MOST_COLUMNS = 4;
    const int MOST_ROWS = 2;
    internal const float CARD_WIDTH = 204;
    internal const float CARD_HEIGHT = 248;
    const float GAP = 16;
    const float FACE = 74;

    /// <summary>What the panel needs around its cards.</summary>
    const float BESIDE_CARDS = 66;
    const float ABOVE_CARDS = 157;

    /// <summary>So narrow that the question still has room.</summary>
    const float LEAST_WIDTH = 560;

    /// <summary>So much of the next row shows that there is more.</summary>
    const float NEXT_ROW = 40;

    [Template("Prefabs/UI/UIDialogWhoPlays")]
    static SceneObject Looks()
    {
        var dialog = new UIDialogWhoPlays
        {
            cards = new()
            {
                CellSize = new(CARD_WIDTH, CARD_HEIGHT),
                Spacing = new(GAP),
                Align = TextAlign.Center | TextAlign.Top,
            },
        };
        // The scroll bar takes room at the right only.
        const float bar = 13;
        dialog.panel = Panel(
                "Panel",
                LEAST_WIDTH,
                ABOVE_CARDS + CARD_HEIGHT,
                Teal,
                50,
                Rect("Message", 0, 0, Sentence(Words("page_players_message", 19, InkSoft))).Top(48, 20, 10),
                List("Games", 0, Rect("Cards", 0, 0, dialog.cards, new SizeFitter { Height = true })).Fill(6 + bar, 64, 6, 8)
            )
            .Add(
                Rect("Title", 0, 0, Edged("page_players_title", 30, Teal)).Top(44, 64, 10),
                SignButton("Cancel", "close", 48, Close).Pin(1, 1, -11.5f, -7).Out(out dialog.cancel)
            );
        return Dialog(dialog, dialog.panel).Out(out dialog.beside);
    }

    /// <summary>Few cards stand in a row, more of them in two; true if all the others must be scrolled to.</summary>
    bool MakeRoom(int count)
    {
        int rows = Math.Min((count + MOST_COLUMNS - 1) / MOST_COLUMNS, MOST_ROWS),
            columns = Math.Min((count + rows - 1) / rows, MOST_COLUMNS);
        bool isLong = count > rows * columns;
        cards.Columns = columns;
        panel.Rect!.SizeDelta = new(
            Math.Max(columns * (CARD_WIDTH + GAP) - GAP + BESIDE_CARDS, LEAST_WIDTH),
            rows * (CARD_HEIGHT + GAP) - GAP + ABOVE_CARDS + (isLong ? NEXT_ROW : 0)
        );
        return isLong;
    }

    static SceneObject Card(out Image face, out Text player)
    {
        player = Label("", 22, Ink, "Black");
        return GameCard.Looks(
            "Game",
            CARD_WIDTH,
            CARD_HEIGHT,
            Label("", 17, Ink),
            Rect("Head", 0, FACE + 2).Add(UIPlayerItem.Face(FACE, out face)),
            Rect("Player", 0, 28, player)
        );
    }

    static SceneObject NewCard()
    {
        var disc = new Shape
        {
            Style = new() { Radius = FACE / 2, Fill = Green },
            IsPointerTarget = false,
        };
        return Pressable(
            "NewButton",
            CARD_WIDTH,
            CARD_HEIGHT,
            GameCard.Ground,
            Filling("Face")
                .Add(
                    Rect("Plus", FACE, FACE, disc).Add(Icon("Sign", Sign("plus"), FACE * 0.7f)).At(0, 34),
                    Rect("Name", 0, 0, Words("page_players_new", 22, Ink, "Black")).Top(60, 12, CARD_HEIGHT / 2 + 12)
                )
        );
    }
}
