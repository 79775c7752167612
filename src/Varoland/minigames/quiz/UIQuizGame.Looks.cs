using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

// Pemby beside a stage with the question, its clock, and four answers.
partial class UIQuizGame
{
    const float HEAD = 65;
    const float ANSWER_WIDTH = 384;
    const float ANSWER_HEIGHT = 94;
    const float GAP = 17;
    internal static readonly Color Frame = Color.Parse("4595E6");
    static readonly Color Stage = Color.Parse("DCEEFB");

    internal static Picture? Art(string name) => IconOf("Textures/Games/Quiz_" + name);

    [Template("Prefabs/UI/UIQuizGame")]
    static SceneObject Looks()
    {
        var game = new UIQuizGame();
        game.layoutGroups = [Filling("Loading").Add(Waiting("Ring", 107)), game.Countdown(), game.Asking(), game.FullScreen()];
        var panel = Panel("Panel", 839, 569, Frame, HEAD, Filling("Layouts").Add(game.layoutGroups))
            .Add(
                Rect("Head", 0, 0, new Row { Spacing = 18.5f, Align = TextAlign.Left | TextAlign.Middle })
                    .Top(HEAD + 5.5f, 21, 1.5f)
                    .Add(
                        Tally("Score", "star", null, 164, out game.counterScore),
                        Tally("Progress", "quiz", null, 135, out game.textProgress),
                        game.Lamps()
                    ),
                HelpButton(51).Pin(1, 1, -74, -11.5f).Out(out game.help),
                SignButton("Close", "close", 51, Close).Pin(1, 1, -14, -11.5f).Out(out game.close)
            );
        var beside = Rect("Beside", 0, 0)
            .At(-470, -150)
            .Add(Pemby.Standing(441).At(0, 20).Out(out game.quizmaster), game.Opponent().At(0, 330));
        return SmallGame(game, panel.At(120, -6), beside, feet: 187);
    }

    /// <summary>One for each question, as on the sign in the market.</summary>
    SceneObject Lamps()
    {
        const int most = 8;
        var row = Rect(
            "Lamps",
            0,
            0,
            new Row { Spacing = 8.5f, Align = TextAlign.Left | TextAlign.Middle },
            new LayoutElement { Width = most * 33, Height = 28 }
        );
        var style = new ShapeStyle
        {
            Radius = 12,
            Fill = Color.White,
            Border = 2,
            BorderColor = Color.White,
            Gloss = 0.3f,
        };
        for (int i = 0; i < most; i++)
        {
            var lamp = new Image { Style = style, IsPointerTarget = false };
            lamps.Add(lamp);
            row.Add(Rect("Lamp", 24, 24, lamp));
        }
        return row;
    }

    SceneObject Asking()
    {
        var row = new Row
        {
            Spacing = 17,
            Stretch = true,
            Padding = new(20),
        };
        var card = Filling("Card", new Shape { Style = CardStyle, IsPointerTarget = false })
            .Fill(26, 26, 26, 2 * ANSWER_HEIGHT + 2 * GAP + 28)
            .Add(
                Filling("Row", row)
                    .Fill(0, 0, 135, 4.5f)
                    .Add(Preview(), Rect("Question", 0, 0, textQuestion = Label("", 31, Ink), new LayoutElement { GrowWidth = 1 })),
                Clock().Pin(1, 0.5f, -17, 2)
            );
        var grid = new Grid
        {
            CellSize = new(ANSWER_WIDTH, ANSWER_HEIGHT),
            Spacing = new(GAP),
            Columns = 2,
        };
        var places = Rect("Answers", 0, 0, grid).Bottom(2 * ANSWER_HEIGHT + GAP, 18.5f, 24);
        for (int i = 0; i < 4; i++)
        {
            places.Add(Rect("Place", 0, 0).Add(QuizAnswer.Looks(ANSWER_WIDTH, ANSWER_HEIGHT)).Out(out QuizAnswer answer));
            answers.Add(answer);
        }
        return Filling("Asking").Add(card, places);
    }

    /// <summary>Fills while the time runs, around the seconds that are left.</summary>
    SceneObject Clock()
    {
        var track = new Image
        {
            Picture = Art("ring"),
            Color = Stage,
            IsPointerTarget = false,
        };
        imageTimerProgress = new()
        {
            Picture = Art("ring"),
            FillMethod = FillMethod.Radial,
            FillAmount = 0,
            IsPointerTarget = false,
        };
        return Rect("Clock", 108, 108, new Shape { Style = PillStyle(54), IsPointerTarget = false })
            .Add(
                Rect("Track", 100, 100, track).At(0, 1.5f),
                Rect("Time", 100, 100, imageTimerProgress).At(0, 1.5f),
                Rect("Seconds", 64, 50, textTime = Label("", 40, Ink, "Black")).At(0, 1.5f)
            );
    }

    SceneObject Preview() =>
        layoutImagePreview = Rect("Preview", 0, 0, new LayoutElement { Width = 171 }, Ground(15.5f))
            .Add(Photo().Fill(8.5f, 8.5f, 8.5f, 8.5f), Zoom("Expand", "expand").Pin(1, 0, 8.5f, -8.5f).Out(out expand));

    SceneObject FullScreen() =>
        Filling("Large")
            .Add(
                Filling("Ground", Ground(18.5f)),
                Photo().Fill(28, 28, 28, 28),
                Zoom("Collapse", "collapse").Pin(1, 0, -17, 17).Out(out collapse)
            );

    static Shape Ground(float radius) =>
        new()
        {
            Style = new() { Radius = radius, Fill = Stage },
            IsPointerTarget = false,
        };

    /// <summary>What the question is about, small beside it and large over all.</summary>
    SceneObject Photo()
    {
        var image = new Image { KeepAspect = true, IsPointerTarget = false };
        images.Add(image);
        return Filling("Picture", image);
    }

    static SceneObject Zoom(string name, string sign) =>
        Pressable(name, 51, 51, Sky, Filling("Face").Add(Icon("Icon", Art(sign), 36).At(0, 2)));

    SceneObject Opponent() =>
        layoutOpponentPanel = Rect("Opponent", 213, 135)
            .Add(
                Rect("Name", 213, 37, new Shape { Style = PillStyle(18.5f), IsPointerTarget = false })
                    .Pin(0.5f, 0)
                    .Add(Filling("Words", opponentName = Label("", 18.5f, Ink)).Fill(14, 1.5f, 14, 4.5f)),
                Icon("Avatar", null, 107).Pin(0.5f, 1).Out(out opponentAvatar),
                Icon("Mark", Art("versus"), 68).Pin(0, 1, 7, 4.5f)
            );
}
