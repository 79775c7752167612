/*
 * Builds one row of the inbox and stores its changeable parts in the UIInboxItem it creates. From
 * the left come the face, then name and hint, then a stamp or a trade ticket, and at the right the
 * answers. Stamp, Goods, Answers and State each build one of these pieces. Pictures, words and
 * colours that depend on the letter are left empty or plain here, and Update puts them in.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

partial class UIInboxItem
{
    const float ROW_HEIGHT = 88;

    [Template("Prefabs/UI/UIInboxItem")]
    static SceneObject Looks()
    {
        // Distances from the row's edges. The face is 65 wide and ends at 82, so the text at 97
        // keeps 15 away from it. The answers take 14 + 206 = 220 of the 235 at the right. The text
        // ends at 235 + 148 + 14 = 397 from the right, 14 short of the ticket.
        const float left = 17,
            text = left + 80,
            options = 235,
            stamp = 148,
            right = options + stamp + 14;
        var item = new UIInboxItem { label = Label("", 21, Ink), hint = Label("", 17, InkSoft, "Bold") };
        item.label.Align = item.hint.Align = TextAlign.Left | TextAlign.Middle;
        // The name's box is 88 - 10 - 51 = 27 high, which is room for one line; the hint below has
        // 41.5.
        item.label.Wrap = false;
        item.ground.Style = new()
        {
            Radius = 17,
            Fill = Color.White,
            Shadow = new(Ink.WithAlpha(0.16f), 2, 3.5f),
        };
        // A radius of 8 is more than half of the 15.5 the dot measures, which makes it round.
        var dot = new Shape
        {
            Style = new()
            {
                Radius = 8,
                Fill = Rose,
                Border = 2,
                BorderColor = Color.White,
            },
            IsPointerTarget = false,
        };
        // The height is also given to the LayoutElement, so that a layout around the row keeps to
        // it. The stamp and the ticket overlap, and ShowStamp shows one of them. The component is
        // attached last, when the buttons that Created needs are in their fields.
        return Rect(nameof(UIInboxItem), 0, ROW_HEIGHT, new LayoutElement { Height = ROW_HEIGHT })
            .Add(
                Filling("Color", item.ground),
                UIPlayerItem.Face(65, out item.avatar, out item.flag).Pin(0, 0.5f, left).Out(out item.face),
                Rect("New", 15.5f, 15.5f, dot).Pin(0, 1, 13, -8.5f).Out(out item.isNew),
                Filling("Name", item.label).Fill(text, 10, right, 51),
                Filling("Hint", item.hint).Fill(text, 38, right, 8.5f),
                item.Stamp().Pin(1, 0.5f, -(options + 30)).Out(out item.stamp),
                Rect("Trade", stamp, 65)
                    .Pin(1, 0.5f, -options)
                    .Add(
                        Perforated("Paper", "ticket", stamp, 65),
                        Rect(
                            "Ground",
                            stamp - 15.5f,
                            50,
                            new Shape
                            {
                                Style = new() { Radius = 5.5f, Fill = Color.Parse("FFF0CC") },
                                IsPointerTarget = false,
                            }
                        ),
                        Goods("Give", out item.give).At(-35, 0),
                        Icon("Arrow", IconOf("Textures/Social/swap"), 21),
                        Goods("Get", out item.get).At(35, 0)
                    )
                    .Out(out item.trade),
                item.Answers().Pin(1, 0.5f, -14)
            )
            .With(item);
    }

    /// <summary>
    /// Not static, since it fills colour, sign and postmark of this row. The paper is 65 and the
    /// coloured square 48, which leaves a rim of 8.5 on each side.
    /// </summary>
    SceneObject Stamp()
    {
        // White is only the start: ShowStamp sets the colour that goes with the letter's subject.
        colour.Style = new() { Radius = 5.5f, Fill = Color.White };
        return Rect("Stamp", 65, 65)
            .Add(
                Perforated("Paper", "stamp", 65, 65),
                Rect("Colour", 48, 48, colour),
                Icon("Sign", null, 44).Out(out sign),
                Icon("Postmark", IconOf("Textures/Social/postmark"), 68).At(-14, -13).Out(out postmark)
            );
    }

    /// <summary>
    /// The picture is a name below Textures/Social, without the folder.
    /// </summary>
    static SceneObject Perforated(string name, string picture, float width, float height) =>
        Rect(name, width, height, new Image { Picture = IconOf("Textures/Social/" + picture), IsPointerTarget = false });

    static SceneObject Goods(string name, out (Image Icon, Text Amount) goods)
    {
        // Made before the tree, which takes it in, while the icon is stored as the tree is built.
        // Both halves of the tuple must be set before the return. The two goods stand 35 to either
        // side of the arrow and are 50 wide, so each begins 10 from the middle.
        goods.Amount = Label("", 17, Ink);
        return Rect(name, 50, 57)
            .Add(Icon("Icon", null, 33).At(0, 8.5f).Out(out goods.Icon), Rect("Amount", 61, 20, goods.Amount).At(0, -17));
    }

    /// <summary>One of them shows, in the order of the layouts' numbers.</summary>
    SceneObject Answers() =>
        Rect("Options", 206, 64, options)
            .Add(
                Filling("Open").Add(WordButton("Btn_Open", "social_inbox_button_open", 206, 53, Green).Out(out open)),
                Filling("Answer")
                    .Add(
                        WordButton("Btn_Positive", "social_inbox_button_accept", 145, 53, Green).Pin(0, 0.5f).Out(out accept),
                        SignButton("Btn_Negative", "close", 53, Coral).Pin(1, 0.5f).Out(out decline)
                    ),
                State("Hint_Accepted", "yes", "social_inbox_state_accepted"),
                State("Hint_Declined", "no", "social_inbox_state_declined"),
                State("Hint_Waiting", "clock", "social_inbox_state_waiting")
            );

    /// <summary>
    /// The icon ends at 28 + 33 = 61 and the words begin at 70. The key is fixed, so Update has
    /// nothing to fill in here and only chooses which state shows.
    /// </summary>
    static SceneObject State(string name, string icon, string key)
    {
        var words = Words(key, 18, InkSoft);
        words.Align = TextAlign.Left | TextAlign.Middle;
        return Filling(name).Add(Icon("Icon", IconOf(icon), 33).Pin(0, 0.5f, 28), Filling("Words", words).Fill(70));
    }
}
