/*
 * Builds the rows in which other players appear, and the list and the answer that go around them.
 * Row lays out what the kinds of row have in common: card, face, name, crown with level, and
 * market. Friend, Ranked and Found call it with a fresh item and add their own options at the
 * right end, while Owner adds none. The width passed as options must cover what is added there,
 * since name and market end at that distance from the right edge.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>How other players appear: a face with its flag, a name, a market, and what can be done with them.</summary>
static class PlayerTemplates
{
    /// <summary>
    /// Row gives it to the rectangle and to the layout element alike, so that a list reserves just
    /// the height that is drawn.
    /// </summary>
    const float RowHeight = 80;
    /// <summary>
    /// Distance of the outermost option from the right edge. The others add their own offset to it.
    /// </summary>
    const float FirstOption = 15.5f;

    /// <summary>
    /// Only the lower colour differs from CardStyle, so shape and border stay put when the look
    /// changes.
    /// </summary>
    static readonly ShapeStyle RowUnderHand = CardStyle with { FillBottom = Color.Parse("FFE9CB") };

    /// <summary>
    /// All parts scale with the side. For 63 the picture is about 59 wide, which leaves a white rim
    /// of some 2 around it, and the flag is 29.
    /// </summary>
    public static SceneObject Face(float side, bool hasFlag = true)
    {
        // It takes no pointer, so that a press on the face still reaches the row beneath.
        var face = Rect("Face", side, side, new Shape { Style = FaceStyle(side), IsPointerTarget = false })
            .Add(Icon("Avatar", null, side * 0.94f));
        // The flag hangs at the lower right corner and sticks out a little: by 6.3 to the right
        // and 3.8 downwards for a side of 63.
        return hasFlag ? face.Add(Icon("Flag", null, side * 0.46f).Pin(1, 0, side * 0.1f, -side * 0.06f)) : face;
    }

    /// <summary>
    /// Half the side as radius turns the square into a circle.
    /// </summary>
    static ShapeStyle FaceStyle(float side) =>
        new()
        {
            Radius = side / 2,
            Fill = Color.White,
            Shadow = new(Ink.WithAlpha(0.22f), 2, 3),
        };

    /// <summary>A whole row is a button; what can be done stands at its right end.</summary>
    static SceneObject Row(UIPlayerItem item, bool hasPlace, float options, float up = 0)
    {
        // With a place the face starts at 80, which leaves room for the medal, and the text at
        // 157. Without one they start at 17 and 94. Found repeats that 94 for its third line, so
        // both must change together.
        float left = hasPlace ? 80 : 17,
            text = left + 77;
        // They start empty because the template knows no player.
        Text name = Label("", 23, Ink),
            market = Label("", 16.5f, InkSoft, "Bold"),
            level = Label("", 16.5f, InkSoft);
        // Name, market and level share one alignment, so they begin at the left of their boxes and
        // stay centred in height.
        name.Align = market.Align = level.Align = TextAlign.Left | TextAlign.Middle;
        // A long name or market must stay on its line, as there is no room for a second one below.
        name.Wrap = market.Wrap = false;
        // The value of up lifts both lines without changing their height: the name spans 10 to 42
        // from the top, or 3 to 35 when up is 7. That makes room for a third line at the bottom.
        // The item goes onto the same object as the button, and its type names the object.
        var row = Rect(
                item.GetType().Name,
                0,
                RowHeight,
                new LayoutElement { Height = RowHeight },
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
                                Radius = 17,
                                Fill = Color.White.WithAlpha(0.3f),
                                FillBottom = Color.White.WithAlpha(0.1f),
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Fill(0, 0, 0, 4.5f),
                Face(63).Pin(0, 0.5f, left, 2),
                Filling("Name", name).Fill(text, 10 - up, options, 38 + up),
                Filling("Second")
                    .Fill(text, 43 - up, options, 11.5f + up)
                    .Add(
                        Icon("Crown", IconOf("crown"), 21).Pin(0, 0.5f),
                        Rect("Level", 28, 24, level).Pin(0, 0.5f, 26),
                        Filling("Market", market).Fill(51)
                    )
            );
        // Rows without a place have no Place, Medal or Position at all, rather than hidden ones.
        if (!hasPlace)
            return row;
        // The medal lies beneath the number, and the glints come last so that they shine over
        // both.
        return row.Add(
            Rect("Place", 65, 65)
                .Pin(0, 0.5f, 8.5f, 2)
                .Add(
                    Icon("Medal", Host.Current.Pictures?.Find("Textures/Social/medal"), 65),
                    Rect("Position", 60, 31, Label("", 21, Ink, "Black")).At(0, 3),
                    Filling("Glints").Add(Glint(24).At(-23, 20), Glint(18.5f).At(26, 5.5f), Glint(15.5f).At(-15.5f, -23)).With(new Glints())
                )
        );
    }

    /// <summary>
    /// Its scale belongs to Glints, which sets it in each frame.
    /// </summary>
    static SceneObject Glint(float side) => Icon("Glint", IconOf("star"), side);

    /// <summary>One light after the other.</summary>
    sealed class Glints : Component
    {
        /// <summary>
        /// Sets the size of each light from a sine wave. A full turn takes about 2.6 seconds (2π /
        /// 2.4).
        /// </summary>
        protected override void EachFrame()
        {
            // A step of 2.1 is about a third of a turn, so three lights follow each other evenly.
            // The negative half of the wave is cut to 0, which keeps a light hidden for half of
            // its time instead of turning it upside down.
            foreach (var (i, glint) in Object.Children.Index())
                glint.LocalScale = new(MathF.Max(0, MathF.Sin((float)Time.RealNow * 2.4f + i * 2.1f)));
        }
    }

    /// <summary>
    /// Its icon is a Fading one, so whoever holds the button can grey it. It is 54 wide, which
    /// leaves a gap of 11 or more where options stand 65 apart.
    /// </summary>
    static SceneObject Option(string name, string icon, Color color) =>
        Pressable(name, 54, 50, color, Filling("Face").Add(Fading(icon, 38).At(0, 2)));

    /// <summary>An icon that turns grey while there is nothing to press.</summary>
    public static SceneObject Fading(string icon, float side) =>
        Rect(
            "Icon",
            side,
            side,
            new GrayScaleImage
            {
                Picture = IconOf(icon),
                KeepAspect = true,
                IsPointerTarget = false,
                IsGrayscale = false,
            }
        );

    /// <summary>
    /// Measures from the right edge inwards, hence the minus. The 2 lifts the option to the same
    /// height as the face.
    /// </summary>
    static SceneObject AtRight(this SceneObject option, float along) => option.Pin(1, 0.5f, -along, 2);

    /// <summary>
    /// The outermost used point is 15.5 + 131 + 54 = 200.5, which stays within the 220 kept free of
    /// text.
    /// </summary>
    [Template("Prefabs/UI/UIFriendsItem")]
    static SceneObject Friend() =>
        Row(new UIFriendsItem(), true, 220)
            .Add(
                Option("Btn_Trade", "Textures/Social/trade", Sky).AtRight(FirstOption + 131),
                Option("Btn_Gift", "gift", Sun).AtRight(FirstOption + 65),
                SignButton("Btn_Delete", "close", 46, Grey).AtRight(FirstOption)
            );

    /// <summary>Whose figures stand below.</summary>
    public static SceneObject Owner() => Row(new UILeaderboardItem(), true, 14);

    /// <summary>
    /// The score ends the reserved width: 15.5 + 98 + 128 = 241.5 of 249. Icon_Friend and Btn_Add
    /// have the same centre, 42.5 from the right edge, so they would cover each other if both were
    /// active.
    /// </summary>
    [Template("Prefabs/UI/UILeaderboardItem")]
    static SceneObject Ranked()
    {
        var score = Label("", 21, Ink);
        // Aligned to the right, scores of different length end at the same point beside the star.
        score.Align = TextAlign.Right | TextAlign.Middle;
        return Row(new UILeaderboardItem(), true, 249)
            .Add(
                Filling(
                    "Edge",
                    new Shape
                    {
                        Style = new()
                        {
                            Radius = 17,
                            Fill = Color.Clear,
                            Border = 3.5f,
                            BorderColor = Sun,
                        },
                        IsPointerTarget = false,
                    }
                ),
                Rect("Score", 128, 31, score).AtRight(FirstOption + 98),
                Icon("Star", IconOf("star"), 28).AtRight(FirstOption + 65),
                Icon("Icon_Friend", Host.Current.Pictures?.Find("Textures/Social/friend"), 43).AtRight(FirstOption + 5.5f),
                Option("Btn_Add", "Textures/Social/add_friend", Green).AtRight(FirstOption)
            );
    }

    /// <summary>
    /// Btn_Add and Btn_Pending have the same width and place, for one to stand in for the other.
    /// With 15.5 + 164 = 179.5 they fit into the 199 left free.
    /// </summary>
    [Template("Prefabs/UI/UIDialogPlayerListItem")]
    static SceneObject Found()
    {
        // Many have the same name.
        var id = Label("", 13, InkSoft, "Bold");
        // Starts at the same left edge as name and market above it.
        id.Align = TextAlign.Left | TextAlign.Middle;
        return Row(new UIDialogPlayerListItem(), false, 199, up: 7)
            .Add(
                Filling("Hint", id).Fill(94, 57, 199, 8.5f),
                WordButton("Btn_Add", "dialog_add_friends_button_add", 164, 50, Green).AtRight(FirstOption),
                Rect("Btn_Pending", 164, 43, Words("dialog_add_friends_pending", 18.5f, InkSoft)).AtRight(FirstOption)
            );
    }

    // ---- lists ----

    /// <summary>A list of players that fills its place.</summary>
    public static SceneObject Players() => List("Players", 10).With(new UIPlayerList());

    /// <summary>Waits for the server, or says that it doesn't answer.</summary>
    public static SceneObject Answer() =>
        Filling("Answer")
            .Add(Loading(), Filling("Failure").Add(Failure(), SignButton("Retry", "turn", 60, Green).At(0, -135)))
            .With(new UIAnswer());
}
