/*
 * Builds the mascot's dialog and the moving mascot itself. Message makes the empty texts, then the
 * row of customer cards, and sets both beside Pemby in a panel that goes to DialogTemplates.Dialog
 * with a UIDialogPemby. Sizes are multiplied by Px, except those given to helpers such as Panel,
 * Pressable and Pemby.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>The mascot speaks.</summary>
static class PembyTemplates
{
    /// <summary>
    /// Aside is the strip kept free for the mascot. The button is moved by half of it, 150, from
    /// the panel's middle at 450 to 600, the middle of the space between 300 and 900.
    /// </summary>
    const float Width = 900, Aside = 300;

    /// <summary>In motion, as in the story.</summary>
    public static SceneObject Pemby(float height, float seconds = 0.9f)
    {
        var frames = Enumerable.Range(0, Art.Gallery.StoryFrames)
            .Select(static i => Host.Current.Pictures?.Find($"Textures/Story/pemby_{i}")).ToArray();
        return Rect("Pemby", height * 0.8f * Px, height * Px, new Image { Picture = frames[0], KeepAspect = true, IsPointerTarget = false },
            new Flipbook { Pictures = frames, Seconds = seconds });
    }

    [Template("Prefabs/UI/UIDialogPemby")]
    static SceneObject Message()
    {
        Text title = Label("", 42, Color.White, "Black"), message = Label("", 28, Ink, "Bold"),
            answer = Label("", 36, Color.White, "Black");
        (title.Outline, title.OutlineColor, answer.Outline, answer.OutlineColor) = (0.08f, Deep(Teal, 0.6f), 0.08f, Deep(Green, 0.55f));
        message.AutoSize = false;
        var cards = Rect("items", 0, 0, new Row { Spacing = 14 * Px, Align = TextAlign.Center | TextAlign.Middle })
            .Top(176 * Px, 0, 44 * Px);
        // Three cards of 172 with two gaps of 14 take 544 of the 570 that are left beside the
        // mascot, so a fourth wouldn't fit.
        for (int i = 0; i < 3; i++) cards.Add(Customers());
        var panel = Panel("Panel", Width, UIDialogPemby.HEIGHT, Teal, 70, Pemby(400).Pin(0, 0, 0, 0),
            Filling("Said").Fill(Aside * Px, 20 * Px, 30 * Px, 126 * Px).Add(Rect("Message", 0, 0, message).Top(160 * Px),
                Rect("New", 0, 0).Top(230 * Px, 0, 164 * Px)
                    .Add(Rect("Heading", 0, 0, Words("dialog_market_upgrade_new", 25, InkSoft)).Top(36 * Px), cards)),
            Pressable("YesButton", 400, 88, Green, Filling("Face").Add(Filling("Label", answer).Fill(20 * Px, 4 * Px, 20 * Px, 10 * Px)))
                .Pin(0.5f, 0, Aside / 2 * Px, 24 * Px));
        panel.Add(Rect("Title", 0, 0, title).Top(62 * Px, 30 * Px, 14 * Px));
        return DialogTemplates.Dialog(new UIDialogPemby(), panel);
    }

    static SceneObject Customers() => Rect("Group", 172 * Px, 172 * Px, new LayoutElement { Width = 172 * Px, Height = 172 * Px },
        new Shape { Style = CardStyle, IsPointerTarget = false })
            .Add(Icon("male", null, 96).At(34 * Px, 20 * Px), Icon("female", null, 96).At(-34 * Px, 16 * Px),
        Rect("name", 160 * Px, 44 * Px, Label("", 21, Ink)).Pin(0.5f, 0, 0, 10 * Px));
}
