using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>Letters: a face, a few words, a stamp and the answers.</summary>
static class InboxTemplates
{
    const float RowHeight = 124;
    const float HeaderHeight = 112;

    [Template("Prefabs/UI/UISocialMenuTabInbox")]
    static SceneObject Tab() =>
        Page(
            new UISocialMenuTabInbox(),
            Filling("Empty")
                .Add(
                    Nothing("Hint", IconOf("mail"), "social_inbox_hint_empty"),
                    FriendsTemplates
                        .IconButton("AddFriends", "social_button_add_friends", "Textures/Social/add_friend", 400, Green)
                        .At(0, -250 * Px)
                ),
            FriendsTemplates.IconButton("Clear", "social_inbox_button_clear", "bin", 360, Coral).Pin(0, 0.5f)
        );

    /// <summary>A page of letters below its buttons.</summary>
    public static SceneObject Page(UILetterPage page, SceneObject empty, params ReadOnlySpan<SceneObject> buttons) =>
        SocialTemplates.Page(
            page,
            Rect("Header", 0, 0).Top(HeaderHeight * Px, 28 * Px).Add(buttons).Add(SignButton("Refresh", "turn", 70, Sky).Pin(1, 0.5f)),
            Filling("Layouts", new UILayouts())
                .Fill(20 * Px, HeaderHeight * Px, 12 * Px, 14 * Px)
                .Add(empty, SocialTemplates.SignInFirst(), List("Letters", 14).With(new UIRowList()), PlayerTemplates.Answer())
        );

    [Template("Prefabs/UI/UIInboxItem")]
    static SceneObject Letter()
    {
        const float Left = 24,
            Text = Left + 112,
            Options = 330,
            Stamp = 176;
        Text name = Label("", 30, Ink),
            hint = Label("", 24, InkSoft, "Bold");
        name.Align = hint.Align = TextAlign.Left | TextAlign.Middle;
        name.Wrap = false;
        var color = new Image
        {
            Style = new()
            {
                Radius = 24 * Px,
                Fill = Color.White,
                Shadow = new(Ink.WithAlpha(0.16f), 3 * Px, 5 * Px),
            },
            IsPointerTarget = false,
        };
        float right = Options + Stamp + 20;
        return Rect(nameof(UIInboxItem), 0, RowHeight * Px, new LayoutElement { Height = RowHeight * Px })
            .Add(
                Filling("Color", color),
                PlayerTemplates.Face(92).Pin(0, 0.5f, Left * Px),
                Rect(
                        "New",
                        22 * Px,
                        22 * Px,
                        new Shape
                        {
                            Style = new()
                            {
                                Radius = 11 * Px,
                                Fill = Rose,
                                Border = 3 * Px,
                                BorderColor = Color.White,
                            },
                            IsPointerTarget = false,
                        }
                    )
                    .Pin(0, 1, 18 * Px, -12 * Px),
                Filling("Name", name).Fill(Text * Px, 14 * Px, right * Px, 72 * Px),
                Filling("Hint", hint).Fill(Text * Px, 54 * Px, right * Px, 12 * Px),
                Rect("Stamp", 92 * Px, 92 * Px)
                    .Pin(1, 0.5f, -(Options + 42) * Px)
                    .Add(
                        Perforated("Paper", "stamp", 92, 92),
                        Rect(
                            "Colour",
                            68 * Px,
                            68 * Px,
                            new Image
                            {
                                Style = new() { Radius = 8 * Px, Fill = Color.White },
                                IsPointerTarget = false,
                            }
                        ),
                        Icon("Sign", null, 62),
                        Icon("Postmark", IconOf("Textures/Social/postmark"), 96).At(-20 * Px, -18 * Px)
                    ),
                Rect("Trade", Stamp * Px, 92 * Px)
                    .Pin(1, 0.5f, -Options * Px)
                    .Add(
                        Perforated("Paper", "ticket", Stamp, 92),
                        Rect(
                            "Ground",
                            (Stamp - 22) * Px,
                            70 * Px,
                            new Shape
                            {
                                Style = new() { Radius = 8 * Px, Fill = Color.Parse("FFF0CC") },
                                IsPointerTarget = false,
                            }
                        ),
                        Goods("Give").At(-42 * Px, 0),
                        Icon("Arrow", IconOf("Textures/Social/swap"), 30),
                        Goods("Get").At(42 * Px, 0)
                    ),
                Answers().Pin(1, 0.5f, -20 * Px)
            )
            .With(new UIInboxItem());
    }

    static SceneObject Perforated(string name, string picture, float width, float height) =>
        Rect(name, width * Px, height * Px, new Image { Picture = IconOf("Textures/Social/" + picture), IsPointerTarget = false });

    static SceneObject Goods(string name) =>
        Rect(name, 70 * Px, 80 * Px)
            .Add(Icon("Icon", null, 46).At(0, 12 * Px), Rect("Amount", 74 * Px, 26 * Px, Label("", 20, Ink)).At(0, -24 * Px));

    /// <summary>One of them shows, in the order of the numbers in <see cref="UIInboxItem"/>.</summary>
    static SceneObject Answers() =>
        Rect("Options", 290 * Px, 90 * Px, new UILayouts())
            .Add(
                Filling("Open").Add(WordButton("Btn_Open", "social_inbox_button_open", 290, 74, Green)),
                Filling("Answer")
                    .Add(
                        WordButton("Btn_Positive", "social_inbox_button_accept", 204, 74, Green).Pin(0, 0.5f),
                        SignButton("Btn_Negative", "close", 74, Coral).Pin(1, 0.5f)
                    ),
                State("Hint_Accepted", "yes", "social_inbox_state_accepted"),
                State("Hint_Declined", "no", "social_inbox_state_declined"),
                State("Hint_Waiting", "clock", "social_inbox_state_waiting")
            );

    static SceneObject State(string name, string icon, string key)
    {
        var words = Words(key, 25, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name).Add(Icon("Icon", IconOf(icon), 46).Pin(0, 0.5f, 40 * Px), Filling("Words", words).Fill(98 * Px));
    }
}
