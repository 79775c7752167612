using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The quiz: Pemby beside a stage with the question, its clock, and four answers.</summary>
static class QuizTemplates
{
    const float Width = 1180;
    const float Height = 800;
    const float Head = 92;
    const float AnswerWidth = 540;
    const float AnswerHeight = 132;
    const float Gap = 24;
    static readonly Color Frame = Color.Parse("4595E6");
    static readonly Color Stage = Color.Parse("DCEEFB");

    static Picture? Art(string name) => Host.Current.Pictures?.Find("Textures/Games/Quiz_" + name);

    // ---- the game ----

    [Template("Prefabs/UI/UIQuizGame")]
    static SceneObject Game()
    {
        var layouts = Filling("Layouts")
            .Add(Filling("Loading").Add(Waiting("Ring", 150)), GameTemplates.Countdown(), Question(), FullScreen());
        var panel = Panel("Panel", Width, Height, Frame, Head, layouts);
        panel.Add(
            Rect("Head", 0, 0, new Row { Spacing = 26 * Px, Align = TextAlign.Left | TextAlign.Middle })
                .Top((Head + 8) * Px, 30 * Px, 2 * Px)
                .Add(
                    GameTemplates.Counter("Score", "star", null, 230).With(new UICounterBar()),
                    GameTemplates.Counter("Progress", "quiz", null, 190),
                    Lamps()
                )
        );
        panel.Add(
            GameTemplates.Help(72).Pin(1, 1, -104 * Px, -16 * Px),
            SignButton("Close", "close", 72, Close).Pin(1, 1, -20 * Px, -16 * Px)
        );
        return Filling(nameof(UIQuizGame), new UIQuizGame())
            .Add(
                Filling("Content", new CanvasGroup(), DialogTemplates.PopsUp())
                    .Add(
                        Dusk(),
                        panel.At(120, -6),
                        Rect("Beside", 0, 0).At(-470, -150).Add(PembyTemplates.Pemby(620).At(0, 20), Opponent().At(0, 330))
                    )
            );
    }

    /// <summary>One for each question, as on the sign in the market.</summary>
    static SceneObject Lamps()
    {
        const int Most = 8;
        var lamps = Rect(
            "Lamps",
            0,
            0,
            new Row { Spacing = 12 * Px, Align = TextAlign.Left | TextAlign.Middle },
            new LayoutElement { Width = Most * 46 * Px, Height = 40 * Px }
        );
        var style = new ShapeStyle
        {
            Radius = 17 * Px,
            Fill = Color.White,
            Border = 3 * Px,
            BorderColor = Color.White,
            Gloss = 0.3f,
        };
        for (int i = 0; i < Most; i++)
            lamps.Add(Rect("Lamp", 34 * Px, 34 * Px, new Image { Style = style, IsPointerTarget = false }));
        return lamps;
    }

    static SceneObject Question()
    {
        var words = Label("", 44, Ink);
        var card = Filling("Card", new Shape { Style = CardStyle, IsPointerTarget = false })
            .Fill(36 * Px, 36 * Px, 36 * Px, (2 * AnswerHeight + 2 * Gap + 40) * Px);
        card.Add(
            Filling(
                    "Row",
                    new Row
                    {
                        Spacing = 24 * Px,
                        Stretch = true,
                        Padding = new(28 * Px),
                    }
                )
                .Fill(0, 0, 190 * Px, 6 * Px)
                .Add(Preview(), Rect("Question", 0, 0, words, new LayoutElement { GrowWidth = 1 })),
            Clock().Pin(1, 0.5f, -24 * Px, 3 * Px)
        );
        var answers = Rect(
                "Answers",
                0,
                0,
                new Grid
                {
                    CellSize = new(AnswerWidth * Px, AnswerHeight * Px),
                    Spacing = new(Gap * Px),
                    Columns = 2,
                }
            )
            .Bottom((2 * AnswerHeight + Gap) * Px, 26 * Px, 34 * Px);
        for (int i = 0; i < 4; i++)
            answers.Add(Rect("Place", 0, 0).Add(Answer()));
        return Filling("Asking").Add(card, answers);
    }

    static SceneObject Answer()
    {
        var colors = new[] { Frame, Green, Close };
        var words = Title("", 32, Deep(Frame, 0.55f));
        var face = Filling("Face")
            .Add(Filling("Words", words).Fill(70 * Px, 8 * Px, 70 * Px, 14 * Px), Icon("Sign", null, 58).Pin(1, 0.5f, -20 * Px, 3 * Px));
        var answer = Pressable("Answer", AnswerWidth, AnswerHeight, Frame, face);
        return answer.With(
            new CanvasGroup(),
            new QuizAnswer
            {
                Styles = [.. colors.Select(static c => ButtonStyle(c, 30 * Px))],
                Edges = [.. colors.Select(static c => Deep(c, 0.55f))],
            }
        );
    }

    /// <summary>Fills while the time runs, around the seconds that are left.</summary>
    static SceneObject Clock() =>
        Rect("Clock", 152 * Px, 152 * Px, new Shape { Style = PillStyle(76), IsPointerTarget = false })
            .Add(
                Rect(
                        "Track",
                        140 * Px,
                        140 * Px,
                        new Image
                        {
                            Picture = Art("ring"),
                            Color = Stage,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 2 * Px),
                Rect(
                        "Time",
                        140 * Px,
                        140 * Px,
                        new Image
                        {
                            Picture = Art("ring"),
                            Kind = ImageKind.Filled,
                            FillMethod = FillMethod.Radial,
                            FillAmount = 0,
                            IsPointerTarget = false,
                        }
                    )
                    .At(0, 2 * Px),
                Rect("Seconds", 90 * Px, 70 * Px, Label("", 56, Ink, "Black")).At(0, 2 * Px)
            );

    static SceneObject Preview() =>
        Rect(
                "Preview",
                0,
                0,
                new LayoutElement { Width = 240 * Px },
                new Shape
                {
                    Style = new() { Radius = 22 * Px, Fill = Stage },
                    IsPointerTarget = false,
                }
            )
            .Add(
                Filling("Picture", new Image { KeepAspect = true, IsPointerTarget = false }).Fill(12 * Px, 12 * Px, 12 * Px, 12 * Px),
                Zoom("Expand", "expand").Pin(1, 0, 12 * Px, -12 * Px)
            );

    static SceneObject FullScreen() =>
        Filling("Large")
            .Add(
                Filling(
                    "Ground",
                    new Shape
                    {
                        Style = new() { Radius = 26 * Px, Fill = Stage },
                        IsPointerTarget = false,
                    }
                ),
                Filling("Picture", new Image { KeepAspect = true, IsPointerTarget = false }).Fill(40 * Px, 40 * Px, 40 * Px, 40 * Px),
                Zoom("Collapse", "collapse").Pin(1, 0, -24 * Px, 24 * Px)
            );

    static SceneObject Zoom(string name, string sign) =>
        Pressable(name, 72, 72, Sky, Filling("Face").Add(Icon("Icon", Art(sign), 50).At(0, 3 * Px)));

    static SceneObject Opponent() =>
        Rect("Opponent", 300 * Px, 190 * Px)
            .Add(
                Rect("Name", 300 * Px, 52 * Px, new Shape { Style = PillStyle(26), IsPointerTarget = false })
                    .Pin(0.5f, 0)
                    .Add(Filling("Words", Label("", 26, Ink)).Fill(20 * Px, 2 * Px, 20 * Px, 6 * Px)),
                Icon("Avatar", null, 150).Pin(0.5f, 1),
                Icon("Mark", Art("versus"), 96).Pin(0, 1, 10 * Px, 6 * Px)
            );

    // ---- its dialog ----

    [Template("Prefabs/UI/UIDialogQuizGame")]
    static SceneObject Dialog()
    {
        var dialog = GameTemplates.Dialog(new UIDialogQuizGame(), Frame);
        dialog.Find("Panel")!.Add(Selection(), Result());
        return dialog;
    }

    static SceneObject Selection() =>
        Filling("Selection")
            .Fill(44 * Px, 104 * Px, 44 * Px, 40 * Px)
            .Add(
                Icon("Mark", Art("versus"), 180).Pin(0.5f, 1, 0, -10 * Px),
                Rect("Who", 0, 0, Words("dialog_quiz_game_friend", 32, Ink)).Top(56 * Px, 0, 204 * Px),
                Choice("Single", "single", "dialog_quiz_game_button_single", Sky).Pin(0, 0),
                Choice("Versus", "versus", "dialog_quiz_game_button_versus", Green).With(new MainButton()).Pin(1, 0),
                FriendChoice("Friends", 560).Pin(0.5f, 1, 0, -276 * Px)
            );

    static SceneObject Choice(string name, string picture, string key, Color color) =>
        Pressable(
            name,
            370,
            104,
            color,
            Filling("Face")
                .Add(
                    Filling("Words", Edged(key, 32, color)).Fill(100 * Px, 4 * Px, 20 * Px, 12 * Px),
                    Icon("Icon", Art(picture), 76).Pin(0, 0.5f, 16 * Px, 4 * Px)
                )
        );

    static SceneObject Result() =>
        Filling("Result")
            .Fill(44 * Px, 96 * Px, 44 * Px, 110 * Px)
            .Add(
                Rect("Hint", 0, 0, Label("", 28, Ink)).Top(84 * Px, 0, 10 * Px),
                Rect("Players", 0, 0, new Row { Spacing = 16 * Px, Align = TextAlign.Center | TextAlign.Middle })
                    .Top(350 * Px, 0, 100 * Px)
                    .Add(Player("Player1"), Icon("VersusMark", Art("versus"), 120), Player("Player2")),
                Icon("Present", IconOf("gift"), 130).Pin(1, 0, 30 * Px, -84 * Px)
            );

    static SceneObject Player(string name) =>
        Rect(name, 300 * Px, 334 * Px, new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(
                Icon("Avatar", null, 176).Pin(0.5f, 1, 0, -16 * Px),
                Rect("Name", 276 * Px, 60 * Px, Label("", 28, Ink)).Pin(0.5f, 0, 0, 78 * Px),
                Rect(
                        "Color",
                        250 * Px,
                        56 * Px,
                        new Image
                        {
                            Style = new() { Radius = 28 * Px, Fill = Color.White },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0.5f, 0, 0, 20 * Px)
                    .Add(Filling("Score", Label("", 28, Color.White)).Fill(12 * Px, 0, 12 * Px, 2 * Px))
            );
}
