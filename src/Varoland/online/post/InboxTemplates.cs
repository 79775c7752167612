using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Letters: a face, a few words, a stamp and the answers.</summary>
static class InboxTemplates
{
    const float RowHeight = 88;
    const float HeaderHeight = 80;

    [Template("Prefabs/UI/UISocialMenuTabInbox")]
    static SceneObject Tab() =>
        Page(
            new UISocialMenuTabInbox(),
            Filling("Empty")
                .Add(
                    Nothing("Hint", IconOf("mail"), "social_inbox_hint_empty"),
                    FriendsTemplates
                        .IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 284, Green)
                        .At(0, -178)
                ),
            FriendsTemplates.IconButton("Clear", "social_inbox_button_clear", "bin", 256, Coral).Pin(0, 0.5f)
        );

    /// <summary>A page of letters below its buttons.</summary>
    public static SceneObject Page(UILetterPage page, SceneObject empty, params ReadOnlySpan<SceneObject> buttons) =>
        SocialTemplates.Page(
            page,
            Rect("Header", 0, 0).Top(HeaderHeight, 20).Add(buttons).Add(SignButton("Refresh", "turn", 50, Sky).Pin(1, 0.5f)),
            Filling("Layouts", new UILayouts())
                .Fill(14, HeaderHeight, 8.5f, 10)
                .Add(empty, SocialTemplates.SignInFirst(), List("Letters", 10).With(new UIRowList()), PlayerTemplates.Answer())
        );

    [Template("Prefabs/UI/UIInboxItem")]
    static SceneObject Letter()
    {
        const float Left = 17,
            Text = Left + 80,
            Options = 235,
            Stamp = 125;
        Text name = Label("", 21, Ink),
            hint = Label("", 17, InkSoft, "Bold");
        name.Align = hint.Align = TextAlign.Left | TextAlign.Middle;
        name.Wrap = false;
        var color = new Image
        {
            Style = new()
            {
                Radius = 17,
                Fill = Color.White,
                Shadow = new(Ink.WithAlpha(0.16f), 2, 3.5f),
            },
            IsPointerTarget = false,
        };
        float right = Options + Stamp + 14;
        return Rect(nameof(UIInboxItem), 0, RowHeight, new LayoutElement { Height = RowHeight })
            .Add(
                Filling("Color", color),
                PlayerTemplates.Face(65).Pin(0, 0.5f, Left),
                Rect(
                        "New",
                        15.5f,
                        15.5f,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 8,
                                Fill = Rose,
                                Border = 2,
                                BorderColor = Color.White,
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 1, 13, -8.5f),
                Filling("Name", name).Fill(Text, 10, right, 51),
                Filling("Hint", hint).Fill(Text, 38, right, 8.5f),
                Rect("Stamp", 65, 65)
                    .Pin(1, 0.5f, -(Options + 30))
                    .Add(
                        Perforated("Paper", "stamp", 65, 65),
                        Rect(
                            "Colour",
                            48,
                            48,
                            new Image
                            {
                                Style = new() { Radius = 5.5f, Fill = Color.White },
                                IsPointerTarget = false,
                            }
                        ),
                        Icon("Sign", null, 44),
                        Icon("Postmark", IconOf("Textures/Social/postmark"), 68).At(-14, -13)
                    ),
                Rect("Trade", Stamp, 65)
                    .Pin(1, 0.5f, -Options)
                    .Add(
                        Perforated("Paper", "ticket", Stamp, 65),
                        Rect(
                            "Ground",
                            Stamp - 15.5f,
                            50,
                            new Shape
                            {
                                Style = new() { Radius = 5.5f, Fill = Color.Parse("FFF0CC") },
                                IsPointerTarget = false,
                            }
                        ),
                        Goods("Give").At(-30, 0),
                        Icon("Arrow", IconOf("Textures/Social/swap"), 21),
                        Goods("Get").At(30, 0)
                    ),
                Answers().Pin(1, 0.5f, -14)
            )
            .With(new UIInboxItem());
    }

    static SceneObject Perforated(string name, string picture, float width, float height) =>
        Rect(name, width, height, new Image { Picture = IconOf("Textures/Social/" + picture), IsPointerTarget = false });

    static SceneObject Goods(string name) =>
        Rect(name, 50, 57).Add(Icon("Icon", null, 33).At(0, 8.5f), Rect("Amount", 53, 18.5f, Label("", 14, Ink)).At(0, -17));

    /// <summary>One of them shows, in the order of the numbers in <see cref="UIInboxItem"/>.</summary>
    static SceneObject Answers() =>
        Rect("Options", 206, 64, new UILayouts())
            .Add(
                Filling("Open").Add(WordButton("Btn_Open", "social_inbox_button_open", 206, 53, Green)),
                Filling("Answer")
                    .Add(
                        WordButton("Btn_Positive", "social_inbox_button_accept", 145, 53, Green).Pin(0, 0.5f),
                        SignButton("Btn_Negative", "close", 53, Coral).Pin(1, 0.5f)
                    ),
                State("Hint_Accepted", "yes", "social_inbox_state_accepted"),
                State("Hint_Declined", "no", "social_inbox_state_declined"),
                State("Hint_Waiting", "clock", "social_inbox_state_waiting")
            );

    static SceneObject State(string name, string icon, string key)
    {
        var words = Words(key, 18, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name).Add(Icon("Icon", IconOf(icon), 33).Pin(0, 0.5f, 28), Filling("Words", words).Fill(70));
    }
}
