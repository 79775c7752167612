/*
 * Builds the object trees of the quiz window and of its dialog in code, each under the path in its
 * Template attribute. Game puts the loading ring, the countdown, the question and the enlarged
 * picture side by side under one node, then adds the head row and the corner buttons to the panel
 * around them. Dialog takes the common game dialog and hangs the choice of an opponent and the
 * match result into its panel. Texts, avatars and question pictures start out empty, so the trees
 * hold only structure, sizes and colours.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The quiz: Pemby beside a stage with the question, its clock, and four answers.</summary>
static class QuizTemplates
{
    /// <summary>
    /// The sizes depend on each other: two answers and the gap take 2 * 384 + 17 = 785 of the 839
    /// in width, so a wider answer needs a wider panel.
    /// </summary>
    const float Width = 839;
    const float Height = 569;
    const float Head = 65;
    const float AnswerWidth = 384;
    const float AnswerHeight = 94;
    const float Gap = 17;
    /// <summary>
    /// Colours the window's panel, the dialog and the first of the three looks of an answer.
    /// </summary>
    static readonly Color Frame = Color.Parse("4595E6");
    static readonly Color Stage = Color.Parse("DCEEFB");

    /// <summary>
    /// Puts the common start of the path before the name, so "ring" is looked up as
    /// "Textures/Games/Quiz_ring". Gives null when the host has no pictures.
    /// </summary>
    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/Quiz_" + name);

    // ---- the game ----

    [Template("Prefabs/UI/UIQuizGame")]
    static SceneObject Game()
    {
        // All four layers are built at once as children of the same node, and nothing here chooses
        // which of them is seen.
        var layouts = Filling("Layouts")
            .Add(Filling("Loading").Add(Waiting("Ring", 107)), GameTemplates.Countdown(), Question(), FullScreen());
        var panel = Panel("Panel", Width, Height, Frame, Head, layouts);
        // The row is 65 + 5.5 = 70.5 high, so it follows Head when that changes. Only the score
        // gets a UICounterBar.
        panel.Add(
            Rect("Head", 0, 0, new Row { Spacing = 18.5f, Align = TextAlign.Left | TextAlign.Middle })
                .Top(Head + 5.5f, 21, 1.5f)
                .Add(
                    GameTemplates.Counter("Score", "star", null, 164).With(new UICounterBar()),
                    GameTemplates.Counter("Progress", "quiz", null, 135),
                    Lamps()
                )
        );
        // Both are pinned to the upper right corner. Close covers 14 to 65 from the right edge,
        // being 51 wide, so Help at 74 leaves 9 between them.
        panel.Add(GameTemplates.Help(51).Pin(1, 1, -74, -11.5f), SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f));
        // The root carries the UIQuizGame component, while the fading group and the pop-up sit on
        // Content below it. The panel stands 120 right of the middle to make room for Pemby and
        // the opponent on the left.
        return Filling(nameof(UIQuizGame), new UIQuizGame())
            .Add(
                Filling("Content", new CanvasGroup(), PopsUp())
                    .Add(
                        Dusk(),
                        panel.At(120, -6),
                        Rect("Beside", 0, 0).At(-470, -150).Add(PembyTemplates.Pemby(441).At(0, 20), Opponent().At(0, 330))
                    )
            );
    }

    /// <summary>One for each question, as on the sign in the market.</summary>
    static SceneObject Lamps()
    {
        // Eight lamps are built however many questions a quiz has. They need 8 * 24 + 7 * 8.5 =
        // 251.5, which fits the reserved 8 * 33 = 264; a bigger lamp or spacing has to stay below
        // 33 together.
        const int Most = 8;
        var lamps = Rect(
            "Lamps",
            0,
            0,
            new Row { Spacing = 8.5f, Align = TextAlign.Left | TextAlign.Middle },
            new LayoutElement { Width = Most * 33, Height = 28 }
        );
        // Fill and border are plain white, so the lamps carry no state of their own when built.
        var style = new ShapeStyle
        {
            Radius = 12,
            Fill = Color.White,
            Border = 2,
            BorderColor = Color.White,
            Gloss = 0.3f,
        };
        for (int i = 0; i < Most; i++)
            lamps.Add(Rect("Lamp", 24, 24, new Image { Style = style, IsPointerTarget = false }));
        return lamps;
    }

    /// <summary>
    /// Splits the layer into a card with picture, question and clock above, and the four answers
    /// below.
    /// </summary>
    static SceneObject Question()
    {
        var words = Label("", 31, Ink);
        // The last margin keeps the card off the answers: 2 * 94 + 2 * 17 + 28 = 250 from the
        // bottom, while the answers reach up to 24 + 205 = 229.
        var card = Filling("Card", new Shape { Style = CardStyle, IsPointerTarget = false })
            .Fill(26, 26, 26, 2 * AnswerHeight + 2 * Gap + 28);
        // The row leaves 135 free on the right for the clock, which needs 108 and its distance of
        // 17. In the row the preview has a fixed width and the question grows into the rest.
        card.Add(
            Filling(
                    "Row",
                    new Row
                    {
                        Spacing = 17,
                        Stretch = true,
                        Padding = new(20),
                    }
                )
                .Fill(0, 0, 135, 4.5f)
                .Add(Preview(), Rect("Question", 0, 0, words, new LayoutElement { GrowWidth = 1 })),
            Clock().Pin(1, 0.5f, -17, 2)
        );
        // Two rows and the gap between them make the height, 2 * 94 + 17 = 205. Four answers in
        // two columns fill it exactly.
        var answers = Rect(
                "Answers",
                0,
                0,
                new Grid
                {
                    CellSize = new(AnswerWidth, AnswerHeight),
                    Spacing = new(Gap),
                    Columns = 2,
                }
            )
            .Bottom(2 * AnswerHeight + Gap, 18.5f, 24);
        // The grid arranges the Places and not the answers, which keep their own size inside; that
        // size equals a cell, 384 by 94.
        for (int i = 0; i < 4; i++)
            answers.Add(Rect("Place", 0, 0).Add(Answer()));
        return Filling("Asking").Add(card, answers);
    }

    /// <summary>
    /// A button that can take three looks, kept by the QuizAnswer component.
    /// </summary>
    static SceneObject Answer()
    {
        // The order matters: Styles and Edges are both made from this list, so the same index
        // gives a button style and the matching text edge. The words start with the edge of the
        // first colour.
        var colors = new[] { Frame, Green, Close };
        var words = Title("", 23, Deep(Frame, 0.55f));
        // The words keep 50 free on both sides, so they stay centred although the sign stands only
        // on the right. The sign has no picture yet.
        var face = Filling("Face").Add(Filling("Words", words).Fill(50, 5.5f, 50, 10), Icon("Sign", null, 41).Pin(1, 0.5f, -14, 2));
        var answer = Pressable("Answer", AnswerWidth, AnswerHeight, Frame, face);
        return answer.With(
            new CanvasGroup(),
            new QuizAnswer
            {
                Styles = [.. colors.Select(static c => ButtonStyle(c, 21))],
                Edges = [.. colors.Select(static c => Deep(c, 0.55f))],
            }
        );
    }

    /// <summary>Fills while the time runs, around the seconds that are left.</summary>
    static SceneObject Clock() =>
        Rect("Clock", 108, 108, new Shape { Style = PillStyle(54), IsPointerTarget = false })
            .Add(
                Rect(
                        "Track",
                        100,
                        100,
                        new Image
                        {
                            Picture = Art("ring"),
                            Color = Stage,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 1.5f),
                Rect(
                        "Time",
                        100,
                        100,
                        new Image
                        {
                            Picture = Art("ring"),
                            Kind = ImageKind.Filled,
                            FillMethod = FillMethod.Radial,
                            FillAmount = 0,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 1.5f),
                Rect("Seconds", 64, 50, Label("", 40, Ink, "Black")).At(0, 1.5f)
            );

    /// <summary>
    /// Its fixed width of 171 holds in the row beside the growing question. The Expand button
    /// sticks out of the corner by 8.5, and only it takes the pointer.
    /// </summary>
    static SceneObject Preview() =>
        Rect(
                "Preview",
                0,
                0,
                new LayoutElement { Width = 171 },
                new Shape
                {
                    Style = new() { Radius = 15.5f, Fill = Stage },
                    IsPointerTarget = false,
                }
            )
            .Add(
                Filling("Picture", new Image { KeepAspect = true, IsPointerTarget = false }).Fill(8.5f, 8.5f, 8.5f, 8.5f),
                Zoom("Expand", "expand").Pin(1, 0, 8.5f, -8.5f)
            );

    /// <summary>
    /// Counterpart of Preview, with a picture of its own that fills the layer up to a margin of 28.
    /// Ground and picture let the pointer through, so Collapse is the part to press.
    /// </summary>
    static SceneObject FullScreen() =>
        Filling("Large")
            .Add(
                Filling(
                    "Ground",
                    new Shape
                    {
                        Style = new() { Radius = 18.5f, Fill = Stage },
                        IsPointerTarget = false,
                    }
                ),
                Filling("Picture", new Image { KeepAspect = true, IsPointerTarget = false }).Fill(28, 28, 28, 28),
                Zoom("Collapse", "collapse").Pin(1, 0, -17, 17)
            );

    /// <summary>
    /// Expand and Collapse differ only in name and sign, so a change here affects both.
    /// </summary>
    static SceneObject Zoom(string name, string sign) =>
        Pressable(name, 51, 51, Sky, Filling("Face").Add(Icon("Icon", Art(sign), 36).At(0, 2)));

    /// <summary>
    /// The avatar and the name strip overlap on purpose of the sizes: 107 + 37 = 144 in a height of
    /// 135, so the strip covers 9 of the avatar's height.
    /// </summary>
    static SceneObject Opponent() =>
        Rect("Opponent", 213, 135)
            .Add(
                Rect("Name", 213, 37, new Shape { Style = PillStyle(18.5f), IsPointerTarget = false })
                    .Pin(0.5f, 0)
                    .Add(Filling("Words", Label("", 18.5f, Ink)).Fill(14, 1.5f, 14, 4.5f)),
                Icon("Avatar", null, 107).Pin(0.5f, 1),
                Icon("Mark", Art("versus"), 68).Pin(0, 1, 7, 4.5f)
            );

    // ---- its dialog ----

    [Template("Prefabs/UI/UIDialogQuizGame")]
    static SceneObject Dialog()
    {
        // The common dialog must contain a child called Panel, or the next line fails on null.
        // Selection and Result lie in the same space, and UIDialogQuizGame.Invalidate shows at
        // most one of them.
        var dialog = GameTemplates.Dialog(new UIDialogQuizGame(), Frame);
        dialog.Find("Panel")!.Add(Selection(), Result());
        return dialog;
    }

    /// <summary>
    /// From the top down the mark ends at 7 + 128 = 135, the line of text covers 145 to 185, and
    /// the friends begin at 196. Moving one means moving those below.
    /// </summary>
    static SceneObject Selection() =>
        Filling("Selection")
            .Fill(31, 74, 31, 28)
            .Add(
                Icon("Mark", Art("versus"), 128).Pin(0.5f, 1, 0, -7),
                Rect("Who", 0, 0, Words("dialog_quiz_game_friend", 23, Ink)).Top(40, 0, 145),
                Choice("Single", "single", "dialog_quiz_game_button_single", Sky).Pin(0, 0),
                Choice("Versus", "versus", "dialog_quiz_game_button_versus", Green).With(new MainButton()).Pin(1, 0),
                FriendChoice("Friends", 398).Pin(0.5f, 1, 0, -196)
            );

    /// <summary>
    /// The icon covers 11.5 to 65.5 from the left, so the words start at 71.
    /// </summary>
    static SceneObject Choice(string name, string picture, string key, Color color) =>
        Pressable(
            name,
            263,
            74,
            color,
            Filling("Face")
                .Add(Filling("Words", Edged(key, 23, color)).Fill(71, 3, 14, 8.5f), Icon("Icon", Art(picture), 54).Pin(0, 0.5f, 11.5f, 3))
        );

    /// <summary>
    /// The hint ends at 7 + 60 = 67 and the players begin at 71. Their row needs 2 * 213 + 85 + 2 *
    /// 11.5 = 534 in width.
    /// </summary>
    static SceneObject Result() =>
        Filling("Result")
            .Fill(31, 68, 31, 78)
            .Add(
                Rect("Hint", 0, 0, Label("", 20, Ink)).Top(60, 0, 7),
                Rect("Players", 0, 0, new Row { Spacing = 11.5f, Align = TextAlign.Center | TextAlign.Middle })
                    .Top(249, 0, 71)
                    .Add(Player("Player1"), Icon("VersusMark", Art("versus"), 85), Player("Player2")),
                Icon("Present", IconOf("gift"), 92).Pin(1, 0, 21, -60)
            );

    /// <summary>
    /// Counted from the bottom, the score strip covers 14 to 54, the name 55 to 98 and the avatar
    /// 101.5 to 226.5 of 238. The strip is white so that the colour for won or lost can be set on
    /// it.
    /// </summary>
    static SceneObject Player(string name) =>
        Rect(name, 213, 238, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Avatar", null, 125).Pin(0.5f, 1, 0, -11.5f),
                Rect("Name", 196, 43, Label("", 20, Ink)).Pin(0.5f, 0, 0, 55),
                Rect(
                        "Color",
                        178,
                        40,
                        new Image
                        {
                            Style = new() { Radius = 20, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 0, 0, 14)
                    .Add(Filling("Score", Label("", 20, Color.White)).Fill(8.5f, 0, 8.5f, 1.5f))
            );
}
