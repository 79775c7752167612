using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>How other players appear: a face with its flag, a name, a market, and what can be done with them.</summary>
static class PlayerTemplates
{
    const float RowHeight = 112;
    const float FirstOption = 22;

    static readonly ShapeStyle RowUnderHand = CardStyle with { FillBottom = Color.Parse("FFE9CB") };

    public static SceneObject Face(float side, bool hasFlag = true)
    {
        var face = Rect("Face", side * Px, side * Px, new Shape { Style = FaceStyle(side), IsPointerTarget = false })
            .Add(Icon("Avatar", null, side * 0.94f));
        return hasFlag ? face.Add(Icon("Flag", null, side * 0.46f).Pin(1, 0, side * 0.1f * Px, -side * 0.06f * Px)) : face;
    }

    static ShapeStyle FaceStyle(float side) =>
        new()
        {
            Radius = side / 2 * Px,
            Fill = Color.White,
            Shadow = new(Ink.WithAlpha(0.22f), 3 * Px, 4 * Px),
        };

    /// <summary>A whole row is a button; what can be done stands at its right end.</summary>
    static SceneObject Row(UIPlayerItem item, bool hasPlace, float options, float up = 0)
    {
        float left = hasPlace ? 112 : 24,
            text = left + 108;
        Text name = Label("", 32, Ink),
            market = Label("", 23, InkSoft, "Bold"),
            level = Label("", 23, InkSoft);
        name.Align = market.Align = level.Align = TextAlign.Left | TextAlign.Middle;
        name.Wrap = market.Wrap = false;
        var row = Rect(
                item.GetType().Name,
                0,
                RowHeight * Px,
                new LayoutElement { Height = RowHeight * Px },
                new Shape { Style = CardStyle },
                new PressLook { Style = CardStyle, Over = RowUnderHand },
                new Button(),
                item
            )
            .Add(
                Filling(
                        "Shine",
                        new Image
                        {
                            Style = new()
                            {
                                Radius = 24 * Px,
                                Fill = Color.White.WithAlpha(0.3f),
                                FillBottom = Color.White.WithAlpha(0.1f),
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(0, 0, 0, 6 * Px),
                Face(88).Pin(0, 0.5f, left * Px, 3 * Px),
                Filling("Name", name).Fill(text * Px, (14 - up) * Px, options * Px, (54 + up) * Px),
                Filling("Second")
                    .Fill(text * Px, (60 - up) * Px, options * Px, (16 + up) * Px)
                    .Add(
                        Icon("Crown", IconOf("crown"), 30).Pin(0, 0.5f),
                        Rect("Level", 40 * Px, 34 * Px, level).Pin(0, 0.5f, 36 * Px),
                        Filling("Market", market).Fill(72 * Px)
                    )
            );
        if (!hasPlace)
            return row;
        return row.Add(
            Rect("Place", 92 * Px, 92 * Px)
                .Pin(0, 0.5f, 12 * Px, 3 * Px)
                .Add(
                    Icon("Medal", Host.Current.Pictures?.Find("Textures/Social/medal"), 92),
                    Rect("Position", 84 * Px, 44 * Px, Label("", 30, Ink, "Black")).At(0, 4 * Px),
                    Filling("Glints")
                        .Add(Glint(34).At(-32 * Px, 28 * Px), Glint(26).At(36 * Px, 8 * Px), Glint(22).At(-22 * Px, -32 * Px))
                        .With(new Glints())
                )
        );
    }

    static SceneObject Glint(float side) => Icon("Glint", IconOf("star"), side);

    /// <summary>One light after the other.</summary>
    sealed class Glints : Component
    {
        protected override void EachFrame()
        {
            foreach (var (i, glint) in Object.Children.Index())
                glint.LocalScale = new(MathF.Max(0, MathF.Sin((float)Time.RealNow * 2.4f + i * 2.1f)));
        }
    }

    static SceneObject Option(string name, string icon, Color color) =>
        Pressable(name, 76, 70, color, Filling("Face").Add(Fading(icon, 54).At(0, 3 * Px)));

    /// <summary>An icon that turns grey while there is nothing to press.</summary>
    public static SceneObject Fading(string icon, float side) =>
        Rect(
            "Icon",
            side * Px,
            side * Px,
            new GrayScaleImage
            {
                Picture = IconOf(icon),
                KeepAspect = true,
                IsPointerTarget = false,
                IsGrayscale = false,
            }
        );

    static SceneObject AtRight(this SceneObject option, float along) => option.Pin(1, 0.5f, -along * Px, 3 * Px);

    [Template("Prefabs/UI/UIFriendsItem")]
    static SceneObject Friend() =>
        Row(new UIFriendsItem(), true, 310)
            .Add(
                Option("Btn_Trade", "Textures/Social/trade", Sky).AtRight(FirstOption + 184),
                Option("Btn_Gift", "gift", Sun).AtRight(FirstOption + 92),
                SignButton("Btn_Delete", "close", 64, Grey).AtRight(FirstOption)
            );

    /// <summary>Whose figures stand below.</summary>
    public static SceneObject Owner() => Row(new UILeaderboardItem(), true, 20);

    [Template("Prefabs/UI/UILeaderboardItem")]
    static SceneObject Ranked()
    {
        var score = Label("", 30, Ink);
        score.Align = TextAlign.Right | TextAlign.Middle;
        return Row(new UILeaderboardItem(), true, 350)
            .Add(
                Filling(
                    "Edge",
                    new Shape
                    {
                        Style = new()
                        {
                            Radius = 24 * Px,
                            Fill = Color.Clear,
                            Border = 5 * Px,
                            BorderColor = Sun,
                        },
                        IsPointerTarget = false,
                    }
                ),
                Rect("Score", 180 * Px, 44 * Px, score).AtRight(FirstOption + 138),
                Icon("Star", IconOf("star"), 40).AtRight(FirstOption + 92),
                Icon("Icon_Friend", Host.Current.Pictures?.Find("Textures/Social/friend"), 60).AtRight(FirstOption + 8),
                Option("Btn_Add", "Textures/Social/add_friend", Green).AtRight(FirstOption)
            );
    }

    [Template("Prefabs/UI/UIDialogPlayerListItem")]
    static SceneObject Found()
    {
        // Many have the same name.
        var id = Label("", 18, InkSoft, "Bold");
        id.Align = TextAlign.Left | TextAlign.Middle;
        return Row(new UIDialogPlayerListItem(), false, 280, up: 10)
            .Add(
                Filling("Hint", id).Fill(132 * Px, 80 * Px, 280 * Px, 12 * Px),
                WordButton("Btn_Add", "dialog_add_friends_button_add", 230, 70, Green).AtRight(FirstOption),
                Rect("Btn_Pending", 230 * Px, 60 * Px, Words("dialog_add_friends_pending", 26, InkSoft)).AtRight(FirstOption)
            );
    }

    // ---- lists ----

    /// <summary>A list of players that fills its place.</summary>
    public static SceneObject Players() => List("Players", 14).With(new UIPlayerList());

    /// <summary>Waits for the server, or says that it doesn't answer.</summary>
    public static SceneObject Answer() =>
        Filling("Answer")
            .Add(Loading(), Filling("Failure").Add(Failure(), SignButton("Retry", "turn", 84, Green).At(0, -190 * Px)))
            .With(new UIAnswer());
}
