/*
 * Puts together the interface of the small games out of the Kit's pieces. Dialog makes the frame
 * that a game's dialog sits in, with Box, Preview and, for timed games, Clock inside it; Help,
 * Counter and Countdown are pieces to be placed separately. Texts and icons start empty or with a
 * first value, to be filled in later. Names and the order of adding are part of the contract, so
 * neither should be changed lightly.
 */
using static Engine.Building;
using static Varoland.Kit;

namespace Varoland;

/// <summary>What the small games share: their dialogs, and the clock.</summary>
static class GameTemplates
{
    const float Width = 612;

    /// <summary>
    /// Buttons and texts stand in the order in which the dialog counts them: beside it, play, close; the title before all other words.
    /// </summary>
    public static SceneObject Dialog(UIDialogMiniGame dialog, Color frame, bool hasClose = true, bool isTimed = false)
    {
        var title = Words("", 30, Color.White, "Black");
        (title.Outline, title.OutlineColor) = (0.08f, Deep(frame, 0.6f));
        var message = Words("", 20, Ink);
        // The words keep their size, and the SizeFitter lets their box grow in height instead.
        message.AutoSize = false;
        // The message is as high as its words and the box has a fixed height, so the icon, the one
        // entry with GrowHeight, takes up what is left.
        var body = Rect("Body", 0, 0, new Column { Stretch = true, Align = TextAlign.Center | TextAlign.Middle })
            .Fill(31, 74, 31)
            .Add(
                Icon("icon", null, 88).With(new LayoutElement { GrowHeight = 1 }),
                Rect("message", 0, 0, message, new SizeFitter { Height = true }),
                Box(isTimed)
            );
        var panel = Panel("Panel", Width, 500, frame, 50)
            .Add(
                Rect("Title", 0, 0, title).Top(44, 60, 10),
                body,
                Pressable("Play", 213, 65, Green, Filling("Face").Add(Icon("Sign", Sign("check"), 46).At(0, 2)))
                    .With(new MainButton())
                    .Pin(0.5f, 0)
            );
        // Added last, so that a dialog without it still counts its other buttons the same.
        if (hasClose)
            panel.Add(SignButton("Close", "close", 47, Close).Pin(1, 1, -11.5f, -8.5f));
        // Needs the class name: a plain Dialog would mean the method of this class, which takes a
        // colour second.
        return Kit.Dialog(dialog, panel);
    }

    /// <summary>What is at stake, or what was won.</summary>
    static SceneObject Box(bool isTimed)
    {
        var row = Filling("Row", new Row { Spacing = 14, Align = TextAlign.Center | TextAlign.Middle })
            .Add(Preview(), UIReward.Cell("Reward"));
        // The row goes by the LayoutElement, so 121 by 43 has to match the size that Clock gives
        // its pill.
        if (isTimed)
            row.Add(Clock("Clock").With(new LayoutElement { Width = 121, Height = 43 }));
        // A fixed height, 12 more than the 105 of the stage inside.
        return Rect("Box", 0, 0, new LayoutElement { Height = 117 }).Add(row);
    }

    static SceneObject Preview()
    {
        // Mere decoration, so the pointer passes through it.
        var ground = new Shape
        {
            Style = new() { Radius = 23, Fill = Color.Parse("FFE3B0") },
            IsPointerTarget = false,
        };
        return Rect("Stage", 105, 105, new LayoutElement { Width = 105, Height = 105 }, ground).Add(Icon("preview", null, 91));
    }

    /// <summary>Explains the game once more.</summary>
    public static SceneObject Help(float size) =>
        Pressable(
            "Help",
            size,
            size,
            Sky,
            Filling("Face").Add(Filling("Sign", Title("?", size * 0.66f, Deep(Sky, 0.55f))).Fill(0, 0, 0, 5.5f))
        );

    public static SceneObject Clock(string name) => Pill(name, 121, 43, Timer("Timer", 26, Ink).At(0, 1.5f));

    /// <summary>What a number means, and the number.</summary>
    public static SceneObject Counter(string name, string icon, string? key, float width, float words = 71)
    {
        // Aligned to the right, so a growing number spreads to the left and its last digit stays
        // in place.
        var number = Label("0", 21, Ink);
        number.Align = TextAlign.Right | TextAlign.Middle;
        // The icon is 51 high on a pill of 40 and is shifted to the left, so it juts out over the
        // edge.
        var counter = Pill(name, width, 40, Icon("Icon", IconOf(icon), 51).Pin(0, 0.5f, -11.5f, 1.5f))
            .With(new LayoutElement { Width = width });
        // Without a key the icon alone has to explain the number. A wider key needs a wider
        // counter: at the default, key and number already take 71 + 78 = 149.
        if (key != null)
            counter.Add(Rect("Key", words, 28, Words(key, 15, InkSoft)).Pin(0, 0.5f, 41, 1.5f));
        return counter.Add(Rect("Number", 78, 34, number).Pin(1, 0.5f, -15.5f, 1.5f));
    }

    /// <summary>Three, two, one.</summary>
    public static SceneObject Countdown()
    {
        var countdown = Filling("Countdown").Add(Rect("Number", 260, 260, Title("3", 164, Deep(Grape, 0.6f))));
        // Hidden until a game starts it; the "3" is already there as the first number to be seen.
        countdown.Active = false;
        return countdown;
    }

    /// <summary>
    /// Reached by the path in the attribute, so that path must stay as it is asked for. This game
    /// keeps the close button and has no clock in its box, as both options are left at their
    /// defaults.
    /// </summary>
    [Template("Prefabs/UI/UIDialogMatch3Game")]
    static SceneObject Match3Dialog() => Dialog(new UIDialogMatch3Game(), Grape);
}
